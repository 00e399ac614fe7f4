using System.Numerics;

namespace Overdrift.Content;

/// <summary>What a face looks like: its colour, its picture, and whether the placed copy's tint colours it.</summary>
readonly record struct Paint(Vector3 Color, WorldTexture Texture = WorldTexture.Plain, bool Tinted = false, float Gloss = 0, float Glow = 0)
{
    public Paint(uint rgb, WorldTexture texture = WorldTexture.Plain, bool tinted = false, float gloss = 0, float glow = 0)
        : this(Rgb(rgb), texture, tinted, gloss, glow) { }

    public static readonly Paint White = new(0xFFFFFF);

    /// <summary>White that takes the copy's tint.</summary>
    public static readonly Paint Tint = new(0xFFFFFF, tinted: true);

    /// <summary>A colour as people write it, 0xRRGGBB.</summary>
    public static Vector3 Rgb(uint rgb) => Colors.Hex(rgb).AsVector3();

    public uint Material => Vertex.PackMaterial(Texture, Tinted ? 1 : 0, Gloss, Glow);

    /// <param name="light">How open the place is: 1 under the sky, less in corners and under leaves.</param>
    public uint Shaded(float light) => Vertex.PackColor(Color.X, Color.Y, Color.Z, light);
}
