namespace Overdrift.Game;

/// <summary>Sends what has gathered in rounds, with a pause after each. No player reads of its troubles.</summary>
public sealed class HttpHeartQueue(Func<HttpResponse, bool> answered) : HttpRequestQueue(answered)
{
    /// <summary>Seconds between two rounds.</summary>
    const float CD = 10;

    float _timer;

    public override void update()
    {
        if ((_timer -= Clock.Delta) > 0) return;
        bool wasFinished = _isAllFinish;
        base.update();
        if (_isAllFinish && !wasFinished) _timer = CD;
    }

    protected override void showWaiting() => CommonViewManager.Instance.showWaitView(true);

    protected override void tellOfNoNetwork(HttpRequest request) { }

    protected override void giveUp(HttpRequest request, bool isLate)
    {
        if (isLate) Log.Info("请求超时");
        if (request._isBlockStartOpera) CommonViewManager.Instance.showWaitView(false);
    }
}
