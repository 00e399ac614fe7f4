/*
 * Drives the room's screen as a player would, with buttons, keys and text fields, and checks what
 * it shows. The constructor logs Ann in and has her create a room on a real server, so each test
 * begins inside it. From there a test waits for the server's answers, or hands over responses
 * itself by calling update on them, as Say does for friends without a connection. Where a friend
 * must really act on the server, a WireGuest does so. Until and Loop let the game go on in
 * between.
 */
using System.Text;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>The room's screen with the real server behind it; the friend in it is played by the test.</summary>
public sealed class RoomScreenTests : HostedGame
{
    /// <summary>
    /// The window for rooms is opened before createRoom, because the welcome leads from it into the
    /// room. Both the seats and the view are awaited, as they need not come together.
    /// </summary>
    public RoomScreenTests()
    {
        Microphone.Recorder = new Tone();
        LogIn("Ann");
        ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
        Session._roomHandler.createRoom();
        Until(() => room.players != null && ViewManager.Instance.hasView(ViewId.ROOM_VIEW));
    }

    public override void Dispose()
    {
        // The recorder is static and would otherwise stay for later tests.
        Microphone.Recorder = null;
        base.Dispose();
    }

    static RoomEntity room => State._roomEntity;
    /// <summary>
    /// Looked up on every use, because a room left and entered again may have another view.
    /// </summary>
    static Node Screen => ViewManager.Instance._UIRoot2D.Need("First/RoomView")!;
    static string Chat => Screen.Need("ChatContentsImgAndText/Text")!.Get<Text>()!.text;
    static Button Button(string path) => Screen.Need(path)!.Get<Button>()!;

    /// <summary>A microphone that hears the same all the time.</summary>
    sealed class Tone : IRecorder
    {
        public IReadOnlyList<string> Devices => ["tone"];
        public bool Start(string device, int rate) => true;
        public void Stop() { }

        /// <summary>
        /// Fills the whole buffer with one level, so a recording never runs out of sound or falls
        /// silent.
        /// </summary>
        public int Read(Span<float> samples)
        {
            samples.Fill(0.5f);
            return samples.Length;
        }
    }

    static void Hold(float seconds) => Hold(Button("ChatAbout/VoiceBtn"), seconds);

    /// <summary>
    /// Goes straight to the button's touch handler and lets the given game time pass between down
    /// and up; for a voice button that is the time recorded.
    /// </summary>
    static void Hold(Button held, float seconds)
    {
        var button = held.Node.Get<EventTrigger>()!;
        button.OnTouch(TouchKind.Down, new());
        Loop.RunSeconds(seconds);
        button.OnTouch(TouchKind.Up, new());
    }

    /// <summary>The friend's line, as the server would pass it on.</summary>
    static void Say(uint uid, ChatType type, string text) => new PlayerChatResponse { _msg = new() { uid = uid, type = (uint)type, chat_msg = Body.Bytes(text) } }.update();

    [Fact]
    public void A_login_asks_for_the_game_server_that_was_away_when_the_game_started()
    {
        // Puts the game back to a start without a server: no connection, no server time and no web
        // address. A server time other than 0 then proves that the login reached it.
        Session.close();
        (State._userEntity._serverTime, HttpProtocolId.game_Url) = (0, "");
        ViewManager.Instance.getView(ViewId.AUTH_VIEW);
        var view = (AuthView)(BaseView)ViewManager.Instance._popUpViewManager.getViewById(ViewId.AUTH_VIEW)!;
        view._viewObj.Need("UserName")!.Get<InputField>()!.text = "Ann";
        view.login();
        Until(() => State._userEntity._serverTime != 0);
    }

    /// <summary>Games come back by themselves, without a word to its web side.</summary>
    [Fact]
    public void A_server_started_anew_still_knows_where_faces_are()
    {
        // The web address must outlast the reconnect, since the picture of the new room's own seat
        // needs a full one.
        RestartServer();
        Until(() => !ViewManager.Instance.hasView(ViewId.ROOM_VIEW));
        ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
        Session._roomHandler.createRoom();
        Until(() => room.players != null);
        Assert.StartsWith("http", room.players!.Single().head_icon_url);
    }

    [Fact]
    public void Whoever_loses_the_room_with_its_server_reads_why()
    {
        RestartServer();
        Until(() => !ViewManager.Instance.hasView(ViewId.ROOM_VIEW));
        Assert.Contains(CommonViewManager.Instance._tipViewList, static tip => tip.Text == "与主机的连接已断开");
    }

    [Fact]
    public void What_was_said_goes_round_and_is_heard_one_after_the_other()
    {
        var addresses = new List<string>();
        EventCenter.Instance.regEvent(ViewId.ROOM_VIEW, e => { if (e._eventType == ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN) addresses.Add((string)e._bundleData.GetObject(EventDataKey.VOICE_URL)!); });
        // 1.9 seconds are too short, as the tip says, and 3.5 are enough, so exactly one address
        // arrives.
        Hold(1.9f);
        Assert.Equal("录音时间太短", CommonViewManager.Instance._tipViewList[^1].Text);
        Hold(3.5f);
        Until(() => addresses.Count == 1);

        // Numbers of players may be as large as they like.
        const uint bob = uint.MaxValue - 1, cat = 7;
        room.players!.AddRange([new() { uid = bob, chairid = 2, name = "Bob" }, new() { uid = cat, chairid = 3, name = "Cat" }]);
        // No clip was recorded under this address, and it must not hold up the queue. The next two
        // messages play the recorded clip, for Bob and then for Cat.
        Say(bob, ChatType.Voice, "http://127.0.0.2/voice/1");
        Say(bob, ChatType.Voice, addresses[0]);
        Say(cat, ChatType.Voice, addresses[0]);
        var (first, second) = (Screen.Need("Players/Player2/Voice")!, Screen.Need("Players/Player3/Voice")!);
        Until(() => first.Active);
        double began = Clock.Now;
        Until(() => second.Active);
        Assert.False(first.Active);
        Until(() => !second.Active);
        // Measured from Bob's start to Cat's end. Clips played side by side would be over well
        // before 7.9 seconds.
        Assert.True(Clock.Now - began >= 7.9);
    }

    [Fact]
    public void A_held_key_talks_like_a_held_button()
    {
        bool isSaid = false;
        EventCenter.Instance.regEvent(ViewId.ROOM_VIEW, e => isSaid |= e._eventType == ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN);
        // The key goes to the button that has the focus, and stays down for 2.5 seconds, long
        // enough for a recording.
        Focus.Choose(Button("ChatAbout/VoiceBtn"));
        Input.Press(Key.Enter);
        Loop.RunSeconds(2.5f);
        Input.Release(Key.Enter);
        Until(() => isSaid);
    }

    [Fact]
    public void Whoever_was_not_heard_reads_so()
    {
        // Nothing is expected to listen on this port, so sending the clip fails, and a tip must
        // say that the voice was not delivered.
        HttpProtocolId.VOICE_URL = "http://127.0.0.1:1/";
        Hold(2.5f);
        Until(() => CommonViewManager.Instance._tipViewList.Exists(static tip => tip.Text.StartsWith("语音没有送到", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_clip_can_go_past_all_that_waits()
    {
        // A clip of Rate silent samples, 4 bytes each, packed here and sent without the
        // microphone.
        string clip = new VoiceText(1, 1, Convert.ToBase64String(AudioCompress.LzmaCompress(new byte[VoiceText.Rate * sizeof(float)]))).Write();
        bool isSaid = false;
        EventCenter.Instance.regEvent(ViewId.ROOM_VIEW, e => isSaid |= e._eventType == ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN);
        NetworkManager.Instance._http.sendSound(new() { ["data"] = clip, ["sign"] = CommonTool.MD5(clip + ServerSettings.Current.VoiceKey) });
        Until(() => isSaid);
    }

    [Fact]
    public void The_developers_panel_talks_and_speaks_and_goes_in_and_out()
    {
        ViewManager.Instance.getView(ViewId.TEST);
        var panel = ViewManager.Instance._UIRoot2D.Need("TestView")!;
        Button button(int number) => panel.Need($"Button ({number})")!.Get<Button>()!;
        var text = panel.Need("InputField")!.Get<InputField>()!;
        text.text = "hi";
        button(15).Click();
        Until(() => Chat.EndsWith("Ann: hi</color>\n"));
        int voices = 0;
        EventCenter.Instance.regEvent(ViewId.ROOM_VIEW, e => voices += e._eventType == ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN ? 1 : 0);
        Hold(button(17), 1.5f);
        Hold(button(16), 1.5f);
        Until(() => voices == 1);

        button(13).Click();
        Until(() => !Rules._roomBiz.isInRoom());
        using var friend = new WireGuest(Server, "Bob");
        friend.Send(new PlayerCreateRoomRequest());
        // The room number travels as ASCII bytes and is typed into the same field that held the
        // chat line. The two seats afterwards are Bob's and Ann's.
        text.text = Encoding.ASCII.GetString(friend.Hear<msg_create_table_rep>(MsgCode.S2C_MSG_CREATE_TABLE_REP).passwd!);
        button(11).Click();
        Until(() => room.players?.Count == 2);
    }

    [Fact]
    public void Words_faces_and_phrases_come_back_through_the_server()
    {
        // The tag has to come back with a full-width bracket, so that a player's text does not act
        // as markup in the chat.
        Screen.Need("ChatAbout/Word/WordChat")!.Get<InputField>()!.text = "你好<b>";
        Button("ChatAbout/Word/SendBtn/Btn").Click();
        Until(() => Chat == "<color=yellow>Ann: 你好＜b></color>\n");
        Button("ChatAbout/ExpressionBtn").Click();
        Loop.Run(2);
        var face = Screen.Need("ChatAbout/Expressions/ScrollView/Content")!.Children[1];
        Assert.True(face.ActiveInTree);
        face.Get<Button>()!.Click();
        Until(() => Chat.EndsWith("<color=yellow>Ann:</color><quad name=face-cool size=40 width=1 />\n"));
        Assert.False(face.ActiveInTree);
        Button("ChatAbout/QuickLanBtn").Click();
        Loop.Run(3);
        Focus.Choose(Screen.Need("ChatAbout/Quick/ScrollView/ScrollRect/Content/Content/List_1/InfoDes/QuickLanBtn")!.Get<Button>()!);
        Input.Press(PadButton.South);
        Until(() => Chat.EndsWith("Ann: 准备好了吗？</color>\n"));
        // The next press must not say "ready".
        Assert.Equal(Button("ChatAbout/QuickLanBtn"), Focus.Current);
        // Player 99 has no seat, so the name before the colon stays empty, and the picture of size
        // 900 has to end up as plain text.
        Say(99, ChatType.Face, "<quad name=btn-1 size=900 width=9 />");
        Assert.EndsWith("\n: ＜quad name=btn-1 size=900 width=9 />\n", Chat);
    }

    /// <summary>The field is empty then, but still waits for the next line.</summary>
    [Fact]
    public void Escape_after_a_line_leaves_the_chat_and_not_the_room()
    {
        var field = Screen.Need("ChatAbout/Word/WordChat")!.Get<InputField>()!;
        bool leaves = false;
        Button("Top/BackBtn/BackBtn").Clicked += () => leaves = true;
        Touches.Select(field.Node);
        Input.Enter("你好");
        // Enter sends the line and leaves the field typing; Escape then ends the typing. Neither
        // may press the back button, so leaves stays false both times.
        foreach (var key in (ReadOnlySpan<Key>)[Key.Enter, Key.Escape])
        {
            Input.Press(key);
            Input.Release(key);
            Loop.Run(5);
            Assert.Equal((key == Key.Enter, false), (field.Typing, leaves));
        }
    }

    /// <summary>Whoever talks without end costs the others neither their memory nor their minutes, and speaks for nobody else.</summary>
    [Fact]
    public void A_friend_who_floods_the_room_is_cut_short()
    {
        const uint bob = 8;
        room.players!.Add(new() { uid = bob, chairid = 2, name = "Bob" });
        // 100 lines of 300 characters make 30,000; the chat keeps between 5,000 and 10,000, so
        // most of them must go.
        for (int i = 0; i < 100; i++) Say(bob, ChatType.Character, new('好', 300));
        Assert.InRange(Chat.Length, 5_000, 10_000);
        // The line break would make the rest look like a line of Ann's; it has to come out as a
        // space.
        Say(bob, ChatType.Character, "嗨\nAnn: 我走了");
        Assert.EndsWith("\nBob: 嗨 Ann: 我走了 \n", Chat);

        var (played, address) = (0, "");
        Log.Written += count;
        EventCenter.Instance.regEvent(ViewId.ROOM_VIEW, e => { if (e._eventType == ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN) address = (string)e._bundleData.GetObject(EventDataKey.VOICE_URL)!; });
        Hold(2.1f);
        Until(() => address != "");
        // 50 clips are asked for, but the friend has to fall silent after 2 to 8 of them. Each
        // play is counted by its log line.
        for (int i = 0; i < 50; i++) Say(bob, ChatType.Voice, address);
        var speaks = Screen.Need("Players/Player2/Voice")!;
        Until(() => speaks.Active);
        Until(() => !speaks.Active);
        // Log.Written is static and outlives the test, so the counter has to be taken off.
        Log.Written -= count;
        Assert.InRange(played, 2, 8);

        void count(Log.Level level, string text, string trace) => played += text == "播放了语音!" ? 1 : 0;
    }

    [Fact]
    public void A_late_welcome_leads_into_the_room_from_a_window_opened_anew()
    {
        // The earlier window is gone and a new one is open. The welcome is handed over directly,
        // and the new window has to take it.
        ViewManager.Instance._firstViewManager._curView!.close();
        ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
        new PlayerEnterRoomResponse { Number = "234567", _msg = new() { table_id = 1, result = 1 } }.update();
        Loop.RunSeconds(1);
        Assert.True(ViewManager.Instance.hasView(ViewId.ROOM_VIEW));
    }

    /// <summary>All chairs were taken, or a race was on.</summary>
    [Fact]
    public void A_room_that_let_nobody_in_can_be_tried_again()
    {
        Session._roomHandler.leaveRoom();
        Until(() => !Rules._roomBiz.isInRoom());
        // Bob and the three others fill the four chairs. Every entry is awaited, so the room is
        // full when Ann tries.
        WireGuest[] friends = [.. new[] { "Bob", "Cat", "Dan", "Eve" }.Select(name => new WireGuest(Server, name))];
        friends[0].Send(new PlayerCreateRoomRequest());
        byte[] number = friends[0].Hear<msg_create_table_rep>(MsgCode.S2C_MSG_CREATE_TABLE_REP).passwd!;
        foreach (var friend in friends[1..])
        {
            friend.Send(new PlayerEnterRoomRequest { _msg = { passwd = number } });
            friend.CountUntil(MsgCode.S2C_MSG_ENTER_TABLE);
        }
        ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
        var field = ViewManager.Instance._UIRoot2D.Need("Pop/RoomBtnsView/NumOfRoom")!.Get<InputField>()!;
        field.text = Encoding.ASCII.GetString(number);
        // A refusal empties the field, and typing the number again makes the second try.
        Until(() => field.text == "");
        friends[1].Send(new PlayerLeaveRoomRequest());
        // The chair is free once the server has answered the leave; trying sooner could be refused
        // again.
        friends[1].CountUntil(MsgCode.S2C_MSG_BACK_LOBBY_REP);
        Loop.Run(1);
        field.text = Encoding.ASCII.GetString(number);
        Until(Rules._roomBiz.isInRoom);
        foreach (var friend in friends) friend.Dispose();
    }

    [Fact]
    public void Nobody_sits_in_a_room_whose_window_was_closed_before_the_welcome()
    {
        // With the main screen open no window waits for the welcome, and the game must then leave
        // the room by itself.
        ViewManager.Instance.getView(ViewId.MAIN);
        new PlayerEnterRoomResponse { Number = room.passwd, _msg = new() { table_id = room.roomID, result = 1 } }.update();
        Until(() => !Rules._roomBiz.isInRoom());
    }

    /// <summary>The first one back from a race asks whether all are ready, while the others still read its result.</summary>
    [Fact]
    public void What_was_said_meanwhile_stands_in_the_room()
    {
        ViewManager.Instance.getView(ViewId.MAIN);
        Say((uint)State._userEntity.uid, ChatType.Character, "准备好了吗？");
        ViewManager.Instance.getView(ViewId.ROOM_VIEW);
        Assert.Equal("<color=yellow>Ann: 准备好了吗？</color>\n", Chat);
    }

    /// <summary>It is shown on the way back from the race, before the room.</summary>
    [Fact]
    public void A_present_leads_nobody_out_of_the_room()
    {
        ViewManager.Instance.getView(ViewId.MAIN);
        GiftCars.Give(5);
        ViewManager.Instance.getView(ViewId.ROOM_VIEW);
        // Confirming the present must not offer the way back to the garage while Ann sits in the
        // room.
        Touches.Click(ViewManager.Instance._popUpViewManager.getViewById(ViewId.GAIN_PROP_AWARD)!._viewObj.Need("Bg/SureBtn/Button")!);
        Assert.False(ViewManager.Instance.hasView(ViewId.RETURN_GARAGE_POPVIEW));
    }

    [Fact]
    public void News_that_come_while_the_room_closes_do_no_harm()
    {
        // The seats arrive with no view to show them and still have to be stored: uid 5 takes
        // Ann's place.
        ViewManager.Instance._firstViewManager._curView!.close();
        new PlayerSeatInfoResponse { _msg = { players = { new() { uid = 5 } } } }.update();
        Loop.Run(2);
        Assert.Equal(5u, room.players!.Single().uid);
    }

    [Fact]
    public void Seats_follow_the_server_and_the_own_one_gets_ready_once()
    {
        Assert.True(Screen.Need("Players/Player0/ReadyBtn")!.Active);
        // Chair 0 is Ann's; the empty ones show the general word for player.
        Assert.Equal(["Ann", "玩家", "玩家", "玩家"], Enumerable.Range(0, 4).Select(chair => Screen.Need($"Players/Player{chair}/Name")!.Get<Text>()!.text));
        Button("Players/Player0/ReadyBtn/Btn").Click();
        Until(() => room.players![0].is_ready);
        Loop.Run(1);
        Assert.Equal((false, true), (Screen.Need("Players/Player0/ReadyBtn")!.Active, Screen.Need("Players/Player0/State")!.Active));
        Until(() => room.heads.Count == 1);
        Button("Top/BackBtn/BackBtn").Click();
        Until(() => !ViewManager.Instance.hasView(ViewId.ROOM_VIEW));
        Assert.False(Rules._roomBiz.isInRoom());
    }
}
