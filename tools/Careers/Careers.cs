/*
 * Prints, for each kind of player, one career race by race, then the spread of twenty seeded
 * careers, then how long collecting goes on after them. The careers work on shared game state, so
 * the order matters: the collection continues from where the last career stopped.
 */
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Plays whole careers by the real rules and prints how they went: for whoever changes a price, an award or a car.</summary>
static class Careers
{
    const int Count = 20;

    public static int Run(bool isDriven)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        foreach (var player in Player.All)
        {
            Console.WriteLine($"\n{player.Name}\nrace  stage car/wanted      earned    gold   mod  dia  bought");
            // Only this career can be driven for real; those below leave that argument at its
            // default.
            var first = player.Play(1, isDriven);
            foreach (var race in first.Races) Console.WriteLine(race);
            Console.WriteLine($"stages open after {string.Join(' ', first.OpenedAfter)} races");

            // The array makes each career run once, in the order of its seeds. Left lazy, each
            // minimum, maximum and average would play them again.
            var all = Enumerable.Range(1, Count).Select(seed => player.Play(seed)).ToArray();
            Console.WriteLine($"of {Count} careers {all.Count(career => career.IsComplete)} reach the end");
            print("races", career => career.Races.Count);
            print("most tries for a stage", career => career.MostTries);
            print("most races without anything new", career => career.LongestWait);
            printCollection(player);

            void print(string what, Func<CareerCurve, int> measure)
                => Console.WriteLine($"{what}: {all.Min(measure)} to {all.Max(measure)}, {all.Average(measure):0.0} on average");
        }
        return 0;
    }

    /// <summary>How long the last career goes on until there is nothing left to buy.</summary>
    static void printCollection(Player player)
    {
        const int most = 400;
        // Builds on what the career with seed 20 left in the managers, so nothing may play another
        // career in between.
        var collector = new Collector(new DrawnRaces(player, Count));
        // A result of 400 can also mean that the limit was reached; the names after "but not" tell
        // the two apart.
        int races = collector.Play(most);
        string dear = string.Join(", ", collector.Bought.Where(bought => Collector.IsDear(bought.Thing)).Select(bought => $"{bought.Thing} {bought.Race}"));
        Console.WriteLine($"everything is bought {races} races later: {dear}{(Collector.Missing.Any() ? $"; but not {string.Join(", ", Collector.Missing)}" : "")}");
    }
}
