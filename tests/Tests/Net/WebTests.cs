/*
 * Tests the game's web traffic against a local server that answers by path and notes each call. A
 * test sets an answer, lets a controller or Web send, waits with Until for the callback or the
 * changed state, and then compares what was heard with what the server was asked. Requests by
 * number carry protobuf and wait in a queue, while form posts and the channel query are answered
 * in JSON. The game also asks for /noticeMsg by itself, so tests that compare whole lists of calls
 * leave that path out.
 */
using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>What the game asks of the web, and what it makes of the answers.</summary>
public sealed class WebTests : OnlineGame
{
    readonly WebServer server = new();

    /// <summary>
    /// The address ends in a slash, so the parts appended here arrive as /forms, /channels and
    /// /voice, the paths that the tests set answers for.
    /// </summary>
    protected override ServerSettings Servers => new()
    {
        Web = server.Address, Forms = server.Address + "forms", Channels = server.Address + "channels", Voice = server.Address + "voice", TouristPassword = "123456",
    };

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    static Http Web => NetworkManager.Instance._http;
    static ProtocolControllerManager Controllers => ProtocolControllerManager.Instance;
    /// <summary>
    /// A path without an entry is answered with an empty body. To get no answer at all, a test
    /// stores null in Answers itself.
    /// </summary>
    void Answer(string path, string text) => server.Answers[path] = Encoding.UTF8.GetBytes(text);
    string[] Paths => [.. server.Calls.Select(call => call.Path)];

    // ---- Requests by number

    [Fact]
    public void Requests_wait_their_turn_and_every_controller_hears_every_answer()
    {
        var heard = new List<(ProtocolId, HttpRequest?)>();
        // Registered first, so that the second one hears anything only if the fault of the first
        // is contained.
        Web._responseDelegate += _ => throw new InvalidDataException("a fault of one");
        Web._responseDelegate += response => { if (response._protocoId != ProtocolId.MARQUEE) heard.Add((response._protocoId, response._request)); };
        var (first, second) = (HttpRequest.createRequest(ProtocolId.LADDER_TOP, new msg_heart_test { svr_time = 1 }), HttpRequest.createRequest(ProtocolId.AWARD_CHECK, new msg_heart_test()));
        Web.sendRequest(first);
        Web.sendRequest(second);
        Loop.Run(1);
        // After one frame the first request is under way and the second still has to wait.
        Assert.True(Web.isBlock());
        Until(() => heard.Count == 2);
        Assert.False(Web.isBlock());
        Assert.Equal([(ProtocolId.LADDER_TOP, first), (ProtocolId.AWARD_CHECK, second)], heard);
        // A svr_time of 1 is written as 0801. The second message has nothing but defaults, which
        // protobuf leaves out, so its body is empty.
        Assert.Equal([("/ladderTopList", "0801"), ("/RewardCheck", "")], server.Calls.Where(call => call.Path != "/noticeMsg").Select(call => (call.Path, Convert.ToHexString(call.Body))));
    }

    [Fact]
    public void A_request_without_an_answer_is_given_up_and_the_next_one_goes_out()
    {
        server.Answers["/ladderTopList"] = null;
        var heard = new List<ProtocolId>();
        Web._responseDelegate += response => heard.Add(response._protocoId);
        Web.sendRequest(HttpRequest.createRequest(ProtocolId.LADDER_TOP, new msg_heart_test()));
        Web.sendRequest(HttpRequest.createRequest(ProtocolId.RANK_SETTLE, new msg_heart_test()));
        // The second request can go out only after the first has been given up, so hearing its
        // answer ends the wait for both.
        Until(() => heard.Contains(ProtocolId.RANK_SETTLE));
        Assert.DoesNotContain(ProtocolId.LADDER_TOP, heard);
    }

    [Fact]
    public void Rounds_of_requests_have_a_pause_between_them()
    {
        var heard = new List<double>();
        var queue = new HttpHeartQueue(_ => { heard.Add(Clock.Now); return true; });
        void ask(ProtocolId id) => queue.addRequest(HttpRequest.createRequest(id, new msg_heart_test()));
        // The queue belongs to this test and nothing else moves it, so each poll has to call
        // update.
        void hear(int count) => Until(() => { queue.update(); return heard.Count == count; });

        ask(ProtocolId.RANK_SETTLE);
        ask(ProtocolId.LADDER_TOP);
        hear(2);
        ask(ProtocolId.AWARD_CHECK);
        hear(3);
        // The first two were asked together and make one round. The third came after that round
        // had ended and has to wait more than five seconds of game time.
        Assert.True(heard[2] - heard[1] > 5);

        server.Answers["/ladderTopList"] = null;
        ask(ProtocolId.LADDER_TOP);
        ask(ProtocolId.RANK_SETTLE);
        // The count goes from 3 to 4 and not to 5, because the unanswered request ends as a line
        // in the log.
        Assert.Contains("请求超时", Logged(() => hear(4)));
        // Nobody asked for these requests by hand, so their failure shows neither a tip nor a
        // waiting sign.
        Assert.Empty(CommonViewManager.Instance._tipViewList);
        Assert.False(CommonViewManager.Instance.IsWaiting);
    }

    [Fact, Obsolete("So are the requests.")]
    public void The_ladder_asks_for_this_player_whatever_the_id()
    {
        var ladder = Controllers._ladderProtocolController;
        ladder.login("1");
        ladder.ladderTop("1");
        ladder.playersArchive("1", "one");
        ladder.rankSettle("1", "one");
        ladder.mathOpponent("1");
        Until(() => Paths.Contains("/ladderSelect"));
        Assert.Equal(["/DailyLogin", "/ladderTopList", "/PlayersArchive", "/ladderClearing", "/ladderSelect"], Paths.Where(path => path != "/noticeMsg"));
        // The request carries the name from the player's state, although "one" was passed in.
        Assert.Equal(State._userEntity._name, Body.Read<LadderClearingRequest>(server.Calls.Single(call => call.Path == "/ladderClearing").Body).nikeName);
    }

    [Fact]
    public void The_ladder_can_answer_itself()
    {
        State._ladderEntity._reward = null;
        Controllers._ladderProtocolController.openTest = true;
        Controllers._ladderProtocolController.awardSelectTest();
        Until(() => State._ladderEntity._reward != null);
        Assert.Empty(State._ladderEntity._reward!._awardInfo);
    }

    [Theory]
    [InlineData("<html>Welcome to our hotel</html>"), InlineData("")]
    public void An_answer_that_is_none_leaves_no_waiting_sign_over_the_screen(string answer)
    {
        Answer("/PlayersNickName", answer);
        Controllers._ladderProtocolController.playersNickName("风驰");
        var sign = ViewManager.Instance._UIRoot2D.Need("Common/LoadingNode")!;
        // The sign has to be seen first; otherwise the next wait would be over before the sign had
        // come up.
        Until(() => sign.Active);
        Until(() => !sign.Active);
        Assert.NotEmpty(CommonViewManager.Instance._tipViewList);
    }

    [Fact]
    public void A_flood_of_news_keeps_its_end()
    {
        var flood = new MarqueeRespMsg();
        for (int id = 1; id <= 5000; id++) flood.marqueeMessages.Add(new() { playerName = Body.Bytes($"{id}")! });
        for (int i = 0; i < 3; i++) Rules._ladderProtocalBiz.updateMarquee(flood);
        // The last 20 of the 5000 are kept, so the oldest left is 5000 - 20 + 1 = 4981, however
        // often the flood comes.
        Assert.Equal((20, "4981"), (Rules._ladderProtocalBiz._marqueeQueue.Count, Rules._ladderProtocalBiz._marqueeQueue.Peek()._playerName));
    }

    [Fact]
    public void Nothing_leaves_while_the_game_plays_alone()
    {
        DebugConfig.s_isConsoleGame = true;
        Web.sendRequest(HttpRequest.createRequest(ProtocolId.LADDER_TOP, new msg_heart_test()));
        Controllers._logProtocolController.raceSettle(1, 3);
        Controllers._payProtocolController.queryChannel();
        Controllers._roomProtocolController.getHead(server.Address + "head");
        // Begins as Finish, so that Error can only come from the callback. It is checked without
        // running a frame, so the callback has to come during the call.
        var ended = Http.RequestState.Finish;
        Controllers._loginProtocolController.loginTourist("", (_, state) => ended = state);
        Assert.Equal(Http.RequestState.Error, ended);
        Loop.Run(60);
        Assert.False(Web.isBlock());
        // Before that the game had asked for news.
        Assert.DoesNotContain(Paths, path => path != "/noticeMsg");
    }

    [Fact]
    public void News_and_race_logs_go_out_in_the_background()
    {
        // The second entry has a type that means nothing and must not keep the first from being
        // queued.
        server.Answers["/noticeMsg"] = Body.Write(new NoticeMsgRes { msgItem = { new() { type = "3", palyerName = "小明", desc = "2" }, new() { type = "?" } } });
        Until(() => Rules._ladderProtocalBiz._marqueeQueue.Count > 0);

        Rules._raceBiz._competitionType = StageConstant.CompetitionType.ITEM_RANK;
        State._logEntity._try[LogEntity.LadderRaces] = 5;
        Controllers._logProtocolController.raceSettle(2, 1);
        Until(() => Paths.Contains("/userLog"));
        var log = Body.Read<UserLog>(server.Calls[^1].Body);
        // The number of tries comes from LadderRaces because the race is an ITEM_RANK one. The
        // field nowDiamond holds the gold, whatever its name says.
        Assert.Equal((-1, 5, 2, 1, Wallet[UserConstant.PropType.GOLD]), (log.hurdle, log.tryNum, log.curResult, log.star, log.nowDiamond));
    }

    // ---- Form posts

    [Fact]
    public void A_tourist_logs_in_with_the_machine_or_a_name()
    {
        // The null image has to come out as an empty string, so that users of the reply need no
        // check.
        Answer("/forms", """{"ret":0,"user":{"uid":42,"nickname":"小明","imageurl":null,"coin":7},"passport":{"uid":42,"phone":null},"session_key":"k"}""");
        LoginRoot? reply = null;
        Controllers._loginProtocolController.loginTourist("me", (root, _) => reply = root);
        Until(() => reply != null);
        Assert.Equal((0, 42L, "小明", "", "k", 42), (reply!.ret, reply.user.uid, reply.user.nickname, reply.user.imageurl, reply.session_key, reply.passport!.uid));
        // The passport is read from an answer but must not be written when the reply is stored as
        // JSON.
        Assert.DoesNotContain("passport", JsonSerializer.Serialize(reply));
        // The given name serves as both device and open id, and the password is the one from the
        // settings above. Of the key only the form is checked, 32 hex digits.
        Assert.Matches("""^win_param={"method":"GameMember.otherLogin","deviceid":"me","key":"[0-9A-F]{32}","param":{"rtype":9,"openid":"me","pwd":"123456"}}$""",
            WebUtility.UrlDecode(Encoding.UTF8.GetString(server.Calls.Single(call => call.Path == "/forms").Body)));
    }

    [Fact]
    public void A_login_without_an_answer_gives_the_screen_back()
    {
        server.Answers["/forms"] = null;
        // Nobody waits any more for where the servers are.
        Controllers._commonProtocolController.GetLoginTypeFun(static (_, _) => { });
        // Any older waiting sign is taken down, so that the one found below must come from the
        // login.
        CommonViewManager.Instance.showWaitView(false, "");
        Http.RequestState? state = null;
        var before = Engine.WebRequest.Patience;
        // The limit is static and holds for other requests too. It is short only while the login
        // is being sent, so the request has to take it over at that moment.
        Engine.WebRequest.Patience = TimeSpan.FromSeconds(0.5);
        Controllers._loginProtocolController.loginTourist("me", (_, end) => state = end);
        Engine.WebRequest.Patience = before;
        Assert.True(CommonViewManager.Instance.IsWaiting);
        Until(() => state != null);
        Assert.Equal((Http.RequestState.TimedOut, false), (state, CommonViewManager.Instance.IsWaiting));
    }

    [Fact]
    public void Whoever_the_platform_vouches_for_goes_on_to_the_game_server()
    {
        // Here the passport is an empty list and not an object, and the login has to get through
        // all the same.
        Answer("/forms", """{"ret":0,"user":{"uid":42,"nickname":"小明","imageurl":null},"passport":[],"session_key":"k"}""");
        var lines = Logged(() =>
        {
            Controllers.enterByWeChat("somebody", "secret");
            Until(() => State._userEntity.uid == 42);
        });
        Assert.Contains("Tcp服务器链接成功", lines);
        Assert.DoesNotContain(lines, line => line.Contains("somebody") || line.Contains("secret"));
    }

    [Fact]
    public void A_verdict_needs_no_account()
    {
        // The same answer is no success for a login, which needs a user and a session key; a code
        // needs only the verdict.
        Answer("/forms", """{"ret":0}""");
        CodeRoot? reply = null;
        Controllers._loginProtocolController.getCode("me", (root, _) => reply = root);
        Until(() => reply != null);
        Assert.Equal(0, reply!.ret);
    }

    [Fact]
    public void Any_question_can_be_posted()
    {
        Answer("/forms", """{"ret":0,"coin":7}""");
        JsonObject? reply = null;
        Web.sendReust(new() { ["method"] = "GameTools.GetCoin" }, (answer, _) => reply = answer);
        Until(() => reply != null);
        Assert.Equal(7, (int)reply!["coin"]!);
    }

    [Theory]
    [InlineData("<html>503</html>"), InlineData("{}"), InlineData("""{"ret":0}"""), InlineData("""{"ret":0,"user":null,"session_key":""}"""), InlineData("""{"ret":{}}"""), InlineData("")]
    public void What_is_no_reply_is_no_success(string answer)
    {
        Answer("/forms", answer);
        (LoginRoot? Reply, Http.RequestState State)? end = null;
        Controllers._loginProtocolController.loginVX("id", "token", (reply, state) => end = (reply, state));
        Until(() => end != null);
        // Finish says only that the exchange has ended. A caller has to look at the reply too,
        // which is null when the answer cannot be used.
        Assert.Equal((null, Http.RequestState.Finish), end);
        Assert.False(CommonViewManager.Instance.IsWaiting);
    }

    [Fact]
    public void A_refusal_is_heard_whatever_its_status()
    {
        // The status counts for each path of this server. The body has to be read in spite of it,
        // or the verdict 3 would be lost.
        server.Status = 400;
        Answer("/forms", """{"ret":3}""");
        (int Verdict, Http.RequestState State)? end = null;
        Controllers._loginProtocolController.getCode("me", (root, state) => end = (root!.ret, state));
        Until(() => end != null);
        Assert.Equal((3, Http.RequestState.Finish), end);
    }

    [Fact]
    public void Orders_bring_their_product_back_and_a_dead_server_says_so()
    {
        Answer("/forms", """{"ret":0,"orderId":"o-1"}""");
        (int Product, string Order)? order = null;
        // The server's answer names no product. The 17 comes back in the bundle that travels with
        // the request.
        Controllers._payProtocolController.wechatpay(17, (reply, bundle, _) => order = (bundle!.GetInt("productId"), reply!.orderId));
        Until(() => order != null);
        Assert.Equal((17, "o-1"), order);

        // The test's own Dispose closes the server again afterwards, so closing it has to bear a
        // second call.
        server.Dispose();
        Http.RequestState? state = null;
        Controllers._commonProtocolController.GetLoginTypeFun((_, end) => state = end);
        // The error may not be reported during the call, but only once the game runs on.
        Assert.Null(state);
        Until(() => state != null);
        Assert.Equal(Http.RequestState.Error, state);
    }

    // ---- The channel's shop

    [Theory]
    [InlineData("""{"isOrder":"1000,2000","channel2":"2000","level2":"CAR_GTR,3","channel4":"2000","level4":"4"}""", true, 2)]
    [InlineData("""{"isOrder":"1000, 2000","channel1":"1000","level1":"1"}""", false, 0)]
    public void A_channel_gets_its_products(string answer, bool canOrder, int products)
    {
        Answer("/channels", answer);
        Controllers._payProtocolController.queryChannel();
        Until(() => Rules._payBiz.level != null);
        // In the first case channel2 is the 2000 that counts, and its level "CAR_GTR,3" gives two
        // products; channel4 with the same number adds none. In the second only channel 1000 has a
        // level, so the list is empty, but not null, or the wait above would not end.
        Assert.Equal((canOrder, products), (Rules._payBiz._isCanOrder, Rules._payBiz.level!.Length));
    }

    [Theory]
    [InlineData("""{"isOrder":"2000","channel1":"2000","level1":"nonsense"}"""), InlineData("[1]")]
    public void A_damaged_channel_changes_nothing(string answer)
    {
        (Rules._payBiz._isCanOrder, Rules._payBiz.level) = (false, [ProductId.CAR_GTR]);
        Answer("/channels", answer);
        Controllers._payProtocolController.queryChannel();
        Until(() => Paths.Contains("/channels"));
        // Nothing tells that an answer was thrown away. The server notes the call before it
        // answers, so some frames have to pass for the answer to arrive and do its harm, if any.
        Loop.Run(60);
        Assert.Equal((false, 1), (Rules._payBiz._isCanOrder, Rules._payBiz.level!.Length));
    }
}
