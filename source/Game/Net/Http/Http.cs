namespace Overdrift.Game;

/// <summary>All exchange with web servers. Stand-alone, nothing leaves the machine.</summary>
public sealed partial class Http
{
    public delegate void _response(HttpResponse response);

    readonly DownLoadQueue _downQueue = new();
    HttpRequestQueue _httpResquestQuene = null!, _httpBackgroundQueue = null!;

    /// <summary>Who hears every answer: the controllers, in the order in which they were made.</summary>
    public _response? _responseDelegate { get; set; }

    public void init()
    {
        _httpResquestQuene = new(answered);
        _httpBackgroundQueue = new(answered);
    }

    public void update()
    {
        _httpResquestQuene.update();
        _httpBackgroundQueue.update();
        _downQueue.update();
    }

    /// <summary>The player waits for it.</summary>
    public void sendRequest(HttpRequest request)
    {
        if (!isOnline(request._serverUrl)) return;
        if (isReachable(request._serverUrl)) _httpResquestQuene.addRequest(request);
        else showNoNetwork();
    }

    /// <summary>Nobody waits: what fails, fails quietly.</summary>
    public void sendRequestBackground(HttpRequest request)
    {
        if (!isOnline(request._serverUrl) || !isReachable(request._serverUrl)) return;
        request._isBlockStartOpera = request._isBlockEndOpera = false;
        _httpBackgroundQueue.addRequest(request);
    }

    /// <summary>Addresses come from other players too: only those on the web are asked.</summary>
    public void addDownload(DownLoadRequest request)
    {
        bool isWeb = Uri.TryCreate(request.url, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
        if (isWeb && isOnline(request.url)) _downQueue.addRequest(request);
        else request.fail();
    }

    /// <summary>Sends a voice clip past all that waits.</summary>
    public void sendSound(Dictionary<string, string> form)
    {
        var clip = new PostVoiceRequest(form);
        if (isOnline(clip.url)) clip.getWWW().Finished += www => { if (www.Error == "") clip.update(www); };
    }

    public bool isBlock() => _httpResquestQuene._isBlock;

    /// <summary>There is a server to ask.</summary>
    static bool isOnline(string address) => !DebugConfig.s_isConsoleGame && address != "";

    /// <summary>A server on this very machine needs no network.</summary>
    internal static bool isReachable(string address)
        => PlatformManager.Instance._deviceInfo.getNetworkState() != NetworkState.None
            || Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback;

    internal static void showNoNetwork()
    {
        CommonViewManager.Instance.showTip(CommonDao.NOT_NETWORK);
        CommonViewManager.Instance.showWaitView(false, "");
    }

    /// <summary>One controller's fault costs the others nothing. False when one could not use the answer.</summary>
    internal bool answered(HttpResponse response)
    {
        bool isUsed = true;
        foreach (var hear in Delegate.EnumerateInvocationList(_responseDelegate))
        {
            try { hear(response); }
            catch (Exception e)
            {
                Log.Warning($"answer to {response._protocoId} cannot be used: {e.Message}");
                isUsed = false;
            }
        }
        return isUsed;
    }
}
