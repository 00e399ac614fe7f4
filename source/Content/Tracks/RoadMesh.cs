using System.Numerics;

namespace Overdrift.Content;

/// <summary>All that runs along the road as ribbons: asphalt, kerbs, verges, barriers, bridge decks.</summary>
sealed partial class RoadMesh(Course course, RoadStyle style)
{
    /// <summary>Stations of one mesh; about 100 m, so that what is behind the camera costs nothing.</summary>
    const int ChunkStations = 24, PillarEvery = 8, SignEvery = 3;
    const float KerbWidth = Course.Kerb, KerbHeight = 0.07f;
    public const float BarrierHeight = 0.95f;
    const float BarrierWidth = 0.4f;
    /// <summary>Metres of road that one picture of asphalt covers.</summary>
    public const float RoadPicture = 17;
    public const float FaintRubber = 0.02f;
    public const float SkirtWidth = 11, SkirtDrop = 2.2f;
    const float SignHeight = 1.1f, SignHalfWidth = 1.7f;
    const uint BoardBack = 0x47525F;
    /// <summary>Bends tighter than this carry arrow signs on their outside.</summary>
    public const float SignBend = 1f / 78;

    /// <param name="Color">Where a ribbon's own colour changes from one edge to the other.</param>
    /// <param name="HeightAhead">Where it rises or falls along the road: the height at the piece's far end.</param>
    readonly record struct Edge(float Side, float Height, float Light = 1, Vector3? Color = null, float? HeightAhead = null);

    readonly RoadMarkings markings = new(course, style);

    /// <summary>Whether the mesh in work is for the distance, where no paint is seen and bends may be rougher.</summary>
    bool isFar;

    public IEnumerable<SceneryChunk> BuildLooks()
    {
        for (int first = 0; first < course.Stations.Length; first += ChunkStations)
        {
            int end = Math.Min(first + ChunkStations, course.Stations.Length);
            isFar = false;
            var near = Ribbons(first, end);
            for (int i = first; i < end; i++)
            {
                markings.Paint(near, i);
                Threshold(near, i);
            }
            markings.Announce(near, first, end);
            if (first == 0) markings.Line(near);
            isFar = true;
            yield return new(near.Build(), Ribbons(first, end).Build());
        }
    }

    ShapeBuilder Ribbons(int first, int end)
    {
        var mesh = new ShapeBuilder();
        for (int i = first; i < end;)
        {
            int next = i + LongestPiece(i, end);
            Slice(mesh, i, next);
            i = next;
        }
        for (int i = first; i < end; i++)
        {
            if (course[i].OnBridge && i % PillarEvery == 0) Pillars(mesh, course[i]);
            if (i % SignEvery == 0 && MathF.Abs(course[i].Bend) > SignBend) Sign(mesh, i);
            if (course[i].Island > 0 || course[i + 1].Island > 0) Island(mesh, i);
        }
        return mesh;
    }

    /// <summary>Stations that one flat piece may span without anyone seeing it: eight on straights, one in tight bends.</summary>
    int LongestPiece(int i, int end)
    {
        for (int length = 8; length > 1; length /= 2)
        {
            var (bend, climb) = length switch { 8 => (1f / 2500, 0.004f), 4 => (1f / 700, 0.006f), _ => (1f / 130, 0.012f) };
            if (isFar) (bend, climb) = (bend * 5, climb * 4);
            if (i % length != 0 || i + length > end) continue;
            bool even = true;
            for (int k = 1; k <= length; k++)
                even &= MathF.Abs(course[i + k].Bend) < bend && MathF.Abs(course[i + k].Forward.Y - course[i].Forward.Y) < climb
                    && HasKerb(i + k) == HasKerb(i) && course[i + k].OnBridge == course[i].OnBridge
                    && course[i + k].Paved == course[i].Paved && course[i + k].Stretch == course[i].Stretch && MathF.Abs(course[i + k].Half - course[i].Half) < 0.3f;
            if (even) return length;
        }
        return 1;
    }

    bool HasKerb(int i) => Enumerable.Range(i - 3, 8).Any(k => MathF.Abs(course[k].Bend) > Waypoint.KerbBend);

    /// <summary>How high the verge begins at a station: kerbs rise out of the ground and sink into it, so that no gap opens at their ends.</summary>
    float VergeHeight(int i) => HasKerb(i - 1) && HasKerb(i) ? KerbHeight : -0.02f;

    void Slice(ShapeBuilder mesh, int i, int next)
    {
        float half = course.HalfWidth, verge = course.Asphalt + KerbWidth;
        var stretch = course[i].Stretch;
        bool bridge = course[i].OnBridge, kerb = HasKerb(i), tunnel = course.HasTunnel(i) && course.HasTunnel(next);
        float open = tunnel ? InTunnel : 1;
        Road(mesh, i, next, open);

        bool odd = i / 8 % 2 == 0;
        var turf = style.Ground == VergeKind.Grass ? WorldTexture.Turf : WorldTexture.Ground;
        var green = bridge ? new Paint(style.Shoulder, WorldTexture.Ground) : new Paint(odd ? style.VergeOne : style.VergeTwo, turf);
        bool paved = course[i].Paved;
        var beside = paved ? new Paint(odd ? style.RunOffOne : style.RunOffTwo, WorldTexture.RunOff) : green;
        float begins = VergeHeight(i), ends = VergeHeight(next);
        foreach (int side in (int[])[-1, 1])
        {
            if (kerb) Across(mesh, i, next, side, new(course.Asphalt, 0, open), new(verge, begins, open, HeightAhead: ends), new Paint(style.KerbTint, style.Kerb), 0, 1, 3);
            else if (course[i].Stretch is { Road: Paving.Sand }) Bank(mesh, i, next, side, verge, beside.Color);
            else if (course[i].Stretch is { Road: Paving.Planks }) Beam(mesh, i, next, side, verge, beside);
            else Across(mesh, i, next, side, new(course.Asphalt, 0, open), new(verge, begins, open, HeightAhead: ends), new Paint(style.Shoulder * 0.9f, WorldTexture.Ground), 0, 0.2f, 6);
            // It begins at the kerb's upper edge: below that one would see through to the land.
            Across(mesh, i, next, side, new(verge, begins, open, HeightAhead: ends), new(half + 0.1f, 0, MathF.Min(open, 0.55f)), beside, 0, 1, paved ? 12 : 4);

            if (tunnel)
            {
                Across(mesh, i, next, side, new(half, 0, InTunnel), new(half + 0.08f, BarrierHeight, InTunnel), new Paint(style.Barrier, WorldTexture.Panels, Glow: 0.02f), 0, 1, 6);
                Tunnel(mesh, i, next, side, green);
            }
            else Wall(mesh, i, next, side, bridge, green);
        }
    }

    /// <summary>Asphalt with the dark line that everybody drives, or what else the road is made of.</summary>
    void Road(ShapeBuilder mesh, int i, int next, float open)
    {
        const float soft = 2.4f;
        var kind = course[i].Stretch?.Road ?? Paving.Asphalt;
        float edge = course.Asphalt;
        if (kind != Paving.Asphalt)
        {
            var (surface, tile) = LookOf(kind);
            // Planks lie across the road.
            float turns = edge * 2 / tile;
            Strip(mesh, i, next, new(-edge, 0, open), new(edge, 0, open), surface, 0, kind == Paving.Planks ? 1 : turns, tile);
            if (kind == Paving.Sand && !isFar) Ruts(mesh, i, next, surface, turns, tile);
            return;
        }
        Station a = course[i], b = course[next];
        if (MathF.Max(a.Rubber, b.Rubber) < FaintRubber)
        {
            Strip(mesh, i, next, new(-edge, 0, open), new(edge, 0, open), new Paint(style.Asphalt, WorldTexture.Asphalt, Glow: open < 1 ? LampsOnRoad : 0), 0, 1, RoadPicture);
            return;
        }
        // Five points across; the middle one lies on the rubbered line.
        float scale = MathF.Round(course.Length / RoadPicture) / course.Stations.Length, v0 = i * scale, v1 = next * scale;
        v1 -= MathF.Floor(v0);
        v0 -= MathF.Floor(v0);
        int Corner(in Station at, int column, float v)
        {
            float side = column switch { 0 => -edge, 4 => edge, _ => Math.Clamp(at.Line + (column - 2) * soft, -edge + 0.2f * column, edge - 0.2f * (4 - column)) };
            var paint = new Paint(style.Asphalt * (column == 2 ? 1 - at.Rubber * (isFar ? 0.4f : 1) : 1), WorldTexture.Asphalt, Glow: open < 1 ? LampsOnRoad : 0);
            return mesh.Add(at.At(course.Across(at, side)), at.Up, new((side / edge + 1) / 2, v), paint, open);
        }
        int columns = isFar ? 2 : 1;
        for (int column = 0; column < 4; column += columns) mesh.Quad(Corner(b, column, v1), Corner(b, column + columns, v1), Corner(a, column + columns, v0), Corner(a, column, v0));
    }

    /// <summary>What wheels dug into the sand: at a fork they lead left and right. Stones and tufts gather along its rim.</summary>
    void Ruts(ShapeBuilder mesh, int i, int next, Paint sand, float turns, float tile)
    {
        const float wheel = 0.95f, soft = 0.55f;
        Station a = course[i], b = course[next];
        float Wander(in Station at, int way) => at.Branch * way + 0.9f * MathF.Sin(at.Distance * 0.045f + way);
        Vector3 ground = sand.Color, dug = ground * 0.70f;
        float scale = MathF.Round(course.Length / tile) / course.Stations.Length;
        foreach (int way in a.Branch + b.Branch > 0 ? (int[])[-1, 1] : [0])
            foreach (int track in (int[])[-1, 1])
            {
                float near = Wander(a, way) + track * wheel, far = Wander(b, way) + track * wheel;
                // The sand's own grain goes on through them.
                int Corner(in Station at, int station, float side, Vector3 color) =>
                    mesh.Add(at.At(side, RoadMarkings.Lift), at.Up, new(turns * (side / at.Asphalt + 1) / 2, (station - i) * scale + i * scale % 1), sand with { Color = color });
                mesh.Quad(Corner(b, next, far - soft, ground), Corner(b, next, far, dug), Corner(a, i, near, dug), Corner(a, i, near - soft, ground));
                mesh.Quad(Corner(b, next, far, dug), Corner(b, next, far + soft, ground), Corner(a, i, near + soft, ground), Corner(a, i, near, dug));
            }
        for (int k = i; k < next; k++)
            foreach (int side in (int[])[-1, 1])
                if (!HasKerb(k)) Rim(mesh, k, side);
    }

    /// <summary>What edges a road of sand: a line of chalk, then a bank of dark earth.</summary>
    void Bank(ShapeBuilder mesh, int i, int next, int side, float verge, Vector3 beside)
    {
        const float chalk = 0.34f, fromEdge = 0.5f, high = 0.1f;
        float road = course.Asphalt, crest = road + 0.35f;
        Vector3 earth = style.Shoulder * 0.4f;
        var ground = new Paint(earth, WorldTexture.Ground);
        Across(mesh, i, next, side, new(road - 0.05f, 0), new(crest, high), ground, 0, 0.1f, 6);
        Across(mesh, i, next, side, new(crest, high), new(verge, -0.02f, Color: beside * 0.86f), ground, 0.1f, 0.2f, 6);
        if (isFar) return;
        // As wide where the road widens.
        Vector3 Line(in Station at, float inwards) => at.At(side * (at.Asphalt - fromEdge - inwards), RoadMarkings.Lift);
        Station near = course[i], far = course[next];
        var (left, right) = side > 0 ? (chalk, 0f) : (0f, chalk);
        mesh.Face(Line(far, left), Line(far, right), Line(near, right), Line(near, left), new(0xF2EEE2, WorldTexture.Ground), new(0.1f, 0.7f));
    }

    /// <summary>A boardwalk ends in a beam.</summary>
    void Beam(ShapeBuilder mesh, int i, int next, int side, float verge, Paint beside)
    {
        const float high = 0.12f, wide = 0.4f;
        float road = course.Asphalt;
        var wood = LookOf(Paving.Planks).Surface with { Texture = WorldTexture.Ground };
        Across(mesh, i, next, side, new(road, 0, 0.5f), new(road + 0.04f, high), wood with { Color = wood.Color * 0.5f }, 0, 0.1f, 6);
        Across(mesh, i, next, side, new(road + 0.04f, high), new(road + wide, high), wood with { Color = wood.Color * 0.72f }, 0, 0.1f, 6);
        Across(mesh, i, next, side, new(road + wide, high), new(verge, -0.02f), beside, 0, 0.2f, 6);
    }

    void Rim(ShapeBuilder mesh, int i, int side)
    {
        const int things = 3;
        for (int k = 0; k < things; k++)
        {
            float chance = Noise.At(i * things + k, side + 5);
            var station = course.AtDistance(course[i].Distance + k * 1.35f + chance);
            Vector3 foot = station.At(side * (station.Asphalt + KerbWidth * (0.1f + 1.3f * Noise.At(i, k + side * 7)))), right = station.Right * (0.2f + 0.26f * chance), up = Vector3.UnitY * (0.06f + 0.1f * chance);
            if (chance > 0.45f)
            {
                // Half a stone: drivers only ever see it from one side.
                var back = station.Forward * 0.3f;
                mesh.Face(foot + up + back, foot + right, foot - right * 0.2f - back * 0.6f, new Paint(0xE0D2B8, WorldTexture.Ground));
                mesh.Face(foot + up + back, foot - right * 0.2f - back * 0.6f, foot - right, new Paint(0xBCAE98, WorldTexture.Ground));
            }
            else
                for (int blade = -1; blade <= 1; blade++)
                    mesh.Face(foot + up * 5 + right * (blade * 1.4f), foot + right * (blade * 0.5f + 0.3f), foot + right * (blade * 0.5f - 0.3f), new Paint(blade == 0 ? 0x9CC04Au : 0x6E9A3Cu));
        }
    }

    /// <summary>How a surface is painted, and the metres after which its picture repeats.</summary>
    (Paint Surface, float Tile) LookOf(Paving kind) => kind switch
    {
        Paving.Cobbles => (new(style.Asphalt * 0.92f, WorldTexture.Cobbles), 6),
        Paving.Planks => (new(style.Barrier * new Vector3(0.82f, 0.68f, 0.52f), WorldTexture.Planks), 7),
        Paving.Ice => (new(Vector3.One, WorldTexture.Ice), 17),
        _ => (new(style.Shoulder * 1.2f, WorldTexture.Ground), 7),
    };

    /// <summary>Where the road's surface changes: sand and ice lie over the asphalt unevenly, stones and planks end in a kerbstone.</summary>
    void Threshold(ShapeBuilder mesh, int i)
    {
        Paving before = course[i - 1].Stretch?.Road ?? Paving.Asphalt, after = course[i].Stretch?.Road ?? Paving.Asphalt;
        if (before == after) return;
        const int pieces = 26;
        const float nearest = 0.5f, deepest = 4, stone = 0.55f, overlap = -0.12f, justAbove = 0.005f;
        int way = after == Paving.Asphalt ? 1 : -1;
        var kind = after == Paving.Asphalt ? before : after;
        float at = course[i].Distance, edge = course[i].Asphalt;
        if (kind is Paving.Cobbles or Paving.Planks)
        {
            Station near = course.AtDistance(at - stone / 2), far = course.AtDistance(at + stone / 2);
            mesh.Face(far.At(-edge, RoadMarkings.Lift), far.At(edge, RoadMarkings.Lift), near.At(edge, RoadMarkings.Lift), near.At(-edge, RoadMarkings.Lift), new Paint(style.BarrierTop * 0.8f, WorldTexture.Stone), new(0.1f, 2), new(0.9f, 0));
            return;
        }
        var (paint, tile) = LookOf(kind);
        // The surface's own grain goes on to its uneven end. It begins a little earlier: edge to edge, one would see through between them.
        float scale = MathF.Round(course.Length / tile) / course.Length, begins = at * scale % 1;
        int Corner(int k, float beyond)
        {
            var station = course.AtDistance(at + way * beyond);
            float side = k * 2f / pieces - 1;
            return mesh.Add(station.At(edge * side, beyond > 0 ? RoadMarkings.Lift : justAbove), station.Up, new(edge / tile * (side + 1), begins + way * beyond * scale), paint);
        }
        float Reach(int k) => nearest + deepest * Noise.Smooth(k * 0.3f, i) * (0.7f + 0.3f * Noise.Smooth(k * 0.9f + 9, i));
        for (int k = 0; k < pieces; k++)
            if (way > 0) mesh.Quad(Corner(k, Reach(k)), Corner(k + 1, Reach(k + 1)), Corner(k + 1, overlap), Corner(k, overlap));
            else mesh.Quad(Corner(k, overlap), Corner(k + 1, overlap), Corner(k + 1, Reach(k + 1)), Corner(k, Reach(k)));
    }

    /// <summary>What the road parts round: a wall, a lawn, and arrows at its tip.</summary>
    void Island(ShapeBuilder mesh, int i)
    {
        Station a = course[i], b = course[i + 1];
        var wall = new Paint(i % 2 == 0 ? style.BendOne : style.BendTwo, WorldTexture.Tyres);
        var lawn = new Paint(i / 4 % 2 == 0 ? style.VergeOne : style.VergeTwo, WorldTexture.Ground);
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 near = a.At(side * a.Island), far = b.At(side * b.Island), up = Vector3.UnitY * BarrierHeight;
            var (first, last) = side > 0 ? (near, far) : (far, near);
            var outwards = Vector3.Normalize(Vector3.Cross(last - first, -up));
            mesh.Quad(mesh.Add(first + up, outwards, new(1, 0), wall), mesh.Add(last + up, outwards, Vector2.One, wall), mesh.Add(last, outwards, new(0, 1), wall), mesh.Add(first, outwards, default, wall));
        }
        mesh.Face(b.At(-b.Island, BarrierHeight), b.At(b.Island, BarrierHeight), a.At(a.Island, BarrierHeight), a.At(-a.Island, BarrierHeight), lawn, new(0.8f, 0.8f));
        // Both ways lead on, says a board where the lawn is wide enough to stand on.
        const float halfWidth = 2.7f, height = 1.7f, posts = 0.7f, inside = 0.4f;
        if (a.Island >= halfWidth + inside || b.Island < halfWidth + inside) return;
        var right = Vector3.Normalize(b.Right with { Y = 0 }) * halfWidth;
        Vector3 foot = b.At(0, BarrierHeight + posts), high = Vector3.UnitY * height;
        var arrows = new Paint(Vector3.One, WorldTexture.Chevrons);
        mesh.Face(foot - right + high, foot + high, foot, foot - right, arrows, new(-0.5f, 1));
        mesh.Face(foot + high, foot + right + high, foot + right, foot, arrows, new(0.5f, 1));
        mesh.Face(foot + right + high, foot - right + high, foot - right, foot + right, new Paint(BoardBack));
        foreach (int way in (int[])[-1, 1]) Legs(mesh, foot, right * (0.7f * way));
    }

    /// <summary>Walls, a vault with lamps, and the hill over it.</summary>
    void Tunnel(ShapeBuilder mesh, int i, int next, int side, Paint green)
    {
        float half = course.HalfWidth;
        var stone = new Paint(style.Deck, WorldTexture.Rock);
        var lamp = new Paint(0xFFE2A0, glow: 0.8f);
        for (int k = 0; k + 1 < vault.Length; k++)
            Across(mesh, i, next, side, new(half * vault[k].Side, vault[k].Height, InTunnel), new(half * vault[k + 1].Side, vault[k + 1].Height, InTunnel), stone with { Glow = 0.025f }, 0, 1, 9);
        Across(mesh, i, next, side, new(half * 0.62f, VaultHeight - 0.95f), new(half * 0.56f, VaultHeight - 0.85f), lamp, 0, 1, 6);
        Across(mesh, i, next, side, new(0, VaultHeight + 2.4f), new(half + 3, VaultHeight + 1), green, 0, 1, 9);
        Across(mesh, i, next, side, new(half + 3, VaultHeight + 1), new(half + HillWidth, -SkirtDrop), stone, 0, 1.8f, 9);
        if (!course.HasTunnel(i - 1)) Portal(mesh, course[i], side, false);
        if (!course.HasTunnel(next + 1)) Portal(mesh, course[next], side, true);
    }

    /// <summary>The little daylight that comes in: no hill shades what lies below it.</summary>
    public const float InTunnel = 0.3f;
    /// <summary>What the lamps give to the road below them.</summary>
    public const float LampsOnRoad = 0.6f;
    const float VaultHeight = 7.8f;
    public const float HillWidth = 17;
    /// <summary>It begins behind the barriers: no daylight comes through between the two.</summary>
    static readonly (float Side, float Height)[] vault = [(1.01f, BarrierHeight / 2), (1.03f, 4.6f), (0.72f, 6.9f), (0, VaultHeight)];

    /// <summary>The face of the hill round a tunnel's mouth, edged in white.</summary>
    void Portal(ShapeBuilder mesh, Station at, int side, bool ahead)
    {
        float half = course.HalfWidth;
        (float Side, float Height)[] hill = [(half + HillWidth, -SkirtDrop), (half + 3, VaultHeight + 1), (half * 0.72f, VaultHeight + 1.5f), (0, VaultHeight + 2.4f)];
        Vector3 Point((float Side, float Height) p) => at.At(side * course.Across(at, p.Side), p.Height);
        Paint stone = new(style.Deck, WorldTexture.Rock), rim = new(style.BarrierTop, Glow: 0.35f);
        for (int k = 0; k + 1 < vault.Length; k++)
        {
            Vector3 a = Point((half * vault[k].Side, k == 0 ? -0.5f : vault[k].Height)), b = Point((half * vault[k + 1].Side, vault[k + 1].Height)), c = Point(hill[k + 1]), d = Point(hill[k]);
            // Light frames the mouth: it is seen in time.
            float edge = k == 0 ? 0.06f : 0.09f;
            Vector3 step = at.Forward * (ahead ? 0.05f : -0.05f), e = Noise.Mix(a, d, edge) + step, f = Noise.Mix(b, c, edge) + step;
            if (side > 0 != ahead)
            {
                mesh.Face(a, b, c, d, stone, new(1, 1));
                mesh.Face(a + step, b + step, f, e, rim);
            }
            else
            {
                mesh.Face(b, a, d, c, stone, new(1, 1));
                mesh.Face(b + step, a + step, e, f, rim);
            }
        }
    }

    /// <summary>A ribbon piece from the middle outwards, on either side.</summary>
    void Across(ShapeBuilder mesh, int i, int next, int side, Edge inner, Edge outer, Paint paint, float u0, float u1, float tile)
    {
        if (side > 0) Strip(mesh, i, next, inner, outer, paint, u0, u1, tile);
        else Strip(mesh, i, next, outer with { Side = -outer.Side }, inner with { Side = -inner.Side }, paint, u1, u0, tile);
    }

    void Strip(ShapeBuilder mesh, int i, int next, Edge left, Edge right, Paint paint, float u0, float u1, float tile)
    {
        Station a = course[i], b = course[next];
        // What lies inside a tight bend ends at its middle.
        float inside = 0.9f / MathF.Max(MathF.Max(MathF.Abs(a.Bend), MathF.Abs(b.Bend)), 0.001f);
        Vector3 At(in Station station, Edge edge, float height) => station.At(Math.Clamp(course.Across(station, edge.Side), -inside, inside), height);
        Vector3 nearLeft = At(a, left, left.Height), nearRight = At(a, right, right.Height);
        Vector3 farRight = At(b, right, right.HeightAhead ?? right.Height), farLeft = At(b, left, left.HeightAhead ?? left.Height);
        Vector3 nearNormal = Vector3.Normalize(Vector3.Cross(a.Forward, nearRight - nearLeft)), farNormal = Vector3.Normalize(Vector3.Cross(b.Forward, farRight - farLeft));
        // Pictures fit the lap a whole number of times, so that they meet at the line.
        float scale = MathF.Round(course.Length / tile) / course.Stations.Length, v0 = i * scale, v1 = next * scale;
        v1 -= MathF.Floor(v0);
        v0 -= MathF.Floor(v0);
        Paint leftPaint = paint with { Color = left.Color ?? paint.Color }, rightPaint = paint with { Color = right.Color ?? paint.Color };
        mesh.Quad(
            mesh.Add(farLeft, farNormal, new(u0, v1), leftPaint, left.Light), mesh.Add(farRight, farNormal, new(u1, v1), rightPaint, right.Light),
            mesh.Add(nearRight, nearNormal, new(u1, v0), rightPaint, right.Light), mesh.Add(nearLeft, nearNormal, new(u0, v0), leftPaint, left.Light));
    }

    void Pillars(ShapeBuilder mesh, Station station)
    {
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 top = station.At(side * station.Half * 0.6f, -1.5f);
            if (!course.IsOverRoad(station, top)) mesh.Tube(top - Vector3.UnitY * 45, top, 1.6f, 1.2f, 8, new Paint(style.Deck));
        }
    }

    /// <summary>Arrow boards on the outside of tight bends show the way early.</summary>
    void Sign(ShapeBuilder mesh, int i)
    {
        var station = course[i];
        int outside = station.Bend > 0 ? -1 : 1;
        var ahead = Vector3.Normalize((station.Forward + station.Right * outside) with { Y = 0 });
        var right = Vector3.Cross(Vector3.UnitY, ahead) * SignHalfWidth;
        Vector3 foot = station.At(outside * (station.Half + (station.OnBridge ? 0.3f : 1.6f)), BarrierHeight), up = Vector3.UnitY * SignHeight;
        var arrows = new Paint(Vector3.One, WorldTexture.Chevrons);
        mesh.Face(foot - right + up, foot + right + up, foot + right, foot - right, arrows, new(station.Bend > 0 ? 0.75f : -0.75f, 1));
        mesh.Face(foot + right + up, foot - right + up, foot - right, foot + right, new Paint(BoardBack));
        if (!isFar) Legs(mesh, foot, right * 0.7f);
    }

    /// <summary>Posts from a board's lower edge into the ground behind the wall.</summary>
    public static void Legs(ShapeBuilder mesh, Vector3 foot, Vector3 right)
    {
        const float thick = 0.07f, deep = 1.9f;
        var half = Vector3.Normalize(right) * thick;
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 top = foot + right * side, low = top - Vector3.UnitY * deep;
            mesh.Face(top - half, top + half, low + half, low - half, new Paint(BoardBack));
        }
    }
}
