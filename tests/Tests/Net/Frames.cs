using System.Diagnostics;

namespace Overdrift.Tests;

static class Frames
{
    /// <summary>Generous: only a fault takes as long.</summary>
    static readonly TimeSpan limit = TimeSpan.FromSeconds(60);

    /// <summary>They go by until it is so, slowly enough for sockets.</summary>
    public static void Until(Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            if (watch.Elapsed > limit) throw new TimeoutException("it never came to that");
            Loop.Run(1);
        }
    }
}
