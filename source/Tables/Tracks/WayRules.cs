/*
 * Checks a track's ways and describes what is wrong with them. Faults works in stages that build
 * on each other: it first makes sure that ways have waypoints and that links lead to existing
 * ways, then looks for circles, and only then measures the waypoints. A structural fault ends the
 * check with one message, whereas faults of waypoints are collected over the whole track.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>What races rely on: closed, unbroken ways of even steps on a road that is wide enough.</summary>
public static class WayRules
{
    public const int MostNextWays = 128;
    const float SmallestHalfWidth = 9, SmallestSpacing = 5, LargestSpacing = 10;
    /// <summary>Room for the grid, and for what is placed "so many metres ahead" of it.</summary>
    const float SmallestFirstWay = 400;

    /// <summary>What would break a race on these ways, in words; empty when they are sound.</summary>
    public static IReadOnlyList<string> Faults(IReadOnlyList<Waypoint[]> ways)
    {
        if (ways.Count == 0) return ["the track has no ways"];
        for (int w = 0; w < ways.Count; w++)
        {
            // This check and the next let later code use way[^1] and ways[next] without testing
            // the range.
            if (ways[w].Length == 0) return [$"way {w} has no waypoints"];
            foreach (short next in ways[w].SelectMany(p => p.NextWays.Concat(p.PreviousWays)))
                if (next < 0 || next >= ways.Count) return [$"way {w} leads to way {next}, which does not exist"];
        }
        return LeadInCircles(ways) ? ["the ways lead in a circle: one must end at the finish line"] : [.. FaultsOfPoints(ways)];
    }

    static bool LeadInCircles(IReadOnlyList<Waypoint[]> ways)
    {
        var seen = new int[ways.Count];   // 0 not yet, 1 on the way, 2 done
        bool Visit(int way)
        {
            // Meeting a way marked 1 means that the search has come back to its own path: 0 → 1 →
            // 0 finds way 0 still at 1 and returns true. A way marked 2 is finished, so two
            // branches that join again in way 3 are no circle.
            if (seen[way] != 0) return seen[way] == 1;
            seen[way] = 1;
            bool circle = ways[way][^1].NextWays.Any(next => Visit(next));
            seen[way] = 2;
            return circle;
        }
        return Enumerable.Range(0, ways.Count).Any(Visit);
    }

    static IEnumerable<string> FaultsOfPoints(IReadOnlyList<Waypoint[]> ways)
    {
        if (ways[0].Sum(p => p.Length) < SmallestFirstWay) yield return $"way 0 must be {SmallestFirstWay} m or longer";
        for (int w = 0; w < ways.Count; w++)
        {
            var way = ways[w];
            if (way[^1].NextWays.Length > MostNextWays) yield return $"way {w} splits into more than {MostNextWays}";
            float left = 0;
            // Goes backwards so that left grows from the way's end and includes the point's own
            // stretch: lengths of 6, 7 and 8 give 21, 15 and 8.
            for (int i = way.Length - 1; i >= 0; i--)
            {
                var point = way[i];
                left += point.Length;
                bool atEnd = i == way.Length - 1 && point.NextWays.Length == 0;
                // The last waypoint is measured to the start of its first next way, or to the
                // first waypoint of way 0 if it leads nowhere, which closes the lap.
                var next = i + 1 < way.Length ? way[i + 1] : atEnd ? ways[0][0] : ways[point.NextWays[0]][0];
                foreach (string fault in FaultsOf(point, Vector3.Distance(point.Position, next.Position), left, atEnd)) yield return $"waypoint {i} of way {w}: {fault}";
            }
        }
    }

    static IEnumerable<string> FaultsOf(Waypoint point, float gap, float left, bool atEnd)
    {
        // At the finish a gap of 25 m counts as an open course, but one of 15 m still as wrong
        // spacing. The chain gives at most one of these faults, so the claimed length is compared
        // only where the spacing is right.
        if (atEnd && gap > LargestSpacing * 2) yield return $"the course is open, its end lies {gap:F0} m from the finish line";
        else if (gap is < SmallestSpacing or > LargestSpacing) yield return $"the next lies {gap:F1} m ahead, {SmallestSpacing} to {LargestSpacing} expected";
        else if (MathF.Abs(gap - point.Length) > 0.1f) yield return $"it claims {point.Length:F1} m to the next, but there are {gap:F1}";
        if (MathF.Abs(left - point.LengthToWayEnd) > 0.5f) yield return $"it claims {point.LengthToWayEnd:F0} m to the way's end, but there are {left:F0}";
        if (MathF.Abs(point.Forward.Length() - 1) > 1e-3f) yield return "its forward is not of length 1";
        if (MathF.Min(point.Left.Length(), point.Right.Length()) < SmallestHalfWidth) yield return $"the road is narrower than {SmallestHalfWidth} m on a side";
        // Forward (0, 0, 1) with right (1, 0, 0) gives a Y of 1 and passes; right (-1, 0, 0) gives
        // -1.
        if (Vector3.Cross(point.Forward, point.Right).Y <= 0) yield return "its right lies on the left";
    }
}
