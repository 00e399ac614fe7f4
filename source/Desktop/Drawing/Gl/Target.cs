/*
 * Owns a framebuffer with its colour, and a depth buffer if asked for. Without samples the colour
 * is a texture that shaders can read; with samples it is a renderbuffer, and Texture stays 0.
 * Drawing goes wherever Bind or BindWindow last pointed, and the constructor and the copying
 * methods change that binding too, so bind again before drawing. ShowAs ties a target to a
 * Texture, and Behind finds it again. Dispose frees at once on the context's thread, while the
 * finalizer only queues the work.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>A picture that can be drawn into, with or without depth. Several samples a pixel need <see cref="ResolveTo"/>.</summary>
public sealed class Target : IDisposable
{
    /// <summary>
    /// The table doesn't keep a texture alive, but as long as the texture lives, its target does
    /// too.
    /// </summary>
    static readonly ConditionalWeakTable<Texture, Target> shown = [];

    static GL Gl => Gpu.Gl;

    /// <summary>What keeps the light of a scene. Without a graphics card the larger one is read and written sooner.</summary>
    public static InternalFormat Light => Gpu.IsSoftware ? InternalFormat.Rgba16f : InternalFormat.R11fG11fB10f;

    /// <summary>
    /// Zero stands for a part that this target doesn't have.
    /// </summary>
    readonly uint frame, color, depth;
    readonly bool sampled;

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }

    /// <summary>
    /// Sizes below 1 become 1. Afterwards the new framebuffer stays bound, and so does the new
    /// texture on whichever unit was active.
    /// </summary>
    public unsafe Target(int width, int height, InternalFormat format = InternalFormat.Rgba8, bool withDepth = false, int samples = 0)
    {
        (Width, Height, sampled) = (Math.Max(1, width), Math.Max(1, height), samples > 0);
        frame = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (sampled)
        {
            color = Buffer(format, samples);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, color);
        }
        else
        {
            Texture = Gl.GenTexture();
            Gl.BindTexture(TextureTarget.Texture2D, Texture);
            // No pixels are sent, yet OpenGL still refuses a layout and type that don't suit the
            // format.
            var (layout, type) = format switch
            {
                InternalFormat.Rgba8 => (PixelFormat.Rgba, PixelType.UnsignedByte),
                InternalFormat.R11fG11fB10f => (PixelFormat.Rgb, PixelType.Float),
                _ => (PixelFormat.Rgba, PixelType.Float),
            };
            // Null only reserves the memory; the content is undefined until something is drawn.
            Gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, layout, type, null);
            // The standard filter expects smaller copies, and without them the texture would read
            // as incomplete.
            GlTexture.Filter(TextureTarget.Texture2D, GLEnum.Linear, GLEnum.ClampToEdge);
            Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);
        }
        if (withDepth)
        {
            // Depth needs as many samples as colour, or the framebuffer is not complete.
            depth = Buffer(InternalFormat.DepthComponent24, samples);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        }
        var state = Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        // The finalizer runs even for an object whose constructor threw, so what was made up to
        // here is still freed.
        if (state != GLEnum.FramebufferComplete) throw new InvalidOperationException($"no {format} target of {width} × {height}: {state}");
    }

    uint Buffer(InternalFormat format, int samples)
    {
        uint buffer = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (samples > 0) Gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)Width, (uint)Height);
        else Gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);
        return buffer;
    }

    /// <summary>Drawing goes here from now on.</summary>
    public void Bind()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        // The viewport belongs to the context, not to the framebuffer, so it has to change along
        // with it.
        Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Drawing goes to the window from now on.</summary>
    public static void BindWindow(int width, int height)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>
    /// The caller owns the copy and has to dispose it. The window stays bound for reading and the
    /// copy for drawing.
    /// </summary>
    public static Target CopyOfWindow(int width, int height)
    {
        var copy = new Target(width, height);
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, copy.frame);
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, (uint)ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        return copy;
    }

    /// <summary>Gives the picture smaller copies, which shaders read as blurred ones.</summary>
    public void MakeSmallerCopies()
    {
        // The copies don't follow later drawing, so call this again after each change. The filter
        // set here stays.
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, Texture);
        Gl.GenerateMipmap(TextureTarget.Texture2D);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
    }

    /// <summary>
    /// Blending samples together needs equal sizes on both sides, so plain must be as large as
    /// this.
    /// </summary>
    public void ResolveTo(Target plain) => Copy(ClearBufferMask.ColorBufferBit, plain.frame);

    /// <summary>To one of the same size.</summary>
    internal void CopyDepthTo(uint otherFrame) => Copy(ClearBufferMask.DepthBufferBit, otherFrame);

    void Copy(ClearBufferMask what, uint to)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        // Depth can only be copied with the nearest filter, and with equal sizes it costs colour
        // nothing.
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, (uint)what, BlitFramebufferFilter.Nearest);
    }

    /// <summary>RGBA of the bound target or window, top row first. Pictures for the interface are stored that way already.</summary>
    public static unsafe byte[] ReadPixels(int width, int height, bool topRowFirst = false)
    {
        // OpenGL gives the bottom row first. A picture already stored top row first therefore
        // comes out right as it is; others are turned below.
        var upsideDown = new byte[width * height * 4];
        fixed (byte* bytes = upsideDown) Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, bytes);
        if (topRowFirst) return upsideDown;
        var pixels = new byte[upsideDown.Length];
        int row = width * 4;
        // With a height of 3, row 0 of the result is row 2 of what was read.
        for (int y = 0; y < height; y++) upsideDown.AsSpan((height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        return pixels;
    }

    /// <summary>Shows this target's picture wherever that texture is drawn.</summary>
    internal void ShowAs(Texture texture)
    {
        // Add throws on a key that is already there, so an earlier target is taken out first.
        shown.Remove(texture);
        shown.Add(texture, this);
    }

    /// <summary>What is shown as that texture.</summary>
    internal static Target? Behind(Texture texture) => shown.TryGetValue(texture, out var target) ? target : null;

    /// <summary>
    /// The queued action holds this object until it has run, so the ids are still there to read.
    /// </summary>
    ~Target() => Gpu.FreeLater(Free);

    public void Dispose()
    {
        // Otherwise the finalizer would delete the same ids again, when they may already belong to
        // something newer.
        GC.SuppressFinalize(this);
        Free();
    }

    void Free()
    {
        Gl.DeleteFramebuffer(frame);
        if (Texture != 0) Gl.DeleteTexture(Texture);
        if (color != 0) Gl.DeleteRenderbuffer(color);
        if (depth != 0) Gl.DeleteRenderbuffer(depth);
    }
}
