using System.Diagnostics;

namespace Overdrift.Tests;

/// <summary>For what other threads, processes and sockets bring.</summary>
static class Patience
{
    /// <summary>Generous: only a fault takes as long.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(4);

    /// <summary>Lets frames go by until it is so, slowly enough for sockets.</summary>
    public static void Until(Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            if (watch.Elapsed > Limit) throw new TimeoutException("it never came to that");
            Loop.Run(1);
        }
    }
}
