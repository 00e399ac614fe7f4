using System.Diagnostics;
using System.Net;
using System.Text.Json;

namespace Overdrift.GameServer;

/// <summary>What "server.json" beside the accounts may say. As it is, only this machine's players come in.</summary>
public sealed record HostSettings
{
    const string File = "server.json";

    /// <summary>The address to listen on; 0.0.0.0 for everybody who can reach this machine.</summary>
    public string Listen { get; init; } = "127.0.0.1";
    public int Port { get; init; } = 9000;
    public int WebPort { get; init; } = 9080;
    /// <summary>What friends must say to come in. Nobody else's machine is let in without one.</summary>
    public string Password { get; init; } = "";
    /// <summary>Signs voice clips.</summary>
    public string VoiceKey { get; init; } = "";

    /// <summary>Seconds: races and waits go by this clock.</summary>
    internal Func<double> Now { get; init; } = static () => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    internal IPAddress Address => IPAddress.TryParse(Listen, out var address) ? address : throw new InvalidDataException($"\"listen\" in {File} has to be an address of this machine, such as 0.0.0.0");

    internal bool IsHereOnly => IPAddress.IsLoopback(Address);

    public static HostSettings Load(string folder)
    {
        string path = Path.Combine(folder, File);
        var settings = System.IO.File.Exists(path) ? JsonSerializer.Deserialize<HostSettings>(new MemoryStream(System.IO.File.ReadAllBytes(path)), JsonSerializerOptions.Web)! : new();
        settings.Check();
        return settings;
    }

    internal void Check()
    {
        const int shortest = 8;
        if (!IsHereOnly && Password.Length < shortest)
            throw new InvalidDataException($"Whoever lets other machines in needs a \"password\" of at least {shortest} letters in {File}, and tells it to friends only.");
    }
}
