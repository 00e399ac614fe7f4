using System.Net;
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>A host in the local network, as it tells about itself.</summary>
public sealed record HostRecord
{
    public string Type { get; init; } = "";
    /// <summary>The same host may answer through several networks.</summary>
    public Guid Id { get; init; }
    public string GameName { get; init; } = "";
    public string Comment { get; init; } = "";
    /// <summary>The host's own player is one of them.</summary>
    public int ConnectedPlayers { get; init; }
    public int PlayerLimit { get; init; }
    public int Port { get; init; }

    /// <summary>Where its answer came from.</summary>
    [JsonIgnore] public IPEndPoint? Address { get; init; }
}

/// <summary>Who hosts a race of this type?</summary>
public sealed record HostQuestion(string Asks);
