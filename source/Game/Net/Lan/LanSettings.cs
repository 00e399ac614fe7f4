using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text.Json;

namespace Overdrift.Game;

/// <summary>Where races without a server find each other, from "lan.json" among the player's files; docs/servers.md tells more.</summary>
public sealed record LanSettings
{
    const string File = "lan.json";
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web) { RespectNullableAnnotations = true };

    /// <summary>Who is asked for hosts: a network's broadcast address, or one machine's. Empty: every network that this machine is in.</summary>
    public string Address { get; init; } = "";
    /// <summary>Of the search (UDP) and of the race (TCP).</summary>
    public int Port { get; init; } = 2001;

    public static LanSettings Read() => PlayerFiles.Read(File, static bytes => check(JsonSerializer.Deserialize<LanSettings>(new MemoryStream(bytes), format)!)) ?? new();

    static LanSettings check(LanSettings read)
    {
        if (read.Port is <= 0 or > IPEndPoint.MaxPort) throw new InvalidDataException($"there is no port {read.Port}");
        return read.Address == "" || IPAddress.TryParse(read.Address, out _) ? read : throw new InvalidDataException($"{read.Address} is no address");
    }

    /// <summary>Nobody on another machine takes part.</summary>
    public bool IsHereOnly => Address != "" && IPAddress.IsLoopback(IPAddress.Parse(Address));

    public IEnumerable<IPAddress> Asked() => Address != "" ? [IPAddress.Parse(Address)] : networks();

    static IEnumerable<IPAddress> networks()
    {
        foreach (var card in NetworkInterface.GetAllNetworkInterfaces())
        {
            if (card.OperationalStatus == OperationalStatus.Down) continue;
            foreach (var own in card.GetIPProperties().UnicastAddresses)
                if (own.Address.AddressFamily == AddressFamily.InterNetwork) yield return everybody(own.Address.GetAddressBytes(), own.IPv4Mask.GetAddressBytes());
        }
    }

    static IPAddress everybody(byte[] own, byte[] mask) => new([.. own.Zip(mask, static (part, net) => (byte)(part | ~net))]);
}
