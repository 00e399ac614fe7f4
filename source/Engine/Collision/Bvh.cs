/*
 * Sorts triangles into a binary tree of upright boxes once, in the constructor, and then answers
 * queries that only read it. Split reorders the triangle array until each leaf owns one unbroken
 * range of it, and lays the boxes in a flat array with the root at 0. Ray, Sweep and Near walk
 * down from the root with a small stack of box indices and pass over a whole branch as soon as its
 * box can't matter.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Overdrift.Engine;

/// <summary>A box tree over many triangles that never move: finds what a ray, a sphere or a box meets without looking at the rest.</summary>
public sealed class Bvh
{
    /// <summary>
    /// Popping one box and pushing two adds at most one entry a level, and halving by count keeps
    /// the depth near log2 of the triangle count, so 64 entries are plenty.
    /// </summary>
    const int LeafSize = 4, StackSize = 64;
    const float BoxMargin = 1e-4f, SeamMargin = 1e-5f;

    /// <summary>Count 0 marks an inner node, whose two children lie at First and First + 1.</summary>
    struct Box
    {
        public Vector3 Min, Max;
        public int First, Count;
    }

    readonly Box[] boxes;
    readonly Triangle[] triangles;
    int used = 1;

    public Bvh(IEnumerable<Triangle> source)
    {
        triangles = source.Where(t => !t.IsFlat).ToArray();
        // Only ranges of 5 or more are split, so a split leaves at least 2 triangles in each leaf,
        // and twice the triangle count is room enough for all boxes.
        boxes = new Box[Math.Max(2, triangles.Length * 2)];
        boxes[0].Count = triangles.Length;
        // All levels share one scratch array: each call fills and sorts only its own range of it.
        if (triangles.Length > 0) Split(0, new float[triangles.Length]);
    }

    public ReadOnlySpan<Triangle> Triangles => triangles;

    void Split(int index, float[] keys)
    {
        ref var box = ref boxes[index];
        Vector3 low = new(float.MaxValue), high = new(float.MinValue), centreLow = low, centreHigh = high;
        foreach (ref var t in triangles.AsSpan(box.First, box.Count))
        {
            low = Vector3.Min(low, Vector3.Min(t.A, Vector3.Min(t.B, t.C)));
            high = Vector3.Max(high, Vector3.Max(t.A, Vector3.Max(t.B, t.C)));
            // Three times the centroid. The factor is the same for every triangle, so it changes
            // neither the longest axis nor the order.
            var centre = t.A + t.B + t.C;
            centreLow = Vector3.Min(centreLow, centre);
            centreHigh = Vector3.Max(centreHigh, centre);
        }
        box.Min = low - new Vector3(BoxMargin);
        box.Max = high + new Vector3(BoxMargin);
        if (box.Count <= LeafSize) return;

        var size = centreHigh - centreLow;
        int axis = size.X > size.Y ? (size.X > size.Z ? 0 : 2) : size.Y > size.Z ? 1 : 2;
        for (int i = 0; i < box.Count; i++)
        {
            ref var t = ref triangles[box.First + i];
            keys[box.First + i] = t.A[axis] + t.B[axis] + t.C[axis];
        }
        // Sorts this range alone and moves the triangles along with their keys, so that its lower
        // and upper half become the children's ranges.
        Array.Sort(keys, triangles, box.First, box.Count);

        // Halving by count ends even when all centres coincide. 9 triangles give 4 and 5; the 4
        // stay a leaf, the 5 become 2 and 3.
        int half = box.Count / 2, left = used;
        used += 2;
        boxes[left] = new Box { First = box.First, Count = half };
        boxes[left + 1] = new Box { First = box.First + half, Count = box.Count - half };
        // Only now may the range be overwritten, since both children were cut from it.
        box.First = left;
        box.Count = 0;
        Split(left, keys);
        Split(left + 1, keys);
    }

    /// <summary>The nearest triangle along a ray of unit direction. With frontOnly a surface is invisible from behind, as a road is.</summary>
    public bool Ray(Vector3 origin, Vector3 direction, float length, bool frontOnly, out TriangleHit hit)
    {
        hit = default;
        // An empty tree has a root with Count 0, which the walk would take for an inner node that
        // is its own child.
        if (triangles.Length == 0) return false;
        var inverse = Vector3.One / direction;
        Span<int> stack = stackalloc int[StackSize];
        int top = 0;
        bool found = false;
        stack[top++] = 0;
        while (top > 0)
        {
            ref var box = ref boxes[stack[--top]];
            if (!Crosses(box, origin, inverse, length)) continue;
            if (box.Count == 0)
            {
                stack[top++] = box.First;
                stack[top++] = box.First + 1;
                continue;
            }
            for (int i = box.First; i < box.First + box.Count; i++)
            {
                ref var t = ref triangles[i];
                if (!Meets(origin, direction, t, frontOnly, length, out float distance)) continue;
                // From here on only something nearer counts, and boxes that begin beyond this
                // distance are skipped.
                length = distance;
                hit = new TriangleHit { Distance = distance, Normal = t.Normal };
                found = true;
            }
        }
        return found;
    }

    /// <summary>Shortens the sweep to the first triangle that a sphere of this radius touches on its way.</summary>
    public bool Sweep(Vector3 centre, float radius, Vector3 way, ref SweepHit hit)
    {
        if (triangles.Length == 0) return false;
        Vector3 end = centre + way, reach = new(radius);
        // One upright box round the whole way of the sphere. It isn't shortened after a hit; the
        // share in hit turns later touches away.
        Vector3 low = Vector3.Min(centre, end) - reach, high = Vector3.Max(centre, end) + reach;
        Span<int> stack = stackalloc int[StackSize];
        int top = 0;
        bool found = false;
        stack[top++] = 0;
        while (top > 0)
        {
            ref var box = ref boxes[stack[--top]];
            if (Apart(box, low, high)) continue;
            if (box.Count == 0)
            {
                stack[top++] = box.First;
                stack[top++] = box.First + 1;
                continue;
            }
            for (int i = box.First; i < box.First + box.Count; i++)
                found |= Collide.SweepTriangle(centre, radius, way, triangles[i], ref hit);
        }
        return found;
    }

    /// <summary>Indices of the triangles whose neighbourhood reaches into the given range; returns how many were written.</summary>
    public int Near(Vector3 low, Vector3 high, Span<int> result)
    {
        if (triangles.Length == 0) return 0;
        Span<int> stack = stackalloc int[StackSize];
        int top = 0, count = 0;
        stack[top++] = 0;
        while (top > 0)
        {
            ref var box = ref boxes[stack[--top]];
            if (Apart(box, low, high)) continue;
            if (box.Count == 0)
            {
                stack[top++] = box.First;
                stack[top++] = box.First + 1;
                continue;
            }
            // A leaf's triangles are taken without a test of their own, so the caller has to check
            // each; writing stops when result is full.
            for (int i = box.First; i < box.First + box.Count && count < result.Length; i++) result[count++] = i;
        }
        return count;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool Apart(in Box box, Vector3 low, Vector3 high) =>
        box.Min.X > high.X || low.X > box.Max.X || box.Min.Y > high.Y || low.Y > box.Max.Y || box.Min.Z > high.Z || low.Z > box.Max.Z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool Crosses(in Box box, Vector3 origin, Vector3 inverse, float length)
    {
        // Distances at which the ray passes the two planes of each axis; it is inside between the
        // last entry and the first exit. With X from 2 to 4, origin 0 and direction 1 that is 2 to
        // 4, and a length of 1.5 ends before it.
        Vector3 a = (box.Min - origin) * inverse, b = (box.Max - origin) * inverse;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float enter = MathF.Max(MathF.Max(Or(near.X, 0), Or(near.Y, 0)), MathF.Max(Or(near.Z, 0), 0));
        float leave = MathF.Min(MathF.Min(Or(far.X, length), Or(far.Y, length)), MathF.Min(Or(far.Z, length), length));
        return enter <= leave;
    }

    /// <summary>A ray that runs along a box's face gives 0 × ∞ there, which must not decide anything.</summary>
    static float Or(float value, float otherwise) => float.IsNaN(value) ? otherwise : value;

    /// <summary>The limits are a little wider than the triangle: neighbours overlap, so no ray slips through a seam.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool Meets(Vector3 origin, Vector3 direction, in Triangle t, bool frontOnly, float length, out float distance)
    {
        distance = 0;
        // Solves origin + direction × distance = A + u × e1 + v × e2. det is positive when the ray
        // runs against the cross product of e1 and e2, and near 0 when it runs along the surface.
        Vector3 e1 = t.B - t.A, e2 = t.C - t.A, p = Vector3.Cross(direction, e2);
        float det = Vector3.Dot(e1, p);
        if (frontOnly ? det < 1e-12f : MathF.Abs(det) < 1e-12f) return false;
        float inverse = 1 / det;
        var s = origin - t.A;
        float u = Vector3.Dot(s, p) * inverse;
        if (u < -SeamMargin || u > 1 + SeamMargin) return false;
        var q = Vector3.Cross(s, e1);
        float v = Vector3.Dot(direction, q) * inverse;
        if (v < -SeamMargin || u + v > 1 + SeamMargin) return false;
        distance = Vector3.Dot(e2, q) * inverse;
        return distance >= 0 && distance < length;
    }
}
