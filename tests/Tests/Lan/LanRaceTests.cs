using static Overdrift.Tests.GameProcesses;

namespace Overdrift.Tests;

/// <summary>Whole games on their own processes that find each other without a server.</summary>
public sealed class LanRaceTests : IDisposable
{
    readonly Neighbours neighbours = new();
    public void Dispose() => neighbours.Dispose();

    /// <summary>From the lobby to the result, and on to the next race. First a guest vanishes in the middle, then the host.</summary>
    [Fact]
    public async Task Neighbours_find_a_host_and_race_though_some_vanish()
    {
        var (ann, bob, cat) = (neighbours.Start("安娜", 2, 2), neighbours.Start("Боб", 0, 2), neighbours.Start("Cat", 0, 2));
        foreach (var guest in new[] { bob, cat }) Assert.Equal("found 安娜的比赛", await Hear(guest, "found"));
        foreach (var guest in new[] { bob, cat }) guest.StandardInput.WriteLine("join");

        await Hear(cat, "half way");
        cat.Kill();
        string result = await Hear(ann, "0:");
        Assert.Matches("^0:(安娜|Боб):[0-9]+:FINISH 1:(安娜|Боб):[0-9]+:(FINISH|UNFINISH) 2:Cat:0:OFFLINE$", result);
        Assert.Equal(result, await Hear(bob, "0:"));

        await Hear(ann, "half way");
        ann.Kill();
        await Hear(bob, "in the lobby");
    }
}
