/*
 * Compiles each shipped track into a temporary folder and checks the result: rays are cast against
 * road and walls, props are measured against the waypoints, and the nodes, items and meshes that
 * races need are looked up. The constructor points Assets and DataFiles at the temporary folder,
 * Build compiles and loads one track, and Dispose puts the static state back, so each test works
 * on its own output. A last test plants mistakes in a small track and reads the compiler's fault.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Overdrift.Content;

namespace Overdrift.Tests;

/// <summary>Every track that ships, compiled and driven along with rays.</summary>
public class TrackTests : Fresh
{
    public static readonly string Folder = Path.GetFullPath(FindTracks());
    readonly string target = Directory.CreateTempSubdirectory("tracks").FullName;
    /// <summary>
    /// Field initialisers run before the constructor's body, so this still holds the folder from
    /// before the test, and usual the reader.
    /// </summary>
    readonly string before = Assets.Folder;
    readonly Func<string, byte[]?> usual = DataFiles.Read;

    static string FindTracks([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../content/Tracks");

    /// <summary>
    /// Sorted, because the order in which directories are listed isn't guaranteed. LapTests takes
    /// its cases from here too.
    /// </summary>
    public static TheoryData<string> Names => [.. Directory.GetDirectories(Folder).Select(folder => Path.GetFileName(folder)!).Order()];

    public TrackTests()
    {
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        Assets.Folder = target;
        // Clear comes after the change of folder, so assets loaded from the old one aren't used in
        // this test. Dispose does the same on the way back.
        Assets.Clear();
        DataFiles.Read = Assets.Read;
    }

    public override void Dispose()
    {
        DataFiles.Read = usual;
        Assets.Folder = before;
        Assets.Clear();
        Directory.Delete(target, true);
        base.Dispose();
    }

    (Node Scene, List<WP[]> Ways) Build(string name)
    {
        TrackCompiler.WriteProps(target);
        Assert.True(TrackCompiler.Compile(Path.Combine(Folder, name), target, fault => Assert.Fail(fault)));
        // Creating the scene also puts its colliders in place, so tests that drop the returned
        // node still need it for their rays.
        return (Assets.Create($"Environment/{name}")!, WPHelper.loadWay($"Way/{name}")!);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Cars_feel_the_road_everywhere_and_walls_without_a_gap(string name)
    {
        var (_, ways) = Build(name);
        int road = Layers.Mask("Road", "JumpBoard"), wall = Layers.Mask("Wall");
        foreach (var (here, next, where) in Steps(ways))
            for (float along = 0; along < 1; along += 0.13f)
            {
                // The length of _right is the road's width on that side, so the blend is
                // normalised to serve as a direction. There are 8 samples, from 0 to 0.91 of the
                // way to the next waypoint.
                Vector3 middle = here._position + (next._position - here._position) * along, right = Vector3.Normalize(here._right + (next._right - here._right) * along);
                // The narrower end counts, with 0.5 m left out on the left and 0.3 m on the right.
                // With 13 m on both sides the rays go from -12.5 to 11.3, 1.7 m apart.
                for (float side = 0.5f - MathF.Min(here._left.Length(), next._left.Length()); side < MathF.Min(here._right.Length(), next._right.Length()) - 0.3f; side += 1.7f)
                {
                    var place = middle + right * side;
                    Assert.True(CollisionWorld.Ray(place + Vector3.UnitY * 3, -Vector3.UnitY, 100, road, out var hit), $"{name}: no road at {where}, {side:F1} m aside");
                    // Ramps rise above the line between the waypoints, so on them a hit is enough.
                    if (hit.Node.Name != "Ramp") Assert.InRange(hit.Point.Y - place.Y, -0.25f, 0.25f);
                }
                // One ray runs below the road's level, so a wall that ends at the surface is found
                // too.
                foreach (float height in (float[])[-1, 0.2f, 2])
                    foreach (int side in (int[])[-1, 1])
                    {
                        Assert.True(CollisionWorld.Ray(middle + Vector3.UnitY * height, right * side, 45, wall, out var hit), $"{name}: a gap in the wall at {where}");
                        // The wall should stand where the widths of both ends blend: from 13 m to
                        // 15 m, at 0.26 of the way, that is 13.52 m.
                        float from = (side < 0 ? here._left : here._right).Length(), half = from + ((side < 0 ? next._left : next._right).Length() - from) * along;
                        Assert.InRange(hit.Distance, half - 0.4f, half + 0.4f);
                        Assert.True(Vector3.Dot(hit.Normal, right * side) < -0.9f);
                    }
            }
    }

    /// <summary>From each waypoint to the next. Where an island begins, its wall takes the other side's place: these are left out.</summary>
    static IEnumerable<(WP Here, WP Next, string Where)> Steps(List<WP[]> ways) =>
        from way in Enumerable.Range(0, ways.Count)
        from i in Enumerable.Range(0, ways[way].Length)
        let here = ways[way][i]
        let next = i + 1 < ways[way].Length ? ways[way][i + 1] : ways[here._nextWay?[0] ?? 0][0]
        where MathF.Max(MathF.Abs(next._left.Length() - here._left.Length()), MathF.Abs(next._right.Length() - here._right.Length())) <= 4
        select (here, next, $"waypoint {i} of way {way}");

    [Theory]
    [MemberData(nameof(Names))]
    public void Nothing_stands_in_a_drivers_way(string name)
    {
        // Props may lie lower than 0.6 m or hang higher than 3.2 m above the road, and the strip
        // of 1.5 m beside each wall is free for them.
        const float lowest = 0.6f, highest = 3.2f, besideWall = 1.5f;
        var (_, ways) = Build(name);
        foreach (var prop in Assets.Load<SceneryFile>($"Tracks/{name}")!.Props)
        {
            var mesh = Assets.Load<Mesh>(prop.Model)!;
            foreach (var place in prop.Places)
            {
                float reach = (mesh.Max - mesh.Min).Length() * place.Scale.X + 30;
                var near = ways.SelectMany(way => way).Where(here => Vector3.Distance(here._position, place.Position) < reach).ToArray();
                if (near.Length == 0) continue;
                foreach (var point in Edges(mesh).Select(p => place.Position + Vector3.Transform(p * place.Scale, place.Rotation)))
                    foreach (var here in near)
                    {
                        var from = point - here._position;
                        float along = Vector3.Dot(from, here._forward), side = Vector3.Dot(from, Vector3.Normalize(here._right));
                        // With 13 m to both walls, points from -11.5 to 11.5 m aside are judged,
                        // and only those between this waypoint and its end at _length.
                        if (along < 0 || along > here._length || side > here._right.Length() - besideWall || side < besideWall - here._left.Length()) continue;
                        float height = Vector3.Dot(from, here._up);
                        Assert.False(height is > lowest and < highest, $"{prop.Model} reaches {height:F1} m above the road at {here._position:F0}, {side:F0} m aside");
                    }
            }
        }
    }

    /// <summary>Points on all edges of a mesh, a metre or less apart.</summary>
    static IEnumerable<Vector3> Edges(Mesh mesh) =>
        from corner in Enumerable.Range(0, mesh.Indices.Length)
        let a = mesh.Vertices[mesh.Indices[corner]].Position
        let b = mesh.Vertices[mesh.Indices[corner % 3 == 2 ? corner - 2 : corner + 1]].Position
        let pieces = MathF.Ceiling(Vector3.Distance(a, b))
        from i in Enumerable.Range(0, (int)pieces)
        select a + (b - a) * (i / pieces);

    [Theory]
    [MemberData(nameof(Names))]
    public void Races_find_what_they_look_for(string name)
    {
        var (scene, ways) = Build(name);
        Assert.NotNull(scene.Find("MainCamera/Camera")?.Get<Camera>());
        Assert.NotNull(scene.Find("MainCamera/Camera/SkyCam")?.Get<Camera>());
        Assert.NotNull(scene.Find("Anim"));
        Assert.NotEmpty(scene.Find("SceneItem/AccBoard")!.Children);
        Assert.All(scene.Find("SceneItem/AccBoard")!.Children, board => Assert.Contains(board.Tag, (string[])["acclv1", "acclv2", "acclv3"]));
        foreach (var board in scene.Find("SceneItem/JumpBoard")!.Children)
        {
            Assert.Contains(board.Tag, (string[])["JumpBoardNormal", "JumpBoardAcc"]);
            Assert.True(board.GetBelow<IItemJumpBoard>()!.getGravityRate() > 0);
            // Cars fly when they have left the trigger, still on the ramp, and the ground then drops by 0.4 m or more.
            var trigger = board.Get<BoxCollider>()!;
            float end = trigger.Centre.Z + trigger.Size.Z / 2;
            // The ramp's edge has to lie between these two places, 3.5 m and 3.9 m past the
            // trigger's end, so the second ray finds the ground more than 0.4 m deeper.
            Assert.True(RoadBelow(board, end + 3.5f) - RoadBelow(board, end + 3.9f) > 0.4f);
        }

        var grid = Assets.Create($"Environment/Position/{name}")!;
        var line = ways[0][0];
        for (int i = 1; i <= 6; i++)
        {
            var place = grid.Find($"{i}")!;
            // The start places lie 5 to 60 m past the first waypoint, measured along its forward
            // direction, and face within about 8 degrees of it.
            Assert.InRange(Vector3.Dot(place.Position - line._position, line._forward), 5, 60);
            Assert.True(Vector3.Dot(place.Forward, line._forward) > 0.99f);
        }

        using var items = File.OpenRead(Path.Combine(target, "Item", name));
        var reader = new QVReader();
        reader.init(items);
        Assert.True(reader.RecordCount >= 15);
        for (int i = 0; i < reader.RecordCount; i++)
        {
            var item = ItemData.create(reader);
            Assert.Equal((1, i), (item._itemID, item._item_index));
            // The ray runs from 1 m above the item to 1 m below, so the item has to be that close
            // to the road.
            Assert.True(CollisionWorld.Ray(item._pos + Vector3.UnitY, -Vector3.UnitY, 2, Layers.Mask("Road"), out _));
        }
    }

    static float RoadBelow(Node board, float ahead)
    {
        // The place is given in the board's own space, 4 m up and ahead along its Z axis, and the
        // result is a world height.
        Assert.True(CollisionWorld.Ray(board.ToWorld(new(0, 4, ahead)), -Vector3.UnitY, 20, Layers.Mask("Road", "JumpBoard"), out var hit));
        return hit.Point.Y;
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Everything_shows_its_outside_and_stays_within_the_budget(string name)
    {
        const int trianglesInView = 40000;
        Build(name);
        var scenery = Assets.Load<SceneryFile>($"Tracks/{name}")!;
        // Chunks without a Far mesh have their near one checked twice. The first vertex of each
        // bad mesh goes into the failure, to show where on the track it lies.
        Assert.Equal([], scenery.Chunks.SelectMany(chunk => (Mesh[])[chunk.Mesh, chunk.Far ?? chunk.Mesh]).Where(mesh => InsideOut(mesh) > 0).Select(mesh => mesh.Vertices[0].Position));
        foreach (var prop in scenery.Props) Assert.Equal((prop.Model, 0), (prop.Model, InsideOut(Assets.Load<Mesh>(prop.Model)!)));
        Assert.True(scenery.Chunks.Max(c => c.Mesh.Indices.Length) / 3 < trianglesInView / 10);
    }

    /// <summary>Triangles whose corners run the other way round than their normals say, or have none: in mirrors these are black holes.</summary>
    static int InsideOut(Mesh mesh)
    {
        int wrong = 0;
        foreach (var t in mesh.Indices.Chunk(3))
        {
            Vertex a = mesh.Vertices[t[0]], b = mesh.Vertices[t[1]], c = mesh.Vertices[t[2]];
            // The order of the corners gives this vector its direction, and its length is twice
            // the triangle's area.
            var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            var normals = Vertex.UnpackNormal(a.Normal) + Vertex.UnpackNormal(b.Normal) + Vertex.UnpackNormal(c.Normal);
            bool isBlack = t.Any(corner => Vertex.UnpackNormal(mesh.Vertices[corner].Normal).LengthSquared() < 0.5f);
            // && binds first: a triangle with a missing normal counts in any case, the others only
            // if they have an area, as a zero vector can't be normalised. The -0.2 leaves room for
            // smooth normals that lean away from the face.
            if (isBlack || face.LengthSquared() > 1e-8f && Vector3.Dot(Vector3.Normalize(face), normals) < -0.2f) wrong++;
        }
        return wrong;
    }

    [Theory]
    [InlineData("radius=\"60\"", "radius=\"400\"", "m too close for their radii")]
    [InlineData("radius=\"60\"", "radius=\"sixty\"", "track.xml:3: radius=\"sixty\": a number expected")]
    [InlineData("height=\"3\"", "heigth=\"3\"", "track.xml:3: <corner> needs height=\"…\"")]
    [InlineData("Palm", "Plam", "track.xml:13: there is no prop \"Plam\"")]
    [InlineData("half=\"13\"", "half=\"8\"", "drivers need 12 m")]
    [InlineData("at=\"300 0\"", "at=\"-300 300\"", "7.5 m above are needed")]
    [InlineData("count=\"3\"", "count=\"3\" tints=\"FFFFFF 1FFFFFFFF\"", "tints=\"1FFFFFFFF\": a colour like 6FB53C expected")]
    [InlineData("count=\"3\"", "count=\"3\" afloat=\"true\"", "afloat=\"true\": yes or no expected")]
    [InlineData("<style />", "<style /><stretch />", "a track has no <stretch>")]
    [InlineData("at=\"300\"", "at=\"20\"", "cars fly straight on")]
    public void A_mistake_is_told_with_its_line(string right, string wrong, string told)
    {
        const string sound = """
            <track>
              <course half="13">
                <corner at="0 0" radius="60" height="3" />
                <corner at="0 700" radius="60" height="3" />
                <corner at="300 700" radius="60" height="3" />
                <corner at="300 0" radius="60" height="3" />
              </course>
              <style />
              <jump at="300" />
              <sky />
              <land><colors /></land>
              <scenery>
                <scatter prop="Palm" count="3" />
              </scenery>
            </track>
            """;
        string folder = Directory.CreateDirectory(Path.Combine(target, "Test")).FullName, file = Path.Combine(folder, "track.xml");
        File.WriteAllText(file, sound);
        // Compiled unspoiled first, so that a later fault can only come from the planted mistake.
        Assert.True(TrackCompiler.Compile(folder, target, fault => Assert.Fail(fault)));
        int at = sound.IndexOf(right, StringComparison.Ordinal);
        File.WriteAllText(file, sound[..at] + wrong + sound[(at + right.Length)..]);
        var log = new List<string>();
        Assert.False(TrackCompiler.Compile(folder, target, log.Add));
        // Single also fails on a second fault, so one mistake may not set off others.
        Assert.Contains(told, Assert.Single(log));
    }
}
