using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>Whole games on their own processes, and somebody who wants to spoil it.</summary>
public sealed class MeetingTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
    readonly Server server;
    readonly Reception reception;
    readonly string address = WebServer.FreeAddress();
    readonly List<string> lines = [];
    readonly List<Process> players = [];

    public MeetingTests()
    {
        server = new(line => { lock (lines) lines.Add(line); }, folder);
        reception = new(server, address);
    }

    public void Dispose()
    {
        foreach (var player in players)
        {
            if (!player.HasExited) player.Kill();
            player.Dispose();
        }
        reception.Dispose();
        server.Dispose();
        Directory.Delete(folder, true);
    }

    Process Start(string name)
    {
        var player = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(OnlinePlayer).Assembly.Location, "meet", address + Reception.Script, name])
            { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        players.Add(player);
        return player;
    }

    /// <summary>The faster one loses the connection on the way, and comes back.</summary>
    [Fact]
    public async Task Two_players_meet_and_see_the_same_result_while_a_third_makes_noise()
    {
        using var quiet = new CancellationTokenSource();
        var noise = Task.Run(() => MakeNoise(quiet.Token));
        var (first, second) = (Start("Ann"), Start("Bob"));
        first.StandardInput.WriteLine("new");
        string number = (await first.StandardOutput.ReadLineAsync())!;
        Assert.Matches("^[1-9][0-9]{5}$", number);
        second.StandardInput.WriteLine(number);
        await second.StandardOutput.ReadLineAsync();

        string result = (await first.StandardOutput.ReadLineAsync())!;
        Assert.Equal("0:Bob:2:FINISH 1:Ann:5:FINISH others:1 ranks:True", result);
        Assert.Equal(result, await second.StandardOutput.ReadLineAsync());
        quiet.Cancel();
        Assert.True(await noise > 0);
        lock (lines) Assert.Contains(lines, line => line.StartsWith("a stranger: "));
    }

    /// <summary>Returns how often the server had enough.</summary>
    int MakeNoise(CancellationToken quiet)
    {
        var random = new Random(3);
        var junk = new byte[5000];
        int thrownOut = 0;
        while (!quiet.IsCancellationRequested)
        {
            using var socket = new TcpClient();
            socket.Connect(IPAddress.Loopback, server.Port);
            try
            {
                for (int i = 0; i < 100; i++)
                {
                    random.NextBytes(junk);
                    // Every other time with a head that looks right.
                    if (i % 2 == 0) new byte[] { 0, 0, 0, 0, 232, 3, 4, 0 }.CopyTo(junk, 0);
                    socket.GetStream().Write(junk, 0, random.Next(junk.Length));
                }
            }
            catch (IOException) { thrownOut++; }
        }
        return thrownOut;
    }
}
