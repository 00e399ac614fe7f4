using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Shows a 3D template inside a screen, through a camera of its own and the raw image beside it.
/// What it shows stands far below the world and goes with it.
/// </summary>
public sealed class SceneView : Component
{
    const float Depth = -2000, Apart = 100;
    /// <summary>Drawn larger than shown, for smooth edges.</summary>
    const float Finer = 2;
    static int made;

    Node? stage;
    RenderTarget? target;

    /// <summary>Resource path of what is shown.</summary>
    public string Template { get; set; } = "";
    /// <summary>Where the eye is, seen from the model; it looks along its angles.</summary>
    public Vector3 Eye { get; set; } = new(0, 1.5f, -6);
    public Vector3 EyeAngles { get; set; } = new(10, 0, 0);
    public float FieldOfView { get; set; } = 40;
    public Vector3 ModelAngles { get; set; }
    /// <summary>Degrees a second about its upright axis.</summary>
    public float Turn { get; set; }
    /// <summary>One that no other camera sees.</summary>
    public string Layer { get; set; } = "";
    /// <summary>Resource path of a template whose sky lights it; empty: a plain studio.</summary>
    public string Light { get; set; } = "";
    /// <summary>Behind the model; clear lets the screen through.</summary>
    public Vector4 Background { get; set; }

    public Node? Model { get; private set; }
    public Camera? Camera { get; private set; }

    public override void OnStart()
    {
        stage = new Node($"Stage of {Node.Name}") { LocalPosition = new(made++ % 16 * Apart, Depth, 0) };
        Model = Assets.Create(Template, stage);
        if (Model != null) Model.LocalAngles = ModelAngles;
        stage.SetLayer(Layers.Number(Layer));
        var size = UiRect.Of(Node).Size * MathF.Max(Canvas.Scale, 1) * Finer;
        target = new((int)size.X, (int)size.Y) { Name = Node.Path };
        var eye = new Node("Eye", stage) { LocalPosition = Eye, LocalAngles = EyeAngles };
        Camera = eye.Add(new Camera { Target = target, FieldOfView = FieldOfView, LayerMask = 1 << Layers.Number(Layer), Depth = -10, Background = Background, Detail = 10, Near = 0.2f });
        if (Light.Length > 0)
        {
            Assets.Load<Template>(Light)?.AddTo(eye);
            eye.Active = true;
        }
        else eye.Add(new Sky { Backdrop = Backdrop.Studio });
        Node.GetOrAdd<RawImage>().Texture = target;
    }

    public override void OnFrame()
    {
        if (Turn != 0 && Model.IsAlive()) Model.LocalAngles += new Vector3(0, Turn * Clock.UnscaledDelta, 0);
    }

    public override void OnShown() { if (stage.IsAlive()) stage.Active = true; }
    public override void OnHidden() { if (stage.IsAlive()) stage.Active = false; }
    public override void OnDestroyed() { if (stage.IsAlive()) stage.Destroy(); }
}
