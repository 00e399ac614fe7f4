/*
 * Checks the main view and the bar above it, each test starting from a lobby with nothing open
 * over it. Tests press nodes by path or send view events with Tell, run the loop, and then read
 * texts, icons and open views. Wallet, State and DebugConfig are set directly, often followed by
 * an event that makes a view look at them again. The waiting times matter: some let a movement
 * end, others are short enough to act while it is still under way.
 */
using System.Numerics;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The lobby's main view and the bar above it, worked by pointer and keys.</summary>
public sealed class LobbyTests : LobbyGame
{
    public LobbyTests() => Clear();

    static bool SoundIsOn => PlayerPrefsHelper.GetBool("IsPlaySound");
    static bool ListIsOpen(string list) => Shown($"ResourceBarView/{list}") != null;

    [Fact]
    public void The_bar_tells_what_one_has()
    {
        Wallet[PropType.GOLD] = 9087000;
        Loop.RunSeconds(1.5f);
        Assert.Equal("9,087,000", Text("GoldBg/num"));
        Wallet[PropType.MOD] = 70;
        // One text shows whichever money is asked for: with MONEY_SHOWN at 1 or 2 the 70 of MOD,
        // with 0 the gold again.
        foreach (var (screen, left) in new[] { (1, "70"), (2, "70"), (0, "9,087,000") })
        {
            Tell(ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_REFRESH_DATA_AND_VIEW, (EventDataKey.MONEY_SHOWN, screen));
            Loop.RunSeconds(1);
            Assert.Equal(left, Text("GoldBg/num"));
        }
        Assert.Equal($"{State._mountEntity.getLastCar().getPRValue()}", Text("Pr/PrNum"));
    }

    [Fact]
    public void A_new_player_has_a_driver_who_may_take_the_first_test()
    {
        // Of the four drivers only the first is unlocked; the comparison follows the order of the
        // map.
        Assert.Equal([true, false, false, false], State._roleEntity._roleMap.Values.Select(role => role._isUnLock));
        Assert.True(Rules._roleBiz.isCanChallengeByLevel(1));
    }

    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(4000, 1, true)]
    [InlineData(4000, 20, true)] // his lessons count in any car
    public void A_dot_at_the_garage_tells_that_a_better_car_is_affordable(int gold, byte driver, bool told)
    {
        Wallet[PropType.GOLD] = gold;
        State._roleEntity._roleMap[State._roleEntity._curRoleId]._roleLevel = driver;
        Rules._mountBiz.getCarPerformanceByMod(State._mountEntity.getLastCar());
        // The event makes the main view decide about the dot again, so gold and driver's level
        // have to be set before it.
        Tell(ViewId.MAIN, ViewEventConstant.MAIN_VIEW_IN);
        Assert.Equal(told, Shown("MainView/CloseUp/New") != null);
    }

    /// <summary>
    /// The gold is 10,000 in both cases, so the level alone decides: 19 still shows the dot, 20
    /// does not.
    /// </summary>
    [Theory]
    [InlineData(19, true)]
    [InlineData(20, false)] // whatever licence the player has
    public void A_dot_at_the_drivers_tells_that_one_can_be_trained(byte level, bool told)
    {
        Wallet[PropType.GOLD] = 10_000;
        State._roleEntity._roleMap[0]._roleLevel = level;
        Tell(ViewId.MAIN, ViewEventConstant.MAIN_VIEW_IN);
        Assert.Equal(told, Shown("PersonBtn/New") != null);
    }

    [Fact]
    public void Only_in_the_lobby_does_it_show_name_and_licence()
    {
        float without = Shown("PlayerName")!.LocalPosition.X;
        Assert.Null(Shown("LicenseGradeIcon"));
        State._userEntity._licenseLevel = 1;
        Tell(ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_MAIN);
        // With a licence the icon appears and the name stands 28 further along; the 3 compares to
        // three decimals.
        Assert.Equal(without + 28, Shown("PlayerName")!.LocalPosition.X, 3);
        Assert.NotNull(Shown("LicenseGradeIcon"));
        Tell(ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_GARAGE);
        Assert.True(Shown("PlayerName") == null && Shown("LicenseGradeIcon") == null && Shown("Back/BackBtn") != null);
    }

    /// <summary>
    /// The click locks the button at once. A quarter of a second later the level screen has been
    /// told to close exactly once, and after 0.65 seconds in all the button can be used again.
    /// </summary>
    [Fact]
    public void Its_back_button_closes_the_screen_below_once()
    {
        int closed = 0;
        EventCenter.Instance.regEvent(ViewId.LEVEL, e => closed += e._eventType == ViewEventConstant.LEVEL_CLOSE ? 1 : 0);
        Tell(ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_LEVEL);
        Shown("Back/BackBtn")!.Get<Button>()!.Click();
        Assert.False(Shown("Back/BackBtn")!.Get<Button>()!.Interactable);
        Loop.RunSeconds(0.25f);
        Assert.Equal(1, closed);
        Loop.RunSeconds(0.4f);
        Assert.True(Shown("Back/BackBtn")!.Get<Button>()!.Interactable);
    }

    [Theory]
    [InlineData("SetBg/SetBtn", "SetDropDown", "Sound/SoundBtn")]
    [InlineData("Reward/Reward", "RewardDropDown", "RewardDropDown/Sign")]
    public void A_list_stays_until_something_else_is_pressed(string button, string list, string line)
    {
        Press(button);
        Assert.True(ListIsOpen(list));
        Press(line);
        Clear();
        Press(button);
        Loop.RunSeconds(0.5f);
        // Should the list still have been open, the press above has closed it and a second one
        // opens it. Either way it is open before the press beside it.
        bool closedByButton = !ListIsOpen(list);
        if (closedByButton) Press(button);
        PressAt(new(560, 300));
        Loop.RunSeconds(0.1f);
        // This press comes only a tenth of a second after the one that sent the list away. Half a
        // second later the list must stand open, so a closing still under way may not win over the
        // new opening.
        Press(button);
        Loop.RunSeconds(0.5f);
        Assert.True(ListIsOpen(list));
        PressAt(new(560, 300));
        Loop.RunSeconds(0.5f);
        Assert.False(ListIsOpen(list));
        Press(button);
        Assert.True(BackKey.goBack());
        Loop.RunSeconds(0.5f);
        Assert.False(ListIsOpen(list));
    }

    /// <summary>A server takes its time, and who waits presses again, or goes on to something else.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Late_answers_open_the_goals_once_and_over_no_other_screen(bool goesOn)
    {
        Press("Reward/Reward");
        // With this switch off the request gets no answer on the spot, which leaves the player
        // time to go on to another screen.
        DebugConfig.s_isConsoleGame = false;
        Press("RewardDropDown/Achieve");
        if (goesOn) Press("BottonBtn/RoomComBtn");
        DebugConfig.s_isConsoleGame = true;
        // With the switch on again, two requests bring the answers of two presses. One view of the
        // goals may open, or none if the player has gone on.
        for (int i = 0; i < 2; i++) NetworkManager.Instance._tcp!._achievementHandle.sendAchievementEnterViewReq(0);
        Assert.Equal(goesOn ? 0 : 1, ViewManager.Instance._popUpViewManager._popUp2DViewList.Count(static view => view._viewID == ViewId.ACHIEVEMENT));
    }

    [Fact]
    public void Escape_asks_whether_to_quit_only_where_nothing_leads_back_or_moves()
    {
        // Waits, taps Escape and tells whether the question is on the screen 0.2 seconds later. It
        // leaves things as they then are, so the order of the calls below counts.
        static bool Asks(float later)
        {
            Loop.RunSeconds(later);
            Input.Press(Key.Escape);
            Input.Release(Key.Escape);
            Loop.RunSeconds(0.2f);
            return Shown("CommonPopView") != null;
        }

        Press("MainView/CloseUp");
        // The first Escape leads back from the cars; the next two come at once, while the way back
        // is still moving, and must not ask either.
        Assert.False(Asks(1) || Asks(0) || Asks(0));
        CommonViewManager.Instance.showWaitView(true);
        Assert.False(Asks(1));
        CommonViewManager.Instance.showWaitView(false);
        // Escape opens the question, closes it and opens it again, so that it is open when the
        // scene changes.
        Assert.True(Asks(0) && !Asks(0) && Asks(0));
        // A race that begins meanwhile is not covered by it.
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        Loop.RunSeconds(1);
        Assert.Null(Shown("CommonPopView"));
        Assert.True(Asks(1) && !Loop.QuitAsked);
        Press("CommonPopView/Bg/ConfirmBtn");
        Assert.True(Loop.QuitAsked);
    }

    [Fact]
    public void Sound_and_language_are_kept()
    {
        Press("SetBg/SetBtn");
        Loop.RunSeconds(0.4f);
        Press("Sound/SoundBtn");
        // ServiceBtn chooses English and AboutBtn, further down, Chinese; the Mark on each shows
        // which one is in force.
        Press("Service/ServiceBtn");
        Press("Screen/ScreenBtn");
        Assert.True(Screen.IsFull);
        Assert.Equal((false, SettingConstant.LanguageType.ENGLISH), (SoundIsOn, DebugConfig.language));
        Assert.False(AudioManager.Instance.getAudioSource(AudioManager.SOUND_GAME_OUT_BG).IsPlaying);
        Enter();
        Clear();
        Assert.Equal((false, SettingConstant.LanguageType.ENGLISH), (SoundIsOn, DebugConfig.language));
        Press("SetBg/SetBtn");
        Loop.RunSeconds(0.4f);
        Assert.True(Shown("Sound/Off") != null && Shown("Service/Mark") != null && Shown("About/Mark") == null);
        Assert.True(Screen.IsFull && Shown("Screen/On") != null);
        // Full screen is left here without the button, and one step later the list has to show it
        // all the same.
        Screen.IsFull = false;
        Loop.Run(1);
        Assert.NotNull(Shown("Screen/Off"));
        Press("Sound/SoundBtn");
        Press("About/AboutBtn");
        Assert.Equal((true, SettingConstant.LanguageType.CHINESE), (SoundIsOn, DebugConfig.language));
        Assert.True(AudioManager.Instance.getAudioSource(AudioManager.SOUND_GAME_OUT_BG).IsPlaying);
    }

    [Fact]
    public void Music_and_effects_keep_a_loudness_of_their_own()
    {
        Press("SetBg/SetBtn");
        Loop.RunSeconds(0.5f);
        Press("Controls/ControlsBtn");
        // The two values differ, so a mix-up of music and effects would show after the restart.
        Shown("OperateView/Music")!.Get<Slider>()!.Value = 0.25f;
        Shown("OperateView/Effects")!.Get<Slider>()!.Value = 0.5f;
        Enter();
        Assert.Equal((0.25f, 0.5f), (Mixer.Music, Mixer.Effects));
    }

    [Fact]
    public void Arrow_keys_reach_every_button_and_enter_presses_it()
    {
        var seen = new HashSet<string>();
        // The 14 keys make a round that ends on CompeteBtn, where Enter is then pressed. Superset
        // asks that the names listed below were all met; others may be met too.
        foreach (var key in (Key[])[Key.Down, Key.Left, Key.Left, Key.Left, Key.Left, Key.Left, Key.Up, Key.Up, Key.Right, Key.Right, Key.Right, Key.Right, Key.Down, Key.Down]) Walk(key);
        Assert.Superset(new HashSet<string> { "CompeteBtn", "RankingBtn", "RoomComBtn", "LicenseBtn", "PersonBtn", "CloseUp", "ItemIcon", "GoldBtn", "AssetBtn", "Reward", "SetBtn" }, seen);
        Assert.Equal("CompeteBtn", Focus.Current!.Node.Name);
        Tap(Key.Enter);
        Loop.RunSeconds(1);
        Assert.True(IsOpen(ViewId.LEVEL));

        void Walk(Key key)
        {
            Tap(key);
            seen.Add(Focus.Current!.Node.Name);
        }
        static void Tap(Key key)
        {
            Input.Press(key);
            Loop.Run(2);
            Input.Release(key);
            Loop.Run(2);
        }
    }

    [Fact]
    public void Escape_means_the_award_over_the_goals_before_the_goals()
    {
        ViewManager.Instance.getView(ViewId.ACHIEVEMENT);
        ViewManager.Instance.getView(ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, new Dictionary<PropType, int> { [PropType.GOLD] = 1 }), (EventDataKey.IS_ACHIEVEMENT, true));
        Loop.RunSeconds(0.5f);
        // The first Escape closes the award and leaves the goals open, the second closes the
        // goals.
        foreach (bool isOpen in (ReadOnlySpan<bool>)[true, false])
        {
            Input.Press(Key.Escape);
            Input.Release(Key.Escape);
            Loop.RunSeconds(0.5f);
            Assert.Equal((false, isOpen), (IsOpen(ViewId.GAIN_PROP_AWARD), IsOpen(ViewId.ACHIEVEMENT)));
        }
    }

    [Fact]
    public void From_the_workshop_keys_come_back_to_the_row_of_cars()
    {
        Press("MainView/CloseUp");
        Loop.RunSeconds(1);
        Press("GarageView/NearBtn");
        Loop.RunSeconds(2);
        // The focus is put on a button of the workshop, which is left with Escape; it may not stay
        // there but has to land in the list of cars.
        Focus.Choose(Shown("GarageView/ModBtn")!.Get<Button>()!);
        Input.Press(Key.Escape);
        Loop.RunSeconds(1);
        Assert.Contains("CarList", Focus.Current!.Node.Path);
    }

    [Fact]
    public void Offers_pass_by_come_round_and_are_dragged()
    {
        var strip = Shown("ADView/Mask/ScrollView")!;
        // A card stands in the middle when its own place and the strip's cancel out: with the
        // strip at -300 that is the card at 300.
        Node Seen() => strip.Children.MinBy(card => MathF.Abs(card.LocalPosition.X + strip.LocalPosition.X))!;
        var first = Seen();
        var seen = new HashSet<Node>();
        for (int i = 0; i < 6; i++)
        {
            Loop.RunSeconds(5);
            seen.Add(Seen());
        }
        // Six looks, five seconds apart, meet six different cards, and the last of them is the
        // first card again: the round is closed.
        Assert.Equal((6, first), (seen.Count, Seen()));
        Loop.RunSeconds(2.5f);
        first = Seen();
        var place = new Vector2(160, 140);
        Input.MovePointer(place);
        Input.PressPointer();
        Loop.Run(1);
        // The pointer goes 200 pixels to the right in steps of 10, one frame each, so that it is
        // taken for a drag and not for a jump.
        for (int i = 0; i < 20; i++)
        {
            Input.MovePointer(place += new Vector2(10, 0));
            Loop.Run(1);
        }
        Input.ReleasePointer();
        Loop.RunSeconds(2);
        Assert.NotSame(first, Seen());
        // After the release the strip has to come to rest with a card in the middle, to the
        // nearest whole number.
        Assert.Equal(-strip.LocalPosition.X, Seen().LocalPosition.X, 0);
    }

    [Fact]
    public void An_offer_that_is_fetched_from_far_arrives_before_the_next_one_comes()
    {
        var cards = Shown("ADView/Mask/ScrollView")!;
        var row = new ProductScrollView(Shown("ADView")!);
        var far = cards.Children[^1];
        row.rightMove(3);
        // The test moves its own row by calling update after each step. After 360 steps the last
        // card has to be within 1 of the middle.
        for (int i = 0; i < 6 * 60; i++)
        {
            Loop.Run(1);
            row.update();
        }
        Assert.Equal(-cards.LocalPosition.X, far.LocalPosition.X, 1f);
    }

    /// <summary>
    /// A draw costs 100 diamonds. With 99 no question comes and nothing is taken; with 100 the
    /// question comes first, and the diamonds go only when it is confirmed.
    /// </summary>
    [Theory]
    [InlineData(99, 99, false)]
    [InlineData(100, 0, true)]
    public void A_drawn_car_costs_its_diamonds_once(int diamonds, int left, bool isDrawn)
    {
        Wallet[PropType.DIAMOND] = diamonds;
        Press("ADView/Mask");
        Loop.RunSeconds(0.5f);
        Assert.Equal((diamonds, isDrawn), (Wallet[PropType.DIAMOND], Shown("CommonPopView") != null));
        if (isDrawn) Press("CommonPopView/Bg/ConfirmBtn");
        Loop.RunSeconds(0.5f);
        Assert.Equal((left, isDrawn), (Wallet[PropType.DIAMOND], IsOpen(ViewId.GAIN_PROP_AWARD)));
    }

    [Fact]
    public void Developers_buttons_are_seen_by_developers_only()
    {
        Assert.Null(Shown("SDKTestBtn"));
        // The switch is on only while the main view is fetched; the button stays usable after it
        // is off again. Since it is static, it must not stay on for other tests.
        DebugConfig.ShowsTools = true;
        ViewManager.Instance.getView(ViewId.MAIN);
        DebugConfig.ShowsTools = false;
        Loop.RunSeconds(1);
        Press("SDKTestBtn");
        Press("SDK/Shared1");
        Press("SDKTestBtn");
        // The second press on the same button puts the developers' list away again.
        Assert.Null(Shown("SDK/Shared1"));
    }

    [Fact]
    public void Whoever_comes_from_a_race_finds_what_was_promised_there()
    {
        // Both promises are made before the lobby loads: a message that leads to the drivers, and
        // a finished item race that earns the car named by SEND_CAR.
        NotificationCenter.getInstance().postMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW, MainScene.ToRoles);
        State._logEntity._try[LogEntity.FinishedItemRaces] = 1;
        short present = (short)Tables._commonDao.Number(CommonDao.SEND_CAR);
        void ComeBack()
        {
            SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
            Loop.RunSeconds(1);
        }

        ComeBack();
        Assert.Equal((true, true, true), (IsOpen(ViewId.PERSON), IsOpen(ViewId.GAIN_PROP_AWARD), Rules._mountBiz.isOwnOneCar(present)));
        // The second return opens neither screen, as both promises were used up by the first.
        ComeBack();
        Assert.Equal((false, false), (IsOpen(ViewId.PERSON), IsOpen(ViewId.GAIN_PROP_AWARD)));
    }

    /// <summary>A server may send one at any time.</summary>
    [Fact]
    public void A_present_covers_no_road()
    {
        const short present = 5;
        LifeCycleManager.Instance._isRacing = true;
        // Given during a race, the car is owned at once, but no award view opens over the road.
        GiftCars.Give(present);
        LifeCycleManager.Instance._isRacing = false;
        Assert.Equal((true, false), (Rules._mountBiz.isOwnOneCar(present), IsOpen(ViewId.GAIN_PROP_AWARD)));
    }

    [Fact]
    public void A_car_whose_choice_is_answered_only_in_the_lobby_stands_there_under_its_own_name()
    {
        string? plate() => Shown("CarAbout/CarName")!.Get<Image>()!.Sprite?.Name;
        string? before = plate();
        Rules._mountBiz.gainCar(1);
        // The choice is answered within this call, so the plate is compared without running the
        // loop.
        NetworkManager.Instance._tcp!._carHandler.sendCarChooseReq(1);
        Assert.NotEqual(before, plate());
    }

    [Fact]
    public void A_late_answer_of_the_season_puts_no_ladder_under_the_career()
    {
        Press("BottonBtn/CompeteBtn");
        Loop.RunSeconds(1);
        // The event plays the late answer. While the career is open it is dropped; after Clear the
        // same event opens the ladder.
        Tell(ViewId.MAIN, ViewEventConstant.MAIN_ENTER_LADDER);
        Loop.RunSeconds(1);
        Assert.Equal((true, false), (IsOpen(ViewId.LEVEL), IsOpen(ViewId.MANY_PEOPLE_RANK)));
        Clear();
        Assert.False(IsOpen(ViewId.LEVEL));
        Tell(ViewId.MAIN, ViewEventConstant.MAIN_ENTER_LADDER);
        Loop.RunSeconds(1);
        Assert.True(IsOpen(ViewId.MANY_PEOPLE_RANK));
    }

    [Fact]
    public void The_seasons_awards_wait_for_the_last_lesson()
    {
        var mail = HttpResponse.createResponse(ProtocolId.AWARD_CHECK, Body.Write(new RewardRes { msgItem = { new() { rewardId = 4, items = "1:500" } } }), null);
        // One unfinished lesson is enough to hold the mail back. The same answer opens it once the
        // map is empty, so the awards have to be delivered again after the lesson.
        State._guideEntity._unFinishMap.Add(new());
        ProtocolControllerManager.Instance._ladderProtocolController.httpResponseDelegate(mail);
        Assert.False(IsOpen(ViewId.MAIN_MASSAGE));
        State._guideEntity._unFinishMap.Clear();
        ProtocolControllerManager.Instance._ladderProtocolController.httpResponseDelegate(mail);
        Assert.True(IsOpen(ViewId.MAIN_MASSAGE));
    }
}
