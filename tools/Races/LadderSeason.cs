using System.Globalization;

namespace Overdrift.Tools;

/// <summary>
/// Races the ladder at several scores with every car and prints the places of a decent player: rivals are a match when neither
/// the first nor the last place is certain anywhere.
/// </summary>
static class LadderSeason
{
    const int Track = 1, Usual = 5;
    /// <summary>Rivals change between them, and from the last one on no more.</summary>
    static readonly int[] scores = [0, 200, 500, 900];

    /// <param name="words">How often each is raced, then the scores.</param>
    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        int[] numbers = [.. words.Select(int.Parse)];
        int times = numbers is [var first, ..] ? first : Usual;
        HeadlessGame.Start();
        short[] cars = [.. DaoManager.Instance._mountDao._playerls.Keys];
        Console.WriteLine($"score   {string.Join("", cars.Select(car => $"{BusinessManager.Instance._mountBiz.getCarName(car),-14}"))} mean");
        foreach (int score in numbers.Length > 1 ? numbers[1..] : scores)
        {
            var places = new List<int>();
            Console.Write($"{score,5}   ");
            foreach (short car in cars)
            {
                int[] here = [.. Enumerable.Range(1, times).Select(seed => Race(score, car, seed))];
                places.AddRange(here);
                Console.Write($"{string.Join(" ", here),-14}");
            }
            Console.WriteLine($"{places.Average():0.0}");
        }
        return 0;
    }

    static int Race(int score, short car, int seed)
    {
        HeadlessGame.Start();
        EntityManager.Instance._ladderEntity._integral = score;
        EntityManager.Instance._mountEntity._lastUseCar = BusinessManager.Instance._mountBiz.getCarInfoByID(car);
        var race = HeadlessRace.Ladder(Track, seed);
        if (!HeadlessRace.RunUntil(() => race.IsOver, 600)) throw new InvalidOperationException("the race never ended");
        return race.Controller!.getPlayerCar()!.getStatistics()!._finalRank;
    }
}
