/*
 * Compiles shipped tracks, sets a car on them in a SimRace and lets simulated time run while a
 * Human or the car itself drives. On builds the race, the hooks EachFrame and EachStep steer and
 * watch it, and Loop.RunSeconds moves it on. Lap times, wall hits and flights are then checked.
 */
using System.Numerics;
using Overdrift.Content;

namespace Overdrift.Tests;

/// <summary>Every track that ships, driven by a decent hand.</summary>
public class LapTests : SimTest
{
    /// <summary>
    /// Taken before On replaces the static reader, so Dispose can put it back for later tests.
    /// </summary>
    readonly Func<string, byte[]?> usual = DataFiles.Read;

    public override void Dispose()
    {
        DataFiles.Read = usual;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    static SimRace On(string name)
    {
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        // The track is compiled into the asset folder first, because the scene and the way are
        // then loaded from there.
        TrackCompiler.WriteProps(Assets.Folder);
        Assert.True(TrackCompiler.Compile(Path.Combine(TrackTests.Folder, name), Assets.Folder, fault => Assert.Fail(fault)));
        Assets.Create($"Environment/{name}");
        DataFiles.Read = Assets.Read;
        return new SimRace(ways: WPHelper.loadWay($"Way/{name}"));
    }

    [Fact]
    public void Who_drifts_well_is_faster_than_who_only_steers()
    {
        const int Rounds = 4;
        var race = On("Coast");
        // Nine laps are driven in all (1 + 2 * 4), so the race must not end earlier.
        race._targetLap = 99;
        var car = race.Player(SimRace.AsSold());
        var hand = new Human(car);
        race.EachFrame = hand.Drive;
        float Lap(bool drifts)
        {
            hand.Drifts = drifts;
            float start = car.getTime();
            for (int lap = car.getLap(); car.getLap() == lap && car.getTime() < start + 300;) Loop.RunSeconds(0.02f);
            return car.getTime() - start;
        }

        // This lap from a standing start would spoil the comparison, so its time is dropped.
        Lap(true);
        // One lap says little: where a hand errs is chance.
        float drifted = 0, steered = 0;
        for (int i = 0; i < Rounds; i++) (drifted, steered) = (drifted + Lap(true), steered + Lap(false));
        // With 80 s for steering, drifting must take 68 to 78 s: at least 2 s less, but no more
        // than 15 percent less.
        Assert.InRange(drifted / Rounds, steered / Rounds * 0.85f, steered / Rounds - 2);
    }

    [Fact]
    public void A_car_that_drives_itself_gets_round_and_is_no_faster_than_who_drives_well()
    {
        float Lap(bool itself)
        {
            var race = On("Coast");
            var car = race.Player(SimRace.AsSold());
            var hand = new Human(car);
            car._isAutoDrive = itself;
            race.EachFrame = itself ? null : hand.Drive;
            while (car.getLap() == 0 && car.getTime() < 300) Loop.RunSeconds(0.02f);
            return car.getTime();
        }
        float driven = Lap(itself: false);
        Assert.InRange(Lap(itself: true), driven, driven * 1.2f);
    }

    [Fact]
    public void Whoever_has_finished_rolls_on_past_every_wall()
    {
        const float fast = 50;
        var race = On("Coast");
        var car = race.Player(SimRace.AsSold());
        int hits = 0;
        NotificationCenter.getInstance().regNotify(Event.COLLISION_CAR, (_, _) => ++hits < 0);
        car.getMoveComp()!.setStall(true);
        var way = race._ways![0];
        // Makes about 40 stops along the way, which needs 40 waypoints or more, or the step would
        // be 0.
        for (int i = 0; i < way.Length; i += way.Length / 40)
        {
            car.locate(way[i], 0, i % 2 == 0 ? 4 : -4);
            car.getMoveComp()!.setSpeed(fast);
            Loop.RunSeconds(2);
        }
        Assert.Equal(0, hits);
    }

    [Theory]
    [MemberData(nameof(TrackTests.Names), MemberType = typeof(TrackTests))]
    public void A_lap_takes_a_minute_or_more_and_a_flight_from_every_ramp(string name)
    {
        var race = On(name);
        var car = race.Player(SimRace.AsSold());
        race.EachFrame = new Human(car).Drive;

        var body = car.getTarget()!;
        var last = body.Position;
        int road = Layers.Mask("Road", "JumpBoard"), flights = 0, steps = 0;
        float inAir = 0;
        race.EachStep = () =>
        {
            steps++;
            // A car that falls off the road is put back with a leap.
            Assert.InRange(Vector3.Distance(body.Position, last), 0, 2.5f);
            last = body.Position;
            // The ray starts 0.1 m above the body's position and reaches 0.35 m below it; no road
            // or ramp there means flying.
            bool flies = !CollisionWorld.Ray(last + Vector3.UnitY * 0.1f, -Vector3.UnitY, 0.45f, road, out _);
            // Counted on landing, so this must come before inAir is reset. Hops of 0.6 s or less
            // don't count.
            if (!flies && inAir > 0.6f) flights++;
            inAir = flies ? inAir + Clock.StepTime : 0;
            Assert.True(inAir < 1.6f);
        };
        while (car.getLap() < 1 && steps < 8000) Loop.RunSeconds(0.5f);
        Assert.Equal(Assets.Create($"Environment/{name}")!.Need("SceneItem/JumpBoard")!.Children.Count(), flights);
        Assert.InRange(steps * Clock.StepTime, 60, name == "Island" ? 150 : 105);
    }
}
