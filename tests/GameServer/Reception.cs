using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Overdrift.GameServer;

/// <summary>The web side: says where the game server is, and lets players in under any name.</summary>
public sealed class Reception : IDisposable
{
    public const string Script = "api/flashapi.php";

    readonly HttpListener listener = new();
    readonly Server server;

    /// <summary>The address ends with a slash.</summary>
    public Reception(Server server, string address)
    {
        this.server = server;
        listener.Prefixes.Add(address);
        listener.Start();
        _ = Serve();
    }

    public void Dispose() => listener.Close();

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var call = await listener.GetContextAsync();
                call.Response.KeepAlive = false;
                try
                {
                    using var form = new StreamReader(call.Request.InputStream);
                    string[] field = (await form.ReadToEndAsync()).Split('=', 2);
                    await JsonSerializer.SerializeAsync(call.Response.OutputStream, Answer(JsonNode.Parse(WebUtility.UrlDecode(field[^1]))!));
                    call.Response.Close();
                }
                catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException or IOException)
                {
                    call.Response.StatusCode = (int)HttpStatusCode.BadRequest;
                    call.Response.Close();
                }
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { }
    }

    JsonObject Answer(JsonNode asked)
    {
        const int unknown = 1;
        switch ((string?)asked["method"])
        {
            case "GameTools.GetVersion": return new() { ["youkeOn"] = "1", ["ip"] = "127.0.0.1", ["port"] = server.Port };
            case "GameMember.otherLogin":
                string name = (string)asked["param"]!["openid"]!;
                var (uid, key) = server.Register(name);
                return new() { ["ret"] = 0, ["user"] = new JsonObject { ["uid"] = uid, ["nickname"] = name, ["imageurl"] = "" }, ["session_key"] = key };
            default: return new() { ["ret"] = unknown };
        }
    }
}
