using System.Globalization;

namespace Overdrift.Tools;

/// <summary>
/// The table that cars and tracks are tuned by: what a lap takes human hands, without a window, and what drifts and nitro are worth to
/// them. Behind each time stands how often the car touched something on that lap.
/// </summary>
static class Laps
{
    const float GivesUpAfter = 200;
    static bool tells;
    static readonly (string Name, bool Drifts, bool UsesNitro)[] ways = [("steers", false, false), ("drifts", true, false), ("nitro", false, true), ("both", true, true)];

    /// <summary>Names choose cars and tracks; "full" takes the best parts and driver, "once" drives with both alone, "times=N" takes the mean of more laps, "where" tells of each touch and halt, "_maxAcc*1.2" or "_maxAcc=8" tries a number without touching the tables.</summary>
    public static int Print(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Log.Strict = true;
        var complete = words.Contains("full") ? Shopper.CompleteCars() : null;
        int times = words.FirstOrDefault(word => word.StartsWith("times=")) is { } given ? int.Parse(given[6..]) : 2;
        Showroom.Open();
        foreach (string word in words)
            if (word.Split('=', '*') is [['_', ..] and var row, var value])
                foreach (var car in Showroom.Cars) Try(car, row, float.Parse(value), word.Contains('*'));
        tells = words.Contains("where");
        var tried = words.Contains("once") ? ways[^1..] : ways;
        Console.WriteLine($"{"",-25}" + string.Concat(tried.Select(way => $"{way.Name,14}")) + (tried.Length > 1 ? "   drifts win   nitro wins" : ""));
        foreach (var track in Chosen(Showroom.Tracks, track => track._prefabName, words))
            foreach (var car in Chosen(Showroom.Cars, car => car._text, words))
            {
                var info = complete?[car._mountID] ?? Showroom.New(car);
                var laps = tried.Select(way => Drive(track, info, way.Drifts, way.UsesNitro, times)).ToArray();
                Console.WriteLine($"{track._prefabName,-8}{car._text,-9}PR {info.getPRValue(),4} " + string.Concat(laps.Select(lap => $"{lap.Time,9:0.0} ({lap.Hits:0})".PadLeft(14)))
                    + (laps.Length > 1 ? $"{laps[2].Time - laps[3].Time,13:0.0}{laps[1].Time - laps[3].Time,13:0.0}" : ""));
            }
        return 0;
    }

    static void Try(MountData car, string row, float value, bool isFactor)
    {
        var number = typeof(MountData).GetField(row) ?? throw new ArgumentException($"cars have no {row}");
        number.SetValue(car, isFactor ? (float)number.GetValue(car)! * value : value);
    }

    static List<T> Chosen<T>(List<T> all, Func<T, string> name, string[] words) =>
        all.FindAll(one => words.Contains(name(one))) is { Count: > 0 } named ? named : all;

    /// <summary>The laps after the first, which begins on the grid.</summary>
    static (float Time, float Hits) Drive(MapData track, CarInfo info, bool drifts, bool nitro, int laps)
    {
        var car = FreeDrive.Begin(track, info).Car;
        IDriver hand = new Human(car) { Drifts = drifts, UsesNitro = nitro };
        car.setColltervalTime(1);
        float start = 0;
        int hits = 0;
        var trouble = tells ? new Trouble(car) : null;
        while (car.getLap() <= laps)
        {
            if (car.getTime() > GivesUpAfter * (laps + 1)) return (float.PositiveInfinity, 0);
            if (car.getLap() < 1) (start, hits) = (car.getTime(), car.getStatistics()!._collisionTimes);
            hand.Drive();
            Loop.Run(1);
            trouble?.Look();
        }
        return ((car.getTime() - start) / laps, (car.getStatistics()!._collisionTimes - hits) / (float)laps);
    }
}
