using System.Numerics;

namespace Overdrift.Content;

/// <summary>A track read from its description, with everything that follows from it.</summary>
sealed class Track
{
    /// <summary>Waypoints lie two stations apart: some 8 m.</summary>
    const int StationsPerWaypoint = 2;
    /// <summary>Computer drivers start to drift where the road bends more than this.</summary>
    const float Curve = 1f / 95;
    /// <summary>In such a bend the camera looks ahead no faster than elsewhere, or a long drift would be seen from straight behind.</summary>
    const float Tight = 1f / 70, CalmLook = 2;
    /// <summary>Metres after the finish line, so that the start counts no lap, and beside the middle; the first place stands at the back.</summary>
    public static readonly (float Ahead, float Side)[] GridPlaces = [(14, -3.4f), (19.5f, 3.4f), (25, -3.4f), (30.5f, 3.4f), (36, -3.4f), (41.5f, 3.4f)];

    /// <summary>Nodes of every track's template that its events name.</summary>
    public const string Balloons = "Balloons", Fireworks = "Fireworks";

    public string Name { get; }
    public Course Course { get; }
    public Land Land { get; }
    public RoadStyle Style { get; }
    public Planting Planting { get; }
    public JumpRamp[] Jumps { get; }
    public BoostPad[] Boosts { get; }
    public IReadOnlyList<ItemPlace> Items { get; }
    public IReadOnlyList<TrackEvent> Events { get; }
    public Recipe Sky { get; }
    /// <summary>The sound that races here are driven to.</summary>
    public string Music { get; }

    public Track(string name, Recipe recipe)
    {
        Name = name;
        Music = recipe.Text("music", "race_dust");
        Course = new Course(recipe.Need("course"));
        Style = new RoadStyle(recipe.Need("style"));
        Jumps = [.. recipe.All("jump").Select(j => new JumpRamp(j, Course))];
        Boosts = [.. recipe.All("boost").Select(b => new BoostPad(b, Course))];
        Items = [.. PlaceItems(recipe.All("items"))];
        Events = [.. recipe.All("event").Select(ReadEvent), .. UsualEvents()];
        Land = new Land(recipe.Need("land"), Course);
        foreach (var station in Course.Stations)
            if (station.OnBridge && Land.Height(station.Position.X, station.Position.Z) > station.Position.Y - 0.5f)
                throw recipe.Need("land").Wrong($"the ground covers the bridge {station.Distance:F0} m after the line");
        Sky = recipe.Need("sky");
        Planting = new Planting(Course, Land);
        Planting.Follow(recipe.Need("scenery"));
        foreach (var part in recipe.Parts)
            if (part.Kind is not ("course" or "style" or "jump" or "boost" or "items" or "event" or "land" or "sky" or "scenery"))
                throw part.Wrong($"a track has no <{part.Kind}>");
        recipe.Done();
        if (WayRules.Faults(Ways()) is [var fault, ..]) throw recipe.Wrong(fault);
    }

    /// <summary>One way round the lap, or more where it forks: up to the fork, left, right, and on.</summary>
    public Waypoint[][] Ways()
    {
        var stations = Course.Stations.Where((_, i) => i % StationsPerWaypoint == 0).ToArray();
        var ways = new List<Waypoint[]>();
        int from = 0;
        foreach (var (first, last) in Forks())
        {
            short next = (short)(ways.Count + 1);
            ways.Add(Way(stations[from..first], stations[first], 0, [next, (short)(next + 1)], from == 0 ? [] : [(short)(ways.Count - 2), (short)(ways.Count - 1)]));
            foreach (int side in (int[])[-1, 1]) ways.Add(Way(stations[first..last], stations[last], side, [(short)(next + 2)], [(short)(next - 1)]));
            from = last;
        }
        ways.Add(Way(stations[from..], stations[0], 0, [], from == 0 ? [] : [(short)(ways.Count - 2), (short)(ways.Count - 1)]));
        return [.. ways];
    }

    /// <summary>The waypoints, of all round the lap, at which the road parts and joins again.</summary>
    IEnumerable<(int First, int Last)> Forks()
    {
        int n = Course.Stations.Length / StationsPerWaypoint, first = -1;
        for (int i = 0; i < n; i++)
        {
            bool parted = Course.Stations[i * StationsPerWaypoint].Branch > 0;
            if (parted && first < 0) first = i;
            if (parted || first < 0) continue;
            yield return (first, i);
            first = -1;
        }
    }

    /// <param name="side">−1 and 1 lead left and right round an island.</param>
    static Waypoint[] Way(Station[] stations, Station after, int side, short[] next, short[] previous)
    {
        Vector3 Middle(Station s) => s.At(side * s.Branch);
        int n = stations.Length;
        var lengths = stations.Select((s, i) => Vector3.Distance(Middle(s), Middle(i + 1 < n ? stations[i + 1] : after))).ToArray();
        float left = lengths.Sum();
        var way = new Waypoint[n];
        for (int i = 0; i < n; i++)
        {
            var station = stations[i];
            // Before the island begins, the whole road is there to drive on.
            float inner = station.Branch - (station.Island > 0 ? station.Island : -station.Half), outer = station.Half - station.Branch;
            byte leans = station.Stretch is { Lean: > 0 } ? (byte)1 : (byte)0;
            way[i] = new Waypoint
            {
                Position = Middle(station), Forward = side == 0 ? station.Forward : Vector3.Normalize(Middle(i + 1 < n ? stations[i + 1] : after) - Middle(station)),
                Left = station.Right * -(side > 0 ? inner : outer), Right = station.Right * (side < 0 ? inner : outer),
                Length = lengths[i], LengthToWayEnd = left, LerpSpeed = MathF.Abs(station.Bend) > Tight ? CalmLook : 0,
                Slope = MathF.Asin(station.Forward.Y) * Maths.Degrees, IsCurve = MathF.Abs(station.Bend) > Curve,
                // Where the road leans far, down is where it is, and cars cling to it.
                GravityMode = leans, Kind = leans, Type = station.Paved || station.Stretch is { Fork: true } ? Waypoint.Paved : (byte)0,
                NextWays = i == n - 1 ? next : [], PreviousWays = i == 0 ? previous : [],
            };
            left -= lengths[i];
        }
        return way;
    }

    /// <summary>Way and index of a waypoint that is counted all round the lap; at a fork, of the left one.</summary>
    (short Way, short Index) PlaceOf(int waypoint)
    {
        int way = 0;
        foreach (var (first, last) in Forks())
        {
            if (waypoint < first) break;
            if (waypoint < last) return ((short)(way + 1), (short)(waypoint - first));
            way += 3;
        }
        int begins = Forks().Take(way / 3).Select(fork => fork.Last).LastOrDefault();
        return ((short)way, (short)(waypoint - begins));
    }

    public IEnumerable<Station> Grid() => GridPlaces.Select(place =>
    {
        var station = Course.AtDistance(place.Ahead);
        return station with { Position = station.At(place.Side) };
    });

    IEnumerable<ItemPlace> PlaceItems(IEnumerable<Recipe> rows)
    {
        int index = 0;
        foreach (var row in rows)
        {
            var station = Course.AtDistance(row.Number("at"));
            int count = row.Count("count", 5);
            float spread = row.Number("spread", 3.2f), side = row.Number("side", 0), fresh = row.Number("fresh", 5);
            var angles = Maths.ToAngles(Maths.LookAlong(station.Forward, station.Up));
            for (int i = 0; i < count; i++)
            {
                float off = side + (i - (count - 1) / 2f) * spread;
                if (MathF.Abs(off) > Course.Asphalt) throw row.Wrong($"item {i + 1} would lie {MathF.Abs(off) - Course.Asphalt:F1} m beside the asphalt");
                yield return new ItemPlace((short)row.Count("item", 1), station.At(off), angles, index++, fresh);
            }
            row.Done();
        }
    }

    /// <summary>Balloons for every lap, fireworks for the first to come home.</summary>
    IEnumerable<TrackEvent> UsualEvents()
    {
        const int afterLine = 1, beforeLine = 18;
        yield return new(TrackEventType.Animation, 0, afterLine, Balloons);
        var last = PlaceOf(Course.Stations.Length / StationsPerWaypoint - beforeLine);
        yield return new(TrackEventType.LastLap, last.Way, last.Index, $"{Name}/{Fireworks}");
    }

    TrackEvent ReadEvent(Recipe recipe)
    {
        var type = recipe.Choice("does", TrackEventType.Animation);
        int index = (int)(recipe.Number("at") / Course.Length * (Course.Stations.Length / StationsPerWaypoint));
        if (index < 0 || index >= Course.Stations.Length / StationsPerWaypoint) throw recipe.Wrong($"at=\"{recipe.Number("at")}\": the lap is {Course.Length:F0} m long");
        var place = PlaceOf(index);
        var found = new TrackEvent(type, place.Way, place.Index, recipe.Text("names", ""));
        recipe.Done();
        return found;
    }

    public SceneryFile Scenery()
    {
        var scenery = new SceneryFile();
        scenery.Chunks.AddRange(new RoadMesh(Course, Style).BuildLooks());
        scenery.Chunks.AddRange(Land.BuildMeshes().Select(mesh => new SceneryChunk(mesh)));
        scenery.Props.AddRange(Planting.Props);
        return scenery;
    }

    public void Write(string target)
    {
        string At(string path) => Path.Combine(target, path);
        Stream Create(string path)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(At(path))!);
            return File.Create(At(path));
        }

        Scenery().Write(At($"Meshes/Tracks/{Name}.scene"));
        var road = new RoadShape(Course);
        MeshFile.Write(At($"Meshes/Tracks/{Name}/Road.mesh"), road.BuildGround());
        MeshFile.Write(At($"Meshes/Tracks/{Name}/Wall.mesh"), road.BuildWalls(Jumps));
        if (road.BuildIslands() is { } islands) MeshFile.Write(At($"Meshes/Tracks/{Name}/Islands.mesh"), islands);
        for (int i = 0; i < Jumps.Length; i++)
        {
            MeshFile.Write(At($"Meshes/Tracks/{Name}/Jump{i + 1}.mesh"), Jumps[i].BuildLooks(Style));
            MeshFile.Write(At($"Meshes/Tracks/{Name}/Ramp{i + 1}.mesh"), Jumps[i].BuildGround());
        }
        for (int i = 0; i < Boosts.Length; i++) MeshFile.Write(At($"Meshes/Tracks/{Name}/Boost{i + 1}.mesh"), Boosts[i].Build(Course));

        using (var file = Create($"Way/{Name}")) WayFile.Write(file, Ways());
        using (var file = Create($"Item/{Name}")) ItemFile.Write(file, [.. Items]);
        using (var file = Create($"Stage/way_point_event_{Name}.qv")) EventFile.Write(file, [.. Events]);
        TrackTemplate.Write(this, At("Templates/Environment"));
    }
}
