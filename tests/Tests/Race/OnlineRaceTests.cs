using System.Numerics;
using Xunit.Abstractions;

namespace Overdrift.Tests;

/// <summary>Races of a room, as one of its games sees them; the others are played by the test.</summary>
public sealed class OnlineRaceTests : LoadedGame
{
    const uint Own = 7, Other = 8;

    readonly ITestOutputHelper report;
    readonly HeadlessRace race;
    readonly List<RaceDriveInfo> sent = [];

    public OnlineRaceTests(ITestOutputHelper report)
    {
        this.report = report;
        RandomUtil.Repeat(1);
        State._userEntity.uid = Own;
        DebugConfig.s_isHostMode = true;
        RaceMessageHandler.ToHost = Hear;
        var drivers = Rules._roomBiz.updateRaceInfo(new() { carInfo = { new() { uid = Own, carId = 1 }, new() { uid = Other, carId = 1, wayNo = 1 } } });
        race = new(Rules._raceBiz.initRacePVPAutoDrive(0, drivers)!);
        race.Hud.Driver = null;
    }

    public override void Dispose()
    {
        (DebugConfig.s_isHostMode, RaceMessageHandler.ToHost) = (false, null);
        base.Dispose();
    }

    void Hear(byte[] frame)
    {
        const int head = 8;
        sent.Add(ProtoBuf.Serializer.Deserialize<RaceSyncReq>(frame.AsSpan(head)).syncInfo!);
    }

    RaceControllerPVPAutoDrive Controller => (RaceControllerPVPAutoDrive)race.Controller!;

    static void Tell(int id, object? news) => NotificationCenter.getInstance().notify(id, news);

    /// <summary>The other car drives where the player's did, seen through a bad line: 150 ms late, 50 ms of jitter, and every 20th sample holds up the line for 200 ms.</summary>
    [Fact]
    public void A_car_behind_a_bad_line_looks_driven()
    {
        const float late = 0.15f, jitter = 0.05f, stall = 0.2f, halfCar = 0.9f;
        const int between = 20;
        var random = new Random(5);
        var line = new Queue<(double Arrives, RaceDriveInfo Sample)>();
        double last = 0;
        int told = 0;
        var car = Controller._netOppDict[(int)Other].getTarget()!;
        var (aside, jolt, behind) = (0f, 0f, 0f);
        Vector3? before = null, step = null;
        while (!race.IsOver)
        {
            for (; told < sent.Count; told++)
            {
                double arrives = Clock.Now + late + jitter * random.NextDouble() + (told % between == between - 1 ? stall : 0);
                line.Enqueue((last = Math.Max(last, arrives), sent[told]));
                sent[told].uid = Other;
            }
            while (line.TryPeek(out var first) && first.Arrives <= Clock.Now) Tell(Event.NET_SYNDATA, line.Dequeue().Sample);
            long steps = Clock.StepCount;
            Loop.Run(1);
            if (Clock.StepCount == steps || sent.Count < 400) continue;
            var (off, delay) = FromWay(car.Position);
            var moved = car.Position - before;
            if (step != null) jolt = MathF.Max(jolt, (moved!.Value - step.Value).Length());
            (aside, behind, before, step) = (MathF.Max(aside, off), MathF.Max(behind, delay), car.Position, moved);
        }
        float own = Enumerable.Range(402, sent.Count - 402).Max(i => (Place(sent[i]) - 2 * Place(sent[i - 1]) + Place(sent[i - 2])).Length());
        report.WriteLine($"own {own * 100:0} cm, aside {aside:0.00} m, change of a step {jolt * 100:0} cm, behind {behind:0.00} s, race {sent[^1].timestamp:0.0} s, fastest {sent.Max(s => s.speed):0.0} m/s");
        Assert.InRange(aside, 0, halfCar);
        Assert.InRange(jolt, 0, own);
    }

    /// <summary>Metres beside the way that was really driven, and seconds since the car was there.</summary>
    (float Aside, float Delay) FromWay(Vector3 shown)
    {
        var (nearest, at) = (float.MaxValue, 0);
        for (int i = Math.Max(1, sent.Count - 100); i < sent.Count; i++)
        {
            var (from, to) = (Place(sent[i - 1]), Place(sent[i]));
            var way = to - from;
            float share = way.LengthSquared() == 0 ? 0 : Maths.Clamp01(Vector3.Dot(shown - from, way) / way.LengthSquared());
            float distance = ((from + way * share - shown) with { Y = 0 }).Length();
            if (distance < nearest) (nearest, at) = (distance, i);
        }
        return (nearest, sent[^1].timestamp - sent[at].timestamp);
    }

    static Vector3 Place(RaceDriveInfo sample) => new(sample.positionX, sample.positionY, sample.positionZ);
}
