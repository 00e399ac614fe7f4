using System.Globalization;
using System.Net.NetworkInformation;

namespace Overdrift.Game;

/// <summary>Shows how long the game server takes to answer, once a second.</summary>
public sealed class PingCounter : Component
{
    const float Pause = 1;

    /// <summary>The one that is on its way.</summary>
    public Task<PingReply>? ping;
    /// <summary>Milliseconds.</summary>
    public float delayTime;
    public Text? _text;

    public override void OnStart() => SendPing();

    public void SendPing()
    {
        // Nobody plays online: there is nobody to ask.
        if (HttpProtocolId.game_Url == "") XTool.DelayCall(Pause, SendAgain);
        else ping = Ask(HttpProtocolId.game_Url);
    }

    static async Task<PingReply> Ask(string host)
    {
        using var asker = new Ping();
        return await asker.SendPingAsync(host).ConfigureAwait(false);
    }

    void SendAgain()
    {
        if (Node.IsAlive()) SendPing();
    }

    public override void OnFrame()
    {
        if (_text == null || ping is not { IsCompleted: true } done) return;
        if (done is { IsCompletedSuccessfully: true, Result: { Status: IPStatus.Success } reply })
        {
            delayTime = reply.RoundtripTime;
            _text.text = string.Create(CultureInfo.InvariantCulture, $"ping: {delayTime}ms");
        }
        else Log.Warning($"{HttpProtocolId.game_Url} does not answer: {done.Exception?.InnerException?.Message ?? $"{done.Result.Status}"}");
        ping = null;
        XTool.DelayCall(Pause, SendAgain);
    }
}
