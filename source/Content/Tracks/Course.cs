using System.Numerics;

namespace Overdrift.Content;

/// <summary>A place on the road's middle line.</summary>
struct Station
{
    public Vector3 Position, Forward, Right;
    /// <summary>Metres from the finish line.</summary>
    public float Distance;
    /// <summary>1 / radius in metres; positive in right-hand bends.</summary>
    public float Bend;
    /// <summary>No ground below: the road stands on pillars.</summary>
    public bool OnBridge;
    /// <summary>From the middle to the walls here, and to the edge lines.</summary>
    public float Half, Asphalt;
    /// <summary>What makes this stretch different; null on most of the lap.</summary>
    public Stretch? Stretch;
    /// <summary>Beside the asphalt lies more of it: tight bends and lanes are paved from wall to wall.</summary>
    public bool Paved;
    /// <summary>Where the rubbered line runs, to the right of the middle, and how dark it is.</summary>
    public float Line, Rubber;
    /// <summary>At a fork: from the road's middle to that of either way, and to the island's edge.</summary>
    public float Branch, Island;

    public readonly Vector3 Up => Vector3.Normalize(Vector3.Cross(Forward, Right));

    /// <summary>A point beside the middle line, on the road's plane, and above it.</summary>
    public readonly Vector3 At(float right, float above = 0) => Position + Right * right + Vector3.UnitY * above;
}

/// <summary>
/// The road's line. It is drawn as corners: straights run from one to the next, and each is rounded with its radius.
/// Everything else on a track follows from here.
/// </summary>
sealed class Course
{
    /// <summary>Metres between stations; every second one becomes a waypoint.</summary>
    const float Spacing = 4;
    const float SmallestRadius = 18;
    const float SmallestHalfWidth = 12;
    /// <summary>Between asphalt and wall there is room for the kerb at least.</summary>
    public const float Kerb = 1.15f, Shoulder = 1.5f;
    /// <summary>Cars below this are taken for fallen.</summary>
    const float LowestRoad = 0;
    const float SteepestRoad = 0.16f, Straight = 1f / 300;
    /// <summary>Bends begin and end softly over this way, as steering does.</summary>
    const float BendEase = 14, HillEase = 34;
    const float BankFor = 3.6f, SteepestBank = 0.105f;

    public Station[] Stations { get; }
    public float Length { get; }

    /// <summary>From the middle to the walls.</summary>
    public float HalfWidth { get; }
    /// <summary>From the middle to the edge lines.</summary>
    public float Asphalt { get; }

    readonly record struct Corner(Vector2 Place, float Radius, float Height, Recipe Source);

    public Course(Recipe recipe)
    {
        HalfWidth = recipe.Number("half", 12.4f);
        Asphalt = recipe.Number("asphalt", 7.2f);
        float line = recipe.Number("line", 0), bank = recipe.Number("bank", 1);
        if (HalfWidth < SmallestHalfWidth) throw recipe.Wrong($"half=\"{HalfWidth}\": drivers need {SmallestHalfWidth} m from the middle to the walls");
        var corners = recipe.All("corner").Select(ReadCorner).ToArray();
        var stretches = recipe.All("stretch").Select(part => new Stretch(part)).ToArray();
        if (corners.Length < 3) throw recipe.Wrong("a closed course needs three <corner> or more");
        recipe.Done();

        var (xs, heights, zs) = Round(corners);
        Smooth(xs, BendEase);
        Smooth(zs, BendEase);
        Smooth(heights, HillEase);
        (Stations, Length) = Measure([.. xs.Select((x, i) => new Vector3(x, heights[i], zs[i]))], line);
        foreach (ref var station in Stations.AsSpan()) station.OnBridge = IsOverRoad(station, station.Position);
        foreach (ref var station in Stations.AsSpan()) (station.Half, station.Asphalt) = (HalfWidth, Asphalt);
        foreach (var stretch in stretches) Shape(stretch);
        Bank(bank);
        Drive();
        Check(recipe);
    }

    /// <summary>Narrower, wider or covered, with soft ends.</summary>
    void Shape(Stretch stretch)
    {
        if (stretch.To > Length) throw stretch.Source.Wrong($"to=\"{stretch.To}\": the lap is {Length:F0} m long");
        foreach (ref var station in Stations.AsSpan())
        {
            float ease = Noise.Step(0, Stretch.Ease, MathF.Min(station.Distance - stretch.From, stretch.To - station.Distance));
            if (station.Distance < stretch.From || station.Distance > stretch.To) continue;
            station.Stretch = stretch;
            station.Half = Noise.Mix(HalfWidth, stretch.Half ?? HalfWidth, ease);
            if (stretch.Fork)
            {
                float parted = stretch.Parted(station.Distance);
                station.Branch = Stretch.Apart * parted;
                station.Half = Noise.Mix(HalfWidth, Stretch.Apart + Stretch.WayHalf, parted);
                station.Island = MathF.Max(0, station.Branch - Stretch.WayHalf);
                if (MathF.Abs(station.Bend) > Straight) throw stretch.Source.Wrong($"a fork lies on a straight, but the road bends {station.Distance:F0} m after the line");
            }
            station.Asphalt = stretch.Fork ? station.Half - HalfWidth + Asphalt : MathF.Min(Asphalt, station.Half - Shoulder);
        }
    }

    /// <summary>Everybody takes the same line: from outside to the inside of a bend and out again. There the rubber lies, most of it in tight bends.</summary>
    void Drive()
    {
        const float tight = 1f / 45, seen = 1f / 90, nearApex = 34, farApex = 120, fromEdge = 2.6f;
        float[] near = [.. Stations.Select(s => Math.Clamp(s.Bend / seen, -1, 1))], far = [.. near], tightness = [.. Stations.Select(s => MathF.Abs(s.Bend) > tight ? 1f : 0)];
        Smooth(near, nearApex / Spacing);
        Smooth(far, farApex / Spacing);
        Smooth(tightness, 6);
        for (int i = 0; i < Stations.Length; i++)
        {
            ref var station = ref Stations[i];
            station.Line = Math.Clamp(1.7f * near[i] - 1.2f * far[i], -1, 1) * (station.Asphalt - fromEdge);
            station.Rubber = 0.32f * MathF.Min(1, MathF.Abs(near[i]) * 1.5f);
            station.Paved = tightness[i] > 0.02f || station.Stretch is { Paved: true };
        }
    }

    /// <summary>A place across the road as it is drawn for its usual width, moved to where it lies here.</summary>
    public float Across(in Station station, float side)
    {
        float away = MathF.Abs(side), kerb = Asphalt + Kerb, kerbHere = station.Asphalt + Kerb;
        float here = away <= Asphalt ? away * station.Asphalt / Asphalt
            : away <= kerb ? away - Asphalt + station.Asphalt
            : away <= HalfWidth ? Noise.Mix(kerbHere, station.Half, (away - kerb) / (HalfWidth - kerb))
            : away - HalfWidth + station.Half;
        return side < 0 ? -here : here;
    }

    static Corner ReadCorner(Recipe recipe)
    {
        var corner = new Corner(recipe.Pair("at"), recipe.Number("radius", 60), recipe.Number("height"), recipe);
        recipe.Done();
        return corner;
    }

    /// <summary>The line in steps of a metre: arcs and straights in turn, heights level through each corner's middle.</summary>
    static (float[] X, float[] Heights, float[] Z) Round(Corner[] corners)
    {
        int n = corners.Length;
        var cuts = new float[n];
        for (int i = 0; i < n; i++)
        {
            Vector2 before = Vector2.Normalize(corners[i].Place - corners[(i + n - 1) % n].Place), after = Vector2.Normalize(corners[(i + 1) % n].Place - corners[i].Place);
            float turn = MathF.Acos(Math.Clamp(Vector2.Dot(before, after), -1, 1));
            if (turn > 2.9f) throw corners[i].Source.Wrong("the road cannot turn back on the spot: use two corners");
            cuts[i] = corners[i].Radius * MathF.Tan(turn / 2);
        }
        var line = new List<Vector2>();
        var keys = new List<(float At, float Height)>();
        for (int i = 0; i < n; i++)
        {
            var corner = corners[i];
            var next = corners[(i + 1) % n];
            float straight = Vector2.Distance(corner.Place, next.Place) - cuts[i] - cuts[(i + 1) % n];
            if (straight < 0) throw corner.Source.Wrong($"this corner and the next lie {-straight:F0} m too close for their radii");
            Vector2 before = Vector2.Normalize(corner.Place - corners[(i + n - 1) % n].Place), after = Vector2.Normalize(next.Place - corner.Place);
            float turn = MathF.Atan2(before.Y * after.X - before.X * after.Y, Vector2.Dot(before, after)), arc = MathF.Abs(turn) * corner.Radius;
            keys.Add((line.Count + arc / 2, corner.Height));

            Vector2 start = corner.Place - before * cuts[i], side = new Vector2(before.Y, -before.X) * MathF.Sign(turn);
            for (int k = 0; k < (int)arc; k++)
            {
                var (sin, cos) = MathF.SinCos(k / arc * MathF.Abs(turn));
                line.Add(start + corner.Radius * (before * sin + side * (1 - cos)));
            }
            for (int k = 0; k < (int)straight; k++) line.Add(corner.Place + after * (cuts[i] + k * straight / (int)straight));
        }

        var heights = new float[line.Count];
        for (int i = 0; i < n; i++)
        {
            var (from, to) = (keys[i], keys[(i + 1) % n]);
            float length = to.At - from.At + (i == n - 1 ? line.Count : 0);
            for (int k = 0; k <= length; k++)
                heights[((int)from.At + k) % line.Count] = Noise.Mix(from.Height, to.Height, Noise.Step(0, 1, k / length));
        }
        return ([.. line.Select(p => p.X)], heights, [.. line.Select(p => p.Y)]);
    }

    /// <summary>Three sliding means in a row, round the whole lap.</summary>
    static void Smooth(float[] values, float width)
    {
        int half = (int)(width / 2), n = values.Length;
        for (int round = 0; round < 3; round++)
        {
            var source = (float[])values.Clone();
            for (int i = 0; i < n; i++)
            {
                float sum = 0;
                for (int k = -half; k <= half; k++) sum += source[(i + k + n) % n];
                values[i] = sum / (half * 2 + 1);
            }
        }
    }

    /// <summary>Stations at even distances, counted from the finish line.</summary>
    static (Station[], float) Measure(Vector3[] line, float finish)
    {
        int n = line.Length;
        var along = new float[n + 1];
        for (int i = 0; i < n; i++) along[i + 1] = along[i] + Vector3.Distance(line[i], line[(i + 1) % n]);
        float length = along[n];
        int count = (int)(length / Spacing) / 2 * 2;
        var stations = new Station[count];
        for (int i = 0; i < count; i++)
        {
            float at = (finish + i * length / count) % length;
            int k = Array.BinarySearch(along, at);
            if (k < 0) k = ~k - 1;
            stations[i].Position = Noise.Mix(line[k], line[(k + 1) % n], (at - along[k]) / (along[k + 1] - along[k]));
            stations[i].Distance = i * length / count;
        }
        for (int i = 0; i < count; i++)
        {
            ref var station = ref stations[i];
            Vector3 before = stations[(i + count - 1) % count].Position, after = stations[(i + 1) % count].Position;
            station.Forward = Vector3.Normalize(after - before);
            station.Right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, station.Forward));
            Vector3 a = station.Position - before, b = after - station.Position;
            station.Bend = 2 * (a.Z * b.X - a.X * b.Z) / (a.Length() * b.Length() * (a + b).Length());
        }
        return (stations, length);
    }

    /// <summary>Bends lean inwards a little: it looks fast and shows the way early.</summary>
    void Bank(float strength)
    {
        var banks = Stations.Select(s => Math.Clamp(s.Bend * BankFor, -SteepestBank, SteepestBank) * strength + MathF.Sign(s.Bend) * (s.Stretch?.Lean ?? 0) / Maths.Degrees).ToArray();
        Smooth(banks, 5);
        for (int i = 0; i < Stations.Length; i++)
        {
            ref var station = ref Stations[i];
            var up = Vector3.Cross(station.Forward, station.Right);
            var (sin, cos) = MathF.SinCos(-banks[i]);
            station.Right = Vector3.Normalize(station.Right * cos + up * sin);
        }
    }

    void Check(Recipe recipe)
    {
        foreach (var station in Stations)
        {
            string where = $"{station.Distance:F0} m after the line, at {station.Position.X:F0} {station.Position.Z:F0}";
            if (MathF.Abs(station.Bend) > 1 / SmallestRadius) throw recipe.Wrong($"radius {MathF.Abs(1 / station.Bend):F0} m {where}: drivers turn no tighter than {SmallestRadius}");
            if (station.Position.Y < LowestRoad) throw recipe.Wrong($"the road lies at {station.Position.Y:F1} m {where}: it must stay above {LowestRoad}");
            CheckNeighbours(recipe, station, where);
            if (MathF.Abs(station.Forward.Y) > SteepestRoad) throw recipe.Wrong($"the road climbs {station.Forward.Y * 100:F0} % {where}: {SteepestRoad * 100:F0} % is the most");
        }
    }

    /// <summary>Where the course comes by itself again it needs room: a wall's width beside, or the height of a bridge.</summary>
    void CheckNeighbours(Recipe recipe, in Station station, string where)
    {
        const float sameStretch = 75, between = 5, bridge = 7.5f;
        foreach (ref readonly var other in Stations.AsSpan())
        {
            float way = MathF.Abs(other.Distance - station.Distance), height = MathF.Abs(other.Position.Y - station.Position.Y);
            if (MathF.Min(way, Length - way) < sameStretch || height > bridge) continue;
            float apart = Vector2.Distance(new(station.Position.X, station.Position.Z), new(other.Position.X, other.Position.Z)), room = station.Half + other.Half + between;
            if (apart < room) throw recipe.Wrong($"{apart:F0} m and {height:F0} m in height lie between the road {where} and itself {other.Distance:F0} m after the line: {room:F0} m beside or {bridge} m above are needed");
        }
    }

    /// <summary>Whether another stretch of the course passes below.</summary>
    public bool IsOverRoad(in Station station, Vector3 place)
    {
        const float deckHeight = 5, sameStretch = 90;
        float reach = HalfWidth * 2 + 10;
        foreach (ref readonly var other in Stations.AsSpan())
        {
            float way = MathF.Abs(other.Distance - station.Distance);
            if (MathF.Min(way, Length - way) < sameStretch || station.Position.Y - other.Position.Y < deckHeight) continue;
            if (Vector2.DistanceSquared(new(place.X, place.Z), new(other.Position.X, other.Position.Z)) < reach * reach) return true;
        }
        return false;
    }

    public Station this[int index] => Stations[(index % Stations.Length + Stations.Length) % Stations.Length];

    public bool HasTunnel(int index) => this[index].Stretch is { Tunnel: true };

    /// <summary>The exact place a way after the finish line.</summary>
    public Station AtDistance(float distance)
    {
        distance = (distance % Length + Length) % Length;
        float place = distance / Length * Stations.Length;
        int i = (int)place;
        float t = place - i;
        Station a = this[i], b = this[i + 1];
        return a with
        {
            Position = Noise.Mix(a.Position, b.Position, t),
            Forward = Vector3.Normalize(Noise.Mix(a.Forward, b.Forward, t)),
            Right = Vector3.Normalize(Noise.Mix(a.Right, b.Right, t)),
            Distance = distance,
            Bend = Noise.Mix(a.Bend, b.Bend, t), Half = Noise.Mix(a.Half, b.Half, t), Asphalt = Noise.Mix(a.Asphalt, b.Asphalt, t),
        };
    }
}
