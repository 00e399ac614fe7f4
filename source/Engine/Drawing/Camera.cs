using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Looks at the scene from its node. Cameras draw in order of depth; the interface lies above them all.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>All living cameras, lowest depth first.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The running camera of the 3D picture: the one with the greatest depth that draws to the window.</summary>
    public static Camera? Main
    {
        get
        {
            for (int i = all.Count - 1; i >= 0; i--)
                if (all[i].Running && all[i].Target == null) return all[i];
            return null;
        }
    }

    public float Depth
    {
        get;
        set { field = value; SortByDepth(); }
    }

    static void SortByDepth() => all.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));

    /// <summary>One bit a layer.</summary>
    public int LayerMask { get; set; } = -1;

    /// <summary>The mask by names: "PhotoCar Effect".</summary>
    public string Sees { set => LayerMask = Layers.Mask(value.Split(' ')); }

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1500;

    /// <summary>How far each layer is seen; 0 = as far as the camera.</summary>
    public float[] LayerDistances { get; } = new float[32];

    /// <summary>Null draws to the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Behind everything instead of the sky; with cover 0 a photo has no background.</summary>
    public Vector4? Background { get; set; }

    /// <summary>Stretches the distances up to which close versions of models are drawn; a showroom wants 10.</summary>
    public float Detail { get; set; } = 1;

    // ---- Filters over the finished picture

    /// <summary>Streaks away from the middle: 0 none, nitro 1.72.</summary>
    public float RadialBlur { get; set; }

    /// <summary>Share of the way to the middle that streaks reach at nitro speed.</summary>
    public float BlurLength { get; set; } = LongBlur;
    public const float LongBlur = 0.2f;

    /// <summary>Takes the streaks from a small copy of the picture, in one pass.</summary>
    public bool BlursCoarsely { get; set; }

    /// <summary>Colours torn apart sideways, in pixels of a picture 720 high.</summary>
    public float ChannelSplit { get; set; }

    /// <summary>Degrees from the way outwards: at 90 they are torn round the middle.</summary>
    public float SplitAngle { get; set; }

    /// <summary>0 none – 1 faded film colours.</summary>
    public float Vintage { get; set; }

    /// <summary>0 none – 1 thick: what is far away sinks into it.</summary>
    public float Mist { get; set; }

    /// <summary>Rings that bend the picture; the first four are drawn.</summary>
    public Ripple[] Ripples { get; set; } = [];

    /// <summary>Keeps what a lower camera drew and clears only its depth.</summary>
    public bool Overlay { get; set; }

    public override void OnCreated()
    {
        all.Add(this);
        SortByDepth();
    }

    public override void OnDestroyed() => all.Remove(this);

    /// <summary>Draws now, even when switched off; into its <see cref="Target"/>. Does nothing without a window.</summary>
    public void Draw() => Painter?.Draw(this);

    /// <summary>
    /// Hands over a blurred copy of the next picture that is drawn, for the back of a pop-up: the 3D scene alone, or with
    /// the interface over it. Null at once without a window.
    /// </summary>
    public static void TakeBlurred(Action<Texture?> ready, bool withInterface = false)
    {
        if (Painter == null) ready(null);
        else Painter.TakeBlurred(ready, withInterface);
    }

    /// <summary>What draws on demand; set by the window's renderer.</summary>
    public static IPainter? Painter { get; set; }

    /// <summary>Pixels from the top left of a picture of this size; z is the distance ahead, negative behind.</summary>
    public Vector3 ToScreen(Vector3 world, float width, float height)
    {
        var local = Vector3.Transform(world - Node.Position, Quaternion.Conjugate(Node.Rotation));
        float k = 1 / MathF.Tan(FieldOfView / Maths.Degrees / 2), z = MathF.Max(MathF.Abs(local.Z), 1e-4f);
        return new((local.X * k * height / width / z + 1) * width / 2, (1 - local.Y * k / z) * height / 2, local.Z);
    }
}

/// <summary>Draws for those who cannot wait for the next frame.</summary>
public interface IPainter
{
    void Draw(Camera camera);
    void TakeBlurred(Action<Texture?> ready, bool withInterface);
    void ReadBack(RenderTarget target);
}
