using System.Globalization;

namespace Overdrift.Gallery;

/// <summary>
/// The table that cars and tracks are tuned by: each car as it leaves the works, on each track, without a window and always
/// by the same hand. It shows the second of two laps, with a × for each time the car hit something.
/// </summary>
static class Laps
{
    const int Driven = 2;
    const float GivesUpAfter = 400;

    /// <summary>The names of cars and tracks choose among them; "grip" drives without drifts, "full" with the best parts and driver.</summary>
    public static int Print(string[] words)
    {
        Log.Strict = true;
        var complete = words.Contains("full") ? Shopper.CompleteCars() : null;
        Showroom.Open();
        var cars = Chosen(Showroom.Cars, car => car._text, words);
        var tracks = Chosen(Showroom.Tracks, track => track._prefabName, words);
        Console.WriteLine("           PR" + string.Concat(tracks.Select(track => $"{track._prefabName,11}")));
        foreach (var car in cars)
        {
            var info = complete?[car._mountID] ?? Showroom.New(car);
            Console.Write($"{car._text,-8}{info.getPRValue(),5}");
            foreach (var track in tracks)
            {
                var (time, hits) = Drive(track, info, !words.Contains("grip"));
                Console.Write(string.Create(CultureInfo.InvariantCulture, $"{time,8:0.00}{new string('×', Math.Min(hits, 3)),-3}"));
            }
            Console.WriteLine();
        }
        return 0;
    }

    static List<T> Chosen<T>(List<T> all, Func<T, string> name, string[] words) =>
        all.FindAll(one => words.Contains(name(one))) is { Count: > 0 } named ? named : all;

    static (float Time, int Hits) Drive(MapData track, CarInfo info, bool drifts)
    {
        var car = FreeDrive.Begin(track, info).Car;
        var hand = new Hand(car) { Drifts = drifts };
        car.setColltervalTime(1);
        float start = 0;
        while (car.getLap() < Driven && car.getTime() < GivesUpAfter)
        {
            if (car.getLap() < Driven - 1) start = car.getTime();
            hand.Drive();
            Loop.Run(1);
        }
        return (car.getLap() < Driven ? float.PositiveInfinity : car.getTime() - start, car.getStatistics()!._collisionTimes);
    }
}
