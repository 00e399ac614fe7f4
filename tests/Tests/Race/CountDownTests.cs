/*
 * Checks when the count, the cars and the race clock start, by running headless races and
 * listening to their notices. The constructor subscribes before a test stages its race, so the
 * first notice is caught and becomes time zero for the later ones. The tests then let the loop run
 * and compare what was heard with the controller's clock.
 */
using GAMESTATE = Overdrift.Game.RaceControllerBase.GAMESTATE;

namespace Overdrift.Tests;

/// <summary>From the last load step until the cars are off.</summary>
public class CountDownTests : LoadedGame
{
    readonly List<(float Time, object? What)> heard = [];
    double loaded;

    public CountDownTests()
    {
        foreach (int id in (ReadOnlySpan<int>)[Event.COUNT_DOWN, Event.RACE_STATE]) NotificationCenter.getInstance().regNotify(id, (_, what) =>
        {
            if (heard.Count == 0) loaded = Clock.Now;
            heard.Add(((float)(Clock.Now - loaded), what));
            return false;
        });
    }

    [Fact]
    public void Three_two_one_and_nobody_moves_before()
    {
        var race = HeadlessRace.Stage(2);
        var (controller, cars) = (race.Controller!, race.Controller!.getCars().ToArray());
        var grid = cars.Select(car => car.getTarget()!.Position).ToArray();
        race.Hud._isPause = true;   // has no effect yet
        Loop.RunSeconds(4);
        Assert.Equal((1, 0), (Clock.Scale, controller._eclipseTime));
        Assert.Equal(grid, cars.Select(car => car.getTarget()!.Position));
        var lamps = Scenes.FindAll<StartLamps>().Single().Node.Get<MeshView>()!;
        var dark = lamps.Tint;
        race.Hud._isPause = false;
        Loop.RunSeconds(2);
        Assert.NotEqual(dark, lamps.Tint);
        Assert.Equal([3, GAMESTATE.START, 2, 1, 0, GAMESTATE.RACING], heard.Select(one => one.What));
        // A beat lasts 1.5 seconds, so 0 is due 3 * 1.5 = 4.5 seconds after the 3. An int never
        // equals a boxed GAMESTATE, so Find cannot take a state for a number.
        foreach (var (number, time) in ((int, float)[])[(2, 1.5f), (1, 3), (0, 4.5f)]) Assert.Equal(time, heard.Find(one => number.Equals(one.What)).Time, 0.1f);

        race.Hud._isPause = true;
        Loop.Run(2);
        float stopped = controller._eclipseTime;
        Loop.Run(60);
        Assert.Equal((0, stopped), (Clock.Scale, controller._eclipseTime));
        race.Hud._isPause = false;
        // Sixty frames are about one second; had the paused ones counted too, the clock would now
        // stand near stopped + 2.
        Loop.Run(60);
        Assert.InRange(controller._eclipseTime, stopped + 0.9f, stopped + 1.1f);
    }

    [Fact]
    public void A_test_begins_at_once()
    {
        var controller = new HeadlessRace(Rules._raceBiz.initLicense(1)!).Controller!;
        Loop.RunSeconds(5);
        Assert.Equal([3, 0], heard.Select(one => one.What));
        Assert.InRange(controller._eclipseTime, 4.9f, 5.1f);
    }
}
