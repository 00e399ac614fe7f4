using System.Numerics;

namespace Overdrift.Engine;

public enum CanvasKind
{
    /// <summary>Flat on the screen.</summary>
    Flat,
    /// <summary>Lies on the screen but leans and comes nearer in perspective.</summary>
    Deep,
    /// <summary>Stands in the 3D world, seen by its main camera.</summary>
    World,
}

/// <summary>
/// Top of a tree of widgets. Screens are designed for 1136 × 640 units; a wider or higher window shows more units and stretches nothing.
/// Below another canvas it is a layer of its own, drawn and touched by its order.
/// </summary>
public sealed class Canvas : Component
{
    public static readonly Vector2 Design = new(1136, 640);

    /// <summary>Degrees from top to bottom of the eye that sees deep canvases.</summary>
    public const float DeepView = 60;

    static readonly List<Canvas> all = [];
    static Vector2 full = Design;

    static Canvas()
    {
        Screen.Resized += FitAll;
        FitAll();
        Touches.Start();
    }

    /// <summary>Units that the whole window shows.</summary>
    public static Vector2 Full => full;

    /// <summary>Pixels of one unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>All living canvases, the lowest first.</summary>
    public static IReadOnlyList<Canvas> All => all;

    public CanvasKind Kind { get; set; }

    /// <summary>Higher ones are drawn later; equal ones in the order in which they came.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (all.Remove(this)) Insert();
        }
    }

    public override void OnCreated()
    {
        Insert();
        UiRect.Of(Node);
    }

    public override void OnDestroyed() => all.Remove(this);

    void Insert()
    {
        int at = all.FindLastIndex(c => c.Order <= Order) + 1;
        all.Insert(at, this);
    }

    static void FitAll()
    {
        Scale = MathF.Min(Screen.Width / Design.X, Screen.Height / Design.Y);
        full = new Vector2(Screen.Width, Screen.Height) / Scale;
        foreach (var canvas in all)
            if (canvas.Node.Get<UiRect>() is { } rect) rect.Fit(follow: true);
    }

    /// <summary>From the scene to pixels from the top left; divide by w. Null when it cannot be seen.</summary>
    internal Matrix4x4? ToPixels()
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        if (Kind == CanvasKind.World)
        {
            if (Camera.Main is not { } camera) return null;
            var eye = Matrix4x4.CreateTranslation(-camera.Node.Position)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(camera.Node.Rotation));
            return eye * Lens(middle.Y / MathF.Tan(camera.FieldOfView / Maths.Degrees / 2), middle, 1, 0);
        }
        var root = this;
        while (root.Node.Parent?.GetAbove<Canvas>() is { Kind: not CanvasKind.World } above) root = above;
        if (root != this && Kind == CanvasKind.Flat) return root.ToPixels();
        Matrix4x4.Invert(root.Node.Matrix, out var toRoot);
        float distance = Full.Y / 2 / MathF.Tan(DeepView / Maths.Degrees / 2);
        return toRoot * Lens(Scale, middle, Kind == CanvasKind.Deep ? 1 / distance : 0, 1);
    }

    /// <summary>w = z × depth + near: flat things keep their size, deep ones shrink with their distance.</summary>
    static Matrix4x4 Lens(float scale, Vector2 middle, float depth, float near) => new(
        scale, 0, 0, 0,
        0, -scale, 0, 0,
        middle.X * depth, middle.Y * depth, 1, depth,
        middle.X * near, middle.Y * near, 0, near);

    /// <summary>Where a point of a node lies on the window, in pixels from the top left.</summary>
    public static Vector2 ToScreen(Node node, Vector2 local)
        => node.GetAbove<Canvas>()?.ToPixels() is { } view ? Flatten(Vector4.Transform(new Vector4(local, 0, 1), node.Matrix * view)) : default;

    /// <summary>The point of a node's plane that lies under a pixel of the window.</summary>
    public static Vector2 ToLocal(Node node, Vector2 pixel)
        => node.GetAbove<Canvas>()?.ToPixels() is { } view ? ToLocal(node.Matrix * view, pixel) : default;

    internal static Vector2 ToLocal(in Matrix4x4 m, Vector2 pixel)
    {
        // Two equations in x and y: pixel × w = the transformed point.
        float a = m.M11 - pixel.X * m.M14, b = m.M21 - pixel.X * m.M24, c = pixel.X * m.M44 - m.M41;
        float d = m.M12 - pixel.Y * m.M14, e = m.M22 - pixel.Y * m.M24, f = pixel.Y * m.M44 - m.M42;
        float det = a * e - b * d;
        return MathF.Abs(det) < 1e-12f ? new(float.NaN) : new((c * e - b * f) / det, (a * f - c * d) / det);
    }

    static Vector2 Flatten(Vector4 v) => new Vector2(v.X, v.Y) / v.W;
}
