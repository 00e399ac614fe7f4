using System.Numerics;

namespace Overdrift.Content;

/// <summary>A track read from its description, with everything that follows from it.</summary>
sealed class Track
{
    /// <summary>Waypoints lie two stations apart: some 8 m.</summary>
    const int StationsPerWaypoint = 2;
    /// <summary>Computer drivers start to drift where the road bends more than this.</summary>
    const float Curve = 1f / 95;
    /// <summary>Metres after the finish line, so that the start counts no lap, and beside the middle; the first place stands at the back.</summary>
    public static readonly (float Ahead, float Side)[] GridPlaces = [(14, -3.4f), (21, 3.4f), (28, -3.4f), (35, 3.4f), (42, -3.4f), (49, 3.4f)];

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

    public Track(string name, Recipe recipe)
    {
        Name = name;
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

    public Waypoint[][] Ways()
    {
        var stations = Course.Stations.Where((_, i) => i % StationsPerWaypoint == 0).ToArray();
        int n = stations.Length;
        var lengths = stations.Select((s, i) => Vector3.Distance(s.Position, stations[(i + 1) % n].Position)).ToArray();
        float left = lengths.Sum();
        var way = new Waypoint[n];
        for (int i = 0; i < n; i++)
        {
            var station = stations[i];
            way[i] = new Waypoint
            {
                Position = station.Position, Forward = station.Forward, Left = station.Right * -Course.HalfWidth, Right = station.Right * Course.HalfWidth,
                Length = lengths[i], LengthToWayEnd = left, Slope = MathF.Asin(station.Forward.Y) * Maths.Degrees, IsCurve = MathF.Abs(station.Bend) > Curve,
            };
            left -= lengths[i];
        }
        return [way];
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
        yield return new(TrackEventType.LastLap, 0, (short)(Course.Stations.Length / StationsPerWaypoint - beforeLine), $"{Name}/{Fireworks}");
    }

    TrackEvent ReadEvent(Recipe recipe)
    {
        var type = recipe.Choice("does", TrackEventType.Animation);
        int index = (int)(recipe.Number("at") / Course.Length * (Course.Stations.Length / StationsPerWaypoint));
        if (index < 0 || index >= Course.Stations.Length / StationsPerWaypoint) throw recipe.Wrong($"at=\"{recipe.Number("at")}\": the lap is {Course.Length:F0} m long");
        var found = new TrackEvent(type, 0, (short)index, recipe.Text("names", ""));
        recipe.Done();
        return found;
    }

    public SceneryFile Scenery()
    {
        var scenery = new SceneryFile();
        scenery.Chunks.AddRange(new RoadMesh(Course, Style).BuildLooks());
        scenery.Chunks.AddRange(Land.BuildMeshes());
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
        var road = new RoadMesh(Course, Style);
        MeshFile.Write(At($"Meshes/Tracks/{Name}/Road.mesh"), road.BuildGround());
        MeshFile.Write(At($"Meshes/Tracks/{Name}/Wall.mesh"), road.BuildWalls(Jumps));
        for (int i = 0; i < Jumps.Length; i++)
        {
            MeshFile.Write(At($"Meshes/Tracks/{Name}/Jump{i + 1}.mesh"), Jumps[i].BuildLooks());
            MeshFile.Write(At($"Meshes/Tracks/{Name}/Ramp{i + 1}.mesh"), Jumps[i].BuildGround());
        }
        for (int i = 0; i < Boosts.Length; i++) MeshFile.Write(At($"Meshes/Tracks/{Name}/Boost{i + 1}.mesh"), Boosts[i].Build(Course));

        using (var file = Create($"Way/{Name}")) WayFile.Write(file, Ways());
        using (var file = Create($"Item/{Name}")) ItemFile.Write(file, [.. Items]);
        using (var file = Create($"Stage/way_point_event_{Name}.qv")) EventFile.Write(file, [.. Events]);
        TrackTemplate.Write(this, At("Templates/Environment"));
    }
}
