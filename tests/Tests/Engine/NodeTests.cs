/*
 * Covers the tree of nodes and what hangs on it: poses, search, callbacks, routines, scenes and
 * templates. Most tests build a few nodes, let Loop.Run pass a number of frames and compare what
 * was recorded. Probe is the recorder: it lists its callbacks in the order in which they come and
 * can run an action within two of them. Nodes made without a parent belong to the current scene,
 * where Scenes.Find reaches them.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Overdrift.Tests;

public class NodeTests : Fresh
{
    /// <summary>
    /// Notes a callback before it runs the test's action, so the call is on the list even if the
    /// action throws. Size is there for templates to set.
    /// </summary>
    sealed class Probe : Component
    {
        public readonly List<string> Calls = [];
        public Action? InFrame, AtEnd;
        public float Size { get; set; }
        public override void OnStart() => Calls.Add("start");
        public override void OnShown() => Calls.Add("shown");
        public override void OnHidden() => Calls.Add("hidden");
        public override void OnDestroyed() { Calls.Add("destroyed"); AtEnd?.Invoke(); }
        public override void OnFrame() { Calls.Add("frame"); InFrame?.Invoke(); }
        public override void OnStep() => Calls.Add("step");
    }

    [Fact]
    public void World_poses_follow_parents_and_agree_with_the_drawn_matrix()
    {
        var car = new Node("car") { LocalPosition = new(10, 0, 5), LocalAngles = new(0, 90, 0), LocalScale = new(2) };
        // Scaled by 2 the place is (2, 0, 6), turned it is (6, 0, -2), and the car's (10, 0, 5)
        // makes it (16, 0, 3).
        var wheel = new Node("wheel", car) { LocalPosition = new(1, 0, 3) };
        // Turned right by 90°, forward is x.
        Assert.Equal(0, Vector3.Distance(new(16, 0, 3), wheel.Position), 4);
        Assert.Equal(0, Vector3.Distance(wheel.Matrix.Translation, wheel.Position), 4);
        // By default a change of parent keeps the world pose and recalculates the local one.
        wheel.SetParent(null);
        Assert.Equal(0, Vector3.Distance(new(16, 0, 3), wheel.Position), 4);
        Assert.Equal(0, Vector3.Distance(Vector3.UnitX, wheel.Forward), 4);
        car.LocalPosition = default;
        // Here the local values are kept instead. With the car unturned at the origin and still
        // scaled by 2, world 4 then becomes local 2.
        wheel.SetParent(car, keepWorldPose: false);
        car.LocalAngles = default;
        wheel.Position = new(4, 4, 4);
        Assert.Equal(0, Vector3.Distance(new(2, 2, 2), wheel.LocalPosition), 4);
    }

    [Theory]
    [InlineData(20, 130, 0)]
    [InlineData(340, 10, 45)]
    [InlineData(90, 30, 0)]
    public void Angles_survive_the_way_through_a_rotation(float pitch, float yaw, float roll)
    {
        var there = Maths.FromAngles(pitch, yaw, roll);
        var back = Maths.FromAngles(Maths.ToAngles(there));
        // A quaternion and its negative are the same rotation, hence the absolute value. The
        // angles themselves are not compared, because at a pitch of 90 different yaws and rolls
        // give one rotation.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(there, back)), 4);
        var forward = Vector3.Transform(Vector3.UnitZ, there);
        // 340 is the same as -20 and looks up, so it is left out.
        if (pitch is > 0 and < 180) Assert.True(forward.Y < 0, "positive pitch looks down");
    }

    [Fact]
    public void Finds_by_path_and_by_name_inactive_ones_too()
    {
        var root = new Node("UIRoot2D");
        var first = new Node("First", root);
        var early = new Node("Text", new Node("Bg", first));
        _ = new Node("Text", root);
        early.Active = false;
        Assert.Same(early, Scenes.Find("UIRoot2D/First/Bg/Text"));
        // The search goes down through First before it comes to the Text that lies directly under
        // the root, so the deeper node is found.
        Assert.Same(early, root.FindDeep("Text"));
        // A path goes from child to child, and this Text is a child of Bg.
        Assert.Null(root.Find("First/Text"));
        Assert.Equal("UIRoot2D/First/Bg/Text", early.Path);
    }

    [Fact]
    public void Callbacks_come_in_order_and_stop_with_the_node()
    {
        var above = new Node("above");
        var node = new Node("probe", above);
        var probe = node.Add<Probe>();
        Loop.Run(2);
        above.Active = false;
        Loop.Run(3);
        above.Active = true;
        node.Destroy();
        Loop.Run(1);
        // Two frames, 0.033 s, hold one step of 0.02 s, which comes before the second frame's
        // call. Switching the parent off and on brings hidden and shown again but no second start.
        Assert.Equal(["shown", "start", "frame", "step", "frame", "hidden", "shown", "hidden", "destroyed"], probe.Calls);
        Assert.False(node.IsAlive());
    }

    [Fact]
    public void A_removed_component_hides_and_ends_once_and_its_node_goes_on()
    {
        var node = new Node("node");
        var probe = node.Add<Probe>();
        node.Remove(probe);
        Loop.Run(1);
        // Shown comes as soon as the component is added, while start waits for a frame that this
        // one does not live to see.
        Assert.Equal(["shown", "hidden", "destroyed"], probe.Calls);
        Assert.True(node.IsAlive() && node.Components.Count == 0);
    }

    [Fact]
    public void A_fault_in_one_callback_stops_no_other()
    {
        // The fault is expected in the log, headed by the path of its node, while the loop goes on
        // to the other node; Strict is off for that.
        Log.Strict = false;
        string? logged = null;
        void Listen(Log.Level level, string text, string trace) => logged = text;
        Log.Written += Listen;
        new Node("bad", new Node("top")).Add<Probe>().InFrame = () => throw new InvalidOperationException("broken");
        var good = new Node("good").Add<Probe>();
        Loop.Run(1);
        Log.Written -= Listen;
        Assert.Contains("frame", good.Calls);
        Assert.StartsWith("top/bad", logged);
    }

    [Fact]
    public void Sixty_frames_hold_fifty_steps_and_none_while_time_stands()
    {
        Loop.Run(60);
        // Steps are a fiftieth of a second apart, frames a sixtieth. A scale of 0 halts both the
        // steps and Clock.Now, though frames still run.
        Assert.Equal(50, Clock.StepCount);
        Clock.Scale = 0;
        Loop.Run(60);
        Assert.Equal(50, Clock.StepCount);
        Assert.Equal(1, Clock.Now, 4);
    }

    [Fact]
    public void Routines_wait_in_game_time_and_die_with_their_owner()
    {
        var owner = new Node("owner").Add<Probe>();
        var log = new List<string>();
        IEnumerator<object?> Work()
        {
            log.Add("at once");
            yield return null;
            log.Add("next frame");
            yield return Wait.Seconds(0.5f);
            log.Add("later");
            yield return Wait.EndOfFrame;
            log.Add("drawn");
            yield return Wait.Seconds(1);
            log.Add("never");
        }
        // Runs the routine up to its first yield before it returns.
        owner.StartRoutine(Work());
        Assert.Equal(["at once"], log);
        Loop.Run(2);
        Clock.Scale = 0;
        Loop.Run(100);
        Assert.Equal(["at once", "next frame"], log);
        Clock.Scale = 1;
        // 40 frames are 0.67 s: enough for the wait of 0.5 s, but not for the full second after
        // it, so the owner dies while its routine is waiting.
        Loop.Run(40);
        owner.Node.Destroy();
        Loop.Run(100);
        Assert.Equal(["at once", "next frame", "later", "drawn"], log);
    }

    [Fact]
    public void A_scene_is_left_after_one_frame_with_all_but_what_is_kept()
    {
        var old = new Node("old");
        var kept = new Node("kept");
        kept.Keep();
        Scenes.Define(4, () => _ = new Node("race"));
        Scenes.Load(4);
        // Load has only asked for the change; the nodes stay until the next frame carries it out.
        Assert.True(old.IsAlive());
        Loop.Run(1);
        Assert.False(old.IsAlive());
        Assert.True(kept.IsAlive());
        Assert.NotNull(Scenes.Find("race"));
        Assert.Equal(4, Scenes.Current);
    }

    [Fact]
    public void A_scene_ends_though_one_node_takes_others_with_it()
    {
        Node[] others = [new("first"), new("second"), new("third")];
        // The slice is a new array of the same nodes. Second and third are thus destroyed from
        // within the clearing of the scene, which must bear that its children vanish under way.
        new Node("view").Add<Probe>().AtEnd = () => Array.ForEach(others[1..], other => other.Destroy());
        Scenes.Define(1, static () => { });
        Scenes.Load(1);
        Loop.Run(1);
        Assert.Equal(1, Scenes.Current);
        Assert.Empty(Scenes.Root.Children);
    }

    [Fact]
    public void Templates_build_trees_and_name_the_line_of_a_mistake()
    {
        TemplateReader.AddComponents(typeof(Probe).Assembly);
        Template Parse(string xml) => new("UI/Card", XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!);
        var card = Parse("""<node layer="UI"><node name="Bg" position="1 2 3" active="false"><Probe size="2.5"/></node></node>""").Create();
        // The root gives no name, so it takes the last part of the template's path.
        Assert.Equal("Card", card.Name);
        Assert.Equal(new Vector3(1, 2, 3), card.Find("Bg")!.LocalPosition);
        Assert.Equal(2.5f, card.Find("Bg")!.Get<Probe>()!.Size);
        foreach (string bad in new[] { "<Prob/>", "<Probe size='big'/>", "<Probe colour='1'/>", "<node/>", "<node name='a' position='1 2'/>" })
            Assert.Contains(":2:", Assert.ThrowsAny<FormatException>(() => Parse($"<node>\n{bad}</node>").Create()).Message);
    }
}
