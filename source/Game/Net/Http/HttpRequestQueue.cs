namespace Overdrift.Game;

/// <summary>Sends one request after the other, and gives up on one that is not answered in time.</summary>
public class HttpRequestQueue(Func<HttpResponse, bool> answered)
{
    const int TIME_OUT_SECOND = 10;
    const string Trouble = "网络异常，请检查网络状态!";
    const string Late = "抱歉，您的请求超时了，请检查网络状态!";

    readonly Queue<HttpRequest> _requestList = [];
    HttpRequest? _curRequest;
    WebRequest? transfer;
    long _startTime;

    /// <summary>The player waits for the request that is under way.</summary>
    public bool _isBlock { get; private set; }

    /// <summary>Nothing is under way, and nothing waits.</summary>
    protected bool _isAllFinish => _curRequest == null && _requestList.Count == 0;

    public void addRequest(HttpRequest request) => _requestList.Enqueue(request);

    public virtual void update()
    {
        if (_curRequest != null) follow(_curRequest);
        else if (_requestList.TryDequeue(out var next)) sendRequest(next);
    }

    void sendRequest(HttpRequest request)
    {
        if (!Http.isReachable(request._serverUrl))
        {
            tellOfNoNetwork(request);
            return;
        }
        byte[]? body = request.getSendBytes();
        transfer = body == null ? WebRequest.Get(request._serverUrl) : WebRequest.Post(request._serverUrl, body);
        (_curRequest, _startTime) = (request, now);
        if (!request._isBlockStartOpera) return;
        showWaiting();
        _isBlock = true;
    }

    protected virtual void tellOfNoNetwork(HttpRequest request)
    {
        if (request._isBlockStartOpera) Http.showNoNetwork();
        else CommonViewManager.Instance.showTip(CommonDao.NOT_NETWORK);
    }

    protected virtual void showWaiting() => CommonViewManager.Instance.showWaitView(true, "网络请求中...");

    void follow(HttpRequest request)
    {
        if (transfer!.Done)
        {
            var done = transfer;
            bool failed = done.Error != "";
            if (failed) giveUp(request, isLate: false);
            else if (_isBlock && request._isBlockEndOpera) CommonViewManager.Instance.showWaitView(false, "");
            free();
            if (failed) Log.Warning($"{request._protocolId}: {done.Error}");
            else if (!answered(HttpResponse.createResponse(request._protocolId, done.Bytes, request))) giveUp(request, isLate: false);
        }
        else if (now - _startTime > TIME_OUT_SECOND)
        {
            transfer.Abort();
            giveUp(request, isLate: true);
            free();
        }
    }

    /// <summary>Free again before anybody hears of it: an answer may ask for the next thing at once.</summary>
    void free() => (_curRequest, transfer, _isBlock) = (null, null, false);

    /// <summary>Nobody else may take the waiting sign away any more.</summary>
    protected virtual void giveUp(HttpRequest request, bool isLate)
    {
        if (!request._isBlockStartOpera) return;
        CommonViewManager.Instance.showWaitView(false, "");
        CommonViewManager.Instance.showTip(isLate ? Late : Trouble);
    }

    static long now => (long)Clock.RealNow;
}
