using System.Numerics;

namespace Overdrift.Tests;

/// <summary>Rivals on the real tracks.</summary>
public class RivalTests : LoadedGame
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void Nobody_is_lost_in_a_ladder_race(int track)
    {
        var race = HeadlessRace.Ladder(track);
        int putBack = 0;
        var drivers = race.Controller!.getCars().ToArray();
        Assert.True(HeadlessRace.RunUntil(() =>
        {
            putBack += drivers.Count(car => car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_RESET)));
            return race.IsOver;
        }, 260));
        Assert.All(drivers, car => Assert.True(car._finishTime > 60 || car.getTotalRemainDistance() < 300));
        Assert.Equal(0, putBack);
    }

    /// <summary>Degrees away from the road, and the side of it.</summary>
    [Theory]
    [InlineData(90, 9)]
    [InlineData(-90, -9)]
    [InlineData(180, 0)]
    [InlineData(150, 10)]
    public void A_driver_who_faces_the_wall_or_the_others_finds_back_by_himself(float turned, float aside)
    {
        var race = HeadlessRace.Stage(2).Controller!;
        Assert.True(HeadlessRace.RunUntil(() => race.getPauseState() == 0, 10));
        var driver = race.getCars().First(car => car is CarNPC);
        driver.locate(race._ways![0][0], 700, aside);
        var body = driver.getTarget()!;
        body.Rotation = Quaternion.CreateFromAxisAngle(body.Up, turned / Maths.Degrees) * body.Rotation;
        Loop.RunSeconds(5);
        float left = driver.getTotalRemainDistance();
        Assert.False(driver._isReverse);
        Loop.RunSeconds(5);
        Assert.InRange(left - driver.getTotalRemainDistance(), 120, 300);
        Assert.False(driver.hasBuff(BuffBase.GetMask(BuffBase.BUFF_RESET)));
    }

    /// <summary>One of them wears white.</summary>
    [Fact]
    public void No_car_is_a_white_spot_in_the_sun()
        => Assert.All(HeadlessRace.Stage(1).Controller!.getCars(), static car =>
        {
            var paint = car.getStaticPart()!.Need($"{CarHelper.NAME_BODY_BASE}/Body/m_m")!.Get<MeshView>()!.Tint;
            Assert.InRange(Vector4.Dot(paint, new(0.3f, 0.59f, 0.11f, 0)), 0, 0.79f);
        });

    [Fact]
    public void Who_was_stopped_before_a_bend_gets_going_again()
    {
        var race = HeadlessRace.Stage(2).Controller!;
        Assert.True(HeadlessRace.RunUntil(() => race.getPauseState() == 0, 10));
        var drivers = race.getCars().Where(car => car is CarNPC).ToArray();
        var bends = race._ways![0].Where(wp => wp is { _isCruve: false, _next._isCruve: true }).ToArray();
        for (int i = 0; i < drivers.Length; i++) drivers[i].locate(bends[i], -8, 0);
        Loop.RunSeconds(3);
        Assert.All(drivers, car => Assert.True(car.getMoveComp()!.getSpeed() > 10));
    }

    /// <summary>How far aside the player stands, and the driver comes.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 3)]
    [InlineData(-5, -5)]
    public void A_player_who_stands_on_the_road_is_driven_around(float stands, float comes)
    {
        var race = HeadlessRace.Stage(2);
        race.Hud.Driver = null;
        var controller = race.Controller!;
        Assert.True(HeadlessRace.RunUntil(() => controller.getPauseState() == 0, 10));
        var (player, driver) = (controller.getPlayerCar()!, controller.getCars().First(car => car is CarNPC));
        var start = controller._ways![0][0];
        player.locate(start, 350, stands);
        player.getMoveComp()!.stop();
        driver.locate(start, 230, comes);
        driver.getMoveComp()!.setSpeed(35);
        var watch = BumpWatch.Watch(controller);
        float ahead() => player.getRemainDistance() - driver.getRemainDistance();
        Assert.True(HeadlessRace.RunUntil(() => ahead() > 20, 8));
        Loop.RunSeconds(1);
        Assert.Empty(watch.Bumps);
    }

    /// <summary>Metres that the rival was ahead a moment ago and is now, metres beside then, the rival's speed, and what is left of the player's 40 m/s when he touches it with his nose.</summary>
    [Theory]
    [InlineData(-10, 3, 2, 10, 40)]
    [InlineData(12, 5, 0, 10, 16)]
    [InlineData(12, 5, 0, 35, 28)]
    [InlineData(12, 5, 4, 10, 40)]
    public void Only_who_is_to_blame_for_a_touch_pays_and_keeps_most_of_the_others_pace(float before, float now, float beside, float its, float left)
    {
        var race = HeadlessRace.Stage(2);
        race.Hud.Driver = null;
        Assert.True(HeadlessRace.RunUntil(() => race.Controller!._eclipseTime > 1, 10));
        var (player, rival) = (race.Controller!.getPlayerCar()!, race.Controller.getCars().First(car => car is CarNPC));
        var start = race.Controller._ways![0][0];
        player.locate(start, 100, 0);
        rival.locate(start, 100 + before, beside);
        var (own, other) = (player.getTarget()!, rival.getTarget()!);
        other.Position = own.Position + own.Forward * now + own.Right * 0.5f;
        rival.getWpTrack()!.update(other.Position, other.Forward, 0);
        player.getMoveComp()!.setSpeed(40);
        rival.getMoveComp()!.setSpeed(its);
        player.onEvent(Event.EVENT_COLLISION_DETECT, new Contact(rival.getBody()!.Get<BoxCollider>()!, other.Position, -own.Forward));
        Assert.Equal(left, player.getMoveComp()!.getSpeed(), 0.1f);
    }

    /// <summary>Human hands drive in the thick of it.</summary>
    [Fact]
    public void Hardly_anybody_runs_into_the_players_back()
    {
        int pushes = 0, races = 0;
        foreach (byte stage in (byte[])[2, 7, 15])
        {
            HeadlessGame.Start();
            var race = HeadlessRace.Stage(stage, seed: ++races);
            var watch = BumpWatch.Watch(race.Controller!);
            Assert.True(HeadlessRace.RunUntil(() => race.IsOver, 300));
            pushes += watch.Bumps.Count(bump => bump is { Side: Side.Behind, ByRival: true });
            Assert.InRange(watch.LongestStand, 0, 1);
        }
        Assert.InRange(pushes, 0, 1);
    }

    [Fact]
    public void A_habit_that_strengthens_the_nitro_is_felt_until_it_ends()
    {
        var race = HeadlessRace.Stage(2).Controller!;
        Loop.RunSeconds(8);
        var driver = race.getCars().OfType<CarNPC>().First(car => !car.getMoveComp()!.isNos());
        var habit = new LPRBehindBehavior(new(race, driver, (CarPlayer)race.getPlayerCar()!, -1), new PRAIData { _nosPrefPrec = 0.5f });
        float usual = Push();
        habit.runAction();
        Assert.Equal(usual * 1.5f, Push(), 0.01f);
        habit.stopAction();
        Assert.Equal(usual, Push(), 0.01f);

        float Push()
        {
            var move = driver.getMoveComp()!;
            move.setSpeed(30);
            driver.inputAcc(true);
            ((BuffNOSBar)driver.findBuff(BuffBase.BUFF_NOSADDSPEED)!).resetNosBuff();
            move.setIsNos(false);
            return move.getSpeed() - 30;
        }
    }

    /// <summary>By his rating, his place, and the metres between him and the player; the last ones before the finish have habits of their own.</summary>
    [Theory]
    [InlineData(2, -200, 0, typeof(HPRBehindFarBehavior))]
    [InlineData(2, -50, 0, typeof(HPRBehindNearBehavior))]
    [InlineData(2, -50, 99999, typeof(HPRBehind2EndBehavior))]
    [InlineData(2, 50, 0, null)]
    [InlineData(2, 200, 0, typeof(HPRLeadBehavior))]
    [InlineData(2, 50, 99999, typeof(HPRLead2EndBehavior))]
    [InlineData(0.5, 50, 0, typeof(LPRLeadBehavior))]
    [InlineData(0.5, -50, 0, typeof(LPRBehindBehavior))]
    public void One_habit_fits_each_moment(float strength, float ahead, float nearTheEnd, Type? habit)
    {
        var race = HeadlessRace.Stage(2);
        race.Hud.Driver = null;
        Loop.RunSeconds(8);
        var (player, driver) = ((CarPlayer)race.Controller!.getPlayerCar()!, race.Controller!.getCars().OfType<CarNPC>().First());
        foreach (var car in race.Controller!.getCars()) car.getMoveComp()!.setStall(true);
        player.locate(race.Controller._ways![0][0], 600, 0);
        driver.locate(race.Controller._ways[0][0], 600 + ahead, 0);
        driver.getCarInfo()._maxSpeed = player.getCarInfo()._maxSpeed * strength;
        Loop.RunSeconds(0.3f);
        var ai = new RaceAI(race.Controller, driver, player, -1);
        var (far, near) = (new HPRAIData { _AIGapDistance = 100, _playerRemainDistance = nearTheEnd }, new LPRAIData { _AIGapDistance = 100 });
        PRBehavior[] all = [new HPRBehindFarBehavior(ai, far), new HPRBehindNearBehavior(ai, far), new HPRBehind2EndBehavior(ai, far), new HPRLeadBehavior(ai, far),
            new HPRLead2EndBehavior(ai, far), new LPRLeadBehavior(ai, near), new LPRBehindBehavior(ai, near)];
        Assert.Equal(habit, all.SingleOrDefault(one => one.checkCondition())?.GetType());
    }

    /// <summary>A stage counts its stars in every step, a ladder race has items on the road.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(3)]
    public void Driving_leaves_nothing_to_be_collected(byte stage)
    {
        if (stage == 0) HeadlessRace.Ladder(1);
        else HeadlessRace.Stage(stage);
        Loop.RunSeconds(30);
        // Nitro, hits and overtaking may cost something; a quiet moment may not.
        Assert.Equal(0, Garbage.Of(() => Loop.RunSeconds(0.1f), 100));
    }
}
