namespace Overdrift.Game;

/// <summary>Push to talk: what was said goes to the voice service, and its address to the others, who hear it one after the other.</summary>
public sealed partial class ChatAbout
{
    const int Buffer = 10;
    const double Shortest = 2, Longest = 10;
    /// <summary>Clips that are fetched or wait. Whoever speaks when there are more is not heard: it would be minutes later.</summary>
    const int MostVoices = 8;

    readonly Queue<SoundClip> _voiceQue = [];
    /// <summary>Who speaks on the clips that are fetched or wait.</summary>
    readonly Queue<uint> _chatVoiceUidQue = [];
    double _startTime;
    bool _isRecord, isHeldByKey;
    Routine? playing;
    /// <summary>Who is heard.</summary>
    public uint? Speaking { get; private set; }

    // ---- Speaking -----------------------------------------------------------------------------------------------------

    void onClickDownVoiceBtn()
    {
        hidePanels();
        startRecord();
    }

    static bool isKeyDown => Input.IsDown(Key.Enter) || Input.IsDown(Key.PadEnter) || Input.IsDown(PadButton.South);

    /// <summary>Keys and gamepads press and let go in one moment: what counts is when they really do.</summary>
    void onClickUpVoiceBtn()
    {
        isHeldByKey = isKeyDown;
        if (!isHeldByKey) endRecord();
    }

    void listenToKey()
    {
        if (!isHeldByKey || isKeyDown) return;
        isHeldByKey = false;
        endRecord();
    }

    void startRecord()
    {
        if (!button(Panel + "VoiceBtn").Interactable || Microphone.Devices is not [var first, ..] || !Microphone.Start(first, Buffer, VoiceText.Rate)) return;
        (_startTime, _isRecord) = (Clock.RealNow, true);
    }

    void endRecord()
    {
        if (!_isRecord) return;
        _isRecord = false;
        double during = Clock.RealNow - _startTime;
        var said = Microphone.End();
        if (during < Shortest) tell("录音时间太短");
        else if (during > Longest) tell("你说的太多，有点啰嗦");
        else if (said != null) send(said, (int)during + 1);
    }

    static void tell(string text)
    {
        Log.Info(text);
        CommonViewManager.Instance.showTip(text);
    }

    /// <summary>Silence fills what the last second lacks.</summary>
    internal static void send(SoundClip said, int seconds)
    {
        var samples = new float[seconds * said.Channels * VoiceText.Rate];
        said.CopyTo(samples);
        Loom.RunAsync(() => SendTread(samples, seconds, said.Channels));
    }

    /// <summary>On a thread of its own, with what was said when it began.</summary>
    static void SendTread(float[] samples, int seconds, int channels)
    {
        Log.Info("开始上传。。。。");
        string voice = new VoiceText(seconds, channels, Convert.ToBase64String(AudioCompress.LzmaCompress(CommonTool.FloatToByte(samples)))).Write();
        var form = new Dictionary<string, string> { ["sign"] = CommonTool.MD5(voice + ServerSettings.Current.VoiceKey), ["data"] = voice };
        Loom.QueueOnMainThread(() => ProtocolControllerManager.Instance._roomProtocolController.postVoice(form));
    }

    // ---- Listening ----------------------------------------------------------------------------------------------------

    public void getTread(string url, uint uid)
    {
        if (isOwn(uid) || _chatVoiceUidQue.Count + _voiceQue.Count >= MostVoices) return;
        if (ProtocolControllerManager.Instance._roomProtocolController.getVoice(url)) _chatVoiceUidQue.Enqueue(uid);
    }

    /// <summary>In the order of the fetches. One that brought nothing takes its speaker along.</summary>
    public void recVoice(SoundClip? clip)
    {
        if (!_chatVoiceUidQue.TryDequeue(out uint speaker) || clip == null) return;
        _voiceQue.Enqueue(clip);
        speakers.Enqueue(speaker);
        if (playing is not { Done: false }) playing = CoroutineTool.startCoroutine(playVoice());
    }

    /// <summary>Of the clips that wait to be heard.</summary>
    readonly Queue<uint> speakers = [];

    IEnumerator<object?> playVoice()
    {
        while (_voiceQue.TryDequeue(out var clip))
        {
            uint speaker = speakers.Dequeue();
            Speaking = speaker;
            _roomView.openVoiceIcon(speaker);
            AudioManager.Instance.playOneShot(clip);
            Log.Info("播放了语音!");
            yield return Wait.Seconds(clip.Seconds);
            Speaking = null;
            _roomView.closeVoiceIcon(speaker);
        }
    }

    /// <summary>The room is left in the middle of a word.</summary>
    public void close()
    {
        _isRecord = false;
        Microphone.End();
        playing?.Stop();
    }
}
