using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Looks at how far away everything in a picture is, and lets it sink into the place's haze.</summary>
sealed class Mist
{
    /// <summary>Metres in which a thick one hides two thirds of a thing.</summary>
    const float Thickest = 45;

    static GL Gl => Gpu.Gl;

    readonly Shader shader = Shaders.LoadPass("mist");
    readonly uint frame = Gl.GenFramebuffer(), distances = Gl.GenTexture();
    int width, height;

    /// <param name="drawn">What the camera has drawn into, with its depth; <paramref name="picture"/> is the same without several samples a pixel.</param>
    public void Over(Target picture, Target drawn, Camera camera)
    {
        Resize(picture.Width, picture.Height);
        drawn.CopyDepthTo(frame);
        picture.Bind();
        Gl.Disable(EnableCap.DepthTest);
        Gpu.BlendOver();
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, distances);
        shader.Set("lens", camera.Near, camera.Far, camera.Mist / Thickest);
        Gpu.DrawFullScreen(shader);
        Gl.Disable(EnableCap.Blend);
    }

    unsafe void Resize(int width, int height)
    {
        if ((this.width, this.height) == (width, height)) return;
        (this.width, this.height) = (width, height);
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, distances);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)width, (uint)height, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        GlTexture.Filter(TextureTarget.Texture2D, GLEnum.Nearest, GLEnum.ClampToEdge);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, distances, 0);
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
    }
}
