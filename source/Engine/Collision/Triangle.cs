using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One solid triangle of the world. The front is where Cross(B − A, C − A) points.</summary>
public struct Triangle
{
    public Vector3 A, B, C, Normal;

    public Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        (A, B, C) = (a, b, c);
        Normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
    }

    /// <summary>Slivers without an area have no front and are kept out of the trees.</summary>
    public readonly bool IsFlat => Vector3.Cross(B - A, C - A).LengthSquared() < 1e-10f;
}

/// <summary>Where a ray met a triangle.</summary>
public struct TriangleHit
{
    public float Distance;
    public Vector3 Normal;
}

/// <summary>The first thing a moving sphere touches. Share runs from 0 (touching now) to 1 (the whole way is free).</summary>
public struct SweepHit
{
    public float Share, Depth;
    public Vector3 Normal;

    public static SweepHit None => new() { Share = 1 };
}
