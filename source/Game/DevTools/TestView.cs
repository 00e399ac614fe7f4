/*
 * Wires a panel of buttons to single requests, so that each can be tried by hand. Some buttons ask
 * the servers through the ladder, login and room handlers; others put made-up answers into the
 * client's own messages through answer, with no request sent. Two more record while they are held,
 * and one starts a loading progress that onUpdate then reports step by step. The flags isAdd and
 * isRecord carry these longer actions from one call to the next, and close ends a recording that
 * still runs.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>Developers try single requests to the servers, and answers that none has given.</summary>
[View(ViewId.TEST)]
public sealed class TestView : PopUpBaseView
{
    const float StepEvery = 0.5f;
    const uint Step = 10, Loaded = 100;
    /// <summary>
    /// Length asked of the microphone, and the cap on the length that is sent along with the voice.
    /// </summary>
    const int Buffer = 10;

    /// <summary>The line in which answers say that they have come; the panel that was built last has it.</summary>
    static Text? text2;

    InputField text = null!;
    bool isAdd, isRecord;
    float time;
    uint pro;
    double startTime;

    static Tcp tcp => NetworkManager.Instance._tcp!;
    static LadderProtocolController ladder => ProtocolControllerManager.Instance._ladderProtocolController;
    static string anyName => BusinessManager.Instance._ladderBiz.getRandomName();

    /// <summary>Nothing happens while no panel is open.</summary>
    public static void Print(string text)
    {
        if (text2?.Node.Alive == true) text2.text = text;
    }

    public override void init()
    {
        bindTarget("UI/Prefab/Root/TestView");
        (text, text2) = (find<InputField>("InputField"), find<Text>("Text (1)"));

        // The lambda draws a new random name and looks up the controller at every click.
        listen("Button", () => ladder.playersNickName(anyName));
        click("Button (1)", () => ladder.playersArchive(anyName));
        listen("Button (2)", ProtocolControllerManager.Instance._loginProtocolController.login);
        // Without a lambda the handler is looked up here, once, so the connection must exist when
        // init runs; the button stays bound to this handler.
        listen("Button (3)", tcp._ladderHandler.topList);
        listen("Button (5)", ladder.mathOpponent);
        listen("Button (6)", ladder.rankSettle);
        listen("Button (7)", ladder.awardReceive);
        listen("Button (8)", ladder.awardCheck);
        listen("Button (10)", ladder.marquee);

        listen("Button (11)", () => meet(() => tcp._roomHandler.enterRoom(text.text)));
        listen("Button (12)", () => meet(tcp._roomHandler.createRoom));
        listen("Button (13)", tcp._roomHandler.leaveRoom);
        listen("Button (14)", tcp._roomHandler.ready);
        listen("Button (15)", () => tcp._roomHandler.chat(text.text, ChatType.Character));

        hold("Button (16)", isHeard: false);
        hold("Button (17)", isHeard: true);
        click("Button (18)", addProcess);
        click("Button (19)", marquee);
        click("Button (20)", mail);
        click("Button (21)", sendCar);
        listen("CloseBtn/Button (100)", close);
    }

    /// <summary>The window leads into the room as soon as the server opens it.</summary>
    static void meet(Action ask)
    {
        // Fetched before the request goes out, so that the view does not have to wait for the
        // answer.
        ViewManager.Instance.getView(ViewConstant.ViewId.ROOMBTNS_VIEW);
        ask();
    }

    /// <summary>Without the usual sound.</summary>
    void click(string path, Action action) => find<Button>(path).Clicked += action;

    /// <summary>
    /// Pressing starts the recording and letting go ends it; isHeard settles only what becomes of
    /// it then.
    /// </summary>
    void hold(string path, bool isHeard)
    {
        var button = find<Button>(path);
        UIHelper.BindButtonEvent(button, (int)TouchKind.Down, _ => startRecord());
        UIHelper.BindButtonEvent(button, (int)TouchKind.Up, _ => endRecord(isHeard));
    }

    public override void close()
    {
        // What was recorded so far is dropped. With the flag cleared, a release that comes after
        // closing does nothing in endRecord.
        if (isRecord) Microphone.End();
        isRecord = false;
        base.close();
    }

    // ---- A race that seems to load --------------------------------------------------------------------------------------

    void addProcess() => (isAdd, time, pro) = (true, 0, 0);

    public override void onUpdate()
    {
        // Time counts only while a loading runs. Reports go out as 10, 20 and so on to 100, each
        // after a little more than half a second; the tenth clears isAdd. Another click on the
        // button begins again at 0.
        if (isAdd && (time += Clock.Delta) > StepEvery)
        {
            time = 0;
            pro += Step;
            tcp._raceHandler.sendRoomLoadNotifyRequest(pro);
            Log.Info($"加载进度：{pro}");
            isAdd = pro < Loaded;
        }
        base.onUpdate();
    }

    // ---- Answers that no server has given -------------------------------------------------------------------------------

    static void answer<T>(MsgCode code, T body) where T : new()
    {
        // The message registered for this code gets the body and is updated at once, in the
        // caller's own call. If none is found, or it holds another type of body, nothing happens
        // and nothing is logged.
        if (Tcp.findMessage(code) is not ResponseMessage<T> message) return;
        message._msg = body;
        message.update();
    }

    static void marquee()
    {
        const int messages = 5, kinds = 3;
        var news = new MarqueeRespMsg();
        for (int i = 0; i < messages; i++)
            news.marqueeMessages.Add(new() { type = RandomUtil.getRandomInteger(1, kinds + 1), playerName = Body.Bytes(RandomUtil.getRandomName())!, id = RandomUtil.getRandomInteger(1, kinds + 1) });
        answer(MsgCode.S2C_MARQUEE_REP, news);
    }

    static void mail() => answer(MsgCode.S2C_AWARD_MAIL_REP, new SeasonAwardMailRespMsg { curIternal = 1000, integral = 1800, info = { new() { id = 1, number = 300 }, new() { id = 2, number = 500 } } });

    static void sendCar() => answer(MsgCode.S2C_SEND_CAR_REP, new SendCarRespMsg { info = new() { id = 1, number = 1 } });

    // ---- Voice ----------------------------------------------------------------------------------------------------------

    public void startRecordVoice() => startRecord();

    void startRecord()
    {
        // Without a device, or when the microphone does not start, isRecord stays false and the
        // release that follows is ignored.
        if (Microphone.Devices is not [var first, ..] || !Microphone.Start(first, Buffer, VoiceText.Rate)) return;
        (startTime, isRecord) = (Clock.RealNow, true);
    }

    /// <summary>Plays what was said, or sends it to the voice service.</summary>
    void endRecord(bool isHeard)
    {
        if (!isRecord) return;
        isRecord = false;
        // The duration is taken before the microphone stops, and it stops before the duration is
        // judged, so that a recording too short to use does not keep running.
        double during = Clock.RealNow - startTime;
        var said = Microphone.End();
        // Below 1 it is only logged. Otherwise the length sent is the whole part plus one, at most
        // Buffer: 3.4 gives 4, and 12.7 gives 10.
        if (during < 1) Log.Info("录音时间太短");
        else if (said == null) return;
        else if (isHeard) AudioManager.Instance.playOneShot(said);
        else ChatAbout.send(said, Math.Min((int)during + 1, Buffer));
    }
}
