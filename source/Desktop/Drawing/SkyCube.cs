using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Six pictures around a point. The sky is one; what cars mirror is another.</summary>
sealed class Cube
{
    static readonly Vector3[] forwards = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
    static readonly Vector3[] ups = [Vector3.UnitY, Vector3.UnitY, -Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitY, Vector3.UnitY];

    static GL Gl => Gpu.Gl;

    readonly uint frame = Gl.GenFramebuffer(), texture = Gl.GenTexture();
    readonly int size;
    uint depth;

    public unsafe Cube(int size, bool withDepth)
    {
        this.size = size;
        Gl.BindTexture(TextureTarget.TextureCubeMap, texture);
        for (int side = 0; side < 6; side++)
            Gl.TexImage2D(TextureTarget.TextureCubeMapPositiveX + side, 0, InternalFormat.R11fG11fB10f, (uint)size, (uint)size, 0, PixelFormat.Rgb, PixelType.Float, null);
        GlTexture.Filter(TextureTarget.TextureCubeMap, withDepth ? GLEnum.LinearMipmapLinear : GLEnum.Linear, GLEnum.ClampToEdge);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (!withDepth) return;
        depth = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        Gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, (uint)size, (uint)size);
        Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
    }

    ~Cube() => Gpu.FreeLater(() =>
    {
        Gl.DeleteFramebuffer(frame);
        Gl.DeleteTexture(texture);
        if (depth != 0) Gl.DeleteRenderbuffer(depth);
    });

    /// <summary>The shaders' "reflections" are this from now on, or what another unit is for.</summary>
    public void Bind(int unit = Shader.Reflections) => Gpu.Bind(unit, TextureTarget.TextureCubeMap, texture);

    public void BindSide(int side)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.TextureCubeMapPositiveX + side, texture, 0);
        Gl.Viewport(0, 0, (uint)size, (uint)size);
    }

    /// <summary>Looks out of one side. The picture is upside down, as cube maps want it, so front faces turn round.</summary>
    public static void Look(ref ViewBlock view, Vector3 eye, int side, float far)
    {
        var (forward, up) = (forwards[side], ups[side]);
        view.Look(eye, Vector3.Cross(up, forward), -up, forward, 90, 1, 0.3f, far);
    }

    /// <summary>Rough surfaces mirror blurred copies.</summary>
    public void Blur()
    {
        Gl.BindTexture(TextureTarget.TextureCubeMap, texture);
        Gl.GenerateMipmap(TextureTarget.TextureCubeMap);
    }
}

/// <summary>The painted sky of a <see cref="Sky"/>, painted once.</summary>
sealed class SkyCube
{
    static readonly ConditionalWeakTable<Sky, SkyCube> painted = [];
    static Shader? open, studio;

    public Cube Cube { get; }

    public static SkyCube Of(Sky sky, int size)
    {
        if (!painted.TryGetValue(sky, out var cube)) painted.Add(sky, cube = new(sky, size));
        return cube;
    }

    SkyCube(Sky sky, int size)
    {
        Cube = new(size, withDepth: false);
        var shader = sky.Backdrop == Backdrop.Studio ? studio ??= Shaders.LoadPass("background", "STUDIO") : open ??= Shaders.LoadPass("background");
        var view = new ViewBlock();
        view.Light(sky);
        view.Use();
        shader.Set("skyTop", sky.Top);
        shader.Set("skyMiddle", sky.Middle);
        shader.Set("skyHorizon", sky.Horizon);
        shader.Set("clouds", sky.Clouds, sky.Seed);
        shader.Set("cloudShade", sky.CloudShade, sky.CloudCover);
        shader.Set("mountains", sky.Mountains, sky.MountainHeight);
        shader.Set("extra", sky.Stars);
        Gpu.Gl.Disable(EnableCap.DepthTest);
        for (int side = 0; side < 6; side++)
        {
            Cube.BindSide(side);
            shader.SetNumber("side", side);
            Gpu.DrawFullScreen(shader);
            // Six sides at once would count as unfinished for long without a graphics card: each picture that shows the sky would wait.
            if (Gpu.IsSoftware) Gpu.Gl.Finish();
        }
    }
}
