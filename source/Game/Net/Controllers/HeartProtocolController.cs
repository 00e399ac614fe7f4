/*
 * Sends one prepared MARQUEE request again and again in the background and passes the answers on
 * to the ladder's rules.
 */
namespace Overdrift.Game;

/// <summary>Asks for news of other players, now and then.</summary>
public sealed class HeartProtocolController : BaseProtocolController
{
    /// <summary>Seconds with a network between two questions.</summary>
    const float CD = 300;

    readonly List<HttpRequest> _httpRequestLs;
    float _timer;

    public HeartProtocolController()
    {
        var news = HttpRequest.createRequest(ProtocolId.MARQUEE, new NoticeMsgReq { machineId = device.getDeviceId() });
        _httpRequestLs = [news];
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // Without a network the countdown stands still.
        if (!Http.isReachable(_httpRequestLs[0]._serverUrl)) return;
        _timer -= Clock.Delta;
        // The timer begins at 0, so the first reachable frame with time passed asks at once.
        if (_timer >= 0) return;
        _httpRequestLs.ForEach(http.sendRequestBackground);
        _timer = CD;
    }

    public override void httpResponseDelegate(HttpResponse response)
    {
        // Answers to LadderProtocolController.marquee() carry the same id and are handled here
        // too.
        if (response._protocoId == ProtocolId.MARQUEE) BusinessManager.Instance._ladderProtocalBiz.updateMarquee(response.deserialize<NoticeMsgRes>());
    }
}
