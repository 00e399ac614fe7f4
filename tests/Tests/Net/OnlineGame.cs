using System.Text.Json;

namespace Overdrift.Tests;

/// <summary>A loaded game that asks the servers of its test.</summary>
public abstract class OnlineGame : LoadedGame
{
    /// <summary>Fields are there already when it is asked.</summary>
    protected abstract ServerSettings Servers { get; }

    protected OnlineGame()
    {
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(Servers));
        Restart();
    }

    protected static Tcp Session => NetworkManager.Instance._tcp!;
}
