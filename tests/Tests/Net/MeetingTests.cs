using System.Net;
using System.Net.Sockets;
using static Overdrift.Tests.GameProcesses;

namespace Overdrift.Tests;

/// <summary>Whole games on their own processes, and somebody who wants to spoil it.</summary>
public sealed class MeetingTests : IDisposable
{
    readonly List<string> lines = [];
    readonly Friends friends;

    public MeetingTests() => friends = new(line => { lock (lines) lines.Add(line); });
    public void Dispose() => friends.Dispose();

    /// <summary>From the lobby into a room, to a result and into the room again. One of them loses the line for five seconds in the middle of the race.</summary>
    [Fact]
    public async Task Two_players_race_and_see_the_same_result_though_a_line_is_cut_and_a_third_makes_noise()
    {
        using var quiet = new CancellationTokenSource();
        var noise = Task.Run(() => MakeNoise(quiet.Token));
        using var line = new Line(friends.Server.Port);
        var (first, second) = (friends.Start("Ann", 2), friends.Start("Bob", 2, port: line.Port));
        first.StandardInput.WriteLine("new");
        string number = await Hear(first, "[1-9][0-9]{5}$");
        second.StandardInput.WriteLine(number);
        await Hear(second, number);

        await Hear(second, "half way");
        line.Cut();
        double mended = friends.Clock.Seconds + 5;
        while (friends.Clock.Seconds < mended) await Task.Delay(1);
        line.Mend();

        string result = await Hear(first, "0:");
        Assert.Matches("^0:(Ann|Bob):[0-9]+:FINISH 1:(Ann|Bob):[0-9]+:FINISH$", result);
        Assert.Equal(result, await Hear(second, "0:"));
        Assert.Equal([$"back in room {number} with 2", $"back in room {number} with 2"], await Task.WhenAll(Hear(first, "back"), Hear(second, "back")));
        quiet.Cancel();
        Assert.True(await noise > 0);
        lock (lines) Assert.Contains(lines, line => line.StartsWith("a stranger: "));
    }

    /// <summary>Somebody's game ends in the middle of the race and is started again: the friends need not even notice.</summary>
    [Fact]
    public async Task Whoever_starts_the_game_again_is_back_in_the_race_and_then_in_the_room()
    {
        var (ann, bob) = (friends.Start("Ann", 2, races: 2), friends.Start("Bob", 2, races: 2));
        ann.StandardInput.WriteLine("new");
        string number = await Hear(ann, "[1-9][0-9]{5}$");
        bob.StandardInput.WriteLine(number);
        await Hear(ann, "off");
        ann.Kill();
        ann = friends.Start("Ann", 2);
        Assert.Matches("^sees Bob Ann, [1-9][0-9]+m, a map, the road$", await Hear(ann, "sees"));
        for (int race = 0; race < 2; race++)
        {
            string result = await Hear(ann, "0:");
            Assert.Matches("^0:(Ann|Bob):[0-9]+:FINISH 1:(Ann|Bob):", result);
            Assert.Equal(result, await Hear(bob, "0:"));
        }
        Assert.Equal([$"back in room {number} with 2", $"back in room {number} with 2"], await Task.WhenAll(Hear(ann, "back"), Hear(bob, "back")));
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
            try
            {
                socket.Connect(IPAddress.Loopback, friends.Server.Port);
                for (int i = 0; i < 100; i++)
                {
                    random.NextBytes(junk);
                    // Every other time with a head that looks right.
                    if (i % 2 == 0) new byte[] { 0, 0, 0, 0, 232, 3, 4, 0 }.CopyTo(junk, 0);
                    socket.GetStream().Write(junk, 0, random.Next(junk.Length));
                }
            }
            catch (IOException) { thrownOut++; }
            Thread.Sleep(1);
        }
        return thrownOut;
    }
}
