/*
 * Plays through the ladder's lobby by pressing its buttons and reading its texts, from the season
 * and the lists to the loading of a race. The constructor builds the main hall, puts it into the
 * current scene and calls Enter, which asks for the season and opens the ladder's view, so each
 * test starts in the lobby. Screen, Says and Press find nodes by their path below the 2D interface
 * root, and Loop moves game time on by hand. Most checks compare what is shown with State and
 * Wallet, which tests also fill beforehand.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The ladder's lobby from the season to the race, by its buttons.</summary>
public sealed class LadderLobbyTests : LoadedGame
{
    /// <summary>
    /// Paths are joined to this by plain concatenation, hence the slash at the end.
    /// </summary>
    const string Lobby = "First/ManyPeopleRankView/ManyPeopleRankBg/";

    readonly MainSceneManager hall;

    public LadderLobbyTests()
    {
        PlayerPrefsHelper.SaveBool("unfirstLogin", true);
        // The hall is created here and handed to the current scene, so the tests and the game work
        // on the same one.
        hall = MainSceneManager.Create();
        ((MainScene)LogicSceneManager.Instance._curScene!)._mainSceneManager = hall;
        Enter();
    }

    /// <summary>
    /// Asks for the season before the view is opened, then gives the view a second to settle. A
    /// test calls it again after changing the score, to have the lobby show the new one.
    /// </summary>
    static void Enter()
    {
        NetworkManager.Instance._tcp!._ladderHandler.seasonInfo();
        ViewManager.Instance.getView(ViewId.MANY_PEOPLE_RANK);
        Loop.RunSeconds(1);
    }

    /// <summary>
    /// Throws on a wrong path, so a renamed node fails with its path in the message. A node that is
    /// merely switched off has to be found as well, since tests read Active as false from it.
    /// </summary>
    static Node Screen(string path) => ViewManager.Instance._UIRoot2D.Find(path) ?? throw new InvalidOperationException($"there is no {path}");
    static string Says(string path) => Screen(path).Get<Text>()!.text;
    static void Press(string path) => Screen(path).Get<Button>()!.Click();
    static bool IsOpen(ViewId id) => ViewManager.Instance._popUpViewManager.getViewById(id) != null;

    [Fact]
    public void A_match_takes_three_seconds_and_the_item_that_was_chosen_for_it()
    {
        State._ladderEntity._integral = 301;
        // Exactly the price of one item, so the first purchase leaves 0 gold and the second has to
        // fail.
        Wallet[PropType.GOLD] = Tables._commodityDao.CommodityDic[1].price;
        Press(Lobby + "ButtomBtns/MatchBtn/Btn");
        const string item = "Pop/SupplyView/SupplyBg/Item1/";
        Assert.Equal("x0", Says(item + "Num"));
        // The first press only buys: the count goes from x0 to x1 and the gold to 0, while the
        // chosen item stays UNKNOWN. The second press, below, chooses it.
        Press(item + "Image");
        Assert.Equal(("x1", "0", true, false), (Says(item + "Num"), Says("Pop/SupplyView/SupplyBg/Gold/Num"), Screen(item + "Unchoose").Active, Screen(item + "Price").Active));
        Assert.Equal(PropType.UNKNOWN, State._ladderEntity._curId);
        Press(item + "Image");
        Assert.True(Screen(item + "Choose").Active);

        // Nothing is left for a second one.
        Press("Pop/SupplyView/SupplyBg/Item2/Image");
        Assert.Equal((0, 0), (Wallet[PropType.GOLD], Wallet[PropType.ITEM_GHOST]));
        Assert.Contains(CommonViewManager.Instance._tipViewList, tip => tip.Text == Tables._commonDao._commonDic[CommonDao.ROLE_GOLD_TIP]);

        Press("Pop/SupplyView/SupplyBg/Next");
        // The wait is caught from both sides: no loading after 2.9 seconds, but loading before
        // 3.2. The item chosen earlier has to survive both the failed purchase and the wait.
        Loop.RunSeconds(2.9f);
        Assert.False(SceneManager.Instance.IsLoadingScene);
        Assert.True(HeadlessRace.RunUntil(() => SceneManager.Instance.IsLoadingScene, 0.3f));
        Assert.Equal(PropType.ITEM_RAGE, State._ladderEntity._curId);
    }

    [Fact]
    public void Each_time_the_player_chooses_anew()
    {
        // One is already owned, so a single press chooses it without a purchase.
        Wallet[PropType.ITEM_GHOST] = 1;
        Press(Lobby + "ButtomBtns/MatchBtn/Btn");
        Press("Pop/SupplyView/SupplyBg/Item2/Image");
        Assert.Equal(PropType.ITEM_GHOST, State._ladderEntity._curId);
        Press("Pop/SupplyView/SupplyBg/Close");
        Loop.RunSeconds(1);
        // Opening the supply view again clears the choice made before it was closed.
        Press(Lobby + "ButtomBtns/MatchBtn/Btn");
        Assert.Equal(PropType.UNKNOWN, State._ladderEntity._curId);
    }

    [Fact]
    public void A_match_that_nobody_answers_ends_after_ten_seconds()
    {
        // The match is started by events instead of buttons, and no answer follows. The loading
        // sign has to stand at 9.9 seconds and be gone at 10.2, with a tip and without a race
        // being loaded.
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_START);
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_MATH_OPPONENT);
        Loop.RunSeconds(9.9f);
        Assert.True(Screen("Common/LoadingNode").Active);
        Loop.RunSeconds(0.3f);
        Assert.False(Screen("Common/LoadingNode").Active);
        Assert.Equal("服务器没有回应，请稍后再试", CommonViewManager.Instance._tipViewList[^1].Text);
        Assert.False(SceneManager.Instance.IsLoadingScene);
    }

    [Fact]
    public void Races_and_scores_are_remembered()
    {
        var ladder = NetworkManager.Instance._tcp!._ladderHandler;
        ladder.matchOpponent();
        // Without any race the best time is the text "0".
        Assert.Equal("0", State._ladderEntity._fast);
        // Settles a race in which player 77 needs 70 seconds and the player is slower, which gives
        // rank 2 and 100 points each time.
        void Drive(float time)
            => ladder.settleAccounts(new() { _stageId = 1, _rank = { new() { _id = "77", _time = 70 }, new() { _id = $"{State._userEntity.uid}", _time = time, _carId = 3 } } });
        foreach (float time in (ReadOnlySpan<float>)[81, 72.5f, 90]) Drive(time);
        Restart();
        ladder = NetworkManager.Instance._tcp!._ladderHandler;
        ladder.seasonInfo();
        ladder.recent();
        // Read back after a restart: three races make 300 points, and the newest comes first, so
        // 81, 72.5, 90 is listed as "90 72.5 81".
        Assert.Equal((300, "90 72.5 81"), (State._ladderEntity._integral, string.Join(' ', State._ladderEntity._recount.Select(race => race._time))));
        Assert.All(State._ladderEntity._recount, race => Assert.Equal((2, 100f, 3), (race._rank, race._getGrade, race._carId)));
        // Old races are forgotten in time, but not the fastest.
        for (int i = 0; i < 60; i++) Drive(91);
        ladder.matchOpponent();
        Assert.Equal((50, "72.5"), (State._ladderEntity._recount.Count, State._ladderEntity._fast));
    }

    [Fact]
    public void Whoever_races_past_the_end_of_a_season_comes_back_to_the_next_one()
    {
        var now = new DateTime(2027, 3, 31, 23, 59, 0, DateTimeKind.Local).ToUniversalTime();
        // The lambda reads the variable at each call, so assigning to now later moves the game's
        // clock. The time is built as local, because seasons end on a local date, and converted
        // because the clock gives UTC.
        DateTimeUtil.Clock = () => now;
        try
        {
            var ladder = NetworkManager.Instance._tcp!._ladderHandler;
            ladder.seasonInfo();
            Assert.Equal("2027.3.31", State._ladderEntity._endTime);
            // From 23:59 on 31 March to 00:02 on 1 April. Settling the race has to switch the
            // season by itself, as seasonInfo is not called again.
            now = now.AddMinutes(3);
            ladder.settleAccounts(new() { _stageId = 1, _rank = { new() { _id = $"{State._userEntity.uid}", _time = 80 } } });
            Assert.Equal(("2027.4.1", "2027.6.30"), (State._ladderEntity._startTime, State._ladderEntity._endTime));
        }
        finally { DateTimeUtil.Clock = static () => DateTime.UtcNow; }
    }

    /// <summary>
    /// The car is chosen while the ladder's view is open, so both the hall's current car and the
    /// rating shown in the lobby have to follow the answer.
    /// </summary>
    [Fact]
    public void A_car_whose_choice_is_answered_only_here_is_seen_with_its_rating()
    {
        string before = Says(Lobby + "Top/PrNum");
        Rules._mountBiz.gainCar(1);
        NetworkManager.Instance._tcp!._carHandler.sendCarChooseReq(1);
        Assert.Equal(1, hall._currentCarInfo!._carID);
        Assert.NotEqual(before, Says(Lobby + "Top/PrNum"));
    }

    [Fact]
    public void Who_leaves_does_not_wait_on()
    {
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_START);
        Loop.RunSeconds(0.5f);
        Assert.True(Screen("Common/LoadingNode").Active);
        Press(Lobby + "Top/BackBtn/BackBtn");
        // Longer than the three seconds a match takes, so a wait that was not cancelled would show
        // itself.
        Loop.RunSeconds(4);
        Assert.False(Screen("Common/LoadingNode").Active);
        Assert.True(ViewManager.Instance.hasView(ViewId.MAIN));
    }

    [Fact]
    public void The_way_back_takes_no_other_screen_away()
    {
        Press(Lobby + "Top/BackBtn/BackBtn");
        // Opened straight after the press, while the way back may still be under way; whatever
        // that does later must leave the garage alone.
        ViewManager.Instance.getView(ViewId.GARAGE);
        Loop.RunSeconds(0.5f);
        Assert.True(ViewManager.Instance.hasView(ViewId.GARAGE));
    }

    /// <summary>Keeps those who wait for a picture until it is "drawn".</summary>
    sealed class SlowPainter : IPainter
    {
        public List<Action<Texture?>> Waiting { get; } = [];
        public void Draw(Camera camera) { }
        public void ReadBack(RenderTarget target) { }
        public void TakeBlurred(Action<Texture?> ready, bool withInterface) => Waiting.Add(ready);

        /// <summary>
        /// Copies and empties the list before calling anyone, because a callback may ask for
        /// another picture, which would otherwise change the list during the loop. Two frames
        /// follow so that the views can react.
        /// </summary>
        public void Show()
        {
            var ready = Waiting.ToArray();
            Waiting.Clear();
            foreach (var take in ready) take(new RenderTarget(4, 4));
            Loop.Run(2);
        }
    }

    [Fact]
    public void The_hall_rests_only_while_a_pop_up_lies_over_its_picture()
    {
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        var painter = new SlowPainter();
        Camera.Painter = painter;
        try
        {
            Press(Lobby + "Top/RuleBtn/Btn");
            // The pop-up is closed before its picture arrives. The late picture must not switch
            // the hall's camera off, as nothing would be left to switch it on again.
            EventCenter.Instance.send(ViewId.LADDER_RULE, ViewEventConstant.RULE_COLSE);
            painter.Show();
            Assert.Equal((true, false), Is());

            Press(Lobby + "Top/RuleBtn/Btn");
            painter.Show();
            Assert.Equal((false, true), Is());
            // One pop-up replaces the other here: the rules close, yet the hall keeps resting
            // under its picture until the last one is closed. Then the camera is back without a
            // frame being run.
            Press(Lobby + "ButtomBtns/LevelBtn/Btn");
            painter.Show();
            Assert.Equal((false, true), Is());
            Assert.False(IsOpen(ViewId.LADDER_RULE));
            Press("Pop/Level/Level/Close/CloseBtn");
            Assert.Equal((true, false), Is());
        }
        finally { Camera.Painter = null; }

        (bool, bool) Is() => (hall._camera.Enabled, Screen("First/ManyPeopleRankView/BG").Active);
    }

    /// <summary>
    /// The first row is marked from the start. Pressing another row moves the yellow mark and puts
    /// that row's name into the panel beside the list.
    /// </summary>
    [Fact]
    public void The_list_shows_whom_the_player_points_at()
    {
        Press(Lobby + "Top/RankBtn/Btn");
        Loop.RunSeconds(0.5f);
        const string list = "Pop/RankingList/RankingList/", rows = list + "ScrollView/ScrollRect/Content/Content/List_";
        var best = State._ladderEntity._topListList;
        Assert.Equal((50, 500, 10), (best.Count, best[0]._integral, best[^1]._integral));
        Assert.Equal((true, best[0]._name), (Screen(rows + "0/Yellow").Active, Says(list + "PlayerComInfo/Name")));
        Press(rows + "3/Btn");
        Assert.Equal((false, true, best[3]._name), (Screen(rows + "0/Yellow").Active, Screen(rows + "3/Yellow").Active, Says(list + "PlayerComInfo/Name")));
        // One point more than the leader puts the player first after a refresh, while the list
        // stays at 50 entries.
        State._ladderEntity._integral = best[0]._integral + 1;
        Press(list + "RefreshBtn");
        Loop.Run(2);
        Assert.Equal((true, State._userEntity._name, 50), (Screen(rows + "0/Yellow").Active, State._ladderEntity._topListList[0]._name, State._ladderEntity._topListList.Count));
    }

    [Fact]
    public void Races_are_listed_as_they_went()
    {
        // The second race has rank 6 and no time, and its row reads as unfinished.
        State._ladderEntity._recount = [new() { _trackName = Tables._ladderDao._ladderData[0]._name, _rank = 2, _getGrade = 100, _carId = 1, _time = 83.5f, _date = "D" }, new() { _rank = 6 }];
        Press(Lobby + "Top/ReacentRecordBtn/Btn");
        Loop.RunSeconds(0.5f);
        const string row = "Pop/ReacentRecord/ReacentRecord/ScrollView/ScrollRect/Content/Content/List_";
        // The node names mislead: ScoreNum holds the driving time and TimeNum the date. 83.5
        // seconds are shown as 01:23:50, that is minutes, seconds and hundredths.
        Assert.Equal("1 2 100 01:23:50 D", string.Join(' ', Says(row + "0/Index"), Says(row + "0/RankNum"), Says(row + "0/AchieveNum"), Says(row + "0/ScoreNum"), Says(row + "0/TimeNum")));
        Assert.Equal((Tables._ladderDao._ladderData[0]._name, Tables._mountDao._cars[1]._text, "未完成"), (Says(row + "0/RoadName"), Says(row + "0/CarName"), Says(row + "1/ScoreNum")));
    }

    [Fact]
    public void Only_an_answer_tells_that_the_player_has_no_races()
    {
        // With this off, opening the list brings no answer by itself. The note about no races has
        // to stay hidden until the empty response is applied by hand.
        DebugConfig.s_isConsoleGame = false;
        Press(Lobby + "Top/ReacentRecordBtn/Btn");
        var none = Screen("Pop/ReacentRecord/ReacentRecord/None");
        Assert.False(none.Active);
        new RankingRecentResponse().update();
        Loop.Run(2);
        Assert.True(none.Active);
    }

    [Fact]
    public void The_winners_of_the_last_season_are_shown_once_there_are_any()
    {
        var results = new SeasonResults { startTime = "1.1", endTime = "3.31", startRewardTime = "4.1", endRewardTime = "4.7", contactInfo = "C" };
        answer();
        Assert.False(IsOpen(ViewId.SEASON_REWARD_INFO));
        Assert.Contains(CommonViewManager.Instance._tipViewList, tip => tip.Text == "活动未开启");

        // Each winner gets two items, written as id:amount and parted by semicolons. The row shows
        // just the name of the first, without its amount.
        for (int place = 1; place <= 5; place++) results.seasonLists.Add(new() { nickName = $"P{place}", items = $"{(int)PropType.GOLD}:{place};2:1" });
        answer();
        Loop.RunSeconds(0.5f);
        const string list = "Pop/LadderInfoView/LadderInfoView/", row = list + "ScrollView/ScrollRect/Content/Content/List_";
        Assert.Equal(("1.1-3.31", "4.1-4.7", "C"), (Says(list + "PlayerComInfo/SeasonTime"), Says(list + "PlayerComInfo/AwardTime"), Says(list + "PlayerComInfo/Service")));
        Assert.Equal(("4", "P4", Tables._propDao._propMap[PropType.GOLD]._name), (Says(row + "3/Rank"), Says(row + "3/Name"), Says(row + "3/Info")));
        Assert.Equal((true, false), (Screen(row + "0/BG").Active, Screen(row + "1/BG").Active));
        // The third place is coloured differently from the fourth.
        Assert.NotEqual(Screen(row + "2/Rank").Get<Text>()!.Color, Screen(row + "3/Rank").Get<Text>()!.Color);
        Press(list + "Close/CloseBtn");
        Assert.False(IsOpen(ViewId.SEASON_REWARD_INFO));

        // Writes the results anew at each call, so winners added in between are in the second
        // answer. It goes straight to the controller, as if the server had replied.
        void answer() => ProtocolControllerManager.Instance._ladderProtocolController.httpResponseDelegate(HttpResponse.createResponse(ProtocolId.SEASON_RESULTS, Body.Write(results), null));
    }

    [Fact]
    public void The_top_grade_is_open_upwards()
    {
        Press(Lobby + "ButtomBtns/LevelBtn/Btn");
        Loop.RunSeconds(0.5f);
        const string row = "Pop/Level/Level/ScrollView/ScrollRect/Content/Content/List_";
        Assert.Equal("0 — 59", Says(row + "0/Num1/Intergral"));
        // The last grade has no upper bound, so it uses the Num2 layout with "1900+" and star 4 in
        // place of a range such as "0 — 59".
        Assert.Equal(("", "1900+", true, false), (Says(row + "5/Num1/Intergral"), Says(row + "5/Num2/Intergral"), Screen(row + "5/Num2/Star/4").Active, Screen(row + "5/Num2/Star/2").Active));
    }

    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(130, 3, false)]
    [InlineData(5000, 0, true)]
    public void A_score_is_seen_as_stars(int score, int stars, bool crown)
    {
        State._ladderEntity._integral = score;
        Tables._ladderDao.saveData();
        Enter();
        Assert.Equal($"{score}", Says(Lobby + "LeftAbout/Score"));
        // Nodes 1 to 3 are counted as stars and node 4 is the crown: 130 points light three stars,
        // 5000 none but the crown.
        Assert.Equal((stars, crown), (Enumerable.Range(1, 3).Count(star => Screen(Lobby + $"LeftAbout/Star/{star}").Active), Screen(Lobby + "LeftAbout/Star/4").Active));
    }
}
