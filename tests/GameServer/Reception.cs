using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Overdrift.GameServer;

/// <summary>The web side: says where the game server is, lets players in, keeps what they say and shows their faces.</summary>
public sealed class Reception : IDisposable
{
    public const string Script = "api/flashapi.php", VoiceScript = Voices.Script, WebPath = "web/", ChannelScript = "channels";

    const int LongestForm = 1 << 20, MostCalls = 64;

    readonly HttpListener listener = new();
    readonly List<HttpListenerContext> calls = [];
    readonly Server server;

    /// <summary>For one call.</summary>
    internal TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>The address ends with a slash.</summary>
    public Reception(Server server, string address)
    {
        this.server = server;
        listener.Prefixes.Add(address);
        listener.Start();
        _ = Serve();
    }

    public void Dispose() => listener.Close();

    /// <summary>Nobody waits for another's call, and whoever dawdles or hangs up ends only their own.</summary>
    async Task Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                var call = await listener.GetContextAsync();
                Admit(call);
                _ = Answer(call);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { }
        }
    }

    /// <summary>A game's call takes a moment: when there are too many, the oldest has to go.</summary>
    void Admit(HttpListenerContext call)
    {
        HttpListenerContext? oldest = null;
        lock (calls)
        {
            calls.Add(call);
            if (calls.Count > MostCalls)
            {
                oldest = calls[0];
                calls.RemoveAt(0);
            }
        }
        oldest?.Response.Abort();
    }

    async Task Answer(HttpListenerContext call)
    {
        try
        {
            call.Response.KeepAlive = false;
            var answer = Write(call);
            if (await Task.WhenAny(answer, Task.Delay(Patience)) != answer) call.Response.Abort();
            await answer;
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or IOException or InvalidOperationException) { call.Response.Abort(); }
        finally
        {
            lock (calls) calls.Remove(call);
        }
    }

    async Task Write(HttpListenerContext call)
    {
        byte[] body;
        try { body = await Answer(call.Request, call.Request.Url!.AbsolutePath.TrimStart('/')); }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException or InvalidDataException or Google.Protobuf.InvalidProtocolBufferException)
        {
            (body, call.Response.StatusCode) = ([], (int)HttpStatusCode.BadRequest);
        }
        call.Response.ContentLength64 = body.Length;
        await call.Response.OutputStream.WriteAsync(body);
        call.Response.Close();
    }

    async Task<byte[]> Answer(HttpListenerRequest request, string path)
    {
        if (path == ChannelScript) return "{}"u8.ToArray();
        if (request.HttpMethod != "POST") return Find(path);
        byte[] body = await Read(request);
        return path.StartsWith(WebPath) ? server.Ask(path[WebPath.Length..], Fields.Read(body)).ToBytes() : Answer(request, ReadForm(body));
    }

    static async Task<byte[]> Read(HttpListenerRequest request)
    {
        var (form, part) = (new MemoryStream(), new byte[8192]);
        for (int count; (count = await request.InputStream.ReadAsync(part)) > 0; form.Write(part, 0, count))
            if (form.Length > LongestForm) throw new InvalidDataException("this form is too long");
        return form.ToArray();
    }

    static Dictionary<string, string> ReadForm(byte[] form)
        => Encoding.UTF8.GetString(form).Split('&').Select(field => field.Split('=', 2))
            .GroupBy(field => field[0]).ToDictionary(field => field.Key, field => WebUtility.UrlDecode(field.Last()[^1]));

    byte[] Answer(HttpListenerRequest request, Dictionary<string, string> form) => JsonSerializer.SerializeToUtf8Bytes(
        request.Url!.AbsolutePath.EndsWith(Voices.Script) ? KeepVoice(request, form) : Answer(request, JsonNode.Parse(form.GetValueOrDefault("win_param", ""))!),
        new JsonSerializerOptions { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });

    static string Root(HttpListenerRequest request) => request.Url!.GetLeftPart(UriPartial.Authority) + '/';

    JsonObject KeepVoice(HttpListenerRequest request, Dictionary<string, string> form)
    {
        int number = server.Voices.Keep(form.GetValueOrDefault("sign", ""), form.GetValueOrDefault("data", ""));
        return number == 0 ? new() { ["errorCode"] = "1", ["errorMsg"] = "" } : new() { ["errorCode"] = "0", ["errorMsg"] = $"{Root(request)}{Voices.Path}{number}" };
    }

    byte[] Find(string path)
    {
        int number = int.TryParse(path[(path.LastIndexOf('/') + 1)..], out int found) ? found : 0;
        if (path == Voices.Path + number && server.Voices.Find(number) is { } clip) return Encoding.ASCII.GetBytes(clip);
        if (path == Faces.Path + number) return Faces.Draw((uint)number);
        throw new InvalidDataException("there is no such page");
    }

    JsonObject Answer(HttpListenerRequest request, JsonNode asked)
    {
        const int refused = 1;
        switch ((string?)asked["method"])
        {
            case "GameTools.GetVersion": return new() { ["youkeOn"] = "1", ["ip"] = request.Url!.Host, ["port"] = server.Port };
            case "GameMember.otherLogin":
                var login = asked["param"]!;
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
