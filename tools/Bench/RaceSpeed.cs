using System.Diagnostics;

namespace Overdrift.Tools;

/// <summary>A race of six cars with their drivers on one core, without a window.</summary>
static class RaceSpeed
{
    /// <summary>A classic race against five; everybody is warm when it is measured.</summary>
    const byte Stage = 2;
    const float Warm = 30, Measured = 60;
    const int Rounds = 8, Stretches = 30;

    /// <summary>What the player's hands did in each frame of the first round.</summary>
    static readonly List<(int Turn, bool Brakes, bool Burns)> hands = [];

    /// <summary>Drives the first round by himself and all others alike: his thoughts cost more than the race, which is what is measured.</summary>
    sealed class SameHands(IDriver driver) : IDriver
    {
        readonly bool repeats = hands.Count > 0;
        int frame = -1;

        public CarPlayer Car => driver.Car;
        public bool Drifts { get => driver.Drifts; set => driver.Drifts = value; }
        public bool UsesNitro { get => driver.UsesNitro; set => driver.UsesNitro = value; }
        public int Turn => hands[frame].Turn;
        public bool Brakes => hands[frame].Brakes;
        public bool Burns => hands[frame].Burns;

        public void Look()
        {
            frame++;
            if (repeats) return;
            driver.Look();
            hands.Add((driver.Turn, driver.Brakes, driver.Burns));
        }
    }

    static void Start()
    {
        HeadlessGame.Start();
        var race = HeadlessRace.Stage(Stage);
        race.Hud.Driver = new SameHands(race.Hud.Driver!);
        if (race.Controller!.getCars().Count != 6) throw new InvalidOperationException("six cars should race here");
        Loop.RunSeconds(Warm);
    }

    /// <summary>
    /// How many times faster than real time. Other programs only ever make it slower, so each stretch of the race counts as
    /// in its fastest round.
    /// </summary>
    public static double Times()
    {
        double[] fastest = [.. Enumerable.Repeat(double.MaxValue, Stretches)];
        for (int round = 0; round < Rounds; round++)
        {
            Start();
            for (int i = 0; i < Stretches; i++)
            {
                var watch = Stopwatch.StartNew();
                Loop.RunSeconds(Measured / Stretches);
                fastest[i] = Math.Min(fastest[i], watch.Elapsed.TotalSeconds);
            }
        }
        return Measured / fastest.Sum();
    }

    /// <summary>Bytes that an ordinary frame leaves to be collected: one in which no boost or sound begins.</summary>
    public static double Garbage()
    {
        Start();
        var left = new long[(int)(Measured / Clock.FrameTime)];
        for (int i = 0; i < left.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Run(1);
            left[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return left.Order().ElementAt(left.Length / 2);
    }
}
