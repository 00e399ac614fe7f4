using System.Diagnostics;

namespace Overdrift.Tools;

/// <summary>What it costs to simulate a car that is driven hard, effects and sounds included.</summary>
static class Steps
{
    const int Settling = 30 * 60, Counted = 20 * 60;

    /// <summary>Bytes that an ordinary frame with its steps leaves to be collected: one in which no drift, boost or sound begins.</summary>
    public static double Garbage() => Middle(GC.GetAllocatedBytesForCurrentThread);

    public static double Time() => Middle(Stopwatch.GetTimestamp) * 1e6 / Stopwatch.Frequency * Clock.StepTime / Clock.FrameTime;

    /// <summary>The middle one of many frames.</summary>
    static double Middle(Func<long> meter)
    {
        Showroom.Open();
        var hand = new Human(FreeDrive.Begin(Showroom.Tracks[0], Showroom.New(Showroom.Cars[0])).Car);
        var costs = new long[Settling + Counted];
        for (int i = 0; i < costs.Length; i++)
        {
            long before = meter();
            hand.Drive();
            Loop.Run(1);
            costs[i] = meter() - before;
        }
        return costs[Settling..].Order().ElementAt(Counted / 2);
    }
}
