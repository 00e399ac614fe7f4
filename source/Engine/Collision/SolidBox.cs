/*
 * Tests a turned box against another box, a triangle, a moving sphere and a ray. Both Touches
 * methods look for an axis on which the shadows of the two shapes lie apart, with Reach giving
 * half the box's shadow; one such axis proves that they don't meet. Sweep hands the faces to
 * Collide as triangles, and Ray cuts the ray at the three pairs of faces. They count on X, Y and Z
 * being unit vectors at right angles, so code that changes the public fields must keep them so.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A box standing anywhere in space: the body of a car, an item, a board.</summary>
public struct SolidBox
{
    /// <summary>Centre, the three unit axes, and half the size along each.</summary>
    public Vector3 Centre, X, Y, Z, Half;

    public SolidBox(Vector3 centre, Quaternion rotation, Vector3 half)
    {
        Centre = centre;
        X = Vector3.Transform(Vector3.UnitX, rotation);
        Y = Vector3.Transform(Vector3.UnitY, rotation);
        Z = Vector3.Transform(Vector3.UnitZ, rotation);
        Half = half;
    }

    /// <summary>Half the size of the upright box round this one.</summary>
    public readonly Vector3 Extent => Vector3.Abs(X) * Half.X + Vector3.Abs(Y) * Half.Y + Vector3.Abs(Z) * Half.Z;

    public readonly float Radius => Half.Length();

    /// <summary>Whether two boxes overlap; the normal is the direction in which this one gets free soonest.</summary>
    public readonly bool Touches(in SolidBox other, out Vector3 normal, out float depth)
    {
        // normal and depth are narrowed axis by axis and mean something only when true is
        // returned.
        normal = default;
        depth = float.MaxValue;
        var apart = Centre - other.Centre;
        float reach = Radius + other.Radius;
        if (apart.LengthSquared() > reach * reach) return false;
        ReadOnlySpan<Vector3> mine = [X, Y, Z], theirs = [other.X, other.Y, other.Z];
        for (int i = 0; i < 3; i++)
            if (!Overlaps(mine[i], other, apart, ref normal, ref depth) || !Overlaps(theirs[i], other, apart, ref normal, ref depth)) return false;
        for (int i = 0; i < 3; i++)
            for (int j = 0; j < 3; j++)
            {
                var axis = Vector3.Cross(mine[i], theirs[j]);
                // Parallel edges give a cross product near 0, and the face axes already cover that
                // case. The rest need unit length, or their overlaps couldn't be compared as
                // depths.
                float length = axis.LengthSquared();
                if (length > 1e-6f && !Overlaps(axis / MathF.Sqrt(length), other, apart, ref normal, ref depth)) return false;
            }
        return true;
    }

    public readonly bool Touches(in Triangle t)
    {
        if (MathF.Abs(Vector3.Dot(Centre - t.A, t.Normal)) > Reach(t.Normal)) return false;
        Vector3 a = t.A - Centre, b = t.B - Centre, c = t.C - Centre;
        if (!Spans(X, a, b, c) || !Spans(Y, a, b, c) || !Spans(Z, a, b, c)) return false;
        ReadOnlySpan<Vector3> axes = [X, Y, Z], edges = [b - a, c - b, a - c];
        // No unit length is needed here: both shadows scale alike, and an axis of zero separates
        // nothing.
        foreach (var axis in axes)
            foreach (var edge in edges)
                if (!Spans(Vector3.Cross(axis, edge), a, b, c)) return false;
        return true;
    }

    /// <summary>The sphere against the faces that look at it.</summary>
    public readonly bool Sweep(Vector3 centre, float radius, Vector3 way, ref SweepHit hit)
    {
        float reach = radius + way.Length() + Radius;
        if ((Centre - centre).LengthSquared() > reach * reach) return false;
        bool found = false;
        ReadOnlySpan<Vector3> arms = [X * Half.X, Y * Half.Y, Z * Half.Z], axes = [X, Y, Z];
        for (int i = 0; i < 3; i++)
            for (int side = -1; side <= 1; side += 2)
            {
                Vector3 normal = axes[i] * side, face = Centre + arms[i] * side;
                // Passes over faces seen from behind, so a sphere whose centre is inside the box
                // meets none of them.
                if (Vector3.Dot(centre - face, normal) < 0) continue;
                // Turning u with the side keeps A, B, C in the order that fits the normal, which
                // Collide relies on to tell inside from outside.
                Vector3 u = arms[(i + 1) % 3] * side, v = arms[(i + 2) % 3];
                var t = new Triangle { A = face - u - v, B = face + u - v, C = face + u + v, Normal = normal };
                found |= Collide.SweepTriangle(centre, radius, way, t, ref hit);
                (t.B, t.C) = (t.C, face - u + v);
                found |= Collide.SweepTriangle(centre, radius, way, t, ref hit);
            }
        return found;
    }

    /// <summary>Where a ray of unit direction enters the box; 0 from inside.</summary>
    public readonly bool Ray(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        // These stand when the ray starts inside, since no entry then lies beyond 0.
        distance = 0;
        normal = -direction;
        float leave = length;
        var from = origin - Centre;
        ReadOnlySpan<Vector3> axes = [X, Y, Z];
        for (int i = 0; i < 3; i++)
        {
            float place = Vector3.Dot(from, axes[i]), speed = Vector3.Dot(direction, axes[i]), half = Half[i];
            if (MathF.Abs(speed) < 1e-9f)
            {
                if (MathF.Abs(place) > half) return false;
                continue;
            }
            // side picks the face that looks at the ray. With half 1, place -3 and speed 1 it is
            // -1: the ray enters at 2 and leaves at 4.
            float side = speed > 0 ? -1 : 1, enter = (side * half - place) / speed;
            leave = MathF.Min(leave, (-side * half - place) / speed);
            if (enter > distance) (distance, normal) = (enter, axes[i] * side);
        }
        return distance <= leave;
    }

    readonly float Reach(Vector3 axis) =>
        MathF.Abs(Vector3.Dot(X, axis)) * Half.X + MathF.Abs(Vector3.Dot(Y, axis)) * Half.Y + MathF.Abs(Vector3.Dot(Z, axis)) * Half.Z;

    readonly bool Overlaps(Vector3 axis, in SolidBox other, Vector3 apart, ref Vector3 normal, ref float depth)
    {
        // Reaches of 2 and 1 with centres 2.5 apart overlap by 0.5. apart points from the other
        // box to this one, hence the turn of the normal.
        float way = Vector3.Dot(apart, axis), overlap = Reach(axis) + other.Reach(axis) - MathF.Abs(way);
        if (overlap < 0) return false;
        if (overlap < depth) (depth, normal) = (overlap, way < 0 ? -axis : axis);
        return true;
    }

    /// <summary>
    /// The corners are relative to the centre, so the box's shadow runs from -reach to reach.
    /// </summary>
    readonly bool Spans(Vector3 axis, Vector3 a, Vector3 b, Vector3 c)
    {
        float p = Vector3.Dot(a, axis), q = Vector3.Dot(b, axis), s = Vector3.Dot(c, axis), reach = Reach(axis);
        return MathF.Min(p, MathF.Min(q, s)) <= reach && MathF.Max(p, MathF.Max(q, s)) >= -reach;
    }
}
