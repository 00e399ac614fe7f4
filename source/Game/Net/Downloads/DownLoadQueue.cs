/*
 * Runs transfers in the order they were added, driven by repeated calls of update. Each call
 * either looks after the running transfer or, when there is none and the last one is no longer
 * unpacking, starts the next.
 */
namespace Overdrift.Game;

/// <summary>Pictures and voice clips, one transfer after the other. One that hangs is given up.</summary>
public sealed class DownLoadQueue
{
    /// <summary>Real seconds.</summary>
    const double Patience = 30;

    readonly Queue<DownLoadRequest> _requestList = [];
    /// <summary>
    /// last outlives _curRequest, because a request can still be busy with its data after its
    /// transfer has ended.
    /// </summary>
    DownLoadRequest? _curRequest, last;
    WebRequest? www;
    double started;

    public void addRequest(DownLoadRequest request) => _requestList.Enqueue(request);

    public void update()
    {
        if (_curRequest != null) follow(_curRequest);
        else if (last is not { IsBusy: true } && _requestList.TryDequeue(out var next)) start(last = next);
    }

    void start(DownLoadRequest request)
    {
        if (Http.isReachable(request.url)) (_curRequest, www, started) = (request, request.getWWW(), Clock.RealNow);
        else
        {
            Http.showNoNetwork();
            request.fail();
        }
    }

    void follow(DownLoadRequest request)
    {
        if (!www!.Done && Clock.RealNow - started < Patience) return;
        if (!www.Done) www.Abort();
        // Cleared before the request handles its data, so an exception there cannot hold up the
        // queue.
        _curRequest = null;
        try
        {
            if (www is { Done: true, Error: "" })
            {
                request.update(www);
                return;
            }
        }
        catch (Exception e) { Log.Warning($"{request.GetType().Name}: {e.Message}"); }
        // Reached after a timeout, a transfer error or an exception from the request's own update.
        request.fail();
    }
}
