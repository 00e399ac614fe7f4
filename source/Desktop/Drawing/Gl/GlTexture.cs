using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>The graphics card's copy of a <see cref="Texture"/>, kept up to date and freed with it.</summary>
public sealed class GlTexture
{
    static readonly ConditionalWeakTable<Texture, GlTexture> copies = [];
    static readonly System.Collections.Concurrent.ConcurrentQueue<uint> unused = [];

    static GL Gl => Gpu.Gl;

    int version = -1;

    public uint Id { get; }

    GlTexture() => Id = Gl.GenTexture();
    ~GlTexture() => unused.Enqueue(Id);

    /// <summary>
    /// The id to bind for a picture, uploaded when it changed. A <see cref="RenderTarget"/> gives what its camera drew;
    /// its first row is the lowest, so draw it with v turned round.
    /// </summary>
    public static uint Of(Texture texture)
    {
        if (Target.Drawn(texture) is { } drawn) return drawn;
        if (!copies.TryGetValue(texture, out var copy)) copies.Add(texture, copy = new());
        if (copy.version != texture.Version) copy.Upload(texture);
        return copy.Id;
    }

    unsafe void Upload(Texture texture)
    {
        version = texture.Version;
        Gl.BindTexture(TextureTarget.Texture2D, Id);
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (byte* pixels = texture.Pixels)
            Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        Gl.GenerateMipmap(TextureTarget.Texture2D);
        Filter(TextureTarget.Texture2D, GLEnum.LinearMipmapLinear, GLEnum.ClampToEdge);
    }

    public static void Filter(TextureTarget kind, GLEnum shrinking, GLEnum edge)
    {
        Gl.TexParameter(kind, TextureParameterName.TextureMinFilter, (int)shrinking);
        Gl.TexParameter(kind, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapS, (int)edge);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapT, (int)edge);
        Gl.TexParameter(kind, TextureParameterName.TextureWrapR, (int)edge);
    }

    /// <summary>Frees copies whose pictures are gone; once a frame.</summary>
    internal static void FreeUnused()
    {
        while (unused.TryDequeue(out uint id)) Gl.DeleteTexture(id);
    }
}
