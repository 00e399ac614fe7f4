namespace Overdrift.Game;

/// <summary>Both ways to the servers: web requests, and the game server's connection.</summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    public Http _http { get; private set; } = null!;
    public Tcp? _tcp { get; private set; }

    /// <summary>The loader calls it once; from then on every frame ticks it.</summary>
    public void init()
    {
        ServerSettings.Load();
        _http = new();
        _http.init();
        _tcp = new();
        _tcp.init();
        FreshStart.Before(_tcp.close);
    }

    public void update()
    {
        _http?.update();
        _tcp?.update();
    }
}
