using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>What the sun sees of the surroundings: one picture of distances, moved along with the view.</summary>
sealed class ShadowMap
{
    /// <summary>Metres that the sun's view reaches up and down.</summary>
    const float Depth = 90;
    /// <summary>Share of the range that the map lies ahead of the eye.</summary>
    const float Ahead = 0.72f;
    /// <summary>Things further than this cast no shadow that one would see.</summary>
    const float Reach = 105;
    /// <summary>Shadows are cast by the simplest version of a model.</summary>
    const float Simplest = 1000;

    static GL Gl => Gpu.Gl;

    readonly uint frame, texture;
    readonly int size;
    readonly Shader shader = Shaders.Load("depth");
    readonly SceneList casters = new();

    public unsafe ShadowMap(int size)
    {
        this.size = Math.Max(size, 16);
        texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, (uint)this.size, (uint)this.size, 0, PixelFormat.DepthComponent, PixelType.UnsignedShort, null);
        GlTexture.Filter(TextureTarget.Texture2D, GLEnum.Linear, GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
        frame = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
        Clear();
    }

    public void Bind() => Gpu.Bind(1, TextureTarget.Texture2D, texture);

    void Clear()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.Viewport(0, 0, (uint)size, (uint)size);
        Gl.DepthMask(true);
        Gl.Clear((uint)ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Draws the casters around a view and tells it where to find them.</summary>
    public void Draw(ref ViewBlock view, Sky sky, int layers)
    {
        float range = sky.ShadowRange;
        Place(ref view, range);
        view.Use();
        var toMap = view.ToShadow * new Matrix4x4(2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 2, 0, -1, -1, -1, 1);
        var eye = new Vector3(view.Eye.X, view.Eye.Y, view.Eye.Z);
        casters.Find(new() { Frustum = new(toMap), Eye = eye, Layers = layers, Detail = 1, Reach = Math.Min(Reach, range * 3), AtLeast = Simplest, CastersOnly = true });
        casters.Upload();

        Clear();
        Gl.Enable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Enable(EnableCap.PolygonOffsetFill);
        Gl.PolygonOffset(1.5f, 2);
        casters.DrawAll(shader);
        Gl.Disable(EnableCap.PolygonOffsetFill);
    }

    /// <summary>Moves in whole texels, so that edges do not crawl.</summary>
    void Place(ref ViewBlock view, float range)
    {
        var toSun = new Vector3(view.ToSun.X, view.ToSun.Y, view.ToSun.Z);
        var forward = new Vector3(view.Forward.X, 0, view.Forward.Z);
        var focus = new Vector3(view.Eye.X, view.Eye.Y, view.Eye.Z) + forward * (range * Ahead);
        var right = Vector3.Normalize(Vector3.Cross(Math.Abs(toSun.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY, -toSun));
        var up = Vector3.Cross(-toSun, right);
        float texel = 2 * range / size;
        float x = MathF.Floor(Vector3.Dot(right, focus) / texel) * texel, y = MathF.Floor(Vector3.Dot(up, focus) / texel) * texel;
        var turned = ViewBlock.Towards(Vector3.Zero, right, up, -toSun) * Matrix4x4.CreateTranslation(-x, -y, Vector3.Dot(toSun, focus));
        view.ToShadow = turned * new Matrix4x4(0.5f / range, 0, 0, 0, 0, 0.5f / range, 0, 0, 0, 0, 0.5f / Depth, 0, 0.5f, 0.5f, 0.5f, 1);
        view.ShadowStep = new(1f / size, texel, 0, 0);
    }
}
