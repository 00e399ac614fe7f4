using System.Text.Json;

namespace Overdrift.Game;

/// <summary>An answer of the web server, as it came.</summary>
public sealed class HttpResponse
{
    public byte[] _byte { get; private init; } = [];
    public ProtocolId _protocoId { get; private init; }
    /// <summary>Nothing for an answer that the game gave itself.</summary>
    public HttpRequest? _request { get; private init; }

    public static HttpResponse createResponse(ProtocolId id, byte[] bytes, HttpRequest? request)
        => new() { _protocoId = id, _byte = bytes, _request = request };

    public T deserialize<T>() => deserialize<T>(_byte);
    public static T deserialize<T>(byte[] bytes) => Body.Read<T>(bytes);
    public T? deserializeJson<T>() => JsonSerializer.Deserialize<T>(_byte);
}
