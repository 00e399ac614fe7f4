namespace Overdrift.Game;

public enum HttpRequestType { UNKONW, GET, POST }

/// <summary>One request to the web server. Its address is fixed when it is made.</summary>
public sealed class HttpRequest
{
    public HttpRequest(ProtocolId id, object? body = null)
    {
        (_protocolId, _po, _serverUrl) = (id, body, HttpProtocolId.getURL(id));
        _requestType = body == null ? HttpRequestType.GET : HttpRequestType.POST;
    }

    public ProtocolId _protocolId { get; }
    public HttpRequestType _requestType { get; }
    public string _serverUrl { get; }
    /// <summary>The player waits for it: shows the waiting sign, and says when it fails.</summary>
    public bool _isBlockStartOpera { get; set; } = true;
    /// <summary>Its end hides the waiting sign.</summary>
    public bool _isBlockEndOpera { get; set; } = true;
    public object? _po { get; }

    public static HttpRequest createRequest(ProtocolId id, object body) => new(id, body);
    public static HttpRequest createRequest(ProtocolId id) => new(id);

    public byte[]? getSendBytes() => _po == null ? null : Body.Write(_po);
    public static byte[] getByte<T>(T message) => Body.Write(message);
}
