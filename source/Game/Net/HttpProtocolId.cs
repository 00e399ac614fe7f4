namespace Overdrift.Game;

/// <summary>Addresses of the servers. An empty one means that there is none, and nothing is sent.</summary>
public static class HttpProtocolId
{
    /// <summary>Where the version request goes, and all other form posts.</summary>
    public static string START_URL = "", debug_Url = "";
    /// <summary>Host and port of the game server.</summary>
    public static string game_Url = "";
    public static int socket_Port;
    /// <summary>1: the public servers; else those of the local network.</summary>
    public static int urlMode;
}
