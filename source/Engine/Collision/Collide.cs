/*
 * Finds the share of its way after which a moving sphere first touches a triangle, and the point
 * of a triangle nearest to a given point. SweepTriangle tries the face first and turns to
 * SweepEdge for the edges and corners only when the face doesn't settle it. The caller's hit goes
 * through these tests and is replaced only by a sooner or deeper one, so one hit can be handed on
 * from triangle to triangle.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>How a moving sphere meets a triangle. The same bits on every processor: races are replayed and compared.</summary>
public static class Collide
{
    const float Inwards = -1e-5f;

    /// <summary>Two-sided. The first touch wins; a sphere that already touches is stopped only when it moves further in.</summary>
    public static bool SweepTriangle(Vector3 centre, float radius, Vector3 way, in Triangle t, ref SweepHit hit)
    {
        float distance = Vector3.Dot(centre - t.A, t.Normal);
        var normal = t.Normal;
        if (distance < 0) (normal, distance) = (-normal, -distance);
        float towards = Vector3.Dot(way, normal);
        if (distance >= radius)
        {
            if (towards >= 0) return false;
            // Both parts are negative here: radius 1, distance 3 and 4 towards the plane give -2 /
            // -4 = 0.5. Edges and corners lie in the plane and can't be touched sooner, so a later
            // share rules out the whole triangle.
            float share = (radius - distance) / towards;
            if (share >= hit.Share) return false;
            if (Covers(t, centre + way * share - normal * radius))
            {
                hit = new SweepHit { Share = share, Normal = normal };
                return true;
            }
        }
        else
        {
            var apart = centre - ClosestPoint(centre, t);
            float length = apart.Length();
            if (length < radius)
            {
                var away = length > 1e-6f ? apart / length : normal;
                if (Vector3.Dot(way, away) > Inwards * way.Length()) return false;
                // Of several surfaces touched at the start the deepest wins, whatever their order.
                if (hit.Share <= 0 && radius - length <= hit.Depth) return false;
                hit = new SweepHit { Normal = away, Depth = radius - length };
                return true;
            }
        }
        // The single | makes sure that all three edges run, as a later one may be touched sooner.
        return SweepEdge(centre, radius, way, t.A, t.B, ref hit)
             | SweepEdge(centre, radius, way, t.B, t.C, ref hit)
             | SweepEdge(centre, radius, way, t.C, t.A, ref hit);
    }

    public static Vector3 ClosestPoint(Vector3 p, in Triangle t)
    {
        Vector3 ab = t.B - t.A, ac = t.C - t.A, ap = p - t.A;
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return t.A;
        var bp = p - t.B;
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return t.B;
        float vc = d1 * d4 - d3 * d2;
        // With corners (0,0,0), (4,0,0), (0,4,0) and p = (1,-2,0), d1 is 4, d3 is -12 and vc is
        // -128, so the answer lies 4 / 16 along AB, at (1,0,0).
        if (vc <= 0 && d1 >= 0 && d3 <= 0) return t.A + ab * (d1 / (d1 - d3));
        var cp = p - t.C;
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return t.C;
        float vb = d5 * d2 - d1 * d6;
        if (vb <= 0 && d2 >= 0 && d6 <= 0) return t.A + ac * (d2 / (d2 - d6));
        float va = d3 * d6 - d5 * d4;
        if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return t.B + (t.C - t.B) * ((d4 - d3) / (d4 - d3 + (d5 - d6)));
        float scale = 1 / (va + vb + vc);
        return t.A + ab * (vb * scale) + ac * (vc * scale);
    }

    /// <summary>
    /// Holds only for a point in the plane and a normal that matches the order of the corners.
    /// </summary>
    static bool Covers(in Triangle t, Vector3 p) =>
        Vector3.Dot(Vector3.Cross(t.B - t.A, p - t.A), t.Normal) >= 0
        && Vector3.Dot(Vector3.Cross(t.C - t.B, p - t.B), t.Normal) >= 0
        && Vector3.Dot(Vector3.Cross(t.A - t.C, p - t.C), t.Normal) >= 0;

    /// <summary>The centre against a capsule round the edge. In doubles: a way almost along the edge gives false corners in floats.</summary>
    static bool SweepEdge(Vector3 centre, float radius, Vector3 way, Vector3 a, Vector3 b, ref SweepHit hit)
    {
        Vector3 edge = b - a, from = centre - a;
        double ee = Dot(edge, edge), we = Dot(way, edge), fe = Dot(from, edge), ww = Dot(way, way), rr = (double)radius * radius;
        // slant is 0 for a way along the edge; gap is negative when the centre is already within
        // radius of the endless line through it. Both are scaled by ee, which saves a division.
        double slant = ee * ww - we * we, gap = ee * (Dot(from, from) - rr) - fe * fe;
        var corner = fe < 0 ? a : b;
        if (gap >= 0 && slant > 1e-9 * ee * ww)
        {
            double approach = ee * Dot(from, way) - we * fe, root = approach * approach - slant * gap;
            if (approach >= 0 || root < 0) return false;
            double share = Math.Max(0, (-approach - Math.Sqrt(root)) / slant);
            if (share >= hit.Share) return false;
            double along = (fe + share * we) / ee;
            if (along is >= 0 and <= 1)
            {
                hit = new SweepHit
                {
                    Share = (float)share,
                    Normal = Vector3.Normalize(centre + way * (float)share - a - edge * (float)along),
                };
                return true;
            }
            // The endless cylinder is touched beyond this end, so only the ball round that corner
            // is left.
            corner = along < 0 ? a : b;
        }

        from = centre - corner;
        double closing = Dot(from, way), reach = closing * closing - ww * (Dot(from, from) - rr);
        // Also turns away a way of zero length, which would make ww 0 below.
        if (closing >= 0 || reach < 0) return false;
        double touch = Math.Max(0, (-closing - Math.Sqrt(reach)) / ww);
        if (touch >= hit.Share) return false;
        hit = new SweepHit
        {
            Share = (float)touch,
            Normal = Vector3.Normalize(centre + way * (float)touch - corner),
        };
        return true;
    }

    static double Dot(Vector3 a, Vector3 b) => (double)a.X * b.X + (double)a.Y * b.Y + (double)a.Z * b.Z;
}
