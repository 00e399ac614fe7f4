/*
 * Loads a picture for each name in WorldTexture and uploads them as the layers of one repeating,
 * mipmapped texture array. Files are read and decoded in parallel, while every GL call stays on
 * the constructing thread, which must own the context. A picture that can't be used is logged and
 * replaced by white, so its layer is still filled.
 */
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>All pictures of the scenery in one array, so that the whole world binds a single texture.</summary>
sealed class WorldTextures
{
    const int Size = 512;

    readonly uint id = Gpu.Gl.GenTexture();

    public unsafe WorldTextures(int anisotropy)
    {
        var gl = Gpu.Gl;
        // Layers follow the order of the enum's values, so a value equals its layer only while
        // they run from 0 without gaps.
        var names = Enum.GetNames<WorldTexture>();
        gl.BindTexture(TextureTarget.Texture2DArray, id);
        GlTexture.Filter(TextureTarget.Texture2DArray, GLEnum.LinearMipmapLinear, GLEnum.Repeat);
        gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.Rgba8, Size, Size, (uint)names.Length, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        var layers = new byte[names.Length][];
        // Each task writes only its own slot, so no lock is needed.
        Parallel.For(0, names.Length, i => layers[i] = Read(names[i]));
        for (int i = 0; i < layers.Length; i++)
            fixed (byte* pixels = layers[i])
                gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, 0, 0, i, Size, Size, 1, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // Has to follow the uploads, as the smaller levels are computed from level 0.
        gl.GenerateMipmap(TextureTarget.Texture2DArray);
        if (anisotropy > 1) gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxAnisotropy, (float)anisotropy);
    }

    /// <summary>White where there is no picture: scenery then shows its plain colours.</summary>
    static byte[] Read(string name)
    {
        var white = new byte[Size * Size * 4];
        Array.Fill(white, byte.MaxValue);
        if (name == nameof(WorldTexture.Plain)) return white;
        string file = $"Textures/World/{name}.png";
        if (Assets.Read(file) is not { } bytes)
        {
            Log.Warning($"there is no {file}");
            return white;
        }
        try
        {
            // Caught here, a damaged file costs one layer; thrown on, it would end the whole
            // parallel load.
            var picture = Texture.Decode(bytes, Size);
            // Any other size would not match the fixed 512 × 512 upload, which reads exactly Size
            // * Size * 4 bytes.
            if (picture is { Width: Size, Height: Size }) return picture.Pixels!;
            Log.Warning($"{file} must be {Size} × {Size}");
        }
        catch (Exception e) { Log.Warning($"{file} is damaged: {e.Message}"); }
        return white;
    }

    public void Bind() => Gpu.Bind(0, TextureTarget.Texture2DArray, id);
}
