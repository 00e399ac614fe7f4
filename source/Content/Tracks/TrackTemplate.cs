/*
 * Turns a Track into two XML documents: the scene with its road, walls, boards, decorations and
 * cameras, and the start grid. Write is the way in: Scene and Grid build their trees in memory,
 * and Write saves them. Scene hands each kind of node to a method of its own, and these share
 * small builders: Node for a named node, Part for a component and its attributes, Pose and Text
 * for places and numbers. No state is kept between calls. Meshes are only named here, by track and
 * number, so the names must agree with the meshes that exist.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Xml.Linq;

namespace Overdrift.Content;

/// <summary>The node trees that the game builds a track from: "Environment/NAME" and its start grid, "Environment/Position/NAME".</summary>
static class TrackTemplate
{
    /// <summary>
    /// Files of the same name are overwritten. Both get the track's name and differ only by folder.
    /// </summary>
    public static void Write(Track track, string folder)
    {
        // This makes the outer folder too if it is missing. Save makes no folders, so it has to
        // come first.
        Directory.CreateDirectory(Path.Combine(folder, "Position"));
        Scene(track).Save(Path.Combine(folder, $"{track.Name}.xml"));
        Grid(track).Save(Path.Combine(folder, "Position", $"{track.Name}.xml"));
    }

    /// <summary>
    /// Jumps and boosts are numbered from 1 in the order of their lists, and the number goes into
    /// both node and mesh names: the second jump becomes "Jump2" and asks for "Ramp2" and "Jump2".
    /// </summary>
    static XElement Scene(Track track)
    {
        string meshes = $"Tracks/{track.Name}";
        // XElement skips null content and unpacks sequences. So the islands can be null when no
        // station has one, and the start lamps can be a whole sequence, one node for each gantry.
        return new XElement("node", new XAttribute("name", track.Name),
            Part("RaceMusic", ("piece", track.Music)),
            Sky(track.Sky),
            Node("Scenery", null, Part("Scenery", ("source", meshes))),
            Node("Road", "Road", Part("MeshCollider", ("mesh", $"{meshes}/Road"), ("isGround", "true")),
                Part("Verge", ("asphalt", Text(track.Course.Asphalt)), ("kerbWidth", Text(Course.Kerb)), ("kind", track.Style.Ground.ToString()))),
            Node("Wall", "Wall", Part("MeshCollider", ("mesh", $"{meshes}/Wall"))),
            track.Course.Stations.Any(station => station.Island > 0) ? Node("Islands", "Wall", Part("MeshCollider", ("mesh", $"{meshes}/Islands"))) : null,
            Node("SceneItem", null,
                Node("JumpBoard", null, track.Jumps.Select((jump, i) => Jump(track, jump, i + 1))),
                Node("AccBoard", null, track.Boosts.Select((boost, i) => Boost(track, boost, i + 1)))),
            Node("Anim", null, track.Planting.TurningThings.Select(Turning).Concat(track.Planting.CirclingThings.Select(Circling)).Append(Balloons(track))),
            Fireworks(track),
            track.Planting.Props.Where(prop => prop.Model == "Prop/Gantry").SelectMany(prop => prop.Places).Select(StartLamps),
            Node("Heard", null, Heard(track).Select((thing, i) => Heard(thing.At, thing.What, i + 1))),
            // Cameras take the "MainCamera" over; the sky's is only there for its field of view.
            Node("MainCamera", null, new XElement("curve"), Node("Camera", null, Part("Camera", ("fieldOfView", "45")),
                Node("SkyCam", null, Part("Camera", ("enabled", "false"))))));
    }

    /// <summary>What a driver hears himself pass: stands full of people, whatever spans the road, and tunnels, piece by piece.</summary>
    static IEnumerable<(Vector3 At, XElement What)> Heard(Track track)
    {
        // Inside a tunnel, one station in so many gets a sound of its own.
        const int piece = 3;
        foreach (var prop in track.Planting.Props)
        {
            string? part = prop.Model switch { "Prop/Grandstand" or "Prop/NightGrandstand" => "Crowd", "Prop/Gantry" or "Prop/Footbridge" or "Prop/RockArch" => "Roof", _ => null };
            if (part == null) continue;
            foreach (var place in prop.Places) yield return (place.Position, Part(part));
        }
        var stations = track.Course.Stations;
        // A tunnel is heard in two ways: its end stations give a plain "Roof", and each station
        // whose index divides by three gives one marked as tunnel. For a tunnel over stations 10
        // to 16 these are 10 and 16, then 12 and 15. An end station whose index divides by three
        // gives both.
        for (int i = 0; i < stations.Length; i++)
        {
            if (stations[i].Stretch is not { Tunnel: true }) continue;
            bool mouth = stations[i - 1].Stretch is not { Tunnel: true } || stations[i + 1].Stretch is not { Tunnel: true };
            if (mouth) yield return (stations[i].Position, Part("Roof"));
            if (i % piece == 0) yield return (stations[i].Position, Part("Roof", ("isTunnel", "true")));
        }
    }

    /// <summary>
    /// The name comes from the component and a number that runs on over all kinds, such as "Crowd1"
    /// and then "Roof2", so no two nodes share one.
    /// </summary>
    static XElement Heard(Vector3 at, XElement what, int number)
    {
        var node = Node($"{what.Name}{number}", null, what);
        node.Add(new XAttribute("position", Text(at)));
        return node;
    }

    /// <summary>Every word is a property of the sky's component, with its own check.</summary>
    static XElement Sky(Recipe recipe)
    {
        var element = new XElement("Sky");
        foreach (string name in recipe.Names)
        {
            // Case is ignored in the search, but the attribute below keeps the spelling of the
            // recipe.
            var property = typeof(Sky).GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)
                ?? throw recipe.Wrong($"the sky has no {name}");
            string text = recipe.Text(name);
            // The converted value is thrown away; the call only proves that the text can be read
            // as the property's type. A bad value thus stops the writing with the recipe's own
            // error, which names the word and its text.
            try { TemplateReader.Convert(property.PropertyType, text); }
            catch (Exception e) when (e is FormatException or ArgumentException) { throw recipe.Wrong($"{name}=\"{text}\": {e.Message}"); }
            element.Add(new XAttribute(name, text));
        }
        return element;
    }

    /// <summary>
    /// The board stands where the jump starts. Its trigger box is on the outer node, while the
    /// solid ramp and the visible mesh are on the inner one, which has a layer of its own.
    /// </summary>
    static XElement Jump(Track track, JumpRamp jump, int number)
    {
        string meshes = $"Tracks/{track.Name}";
        var (centre, size) = jump.Trigger;
        return Board($"Jump{number}", jump.Boosts ? "JumpBoardAcc" : "JumpBoardNormal", track.Course.AtDistance(jump.Start), centre, size,
            Node("Ramp", "JumpBoard",
                Part("JumpBoard", ("_gravityRate", Text(jump.GravityRate))),
                Part("MeshCollider", ("mesh", $"{meshes}/Ramp{number}"), ("isGround", "true")),
                Part("MeshView", ("mesh", $"{meshes}/Jump{number}"))));
    }

    static XElement Boost(Track track, BoostPad boost, int number)
    {
        // Only the position moves sideways by the pad's offset; the directions stay those of the
        // road, so the pad lies along it.
        var place = track.Course.AtDistance(boost.At);
        return Board($"Boost{number}", boost.Tag, place with { Position = place.At(boost.Side) }, BoostPad.TriggerCentre, BoostPad.TriggerSize,
            Part("MeshView", ("mesh", $"Tracks/{track.Name}/Boost{number}"), ("castsShadow", "false")));
    }

    static XElement Board(string name, string tag, Station place, Vector3 centre, Vector3 size, XElement looks)
    {
        // The box is a trigger, and the tag tells one board from another, since the layer is
        // "AccBoard" for jumps and boosts alike.
        var board = Node(name, "AccBoard", Part("BoxCollider", ("isTrigger", "true"), ("centre", Text(centre)), ("size", Text(size))), looks);
        // Attributes may be added after child elements, and the array from Pose is unpacked into
        // two of them.
        board.Add(new XAttribute("tag", tag), Pose(place));
        return board;
    }

    /// <summary>
    /// The thing stands at its yaw, and one looping state turns it from zero to its degrees about
    /// the upright axis in the given seconds.
    /// </summary>
    static XElement Turning(Planting.Turning thing, int index)
    {
        var node = Node($"{thing.Prop.Name}{index + 1}", null,
            Part("MeshView", ("mesh", thing.Prop.Path)),
            new XElement("Animator", new XAttribute("first", "Turn"), State("Turn", thing.Seconds, true, Move("turn", "0 0 0", Text(thing.Degrees)))));
        node.Add(new XAttribute("position", Text(thing.At)), new XAttribute("angles", Text(new Vector3(0, thing.Yaw, 0))), new XAttribute("scale", Text(thing.Size)));
        return node;
    }

    /// <summary>
    /// Two nested nodes: the outer one marks the middle, the inner one carries the mesh at a
    /// distance along the outer one's z axis. The index counts circling things alone, so the first
    /// is "Around1" however many turning things come before it.
    /// </summary>
    static XElement Circling(Planting.Circling thing, int index)
    {
        var flyer = Node(thing.Prop.Name, null, Part("MeshView", ("mesh", thing.Prop.Path), ("tint", $"{Text(thing.Tint)} 1")), Part("Rotate", ("speed", Text(thing.Speed))));
        flyer.Add(new XAttribute("position", Text(new Vector3(0, 0, thing.Away))));
        var middle = Node($"Around{index + 1}", null, flyer);
        middle.Add(new XAttribute("position", Text(thing.Around)));
        return middle;
    }

    /// <summary>Let go behind the stands whenever the player comes by.</summary>
    static XElement Balloons(Track track)
    {
        // The "Hidden" state has no length and equal ends, which keeps the balloons 30 below their
        // place. "Scene" then lifts them from 6 below to 95 above in 14 seconds.
        const string below = "0 -30 0";
        var place = track.Course.AtDistance(70);
        var node = Node(Track.Balloons, null,
            Part("MeshView", ("mesh", "Prop/PartyBalloons")),
            new XElement("Animator", new XAttribute("first", "Hidden"),
                State("Hidden", 0, false, Move("offset", below, below)),
                State("Scene", 14, false, Move("offset", "0 -6 0", "14 95 40"), Move("turn", "0 0 0", "0 140 0"))));
        // The distance is counted from the road's edge: with a half width of 8 they stand 32 from
        // its middle.
        node.Add(new XAttribute("position", Text(place.At(track.Course.HalfWidth + 24))));
        return node;
    }

    /// <summary>Over the finish, hidden until the first car comes to its end.</summary>
    static XElement Fireworks(Track track)
    {
        string[] colors = ["FFD24A", "FF4D8D", "4DE0FF", "8CFF6A", "FF7A3C", "B08CFF"];
        var bursts = colors.Select((color, i) =>
        {
            // Six bursts stand 16 apart, from 20 to 100 along the course.
            var place = track.Course.AtDistance(20 + i * 16);
            // Each burst starts 0.37 seconds after the one before; the last waits 1.85, just less
            // than the duration of 1.9, so they go off in turn. The three colours run from white
            // to the burst's own and then to the same one with zero alpha.
            var burst = Node($"{i + 1}", null, Part("Particles", ("rate", "0"), ("burst", "60"), ("duration", "1.9"), ("repeats", "true"), ("delay", Text(i * 0.37f)), ("max", "130"),
                ("life", "1 1.7"), ("size", "0.8 0.7 0.2"), ("shape", "Streak"), ("light", "5"), ("color", $"#FFFFFFFF #{color}FF #{color}00"),
                ("outward", "21"), ("area", "0.6 0.6 0.6"), ("drag", "1.7"), ("gravity", "7"), ("stretch", "0.14")));
            // Sides alternate, and the remainder mixes the heights: 24, 29, 34, 26, 31, 36.
            burst.Add(new XAttribute("position", Text(place.At(i % 2 == 0 ? -17 : 17, 24 + i * 5 % 13))));
            return burst;
        });
        var node = Node(Track.Fireworks, null, bursts);
        node.Add(new XAttribute("active", "false"));
        return node;
    }

    /// <summary>
    /// The lamps take over the gantry's place and rotation unchanged, so their mesh has to be
    /// modelled around the gantry's own origin.
    /// </summary>
    static XElement StartLamps(Placement gantry)
    {
        var node = Node("StartLamps", null, Part("MeshView", ("mesh", "Prop/StartLamps"), ("castsShadow", "false")), Part("StartLamps"));
        node.Add(new XAttribute("position", Text(gantry.Position)), new XAttribute("angles", Text(Maths.ToAngles(gantry.Rotation))));
        return node;
    }

    /// <summary>
    /// The loop attribute is left out for a state that plays once, rather than written as false.
    /// </summary>
    static XElement State(string name, float seconds, bool loops, params XElement[] moves)
    {
        var state = new XElement("state", new XAttribute("name", name), new XAttribute("length", Text(seconds)), moves);
        if (loops) state.Add(new XAttribute("loop", "true"));
        return state;
    }

    static XElement Move(string property, string from, string to) =>
        new("move", new XAttribute("property", property), new XAttribute("from", from), new XAttribute("to", to));

    static XElement Grid(Track track) => Node(track.Name, null, track.Grid().Select((place, i) =>
    {
        // Grid places are named by bare numbers from 1, in the order that the track gives them.
        var point = Node((i + 1).ToString(CultureInfo.InvariantCulture), null);
        // Raised by one unit along the world's y axis, not along the road's own up, so on a banked
        // road the point doesn't shift sideways.
        point.Add(Pose(place with { Position = place.Position + Vector3.UnitY }));
        return point;
    }));

    /// <summary>
    /// The angles come from the station's forward and up together, so slope and banking of the road
    /// are kept.
    /// </summary>
    static XAttribute[] Pose(Station place) =>
    [
        new("position", Text(place.Position)),
        new("angles", Text(Maths.ToAngles(Maths.LookAlong(place.Forward, place.Up)))),
    ];

    static XElement Node(string name, string? layer, params IEnumerable<object> content)
    {
        var node = new XElement("node", new XAttribute("name", name));
        if (layer != null) node.Add(new XAttribute("layer", layer));
        // Add unpacks sequences within the content and skips nulls, which is why callers can mix
        // single elements, queries and null.
        node.Add(content);
        return node;
    }

    static XElement Part(string component, params (string Name, string Value)[] values) =>
        new(component, values.Select(v => new XAttribute(v.Name, v.Value)));

    /// <summary>
    /// The invariant culture keeps the decimal point on a machine that writes commas. At most five
    /// decimals stay, so 0.5 gives "0.5", 45 gives "45" and 0.000001 gives "0".
    /// </summary>
    static string Text(float value) => value.ToString("0.#####", CultureInfo.InvariantCulture);
    static string Text(Vector3 value) => $"{Text(value.X)} {Text(value.Y)} {Text(value.Z)}";
}
