/*
 * Checks the models, sounds and detail levels of cars against the loaded game data. Three tests
 * build cars or cockpits from the player car table and measure their meshes, two of them for each
 * car in it. The other two stand on small scenes made by hand: five rivals before a camera, and
 * three way points with a verge beside them. Geometry is judged from the driver's eye, which is
 * taken as the origin of the cockpit.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>What a race shows and sounds of each car beyond its driving.</summary>
public class CarShowTests : LoadedGame
{
    /// <summary>
    /// Adds up the driver's parts at one level of detail, three indices to a triangle. A part that
    /// lacks the level fails here instead of counting as zero.
    /// </summary>
    static int Triangles(Node driver, string level) => driver.Children.Sum(part => part.Need(level)!.Get<MeshView>()!.Mesh!.Indices.Length / 3);

    [Fact]
    public void Somebody_sits_in_every_car_that_races_and_each_has_an_engine()
    {
        foreach (var car in Tables._mountDao._playerls.Values)
        {
            var info = Rules._mountBiz.carInfo(car)!._carModInfo;
            var driver = SeatedDriver.Enter(CarHelper.createCarForRace(info, car._prefab)!, 3);
            Assert.NotNull(driver);
            Assert.InRange(Triangles(driver, "race"), 150, 300);
            Assert.InRange(Triangles(driver, "far"), 20, 90);
            // The garage car carries a driver too, but switched off.
            Assert.False(CarHelper.createCarForCarage(info, car._prefab)!.FindDeep("Driver")!.Active);
            var engine = EngineCharacter.Of(RaceCareer.Current.OwnCar(car._mountID));
            // Names from both sets of recordings, and the gear shift where the engine has gears.
            // Each name has to be an existing file; the second argument of Assert.True shows which
            // one is missing.
            var sounds = engine.Recordings().Concat(engine.Recordings("coast_")).Select(recording => recording.Sound).ToList();
            if (engine.HasGears) sounds.Add($"shift_{engine.Sounds}");
            Assert.All(sounds, sound => Assert.True(Assets.Exists($"Sounds/{sound}.ogg"), sound));
        }
    }

    [Fact]
    public void From_inside_every_car_has_a_bonnet_of_its_own_that_leaves_the_road_in_sight()
    {
        const float roadInSight = -0.08f;
        const int triangles = 7800;
        var bonnets = new HashSet<Mesh>();
        foreach (var car in Tables._mountDao._playerls.Values)
        {
            var inside = PrefabPool.Instance.getObject($"Car/Cockpit/{car._prefab}")!;
            var bonnet = inside.Need("Bonnet")!.Get<MeshView>()!.Mesh!;
            // Add returns false for a mesh that is in the set already, so two cars with one bonnet
            // between them fail under the second one's name.
            Assert.True(bonnets.Add(bonnet), car._prefab);
            // Height over distance is the slope at which the eye sees a corner, and the highest
            // one hides the most road. A corner 0.2 below the eye and 2 metres ahead gives -0.1
            // and passes; 0.1 below gives -0.05 and fails.
            Assert.True(bonnet.Vertices.Max(corner => corner.Position.Y / corner.Position.Z) < roadInSight, car._prefab);
            Assert.InRange(inside.GetAll<MeshView>().Sum(view => view.Mesh!.Indices.Length / 3), 1, triangles);
        }
    }

    [Fact]
    public void However_far_one_steers_neither_wheel_nor_hands_cover_a_figure_in_the_dial()
    {
        var cabin = PrefabPool.Instance.getObject($"Car/Cockpit/{Tables._mountDao._playerls.Values.First()._prefab}")!;
        var wheel = cabin.Need("Column/Wheel")!;
        // The corners of the dial's figures as points in the picture. Triangles share corners, so
        // Distinct spares repeated checks.
        var figures = Seen(cabin.Need("Gauge/Speed")!).Concat(Seen(cabin.Need("Gauge/Gear")!)).Concat(Seen(cabin.Need("Gauge/Nitro")!)).Distinct().ToList();
        for (float turned = -Cockpit.Furthest; turned <= Cockpit.Furthest; turned += 5)
        {
            wheel.LocalAngles = new(0, 0, turned);
            foreach (var corners in Seen(wheel).Chunk(3)) Assert.DoesNotContain(figures, figure => Covers(corners, figure));
        }

        // Triangle after triangle, as it stands in the driver's picture.
        static IEnumerable<Vector2> Seen(Node part) =>
            from view in part.GetAll<MeshView>()
            from corner in view.Mesh!.Indices
            let place = view.Node.ToWorld(view.Mesh!.Vertices[corner].Position)
            select new Vector2(place.X, place.Y) / place.Z;

        // A point lies inside if it is on the same side of the three edges. Comparing the sides
        // with one another lets triangles of either winding count. For (0,0), (1,0), (0,1) the
        // point (0.2, 0.2) is left of each edge; (1, 1) is left of the first but not of the
        // second, so it is outside.
        static bool Covers(Vector2[] corners, Vector2 point)
        {
            bool Left(int from, int to) => Vector2.Cross(corners[to] - corners[from], point - corners[from]) > 0;
            return Left(0, 1) == Left(1, 2) && Left(1, 2) == Left(2, 0);
        }
    }

    [Fact]
    public void Only_the_two_nearest_rivals_in_the_picture_are_drawn_as_finely_as_the_own_car()
    {
        // Metres along Z from the camera; -9 stands behind it and is out of the picture until it
        // is moved to 3, where it takes the place of the rival at 8.
        float[] ahead = [-9, 20, 4, 8, 60];
        var scene = new Node("scene");
        scene.Add(new Camera { Depth = float.MaxValue });
        var rivals = Array.ConvertAll(ahead, far =>
        {
            var rival = CarHelper.createCarForRace(new() { _carShell = "EMBRA", _carWheel = "star" }, "EMBRA")!;
            rival.SetParent(scene);
            rival.Position = new(2, 0, far);
            return rival;
        });
        Assert.Equal([4, 8], Fine());
        rivals[0].Position = new(2, 0, 3);
        Assert.Equal([3, 4], Fine());
        scene.Destroy();

        IEnumerable<float> Fine()
        {
            // The detail is chosen while frames run, so a moved rival needs some before its meshes
            // are read.
            Loop.Run(2);
            // A rival counts as fine if none of its meshes is coarser. Sorting makes the result
            // independent of the order in which they were created.
            return rivals.Where(rival => rival.GetAll<MeshView>().TrueForAll(view => view.Detail == 1)).Select(rival => rival.Position.Z).Order();
        }
    }

    /// <summary>Metres from the middle line, on a straight and in a bend that has kerbs.</summary>
    [Theory]
    [InlineData(0, 0, Ground.Road), InlineData(-7, 0, Ground.Road), InlineData(7.6f, 0, Ground.Verge), InlineData(-10, 0, Ground.Verge)]
    [InlineData(7, 0.2f, Ground.Road), InlineData(7.6f, 0.2f, Ground.Kerb), InlineData(-7.6f, 0.2f, Ground.Kerb), InlineData(10, 0.2f, Ground.Verge)]
    public void Wheels_know_what_they_stand_on(float side, float bend, Ground ground)
    {
        WP At(float z, float turn) => new() { _position = new(0, 0, z), _forward = new(MathF.Sin(turn), 0, MathF.Cos(turn)), _right = Vector3.UnitX * 12.4f, _left = Vector3.UnitX * -12.4f, _length = 8 };
        WP[] way = [At(0, 0), At(8, bend), At(16, bend * 2)];
        WP.linkWay(way);
        // The asphalt ends at 7.2 and a kerb would reach to 8.35. So 7.6 is kerb in the bend but
        // verge on the straight, which has none, and 10 is verge in both.
        Assert.Equal(ground, new Verge { Asphalt = 7.2f, KerbWidth = 1.15f }.Under(new(side, 0, 3), way[0]));
    }
}
