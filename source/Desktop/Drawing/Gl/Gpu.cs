using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>The one OpenGL context. Everything here belongs to the thread that made it.</summary>
public static class Gpu
{
    public static GL Gl { get; private set; } = null!;

    /// <summary>What draws, such as the graphics card's name.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>No graphics card: every pixel costs processor time.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Draw calls can start at any instance, as OpenGL 4.2 can.</summary>
    internal static bool KnowsFirstInstance { get; private set; }

    /// <summary>Since the frame began.</summary>
    public static int DrawCalls { get; internal set; }
    public static int Triangles { get; internal set; }

    /// <summary>Whoever measures hears the name of each part of a picture once its drawing is asked for.</summary>
    public static Action<string>? PartEnded { get; set; }

    static readonly ConcurrentQueue<Action> unneeded = [];
    static uint emptyLayout;

    /// <summary>After the window's context was made current.</summary>
    public static void Start(Func<string, nint> address)
    {
        Gl = GL.GetApi(address);
        Name = Gl.GetStringS(StringName.Renderer) ?? "";
        Machine.Graphics = (Name, Gl.GetStringS(StringName.Vendor) ?? "", Gl.GetStringS(StringName.Version) ?? "", 0);
        IsSoftware = Machine.IsSoftware(Name);
        KnowsFirstInstance = Gl.GetInteger(GetPName.MajorVersion) * 10 + Gl.GetInteger(GetPName.MinorVersion) >= 42;
        Gl.Enable(EnableCap.TextureCubeMapSeamless);
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        Gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        emptyLayout = Gl.GenVertexArray();
    }

    /// <summary>For finalizers: the garbage collector's thread may not talk to the graphics card.</summary>
    public static void FreeLater(Action free) => unneeded.Enqueue(free);

    /// <summary>Frees what nobody holds any more; once a frame.</summary>
    internal static void FreeUnneeded()
    {
        while (unneeded.TryDequeue(out var free)) free();
    }

    /// <summary>Binds a texture to a unit; shaders find it by the names in <see cref="Shader.Units"/>.</summary>
    public static void Bind(int unit, TextureTarget kind, uint texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(kind, texture);
    }

    /// <summary>Premultiplied alpha: colour with alpha 0 adds light, with alpha 1 it covers.</summary>
    public static void BlendOver()
    {
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>Runs a shader over every pixel of the bound target; its vertex part is <see cref="Shader.FullScreen"/>.</summary>
    public static void DrawFullScreen(Shader shader)
    {
        Gl.Disable(EnableCap.CullFace);
        shader.Use();
        Gl.BindVertexArray(emptyLayout);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        DrawCalls++;
    }
}
