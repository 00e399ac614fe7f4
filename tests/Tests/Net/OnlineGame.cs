using System.Text.Json;

namespace Overdrift.Tests;

/// <summary>A loaded game that asks the servers of its test.</summary>
public abstract class OnlineGame : LoadedGame
{
    /// <summary>Fields are there already when it is asked.</summary>
    protected abstract ServerSettings Servers { get; }

    protected OnlineGame()
    {
        // With the mark that some editors put before UTF-8.
        PlayerFiles.Write("servers.json", [.. System.Text.Encoding.UTF8.Preamble, .. JsonSerializer.SerializeToUtf8Bytes(Servers)]);
        Restart();
    }

    protected static Tcp Session => NetworkManager.Instance._tcp!;
}
