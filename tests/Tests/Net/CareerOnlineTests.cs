/*
 * Plays a career against a running game server, from ladder matches to purchases, goals and rooms.
 * A test sends requests through the handlers of Session, then polls with Until until the answer
 * shows in State, in Wallet or in a list that an event listener fills. A field that already holds
 * the awaited value is first set to one the wait rejects, so that old data cannot end the wait.
 * Where something must not happen, a later request is sent and awaited first, because answers come
 * in the order of their requests. Tests about memory restart the server and log in again, so that
 * only what it saved can answer.
 */
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Overdrift.GameServer;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>A career on the game server: ladder matches from the season to the prize, and purchases.</summary>
public sealed class CareerOnlineTests : HostedGame
{
    /// <summary>
    /// xUnit builds a new instance for each test and each row of a theory, so each starts with Ann
    /// logged in.
    /// </summary>
    public CareerOnlineTests() => LogIn("Ann");

    [Fact]
    public void A_match_is_paid_once_by_its_place_and_remembered()
    {
        var ladder = Session._ladderHandler;
        ladder.seasonInfo();
        Until(() => State._ladderEntity._seasonId != "");
        ladder.matchOpponent();
        Until(() => State._ladderEntity._fast != null);

        // Ann's own entry is the one under 4000: the checks below find her at place 2 with a time
        // of 81. Second place brings 700 gold, 70 parts and 20 points, where the first place of
        // the next tests brings 1000 gold and 30 points.
        var race = new ItemEndData { _rank = { new() { _id = "1", _time = 80 }, new() { _id = "4000", _time = 81 }, new() { _id = "2", _time = -1 } } };
        int gold = Wallet[PropType.GOLD], parts = Wallet[PropType.MOD];
        ladder.settleAccounts(race);
        // The same race is handed in twice, and a second payment would leave 1400 gold more
        // instead of 700.
        ladder.settleAccounts(race);
        Until(() => State._ladderEntity._integral == 20);
        ladder.seasonInfo();
        // With the id reset, only a new answer ends the wait. That answer follows those to both
        // settlements, so a double payment would already be in the wallet.
        State._ladderEntity._seasonId = "";
        Until(() => State._ladderEntity._seasonId != "");
        Assert.Equal((gold + 700, parts + 70, 20), (Wallet[PropType.GOLD], Wallet[PropType.MOD], State._ladderEntity._integral));

        RestartServer();
        LogIn("Ann");
        // The client's own copy is wiped, so the 20 awaited next can come only from what the
        // restarted server had saved.
        State._ladderEntity._integral = 0;
        ladder.seasonInfo();
        Until(() => State._ladderEntity._integral == 20);
        ladder.recent();
        ladder.topList();
        Until(() => State._ladderEntity._recount.Count > 0 && State._ladderEntity._topListList.Count > 0);
        // A "var" pattern matches whatever it is given, so it only names the entry here and the
        // default branch is not taken. Assert.Single also proves that the race handed in twice was
        // noted once.
        Assert.Equal((2, 20f, 81f), Assert.Single(State._ladderEntity._recount) is var past ? (past._rank, past._getGrade, past._time) : default);
        Assert.Equal(("Ann", 20), Assert.Single(State._ladderEntity._topListList) is var best ? (best._name, best._integral) : default);
        ladder.matchOpponent();
        // The field is filled since the first match, so the wait asks for the exact text: 81
        // seconds with two decimals.
        Until(() => State._ladderEntity._fast == "81.00");
    }

    [Fact]
    public void A_race_that_ends_without_a_line_is_paid_when_the_line_is_back()
    {
        Session._ladderHandler.matchOpponent();
        Until(() => State._ladderEntity._fast != null);
        int gold = Wallet[PropType.GOLD];
        // The line is cut before the result is handed in, so it cannot go out at once and has to
        // wait for the next connection.
        Session.close();
        Session._ladderHandler.settleAccounts(new() { _rank = { new() { _id = "4000", _time = 81 } } });
        // The first round brings the payment. The second connects again and must find the same 30
        // points and the same 1000 gold, so the kept result is not paid twice.
        for (int i = 0; i < 2; i++)
        {
            // Zero marks the time as not yet heard; without it the second round would pass on the
            // values of the first.
            State._userEntity._serverTime = 0;
            Session.connect("", 0);
            Until(() => State._userEntity._serverTime != 0 && State._ladderEntity._integral == 30);
            Assert.Equal(gold + 1000, Wallet[PropType.GOLD]);
        }
    }

    /// <summary>Paid at the login already, the race would have brought nothing when its result asks, and read as lost.</summary>
    [Fact]
    public void A_race_whose_line_breaks_behind_the_finish_shows_what_it_brought()
    {
        var ladder = Session._ladderHandler;
        ladder.matchOpponent();
        Until(() => State._ladderEntity._fast != null);
        var race = new ItemEndData { _rank = { new() { _id = "4000", _time = 81 } } };
        var shown = new List<int>();
        // Collects the gold of each settlement shown, so both a missing and a repeated one can be
        // seen.
        EventCenter.Instance.regEvent(ViewId.ITEM_SETTLE, e => shown.Add(((LadderSettleRespMsg)e._bundleData.GetObject()!).gold));
        // Hands the race in at the finish, before the result asks for it through settleAccounts.
        // The line breaks between the two.
        ladder.arrive(race);
        Session.close();
        (State._userEntity._serverTime, State._ladderEntity._seasonId) = (0, "");
        Session.connect("", 0);
        Until(() => State._userEntity._serverTime != 0);
        // One more request and its answer after the login give an early settlement the time to
        // show itself before the list is checked to be empty.
        ladder.seasonInfo();
        Until(() => State._ladderEntity._seasonId != "");
        Assert.Empty(shown);
        ladder.settleAccounts(race);
        Until(() => shown.Count > 0);
        // A single entry of 1000: the race was neither settled unseen before nor answered with
        // nothing.
        Assert.Equal([1000], shown);
    }

    [Fact]
    public void What_was_bought_arrives_and_a_card_pays_three_days()
    {
        const short car = 3;
        // The wallet gets exactly the price. A purchase has two halves, which belong together in
        // this order: buyCar on the client, then the request to the server, after which ownership
        // is awaited.
        Wallet[PropType.GOLD] = Tables._mountDao._cars[car]._price;
        Assert.True(Rules._mountBiz.buyCar(car, PayConstant.BuyType.GOLD));
        Session._carHandler.sendCarBuyReq(PayConstant.BuyType.GOLD, car);
        Until(() => Rules._mountBiz.isOwnOneCar(car));

        // Nobody has the garage open any more: all that was promised comes all the same.
        const short dearest = 7;
        (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]) = (0, Tables._mountDao._cars[dearest]._priceRMB);
        Assert.True(Rules._mountBiz.buyCar(dearest, PayConstant.BuyType.DIAMOND));
        Session._carHandler.sendCarBuyReq(PayConstant.BuyType.DIAMOND, dearest);
        Until(() => Rules._mountBiz.isOwnOneCar(dearest));
        // Gold started at 0 and diamonds at the price, so what remains is the gold that extrasOf
        // promises with the car and no diamonds.
        Assert.Equal((Rules._mountBiz.extrasOf(dearest)[PropType.GOLD], 0), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]));

        // The table entry is overwritten for this purchase: 30 of 32 chips are spent and 2 stay.
        const short forChips = 8;
        (Tables._mountDao._cars[forChips]._priceType, Tables._mountDao._cars[forChips]._priceRMB, Wallet[PropType.CLIP]) = (7, 30, 32);
        Assert.True(Rules._mountBiz.buyCarForChips(forChips));
        Session._carHandler.sendCarBuyReq(PayConstant.BuyType.CARCHIP, forChips);
        Until(() => Rules._mountBiz.isOwnOneCar(forChips));
        Assert.Equal(2, Wallet[PropType.CLIP]);

        Wallet[PropType.DIAMOND] = Rules._payBiz.getDimonNum(PayConstant.ProductId.WEEK_CARD);
        Session._shopMessageHandler.sendBuyPropReq((int)PayConstant.ProductId.WEEK_CARD);
        Until(Rules._payBiz.isBuyWeekCard);
        // Each claim must raise the gold. The card still counts as bought after days 1 and 2 and
        // is used up after day 3.
        for (int day = 1; day <= 3; day++)
        {
            int gold = Wallet[PropType.GOLD];
            // The card is bought as WEEK_CARD but claimed as THREE_DAY; both names mean the same
            // card.
            Session._shopMessageHandler.sendReceiveCardReq(CardType.THREE_DAY);
            Until(() => Wallet[PropType.GOLD] > gold);
            Assert.Equal(day < 3, Rules._payBiz.isBuyWeekCard());
        }
    }

    [Fact]
    public void Days_of_a_card_that_were_taken_alone_do_not_shorten_the_next_one()
    {
        // Enough for both cards, as nothing refills the wallet between the two rounds.
        Wallet[PropType.DIAMOND] = 2 * Rules._payBiz.getDimonNum(PayConstant.ProductId.WEEK_CARD);
        for (int card = 0; card < 2; card++)
        {
            Session._shopMessageHandler.sendBuyPropReq((int)PayConstant.ProductId.WEEK_CARD);
            Until(Rules._payBiz.isBuyWeekCard);
            for (int day = 1; day <= 2; day++)
            {
                int gold = Wallet[PropType.GOLD];
                Session._shopMessageHandler.sendReceiveCardReq(CardType.THREE_DAY);
                Until(() => Wallet[PropType.GOLD] > gold);
                // Two claims through the server leave 2 days, then 1. The second card must count
                // down the same way, whatever became of the first one's last day.
                Assert.Equal(3 - day, Rules._payBiz.getWeekCardRemainDay());
            }
            // The third day is taken on the client alone, without a sendReceiveCardReq.
            Rules._payBiz.receiveWeekCard();
            Assert.False(Rules._payBiz.isBuyWeekCard());
        }
    }

    /// <summary>Also to whoever comes back in the middle of a race: the message waits for the lobby.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_season_pays_its_award_once(bool isRacing)
    {
        int gold = Wallet[PropType.GOLD];
        // Rewrites the saved accounts during the restart: 300 points from an earlier season. The
        // pattern needs Score 0 directly followed by Season; if the saved form changes, nothing is
        // replaced and the wait for the award runs out.
        RestartServer(static accounts => Regex.Replace(accounts, "\"Score\":0,\"Season\":\"[0-9]+\"", "\"Score\":300,\"Season\":\"202001\""));
        // Must be set before the login, since the award arrives with it.
        LifeCycleManager.Instance._isRacing = isRacing;
        LogIn("Ann");
        Until(() => Wallet[PropType.GOLD] == gold + 3000);
        // The gold is paid in both rows, but the message box opens at once only outside a race. In
        // a race showReward has to bring it afterwards.
        Assert.Equal(!isRacing, ViewManager.Instance._popUpViewManager.getViewById(ViewId.MAIN_MASSAGE) != null);
        Rules._ladderProtocalBiz.showReward();
        Assert.NotNull(ViewManager.Instance._popUpViewManager.getViewById(ViewId.MAIN_MASSAGE));

        LogIn("Ann");
        Session._ladderHandler.seasonInfo();
        // Half of the 300 points go over into the new season. The answer also comes after the
        // second login, so another award would be in the wallet by now.
        Until(() => State._ladderEntity._integral == 150);
        Assert.Equal(gold + 3000, Wallet[PropType.GOLD]);
    }

    [Fact]
    public void Whoever_comes_in_is_announced_with_their_grade()
    {
        // Bob must be registered before the restart, because the score is written into his saved
        // entry.
        Server.Register("Bob", "a key that only Bob has");
        // The lazy match stops at the first zero score after Bob's name. The braces in ${1}900 are
        // needed: $1900 would be read as a group numbered 1900.
        RestartServer(static accounts => Regex.Replace(accounts, "(\"Bob\".*?\"Score\":)0", "${1}900"));
        LogIn("Ann");
        using var bob = new WireGuest(Server, "Bob");
        var news = Rules._ladderProtocalBiz._marqueeQueue;
        Until(() => news.Count > 0);
        // Both sides end in the grade's description, one from the 900 points and one from the
        // grade that was announced.
        Assert.Equal(Rules._ladderBiz.getGradeDesByInternal(900), Rules._ladderBiz.getGradeDes(news.Peek()._grade));
    }

    [Fact]
    public void Goals_open_and_pay_once_also_after_the_server_was_started_anew()
    {
        int opened = 0;
        List<int> paid = [];
        // Other events reach this view too, so only the answer to the entered goal view is
        // counted.
        EventCenter.Instance.regEvent(ViewId.RESOURCE_BAR, e => opened += e._eventType == ViewEventConstant.ACHIEVEMENT_ENTERVIEW ? 1 : 0);
        EventCenter.Instance.regEvent(ViewId.ACHIEVEMENT, e => paid.Add(e._bundleData.GetInt("ACHIEVEMENTID")));
        var goals = State._achievementEntity._itemMap;
        int count = goals.Count;
        // Changed on the client and never asked for, so this goal must still be in DRAW at the
        // end.
        goals[2]._state = AchievementConstant.State.DRAW;
        // Whoever presses twice has not failed.
        for (int i = 0; i < 2; i++) Session._achievementHandle.seneAchievementReceiveReq(1, (int)AchievementConstant.AchievementType.ITEM);
        // Its answer follows those to both presses, so a failure tip would already stand in the
        // list.
        Session._achievementHandle.sendAchievementEnterViewReq(0);
        Until(() => opened == 1);
        Assert.DoesNotContain(CommonViewManager.Instance._tipViewList, tip => tip.Text == "失败");

        RestartServer();
        LogIn("Ann");
        // Set back after the login, so that the FINISH checked at the end must come from the
        // requests below.
        goals[1]._state = AchievementConstant.State.DRAW;
        Session._achievementHandle.seneAchievementReceiveReq(1, (int)AchievementConstant.AchievementType.ITEM);
        // The same goal to whoever looks only at one byte.
        Session._achievementHandle.seneAchievementReceiveReq(257, (int)AchievementConstant.AchievementType.ITEM);
        Session._achievementHandle.sendAchievementEnterViewReq(0);
        Until(() => opened == 2);
        // 257 is 0x101, whose low byte is 1. Goal 1 was paid before the restart only; neither
        // repeating it nor asking for 257 pays again or adds a goal.
        Assert.Equal([1], paid);
        Assert.Equal((count, AchievementConstant.State.FINISH, AchievementConstant.State.DRAW), (goals.Count, goals[1]._state, goals[2]._state));
    }

    /// <summary>This server opens none.</summary>
    [Theory]
    [InlineData(PayConstant.BuyType.MOD)]
    [InlineData(PayConstant.BuyType.EXTRACT_SCROLL)]
    public void A_box_that_is_refused_costs_nothing(PayConstant.BuyType paid)
    {
        Rules._modBiz.lotteryPool();
        State._modEntity._ownMod[ModConstant.ModType.SPOILER] = [1, 2];
        // The wallet gets twice the price and two scrolls, so a second press could be paid for and
        // would show.
        int price = Tables._lotteryDao._lotteryDataDir[2];
        (Wallet[PropType.MOD], Wallet[PropType.EXTRACT_SCROLL]) = (2 * price, 2);
        // Whoever presses twice pays once.
        for (int i = 0; i < 2; i++)
        {
            Assert.True(paid == PayConstant.BuyType.MOD ? Rules._modBiz.lotteryMod(price) : Rules._modBiz.lotteryBySroll());
            Session._carHandler.sendLotteryReq((int)paid);
        }
        // Checked before the server's refusal is awaited: the price is gone after the press, but
        // only once. The refusal then gives it back.
        Assert.Equal(paid == PayConstant.BuyType.MOD ? (price, 2) : (2 * price, 1), (Wallet[PropType.MOD], Wallet[PropType.EXTRACT_SCROLL]));
        Until(() => (Wallet[PropType.MOD], Wallet[PropType.EXTRACT_SCROLL]) == (2 * price, 2));
    }

    /// <summary>Outside a race, only its own messages are left without one.</summary>
    [Fact]
    public void Every_request_whose_answer_the_game_hears_has_one()
    {
        List<MsgCode> silent = [];
        // Finds each concrete class that derives directly from a RequestMessage<>. One that
        // derives through another class in between would be missed.
        foreach (var type in typeof(Tcp).Assembly.GetTypes().Where(type => type is { IsAbstract: false, BaseType.IsGenericType: true }
            && type.BaseType.GetGenericTypeDefinition() == typeof(RequestMessage<>)))
        {
            var request = (ProtocolMessage)Activator.CreateInstance(type)!;
            // An answer has the code that follows its request's. Those the client does not accept
            // are passed over.
            var answer = (MsgCode)(request.getMsgCode() + 1);
            if (!Tcp.isAccepted(answer)) continue;
            using var client = new WireGuest(Server, type.Name);
            // Each request gets a guest of its own who already sits in a room, so one request
            // cannot disturb the next. Reading up to the seats clears away what came before.
            client.Send(new PlayerCreateRoomRequest());
            client.CountUntil(MsgCode.S2C_MSG_SEATS_INFO);

            client.Send(request);
            // Answers come in the order of their requests.
            client.Send(new PlayerHeartbeatRequest());
            MsgCode heard;
            // Other messages are skipped. If the heartbeat's answer comes first, the request
            // before it was left without one; if it is itself the answer looked for, it counts as
            // heard.
            do heard = client.Next().Code; while (heard != answer && heard != MsgCode.S2C_MSG_HEART);
            if (heard != answer) silent.Add((MsgCode)request.getMsgCode());
        }
        // Sorted by code, as the order in which reflection yields the types is not promised.
        Assert.Equal([MsgCode.C2S_MSG_LOADING_PROGRESS, MsgCode.C2S_MSG_CAR_DATA], silent.Order());
    }

    [Fact]
    public void Who_loses_the_connection_finds_the_chair_again_and_who_leaves_does_not()
    {
        ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
        Session._roomHandler.createRoom();
        Until(Rules._roomBiz.isInRoom);
        string number = State._roomEntity.passwd;
        // Two ways back to the same chair: a new connection, and a new login request. The number
        // is wiped before each, so it has to come from the server again.
        foreach (Action comeBack in (Action[])[() => Session.connect("", 0), Session._loginHandler.sendPlayerLoginRequest])
        {
            State._roomEntity.passwd = "";
            comeBack();
            Until(Rules._roomBiz.isInRoom);
            Assert.Equal(number, State._roomEntity.passwd);
        }
        Session._roomHandler.leaveRoom();
        Until(() => !Rules._roomBiz.isInRoom());
        // Zero stands for no answer yet. After leaving, the old number brings state 4 and no seat.
        int answer = 0;
        EventCenter.Instance.regEvent(ViewId.ROOMBTNS_VIEW, e => answer = e._bundleData.GetInt(EventDataKey.ROOM_ID_STATE));
        Session._roomHandler.enterRoom(number);
        Until(() => answer != 0);
        Assert.Equal((4, false), (answer, Rules._roomBiz.isInRoom()));
    }

    [Fact]
    public void The_web_side_knows_names_season_and_the_best()
    {
        var (web, heard) = (ProtocolControllerManager.Instance._ladderProtocolController, new List<int>());
        // The three listeners write into one list, so the order across the views is checked as
        // well.
        foreach (var view in (ReadOnlySpan<ViewId>)[ViewId.RANDOMNAME, ViewId.LADDER_TOP, ViewId.MAIN]) EventCenter.Instance.regEvent(view, e => heard.Add(e._eventType));
        web.playersNickName("Ann");
        web.playersNickName("Bob");
        web.playersArchive("Bob");
        web.ladderTop();
        web.awardSeason();
        Until(() => heard.Count >= 5);
        // In the order of the calls: Ann's name is taken, Bob's is free and then filed, and the
        // top list and the season follow.
        Assert.Equal([ViewEventConstant.RANDOM_NAME_ERROR, ViewEventConstant.RANDOM_NAME_SUCCEED, ViewEventConstant.RANDOM_NAME_FILING_SUCCEED,
            ViewEventConstant.TOP_LADDER_TOP, ViewEventConstant.MAIN_ENTER_LADDER], heard);
        Assert.Matches("^20[0-9]{4}$", State._ladderEntity._seasonId);
    }

    /// <summary>Names stand on every list.</summary>
    [Fact]
    public void A_name_opens_no_account_and_a_password_keeps_strangers_out()
    {
        Assert.Null(Server.Register("Ann", "somebody else's very own key"));
        // A server with a folder of its own, where Ann's name is still free. So it is the password
        // that decides between the next two lines.
        using var closed = new Server(_ => { }, Directory.CreateDirectory(PlayerFiles.PathOf("other")).FullName, new() { Port = 0, Password = "only for friends" });
        Assert.Null(closed.Register("Ann", "a key that nobody else has", "123456"));
        Assert.NotNull(closed.Register("Ann", "a key that nobody else has", "only for friends"));
        // Settings that listen on every interface and name no password must already fail in the
        // constructor.
        Assert.Throws<InvalidDataException>(() => new Server(_ => { }, PlayerFiles.Folder, new() { Port = 0, Listen = "0.0.0.0" }));
    }

    [Fact]
    public void Who_logs_in_elsewhere_is_logged_out_here()
    {
        var (uid, key) = ((uint)State._userEntity.uid, State._userEntity.session_key);
        using var other = new TcpClient("127.0.0.1", Server.Port);
        // A second line logs in with Ann's own number and key, written as a raw frame beside the
        // session under test.
        other.GetStream().Write(new PlayerLoginRequest { _msg = { uid = uid, key = Body.Bytes(key) } }.encode().toBytes());
        Until(() => LifeCycleManager.Instance._isDisconnectNet);
        // Runs on for a while, so that a client which connects again by itself would be caught.
        Loop.Run(300);
        Assert.False(Session._netTcpClient._isConnected);
    }
}
