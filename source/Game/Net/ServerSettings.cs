using System.Text.Json;

namespace Overdrift.Game;

/// <summary>
/// The servers of this machine's game, from "servers.json" among the player's files; docs/servers.md tells what it may
/// hold. Without that file the game plays alone. Its addresses and keys are never logged.
/// </summary>
public sealed record ServerSettings
{
    const string File = "servers.json";
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web) { RespectNullableAnnotations = true };

    /// <summary>Those in use.</summary>
    public static ServerSettings Current { get; set; } = new();

    public string Web { get; init; } = "";
    public string Forms { get; init; } = "";
    public string Channels { get; init; } = "";
    public string Voice { get; init; } = "";
    public string Game { get; init; } = "";
    public int Port { get; init; }
    /// <summary>What the servers take for a player without an account. The default is no secret: every copy of the game has it.</summary>
    public string TouristPassword { get; init; } = "907381";
    /// <summary>Signs voice clips.</summary>
    public string VoiceKey { get; init; } = "";

    public static void Load()
    {
        if (PlayerFiles.Read(File, bytes => JsonSerializer.Deserialize<ServerSettings>(new MemoryStream(bytes), format)!) is { } settings) settings.Use();
    }

    /// <summary>From now on the game asks these servers.</summary>
    public void Use()
    {
        DebugConfig.s_isConsoleGame = false;
        apply();
        FreshStart.Before(static () => new ServerSettings().apply());
    }

    void apply()
    {
        Current = this;
        HttpProtocolId.INSIDE_URL = HttpProtocolId.EXTERNAL_URL = Web;
        HttpProtocolId.START_URL = HttpProtocolId.debug_Url = Forms;
        (HttpProtocolId.CONFIG_URL, HttpProtocolId.VOICE_URL) = (Channels, Voice);
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = (Game, Port);
    }
}
