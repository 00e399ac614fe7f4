/*
 * Fetches a clip as text, unpacks it away from the main thread and reports back on it. Every
 * ending goes through heard, with null for a clip that failed.
 */
namespace Overdrift.Game;

/// <summary>What another player has said. The room view plays it; no clip tells it that this one never came.</summary>
public sealed class GetVoiceRequest(string url) : DownLoadRequest(url)
{
    const int MostBytes = 8 << 20;

    public override bool IsBusy => unpacks;
    bool unpacks;

    public override WebRequest getWWW() => WebRequest.Get(url, MostBytes);

    public override void update(WebRequest www)
    {
        var voice = VoiceText.Parse(www.Text);
        // Set only after parsing has worked. If Parse throws, the queue calls fail and is not left
        // waiting.
        unpacks = true;
        Loom.RunAsync(() =>
        {
            SoundClip? clip = null;
            try { clip = SoundClip.FromSamples("newClip", voice.Unpack(), voice.Channels, VoiceText.Rate); }
            catch (Exception e) { Log.Warning($"a voice clip cannot be played: {e.Message}"); }
            Loom.QueueOnMainThread(() =>
            {
                // Cleared before the view is told, so an exception in a listener cannot block the
                // queue.
                unpacks = false;
                heard(clip);
            });
        });
    }

    public override void fail() => heard(null);

    static void heard(SoundClip? clip) => EventCenter.Instance.send(ViewConstant.ViewId.ROOM_VIEW, ViewEventConstant.HAS_DOWNED_VOICE, (EventDataKey.VOICE, clip));
}
