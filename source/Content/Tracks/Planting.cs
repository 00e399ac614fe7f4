using System.Numerics;

namespace Overdrift.Content;

/// <summary>Puts props where the track's recipe wants them: scattered over the land, in rows along the road, or at one place.</summary>
sealed class Planting(Course course, Land land)
{
    const float SkirtStart = 0.4f, SkirtEnd = RoadMesh.SkirtWidth;
    const int TriesForOne = 40;
    /// <summary>Things in a row may stand closer to others than those that are scattered, but not in them: share of their radius, and the most in metres.</summary>
    const float RowShare = 0.6f, RowRoom = 1;
    /// <summary>Things this near to the wall stand on the road's edge, on bridges too.</summary>
    const float Ledge = 2;
    /// <summary>Metres beyond the road's edge where bridges and gantries stand, and the room that their pillars want.</summary>
    const float FootOff = 3, FootRoom = 2;
    /// <summary>Metres of height over three metres each way; on steeper ground things would hang in the air.</summary>
    const float SteepestGround = 3;

    /// <summary>Nobody plants to the centimetre: metres along the row and away from the road, and shares of a plant's size.</summary>
    const float Loose = 4, Aside = 2.5f, Smallest = 0.82f, Largest = 1.14f;
    /// <summary>Metres between the gaps that open a view, and their share of the row.</summary>
    const float GapEvery = 55, Gaps = 0.24f;

    /// <summary>Nothing stands before the boards that count down to a bend.</summary>
    const float BoardRoom = 3.5f;

    enum Side { Left, Right, Both, Alternate, Outside, Inside }

    readonly List<(Vector2 At, float Radius)> taken = [.. RoadMarkings.CountdownFeet(course).Select(foot => (new Vector2(foot.X, foot.Z), BoardRoom))];
    readonly Dictionary<Prop, List<Placement>> places = [];

    /// <summary>Things that turn for ever; they need nodes of their own.</summary>
    public List<Turning> TurningThings { get; } = [];

    public sealed record Turning(Prop Prop, Vector3 At, float Yaw, Vector3 Degrees, float Seconds, float Size);

    /// <summary>Things that circle a place for ever.</summary>
    public List<Circling> CirclingThings { get; } = [];

    /// <param name="Speed">Degrees a second.</param>
    public sealed record Circling(Prop Prop, Vector3 Around, float Away, float Speed, Vector3 Tint);

    public IEnumerable<SceneryProp> Props => places.SelectMany(p => Levels(p.Key, [.. p.Value]));

    static IEnumerable<SceneryProp> Levels(Prop prop, Placement[] places)
    {
        float near = prop.Close == null ? 0 : Prop.CloseTo;
        if (prop.Close != null) yield return new(prop.ClosePath, places, prop.Sways, near);
        yield return new(prop.Path, places, prop.Sways, prop.Far == null ? prop.Range : prop.FarFrom, near);
        if (prop.Far != null) yield return new(prop.FarPath, places, false, prop.Range, prop.FarFrom);
    }

    public void Follow(Recipe recipe)
    {
        // What has a fixed place comes first, so that nothing grows through it.
        foreach (string kind in (string[])["place", "spot", "row", "group", "scatter"])
            foreach (var part in recipe.All(kind))
            {
                switch (kind)
                {
                    case "place": Place(part); break;
                    case "spot": Spot(part); break;
                    case "row": Row(part); break;
                    case "group": Group(part); break;
                    default: Scatter(part); break;
                }
                part.Done();
            }
        foreach (var part in recipe.Parts)
            if (part.Kind is not ("place" or "spot" or "row" or "group" or "scatter")) throw part.Wrong($"scenery has no <{part.Kind}>; it takes place, spot, row, group, scatter");
        recipe.Done();
    }

    /// <summary>Solid ground at a place, with the road's grassy flanks.</summary>
    float Ground(float x, float z)
    {
        var (distance, road) = land.Road(x, z);
        float flank = distance - course.HalfWidth, height = land.SeenHeight(x, z);
        return flank is > 0 and < SkirtEnd ? MathF.Max(height, road - RoadMesh.SkirtDrop * Math.Max(0, (flank - SkirtStart) / (SkirtEnd - SkirtStart))) : height;
    }

    void Add(Prop prop, Vector3 at, Quaternion rotation, float size, uint tint)
    {
        if (!places.TryGetValue(prop, out var list)) places[prop] = list = [];
        list.Add(new Placement(at, rotation, new(size), tint));
        taken.Add((new(at.X, at.Z), prop.Radius * size));
    }

    bool IsFree(Vector2 at, float radius)
    {
        foreach (var (other, reach) in taken)
            if (Vector2.DistanceSquared(at, other) < (radius + reach) * (radius + reach)) return false;
        return IsBesideRoads(at, radius);
    }

    bool IsBesideRoads(Vector2 at, float radius)
    {
        foreach (ref readonly var station in course.Stations.AsSpan())
        {
            float wall = station.Half + radius + (station.Stretch is { Tunnel: true } ? RoadMesh.HillWidth : 1);
            if (Vector2.DistanceSquared(at, new(station.Position.X, station.Position.Z)) < wall * wall) return false;
        }
        return true;
    }

    /// <summary>Colours to choose from: the prop's own with a little variety when none are given.</summary>
    static Func<int, uint> Tints(Recipe recipe, Random random)
    {
        uint[] tints = Array.ConvertAll(recipe.Colors("tints"), color => new Paint(color).Shaded(1));
        if (tints.Length == 0)
            return _ => Vertex.PackColor(0.86f + 0.14f * random.NextSingle(), 0.88f + 0.12f * random.NextSingle(), 0.8f + 0.2f * random.NextSingle());
        return i => tints[i < 0 ? random.Next(tints.Length) : i % tints.Length];
    }

    static Random RandomFor(Recipe recipe, Prop prop) => new(recipe.Count("seed", 1) * 7919 + prop.Name.Sum(c => c));

    /// <summary>One thing beside the road, or over it with off="0"; its front faces the road and turns towards the drivers with facing.</summary>
    void Place(Recipe recipe)
    {
        var prop = PropCatalog.Find(recipe, "prop");
        var tint = Tints(recipe, RandomFor(recipe, prop));
        float at = recipe.Number("at"), off = recipe.Number("off");
        AtRoad(prop, at, off, recipe.Number("facing", 0), recipe.Number("size", 1), recipe.Number("lift", 0), tint(0));
        if (off == 0) KeepFeetFree(course.AtDistance(at));
    }

    /// <summary>What spans the road stands on both its sides: nothing grows through its pillars.</summary>
    void KeepFeetFree(in Station station)
    {
        foreach (int side in (int[])[-1, 1])
        {
            var foot = station.At(side * (course.HalfWidth + FootOff));
            taken.Add((new(foot.X, foot.Z), FootRoom));
        }
    }

    void AtRoad(Prop prop, float at, float off, float facing, float size, float lift, uint tint)
    {
        var station = course.AtDistance(at);
        var right = Vector3.Normalize(station.Right with { Y = 0 });
        var ahead = Vector3.Normalize(station.Forward with { Y = 0 });
        var (sin, cos) = MathF.SinCos(facing / Maths.Degrees);
        var back = off == 0 ? ahead : right * MathF.Sign(off) * cos + ahead * sin;
        var place = station.At(off == 0 ? 0 : course.Across(station, off));
        var rotation = Maths.LookAlong(back, Vector3.UnitY);
        if (MathF.Abs(off) > course.HalfWidth + Ledge && !station.OnBridge)
        {
            place.Y = Ground(place.X, place.Z);
            if (prop.Lies) rotation = Slope(new(place.X, place.Z), prop.Radius * size) * rotation;
        }
        Add(prop, place + Vector3.UnitY * lift, rotation, size, tint);
    }

    /// <summary>One thing anywhere, by x and z.</summary>
    void Spot(Recipe recipe)
    {
        var prop = PropCatalog.Find(recipe, "prop");
        var at = recipe.Pair("at");
        float turn = recipe.Number("turn", 0), size = recipe.Number("size", 1);
        bool afloat = recipe.Says("afloat");
        var place = new Vector3(at.X, (afloat ? land.Water : Ground(at.X, at.Y)) + recipe.Number("lift", 0), at.Y);
        var rotation = Maths.FromAngles(0, turn, 0);
        Add(prop, place, rotation, size, Tints(recipe, RandomFor(recipe, prop))(0));
        foreach (var wheel in recipe.All("turning"))
        {
            var offset = new Vector3(0, wheel.Number("lift", 0), wheel.Number("back", 0)) * size;
            TurningThings.Add(new(PropCatalog.Find(wheel, "prop"), place + Vector3.Transform(offset, rotation), turn, new Vector3(0, 0, 360), wheel.Number("seconds", 30), size));
            wheel.Done();
        }
        foreach (var flyer in recipe.All("circling"))
        {
            CirclingThings.Add(new(PropCatalog.Find(flyer, "prop"), place + Vector3.UnitY * flyer.Number("lift", 0), flyer.Number("away"), flyer.Number("speed", 10), flyer.Color("tint", 0xFFFFFF)));
            flyer.Done();
        }
    }

    /// <summary>The same thing again and again along the road.</summary>
    void Row(Recipe recipe)
    {
        string[] names = recipe.Text("prop").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var props = names.Select(name => PropCatalog.Named(recipe, name)).ToArray();
        float every = recipe.Number("every"), off = recipe.Number("off", course.HalfWidth + 1.3f), facing = recipe.Number("facing", 0);
        float from = recipe.Number("from", 0), to = recipe.Number("to", course.Length), size = recipe.Number("size", 1), lift = recipe.Number("lift", 0);
        var side = recipe.Choice("side", Side.Both);
        var random = RandomFor(recipe, props[0]);
        var tint = Tints(recipe, random);
        if (every < 1) throw recipe.Wrong("every must be 1 or more");
        int count = 0;
        for (float at = from; at < to; at += every, count++)
        {
            var station = course.AtDistance(at);
            int outside = station.Bend > 0 ? -1 : 1;
            foreach (int s in side switch
            {
                Side.Left => (int[])[-1], Side.Right => [1], Side.Both => [-1, 1], Side.Outside => [outside], Side.Inside => [-outside], _ => [count % 2 * 2 - 1],
            })
            {
                if (station.OnBridge && off > course.HalfWidth + Ledge) continue;
                // The outside of tight bends belongs to their arrow signs.
                if (s == outside && MathF.Abs(station.Bend) > RoadMesh.SignBend && off < course.HalfWidth + 4) continue;
                // Both sides show the same things, but never at once.
                int turn = s > 0 ? count : count + (props.Length + 1) / 2;
                var prop = props[turn % props.Length];
                float there = at, away = off, high = size;
                if (prop.Grows)
                {
                    there += (random.NextSingle() - 0.5f) * Loose;
                    away += random.NextSingle() * Aside;
                    high *= Noise.Mix(Smallest, Largest, random.NextSingle());
                    if (Noise.Smooth(at / GapEvery, s * 3 + off) < Gaps) continue;
                }
                var here = course.AtDistance(there);
                var place = here.At(course.Across(here, s * away));
                // The road may come by here a second time.
                float reach = MathF.Min(prop.Radius * high, (away - course.HalfWidth - 1) * 0.85f);
                // What hangs over the road asks for no ground.
                if (off == 0 || IsFree(new(place.X, place.Z), MathF.Min(prop.Radius * high * RowShare, RowRoom)) && IsBesideRoads(new(place.X, place.Z), reach)) AtRoad(prop, there, s * away, facing, high, lift, tint(turn));
            }
        }
    }

    /// <summary>From level to how the ground lies.</summary>
    Quaternion Slope(Vector2 at, float reach)
    {
        float x = (Ground(at.X + reach, at.Y) - Ground(at.X - reach, at.Y)) / (2 * reach), z = (Ground(at.X, at.Y + reach) - Ground(at.X, at.Y - reach)) / (2 * reach);
        var up = Vector3.Normalize(new(-x, 1, -z));
        return Quaternion.Normalize(new(Vector3.Cross(Vector3.UnitY, up), 1 + up.Y));
    }

    /// <summary>A village, a grove: many of a kind round one place.</summary>
    void Group(Recipe recipe)
    {
        var at = recipe.Pair("at");
        float radius = recipe.Number("radius");
        Fill(recipe, random =>
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            return at + new Vector2(cos, sin) * radius * MathF.Sqrt(random.NextSingle());
        });
    }

    /// <summary>All round the course, denser near the road.</summary>
    void Scatter(Recipe recipe)
    {
        float from = recipe.Number("from", course.HalfWidth + 2), to = recipe.Number("to", 110);
        Fill(recipe, random =>
        {
            var station = course[random.Next(course.Stations.Length)];
            float share = random.NextSingle(), off = from + (to - from) * share * share * share;
            var place = station.At(random.Next(2) == 0 ? -off : off);
            return new(place.X, place.Z);
        });
    }

    void Fill(Recipe recipe, Func<Random, Vector2> choose)
    {
        var prop = PropCatalog.Find(recipe, "prop");
        var random = RandomFor(recipe, prop);
        int count = recipe.Count("count");
        float clump = recipe.Number("clump", 0), above = recipe.Number("above", land.HasWater ? land.Water + 0.6f : -100), below = recipe.Number("below", 10000);
        bool afloat = recipe.Says("afloat"), square = recipe.Says("square");
        var sizes = recipe.Pair("size", new(0.9f, 1.4f));
        // Woods keep away from every road, for they are rough, and cling to slopes: there their lower trees stand deeper.
        float apart = recipe.Number("apart", 0), steepest = recipe.Number("steep", SteepestGround);
        var tint = Tints(recipe, random);
        for (int tries = 0; count > 0 && tries < count * TriesForOne + 2000; tries++)
        {
            var at = choose(random);
            float size = Noise.Mix(sizes.X, sizes.Y, random.NextSingle()), turn = random.NextSingle() * 360;
            if (clump > 0 && Noise.Smooth(at.X * 0.03f + prop.Name.Length, at.Y * 0.03f) < clump) continue;
            if (!IsFree(at, prop.Radius * size) || apart > 0 && !IsBesideRoads(at, apart)) continue;
            float ground = Ground(at.X, at.Y);
            if (afloat ? ground > land.Water - 2 : ground < above || ground > below) continue;
            // Both ways: above a cliff the ground is level on one side only.
            float Rise(float x, float z) => MathF.Max(MathF.Abs(Ground(at.X + x, at.Y + z) - ground), MathF.Abs(Ground(at.X - x, at.Y - z) - ground));
            float steep = afloat ? 0 : Rise(3, 0) + Rise(0, 3);
            if (steep > steepest) continue;
            if (square) turn = MathF.Round(turn / 90) * 90 + 12;
            var rotation = Maths.FromAngles(0, turn, 0);
            if (prop.Lies) rotation = Slope(at, prop.Radius * size) * rotation;
            Add(prop, new(at.X, afloat ? land.Water : ground - (steepest > SteepestGround && !prop.Lies ? steep * 0.5f : 0), at.Y), rotation, size, tint(-1));
            count--;
        }
    }
}
