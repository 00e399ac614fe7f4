using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Draws what the cameras see, then lets the interface draw over it at the window's own size.</summary>
public sealed class Renderer : IPainter
{
    static GL Gl => Gpu.Gl;

    readonly Quality quality;
    readonly ScenePass scene;
    readonly Finish finish;
    /// <summary>Who waits for a blurred picture of the scene, and who for one of all that the window shows.</summary>
    readonly List<Action<Texture?>> wantScene = [], wantBlurred = [];
    Target? light, samples;
    /// <summary>Only made when somebody needs it.</summary>
    Mist? mist;

    public Renderer(Grade grade)
    {
        Grade = grade;
        quality = Quality.Of(grade);
        Scale = quality.Scale;
        scene = new(quality);
        finish = new(quality, 16, 16);
        Camera.Painter = this;
        Shaders.Offer();
        WarmUp();
    }

    public Grade Grade { get; }

    /// <summary>Size of the 3D picture against the window's.</summary>
    public float Scale { get; set; }

    /// <summary>Called with the window's size in pixels while the window is bound, after the 3D picture.</summary>
    public event Action<int, int>? DrawInterface;

    /// <summary>One picture; the caller then swaps the window's buffers.</summary>
    public void Draw(int width, int height)
    {
        Gpu.DrawCalls = Gpu.Triangles = 0;
        Gpu.FreeUnneeded();
        StepBlend.Apply();
        try
        {
            DrawTargets();
            DrawWindow(width, height);
        }
        finally { StepBlend.Restore(); }
        HandOverBlurred(wantScene, width, height);
        // The other cores paint the picture while this one gathers the interface.
        if (Gpu.IsSoftware) Gl.Flush();
        DrawInterface?.Invoke(width, height);
        Gpu.PartEnded?.Invoke("interface");
        HandOverBlurred(wantBlurred, width, height);
    }

    // ---- Keeping up

    /// <summary>Seconds for a picture that are too many, and few enough to try a larger one.</summary>
    const double Slow = 0.031, Quick = 0.019;
    const float SmallestScale = 0.5f, ScaleStep = 0.1f;
    /// <summary>Pictures that are judged together; a single hitch changes nothing.</summary>
    const int Judged = 45;

    double judgedTime;
    int judged;

    /// <summary>Tell it how long each picture took, and it draws the 3D picture as large as the machine can.</summary>
    public void Adapt(double seconds)
    {
        judgedTime += Math.Min(seconds, Slow * 2);
        if (++judged < Judged) return;
        double mean = judgedTime / judged;
        (judged, judgedTime) = (0, 0);
        if (mean > Slow) Scale = Math.Max(SmallestScale, Scale - ScaleStep);
        else if (mean < Quick) Scale = Math.Min(1, Scale + ScaleStep);
    }

    // ---- The window's 3D picture

    void DrawWindow(int width, int height)
    {
        if (Camera.Main is not { } main)
        {
            Target.BindWindow(width, height);
            Gl.ClearColor(0, 0, 0, 1);
            Gl.Clear((uint)ClearBufferMask.ColorBufferBit);
            return;
        }
        Resize(width, height);
        var into = samples ?? light!;
        bool first = true;
        for (int i = FirstForWindow(); i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            if (!camera.Running || camera.Target != null) continue;
            scene.Draw(camera, into, (float)width / height, keep: !first);
            first = false;
        }
        samples?.ResolveTo(light!);
        if (main.Mist > 0) (mist ??= new()).Over(light!, into, main);
        finish.Show(light!, main, ScenePass.LightFor(main), width, height);
    }

    /// <summary>What a later camera paints over need not be drawn.</summary>
    static int FirstForWindow()
    {
        for (int i = Camera.All.Count - 1; i > 0; i--)
            if (Camera.All[i] is { Running: true, Target: null, Overlay: false }) return i;
        return 0;
    }

    void Resize(int width, int height)
    {
        float scale = Scale;
        if (RenderSettings.Current.MaxWidth is > 0 and var most) scale = MathF.Min(scale, (float)most / width);
        (width, height) = ((int)(width * scale), (int)(height * scale));
        if (light != null && light.Width == width && light.Height == height) return;
        light?.Dispose();
        samples?.Dispose();
        light = new(width, height, Target.Light, withDepth: quality.Samples == 0);
        if (quality.Samples > 0) samples = new(width, height, Target.Light, withDepth: true, quality.Samples);
        finish.Resize(width, height);
    }

    // ---- Pictures for the interface

    void DrawTargets()
    {
        for (int i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { Running: true, Target: not null } camera) Draw(camera);
    }

    /// <summary>Pixels across from which a picture is shown smaller than it is.</summary>
    const int FineEnough = 900;

    /// <summary>Small ones at twice the size, then halved: clean edges on any machine.</summary>
    public void Draw(Camera camera)
    {
        if (camera.Target is not { } picture) return;
        int finer = picture.Width < FineEnough ? 2 : 1;
        using var large = new Target(picture.Width * finer, picture.Height * finer, InternalFormat.Rgba16f, withDepth: true);
        scene.Draw(camera, large, (float)picture.Width / picture.Height, keep: false);
        var shown = Target.Behind(picture) ?? new(picture.Width, picture.Height);
        finish.Develop(large, shown, ScenePass.LightFor(camera));
        shown.ShowAs(picture);
        picture.Drawn = true;
    }

    public void ReadBack(RenderTarget target)
    {
        if (Target.Behind(target) is not { } drawn) return;
        drawn.Bind();
        target.Change(Target.ReadPixels(target.Width, target.Height, topRowFirst: true));
    }

    /// <summary>Somebody waits for the next picture.</summary>
    public bool IsBlurAwaited => wantScene.Count + wantBlurred.Count > 0;

    public void TakeBlurred(Action<Texture?> ready, bool withInterface) => (withInterface ? wantBlurred : wantScene).Add(ready);

    /// <summary>Of all that the window shows by now.</summary>
    void HandOverBlurred(List<Action<Texture?>> awaited, int width, int height)
    {
        if (awaited.Count == 0) return;
        using var picture = Target.CopyOfWindow(width, height);
        var texture = new RenderTarget(picture.Width / 4, picture.Height / 4) { Name = "Blurred", Drawn = true };
        var target = new Target(texture.Width, texture.Height);
        finish.Blur(picture, target);
        Target.BindWindow(width, height);
        target.ShowAs(texture);
        var waiting = awaited.ToArray();
        awaited.Clear();
        foreach (var ready in waiting) Loop.Guard("blurred picture", () => ready(texture));
    }

    /// <summary>Drivers translate a shader when it first draws. Better now, in one small picture, than in the first bend.</summary>
    void WarmUp()
    {
        // Some drivers translate anew for sides that are powers of two, so the sizes are alike in that to those of real pictures.
        // Its sky gets as small: one of full size would take longer than all else here.
        const int width = 110, height = 62;
        var root = new Node("One of everything", Scenes.Kept);
        var camera = new Node("Camera", root).Add(new Camera { RadialBlur = 1, ChannelSplit = 1 });
        var sky = camera.Node.Add(new Sky { ToSun = Vector3.UnitZ });
        OneOfEverything.Build(root);
        Draw(width, height);
        (sky.ToSun, camera.ChannelSplit) = (-Vector3.UnitZ, 0);
        Draw(width, height);
        camera.RadialBlur = 0;
        TakeBlurred(static _ => { }, withInterface: false);
        Draw(width, height);
        camera.Target = new(width, height);
        Draw(width, height);
        root.Destroy();
    }
}
