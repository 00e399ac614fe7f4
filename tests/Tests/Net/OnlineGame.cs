using System.Text.Json;

namespace Overdrift.Tests;

/// <summary>A loaded game that asks the servers of its test.</summary>
public abstract class OnlineGame : LoadedGame
{
    /// <summary>Generous: only a fault takes as long.</summary>
    static readonly TimeSpan limit = TimeSpan.FromSeconds(60);

    /// <summary>Fields are there already when it is asked.</summary>
    protected abstract ServerSettings Servers { get; }

    protected OnlineGame()
    {
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(Servers));
        Overdrift.Game.ThreadPool.Instance.init();
        NetworkManager.Instance.init();
        ProtocolControllerManager.Instance.init();
    }

    protected static Tcp Session => NetworkManager.Instance._tcp!;

    /// <summary>Frames go by until it is so.</summary>
    protected static void Until(Func<bool> isSo)
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            Assert.True(watch.Elapsed < limit, "it never came to that");
            Loop.Run(1);
        }
    }
}
