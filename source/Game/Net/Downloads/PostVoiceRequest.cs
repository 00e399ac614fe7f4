namespace Overdrift.Game;

/// <summary>What the player has said. The server keeps it, and its address goes to the others in the room.</summary>
public sealed class PostVoiceRequest(Dictionary<string, string> form) : DownLoadRequest(HttpProtocolId.VOICE_URL)
{
    public override WebRequest getWWW() => WebRequest.PostForm(url, form);

    public override void update(WebRequest www)
    {
        var (code, message) = NetworkTool.Get_AudioUrl(www.Text);
        if (code == "0") NetworkManager.Instance._tcp!._roomHandler.chat(message, ChatType.Voice);
        else fail();
    }

    /// <summary>The player would wait for an answer from friends who have heard nothing.</summary>
    public override void fail() => CommonViewManager.Instance.showTip("语音没有送到，请再说一次");
}
