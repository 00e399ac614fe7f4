/*
 * Generates a closed test track. Places yields the points of the middle line in driving order,
 * Ways turns them into linked way points with directions, edges and remaining length, and Build
 * makes road and wall colliders from those way points. Build therefore needs the list from Ways,
 * and uses its first way.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>A track made by code: two straights, two half circles, walls on both sides.</summary>
static class Circuit
{
    public const float HalfWidth = 12;
    const float Straight = 400, Radius = 60, Spacing = 8;

    public static List<WP[]> Ways()
    {
        var places = Places().ToArray();
        var way = new WP[places.Length];
        float left = 0;
        // Backwards, so that the running sum is the distance to the end of the lap: the last point
        // gets the closing stretch to point 0, and point 0 the whole lap.
        for (int i = places.Length - 1; i >= 0; i--)
        {
            Vector3 here = places[i], next = places[(i + 1) % places.Length], before = places[(i + places.Length - 1) % places.Length];
            var forward = Vector3.Normalize(next - here);
            // Up cross forward points right: a car heading along +Z has +X on its right. The
            // length is half the road, so position plus right is the edge itself.
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward)) * HalfWidth;
            left += Vector3.Distance(here, next);
            way[i] = new WP
            {
                _index = (short)i, _uniqueID = i, _position = here, _forward = forward, _right = right, _left = -right,
                _up = Vector3.Normalize(Vector3.Cross(forward, right)), _length = Vector3.Distance(here, next), _lengthToWayEnd = left,
                _isCruve = Maths.Angle(forward, here - before) > 3,
            };
        }
        WP.linkWay(way);
        return [way];
    }

    static IEnumerable<Vector3> Places()
    {
        // Each stretch leaves out its last point because the next one starts there: this one stops
        // at 392 and the bend begins at 400. A point given twice would make a direction of length
        // zero, which cannot be normalised.
        for (float z = 0; z < Straight; z += Spacing) yield return new(0, 5, z);
        // 188.5 metres of bend over 8 gives 23 steps of about 7.8 degrees, well above the 3
        // degrees from which a point counts as a curve.
        int steps = (int)(MathF.PI * Radius / Spacing);
        for (int i = 0; i < steps; i++) yield return OnBend(Radius, Straight, MathF.PI * i / steps);
        for (float z = Straight; z > 0; z -= Spacing) yield return new(Radius * 2, 5, z);
        for (int i = 0; i < steps; i++) yield return OnBend(Radius, 0, MathF.PI + MathF.PI * i / steps);
    }

    static Vector3 OnBend(float x, float z, float angle) => new(x - MathF.Cos(angle) * Radius, 5, z + MathF.Sin(angle) * Radius);

    /// <summary>Road and walls as the collision world knows them.</summary>
    public static void Build(List<WP[]> ways)
    {
        var way = ways[0];
        var (road, walls) = (new List<Vector3>(), new List<Vector3>());
        for (int i = 0; i < way.Length; i++)
        {
            // The remainder joins the last point to the first; without it the ring would have a
            // gap at the start.
            var (a, b) = (way[i], way[(i + 1) % way.Length]);
            Vector3 al = a._position + a._left, ar = a._position + a._right, bl = b._position + b._left, br = b._position + b._right;
            road.AddRange([al, bl, br, al, br, ar]);
            // The right edge is taken against the driving direction, so both walls have the same
            // winding as seen from the road.
            foreach (var (from, to) in (ReadOnlySpan<(Vector3, Vector3)>)[(al, bl), (br, ar)])
            {
                Vector3 low = new(0, -2, 0), high = new(0, 3, 0);
                walls.AddRange([from + low, to + low, to + high, from + low, to + high, from + high]);
            }
        }
        Add("Road", road, ground: true);
        Add("Wall", walls, ground: false);
    }

    static void Add(string layer, List<Vector3> corners, bool ground)
    {
        // The corners come in threes and are not shared, so the indices simply count up.
        var mesh = new Mesh([.. corners.Select(c => new Vertex { Position = c })], [.. Enumerable.Range(0, corners.Count)]);
        new Node(layer) { Layer = Layers.Number(layer) }.Add(new MeshCollider { Mesh = mesh, IsGround = ground });
    }
}
