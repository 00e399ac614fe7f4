namespace Overdrift.Game;

/// <summary>Players' pictures and voices.</summary>
public sealed class RoomProtocolController : BaseProtocolController
{
    public void getHead(string url) => http.addDownload(new GetHeadRequest(url));
    public void getVoice(string url) => http.addDownload(new GetVoiceRequest(url));

    /// <summary>Fields of the form: the clip's signature, then the clip.</summary>
    public void postVoice(Dictionary<string, string> form) => http.addDownload(new PostVoiceRequest(form));
}
