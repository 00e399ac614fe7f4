using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Draws what the cameras see, then lets the interface draw over it at the window's own size.</summary>
public sealed class Renderer
{
    static GL Gl => Gpu.Gl;

    /// <summary>Called with the window's size in pixels while the window is bound, after the 3D picture.</summary>
    public event Action<int, int>? DrawInterface;

    /// <summary>One picture; the caller then swaps the window's buffers.</summary>
    public void Draw(int width, int height)
    {
        Gpu.DrawCalls = Gpu.Triangles = 0;
        GlTexture.FreeUnused();
        Target.BindWindow(width, height);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear((uint)ClearBufferMask.ColorBufferBit);
        DrawInterface?.Invoke(width, height);
    }
}
