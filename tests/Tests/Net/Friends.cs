using System.Diagnostics;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A game server and players on their own processes, all by one clock.</summary>
sealed class Friends : IDisposable
{
    const int ServersPlace = 0;

    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
    readonly string address = WebServer.FreeAddress();
    readonly Reception reception;
    readonly List<Process> players = [];
    readonly CancellationTokenSource end = new();
    readonly Task watch;

    public Friends(Action<string> log)
    {
        Clock = new(ClockFile);
        Server = new(log, folder, new() { Port = 0, Now = () => Clock.Seconds });
        reception = new(Server, address);
        Clock.Join(ServersPlace);
        watch = Task.Run(Watch);
    }

    public Server Server { get; }
    public SharedClock Clock { get; }
    string ClockFile => Path.Combine(folder, "clock");

    /// <summary>Nobody runs ahead of the server, nor waits for whoever has ended.</summary>
    void Watch()
    {
        while (!end.IsCancellationRequested)
        {
            Server.Obey([]);
            Clock.Look(ServersPlace);
            lock (players)
                for (int i = 0; i < players.Count; i++)
                    if (players[i].HasExited) Clock.Leave(i + 1);
            Thread.Sleep(1);
        }
    }

    public Process Start(string name, int friends, int races = 1, int port = 0)
    {
        lock (players)
        {
            string[] words = [typeof(OnlinePlayer).Assembly.Location, "meet", address + Reception.Script, $"{port}", name, ClockFile, $"{players.Count + 1}", $"{friends}", $"{races}"];
            var player = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, words) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
            players.Add(player);
            return player;
        }
    }

    /// <summary>The next line that a player says; what the game logs is passed over.</summary>
    public static async Task<string> Hear(Process player, string start)
    {
        while (await player.StandardOutput.ReadLineAsync() is { } line)
            if (System.Text.RegularExpressions.Regex.IsMatch(line, "^" + start)) return line;
        throw new EndOfStreamException($"a player left without saying \"{start}\"");
    }

    public void Dispose()
    {
        end.Cancel();
        watch.Wait();
        foreach (var player in players)
        {
            if (!player.HasExited) player.Kill();
            player.WaitForExit();
            player.Dispose();
        }
        reception.Dispose();
        Server.Dispose();
        Clock.Dispose();
        Directory.Delete(folder, true);
    }
}
