using System.Diagnostics;
using System.Globalization;

namespace Overdrift.Gallery;

/// <summary>
/// Races every stage with several seeds and prints what a designer wants to know: how long it took, how close it was, how
/// often cars touched things or were put back on the road, and who won.
/// </summary>
static class Season
{
    /// <summary>Seeds of this number per stage, or only the stages named: "3", "3 4 7".</summary>
    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        int seeds = words is [var count, ..] ? int.Parse(count) : 3;
        var stages = words.Skip(1).Select(byte.Parse).ToHashSet();
        Console.WriteLine("stage type      seed place  time  best   gap  hits walls resets  stars  speed");
        for (byte stage = 1; stage <= DebugConfig.s_maxStageCount || stage == 1; stage++)
        {
            if (stages.Count > 0 && !stages.Contains(stage)) continue;
            for (int seed = 1; seed <= seeds; seed++) Race(stage, seed);
        }
        return 0;
    }

    static void Race(byte stage, int seed)
    {
        HeadlessGame.Start();
        var watch = Stopwatch.StartNew();
        var race = HeadlessRace.Stage(stage, seed: seed);
        bool ended = race.Finish();
        var controller = race.Controller!;
        var seen = controller.getPlayerCar()!.getStatistics()!;
        Console.WriteLine($"{stage,5} {race.Hud.Type,-9} {seed,4} {seen._finalRank,3}/{controller.getCars().Count} {controller._eclipseTime,5:0.0} {seen._singleCycleTime,5:0.0} {seen._collisionTimes} {seen._collisionWallTimes} {BusinessManager.Instance._raceBiz._isWin} {ended} {controller._eclipseTime / watch.Elapsed.TotalSeconds:0}x");
        foreach (var car in controller.getCars()) Console.WriteLine($"      {car.getRank()} {car.GetType().Name} lap {car.getLap()} left {car.getTotalRemainDistance():0} max {car.getCarInfo()._maxSpeed:0.0} hits {car.getStatistics()?._collisionTimes}");
    }
}
