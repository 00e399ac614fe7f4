/*
 * Run races every chosen stage with several seeds, prints a row for each and, when there is more
 * than one stage, a last row over all races. Drive sets up a single race and hangs a BumpWatch on
 * it, which collects while the loop runs; Print later turns the watches into averages per race.
 */
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Races stages with human hands and prints how often the player and the computer drivers touch, where, and through whom.</summary>
static class Contacts
{
    const int Usual = 3, PlacesShown = 12;
    const float Hard = 0.25f;

    /// <summary>
    /// Holds the watch itself, not its figures. Pace is worked out from the cars only when printed,
    /// after later races have begun, so an ended race must keep its last state.
    /// </summary>
    sealed record Race(BumpWatch Seen, int Place);

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        int times = words is [var first, ..] ? int.Parse(first) : Usual;
        HeadlessGame.Start();
        // Without stage numbers only the two kinds of race named here are taken.
        byte[] stages = words.Length > 1
            ? [.. words.Skip(1).Select(byte.Parse)]
            : [.. DaoManager.Instance._stageDao._stageList.Where(stage => stage._competitionType is StageConstant.CompetitionType.CLASICAL or StageConstant.CompetitionType.KNOCKOUT).Select(stage => stage._stageID)];
        Console.WriteLine("      the player's contacts, and how many of them through rivals    cost him  rivals with   their  longest     he is");
        Console.WriteLine("stage       all      from behind       beside     in front    a quarter   each other     m/s  stand s  passed  places");
        var all = new List<Race>();
        foreach (byte stage in stages)
        {
            var races = Enumerable.Range(1, times).Select(seed => Drive(stage, seed)).ToList();
            Print($"{stage}", races);
            all.AddRange(races);
        }
        if (stages.Length > 1) Print("all", all);
        return 0;
    }

    static Race Drive(byte stage, int seed)
    {
        HeadlessGame.Start();
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(DaoManager.Instance._stageDao._stageList[stage - 1]._recommendPR);
        var race = HeadlessRace.Stage(stage, seed: seed);
        // Can only be hung on once the race has loaded, as it needs the player's car and adds a
        // feeler to every car.
        var seen = BumpWatch.Watch(race.Controller!);
        if (!HeadlessRace.RunUntil(() => race.IsOver, 600)) throw new InvalidOperationException($"stage {stage} never ended");
        return new(seen, race.Controller!.getPlayerCar()!.getStatistics()!._finalRank);
    }

    static void Print(string name, List<Race> races)
    {
        // Gives two numbers per race: all bumps that fit, then those the rival is to blame for.
        // Six bumps in three races, three of them by rivals, print as 2.0 and 1.0.
        string Count(Func<Bump, bool> which)
        {
            var bumps = races.SelectMany(race => race.Seen.Bumps).Where(which).ToList();
            return $"{(float)bumps.Count / races.Count,6:0.0} {(float)bumps.Count(bump => bump.ByRival) / races.Count,5:0.0}";
        }
        // All columns are means over the races, except the longest stand, which is the worst of
        // them, and the places, listed for the first twelve races.
        Console.WriteLine($"{name,5} {Count(_ => true)} {Count(bump => bump.Side == Side.Behind),15} {Count(bump => bump.Side == Side.Beside)} {Count(bump => bump.Side == Side.Front)} "
            + $"{(float)races.Sum(race => race.Seen.Bumps.Count(bump => bump.Cost > Hard)) / races.Count,12:0.0} {races.Average(race => race.Seen.AmongRivals),12:0.0} "
            + $"{races.Average(race => race.Seen.Pace),7:0.00} {races.Max(race => race.Seen.LongestStand),8:0.0} {races.Average(race => race.Seen.Overtaken),7:0.0}  {string.Join(",", races.Take(PlacesShown).Select(race => race.Place))}");
    }
}
