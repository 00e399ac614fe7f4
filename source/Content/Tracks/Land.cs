using System.Numerics;

namespace Overdrift.Content;

/// <summary>The ground round the road: natural hills that bend towards the road where it runs. Gives heights and the terrain's meshes.</summary>
sealed class Land
{
    const float Cell = 12;
    const int ChunkCells = 12;
    /// <summary>Beyond this way from the road the ground is drawn with cells of twice the size or more.</summary>
    const float CoarseFrom = 84;
    /// <summary>Metres of one picture of the ground; large, so that far hills show no pattern.</summary>
    const float PictureSize = 26;
    /// <summary>The ground stays this far below the road's plane, so that it never shows through.</summary>
    const float BelowRoad = 0.9f;
    const float SeaBed = -8;
    /// <summary>Where a road passes below another, the other's bank begins this far from its middle line.</summary>
    const float Cutting = 21, CuttingSlope = 1.4f;

    readonly record struct Hill(Vector2 At, float Radius, float Height);
    readonly record struct Shore(Vector2 From, Vector2 Inland, float Width);
    readonly record struct River(Vector2[] Way, float Width, float Depth)
    {
        public float Distance(float x, float z)
        {
            float nearest = float.MaxValue;
            for (int i = 0; i + 1 < Way.Length; i++) nearest = MathF.Min(nearest, ToLine(new(x, z), Way[i], Way[i + 1]));
            return MathF.Sqrt(nearest);
        }
    }

    readonly Course course;
    readonly Hill[] hills;
    readonly Shore[] shores;
    readonly River[] rivers;
    readonly float ground, rough, size, seed, near, far, margin, cliff, cliffFrom, cliffTo, rim;
    readonly Vector3 low, high, rock, beach, bed, snow;
    readonly float snowFrom;
    readonly bool isLayered;

    /// <summary>Height of the water; below everything when there is none.</summary>
    public float Water { get; }
    public bool HasWater => Water > -100;

    public Vector2 Min { get; }
    public Vector2 Max { get; }

    public Land(Recipe recipe, Course course)
    {
        this.course = course;
        ground = recipe.Number("ground", 3);
        rough = recipe.Number("rough", 40);
        size = recipe.Number("size", 130);
        seed = recipe.Number("seed", 10);
        near = recipe.Number("near", 17);
        far = recipe.Number("far", 66);
        margin = recipe.Number("margin", 320);
        cliff = recipe.Number("cliff", 0);
        cliffFrom = recipe.Number("cliffFrom", 24);
        cliffTo = recipe.Number("cliffTo", 44);
        rim = recipe.Number("rim", 0);
        Water = recipe.Number("water", -1000);

        var colors = recipe.Need("colors");
        low = colors.Color("low", 0x559A38);
        high = colors.Color("high", 0x9CCC4C);
        rock = colors.Color("rock", 0xA9906F);
        beach = colors.Color("beach", 0xF2DFAE);
        bed = colors.Color("bed", 0x2F8F9A);
        snow = colors.Color("snow", 0xFFFFFF);
        snowFrom = colors.Number("snowFrom", 1000);
        isLayered = colors.Says("layers");
        colors.Done();

        hills = [.. recipe.All("hill").Select(ReadHill)];
        shores = [.. recipe.All("shore").Select(ReadShore)];
        rivers = [.. recipe.All("river").Select(ReadRiver)];
        recipe.Done();

        // The road crosses water on a bridge.
        foreach (ref var station in course.Stations.AsSpan())
            foreach (var river in rivers) station.OnBridge |= river.Distance(station.Position.X, station.Position.Z) < river.Width * 0.9f;

        Min = new(course.Stations.Min(s => s.Position.X) - margin, course.Stations.Min(s => s.Position.Z) - margin);
        Max = new(course.Stations.Max(s => s.Position.X) + margin, course.Stations.Max(s => s.Position.Z) + margin);
    }

    static Hill ReadHill(Recipe recipe)
    {
        var hill = new Hill(recipe.Pair("at"), recipe.Number("radius"), recipe.Number("height"));
        recipe.Done();
        return hill;
    }

    static Shore ReadShore(Recipe recipe)
    {
        Vector2 from = recipe.Pair("from"), along = Vector2.Normalize(recipe.Pair("to") - from);
        var shore = new Shore(from, new Vector2(along.Y, -along.X), recipe.Number("width", 60));
        recipe.Done();
        return shore;
    }

    static River ReadRiver(Recipe recipe)
    {
        var river = new River([.. recipe.All("bend").Select(ReadBend)], recipe.Number("width", 26), recipe.Number("depth", 7));
        if (river.Way.Length < 2) throw recipe.Wrong("a river needs two <bend> or more");
        recipe.Done();
        return river;
    }

    static Vector2 ReadBend(Recipe recipe)
    {
        var at = recipe.Pair("at");
        recipe.Done();
        return at;
    }

    /// <summary>Metres to the road's middle line, and the height of the road's plane there. Bridges leave the ground alone.</summary>
    public (float Distance, float Height) Road(float x, float z)
    {
        float nearest = float.MaxValue, weights = 0, heights = 0, highest = float.MaxValue;
        foreach (ref readonly var station in course.Stations.AsSpan())
        {
            if (station.OnBridge) continue;
            float dx = x - station.Position.X, dz = z - station.Position.Z, square = dx * dx + dz * dz;
            float away = MathF.Sqrt(square) + course.HalfWidth - station.Half;
            if (away < nearest) nearest = away;
            if (square > 10000) continue;
            float side = Math.Clamp(dx * station.Right.X + dz * station.Right.Z, -station.Half, station.Half);
            float weight = 1 / (square * square + 1);
            weights += weight;
            float height = station.Position.Y + side * station.Right.Y;
            heights += weight * height;
            highest = MathF.Min(highest, height + MathF.Max(0, MathF.Sqrt(square) - Cutting) * CuttingSlope);
        }
        return (MathF.Max(0, nearest), weights > 0 ? MathF.Min(heights / weights, highest) : 0);
    }

    public float Height(float x, float z)
    {
        var (distance, road) = Road(x, z);
        return Height(x, z, distance, road);
    }

    float Height(float x, float z, float distance, float road)
    {
        float height = ground + (Noise.Hills(x / size + seed, z / size + seed) - 0.4f) * rough;
        foreach (var hill in hills) height += hill.Height * MathF.Exp(-Vector2.DistanceSquared(new(x, z), hill.At) / (hill.Radius * hill.Radius));
        if (rim > 0)
        {
            float edge = MathF.Min(MathF.Min(x - Min.X, Max.X - x), MathF.Min(z - Min.Y, Max.Y - z));
            height += rim * Noise.Step(margin * 0.8f, 0, edge) * (0.6f + Noise.Smooth(x / 90, z / 90));
        }
        if (cliff > 0)
        {
            float wobble = (Noise.Smooth(x / 22 + 3, z / 22) - 0.5f) * 14;
            height += cliff * Noise.Step(cliffFrom, cliffTo, distance + wobble) * (0.45f + Noise.Smooth(x / 70, z / 70 + 9));
        }
        foreach (var shore in shores)
        {
            float inland = Vector2.Dot(new Vector2(x, z) - shore.From, shore.Inland) + 14 * MathF.Sin((x + z) * 0.013f) + 10 * (Noise.Smooth((x - z) * 0.02f, 3) - 0.5f);
            height = Noise.Mix(SeaBed, height, Noise.Step(-shore.Width / 2, shore.Width / 2, inland));
        }
        height = Noise.Mix(road - BelowRoad, height, Noise.Step(near, far, distance));
        foreach (var river in rivers)
        {
            float away = river.Distance(x, z);
            height = MathF.Min(height, Noise.Mix(Water - river.Depth, height + 0.5f, Noise.Step(river.Width * 0.3f, river.Width, away)));
        }
        return height;
    }

    static float ToLine(Vector2 p, Vector2 a, Vector2 b)
    {
        float t = Math.Clamp(Vector2.Dot(p - a, b - a) / (b - a).LengthSquared(), 0, 1);
        return Vector2.DistanceSquared(p, a + (b - a) * t);
    }

    Vector3 Color(Vector3 p, float flatness)
    {
        float spots = Noise.Hills(p.X * 0.03f, p.Z * 0.03f, 3) * 1.5f - 0.15f + (Noise.Smooth(p.X * 0.11f + 9, p.Z * 0.11f) - 0.5f) * 0.3f;
        var color = Noise.Mix(low, high, Math.Clamp(spots, 0, 1));
        color = Noise.Mix(color, snow, Noise.Step(snowFrom - 4, snowFrom + 4, p.Y + (spots - 0.5f) * 10));
        color = Noise.Mix(color, rock, Noise.Step(0.86f, 0.70f, flatness));
        if (!HasWater) return color;
        color = Noise.Mix(color, beach, Noise.Step(Water + 1.5f, Water + 0.5f, p.Y));
        return Noise.Mix(color, bed, Noise.Step(Water - 0.2f, Water - 3, p.Y));
    }

    /// <summary>The land as it is drawn: heights and ways to the road at the corners of its cells.</summary>
    sealed record Cells(float[,] Heights, float[,] Distances, int[,] Steps);

    Cells Drawn => field ??= MakeCells();

    Cells MakeCells()
    {
        int columns = (int)MathF.Ceiling((Max.X - Min.X) / Cell / ChunkCells), rows = (int)MathF.Ceiling((Max.Y - Min.Y) / Cell / ChunkCells);
        int width = columns * ChunkCells, depth = rows * ChunkCells;
        var heights = new float[width + 1, depth + 1];
        var distances = new float[width + 1, depth + 1];
        Parallel.For(0, width + 1, new ParallelOptions { MaxDegreeOfParallelism = 2 }, i =>
        {
            for (int j = 0; j <= depth; j++)
            {
                float x = Min.X + i * Cell, z = Min.Y + j * Cell;
                (distances[i, j], float road) = Road(x, z);
                heights[i, j] = Height(x, z, distances[i, j], road);
            }
        });

        var steps = new int[columns, rows];
        for (int ci = 0; ci < columns; ci++)
            for (int cj = 0; cj < rows; cj++)
                steps[ci, cj] = LargestStep(heights, distances, ci * ChunkCells, cj * ChunkCells);
        CloseSeams(heights, steps);
        return new(heights, distances, steps);
    }

    /// <summary>How many cells one side of a piece's triangles may span: more where the ground is even, or so far from the road that nobody sees the difference.</summary>
    static int LargestStep(float[,] heights, float[,] distances, int startI, int startJ)
    {
        const float even = 0.25f, seenAtMetre = 0.014f;
        bool isFar = distances[startI + ChunkCells / 2, startJ + ChunkCells / 2] > CoarseFrom;
        foreach (int step in (int[])[4, 2])
        {
            if (step == 2 && isFar) return step;
            bool fits = true;
            for (int i = startI; i <= startI + ChunkCells && fits; i++)
                for (int j = startJ; j <= startJ + ChunkCells && fits; j++)
                    fits = MathF.Abs(Between(heights, Math.Min(i, startI + ChunkCells - 1), Math.Min(j, startJ + ChunkCells - 1), i, j, step) - heights[i, j]) < even + distances[i, j] * seenAtMetre;
            if (fits) return step;
        }
        return 1;
    }

    /// <summary>Height of a place, in cells, on the triangles that a cell belongs to.</summary>
    static float Between(float[,] heights, int cellI, int cellJ, float x, float z, int step)
    {
        int i = cellI / step * step, j = cellJ / step * step;
        float u = (x - i) / step, v = (z - j) / step;
        float near = heights[i, j], right = heights[i + step, j], ahead = heights[i, j + step], far = heights[i + step, j + step];
        return u + v < 1 ? near + (right - near) * u + (ahead - near) * v : far + (ahead - far) * (1 - u) + (right - far) * (1 - v);
    }

    /// <summary>Height of the ground as one sees it: flat from corner to corner of a cell. What stands there neither hangs in the air nor sinks.</summary>
    public float SeenHeight(float x, float z)
    {
        var (heights, _, steps) = Drawn;
        float across = (x - Min.X) / Cell, along = (z - Min.Y) / Cell;
        int i = (int)MathF.Floor(across), j = (int)MathF.Floor(along);
        if (i < 0 || j < 0 || i >= heights.GetLength(0) - 1 || j >= heights.GetLength(1) - 1) return Height(x, z);
        return Between(heights, i, j, across, along, steps[i / ChunkCells, j / ChunkCells]);
    }

    public IEnumerable<Mesh> BuildMeshes()
    {
        var (heights, distances, steps) = Drawn;
        for (int ci = 0; ci < steps.GetLength(0); ci++)
            for (int cj = 0; cj < steps.GetLength(1); cj++)
                if (BuildChunk(heights, distances, ci * ChunkCells, cj * ChunkCells, steps[ci, cj]) is { IsEmpty: false } mesh) yield return mesh.Build();
        if (HasWater) yield return BuildWater();
    }

    /// <summary>Where a fine piece meets a coarse one, the points between move onto the coarse one's edge.</summary>
    static void CloseSeams(float[,] heights, int[,] steps)
    {
        int columns = steps.GetLength(0), rows = steps.GetLength(1);
        int Step(int i, int j) => i >= 0 && j >= 0 && i < columns && j < rows ? steps[i, j] : 1;
        for (int ci = 0; ci <= columns; ci++)
            for (int cj = 0; cj <= rows; cj++)
            {
                int x = ci * ChunkCells, z = cj * ChunkCells, along = Math.Max(Step(ci, cj), Step(ci - 1, cj)), across = Math.Max(Step(ci, cj), Step(ci, cj - 1));
                for (int k = 1; k < ChunkCells; k++)
                {
                    int before = k / along * along;
                    if (cj < rows && before < k) heights[x, z + k] = Noise.Mix(heights[x, z + before], heights[x, z + before + along], (k - before) / (float)along);
                    before = k / across * across;
                    if (ci < columns && before < k) heights[x + k, z] = Noise.Mix(heights[x + before, z], heights[x + before + across, z], (k - before) / (float)across);
                }
            }
    }

    ShapeBuilder BuildChunk(float[,] heights, float[,] distances, int startI, int startJ, int step)
    {
        int width = heights.GetLength(0) - 1, depth = heights.GetLength(1) - 1, points = ChunkCells / step + 1;
        var mesh = new ShapeBuilder();
        for (int i = startI; i <= startI + ChunkCells; i += step)
            for (int j = startJ; j <= startJ + ChunkCells; j += step)
            {
                float slopeX = heights[Math.Min(i + 1, width), j] - heights[Math.Max(i - 1, 0), j];
                float slopeZ = heights[i, Math.Min(j + 1, depth)] - heights[i, Math.Max(j - 1, 0)];
                var normal = Vector3.Normalize(new Vector3(-slopeX, 2 * Cell, -slopeZ));
                var place = new Vector3(Min.X + i * Cell, heights[i, j], Min.Y + j * Cell);
                mesh.Add(place, normal, new(place.X / PictureSize, place.Z / PictureSize), new Paint(Color(place, normal.Y), WorldTexture.Ground));
            }

        // Nobody sees the ground under the road and in deep water.
        bool IsHidden(int i, int j) => distances[i, j] < course.HalfWidth - 5 || HasWater && heights[i, j] < Water - 4;
        for (int i = 0; i + 1 < points; i++)
            for (int j = 0; j + 1 < points; j++)
            {
                int x = startI + i * step, z = startJ + j * step;
                if (IsHidden(x, z) && IsHidden(x + step, z) && IsHidden(x, z + step) && IsHidden(x + step, z + step)) continue;
                int a = i * points + j, b = a + points;
                Triangle(mesh, a + 1, b + 1, b);
                Triangle(mesh, a + 1, b, a);
            }
        return mesh;
    }

    /// <summary>Slopes steeper than this are bare stone. Among layers of it, a single face of sand would be a hole in the wall.</summary>
    const float Steep = 0.80f, SteepLayers = 0.90f;

    /// <summary>Grass and sand are seen from above, stone from the side: its layers lie level however steep the wall is.</summary>
    void Triangle(ShapeBuilder mesh, int a, int b, int c)
    {
        var (p, q, r) = (mesh[a], mesh[b], mesh[c]);
        float flatness = Vector3.Normalize(Vector3.Cross(q.Position - p.Position, r.Position - p.Position)).Y;
        if (flatness > (isLayered ? SteepLayers : Steep))
        {
            mesh.Triangle(a, b, c);
            return;
        }
        // Layers of red stone begin with an edge; elsewhere snow and grass thin out.
        int Bare(in Vertex corner) => mesh.Add(corner.Position, Vertex.UnpackNormal(corner.Normal), StoneAt(corner.Position),
            isLayered ? new(layers, WorldTexture.Strata) : new(Color(corner.Position, Vertex.UnpackNormal(corner.Normal).Y), WorldTexture.Rock));
        mesh.Triangle(Bare(p), Bare(q), Bare(r));
    }

    static readonly Vector3 layers = Paint.Rgb(0xF2B484);

    /// <summary>Where a place lies on the picture of layered stone: by its height.</summary>
    public static Vector2 StoneAt(Vector3 place) => new((place.X * 0.8f + place.Z * 0.6f) / 46, -place.Y / 24);

    Mesh BuildWater()
    {
        // Haze is worked out per corner: it wants small pieces only where one drives.
        const float beyond = 1500, tile = 250;
        static float[] Lines(float from, float to)
        {
            int count = (int)MathF.Ceiling((to - from) / tile);
            return [from - beyond, from - beyond / 2, .. Enumerable.Range(0, count + 1).Select(i => from + i * tile), from + count * tile + beyond / 2, from + count * tile + beyond];
        }

        float[] xs = Lines(Min.X, Max.X), zs = Lines(Min.Y, Max.Y);
        var mesh = new ShapeBuilder();
        for (int i = 0; i + 1 < xs.Length; i++)
            for (int k = 0; k + 1 < zs.Length; k++)
                mesh.Face(new(xs[i], Water, zs[k + 1]), new(xs[i + 1], Water, zs[k + 1]), new(xs[i + 1], Water, zs[k]), new(xs[i], Water, zs[k]), new Paint(bed * 0.8f, Gloss: 1));
        return mesh.Build("water");
    }
}
