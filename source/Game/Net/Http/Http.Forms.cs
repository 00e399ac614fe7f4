using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>Form posts: they wait for no queue, and each answer goes to whoever asked.</summary>
public sealed partial class Http
{
    public delegate void downCall<T>(T? reply, RequestState state);
    public delegate void downCallBundle<T>(T? reply, Bundle? bundle, RequestState state);

    internal static readonly JsonSerializerOptions replies = new() { RespectNullableAnnotations = true, Converters = { new TextReader() } };

    /// <summary>A login's sign covers the screen from the start, and with it the way to play offline.</summary>
    static readonly TimeSpan loginPatience = TimeSpan.FromSeconds(10);

    /// <summary>The last login: the sign that covers the screen is its own.</summary>
    int Block;

    public void send<T>(CommonRequest request, downCall<T> call) where T : class => send(request, call, HttpProtocolId.debug_Url);

    public void send<T>(CommonRequest request, downCall<T> call, string address) where T : class
        => send<T>(request, (reply, _, state) => call(reply, state), address, null, true);

    public void send<T>(CommonRequest request, downCallBundle<T> call, Bundle bundle) where T : class
        => send(request, call, HttpProtocolId.debug_Url, bundle, true);

    /// <summary>A reply that is no T reaches the caller as none; the bundle comes back with a good one.</summary>
    public void send<T>(CommonRequest request, downCallBundle<T> call, string address, Bundle? bundle, bool isNeedWait) where T : class
    {
        if (DebugConfig.s_isConsoleGame)
        {
            call(null, null, RequestState.Error);
            return;
        }
        var hideWaiting = isNeedWait ? showWaiting(request.type) : null;
        WebRequest.PostForm(address, [new("win_param", request.data.ToJsonString())], request.type == NetTipType.Login ? loginPatience : null).Finished += post =>
        {
            hideWaiting?.Invoke();
            var state = onError(post);
            var reply = state == RequestState.Finish ? convert<T>(post) : null;
            call(reply, reply == null ? null : bundle, state);
        };
    }

    /// <summary>Asks whatever is wanted, without a waiting sign.</summary>
    public void sendReust(JsonObject data, downCall<JsonObject> call) => send(new CommonRequest { type = NetTipType.NoTip, data = data }, call);

    /// <summary>Each post shows its own sign: that of an older one may be gone before its answer. Gives what takes it away.</summary>
    Action? showWaiting(NetTipType type)
    {
        if (type == NetTipType.NoTip) return null;
        string text = BusinessManager.Instance._roomBiz.getNetDes(type);
        if (type != NetTipType.Login)
        {
            CommonViewManager.Instance.showWaitViewDelay(true, text);
            return static () => CommonViewManager.Instance.showWaitViewDelay(false, "");
        }
        CommonViewManager.Instance.showWaitView(true, text);
        int login = ++Block;
        return () => { if (login == Block) CommonViewManager.Instance.showWaitView(false, ""); };
    }

    /// <summary>A server that refuses says why in its answer: its status says nothing more.</summary>
    static RequestState onError(WebRequest post)
    {
        var (state, line) = post.Answered ? (RequestState.Finish, "请求成功") : post.TimedOut ? (RequestState.TimedOut, "请求超时") : (RequestState.Error, "请求错误");
        Log.Info(line);
        return state;
    }

    static T? convert<T>(WebRequest post) where T : class
    {
        try { return JsonSerializer.Deserialize<T>(post.Bytes, replies); }
        catch (JsonException)
        {
            Log.Warning($"the answer is no {typeof(T).Name}");
            return null;
        }
    }

    /// <summary>Servers say null for a text that they do not have: a player without a picture comes in all the same.</summary>
    sealed class TextReader : JsonConverter<string>
    {
        public override bool HandleNull => true;
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";
        public override void Write(Utf8JsonWriter writer, string text, JsonSerializerOptions options) => writer.WriteStringValue(text);
    }
}
