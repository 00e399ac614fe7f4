/*
 * Run checks the words, then has Print race one stage after another. Print calls Race once per
 * seed and boils the results down to a single row of means, extremes and counts. Race starts a
 * fresh game, puts the player in a car for the stage's rating, counts resets at every step and
 * reads the rest from the player's statistics when the race is over.
 */
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>
/// Races every stage several times and prints what a designer wants to know of it: how long it takes, how close it is, how
/// often cars touch or leave the road, who wins. A decent player drives, in a car of the rating that the stage recommends.
/// </summary>
static class Season
{
    const string Usage = "tests/races [TIMES [STAGE…]]";

    /// <summary>
    /// Stars and Values run parallel to the stage's pass conditions: the same index means the same
    /// condition in all three.
    /// </summary>
    sealed record Result(float Time, int Place, int Cars, float Gap, int Contacts, int Walls, int Resets, bool[] Stars, float[] Values);

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // Every word has to fit a byte, the count of races too, so 256 or a name prints the usage
        // and ends with 1.
        if (words.Any(word => !byte.TryParse(word, out _)))
        {
            Console.Error.WriteLine(Usage);
            return 1;
        }
        int times = words is [var first, ..] ? int.Parse(first) : 3;
        HeadlessGame.Start();
        byte[] stages = words.Length > 1 ? [.. words.Skip(1).Select(byte.Parse)] : [.. DaoManager.Instance._stageDao._stageList.Select(stage => stage._stageID)];
        Console.WriteLine("stage          rating      time   from     to   places    gap  contacts walls resets stars won   what the other stars ask for, how often that was done and how far it went");
        foreach (byte stage in stages) Print(stage, times);
        return 0;
    }

    static void Print(byte stage, int times)
    {
        // Stage numbers start at 1 and the list at 0, so this relies on the rows standing in order
        // of their number without holes.
        var row = DaoManager.Instance._stageDao._stageList[stage - 1];
        var all = Enumerable.Range(1, times).Select(seed => Race(stage, row._recommendPR, seed)).ToList();
        double Mean(Func<Result, double> of) => all.Average(of);
        // The first star already has its own column as races won, so it is left out at the end
        // unless it asks for a time. Each other star shows its type, the value asked for, how many
        // races earned it and the mean value reached.
        Console.WriteLine(string.Join(" ",
            $"{stage,2} {row._competitionType,-10}", $"{row._recommendPR,7}",
            $"{Mean(r => r.Time),7:0.0} {all.Min(r => r.Time),6:0.0} {all.Max(r => r.Time),6:0.0}",
            $"{string.Join(",", all.Select(r => r.Place)),8}", $"{Mean(r => r.Gap),5:0}m",
            $"{Mean(r => r.Contacts),9:0.0} {Mean(r => r.Walls),5:0.0} {Mean(r => r.Resets),6:0.0} {Mean(r => r.Stars.Count(star => star)),5:0.0}",
            $"{all.Count(r => r.Stars[0])}/{times}  ")
            + string.Concat(row._passCondition.Select((star, i) => i == 0 && star._type != StageConstant.ConditionType.LIMIT_TIME ? "" : $" {star._type} {star._value:0}: {all.Count(r => r.Stars[i])} ({Mean(r => r.Values[i]):0.#})")));
    }

    static Result Race(byte stage, int rating, int seed)
    {
        HeadlessGame.Start();
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(rating);
        var race = HeadlessRace.Stage(stage, seed: seed);
        var (cars, player) = (race.Controller!.getCars(), race.Controller.getPlayerCar()!);
        int resets = 0, there = cars.Count;
        var wereReset = new HashSet<CarBase>();
        if (!HeadlessRace.RunUntil(() => { CountResets(); return race.IsOver; }, 600)) throw new InvalidOperationException($"stage {stage} never ended");
        var seen = player.getStatistics()!;
        var stars = BusinessManager.Instance._stageBiz.getCurStarArrRuntime(seen, stage, true);
        // The first car in the list that is not the player, which need not be the nearest; in a
        // race without rivals the gap is 0.
        var other = cars.Find(rival => rival != player);
        float gap = other == null ? 0 : MathF.Abs(player.getTotalRemainDistance() - other.getTotalRemainDistance());
        // The first star comes from the final reckoning, the others from the runtime one, which
        // also tells the values reached.
        return new(race.Controller._eclipseTime, seen._finalRank, there, gap, seen._collisionTimes, seen._collisionWallTimes, resets, [BusinessManager.Instance._stageBiz.getCurStarArr(seen, stage)[0], .. stars.Skip(1).Select(star => star._isOk)], [.. stars.Select(star => star._value)]);

        // The reset buff lasts over many steps, but each reset should count once. A car enters the
        // set at the first step with the buff, which counts, and leaves it when the buff is gone,
        // so its next reset counts again. Rivals are counted as well as the player.
        void CountResets()
        {
            foreach (var one in cars)
                if (!one.hasBuff(BuffBase.GetMask(BuffBase.BUFF_RESET))) wereReset.Remove(one);
                else if (wereReset.Add(one)) resets++;
        }
    }
}
