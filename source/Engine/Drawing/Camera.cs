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
        set { field = value; all.Sort(static (a, b) => a.Depth.CompareTo(b.Depth)); }
    }

    /// <summary>One bit a layer.</summary>
    public int LayerMask { get; set; } = -1;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1500;

    /// <summary>How far each layer is seen; 0 = as far as the camera.</summary>
    public float[] LayerDistances { get; } = new float[32];

    /// <summary>Null draws to the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Keeps what a lower camera drew and clears only its depth.</summary>
    public bool Overlay { get; set; }

    public override void OnCreated()
    {
        all.Add(this);
        Depth = Depth;
    }

    public override void OnDestroyed() => all.Remove(this);

    /// <summary>Pixels from the top left of a picture of this size; z is the distance ahead, negative behind.</summary>
    public Vector3 ToScreen(Vector3 world, float width, float height)
    {
        var local = Vector3.Transform(world - Node.Position, Quaternion.Conjugate(Node.Rotation));
        float k = 1 / MathF.Tan(FieldOfView / Maths.Degrees / 2), z = MathF.Max(MathF.Abs(local.Z), 1e-4f);
        return new((local.X * k * height / width / z + 1) * width / 2, (1 - local.Y * k / z) * height / 2, local.Z);
    }
}
