/*
 * Posts the app's version to START_URL; the answer is meant for the delegate that the caller
 * passes in.
 */
namespace Overdrift.Game;

/// <summary>The version check before anybody logs in.</summary>
public sealed class CommonProtocolController : BaseProtocolController
{
    public void GetLoginTypeFun(Http.downCall<GetVersionPostRoot> call)
    {
        // The version loses its dots: 1.2.3 is sent as 123.
        var request = post(GetVersion, NetTipType.Login, new()
        {
            ["clientVer"] = device.getAppVersionName().Replace(".", ""),
            ["timestamp"] = Clock.UnscaledNow,
            ["platform"] = "Android",
        });
        Log.Info(request.data.ToJsonString());
        http.send(request, call, HttpProtocolId.START_URL);
    }
}
