using System.Diagnostics;
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Measures the real thing and prints a line for each: name, value, unit.</summary>
static class Measures
{
    sealed record Measure(string Name, string Unit, Func<double> Take);

    static readonly Measure[] all =
    [
        new("ray", "µs", Queries.Ray),
        new("sweep", "µs", Queries.Sweep),
        new("frame-low", "ms", () => Frames.Time(Grade.Low)),
        new("frame-mid", "ms", () => Frames.Time(Grade.Mid)),
        new("frame-high", "ms", () => Frames.Time(Grade.High)),
        new("frame-ultra", "ms", () => Frames.Time(Grade.Ultra)),
        new("work-low", "ms", () => Frames.Work(Grade.Low)),
        new("work-mid", "ms", () => Frames.Work(Grade.Mid)),
        new("work-high", "ms", () => Frames.Work(Grade.High)),
        new("triangles", "a picture", Frames.Triangles),
        new("frame-alloc", "bytes", Frames.Garbage),
        new("step-alloc", "bytes", Steps.Garbage),
        new("step", "µs", Steps.Time),
        new("race-speed", "× real time", RaceSpeed.Times),
        new("race-alloc", "bytes", RaceSpeed.Garbage),
        new("first-picture", "s", FirstPicture),
    ];

    /// <summary>All of them, or those named; "laps" prints a table of its own, "parts TRACK" what each part of a picture costs, "triangles TRACK" what its fullest is made of.</summary>
    public static int Run(string[] names)
    {
        if (names is ["laps", .. var chosen]) return Laps.Print(chosen);
        if (names is ["parts", var track]) return Frames.PrintParts(track);
        if (names is ["triangles", var one])
        {
            Console.WriteLine($"triangles {Frames.FullestOf(one)} a picture");
            return 0;
        }
        if (names.FirstOrDefault(n => !all.Any(m => m.Name == n)) is { } unknown)
        {
            Console.Error.WriteLine($"There is no measure {unknown}. There are: {string.Join(", ", all.Select(m => m.Name))}.");
            return 1;
        }
        foreach (var measure in all)
            if (names.Length == 0 || names.Contains(measure.Name))
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{measure.Name} {measure.Take():0.###} {measure.Unit}"));
        return 0;
    }

    /// <summary>From the start of the program to the first picture of the intro, in a program of its own. The middle of three.</summary>
    static double FirstPicture()
    {
        var times = new double[3];
        for (int i = 0; i < times.Length; i++)
        {
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(GalleryScene).Assembly.Location, "--first-picture", "game"]) { RedirectStandardOutput = true })!;
            string last = game.StandardOutput.ReadToEnd().Trim().Split('\n')[^1];
            game.WaitForExit();
            times[i] = double.Parse(last, CultureInfo.InvariantCulture);
        }
        return times.Order().ElementAt(times.Length / 2);
    }
}
