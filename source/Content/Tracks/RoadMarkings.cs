using System.Numerics;

namespace Overdrift.Content;

/// <summary>What is painted on the road, and the boards that count down to a bend.</summary>
sealed class RoadMarkings(Course course, RoadStyle style)
{
    /// <summary>How high paint lies over the asphalt, so that both are never drawn at one depth.</summary>
    public const float Lift = 0.035f;

    /// <summary>Stations on the way to each sharp bend: arrows on the road at the last of them, boards that count down before.</summary>
    static readonly int[] arrowsBefore = [5, 9, 13], boardsBefore = [13, 25, 37];
    /// <summary>Stations that lie under one of them.</summary>
    const int ArrowLength = 3, ForkArrowLength = 6, SponsorLength = 3, LongestMend = 3, SpillLength = 2;
    const int SponsorsEvery = 60;

    /// <summary>Where they begin, and whether they point left (-1), right (1) or both ways (0).</summary>
    readonly (int At, int To)[] arrows = [.. ForkArrows(course), .. BendArrows(course)];
    readonly (int At, int Side, int Bars)[] countdowns = [.. Countdowns(course)];

    /// <summary>The chequered finish line and the start grid behind brackets.</summary>
    public void Line(ShapeBuilder mesh)
    {
        const float square = 0.6f;
        int columns = (int)(course.Asphalt / square);
        for (int row = 0; row < 3; row++)
            for (int column = -columns; column < columns; column++)
                Patch(mesh, row * square, column * square, square, square, new Paint((row + column) % 2 == 0 ? 0xF4F4F0u : 0x16181E));
        var white = new Paint(0xE8E8E4);
        foreach (var (ahead, side) in Track.GridPlaces)
        {
            const float wide = 2.5f, line = 0.14f;
            Patch(mesh, ahead + 2.6f, side - wide / 2, line, wide, white);
            foreach (float edge in (float[])[-wide / 2, wide / 2 - line]) Patch(mesh, ahead + 1.4f, side + edge, 1.2f, line, white);
        }
    }

    /// <summary>Where sharp bends begin, and how many stations of straight road lie before them.</summary>
    static IEnumerable<(int At, int Straight)> SharpBends(Course course)
    {
        const float sharp = 1f / 60;
        int n = course.Stations.Length, last = Enumerable.Range(-n, n).Last(i => MathF.Abs(course[i].Bend) > sharp);
        for (int i = 0; i < n; i++)
        {
            if (MathF.Abs(course[i].Bend) <= sharp) continue;
            if (i - last > 1) yield return (i, i - last);
            last = i;
        }
    }

    static IEnumerable<(int At, int To)> ForkArrows(Course course)
    {
        const int before = 8;
        for (int i = 0; i < course.Stations.Length; i++)
            if (course[i + before].Stretch is { Fork: true } && course[i + before - 1].Stretch is not { Fork: true }) yield return (i, 0);
    }

    static IEnumerable<(int At, int To)> BendArrows(Course course) =>
        from bend in SharpBends(course)
        from before in arrowsBefore
        where before < bend.Straight && Enumerable.Range(bend.At - before - SpillLength, ArrowLength + 2 * SpillLength).All(i => course[i].Stretch is null or { Road: Paving.Asphalt })
        select (bend.At - before, MathF.Sign(course[bend.At].Bend));

    /// <summary>Where boards count down to a bend, on its outside.</summary>
    static IEnumerable<(int At, int Side, int Bars)> Countdowns(Course course) =>
        from bend in SharpBends(course)
        from bars in Enumerable.Range(1, boardsBefore.Length)
        let at = bend.At - boardsBefore[bars - 1]
        where at >= 0 && boardsBefore[bars - 1] < bend.Straight && !course.HasTunnel(at)
        select (at, -MathF.Sign(course[bend.At].Bend), bars);

    /// <summary>Where the feet of those boards stand.</summary>
    public static IEnumerable<Vector3> CountdownFeet(Course course) => Countdowns(course).Select(board => CountdownFoot(course[board.At], board.Side));

    static Vector3 CountdownFoot(in Station at, int side) => at.At(side * (at.Half + 1), RoadMesh.BarrierHeight + 0.3f);

    /// <summary>What tells drivers of the next bend or fork.</summary>
    public void Announce(ShapeBuilder mesh, int first, int end)
    {
        foreach (var (at, to) in arrows)
        {
            if (at < first || at >= end) continue;
            if (to == 0) ForkArrow(mesh, course[at].Distance);
            else Arrow(mesh, course[at].Distance, to, course.HasTunnel(at));
        }
        foreach (var (at, side, bars) in countdowns)
            if (at >= first && at < end) Countdown(mesh, course[at], side, bars);
    }

    bool HasArrow(int from, int length) => arrows.Any(arrow => arrow.At < from + length && from < arrow.At + (arrow.To == 0 ? ForkArrowLength : ArrowLength));

    bool HasSponsor(int i)
    {
        const float straight = 1f / 400;
        return i % SponsorsEvery == 25 && MathF.Abs(course[i].Bend) < straight && MathF.Abs(course[i + SponsorLength].Bend) < straight && !HasArrow(i, SponsorLength);
    }

    /// <summary>A board that says how many metres are left, with a bar for each fifty.</summary>
    void Countdown(ShapeBuilder mesh, Station at, int side, int bars)
    {
        const float wide = 1.5f, high = 2.3f;
        var right = Vector3.Normalize(at.Right with { Y = 0 }) * (wide / 2);
        var foot = CountdownFoot(at, side);
        mesh.Face(foot - right + Vector3.UnitY * high, foot + right + Vector3.UnitY * high, foot + right, foot - right, new Paint(Vector3.One, WorldTexture.Countdown), new(1f / 3, 1), new((bars - 1) / 3f, 0));
        mesh.Face(foot + right + Vector3.UnitY * high, foot - right + Vector3.UnitY * high, foot - right, foot + right, new Paint(0x47525F));
        RoadMesh.Legs(mesh, foot, right * 0.7f);
    }

    /// <summary>Sponsors on long straights, mended places wherever no dark line runs that they would cut off.</summary>
    public void Paint(ShapeBuilder mesh, int i)
    {
        const int mendedEvery = 11;
        if (course[i].Stretch is { Road: not Paving.Asphalt } or { Tunnel: true } || course[i + 4].Stretch is { Road: not Paving.Asphalt }) return;
        if (HasSponsor(i))
        {
            const float reach = 3.6f, length = 8;
            Station near = course[i], far = course.AtDistance(near.Distance + length);
            mesh.Face(far.At(-reach, Lift), far.At(reach, Lift), near.At(reach, Lift), near.At(-reach, Lift), new Paint(style.Asphalt, WorldTexture.RoadNames),
                new(0.5f, 0.5f), new(i / SponsorsEvery % 2 * 0.5f, i / SponsorsEvery / 2 % 2 * 0.5f));
        }
        else if (i > 20 && i % mendedEvery == 3 && course[i].Rubber < RoadMesh.FaintRubber && course[i + LongestMend].Rubber < RoadMesh.FaintRubber && !HasArrow(i, LongestMend) && !Enumerable.Range(i - SponsorLength + 1, SponsorLength + LongestMend - 1).Any(HasSponsor))
        {
            // The same grain, a little newer or older, and between the lines: it would cut them off.
            const float line = 0.35f, edge = 0.9f;
            float chance = Noise.At(i, 5), length = 3 + 6 * Noise.At(i, 6), width = 1.4f + 1.8f * Noise.At(i, 7);
            float away = Noise.Mix(line, course[i].Asphalt - edge - width, MathF.Abs(chance - 0.5f) * 2), side = chance > 0.5f ? away : -away - width;
            Station near = course[i], far = course.AtDistance(near.Distance + length);
            mesh.Face(far.At(side, Lift), far.At(side + width, Lift), near.At(side + width, Lift), near.At(side, Lift), new Paint(style.Asphalt * (chance > 0.5f ? 0.94f : 1.04f), WorldTexture.Asphalt),
                new(width / RoadMesh.RoadPicture, length / RoadMesh.RoadPicture), new(0.62f, 0.45f));
        }
    }

    /// <summary>Bent to where the road will go; long, because drivers see it from low behind, and slim and worn, or it would glare up from under the car.</summary>
    void Arrow(ShapeBuilder mesh, float at, int to, bool inTunnel)
    {
        var white = new Paint(0xBEBEBA, glow: inTunnel ? RoadMesh.LampsOnRoad : 0);
        float light = inTunnel ? RoadMesh.InTunnel : 1;
        Vector3 Point(float ahead, float side) => course.AtDistance(at + ahead).At(side * to, Lift);
        void Piece(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            if (to > 0) mesh.Face(a, b, c, d, white, light: light);
            else mesh.Face(b, a, d, c, white, light: light);
        }
        // The stem reaches into the bar: edge to edge, the road would show through as a dotted line.
        Piece(Point(5.6f, -1.1f), Point(5.6f, -0.75f), Point(0, -0.75f), Point(0, -1.1f));
        Piece(Point(6.6f, -1.1f), Point(6.6f, 0.6f), Point(5.4f, 0.6f), Point(5.4f, -1.1f));
        if (to > 0) mesh.Face(Point(8.2f, 0.4f), Point(6, 1.7f), Point(3.8f, 0.4f), white, light);
        else mesh.Face(Point(6, 1.7f), Point(8.2f, 0.4f), Point(3.8f, 0.4f), white, light);
    }

    /// <summary>One stem, two heads: as wide as the road, since there is little time to choose.</summary>
    void ForkArrow(ShapeBuilder mesh, float at)
    {
        var yellow = new Paint(0xFFC93A);
        Vector3 Point(float ahead, float side) => course.AtDistance(at + ahead).At(side, Lift);
        mesh.Face(Point(11, -0.55f), Point(11, 0.55f), Point(0, 0.55f), Point(0, -0.55f), yellow);
        mesh.Face(Point(19, 3.9f), Point(18, 4.9f), Point(10, 0.55f), Point(11, -0.55f), yellow);
        mesh.Face(Point(18, -4.9f), Point(19, -3.9f), Point(11, 0.55f), Point(10, -0.55f), yellow);
        mesh.Face(Point(23.5f, 6.4f), Point(16.6f, 6.2f), Point(20.4f, 2.6f), yellow);
        mesh.Face(Point(23.5f, -6.4f), Point(20.4f, -2.6f), Point(16.6f, -6.2f), yellow);
    }

    /// <summary>Paint on the road.</summary>
    void Patch(ShapeBuilder mesh, float ahead, float side, float length, float width, Paint paint)
    {
        Station near = course.AtDistance(ahead), far = course.AtDistance(ahead + length);
        mesh.Face(far.At(side, Lift), far.At(side + width, Lift), near.At(side + width, Lift), near.At(side, Lift), paint, new(0.5f, length / 6));
    }
}
