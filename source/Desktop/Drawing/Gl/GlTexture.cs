using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>The graphics card's copy of a <see cref="Texture"/>, kept up to date and freed with it.</summary>
public sealed class GlTexture
{
    static readonly ConditionalWeakTable<Texture, GlTexture> copies = [];

    static GL Gl => Gpu.Gl;

    int version = -1;

    public uint Id { get; }

    GlTexture() => Id = Gl.GenTexture();
    ~GlTexture() => Gpu.FreeLater(() => Gl.DeleteTexture(Id));

    /// <summary>
    /// The id to bind for a picture, uploaded when it changed; a <see cref="RenderTarget"/> gives what its camera drew.
    /// Either way the top row comes first (v = 0), and colours are not multiplied with cover.
    /// </summary>
    public static uint Of(Texture texture)
    {
        if (Target.Behind(texture) is { } drawn) return drawn.Texture;
        if (!copies.TryGetValue(texture, out var copy)) copies.Add(texture, copy = new());
        if (copy.version != texture.Version) copy.Upload(texture);
        return copy.Id;
    }

    unsafe void Upload(Texture texture)
    {
        version = texture.Version;
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, Id);
        Filter(TextureTarget.Texture2D, GLEnum.LinearMipmapLinear, GLEnum.ClampToEdge);
        fixed (byte* pixels = texture.Pixels)
            Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    public static void Filter(TextureTarget kind, GLEnum shrinking, GLEnum edge)
    {
        Gl.TexParameter(kind, TextureParameterName.TextureMinFilter, (int)shrinking);
        Gl.TexParameter(kind, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapS, (int)edge);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapT, (int)edge);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapR, (int)edge);
    }
}
