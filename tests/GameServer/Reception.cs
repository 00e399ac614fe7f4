/*
 * Turns each web call into one byte array and writes it back. The door hands every call to the
 * outer Answer, which chooses by path and method: a POST under web/ goes to Server.Ask, other
 * POSTs are forms answered in JSON, and the rest look for a voice clip or a face. Nothing is kept
 * here; logins, accounts and clips belong to the Server. Input that cannot be read surfaces as an
 * exception and leaves as status 400 with an empty body.
 */
using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Overdrift.GameServer;

/// <summary>The web side: says where the game server is, lets players in, keeps what they say and shows their faces.</summary>
public sealed class Reception : IDisposable
{
    public const string Script = "api/flashapi.php", VoiceScript = Voices.Script, WebPath = "web/", ChannelScript = "channels";

    readonly Server server;
    readonly WebDoor door;

    /// <param name="patience">With one call; 20 s when nothing is said.</param>
    public Reception(Server server, TimeSpan? patience = null)
    {
        this.server = server;
        // The door listens as soon as it is built and may call Answer at once, so the server field
        // has to be set first.
        door = new(server.Settings.Address, server.Settings.WebPort, Answer, patience ?? TimeSpan.FromSeconds(20));
    }

    /// <summary>For players on this machine.</summary>
    public string Address => door.Address;

    public void Dispose() => door.Dispose();

    async Task Answer(HttpContext call)
    {
        byte[] body;
        try { body = await Answer(call.Request, call.Request.Path.Value!.TrimStart('/')); }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException or InvalidDataException or Google.Protobuf.InvalidProtocolBufferException)
        {
            (body, call.Response.StatusCode) = ([], StatusCodes.Status400BadRequest);
        }
        call.Response.ContentLength = body.Length;
        await call.Response.Body.WriteAsync(body);
    }

    async Task<byte[]> Answer(HttpRequest request, string path)
    {
        // A web page that reaches this machine under a name of its own is no player.
        if (server.Settings.IsHereOnly && request.Host.Host != "localhost" && !IPAddress.TryParse(request.Host.Host, out _)) throw new InvalidDataException("nobody here has that name");
        if (path == ChannelScript) return "{}"u8.ToArray();
        if (request.Method != HttpMethods.Post) return Find(path);
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        return path.StartsWith(WebPath) ? server.Ask(path[WebPath.Length..], Fields.Read(body.ToArray())).ToBytes() : Answer(request, ReadForm(body.ToArray()));
    }

    /// <summary>
    /// Names are taken as sent and only values are decoded. A repeated name keeps its last value,
    /// and a field without "=" has its own name as value: "a=1&amp;a=2&amp;b" gives a = "2" and b =
    /// "b". Splitting at the first "=" leaves later ones in the value.
    /// </summary>
    static Dictionary<string, string> ReadForm(byte[] form)
        => Encoding.UTF8.GetString(form).Split('&').Select(field => field.Split('=', 2))
            .GroupBy(field => field[0]).ToDictionary(field => field.Key, field => WebUtility.UrlDecode(field.Last()[^1]));

    /// <summary>
    /// A form without win_param parses an empty text, which throws and so ends as status 400.
    /// </summary>
    byte[] Answer(HttpRequest request, Dictionary<string, string> form) => JsonSerializer.SerializeToUtf8Bytes(
        request.Path.Value!.EndsWith(Voices.Script) ? KeepVoice(request, form) : Answer(request, JsonNode.Parse(form.GetValueOrDefault("win_param", ""))!),
        new JsonSerializerOptions { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });

    /// <summary>
    /// Built from the host that the caller used, so links in an answer lead back the way the call
    /// came.
    /// </summary>
    static string Root(HttpRequest request) => $"http://{request.Host}/";

    JsonObject KeepVoice(HttpRequest request, Dictionary<string, string> form)
    {
        // On success errorMsg carries the clip's address, not an error.
        int number = server.Voices.Keep(form.GetValueOrDefault("sign", ""), form.GetValueOrDefault("data", ""));
        return number == 0 ? new() { ["errorCode"] = "1", ["errorMsg"] = "" } : new() { ["errorCode"] = "0", ["errorMsg"] = $"{Root(request)}{Voices.Path}{number}" };
    }

    byte[] Find(string path)
    {
        // The number is put back behind the prefix and compared with the whole path, so "voice/12"
        // is found but "voice/012" and "x/voice/12" are not.
        int number = int.TryParse(path[(path.LastIndexOf('/') + 1)..], out int found) ? found : 0;
        if (path == Voices.Path + number && server.Voices.Find(number) is { } clip) return Encoding.ASCII.GetBytes(clip);
        if (path == Faces.Path + number) return Faces.Draw((uint)number);
        throw new InvalidDataException("there is no such page");
    }

    JsonObject Answer(HttpRequest request, JsonNode asked)
    {
        const int refused = 1;
        switch ((string?)asked["method"])
        {
            case "GameTools.GetVersion": return new() { ["youkeOn"] = "1", ["ip"] = request.Host.Host, ["port"] = server.Port };
            case "GameMember.otherLogin":
                var login = asked["param"]!;
                // A login that Register turns down leaves the switch and gets the same refusal as
                // an unknown method.
                if (server.Register((string)login["openid"]!, (string?)asked["key"] ?? "", (string?)login["pwd"] ?? "", Root(request)) is not var (uid, name, key)) break;
                return new()
                {
                    ["ret"] = 0, ["session_key"] = key,
                    ["user"] = new JsonObject { ["uid"] = uid, ["nickname"] = name, ["imageurl"] = $"{Root(request)}{Faces.Path}{uid}" },
                };
        }
        return new() { ["ret"] = refused };
    }
}
