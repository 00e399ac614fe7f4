using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Something a moving sphere can run into.</summary>
public interface IObstacles
{
    bool Sweep(Vector3 centre, float radius, Vector3 way, ref SweepHit hit);
}

/// <summary>Moves a sphere as far as the world lets it and along whatever it meets. It never ends up inside anything.</summary>
public static class Slide
{
    const int Attempts = 6;
    /// <summary>Air kept between the sphere and what it touches, so that the next step does not start inside.</summary>
    const float Gap = 0.001f;
    const float LargestPushOut = 0.2f;

    public static Vector3 Move<T>(ref T world, Vector3 position, Vector3 displacement, float radius) where T : IObstacles, allows ref struct
    {
        Span<Vector3> met = stackalloc Vector3[Attempts];
        float rest = 1;
        var left = displacement;
        for (int i = 0; i < Attempts; i++)
        {
            if (left.LengthSquared() < 1e-10f) return position;
            var hit = SweepHit.None;
            if (!world.Sweep(position, radius, left, ref hit)) return position + left;
            position += left * hit.Share + hit.Normal * Gap;
            rest *= 1 - hit.Share;
            met[i] = hit.Normal;
            // Always the way first asked for: sliding what is left of a slide swings to and fro in corners.
            left = Along(displacement * rest, met[..(i + 1)]);
            if (hit.Depth > Gap) left = Along(left + hit.Normal * MathF.Min(hit.Depth, LargestPushOut), met[..(i + 1)]);
        }
        return position;
    }

    /// <summary>What remains of a way that may lead into none of the surfaces: along one of them, else along the crease of two.</summary>
    static Vector3 Along(Vector3 way, ReadOnlySpan<Vector3> surfaces)
    {
        foreach (var normal in surfaces)
        {
            var slid = way - normal * MathF.Min(0, Vector3.Dot(way, normal));
            if (IsFree(slid, surfaces)) return slid;
        }
        for (int i = 0; i < surfaces.Length; i++)
            for (int j = i + 1; j < surfaces.Length; j++)
            {
                var crease = Vector3.Cross(surfaces[i], surfaces[j]);
                float length = crease.LengthSquared();
                if (length < 1e-8f) continue;
                var slid = crease * (Vector3.Dot(way, crease) / length);
                if (IsFree(slid, surfaces)) return slid;
            }
        return default;
    }

    static bool IsFree(Vector3 way, ReadOnlySpan<Vector3> surfaces)
    {
        foreach (var normal in surfaces)
            if (Vector3.Dot(way, normal) < -1e-5f) return false;
        return true;
    }
}
