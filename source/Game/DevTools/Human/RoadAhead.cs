/*
 * Flattens the track's waypoints into arrays of pieces, seen from above, and answers questions
 * about them in metres and degrees. A caller keeps a Spot and passes it to Follow after each
 * movement; Follow moves it forward over the pieces, and Room and Yaw then read the road at that
 * spot. At and Bend look further ahead on a copy, so the caller's spot stays where it was. All
 * walking from piece to piece goes through After, which also chooses the branch at a fork.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>The road as a driver remembers it: where it runs, and how wide it is.</summary>
public sealed class RoadAhead
{
    /// <summary>From a waypoint to the next.</summary>
    readonly record struct Piece(Vector2 At, Vector2 Right, float Yaw, float Left, float RightEdge, float Length);

    /// <summary>A place on the road: which piece, how far along it, and how far aside of its middle.</summary>
    public record struct Spot(int Way, int Index, float Along, float Aside);

    readonly Piece[][] ways;
    /// <summary>
    /// For each way, the ways that may come after its last waypoint; when empty, After goes on at
    /// the start of way 0.
    /// </summary>
    readonly int[][] next;

    public RoadAhead(List<WP[]> track)
    {
        ways = [.. track.Select(way => way.Select(Remember).ToArray())];
        next = [.. track.Select(way => way[^1]._nextWay ?? [])];
    }

    static Piece Remember(WP wp)
    {
        var right = Vector3.Normalize(wp._right);
        // The lengths of the side vectors are the road's widths, so they are taken from the
        // waypoint and not from the normalized right.
        return new(Flat(wp._position), Flat(right), MathF.Atan2(wp._forward.X, wp._forward.Z) * Maths.Degrees, wp._left.Length(), wp._right.Length(), wp._length);
    }

    static Vector2 Flat(Vector3 v) => new(v.X, v.Z);

    (int Way, int Index) After(int way, int index, Vector2 near)
    {
        if (index + 1 < ways[way].Length) return (way, index + 1);
        if (next[way].Length == 0) return (0, 0);
        int nearest = next[way][0];
        foreach (int one in next[way])
            if (Vector2.DistanceSquared(ways[one][0].At, near) < Vector2.DistanceSquared(ways[nearest][0].At, near)) nearest = one;
        // At a fork the branch whose first waypoint lies closest to the given place wins.
        return (nearest, 0);
    }

    /// <summary>Follows something that moved on from a spot; gives the metres it came ahead.</summary>
    public float Follow(ref Spot spot, Vector2 place)
    {
        float before = spot.Along, passed = 0;
        for (int i = 0; i < 12; i++)
        {
            ref readonly var piece = ref ways[spot.Way][spot.Index];
            var (way, index) = After(spot.Way, spot.Index, place);
            ref readonly var then = ref ways[way][index];
            var (from, to) = (place - piece.At, place - then.At);
            float behind = Vector2.Dot(from, Ahead(piece.Right)), left = -Vector2.Dot(to, Ahead(then.Right));
            // Stops at the first piece whose end is still ahead. A place behind the piece's start
            // also stops here, with share 0, as the walk never goes back to an earlier piece.
            if (left > 0 || behind < 0)
            {
                // With 3 m behind and 1 m left the share is 0.75, so a piece of length 20 gives
                // Along 15. The 0.01 keeps the divisor above zero.
                float share = Math.Clamp(behind / MathF.Max(behind + left, 0.01f), 0, 1);
                spot.Along = share * piece.Length;
                spot.Aside = Vector2.Dot(place - Vector2.Lerp(piece.At, then.At, share), Vector2.Normalize(Vector2.Lerp(piece.Right, then.Right, share)));
                return passed + spot.Along - before;
            }
            passed += piece.Length;
            (spot.Way, spot.Index) = (way, index);
        }
        return passed;
    }

    /// <summary>
    /// A quarter turn to the left: right (1, 0) gives ahead (0, 1).
    /// </summary>
    static Vector2 Ahead(Vector2 right) => new(-right.Y, right.X);

    /// <summary>Room from the middle to the walls.</summary>
    public (float Left, float Right) Room(in Spot spot) => (ways[spot.Way][spot.Index].Left, ways[spot.Way][spot.Index].RightEdge);

    public float Yaw(in Spot spot)
    {
        ref readonly var piece = ref ways[spot.Way][spot.Index];
        var (way, index) = After(spot.Way, spot.Index, piece.At);
        // Blends by the shorter turn: halfway from 350 to 10 gives 360, not 180. The result isn't
        // brought back into one circle, so compare it through Difference.
        return piece.Yaw + Difference(ways[way][index].Yaw, piece.Yaw) * spot.Along / piece.Length;
    }

    /// <summary>
    /// Brings the turn into −180 to 180: from 350 to 10 is −340, which becomes 20.
    /// </summary>
    public static float Difference(float to, float from) => ((to - from) % 360) switch { > 180 and var wide => wide - 360, < -180 and var wide => wide + 360, var angle => angle };

    /// <summary>The place so many metres ahead, and to the right of the middle.</summary>
    public Vector2 At(Spot spot, float ahead, float aside)
    {
        float rest = spot.Along + ahead;
        while (rest > ways[spot.Way][spot.Index].Length)
        {
            rest -= ways[spot.Way][spot.Index].Length;
            (spot.Way, spot.Index) = After(spot.Way, spot.Index, ways[spot.Way][spot.Index].At + ways[spot.Way][spot.Index].Right * spot.Aside);
        }
        ref readonly var piece = ref ways[spot.Way][spot.Index];
        return piece.At + Ahead(piece.Right) * rest + piece.Right * aside;
    }

    /// <summary>Degrees that the road turns between two places ahead, right-hand bends positive.</summary>
    public float Bend(Spot spot, float from, float to)
    {
        spot.Along += from;
        float sum = 0, last = float.NaN;
        // Looks at the yaw every 8 m, both ends included: 0 to 40 gives six looks and five
        // differences. These keep their signs, so a left and a right bend cancel out.
        for (float rest = to - from; rest > -8; rest -= 8)
        {
            while (spot.Along > ways[spot.Way][spot.Index].Length)
            {
                spot.Along -= ways[spot.Way][spot.Index].Length;
                (spot.Way, spot.Index) = After(spot.Way, spot.Index, ways[spot.Way][spot.Index].At);
            }
            float yaw = ways[spot.Way][spot.Index].Yaw;
            if (!float.IsNaN(last)) sum += Difference(yaw, last);
            (last, spot.Along) = (yaw, spot.Along + 8);
        }
        return sum;
    }
}
