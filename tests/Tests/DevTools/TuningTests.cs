/*
 * Checks the tools that pass tuned values to a race through NotificationCenter. A test posts what
 * a race would post, lets frames run so that the tool on its node reads it, changes a field and
 * then takes the resulting messages. Messages wait in the shared center until someone receives
 * them, so each Take also clears the way for the next check.
 */
namespace Overdrift.Tests;

/// <summary>What developers change is posted once, and the race's cars read it.</summary>
public class TuningTests : Fresh
{
    static NotificationCenter Mail => NotificationCenter.getInstance();

    static List<object> Take(int id)
    {
        // Receiving removes a message, so the loop ends at null with that id's queue empty.
        var taken = new List<object>();
        while (Mail.recvMessage(id) is { } one) taken.Add(one);
        return taken;
    }

    [Fact]
    public void A_changed_value_of_the_car_is_posted_once()
    {
        var car = new TestData { _maxSpeed = 44, _suspParam = 3 };
        Mail.postMessage(Event.TEST_INIT, car);
        var config = new Node("Tool").Add<RaceConfig>();
        Loop.Run(3);
        Assert.Equal(44, config._maxSpeed);
        // The lap count is posted at the start without any change, unlike the car's values.
        Assert.Equal([5], Take(Event.TEST_LAP));
        Assert.Empty(Take(Event.TEST_TURN));

        config._maxSpeed = 70;
        Loop.Run(3);
        // The tool changes the object it was given and posts that same one, not a copy.
        Assert.Same(car, Assert.Single(Take(Event.TEST_TURN)));
        // The suspension value goes out along with the car, though only the speed was changed.
        Assert.Equal([3f], Take(Event.TEST_CAR_SUSP));
        Assert.Equal(70, car._maxSpeed);

        config._lap = 2;
        // Frames must run between the two changes; the tool would otherwise see only the last
        // value.
        Loop.Run(2);
        config._lap = 5;
        Loop.Run(2);
        Assert.Equal([2, 5], Take(Event.TEST_LAP));
        Assert.Empty(Take(Event.TEST_TURN));
    }

    [Fact]
    public void Without_a_race_the_tool_waits_for_one()
    {
        var config = new Node("Tool").Add<RaceConfig>();
        config._maxSpeed = 99;
        Loop.Run(2);
        Assert.Empty(Take(Event.TEST_TURN));
        Mail.postMessage(Event.TEST_INIT, new TestData { _maxSpeed = 44 });
        Loop.Run(2);
        // The arriving data wins over the 99 typed in before, and that 99 was never posted.
        Assert.Equal(44, config._maxSpeed);
    }

    [Fact]
    public void Equations_and_cameras_are_posted_when_they_change()
    {
        var tools = new Node("Tools");
        var (equation, camera) = (tools.Add<CarEquation>(), tools.Add<CameraTest>());
        Loop.Run(3);
        Assert.Empty(Take(Event.TEST_CAREQUATION));
        // The camera posts its first state unasked; the equation waits for a change.
        Assert.Single(Take(Event.TEST_CAMERA_CHANGE));

        (equation._const3, camera._farTest) = (7, 300);
        Loop.Run(3);
        var constants = Assert.IsType<CarEquationData>(Assert.Single(Take(Event.TEST_CAREQUATION)));
        // One changed constant sends the whole set, the others with their defaults.
        Assert.Equal((7, 5, 0.0022f, 3050), (constants._const3, constants._const2, constants._const0002, constants._constOpa1600));
        var view = Assert.IsType<CameraTestData>(Assert.Single(Take(Event.TEST_CAMERA_CHANGE)));
        Assert.Equal((300, 0, 5, 2), (view._far, view._lerpSpeed, view._driftSpeed, view._notDriftSpeed));
    }

    [Fact]
    public void Drivers_replace_the_first_lines_and_add_what_is_missing()
    {
        var list = new Node("Tool").Add(new NpcSpeed { npc1 = "a", npc4 = "d" });
        Loop.Run(1);
        Mail.postMessage(Event.TEST_NPC_SPEED, new List<NPCSpeedTest> { new() { _rank = 2, _pr = 120, _speed = 41.5f } });
        Loop.Run(1);
        // A line holds rank, pr and speed. One driver overwrites only the first line, and "d" in
        // the fourth stays.
        Assert.Equal(["2__120__41.5", "", "", "d", ""], list.dataList);
        Mail.postMessage(Event.TEST_NPC_SPEED, Enumerable.Range(1, 6).Select(i => new NPCSpeedTest { _rank = i }).ToList());
        // A message that is no list must be passed over without harming the lines.
        Mail.postMessage(Event.TEST_NPC_SPEED, "no list");
        Loop.Run(2);
        // Six drivers exceed the five lines, so a sixth is added.
        Assert.Equal("6__0__0", list.dataList[5]);
    }

    [Fact]
    public void A_measured_car_takes_its_time_and_a_second_click_changes_nothing()
    {
        var lines = Logged(() =>
        {
            var test = new Node("Tool").Add<CarTest>();
            test.onClick();
            Loop.Run(300);
            // Were the second click to restart the measurement, the time below would be short by
            // 300 frames.
            test.onClick();
            Loop.Run(252);
            Assert.True(test._start);
            Loop.Run(10);
            Assert.False(test._start);
            // The car arrives in frame 553, at 60 frames a second about 9.22 seconds. The
            // tolerance is smaller than one frame's 0.0167, so a shift by a single frame fails.
            Assert.Equal(553f / 60, test._time, 0.01f);
        });
        Assert.Single(lines, static line => line.StartsWith("达到36所用的时间:9.2"));
    }
}
