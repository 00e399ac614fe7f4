using System.Net;
using System.Net.Sockets;
using static Overdrift.Tests.GameProcesses;

namespace Overdrift.Tests;

/// <summary>Whole games on their own processes that find each other without a server.</summary>
public sealed class LanRaceTests : IDisposable
{
    readonly Neighbours neighbours = new();
    public void Dispose() => neighbours.Dispose();

    sealed class Neighbours : GameProcesses
    {
        readonly int port = FreePort();

        static int FreePort()
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
            return ((IPEndPoint)socket.LocalEndPoint!).Port;
        }

        public System.Diagnostics.Process Start(string name, int guests, int races) => Start("lan", $"{port}", name, $"{guests}", $"{races}");
    }

    /// <summary>Two races one after the other; somebody vanishes in the middle of the first.</summary>
    [Fact]
    public async Task Neighbours_find_a_host_race_and_see_the_same_result_though_one_vanishes()
    {
        var (ann, bob, cat) = (neighbours.Start("安娜", 2, 2), neighbours.Start("Боб", 0, 2), neighbours.Start("Cat", 0, 2));
        foreach (var guest in new[] { bob, cat }) Assert.Equal("found 安娜的比赛", await Hear(guest, "found"));
        foreach (var guest in new[] { bob, cat }) guest.StandardInput.WriteLine("join");

        await Hear(cat, "half way");
        cat.Kill();
        string result = await Hear(ann, "0:");
        Assert.Matches("^0:(安娜|Боб):[0-9]+:FINISH 1:(安娜|Боб):[0-9]+:(FINISH|UNFINISH) 2:Cat:0:OFFLINE$", result);
        Assert.Equal(result, await Hear(bob, "0:"));

        result = await Hear(ann, "0:");
        Assert.Matches("^0:(安娜|Боб):[0-9]+:FINISH 1:(安娜|Боб):[0-9]+:(FINISH|UNFINISH)$", result);
        Assert.Equal(result, await Hear(bob, "0:"));
        await Task.WhenAll(Hear(ann, "in the lobby"), Hear(bob, "in the lobby"));
    }
}
