using System.Numerics;

namespace Overdrift.Engine;

public enum Backdrop
{
    /// <summary>Gradient, clouds and far mountains.</summary>
    Open,
    /// <summary>Dim walls with long lamps, for cars on show.</summary>
    Studio,
}

/// <summary>
/// Light, sky and haze of a place, set by its template. All colours are light: red, green, blue, 1 = white paper in shade.
/// On a camera's own node it holds for that camera only.
/// </summary>
public sealed class Sky : Component
{
    static readonly List<Sky> all = [];

    /// <summary>The last one that runs and belongs to no camera.</summary>
    public static Sky? Current
    {
        get
        {
            for (int i = all.Count - 1; i >= 0; i--)
                if (all[i].Running && all[i].Node.Get<Camera>() == null) return all[i];
            return null;
        }
    }

    public Backdrop Backdrop { get; set; }

    /// <summary>From the ground to the sun.</summary>
    public Vector3 ToSun { get; set; } = new(-0.74f, 0.52f, -0.22f);
    public Vector3 Sun { get; set; } = new(3, 2.7f, 2.16f);

    // Light from all around: from above, from the horizon, from below.
    public Vector3 Above { get; set; } = new(0.38f, 0.59f, 0.95f);
    public Vector3 Around { get; set; } = new(0.38f, 0.45f, 0.53f);
    public Vector3 Below { get; set; } = new(0.19f, 0.21f, 0.14f);

    // What the sky looks like.
    public Vector3 Top { get; set; } = new(0.045f, 0.22f, 0.72f);
    public Vector3 Middle { get; set; } = new(0.22f, 0.52f, 0.98f);
    public Vector3 Horizon { get; set; } = new(0.72f, 0.87f, 1);
    public Vector3 Clouds { get; set; } = new(1.25f, 1.22f, 1.18f);
    public Vector3 CloudShade { get; set; } = new(0.60f, 0.72f, 0.92f);
    /// <summary>0 clear – 1 closed.</summary>
    public float CloudCover { get; set; } = 0.5f;
    public Vector3 Mountains { get; set; } = new(0.16f, 0.30f, 0.46f);
    /// <summary>1 = high peaks, 0 = none.</summary>
    public float MountainHeight { get; set; } = 1;
    public float Stars { get; set; }
    /// <summary>Turns clouds and mountains, in any number.</summary>
    public float Seed { get; set; } = 3.7f;

    public Vector3 Haze { get; set; } = new(0.62f, 0.80f, 0.98f);
    public Vector3 HazeAtSun { get; set; } = new(1, 0.92f, 0.78f);
    /// <summary>Per metre.</summary>
    public float HazeDensity { get; set; } = 0.0015f;
    /// <summary>How fast it thins with height, per metre.</summary>
    public float HazeFall { get; set; } = 0.012f;

    public float Exposure { get; set; } = 0.8f;
    public float Saturation { get; set; } = 1.13f;
    public float Contrast { get; set; } = 0.3f;
    public float Bloom { get; set; } = 0.16f;

    /// <summary>How dark the windows of cars are: in a race one sees who drives, on show they mirror what is around.</summary>
    public float GlassCover { get; set; } = 0.32f;

    /// <summary>How freshly cars are polished: 0 as on the road – 1 for show.</summary>
    public float Polish { get; set; }

    /// <summary>Metres around the view in which things cast shadows; less is sharper.</summary>
    public float ShadowRange { get; set; } = 46;

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);
}
