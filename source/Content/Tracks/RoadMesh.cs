using System.Numerics;

namespace Overdrift.Content;

/// <summary>How a track's roadside looks.</summary>
sealed class RoadStyle
{
    public readonly Vector3 Asphalt, Shoulder, VergeOne, VergeTwo, Barrier, BarrierTop, Deck;
    public readonly WorldTexture BarrierPicture;

    public RoadStyle(Recipe recipe)
    {
        Asphalt = recipe.Color("asphalt", 0xFFFFFF);
        Shoulder = recipe.Color("shoulder", 0x8D8A88);
        VergeOne = recipe.Color("verge", 0x6FB53C);
        VergeTwo = recipe.Color("verge2", 0x8CCB48);
        Barrier = recipe.Color("barrier", 0xFFFFFF);
        BarrierTop = recipe.Color("top", 0xF2F2F2);
        Deck = recipe.Color("deck", 0xC9CED6);
        BarrierPicture = recipe.Choice("wall", WorldTexture.Barrier);
        recipe.Done();
    }
}

/// <summary>All that runs along the road as ribbons: asphalt, kerbs, verges, barriers, bridge decks; and the same road as cars feel it.</summary>
sealed class RoadMesh(Course course, RoadStyle style)
{
    /// <summary>Stations of one mesh; about 100 m, so that what is behind the camera costs nothing.</summary>
    const int ChunkStations = 24, PillarEvery = 8, SignEvery = 3;
    const float KerbWidth = 1.15f, KerbHeight = 0.07f, KerbBend = 1f / 150;
    const float BarrierHeight = 0.95f, BarrierWidth = 0.4f;
    const float SkirtWidth = 11, SkirtDrop = 2.2f;
    const float SignHeight = 1.1f, SignHalfWidth = 1.7f;
    /// <summary>Bends tighter than this carry arrow signs on their outside.</summary>
    public const float SignBend = 1f / 78;
    /// <summary>Cars feel walls from below the road, where their centre lies, to well above themselves.</summary>
    const float WallBottom = -2.5f, WallTop = 5, WallTopAtJumps = 14;

    readonly record struct Edge(float Side, float Height, float Light = 1);

    public IEnumerable<Mesh> BuildLooks()
    {
        for (int first = 0; first < course.Stations.Length; first += ChunkStations)
        {
            var mesh = new ShapeBuilder();
            int end = Math.Min(first + ChunkStations, course.Stations.Length);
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
            }
            if (first == 0) Line(mesh);
            yield return mesh.Build();
        }
    }

    /// <summary>The chequered finish line and the start grid behind brackets.</summary>
    void Line(ShapeBuilder mesh)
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

    /// <summary>Paint on the road.</summary>
    void Patch(ShapeBuilder mesh, float ahead, float side, float length, float width, Paint paint)
    {
        const float lift = 0.035f;
        Station near = course.AtDistance(ahead), far = course.AtDistance(ahead + length);
        mesh.Face(far.At(side, lift), far.At(side + width, lift), near.At(side + width, lift), near.At(side, lift), paint);
    }

    /// <summary>Stations that one flat piece may span without anyone seeing it: four on straights, one in tight bends.</summary>
    int LongestPiece(int i, int end)
    {
        for (int length = 4; length > 1; length /= 2)
        {
            float bend = length == 4 ? 1f / 700 : 1f / 130, climb = length == 4 ? 0.006f : 0.012f;
            if (i % length != 0 || i + length > end) continue;
            bool even = true;
            for (int k = 1; k <= length; k++)
                even &= MathF.Abs(course[i + k].Bend) < bend && MathF.Abs(course[i + k].Forward.Y - course[i].Forward.Y) < climb
                    && HasKerb(i + k) == HasKerb(i) && course[i + k].OnBridge == course[i].OnBridge;
            if (even) return length;
        }
        return 1;
    }

    bool HasKerb(int i) => Enumerable.Range(i - 3, 8).Any(k => MathF.Abs(course[k].Bend) > KerbBend);

    void Slice(ShapeBuilder mesh, int i, int next)
    {
        float half = course.HalfWidth, asphalt = course.Asphalt, verge = asphalt + KerbWidth;
        var road = new Paint(style.Asphalt, WorldTexture.Asphalt);
        Strip(mesh, i, next, new(-asphalt, 0, 0.96f), new(0, 0.03f), road, 0, 0.5f, 17);
        Strip(mesh, i, next, new(0, 0.03f), new(asphalt, 0, 0.96f), road, 0.5f, 1, 17);

        bool bridge = course[i].OnBridge, kerb = HasKerb(i);
        var green = bridge ? new Paint(style.Shoulder, WorldTexture.Ground) : new Paint(i / 4 % 2 == 0 ? style.VergeOne : style.VergeTwo, WorldTexture.Ground);
        foreach (int side in (int[])[-1, 1])
        {
            if (kerb) Across(mesh, i, next, side, new(asphalt, 0), new(verge, KerbHeight), new Paint(Vector3.One, WorldTexture.Kerb), 0, 1, 3);
            else Across(mesh, i, next, side, new(asphalt, -0.01f), new(verge, -0.01f), new Paint(style.Shoulder, WorldTexture.Ground), 0, 0.2f, 6);
            Across(mesh, i, next, side, new(verge, -0.02f), new(half + 0.1f, 0, 0.55f), green, 0, 0.8f, 5);

            Across(mesh, i, next, side, new(half, 0, 0.55f), new(half + 0.08f, BarrierHeight), new Paint(style.Barrier, style.BarrierPicture), 0, 1, 6);
            Across(mesh, i, next, side, new(half + 0.08f, BarrierHeight), new(half + BarrierWidth, BarrierHeight), new Paint(style.BarrierTop), 0, 1, 6);
            if (bridge)
            {
                Across(mesh, i, next, side, new(half + BarrierWidth, BarrierHeight), new(half + BarrierWidth, -1.5f, 0.6f), new Paint(style.Deck), 0, 1, 6);
                Across(mesh, i, next, side, new(half + BarrierWidth, -1.5f, 0.4f), new(0, -1.7f, 0.4f), new Paint(style.Deck), 0, 1, 6);
            }
            else
            {
                Across(mesh, i, next, side, new(half + BarrierWidth, BarrierHeight), new(half + BarrierWidth, -0.1f, 0.5f), new Paint(style.Deck), 0, 1, 6);
                Across(mesh, i, next, side, new(half + BarrierWidth, 0, 0.6f), new(half + SkirtWidth, -SkirtDrop), green, 0, 1.8f, 5);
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
        (left, right) = (left with { Side = MathF.Max(left.Side, -inside) }, right with { Side = MathF.Min(right.Side, inside) });
        Vector3 nearLeft = a.At(left.Side, left.Height), nearRight = a.At(right.Side, right.Height);
        Vector3 farRight = b.At(right.Side, right.Height), farLeft = b.At(left.Side, left.Height);
        Vector3 nearNormal = Vector3.Normalize(Vector3.Cross(a.Forward, nearRight - nearLeft)), farNormal = Vector3.Normalize(Vector3.Cross(b.Forward, farRight - farLeft));
        // Pictures fit the lap a whole number of times, so that they meet at the line.
        float scale = MathF.Round(course.Length / tile) / course.Stations.Length, v0 = i * scale, v1 = next * scale;
        v1 -= MathF.Floor(v0);
        v0 -= MathF.Floor(v0);
        mesh.Quad(
            mesh.Add(farLeft, farNormal, new(u0, v1), paint, left.Light), mesh.Add(farRight, farNormal, new(u1, v1), paint, right.Light),
            mesh.Add(nearRight, nearNormal, new(u1, v0), paint, right.Light), mesh.Add(nearLeft, nearNormal, new(u0, v0), paint, left.Light));
    }

    void Pillars(ShapeBuilder mesh, Station station)
    {
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 top = station.At(side * course.HalfWidth * 0.6f, -1.5f);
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
        Vector3 foot = station.At(outside * (course.HalfWidth + 1.6f), BarrierHeight + 0.15f), up = Vector3.UnitY * SignHeight;
        var arrows = new Paint(Vector3.One, WorldTexture.Chevrons);
        mesh.Face(foot - right + up, foot + right + up, foot + right, foot - right, arrows, new(station.Bend > 0 ? 0.75f : -0.75f, 1));
        mesh.Face(foot + right + up, foot - right + up, foot - right, foot + right, new Paint(0x47525F));
    }

    /// <summary>The road as rays feel it: five points across, shared exactly by neighbours.</summary>
    public Mesh BuildGround()
    {
        float edge = course.HalfWidth + 0.8f;
        return Solid([-edge, -course.Asphalt, 0, course.Asphalt, edge], (station, side) => station.At(side), facesUp: true);
    }

    /// <summary>The walls as cars feel them; higher where cars fly.</summary>
    public Mesh BuildWalls(IEnumerable<JumpRamp> jumps)
    {
        var ramps = jumps.ToArray();
        Vector3 Wall(Station station, float row)
        {
            int side = row < 2 ? -1 : 1;
            bool top = row is 0 or 3;
            float height = !top ? WallBottom : ramps.Any(r => r.FliesOver(station.Distance, course.Length)) ? WallTopAtJumps : WallTop;
            return station.At(side * course.HalfWidth, height);
        }
        return Solid([0, 1, 2, 3], Wall, facesUp: false);
    }

    Mesh Solid(float[] rows, Func<Station, float, Vector3> at, bool facesUp)
    {
        int n = course.Stations.Length, width = rows.Length;
        var vertices = new Vertex[n * width];
        for (int i = 0; i < n; i++)
            for (int k = 0; k < width; k++) vertices[i * width + k].Position = at(course[i], rows[k]);
        var indices = new List<int>();
        for (int i = 0; i < n; i++)
            for (int k = 0; k + 1 < width; k++)
            {
                if (!facesUp && k == 1) continue;   // from foot to foot lies the road
                int a = i * width + k, b = (i + 1) % n * width + k;
                indices.AddRange([b, b + 1, a, a, b + 1, a + 1]);
            }
        return new Mesh(vertices, [.. indices]);
    }
}
