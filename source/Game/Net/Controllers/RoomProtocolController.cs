namespace Overdrift.Game;

/// <summary>Players' pictures and voices.</summary>
public sealed class RoomProtocolController : BaseProtocolController
{
    public void getHead(string url) => http.addDownload(new GetHeadRequest(url));

    /// <summary>Anybody may name any address: only the voice service is asked. False for another.</summary>
    public bool getVoice(string url)
    {
        bool isService = Uri.TryCreate(url, UriKind.Absolute, out var clip) && Uri.TryCreate(HttpProtocolId.VOICE_URL, UriKind.Absolute, out var service) && clip.Host == service.Host;
        if (isService) http.addDownload(new GetVoiceRequest(url));
        return isService;
    }

    /// <summary>Fields of the form: the clip's signature, then the clip.</summary>
    public void postVoice(Dictionary<string, string> form)
    {
        Log.Info("上传语音!");
        http.addDownload(new PostVoiceRequest(form));
    }
}
