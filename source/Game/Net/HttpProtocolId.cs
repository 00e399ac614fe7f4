namespace Overdrift.Game;

/// <summary>Addresses of the servers. An empty one means that there is none, and nothing is sent.</summary>
public static class HttpProtocolId
{
    /// <summary>The web server, at home and for everybody; the names of requests follow directly.</summary>
    public static string INSIDE_URL = "", EXTERNAL_URL = "";
    /// <summary>The script that says how a channel sells.</summary>
    public static string CONFIG_URL = "";
    /// <summary>The script that keeps voice clips.</summary>
    public static string VOICE_URL = "";
    /// <summary>Where the version request goes, and all other form posts.</summary>
    public static string START_URL = "", debug_Url = "";
    /// <summary>Host and port of the game server.</summary>
    public static string game_Url = "";
    public static int socket_Port;
    /// <summary>1: the public servers; else those of the local network.</summary>
    public static int urlMode;

    public static string getURL(ProtocolId id)
    {
        if (id == ProtocolId.QUERY_CHANNEL) return CONFIG_URL;
        string server = urlMode == 1 ? EXTERNAL_URL : INSIDE_URL;
        return server == "" ? "" : server + EunmAtrribute.GetDescribe(id);
    }
}
