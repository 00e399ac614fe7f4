using System.Numerics;

namespace Overdrift.Game;

/// <summary>What a wheel stands on.</summary>
public enum Ground { Road, Kerb, Verge }

/// <summary>Knows where a track's asphalt ends. It changes no speed: the rules do that by layers.</summary>
public sealed class Verge : Component
{
    /// <summary>Metres from the middle to the edge lines.</summary>
    public float Asphalt { get; set; } = 7.2f;
    /// <summary>In narrow lanes the asphalt ends so far before the walls.</summary>
    const float LaneShoulder = 1.5f;
    public float KerbWidth { get; set; } = 1.15f;
    public VergeKind Kind { get; set; }

    public Ground Under(Vector3 wheel, WP near)
    {
        var (middle, next) = (near._position, near._next);
        if (next != null) middle = Maths.Lerp(middle, next._position, Vector3.Dot(wheel - middle, near._forward) / MathF.Max(near._length, 0.1f));
        float side = MathF.Abs(Vector3.Dot(wheel - middle, Vector3.Normalize(near._right)));
        float beyond = side - MathF.Min(Asphalt, near._right.Length() - LaneShoulder);
        if (beyond <= 0) return Ground.Road;
        if (beyond <= KerbWidth && HasKerb(near)) return Ground.Kerb;
        // The paint begins somewhere between two waypoints.
        return near._type == Waypoint.Paved || next?._type == Waypoint.Paved ? Ground.Road : Ground.Verge;
    }

    static bool HasKerb(WP near) => Bends(near) || near._next is { } next && Bends(next) || near._pre is { } before && Bends(before);
    static bool Bends(WP from) => from._next is { } next && Vector3.Distance(from._forward, next._forward) > Waypoint.KerbBend * from._length;
}
