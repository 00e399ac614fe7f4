/*
 * Feeds answers to the game and checks the player's state and the events that follow. Some tests
 * call a session handler or protocol controller and let the game answer itself; others fill a
 * response's _msg and call update, as if it had come over the network. The constructor listens to
 * every view, so each event lands in one list in the order it was sent. Tests look there for the
 * last event, for the last of a type, or for how often a type occurred.
 */
using System.Text;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>What answers do: those that the game gives itself, and whatever a server may think of.</summary>
public sealed class AnswerTests : OnlineGame
{
    /// <summary>
    /// Holds events since construction, oldest first. Tests that read the last entry depend on
    /// nothing else having been sent after the answer in question.
    /// </summary>
    readonly List<(ViewId View, int Type, Bundle News)> heard = [];

    protected override ServerSettings Servers => new();

    public AnswerTests()
    {
        DebugConfig.s_isConsoleGame = true;
        // Registration is per view, so each ViewId needs its own; without one, events sent to that
        // view would be missed.
        foreach (var view in Enum.GetValues<ViewId>()) EventCenter.Instance.regEvent(view, e => heard.Add((e._viewID, e._eventType, e._bundleData)));
    }

    /// <summary>
    /// Takes the newest event of the type, whichever view it was meant for, and unpacks its object.
    /// It throws when there is none, so a missing event fails the test here.
    /// </summary>
    T News<T>(int type) => (T)heard.Last(news => news.Type == type).News.GetObject()!;

    [Fact]
    public void A_ladder_race_alone_is_matched_paid_and_remembered()
    {
        // 40 is saved and then overwritten in memory with 7; seasonInfo has to bring back the
        // saved 40.
        State._ladderEntity._integral = 40;
        Tables._ladderDao.saveData();
        State._ladderEntity._integral = 7;
        Session._ladderHandler.seasonInfo();
        Assert.Equal(40, State._ladderEntity._integral);
        Assert.Contains(heard, news => news.Type == ViewEventConstant.MAIN_ENTER_LADDER);

        Session._ladderHandler.matchOpponent();
        var race = News<RaceDataPVE>(ViewEventConstant.LADDER_MATH_OPPONENT);
        // Five opponents, each with a uid of its own that is not zero.
        Assert.Equal(5, race._NPCList.Select(car => car._carUID).Where(uid => uid != 0).Distinct().Count());

        // The player comes first in 80 seconds. The second entry has an id that cannot be parsed
        // and a negative time, and settling must get past it.
        var end = new ItemEndData { _stageId = race._stageId, _rank = [new() { _id = race._playerInfo._id, _time = 80, _carId = 0 }, new() { _id = "no number", _time = -1 }] };
        Session._ladderHandler.settleAccounts(end);
        // Winning adds 100 points to the 40.
        Assert.Equal((140, 1100, 101), (State._ladderEntity._integral, Wallet[PropType.GOLD], Wallet[PropType.MOD]));
        // The same result sent as a broken-off race changes neither points nor gold, and its
        // answer names 0 gold.
        end._isBreak = true;
        Session._ladderHandler.settleAccounts(end);
        Assert.Equal((140, 1100, 0), (State._ladderEntity._integral, Wallet[PropType.GOLD], News<LadderSettleRespMsg>(ViewEventConstant.ITEM_SETTLE_RESPOND).gold));

        Session._ladderHandler.seasonInfo();
        Session._ladderHandler.recent();
        // One entry after two settlements means the broken-off race was not recorded. The "is var"
        // pattern matches whatever it is given and serves only to name the entry inside the
        // expression.
        Assert.Equal((1, 80f, race._NPCList.Count > 0), Assert.Single(State._ladderEntity._recount) is var past ? (past._rank, past._time, past._trackName != "") : default);
        Session._ladderHandler.topList();
        // Saving and loading shows that the list is kept and not only held in memory.
        Tables._ladderDao.saveData();
        Tables._ladderDao.loadData();
        // Without the player, 49 entries remain in falling order: 510 - 10 = 500 for the first and
        // 510 - 490 = 20 for the last.
        Assert.Equal(Enumerable.Range(1, 49).Select(i => 510 - 10 * i), State._ladderEntity._topListList.Where(player => player._name != State._userEntity._name).Select(player => player._integral));
    }

    [Fact]
    public void Of_any_number_of_opponents_a_field_full_drives()
    {
        // One valid car description serves for all 900 opponents, so only their number is being
        // tested.
        string car = Rules._ladderProtocalBiz.ladderPlayer2String();
        var answer = new StartGameResponse { _msg = { mapId = 1 } };
        for (int uid = 1; uid <= 900; uid++) answer._msg.carList.Add(new() { uid = uid, carStatus = car });
        answer.update();
        // The field takes five opponents, the same number as a race matched by the game itself.
        Assert.Equal(5, News<RaceDataPVE>(ViewEventConstant.LADDER_MATH_OPPONENT)._NPCList.Count);
    }

    [Fact]
    public void A_matched_race_can_be_driven_to_its_pay()
    {
        Session._ladderHandler.seasonInfo();
        Session._ladderHandler.matchOpponent();
        // The race data from matching is driven to the finish, so this result comes from the race
        // itself and not from a hand-made ItemEndData.
        Assert.True(new HeadlessRace(News<RaceDataPVE>(ViewEventConstant.LADDER_MATH_OPPONENT)).Finish());
        Assert.True(HeadlessRace.RunUntil(() => heard.Exists(news => news.Type == ViewEventConstant.ITEM_SETTLE), 10));
        var end = News<ItemEndData>(ViewEventConstant.ITEM_SETTLE);
        // Six places are the player and the five opponents.
        Assert.Equal((6, false), (end._rank.Count, end._isBreak));
        // The points start at zero here, so the 100 paid and the total agree.
        Assert.Equal((100, 100), (end._paid!.integral, State._ladderEntity._integral));
        Assert.True(Assert.Single(State._ladderEntity._recount)._time > 60);
    }

    [Fact]
    public void Opening_the_achievements_forgets_none()
    {
        // One item race is enough to complete achievement 1, which checkAll then marks as ready to
        // draw.
        State._statisticsEntity._itemRaceNum = 1;
        Rules._achievementBiz.checkAll();
        // Entering twice catches a view that resets or recounts on opening; the state and rate
        // must survive, and each entry must be answered.
        for (int i = 0; i < 2; i++) Session._achievementHandle.sendAchievementEnterViewReq(0);
        Assert.Equal((AchievementConstant.State.DRAW, 1f), State._achievementEntity._itemMap[1] is var goal ? (goal._state, goal._rate) : default);
        Assert.Equal(2, heard.Count(news => news.Type == ViewEventConstant.ACHIEVEMENT_ENTERVIEW));
    }

    /// <summary>The server's own colours stay; whatever another player writes is shown as written.</summary>
    [Theory]
    [InlineData(1, "<quad name=face-cool size=900 width=50 />", "<quad name=face-cool size=40 width=1 />")]
    [InlineData(1, "<quad name=secret size=40 width=1 />", "＜quad name=secret size=40 width=1 />")]
    [InlineData(1, "<quad name=face-cool size=40 width=1 /><size=900>", "＜quad name=face-cool size=40 width=1 />＜size=900>")]
    [InlineData(2, "<quad name=face-cool size=40 width=1 />", "＜quad name=face-cool size=40 width=1 />")]
    public void Known_expressions_come_through_the_chat_as_pictures(uint type, string sent, string shown)
    {
        // In type 1 a known face alone keeps its tag, with size and width forced to 40 and 1
        // whatever was sent. An unknown name, or further markup behind a known face, turns every
        // opening bracket into ＜. In type 2 even a known face is escaped.
        new PlayerChatResponse { _msg = { uid = 5, type = type, chat_msg = Encoding.UTF8.GetBytes(sent) } }.update();
        Assert.Equal(shown, heard[^1].News.DataMap["playerChatContent"]);
        const string award = "<color=#ffaa00>第一名</color>";
        // The award text is the server's own, so its colour tag has to pass through writing and
        // reading unchanged.
        Assert.Equal(award, Body.Read<SeasonAwardInfoRespMsg>(Body.Write(new SeasonAwardInfoRespMsg { info = award })).info);
    }

    [Theory]
    [InlineData("风驰", ViewEventConstant.RANDOM_NAME_SUCCEED)]
    [InlineData(" ", ViewEventConstant.RANDOM_NAME_ERROR)]
    public void A_name_can_be_chosen_without_a_server(string name, int answer)
    {
        // A usable name succeeds and a lone space is an error; both answers go to the name view.
        ProtocolControllerManager.Instance._ladderProtocolController.playersNickName(name);
        Assert.Equal((ViewId.RANDOMNAME, answer), (heard[^1].View, heard[^1].Type));
        // Filing succeeds for either name, even the one refused just before, and sets the
        // preference checked below.
        ProtocolControllerManager.Instance._ladderProtocolController.playersArchive(name);
        Assert.Equal(ViewEventConstant.RANDOM_NAME_FILING_SUCCEED, heard[^1].Type);
        Assert.True(PlayerPrefsHelper.GetBool("unfirstLogin"));
    }

    [Fact]
    public void A_player_enters_a_room_and_leaves_it()
    {
        var room = State._roomEntity;
        // The password travels as ASCII bytes and is kept as text, so its leading zero survives in
        // the room. The event carries it as an int, where 012345 becomes 12345.
        new PlayerCreateRoomResponse { _msg = { result = 1, table_id = 9, passwd = Encoding.ASCII.GetBytes("012345") } }.update();
        Assert.Equal((9u, "012345", true), (room.roomID, room.passwd, Rules._roomBiz.isInRoom()));
        Assert.Equal(12345, heard[^1].News.GetInt(EventDataKey.ROOM_CREATED_RESULT));

        // Result 0 means the leaving did not happen, and the player stays in the room; only result
        // 1 clears it.
        new PlayerLeaveRoomResponse { _msg = { result = 0 } }.update();
        Assert.True(Rules._roomBiz.isInRoom());
        new PlayerLeaveRoomResponse { _msg = { result = 1 } }.update();
        Assert.Equal((0u, false), (room.roomID, Rules._roomBiz.isInRoom()));

        // A refused entry leaves the room number at 0 although the answer names table 5, and hands
        // its code 14 on to the view.
        new PlayerEnterRoomResponse { _msg = { result = 14, table_id = 5 } }.update();
        Assert.Equal((0u, 14), (room.roomID, heard[^1].News.GetInt(EventDataKey.ROOM_ID_STATE)));

        // The answers below carry no password, so the one in the room must come from this request.
        Session._roomHandler.enterRoom("234567");
        // Results 1 and 7 both count as entered, and the view is told 1 for either.
        foreach (uint result in new uint[] { 1, 7 })
        {
            // Gets the message by its code, as received bytes would, instead of constructing it.
            var answer = (PlayerEnterRoomResponse)Tcp.findMessage(MsgCode.S2C_MSG_ENTER_TABLE)!;
            (answer._msg.result, answer._msg.table_id) = (result, 5);
            answer.update();
            Assert.Equal((5u, "234567", 1), (room.roomID, room.passwd, heard[^1].News.GetInt(EventDataKey.ROOM_ID_STATE)));
        }
    }

    /// <summary>And is taken there from a race, but not from its result.</summary>
    [Theory]
    [InlineData(false, false, ReconnectType.None)]
    [InlineData(true, false, ReconnectType.ToRoom)]
    [InlineData(true, true, ReconnectType.ToRoom)]
    public void Whoever_was_away_finds_the_room_again(bool isRacing, bool isOver, ReconnectType way)
    {
        LifeCycleManager.Instance._isRacing = isRacing;
        // A race that is over still leaves the player in the race scene but no longer counts as
        // unfinished.
        State._roomEntity.isHasNotFinishMath = isRacing && !isOver;
        new PlayerReconnetResponse
        {
            _msg = { state = ReconnectState.ROOM, roomInfo = new() { table_id = 9, passwd = Encoding.ASCII.GetBytes("234567"), player = { new() { uid = 4 } } } },
        }.update();
        var room = State._roomEntity;
        // Being in a race decides the way back: ToRoom in both racing cases, None from elsewhere.
        Assert.Equal((9u, "234567", 1, way), (room.roomID, room.passwd, room.players!.Count, room.ReconnectType));
        // Only an unfinished race makes the scene change at once; whoever is looking at the result
        // is left there.
        Assert.Equal(isRacing && !isOver, SceneManager.Instance.IsLoadingScene);
    }

    [Fact]
    public void Whoever_logs_in_during_the_race_joins_it_from_the_lobby()
    {
        State._userEntity.uid = 4;
        ViewManager.Instance.getView(ViewId.LOGIN);
        // The race news arrives while the login view is still open, so it has to wait: five frames
        // later the race scene is still not loaded.
        new PlayerReconnetResponse { _msg = { state = ReconnectState.RACE, startData = { carInfo = { new() { uid = 4 }, new() { uid = 5, carId = 1 } } } } }.update();
        Loop.Run(5);
        Assert.NotEqual((int)SceneType.RACESCENE, Scenes.Current);
        // Reaching the lobby is what picks up the waiting race.
        new MainScene().enterMainSceneCallback();
        Loop.Run(5);
        Assert.Equal(((int)SceneType.RACESCENE, ReconnectType.ToMatch), (Scenes.Current, State._roomEntity.ReconnectType));
        // What was told while the line was lost is told again.
        heard.Clear();
        NotificationCenter.getInstance().notify(Event.NET_RESUME_RACE, null);
        Assert.Contains(heard, news => news.Type == ViewEventConstant.PROCESS);
        // The others come home while this game is still loading.
        new RaceResultResponse().update();
        // Runs frame by frame until the race scene is left. The assertion in the loop body is the
        // time limit, so a game that stays there fails instead of hanging.
        for (double end = Clock.Now + 60; Scenes.Current == (int)SceneType.RACESCENE; Loop.Run(1)) Assert.True(Clock.Now < end);
    }

    [Theory]
    [InlineData(StageConstant.CompetitionType.PVP_AUTO_DRIVE, MsgCode.S2C_MSG_RECONNECT, true)]
    [InlineData(StageConstant.CompetitionType.PVP_AUTO_DRIVE, MsgCode.S2C_MSG_NOTIFY_LEAVE_ROOM, true)]
    [InlineData(StageConstant.CompetitionType.PVP_AUTO_DRIVE, MsgCode.S2C_MSG_BACK_LOBBY_REP, true)]
    [InlineData(StageConstant.CompetitionType.CLASICAL, MsgCode.S2C_MSG_RECONNECT, false)]
    public void A_room_race_that_goes_on_without_the_player_is_left(StageConstant.CompetitionType race, MsgCode news, bool isLeft)
    {
        (Rules._raceBiz._competitionType, LifeCycleManager.Instance._isRacing, State._roomEntity.passwd) = (race, true, "234567");
        // Marks the room's match as running, which is the flag that the answer must clear or keep.
        Rules._roomBiz.startGame();
        // The leave-room notice takes the default branch and becomes a kick-out.
        ProtocolMessage answer = news switch
        {
            MsgCode.S2C_MSG_RECONNECT => new PlayerReconnetResponse { _msg = { state = ReconnectState.LOBBY } },
            MsgCode.S2C_MSG_BACK_LOBBY_REP => new PlayerLeaveRoomResponse { _msg = { result = 1 } },
            _ => new PlayerKickOutRoomResponse(),
        };
        answer.update();
        // The player is out of the room in every case; only the unfinished match differs, staying
        // for the CLASICAL race and ending for PVP_AUTO_DRIVE.
        Assert.Equal((false, !isLeft), (Rules._roomBiz.isInRoom(), State._roomEntity.isHasNotFinishMath));
    }

    [Fact]
    public void A_race_hears_of_the_others_in_order()
    {
        var cars = new List<uint>();
        // Collects the uid of each car as its data is announced.
        NotificationCenter.getInstance().regNotify(Event.NET_SYNDATA, (_, car) => { cars.Add(((RaceDriveInfo)car!).uid); return false; });
        var frame = new ByteBuffer();
        frame.writeBytesArr(Body.Write(new RaceSyncBroadCast { otherInfo = { new() { uid = 3 }, new() { uid = 1 }, new() { uid = 2 } } }));
        new RaceSynResponse().decode(frame);
        // The order is that of the message, neither sorted nor reversed.
        Assert.Equal([3u, 1u, 2u], cars);

        State._userEntity.uid = 4;
        // The player's own progress, uid 4, must not be announced; only that of uid 5 is.
        foreach (uint uid in new uint[] { 4, 5 }) new RaceLoadNotifyResponse { _msg = { progress = new() { uid = uid, progress = 50 } } }.update();
        Assert.Equal(5u, Assert.Single(heard, news => news.Type == ViewEventConstant.PROCESS).News.GetUint("uid"));

        // The view gets the map as a byte, so 300 arrives as 300 - 256 = 44. A car id as large as
        // 60000 must not keep its player off the list.
        new RaceStartLoadResponse { _msg = { mapId = 300, carInfo = { new() { uid = 4 }, new() { uid = 5, carId = 60000 } } } }.update();
        Assert.Equal((44, 2), (heard[^1].News.GetByte("mapId"), State._roomEntity._playersMathInfo!.Count));
    }

    [Fact]
    public void Older_messages_are_read_value_by_value()
    {
        // These messages have no field tags: the order and width of the values written here are
        // the format.
        var bytes = new ByteBuffer();
        bytes.PutLong(7);
        bytes.PutInt(12021);
        var used = new ItemUseBroadCast();
        used.decode(bytes);
        // The item id 21 is not sent on its own but derived from the unique id 12021.
        Assert.Equal((7L, 12021, (short)21), (used.data.UID, used.data.itemUniqueID, used.data.itemID));

        bytes = new();
        // The 2 matches the two uids that follow, and the short 1 the single box id.
        bytes.PutByte(2);
        bytes.PutLongArray([5, 6]);
        bytes.PutShort(1);
        bytes.PutInt(9);
        var start = new RoomStartBroadCast();
        start.decode(bytes);
        Assert.Equal([5L, 6L], start.matchInfo!.uid);
        Assert.Equal([9], start.matchInfo.propsBoxId);
    }

    /// <summary>Bodies that are well written and mean nothing.</summary>
    [Fact]
    public void No_answer_ruins_the_player()
    {
        // The fixed seed makes a failing round repeatable.
        var random = new Random(11);
        // Finds the answers by reflection, so a new Response class is covered without being listed
        // here.
        var messages = typeof(Launcher).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(ProtocolMessage)) && type.Name.EndsWith("Response")).ToArray();
        // Guards the search: if it found too little, the loops below would pass without testing
        // much.
        Assert.True(messages.Length > 40);
        var faults = new List<string>();
        Log.Strict = false;
        for (int round = 0; round < 40; round++)
        {
            foreach (var type in messages)
            {
                var message = (ProtocolMessage)Activator.CreateInstance(type)!;
                // Types without a public _msg property have no body to fill and are skipped.
                if (type.GetProperty("_msg") is not { } body) continue;
                body.SetValue(message, BodyTests.Fill(body.PropertyType, random));
                // Failures are collected with the first line of their stack, so one run reports
                // all of them instead of stopping at the first.
                try { message.update(); }
                catch (Exception e) { faults.Add($"{type.Name}: {e.Message} {e.StackTrace!.Split('\n')[0]}"); }
                if (Wallet.Values.Any(count => count < 0)) faults.Add($"{type.Name} leaves {string.Join(',', Wallet)}");
                // Counts below zero are put back to zero, or the next message would be blamed for
                // this one's fault. The keys are copied because the wallet is written to during
                // the loop.
                foreach (var prop in Wallet.Keys.ToArray()) Wallet[prop] = Math.Max(Wallet[prop], 0);
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
