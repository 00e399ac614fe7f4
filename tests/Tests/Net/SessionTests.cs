/*
 * Plays the game server by hand on a loopback socket, to test how the game connects, logs in,
 * asks, loses the line and gives up. A test calls connect, takes the line with Accept and reads
 * the login off it as the first frame, before anything else it wants to see. Answers are often
 * closed with a 1001 frame that sets _serverTime, and waiting for that value shows that the frames
 * before it have been handled. What the game logs is gathered in one list, shared with whichever
 * thread logs and touched only under its lock.
 */
using System.Net;
using System.Net.Sockets;
using static Overdrift.Tests.Frames;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>The connection to the game server, against a server that is only a socket.</summary>
public sealed class SessionTests : OnlineGame
{
    /// <summary>
    /// C# runs field initialisers before the base constructor, so Servers can tell the port even if
    /// it is asked from there.
    /// </summary>
    readonly TcpListener server = Listen();
    readonly List<string> lines = [];

    protected override ServerSettings Servers => new() { Game = "localhost", Port = ((IPEndPoint)server.LocalEndpoint).Port };

    /// <summary>
    /// Port 0 lets the system pick a free one, so test runs don't fight over a number. Which one it
    /// is can be read from LocalEndpoint only after Start.
    /// </summary>
    static TcpListener Listen()
    {
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return listener;
    }

    /// <summary>
    /// The uid is 4294967303, which is 2 to the 32nd plus 7. The login carries its low 32 bits, so
    /// the server has to see 7.
    /// </summary>
    public SessionTests()
    {
        (State._userEntity.uid, State._userEntity.session_key) = ((1L << 32) + 7, "secret-key");
        Log.Written += Note;
    }

    /// <summary>
    /// A line may be logged on another thread while a test is looking through the list, hence the
    /// lock.
    /// </summary>
    void Note(Log.Level level, string text, string trace)
    {
        lock (lines) lines.Add(text);
    }

    public override void Dispose()
    {
        // Log.Written is static and would hold on to this test and call it after its end. It is
        // let go first, so that nothing logged while the rest is torn down is noted.
        Log.Written -= Note;
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Polls Pending first, so that AcceptSocket finds a connection waiting and does not block. The
    /// stream owns the socket, so disposing the stream closes the line: that is how tests cut the
    /// game off.
    /// </summary>
    NetworkStream Accept()
    {
        Until(server.Pending);
        return new(server.AcceptSocket(), ownsSocket: true);
    }

    /// <summary>
    /// Takes the next frame in the order sent. A frame that a test does not want has to be read
    /// too, or it turns up in place of the one expected.
    /// </summary>
    static (ushort Code, byte[] Body) Read(NetworkStream stream)
    {
        Until(() => stream.DataAvailable);
        var (code, body) = stream.ReadFrame();
        return ((ushort)code, body);
    }

    [Fact]
    public void A_player_logs_in_and_shows_signs_of_life()
    {
        Assert.True(Session.connect("", 0));
        using var client = Accept();
        var (code, body) = Read(client);
        var login = Body.Read<msg_login_req>(body);
        Assert.Equal((1002, 7u, "secret-key"), (code, login.uid, CommonTool.bytes2String(login.key)));

        // Unknown and unanswered codes between two that count, in pieces that end anywhere.
        byte[] answers = [.. Frame(3002, [1, 2]), .. Frame(1003, [8, 1]), .. Frame(2013, []), .. Frame(1003, [255]), .. Frame(1001, [8, 99])];
        foreach (byte[] piece in answers.Chunk(5)) client.Write(piece);
        // The body [8, 99] is protobuf for field 1 with the value 99. Its arrival shows that the
        // reader has kept its place through the four frames before.
        Until(() => State._userEntity._serverTime == 99);
        Assert.Equal(1000, Read(client).Code);

        // This is 4294967301, of which the sign of life carries the low 32 bits, 5. Those sent
        // earlier hold another time, so the loop below reads on until a 5 comes.
        State._userEntity._serverTime = (1L << 32) + 5;
        Loop.Run(601);
        // On a busy machine there were some before.
        do (code, body) = Read(client); while (Body.Read<msg_heart_test>(body).svr_time != 5);
        Assert.Equal(1000, code);
        lock (lines)
        {
            Assert.Contains("4.isConnected:True", lines);
            Assert.DoesNotContain(lines, line => line.Contains("secret-key") || line.Contains($"{HttpProtocolId.socket_Port}"));
        }
    }

    /// <summary>Requests that cost nothing, as their code and body leave the machine.</summary>
    [Fact]
    public void Servers_get_each_request_to_the_byte()
    {
        // Each row holds a call, the code it must go out under and its body in hex. Room 042137
        // gives 12 for field 2 as bytes, 06 for the length and then the digits as ASCII, so the
        // leading zero survives. Floats are little-endian: 0.5 ends its body as 0000003F.
        var (rooms, race, ladder, cars, goals) = (Session._roomHandler, Session._raceHandler, Session._ladderHandler, Session._carHandler, Session._achievementHandle);
        (Action Ask, int Code, string Body)[] requests =
        [
            (Session._loginHandler.sendIndexRequest, 3001, ""),
            (() => race.sendRoomLoadNotifyRequest(0), 1501, "0800"),
            (race.sendRaceResultRequest, 1606, ""),
            (race.sendAIDebugReq, 5000, "080110021803200428053006380740084809500A"),
            (rooms.createRoom, 2016, "0804"),
            (() => rooms.enterRoom("042137"), 2024, "1206303432313337"),
            (rooms.ready, 2028, "0801"),
            (() => rooms.chat("hi", ChatType.Character), 2030, "080710021A026869"),
            (rooms.leaveRoom, 2003, ""),
            (ladder.recent, 3201, ""),
            (ladder.topList, 3203, ""),
            (() => ladder.settleAccounts(new() { _rank = { new() { _id = "1", _time = -1 } } }), 3205, "0A0B080110001D000080BF2001"),
            (ladder.seasonInfo, 3207, ""),
            (ladder.seasonAward, 3211, ""),
            (ladder.itemQuery, 3219, ""),
            (() => ladder.buyItem(UserConstant.PropType.ITEM_GHOST), 3221, "0815"),
            (() => cars.sendCarChooseReq(2), 3303, "0802"),
            (() => cars.sendEquipModReq(2, ModConstant.ModType.WHEEL, 5), 3307, "080210021805"),
            (() => cars.cancleNewModReq("WHEEL-5"), 3311, "0A07574845454C2D35"),
            (() => cars.debugCarReq(2, 1, 0.5f), 3313, "080110021D0000003F"),
            (cars.sendRandomCarReq, 3315, ""),
            (() => goals.sendAchievementEnterViewReq(0), 3501, ""),
            (() => goals.sendAchievementRacingReq(new() { airTime = 1 }), 3503, "0A05350000803F"),
            (() => goals.seneAchievementReceiveReq(5, 2), 3505, "08021005"),
            (() => Session._shopMessageHandler.sendReceiveCardReq(CardType.THREE_DAY), 3704, ""),
            (() => Session._shopMessageHandler.sendReceiveCardReq(CardType.MONTH), 3704, "0802"),
        ];
        Session.connect("", 0);
        using var client = Accept();
        // Takes the login off the line, so that the next frame belongs to the first row.
        Read(client);
        foreach (var (ask, code, body) in requests)
        {
            ask();
            var sent = Read(client);
            // On a busy machine signs of life come between.
            while (sent.Code == 1000) sent = Read(client);
            Assert.Equal((code, body), (sent.Code, Convert.ToHexString(sent.Body)));
        }
    }

    [Fact]
    public void Only_what_the_player_asked_for_is_refused_aloud()
    {
        Session.connect("", 0);
        using var client = Accept();
        Read(client);
        // Nobody pressed anything for this one, so its refusal must stay silent. It has to be
        // tried first: nothing here empties the list of tips, and the tip of the second refusal
        // would be found for it too.
        Session._achievementHandle.sendAchievementRacingReq(new());
        Assert.False(isTold(MsgCode.S2C_ACHIEVEMENT_RACING_REP));
        Session._achievementHandle.seneAchievementReceiveReq(1, 2);
        Assert.True(isTold(MsgCode.S2C_ACHIEVEMENT_RECEIVE_REP));

        bool isTold(MsgCode refusal)
        {
            // Set back because the 99 left by the call before would end the wait at once, before
            // this refusal is handled. The refusal itself is a frame with an empty body.
            State._userEntity._serverTime = 0;
            client.Write([.. Frame((ushort)refusal, []), .. Frame(1001, [8, 99])]);
            Until(() => State._userEntity._serverTime == 99);
            return CommonViewManager.Instance._tipViewList.Any(tip => tip.Text == "失败");
        }
    }

    [Fact]
    public void A_lost_connection_pauses_the_race_and_comes_back()
    {
        var heard = new List<int>();
        foreach (int id in new[] { Event.NET_PAUSE_RACE, Event.NET_RESUME_RACE }) NotificationCenter.getInstance().regNotify(id, (_, _) => { heard.Add(id); return false; });
        LifeCycleManager.Instance._isRacing = true;
        Session.connect("", 0);
        // Nothing is read from this line. The end of the block closes it, with the login and three
        // requests unanswered.
        using (Accept())
        {
            // The line may be cut only once the game knows that it is connected; otherwise this
            // would test a failed attempt and not a loss.
            Until(() => Session._netTcpClient._isConnected);
            // Nobody answers them any more.
            for (int i = 0; i < 3; i++) Session._shopMessageHandler.sendReceiveCardReq(CardType.MONTH);
        }
        Until(() => heard.Count == 1);
        Assert.True(LifeCycleManager.Instance._isDisconnectNet);

        // There is no second connect: the game calls again by itself and begins with a new login.
        // The race is to go on once 1003 has accepted that.
        using var client = Accept();
        Assert.Equal(1002, Read(client).Code);
        client.Write(Frame(1003, [8, 1]));
        Until(() => heard.Count == 2);
        // The waiting sign has to be gone although the three requests never got their answers.
        Assert.Equal((false, false), (LifeCycleManager.Instance._isDisconnectNet, CommonViewManager.Instance.IsWaiting));
        Assert.Equal([Event.NET_PAUSE_RACE, Event.NET_RESUME_RACE], heard);
    }

    /// <summary>A login may come before the next attempt, which would cut its line off.</summary>
    [Fact]
    public void Whoever_is_back_is_not_connected_anew()
    {
        // Despite their names, both calls are made for what they do and not for an answer: the
        // first asks for a new connection, the second, a frame later, says that there is one.
        Rules._roomBiz.isNeedConnect();
        Loop.Run(1);
        Rules._roomBiz.isConnect();
        // Time enough for an attempt that is still planned to start and log its line.
        Loop.RunSeconds(4);
        lock (lines) Assert.DoesNotContain("Connecting .....", lines);
    }

    [Fact]
    public void Whoever_is_refused_has_to_log_in_again()
    {
        Session.connect("", 0);
        using var client = Accept();
        Read(client);
        // An empty body leaves field 1 at its default of 0, where [8, 1] would accept the login.
        client.Write(Frame(1003, []));
        Until(() => { lock (lines) return lines.Contains("切换到登录"); });
        // Gives a wrong reconnection time to show up as a pending connection.
        Loop.Run(300);
        Assert.Equal((false, true, false), (Session._netTcpClient._isConnected, LifeCycleManager.Instance._isDisconnectNet, server.Pending()));
    }

    [Theory, InlineData("localhost", 0), InlineData("", 4)]
    public void Without_a_server_the_game_tries_three_times_and_leads_back_to_the_login(string host, int unknown)
    {
        // With a host name the attempts now meet a closed port. With an empty one they fail
        // earlier, at the lookup, and log HostNotFound each time.
        server.Stop();
        HttpProtocolId.game_Url = host;
        int losses = 0;
        // Counts the loss and returns false in one expression, as the count never gets below zero.
        NotificationCenter.getInstance().regNotify(Event.NET_PAUSE_RACE, (_, _) => ++losses < 0);
        Session.connect("", 0);
        Until(() => { lock (lines) return lines.Contains("切换到登录"); });
        // Four losses are the first attempt and three more.
        lock (lines) Assert.Equal((4, unknown), (losses, lines.Count(line => line == "Failed to Open : HostNotFound")));
        Assert.False(Session._netTcpClient._isConnected);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_race_that_needs_no_server_goes_on_and_the_login_comes_after_it(bool isLan)
    {
        server.Stop();
        HeadlessRace.Stage(1);
        LifeCycleManager.Instance._isRacing = true;
        // The flag is static and outlives the test, so its reset is arranged before it is set.
        FreshStart.Before(static () => DebugConfig.s_isHostMode = false);
        if (isLan) (Rules._raceBiz._competitionType, DebugConfig.s_isHostMode) = (StageConstant.CompetitionType.PVP_AUTO_DRIVE, true);
        int losses = 0;
        NotificationCenter.getInstance().regNotify(Event.NET_PAUSE_RACE, (_, _) => ++losses < 0);
        Session.connect("", 0);
        Until(() => losses == 4);
        // The game has given up by now. One more second would show it leaving the race for the
        // login too early.
        Loop.RunSeconds(1);
        Assert.Equal(((int)SceneType.RACESCENE, false), (Scenes.Current, CommonViewManager.Instance.IsWaiting));
        State._logEntity._try[LogEntity.FinishedItemRaces] = 1;
        NotificationCenter.getInstance().postMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW, MainScene.ToStages);
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
        Until(() => ViewManager.Instance.hasView(ViewConstant.ViewId.LOGIN));
        // The wish to go on to the stages, posted above, must not be left over when the login is
        // shown.
        Assert.Null(NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW));
        ((LoginView)ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.LOGIN)!).changeScene();
        Assert.True(GiftCars.IsFirstSent);
    }

    [Fact]
    public void Noise_costs_no_more_than_a_line_in_the_log()
    {
        Session.connect("", 0);
        using var client = Accept();
        Read(client);
        // The fixed seed brings the same codes and bodies on each run, so a failure can be
        // repeated.
        var random = new Random(7);
        // A refused login is no noise: it ends the session.
        var codes = Enum.GetValues<MsgCode>().Except([MsgCode.S2C_MSG_LOGIN_REP]).ToArray();
        // No prize was asked for, so even a random body that happens to read as one may not change
        // the wallet.
        string wallet = string.Join(',', Wallet);
        for (int i = 0; i < 3000; i++)
        {
            // Lengths run from 0 to 39, so empty bodies occur as well.
            var body = new byte[random.Next(40)];
            random.NextBytes(body);
            client.Write(Frame((ushort)codes[random.Next(codes.Length)], body));
        }
        client.Write(Frame(1001, [8, 99]));
        Until(() => State._userEntity._serverTime == 99);
        Assert.Equal(wallet, string.Join(',', Wallet));
    }

    [Fact]
    public void A_prize_comes_once_for_each_race()
    {
        Session.connect("", 0);
        using var client = Accept();
        Read(client);
        byte[] prize = Frame((ushort)MsgCode.S2C_LADDER_SETTLE_REP, Body.Write(new LadderSettleRespMsg { gold = 500 }));
        int gold = Wallet[UserConstant.PropType.GOLD];
        // Nothing has been settled yet, so this prize has to be ignored.
        client.Write([.. prize, .. Frame(1001, [8, 1])]);
        Until(() => State._userEntity._serverTime == 1);
        Assert.Equal(gold, Wallet[UserConstant.PropType.GOLD]);

        Session._ladderHandler.settleAccounts(new());
        // One settlement entitles to one prize: of two that come, 500 is added and not 1000. The
        // marker is now 2, since the 1 from before would end the wait at once.
        client.Write([.. prize, .. prize, .. Frame(1001, [8, 2])]);
        Until(() => State._userEntity._serverTime == 2);
        Assert.Equal(gold + 500, Wallet[UserConstant.PropType.GOLD]);
    }

    [Fact]
    public void Facts_come_unasked_and_a_prize_also_over_the_next_connection()
    {
        Session.connect("", 0);
        using (var client = Accept())
        {
            Read(client);
            client.Write(Frame((ushort)MsgCode.S2C_SEASON_INFO_REP, Body.Write(new SeasonInfoRespMsg { id = "9" })));
            Until(() => State._ladderEntity._seasonId == "9");
            // Asked on a line that is closed right after. The claim has to outlive it and still be
            // good for exactly one of the two prizes below.
            Session._ladderHandler.settleAccounts(new());
        }
        using var next = Accept();
        Read(next);
        int gold = Wallet[UserConstant.PropType.GOLD];
        byte[] prize = Frame((ushort)MsgCode.S2C_LADDER_SETTLE_REP, Body.Write(new LadderSettleRespMsg { gold = 500 }));
        next.Write([.. prize, .. prize, .. Frame(1001, [8, 1])]);
        Until(() => State._userEntity._serverTime == 1);
        Assert.Equal(gold + 500, Wallet[UserConstant.PropType.GOLD]);
    }

    /// <summary>As a proxy does whose game server is dead.</summary>
    [Fact]
    public void A_server_that_takes_connections_and_drops_them_is_given_up()
    {
        Session.connect("", 0);
        int accepted = 0;
        // The condition also does the server's work: each poll drops at most one waiting
        // connection and then looks whether the game has given up.
        Until(() =>
        {
            if (server.Pending())
            {
                server.AcceptSocket().Dispose();
                accepted++;
            }
            lock (lines) return lines.Contains("切换到登录");
        });
        // The first connection and three more. One that opens and is dropped before the login is
        // answered must not start the count anew.
        Assert.Equal(4, accepted);
        // The login screen takes presses at once.
        Assert.False(CommonViewManager.Instance.IsWaiting);
    }

    [Fact]
    public void Whoever_goes_on_alone_during_a_login_is_not_held_up_by_its_line()
    {
        Session.connect("", 0);
        using (Accept())
        {
            Until(() => Session._netTcpClient._isConnected);
            // Called for its effect: the view has to be there before it is told that the player
            // goes on offline.
            ViewManager.Instance.getView(ViewConstant.ViewId.AUTH_VIEW);
            EventCenter.Instance.send(ViewConstant.ViewId.AUTH_VIEW, AuthView.OFFLINE);
        }
        // The loss of the socket takes real time to arrive, which frames alone do not let pass,
        // hence the short sleeps between them.
        for (int i = 0; i < 100; i++)
        {
            Loop.Run(1);
            Thread.Sleep(1);
        }
        Assert.Equal((false, false), (LifeCycleManager.Instance._isDisconnectNet, CommonViewManager.Instance.IsWaiting));
    }

    [Fact]
    public void Alone_no_socket_opens()
    {
        DebugConfig.s_isConsoleGame = true;
        // Both ways out are tried, connect and a login sent directly, and then frames enough for a
        // late attempt to show.
        Assert.False(Session.connect("", 0));
        Session._loginHandler.sendPlayerLoginRequest();
        Loop.Run(700);
        Assert.False(server.Pending());
    }
}
