/*
 * Blends four textures into one opaque picture of the control texture's size. OnStart only logs
 * sizes and tilings; the button starts Combine, which hands what Bake returns to ToolFiles. For
 * each pixel Bake gets the four tiled colours from GetTextureColor and adds them up, weighted by
 * the control pixel's four channels.
 */
using System.Globalization;
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Bakes four tiled textures into one picture; the control texture's channels say how much of each is seen where.</summary>
public sealed class CombineTextureForIsland : GuiBehaviour
{
    /// <summary>All our textures have it.</summary>
    const string Format = "RGBA32";
    const int Channels = 4;

    public Texture? controlTex, texture1, texture2, texture3, texture4;
    public float tiling1 = 1, tiling2 = 1, tiling3 = 1, tiling4 = 1;

    public override void OnStart()
    {
        D.i($"controlText : {controlTex?.Width} x {controlTex?.Height}  , format={Format}");
        Tell("texture1", texture1, tiling1);
        Tell("texture2", texture2, tiling2);
        Tell("texture3", texture3, tiling3);
        Tell("texture4", texture4, tiling4);
    }

    static void Tell(string name, Texture? texture, float tiling) =>
        D.i(string.Create(CultureInfo.InvariantCulture, $"{name} : {texture?.Width} x {texture?.Height}  , tiling={tiling}, format={Format}"));

    protected override void OnGUI(DebugGui gui)
    {
        if (gui.Button("Combine", new(50, 50, 100, 100))) Combine();
    }

    void Combine()
    {
        if (Bake() is { } picture) ToolFiles.WriteCombined(picture);
        else Log.Warning("a texture is missing, or has no pixels that can be read");
    }

    /// <summary>Null when a texture is missing.</summary>
    public Texture? Bake()
    {
        if (controlTex is not { Pixels: { } control } || texture1?.Pixels == null || texture2?.Pixels == null || texture3?.Pixels == null || texture4?.Pixels == null) return null;
        var (width, height) = (controlTex.Width, controlTex.Height);
        var baked = new byte[control.Length];
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
            {
                // Rows lie one after another, four bytes a pixel: in a picture 256 wide, x = 3 and
                // y = 2 begin at byte (2 * 256 + 3) * 4 = 2060.
                int at = (y * width + x) * Channels;
                var sum = GetTextureColor(texture1, tiling1, x, y, width, height) * control[at]
                    + GetTextureColor(texture2, tiling2, x, y, width, height) * control[at + 1]
                    + GetTextureColor(texture3, tiling3, x, y, width, height) * control[at + 2]
                    + GetTextureColor(texture4, tiling4, x, y, width, height) * control[at + 3];
                // Weights run from 0 to 255, hence the division. Two textures of 200 at full
                // weight give 400, which would not fit a byte and is cut to 255.
                sum = Vector4.Clamp(sum / byte.MaxValue, default, new(byte.MaxValue));
                (baked[at], baked[at + 1], baked[at + 2], baked[at + 3]) = ((byte)MathF.Round(sum.X), (byte)MathF.Round(sum.Y), (byte)MathF.Round(sum.Z), byte.MaxValue);
            }
        return new(width, height, baked);
    }

    /// <summary>0 to 255; the texture repeats as often as it is tiled.</summary>
    static Vector4 GetTextureColor(Texture texture, float tiling, int x, int y, int width, int height)
    {
        // With tiling 3, x = 128 of 256 in a texture 512 wide gives 0.5 * 512 * 3 = 768, which
        // wraps to column 256.
        int column = Wrap((float)x / width * texture.Width * tiling, texture.Width), row = Wrap((float)y / height * texture.Height * tiling, texture.Height);
        var pixel = texture.Pixels.AsSpan((row * texture.Width + column) * Channels, Channels);
        return new(pixel[0], pixel[1], pixel[2], pixel[3]);
    }

    /// <summary>
    /// A remainder keeps the sign of its dividend, so size is added before the second one: -1 of
    /// 512 becomes 511.
    /// </summary>
    static int Wrap(float at, int size) => ((int)MathF.Floor(at) % size + size) % size;
}
