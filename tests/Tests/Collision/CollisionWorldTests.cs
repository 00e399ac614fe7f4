/*
 * Drives box-shaped cars through the collision world against walls, trigger pads and one another.
 * On every step a Driver asks the BodyMover on its node to move, and the Diary beside the box
 * writes down the touches that are reported. The tests run the loop for a number of steps and then
 * compare those lines, the last normal and the place of the car.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class CollisionWorldTests : Fresh
{
    sealed class Diary : Component, ICollisionListener
    {
        public readonly List<string> Lines = [];
        public Vector3 Normal;

        public void OnContact(in Contact contact, Touch touch)
        {
            Lines.Add($"{touch} {contact.Other.Node.Name}");
            Normal = contact.Normal;
        }

        public void OnTrigger(Collider other, Touch touch) => Lines.Add($"{touch} trigger {other.Node.Name}");
        public string Take() { string text = string.Join(", ", Lines); Lines.Clear(); return text; }
    }

    sealed class Driver : Component
    {
        public Vector3 Speed;
        public override void OnStep() => Node.Get<BodyMover>()!.Move(Speed * Clock.StepTime);
    }

    static (Driver Driver, Diary Diary) Car(string name, Vector3 place, Vector3 speed)
    {
        var root = new Node(name + "Root") { Layer = Layers.Number("Car"), Position = place };
        root.Add<BodyMover>();
        // The box and the diary sit on this child and the mover on the root, so touches carry the
        // plain name and not the one ending in Root. Raised by half its height, the box stands on
        // the level of the root.
        var body = new Node(name, root) { LocalPosition = new(0, 0.6f, 0) };
        body.Add(new BoxCollider { Size = new(2.3f, 1.2f, 4.4f) });
        var diary = body.Add<Diary>();
        return (root.Add(new Driver { Speed = speed }), diary);
    }

    static Node Wall(string name, float x, string layer = "Wall", bool ground = false)
    {
        var node = new Node(name) { Layer = Layers.Number(layer), Position = new(x, 0, 0) };
        var corners = new List<Vector3>();
        for (int z = -100; z < 100; z += 10)
        {
            Vector3 a = new(0, -2, z), b = new(0, -2, z + 10), up = new(0, 5, 0);
            corners.AddRange([a, b, a + up, a + up, b, b + up]);
        }
        // No two triangles share a vertex, so the indices simply count up.
        var mesh = new Mesh([.. corners.Select(c => new Vertex { Position = c })], [.. Enumerable.Range(0, corners.Count)]);
        node.Add(new MeshCollider { Mesh = mesh, IsGround = ground });
        return node;
    }

    /// <summary>
    /// The loop counts frames, so the time of the steps is turned into frames and rounded up. The
    /// tests therefore allow ranges instead of exact places.
    /// </summary>
    static void Steps(int count) => Loop.Run((int)MathF.Ceiling(count * Clock.StepTime / Clock.FrameTime));

    [Fact]
    public void A_car_on_a_wall_begins_once_stays_and_ends_once_with_the_normal_towards_it()
    {
        Wall("Wall", 3);
        var (driver, diary) = Car("Car", default, new(20, 0, 0));
        Steps(20);
        Assert.Equal("Begin Wall", diary.Lines[0]);
        Assert.All(diary.Lines.Skip(1), line => Assert.Equal("Stay Wall", line));
        // Without this the check on the Stay lines would also pass on an empty list.
        Assert.True(diary.Lines.Count > 5);
        Assert.Equal(-Vector3.UnitX, diary.Normal);
        // The mover halts 1 short of the wall at 3. The box reaches 1.15 to the side, so it still
        // overlaps the wall and the touch stays.
        Assert.InRange(driver.Node.Position.X, 1.99f, 2.001f);

        diary.Lines.Clear();
        driver.Speed = new(-20, 0, 0);
        Steps(10);
        Assert.Equal("End Wall", diary.Lines[^1]);
        Assert.Single(diary.Lines, line => line == "End Wall");
    }

    [Fact]
    public void Two_cars_push_each_other_apart_and_a_stunned_one_is_driven_through()
    {
        var (left, leftDiary) = Car("Left", new(-4, 0, 0), new(10, 0, 0));
        var (_, rightDiary) = Car("Right", default, default);
        Steps(30);
        Assert.Equal("Begin Right", leftDiary.Lines[0]);
        Assert.Equal("Begin Left", rightDiary.Lines[0]);
        Assert.Equal(-leftDiary.Normal, rightDiary.Normal);
        // A normal points towards the car that receives it, here back to the left.
        Assert.True(leftDiary.Normal.X < -0.99f);

        left.Node.SetLayer(Layers.Number("NoPhysics"));
        Steps(60);
        Assert.Equal("End Right", leftDiary.Lines[^1]);
        Assert.True(left.Node.Position.X > 4);
    }

    [Fact]
    public void A_trigger_is_entered_and_left_and_a_vanished_one_counts_as_left()
    {
        Node Pad(string name, float z)
        {
            var pad = new Node(name) { Layer = Layers.Number("AccBoard"), Position = new(0, 0, z) };
            pad.Add(new BoxCollider { Size = new(4, 2, 4), IsTrigger = true });
            return pad;
        }
        Pad("First", 10);
        var second = Pad("Second", 30);
        var (driver, diary) = Car("Car", default, new(0, 0, 40));
        Steps(25);
        Assert.Equal("Begin trigger First", diary.Lines[0]);
        Assert.Equal("End trigger First", diary.Lines[^1]);
        diary.Lines.Clear();
        while (diary.Lines.Count == 0) Steps(1);
        // The pad begins at 30 - 2 = 28 and the car reaches 2.2 ahead of its middle, so they meet
        // at about 25.8.
        Assert.InRange(driver.Node.Position.Z, 25, 27);
        second.Destroy();
        // The car stands still inside the pad, so only the pad's disappearance can end the touch.
        driver.Speed = default;
        Steps(3);
        Assert.Equal("End trigger Second", diary.Lines[^1]);
    }

    [Fact]
    public void Rays_ask_only_the_masked_layers_and_ground_stops_no_car()
    {
        Wall("Road", 5, "Road", ground: true);
        var far = Wall("Wall", 9);
        Assert.True(CollisionWorld.Ray(new(0, 0.1f, 0), Vector3.UnitX, 50, Layers.Mask("Wall"), out var hit));
        Assert.Equal((far, 9f, -Vector3.UnitX), (hit.Node, hit.Distance, hit.Normal));
        Assert.False(CollisionWorld.Ray(new(0, 0.1f, 0), Vector3.UnitX, 8, Layers.Mask("Wall"), out _));

        var (driver, _) = Car("Car", default, new(50, 0, 0));
        Steps(20);
        // The car has passed the ground at 5 and is held 1 short of the wall at 9.
        Assert.InRange(driver.Node.Position.X, 7.99f, 8.001f);
        far.Active = false;
        Steps(20);
        Assert.True(driver.Node.Position.X > 10);
    }

    [Fact]
    public void Steps_allocate_nothing()
    {
        Wall("Left", -9);
        Wall("Right", 9);
        // The cars start from -7 to 5.5, every other one driving the opposite way, so they run
        // into each other and into the walls.
        for (int i = 0; i < 6; i++) Car("Car" + i, new(i * 2.5f - 7, 0, i), new(i % 2 == 0 ? 6 : -6, 0, 0.5f));
        // A diary builds a string for each touch, which would be counted as garbage of the step.
        foreach (var diary in Scenes.FindAll<Diary>()) diary.Enabled = false;
        // Run first, so that what is only allocated at the start is not measured.
        Steps(200);
        Assert.Equal(0, Garbage.Of(() => Steps(100)));
    }
}
