using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Overdrift.Tests;

/// <summary>Whole games without windows on their own processes, all by one clock.</summary>
class GameProcesses : IDisposable
{
    /// <summary>On the clock; the games have the places behind it.</summary>
    protected const int OwnPlace = 0;

    /// <summary>Far longer than any race takes on the slowest machine.</summary>
    static readonly TimeSpan stuckAfter = TimeSpan.FromMinutes(6);

    readonly List<Process> players = [];
    readonly CancellationTokenSource end = new();
    readonly Task watch;

    public GameProcesses()
    {
        Clock = new(ClockFile);
        watch = Task.Run(Watch);
    }

    protected string Folder { get; } = Directory.CreateTempSubdirectory("overdrift-").FullName;
    public SharedClock Clock { get; }
    string ClockFile => Path.Combine(Folder, "clock");

    /// <summary>Nobody waits for whoever has ended.</summary>
    void Watch()
    {
        while (!end.IsCancellationRequested)
        {
            Tick();
            lock (players)
                for (int i = 0; i < players.Count; i++)
                    if (players[i].HasExited) Clock.Leave(i + 1);
            Thread.Sleep(1);
        }
    }

    protected virtual void Tick() { }

    /// <summary>The words of <see cref="Program"/>; behind them come the clock and the place on it. The others wait while it starts, as it would take no time.</summary>
    protected Process Start(params string[] words)
    {
        lock (players)
        {
            // Whoever comes takes the place of one who has gone.
            int place = players.FindIndex(static player => player.HasExited);
            if (place < 0) place = players.Count;
            Clock.Join(place + 1);
            string[] all = [typeof(GameProcesses).Assembly.Location, .. words, ClockFile, $"{place + 1}"];
            var player = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, all) { RedirectStandardInput = true, RedirectStandardOutput = true, StandardOutputEncoding = System.Text.Encoding.UTF8 })!;
            if (place < players.Count) players[place] = player;
            else players.Add(player);
            return player;
        }
    }

    /// <summary>The next line that a player says; what the game logs is passed over. Somebody who is stuck holds up no tests for ever.</summary>
    public static async Task<string> Hear(Process player, string start)
    {
        using var silence = new CancellationTokenSource(stuckAfter);
        try
        {
            while (await player.StandardOutput.ReadLineAsync(silence.Token) is { } line)
                if (Regex.IsMatch(line, "^" + start)) return line;
        }
        catch (OperationCanceledException) { throw new TimeoutException($"a player is stuck and never says \"{start}\""); }
        throw new EndOfStreamException($"a player left without saying \"{start}\"");
    }

    public virtual void Dispose()
    {
        end.Cancel();
        watch.Wait();
        foreach (var player in players)
        {
            if (!player.HasExited) player.Kill();
            player.WaitForExit();
            player.Dispose();
        }
        Clock.Dispose();
        Directory.Delete(Folder, true);
    }
}
