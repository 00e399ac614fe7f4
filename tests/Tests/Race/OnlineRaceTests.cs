/*
 * Plays one game of a room race without a server: what the player's car tells its host goes to
 * Hear, which turns it into a sample of a second car driving beside it. The samples gather in
 * sent, and each test decides when Tell passes them back, late, in a bundle or spoilt, and
 * compares the car on show with the places in sent. The constructor sets uid, host mode and ToHost
 * before it builds the race, and Dispose takes the last two back. As only the running loop makes
 * the car send, sent grows while a test runs it and not otherwise.
 */
using System.Numerics;
using Xunit.Abstractions;

namespace Overdrift.Tests;

/// <summary>Races of a room, as one of its games sees them; the others are played by the test.</summary>
public sealed class OnlineRaceTests : LoadedGame
{
    const uint Own = 7, Other = 8;

    readonly ITestOutputHelper report;
    readonly HeadlessRace race;
    /// <summary>What the player's car tells; the other one drives beside it.</summary>
    readonly List<RaceDriveInfo> sent = [];

    public OnlineRaceTests(ITestOutputHelper report)
    {
        this.report = report;
        RandomUtil.Repeat(1);
        State._userEntity.uid = Own;
        DebugConfig.s_isHostMode = true;
        RaceMessageHandler.ToHost = Hear;
        // Both drive the same kind of car; the player keeps way number 0, the default of the
        // message.
        var drivers = Rules._roomBiz.updateRaceInfo(new() { carInfo = { new() { uid = Own, carId = 5 }, new() { uid = Other, carId = 5, wayNo = 1 } } });
        race = new(Rules._raceBiz.initRacePVPAutoDrive(0, drivers)!);
        race.Hud.Driver = null;
    }

    public override void Dispose()
    {
        (DebugConfig.s_isHostMode, RaceMessageHandler.ToHost) = (false, null);
        base.Dispose();
    }

    /// <summary>
    /// Skips the eight bytes in front of the message, gives the sample the other uid and moves it 4
    /// m at right angles to the heading. At a rotation of 0 that is 4 m along X, at 90 degrees 4 m
    /// along negative Z. The rest, such as time and speed, stays as the player's car sent it.
    /// </summary>
    void Hear(byte[] frame)
    {
        const int head = 8;
        const float beside = 4;
        var sample = ProtoBuf.Serializer.Deserialize<RaceSyncReq>(frame.AsSpan(head)).syncInfo!;
        var (sin, cos) = MathF.SinCos(sample.rotationY / Maths.Degrees);
        (sample.uid, sample.positionX, sample.positionZ) = (Other, sample.positionX + beside * cos, sample.positionZ - beside * sin);
        sent.Add(sample);
    }

    RaceControllerPVPAutoDrive Controller => (RaceControllerPVPAutoDrive)race.Controller!;

    /// <summary>A room has four chairs, whatever its server says.</summary>
    [Fact]
    public void A_server_that_deals_out_thousands_of_cars_gets_a_race_of_four()
    {
        var start = new RaceStartLoadBroadCast();
        // The first car has the player's uid and, from the second on, the way number is beyond the
        // range of an int. Four chairs less his own leave three opponents.
        for (uint i = 0; i < 6000; i++) start.carInfo.Add(new() { uid = Own + i, carId = 1, wayNo = int.MaxValue + i });
        var crowd = new HeadlessRace(Rules._raceBiz.initRacePVPAutoDrive(0, Rules._roomBiz.updateRaceInfo(start))!);
        Assert.Equal(3, ((RaceControllerPVPAutoDrive)crowd.Controller!)._netOppDict.Count);
    }

    /// <summary>Neighbours are dealt the first four cars. Once the first is home the others have ten seconds, and some of them started later.</summary>
    [Fact]
    public void Whichever_car_a_neighbour_gets_comes_home_in_time()
    {
        var times = new float[4];
        for (uint car = 0; car < times.Length; car++)
        {
            // Leaves the race of the constructor at first, and after that the one of the previous
            // car.
            HeadlessRace.Leave();
            var drivers = Rules._roomBiz.updateRaceInfo(new() { carInfo = { new() { uid = Own, carId = car } } });
            var alone = new HeadlessRace(Rules._raceBiz.initRacePVPAutoDrive(0, drivers)!);
            HeadlessRace.RunUntil(() => alone.IsOver, 200);
            times[car] = alone.Controller!.getPlayerCar()!._finishTime;
        }
        // The slowest car may take eight seconds more than the fastest, which leaves two of the
        // ten for a late start.
        Assert.InRange(times.Max() - times.Min(), 0, 8);
    }

    static void Tell(int id, object? news) => NotificationCenter.getInstance().notify(id, news);

    /// <summary>The other car drives where the player's did, seen through a bad line: 150 ms late, 50 ms of jitter, and now and then a sample holds it up.</summary>
    List<(Vector3 Place, int Now)> SeeThrough(int between, float stall)
    {
        const float late = 0.15f, jitter = 0.05f;
        var random = new Random(5);
        var line = new Queue<(double Arrives, RaceDriveInfo Sample)>();
        double last = 0;
        int told = 0;
        var car = Controller._netOppDict[(int)Other].getTarget()!;
        List<(Vector3 Place, int Now)> shown = [];
        while (!race.IsOver)
        {
            for (; told < sent.Count; told++)
            {
                // A sample takes 150 to 200 ms, and the last of each group of between samples
                // takes stall longer. With 20 and 0.2 s, samples 19, 39 and so on arrive after 350
                // to 400 ms.
                double arrives = Clock.Now + late + jitter * random.NextDouble() + (told % between == between - 1 ? stall : 0);
                // Nothing overtakes on this line: a sample arrives no earlier than the one before
                // it, so one that is held up also holds up those behind it, and they then come
                // together.
                line.Enqueue((last = Math.Max(last, arrives), sent[told]));
            }
            while (line.TryPeek(out var first) && first.Arrives <= Clock.Now) Tell(Event.NET_SYNDATA, line.Dequeue().Sample);
            long steps = Clock.StepCount;
            Loop.Run(1);
            // A place is noted only if the loop really made a step, as a repeated place would look
            // like standing still. With it goes the index of the newest sample, which tells where
            // the real car was at that moment.
            if (Clock.StepCount > steps && sent.Count > LeavesTheGrid) shown.Add((car.Position, sent.Count - 1));
        }
        return shown;
    }

    /// <summary>It stands still in no step, and makes up for what was missed without a leap.</summary>
    [Fact]
    public void A_car_whose_line_falls_silent_for_a_moment_drives_on()
    {
        var shown = SeeThrough(400, 0.9f)[..^Window];
        var steps = shown.Zip(shown.Skip(1), (from, to) => Vector3.Distance(from.Place, to.Place)).ToArray();
        // At least 0.2 m in each step means that the car never stood, and at most 3 m that it
        // caught up without a leap.
        Assert.InRange(steps.Min(), 0.2f, steps.Average());
        Assert.InRange(steps.Max(), steps.Average(), 3);
    }

    /// <summary>Such a game hears all at once where the others have driven meanwhile.</summary>
    [Fact]
    public void After_half_a_minute_in_the_background_the_other_car_is_where_it_is_now()
    {
        int told = 0;
        void Listen()
        {
            for (; told < sent.Count; told++) Tell(Event.NET_SYNDATA, sent[told]);
            Loop.Run(2);
        }
        while (Controller._eclipseTime < 5) Listen();
        // Nothing is told between 5 s and 35 s of the race, so the next Listen hands over half a
        // minute of samples before a single step is made.
        HeadlessRace.RunUntil(() => Controller._eclipseTime > 35, 60);
        Listen();
        for (var other = Controller._netOppDict[(int)Other].getTarget()!; !race.IsOver; Listen())
            Assert.InRange(Vector3.Distance(other.Position, Place(sent[^1])), 0, 150);
    }

    /// <summary>What was driven meanwhile comes at once. So it does at the start, for whoever gets away last.</summary>
    [Fact]
    public void Soon_after_the_game_stood_still_for_a_second_the_other_car_is_where_it_is_now()
    {
        int told = 0;
        // Passes on all but the newest late samples until the race clock reaches until.
        void Listen(int late, float until)
        {
            for (; Controller._eclipseTime < until; Loop.Run(1))
                for (; told < sent.Count - late; told++) Tell(Event.NET_SYNDATA, sent[told]);
        }
        Listen(50, 10);
        // With nothing held back any more, the fifty missing samples arrive together before the
        // next step. The car then has twenty seconds to settle.
        Listen(0, 30);
        Assert.InRange(Vector3.Distance(Controller._netOppDict[(int)Other].getTarget()!.Position, Place(sent[^1])), 0, 12);
    }

    [Fact]
    public void A_car_behind_a_bad_line_looks_driven()
    {
        const float halfCar = 1;
        var shown = SeeThrough(20, 0.2f);
        // FromWay looks up to 59 samples ahead of the moment, so the last 60 places can't be
        // measured.
        var off = shown[..^Window].ConvertAll(at => FromWay(at.Place, at.Now));
        // The jolt of the shown car is measured against that of the real one, since a driven car
        // also changes its step in bends and when it brakes. Both leave out the same beginning.
        float jolt = Jolt(shown.ConvertAll(at => at.Place)), own = Jolt([.. sent.Skip(LeavesTheGrid).Select(Place)]);
        report.WriteLine($"aside {off.Max(at => at.Aside):0.00} m, along {off.Average(at => MathF.Abs(at.Along)):0.0} m, at worst {off.Max(at => MathF.Abs(at.Along)):0.0} m, change of a step {jolt * 100:0} cm, of the real car {own * 100:0} cm");
        Assert.InRange(off.Max(at => at.Aside), 0, halfCar);
        Assert.InRange(jolt, 0, own * 1.5f);
        Assert.InRange(off.Average(at => MathF.Abs(at.Along)), 0, 18);
    }

    /// <summary>By how much two steps after each other differ at most.</summary>
    static float Jolt(List<Vector3> way) => Enumerable.Range(2, way.Count - 2).Max(i => (way[i] - 2 * way[i - 1] + way[i - 2]).Length());

    /// <summary>
    /// How many samples before and after the moment FromWay searches for the nearest piece of the
    /// way.
    /// </summary>
    const int Window = 60;
    /// <summary>
    /// So many samples pass before places are compared, which keeps the start out of the
    /// measurements.
    /// </summary>
    const int LeavesTheGrid = 400;

    /// <summary>Metres beside the way that was really driven, and along it from where the car was at that moment.</summary>
    (float Aside, float Along) FromWay(Vector3 shown, int now)
    {
        var (nearest, at) = (float.MaxValue, 0);
        // The moment must be at least 60 samples from the beginning and from the end. SeeThrough
        // sees to the first with LeavesTheGrid, its callers to the second by cutting off Window
        // places.
        for (int i = now - Window + 1; i < now + Window; i++)
        {
            var (from, to) = (Place(sent[i - 1]), Place(sent[i]));
            var way = to - from;
            // The share of this piece at which the nearest point lies, kept between its two ends.
            // While the car stands, a piece has no length, and 0 avoids dividing by it.
            float share = way.LengthSquared() == 0 ? 0 : Maths.Clamp01(Vector3.Dot(shown - from, way) / way.LengthSquared());
            // Height is left out, so only the distance on the map counts.
            float distance = ((from + way * share - shown) with { Y = 0 }).Length();
            if (distance < nearest) (nearest, at) = (distance, i);
        }
        // Positive if the shown car is ahead of the real one and negative if it is behind,
        // measured in a straight line between the two samples.
        return (nearest, MathF.Sign(at - now) * Vector3.Distance(Place(sent[at]), Place(sent[now])));
    }

    /// <summary>Places and count-down are the server's; the own clock follows it.</summary>
    [Fact]
    public void The_server_says_who_leads_how_late_it_is_and_when_it_is_over()
    {
        var told = new List<(int, object?)>();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE, e => told.Add((e._eventType, e._bundleData.DataMap.GetValueOrDefault(EventDataKey.RACE_CUTDOWN_NORMAL))));
        HeadlessRace.RunUntil(() => Controller._eclipseTime > 5, 60);
        var sample = sent[^1];
        // Puts the other car 30 m further on than it was, which the HUD has to show as the
        // distance between the two.
        sample.remainDis -= 30;
        Tell(Event.NET_SYNDATA, sample);
        Loop.Run(2);
        // In this message the leader has rank 0, so 1 makes the player second.
        Tell(Event.NET_RANK_CHANGE, new RaceRankBroadCast { rankInfo = { new() { uid = Other, rank = 0 }, new() { uid = Own, rank = 1 } } });
        Loop.Run(1);
        Assert.Equal(1, Controller.getPlayerCar()!.getRank());
        Assert.InRange(race.Hud._pvpDistance, 25, 35);

        // A sample under the player's own uid sets the clock. It goes from more than 5 s back to 3
        // s, for the race and for the car.
        Tell(Event.NET_SYNDATA, new RaceDriveInfo { uid = Own, timestamp = 3 });
        Assert.Equal((3f, 3f), (Controller._eclipseTime, Controller.getPlayerCar()!._eclipseTime));

        // The message must not stop the player: he has to cover more than 50 m in the 3.5 s after
        // it.
        Tell(Event.NET_PAUSE_RACE, null);
        float left = Controller.getPlayerCar()!.getRemainDistance();
        Tell(Event.NET_FINISH_COUNTDOWN, null);
        Loop.RunSeconds(3.5f);
        Assert.True(Controller.getPlayerCar()!.getRemainDistance() < left - 50);
        // The first number comes at once and one more each second, so 3.5 s bring four of them.
        Assert.Equal([10, 9, 8, 7], told.Where(news => news.Item1 == ViewEventConstant.CUTDOWN_NORMAL).Select(news => news.Item2));
        Tell(Event.NET_RACE_END, new RaceResultResp());
        Loop.RunSeconds(2);
        // Two more seconds would have brought two more numbers; that there are still four shows
        // that the end stops the count-down.
        Assert.Equal((2, 4), (Controller._isGameEnd, told.Count(news => news.Item1 == ViewEventConstant.CUTDOWN_NORMAL)));
        Assert.Equal([ViewEventConstant.RACE_ROOM_PLAYER_TO_THE_END, ViewEventConstant.RACE_ROOM_GAME_OVER], told[^2..].Select(news => news.Item1));
    }

    [Fact]
    public void Whoever_is_home_reads_it_while_the_others_still_drive()
    {
        var signs = new List<int>();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE, e => { if (e._eventType == ViewEventConstant.RACE_COMPLETE) signs.Add(e._bundleData.GetInt(EventDataKey.RACE_COMPETE)); });
        // A full number of laps makes the car count as home without driving there.
        Controller.getPlayerCar()!._lap = Controller.getTotalLap();
        Loop.RunSeconds(1);
        Assert.Equal([1], signs);
    }

    /// <summary>From the last quarter on, three times; each boost lasts as long as it was well timed.</summary>
    [Fact]
    public void The_quick_time_bar_opens_late_and_gives_a_boost()
    {
        race.Hud._qteTimes = 0;
        Assert.True(HeadlessRace.RunUntil(() => race.Hud.IsQteOpen, 120));
        var car = Controller.getPlayerCar()!;
        // The bar has to open when between 20 and 25 per cent of one track length are left.
        Assert.InRange(car.getTotalRemainDistance() / car._track!._totalLength, 0.2f, 0.25f);
        // The value must be taken up within one step and set back to 0; with 1 the boost has to
        // end 1.4 to 1.7 s after the bar began.
        race.Hud._qteEffectTime = 1;
        Loop.Run(1);
        Assert.True(car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_QTE)));
        Assert.Equal(0, race.Hud._qteEffectTime);
        HeadlessRace.RunUntil(() => !car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_QTE)), 2);
        Assert.InRange(Controller._eclipseTime - Rules._raceBiz._qteBeginTime, 1.4f, 1.7f);
    }

    [Fact]
    public void Whoever_starts_the_game_anew_goes_on_where_the_car_was()
    {
        HeadlessRace.RunUntil(() => Controller._eclipseTime > 20, 60);
        // Taken before leaving, because Controller reads from the race that is about to end.
        var (seen, left, data) = (sent[^1], Controller.getPlayerCar()!.getRemainDistance(), Controller._pvpData!);
        HeadlessRace.Leave();
        // The last sample goes into the same race data, from which the new race takes its starting
        // place, within 5 m of the old one.
        data._lastSeen = seen;
        var again = new HeadlessRace(data);
        Assert.Equal(left, again.Controller!.getPlayerCar()!.getRemainDistance(), 5f);
        Assert.True(HeadlessRace.RunUntil(() => again.Controller!._eclipseTime > 1, 3));
    }

    /// <summary>What other machines send is looked at before it moves anything.</summary>
    [Fact]
    public void Nonsense_moves_no_car()
    {
        HeadlessRace.RunUntil(() => Controller._eclipseTime > 2, 60);
        var car = Controller._netOppDict[(int)Other];
        var place = car.getTarget()!.Position;
        // In turn: a time that is no number, an endless place, a sample of nothing but zeros, a
        // leap of 500 m within a hundredth of a second, and a driver who is not in the race.
        foreach (var sample in new RaceDriveInfo[]
        {
            new() { uid = Other, timestamp = float.NaN, speed = 10 }, new() { uid = Other, timestamp = 1, speed = 10, positionX = float.PositiveInfinity },
            new() { uid = Other }, new() { uid = Other, timestamp = 0.01f, speed = 10, positionX = 500 }, new() { uid = 99, timestamp = 1, speed = 10 },
        }) Tell(Event.NET_SYNDATA, sample);
        Loop.Run(30);
        Assert.Equal(place.X, car.getTarget()!.Position.X, 0.5f);
        // Time and place are believable here and only the way point is far out of range. The car
        // may move, but it has to survive.
        Tell(Event.NET_SYNDATA, new RaceDriveInfo { uid = Other, timestamp = 2, speed = 10, positionX = place.X, positionY = place.Y, positionZ = place.Z, wayPoint = { new() { way = 900, point = 900 } } });
        Loop.Run(30);
        Assert.True(car.getTarget()!.Alive);
    }

    static Vector3 Place(RaceDriveInfo sample) => new(sample.positionX, sample.positionY, sample.positionZ);
}
