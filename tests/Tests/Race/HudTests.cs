/*
 * Drives the race view through its setters, events and simulated input, then reads back what it
 * shows and what it asks of the race. Most tests begin with Open, which fills the shared race
 * state, fetches the view and keeps it in hud; Frames then moves the loop and the view on
 * together. Requests are read through Asked, which uses them up, so tests call it once beforehand
 * to drop what a new view already holds. The map tests build a SmallMap over the cars of a
 * headless race instead. Input, screen and rules are shared with whatever runs next, so held keys
 * matter beyond one step.
 */
using System.Numerics;
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Tests;

/// <summary>The race's HUD as a race uses it: asked every frame, told every step.</summary>
public class HudTests : LoadedGame
{
    /// <summary>
    /// Index, car id and letter agree, so drivers[name - 'A'] finds a driver by letter: 'D' gives
    /// index 3, id 3 and head 4.
    /// </summary>
    static readonly CarInfo[] drivers = [.. "ABCDEF".Select((name, i) => new CarInfo { _nickName = $"{name}", _carUID = i, _headId = i + 1 })];

    static RaceBiz Race => Rules._raceBiz;
    FirRacingViewBase hud = null!;

    /// <summary>
    /// Readies a HUD of three laps for the given kind of race. The kind, number of cars and stage
    /// go into the shared rules before the view is fetched, because the view is set up from there
    /// on.
    /// </summary>
    void Open(CompetitionType type, int cars = 6)
    {
        // Input is static: a key still held from an earlier test would steer this one.
        Input.Reset();
        (Race._competitionType, Race._carNum, Race._stageId, Race._mapId) = (type, cars, 2, 1);
        Race._competitionData = Tables._stageDao._timeList[0];
        ViewManager.Instance.getView(ViewConstant.ViewId.RACE);
        // The view is not taken from getView but from the answer to this notice, so it has to
        // exist by now.
        hud = (FirRacingViewBase)NotificationCenter.getInstance().recvMessage(Event.UI_RACE_POST)!;
        hud.setStageId(2);
        hud.init(type);
        hud.setTotalCircle(3);
        // Zero is the count at which a real race sets off, so tests start with a HUD whose race is
        // under way.
        NotificationCenter.getInstance().notify(Event.COUNT_DOWN, 0);
        Frames(1);
    }

    /// <summary>
    /// Runs the HUD's own update after each loop frame, as no race controller is there to do it.
    /// What a test sets before the call has been through count updates when it returns.
    /// </summary>
    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Run(1);
            hud.OnUpdate();
        }
    }

    /// <summary>
    /// Holds the key for two frames and leaves it up for two, so that both the press and the
    /// release are noticed. A tap therefore moves time on by four frames, which counts in tests
    /// that measure frames.
    /// </summary>
    void Tap(Key key)
    {
        Input.Press(key);
        Frames(2);
        Input.Release(key);
        Frames(2);
    }

    /// <summary>
    /// Places count from 1 but the rows are named from 0: place 1 reads RankList/0/Name.
    /// </summary>
    static string Line(int place, string part = "Name") => Scenes.Find($"UIRoot2D/First/RacingView/RankList/{place - 1}/{part}")!.Get<Text>()!.text;

    // ---- Input ------------------------------------------------------------------------------------------------------

    [Fact]
    public void Of_two_held_directions_the_later_one_steers_and_the_other_comes_back()
    {
        Open(CompetitionType.CLASICAL);
        var steered = new List<int>();
        // Left gives -1, then D as the later direction gives 1. A changes nothing, since left is
        // already held by the arrow. Without D left comes back, and it lasts until both of its
        // keys are up: -1 after the arrow, 0 after A.
        foreach (var change in (Action[])[() => Input.Press(Key.Left), () => Input.Press(Key.D), () => Input.Press(Key.A), () => Input.Release(Key.D), () => Input.Release(Key.Left), () => Input.Release(Key.A)])
        {
            change();
            Frames(4);
            steered.Add(hud._carDir);
        }
        Assert.Equal([-1, 1, 1, -1, -1, 0], steered);
    }

    [Theory]
    [InlineData(CompetitionType.CLASICAL, Key.Up, "nitro")]
    [InlineData(CompetitionType.CLASICAL, Key.Down, "")]
    [InlineData(CompetitionType.CLASICAL, Key.R, "reset")]
    [InlineData(CompetitionType.ITEM_RANK, Key.W, "slot 0")]
    [InlineData(CompetitionType.ITEM_RANK, Key.S, "slot 1")]
    public void A_press_asks_once(CompetitionType type, Key key, string wanted)
    {
        Open(type);
        // A new HUD answers slot 0 before any key is touched. Reading it here clears it, so that
        // what follows comes from the taps alone.
        Assert.Equal("slot 0", Asked());
        Tap(key);
        // Two taps with no reading between them still make one request, not two.
        Tap(key);
        Assert.Equal(wanted, Asked());
        Assert.Equal("", Asked());
    }

    /// <summary>
    /// Reads the requests as a race would and names them in a fixed order. Reading uses them up: a
    /// second call straight after gives an empty string. A negative useItemId means that no slot is
    /// asked for.
    /// </summary>
    string Asked()
    {
        var all = new List<string>();
        if (hud.isAcc) all.Add("nitro");
        if (hud.resetDir()) all.Add("reset");
        if (hud.useItemId is >= 0 and var slot) all.Add($"slot {slot}");
        return string.Join(' ', all);
    }

    [Fact]
    public void A_gamepad_steers_brakes_and_fires()
    {
        Open(CompetitionType.CLASICAL);
        Asked();
        // A stick pushed only part of the way still steers fully: -0.8 becomes -1.
        Input.Move(PadAxis.LeftX, -0.8f);
        Input.Move(PadAxis.LeftTrigger, 1);
        Input.Press(PadButton.South);
        Frames(3);
        Assert.Equal((-1, true, "nitro"), (hud._carDir, hud._isDirt, Asked()));
        Input.ReleaseAll();
        Frames(3);
        Assert.Equal((0, false, ""), (hud._carDir, hud._isDirt, Asked()));
    }

    [Fact]
    public void A_finger_on_the_drift_button_steers_and_brakes_for_one_frame()
    {
        Open(CompetitionType.CLASICAL);
        hud.changeOperateOfOneKeyMode();
        int braked = 0;
        var button = hud._driftRightButton;
        // The middle of the button's rectangle, turned from canvas into screen coordinates, is
        // where the finger goes down.
        Input.MovePointer(Canvas.ToScreen(button.Node, (button.Rect.Low + button.Rect.High) / 2));
        Input.PressPointer();
        // The brake is on for a single frame, which a look after Frames(10) would miss. A
        // component on a node of its own counts it from inside the loop, while steering is read at
        // the end because it lasts as long as the finger.
        new Node("Race").Add(new EachFrame(() => braked += hud._isDirt ? 1 : 0));
        Frames(10);
        Assert.Equal((1, 1), (braked, hud._carDir));
        Input.ReleasePointer();
        Frames(4);
        Assert.Equal(0, hud._carDir);
    }

    sealed class EachFrame(Action action) : Component
    {
        public override void OnFrame() => action();
    }

    [Fact]
    public void The_menu_stops_the_race_and_keeps_its_keys_to_itself()
    {
        Open(CompetitionType.CLASICAL);
        Asked();
        // Left stays down for the rest of the test, so the 0 read below comes from the menu and
        // not from a release.
        Input.Press(Key.Left);
        Frames(3);
        Tap(Key.Escape);
        Frames(60);
        Assert.True(hud._isPause);
        Assert.Equal(0, hud._carDir);
        // In this kind of race Up asks for nitro. Pressed under the open menu it must be dropped,
        // not kept for when the race goes on.
        Tap(Key.Up);
        Tap(Key.Escape);
        Assert.False(hud._isPause);
        Assert.Equal("", Asked());
    }

    [Fact]
    public void A_race_that_is_told_to_start_goes_on_and_is_seen()
    {
        Open(CompetitionType.CLASICAL);
        hud.setGamePause(true);
        hud.setShow(false);
        // A count alone neither ends the pause nor brings the view back; START_GAME does both.
        hud.onReceiveEvent(this, new(ViewConstant.ViewId.RACE, ViewEventConstant.CUTDOWN_NORMAL));
        Assert.Equal((true, false), (hud._isPause, hud._transform3D.Active));
        hud.onReceiveEvent(this, new(ViewConstant.ViewId.RACE, ViewEventConstant.START_GAME));
        Assert.Equal((false, true, true), (hud._isPause, hud._transform.Active, hud._transform3D.Active));
        hud.onDestroy();
        Assert.Equal((true, false), (hud._isDestroy, hud._mathInfo!.Active));
    }

    [Theory]
    [InlineData(84, 0.8f)]
    [InlineData(159, 1)]
    public void The_nearer_to_the_mark_the_longer_the_boost(int frames, float effect)
    {
        Open(CompetitionType.PVP_AUTO_DRIVE, cars: 4);
        hud.IsQTE(true);
        // The frames before the tap decide where the bar stands: after 84 the boost is 0.8, after
        // 159 it is the full 1. Either way one go is used up.
        Frames(frames);
        Tap(Key.Space);
        Assert.Equal((effect, 1), (hud._qteEffectTime, hud._qteTimes));
    }

    [Fact]
    public void The_bar_is_missed_three_times_at_most()
    {
        Open(CompetitionType.PVP_AUTO_DRIVE, cars: 4);
        hud.IsQTE(true);
        // Nobody presses anything for more than twelve times the 159 frames waited above, and the
        // goes still stop at three without any boost.
        Frames(2000);
        Assert.Equal((0, 3), (hud._qteEffectTime, hud._qteTimes));
    }

    // ---- What it shows ----------------------------------------------------------------------------------------------

    [Fact]
    public void Lines_follow_the_order_of_the_cars_and_turn_red_for_those_that_are_out()
    {
        Open(CompetitionType.KNOCKOUT);
        // The last order leaves out C and E. The player is A, whose place goes 1, 2, 3, so the
        // marked row moves through the indexes 0, 1, 2.
        foreach (string order in (string[])["ABCDEF", "BADCFE", "FBAD"])
        {
            hud.setRankNameList([.. order.Select(name => drivers[name - 'A'])]);
            hud.setRank(order.IndexOf('A') + 1);
            Frames(60);
            Assert.Equal(order, string.Concat(Enumerable.Range(1, order.Length).Select(place => Line(place))));
            int marked = Enumerable.Range(0, 6).Single(i => hud._rankInfoBgList[i].Node.Active);
            Assert.Equal(order.IndexOf('A'), marked);
        }
        // Y is the green part of the colour, low in red and high in white. Four cars are left in
        // the order, so rows 4 and 5 are the red ones.
        Assert.Equal([false, false, false, false, true, true], hud._rankInfoList.Select(name => name.Color.Y < 0.5f));
    }

    [Fact]
    public void Of_two_drivers_with_one_name_only_the_bearer_of_an_item_has_its_sign()
    {
        Open(CompetitionType.ITEM_RANK);
        hud.setRankNameList([new() { _nickName = "A", _carUID = 1 }, new() { _nickName = "A", _carUID = 2 }]);
        // The name fits both rows, so the sign has to be placed by caruid: 2 is the second row.
        hud.especialItemData(new() { itemId = ItemBase.ITEM_GHOST, isEnableBuff = true, name = "A", caruid = 2 });
        Frames(2);
        Assert.Equal([false, true], hud._rankInfoEspecialList.Take(2).Select(static sign => sign.Node.Active));
    }

    [Fact]
    public void Who_swap_places_side_by_side_stand_still_until_one_has_got_away()
    {
        Open(CompetitionType.CLASICAL);
        void Race(string order, int frames)
        {
            hud.setRankNameList([.. order.Select(name => drivers[name - 'A'])]);
            hud.setRank(order.IndexOf('A') + 1);
            Frames(frames);
        }
        // Sixty frames let the rows settle with A in front before the swapping starts.
        Race("ABCDEF", 60);
        // B leads in the even rounds, yet the row shown first stays A's. The lead changes every 15
        // frames, so the lines hold although the swapping goes on for 90 frames in all.
        for (int swap = 0; swap < 6; swap++)
        {
            Race(swap % 2 == 0 ? "BACDEF" : "ABCDEF", 15);
            Assert.Equal(("A", true), (Line(1), hud._rankInfoBgList[0].Node.Active));
        }
        // Others who change places for good bring nobody else's moment with them.
        for (int swap = 0; swap < 6; swap++)
        {
            Race(swap % 2 == 0 ? "ABDCEF" : "BADCEF", 15);
            Assert.Equal("A", Line(1));
        }
        Assert.Equal(("D", "C"), (Line(3), Line(4)));
        // The last round already had B in front, so with these 40 frames B has led for 55 on end,
        // which is enough for the lines to follow.
        Race("BACDEF", 40);
        Assert.Equal(("B", "A", true), (Line(1), Line(2), hud._rankInfoBgList[1].Node.Active));
    }

    /// <summary>
    /// The clock reads minutes, seconds and hundredths: 75.5 is 1 minute, 15 seconds and 50
    /// hundredths. The lap shown is one more than those driven, but no more than the total, so
    /// three driven laps still read 3/3.
    /// </summary>
    [Theory]
    [InlineData(75.5f, 0, "01:15:50", "1/3圈")]
    [InlineData(5, 1, "00:05:00", "2/3圈")]
    [InlineData(3599.99f, 3, "59:59:99", "3/3圈")]
    public void Time_and_laps(float time, int driven, string clock, string laps)
    {
        Open(CompetitionType.CLASICAL);
        hud.setTime(time);
        hud.setCircle(driven);
        Frames(10);
        Assert.Equal((clock, laps), (hud._gametimeNum!.text, hud._circleInfo!.text));
    }

    [Fact]
    public void Each_collision_against_the_clock_adds_its_seconds()
    {
        Open(CompetitionType.TIME, cars: 1);
        float penalty = Tables._stageDao._timeList[0]._reduceTime;
        for (int hits = 1; hits <= 2; hits++)
        {
            // The flag is raised again in the second round without the test having lowered it, and
            // it counts once however many frames pass. The seconds pile up apart from the time
            // given: setTime(10) yields 10 plus one penalty, then 10 plus two.
            hud.setIsCollision(true);
            Frames(3);
            hud.setTime(10);
            Assert.Equal(10 + hits * penalty, hud._time);
        }
    }

    [Fact]
    public void After_a_lap_against_the_clock_one_knows_how_fast_the_next_has_to_be()
    {
        Open(CompetitionType.TIME, cars: 1);
        float limit = Tables._stageDao._timeList[0]._totalTime;
        hud.setCircle(0);
        // The clock shows what is left, here 100 seconds or 01:40:00. The lap line stays hidden
        // until a lap is done; then two of three laps remain, and 100 / 2 gives the 50 seconds
        // expected below.
        hud.setTime(limit - 100);
        Frames(20);
        var (left, lap) = (hud._timeLeft!.Need("TimeLeft/Left/CurrentNum")!.Get<Text>()!, hud._timeLeft.Need("TimeLeft/Lap")!);
        Assert.Equal(("01:40:00", false), (left.text, lap.Active));
        hud.setCircle(1);
        Frames(3);
        Assert.Contains("下一圈 00:50:00", lap.Get<Text>()!.text);
    }

    [Fact]
    public void A_new_item_spins_through_all_before_a_finger_can_use_it()
    {
        Open(CompetitionType.ITEM_RANK);
        Asked();
        // Slot 0 receives an item, while -1 leaves slot 1 empty.
        hud.itemMap = new() { [0] = ItemBase.ITEM_MISSILE, [1] = -1 };
        var seen = new List<Sprite?>();
        var slot = hud._itemLeftButton!;
        Input.MovePointer(Canvas.ToScreen(slot.Node, (slot.Rect.Low + slot.Rect.High) / 2));
        for (int frame = 0; frame < 30; frame++)
        {
            // The finger comes and goes in the middle of the spin, when the button must not take
            // it.
            if (frame == 10) Input.PressPointer();
            if (frame == 12) Input.ReleasePointer();
            Frames(1);
            // Notes a picture only when it differs from the one before. A slot without a picture
            // adds nothing at the start, because LastOrDefault of the empty list is null as well.
            if (seen.LastOrDefault() != hud._itemLeft!.Sprite) seen.Add(hud._itemLeft.Sprite);
        }
        Assert.True(seen.Distinct().Count() >= ItemKinds.InBoxes.Length - 1);
        Assert.Equal((false, ""), (slot.Interactable, Asked()));
        Frames(30);
        Assert.Equal(FirRacingViewBaseShow.getSpriteItem(ItemBase.ITEM_MISSILE), hud._itemLeft!.Sprite);
        Input.PressPointer();
        Frames(2);
        Assert.Equal("slot 0", Asked());
    }

    [Fact]
    public void What_the_ladder_has_not_opened_yet_says_so()
    {
        Open(CompetitionType.ITEM_RANK);
        // Each click logs one line, which says that it is locked already, and puts up a tip of its
        // own; the two tips are counted together below.
        foreach (var locked in (Button[])[hud._itemRightLock!, hud._itemBtnOfEspecialLock!])
            Assert.Equal(["已经上锁了哦"], Logged(locked.Click));
        Assert.Equal(2, CommonViewManager.Instance._tipViewList.Count);
    }

    [Fact]
    public void A_key_is_told_until_it_has_been_used_however_long_that_takes()
    {
        Open(CompetitionType.ITEM_RANK);
        var keys = hud._transform.Need("Keys")!;
        // Names the hints that can really be seen: ActiveInTree also rules out one whose parent is
        // hidden.
        string Told() => string.Join(' ', new[] { keys.Need("Steer")!, keys.Need("Drift")!, hud._itemLeftButton!.Node.Need("Key")! }.Where(key => key.ActiveInTree).Select(key => key.Name));
        // About half a minute at sixty frames a second, to show that no hint goes away merely with
        // time.
        Frames(1800);
        Assert.Equal("Steer Drift", Told());
        Input.Press(Key.Left);
        Frames(3);
        Assert.Equal("Drift", Told());
        hud.itemMap = new() { [0] = ItemBase.ITEM_MISSILE };
        Frames(1800);
        Assert.Equal("Drift Key", Told());
        Input.Press(Key.Space);
        // Two hints are dealt with at once. Space is the drift key, and the slot going from an
        // item to -1 counts as used, so the next item comes without its hint.
        hud.itemMap = new() { [0] = -1 };
        Frames(3);
        hud.itemMap = new() { [0] = ItemBase.ITEM_MISSILE };
        Frames(100);
        Assert.Equal("", Told());
        Input.ReleaseAll();
    }

    [Theory]
    [InlineData(CompetitionType.TIME, "TimeLeft")]
    [InlineData(CompetitionType.KNOCKOUT, "KnockOut")]
    [InlineData(CompetitionType.ITEM_RANK, "AutoDrive")]
    public void What_makes_room_for_the_mirror_stands_in_its_place_again_behind_the_car(CompetitionType type, string one)
    {
        Open(type);
        // The offsets of the pieces of all stages and of the small map, in a fixed order, so that
        // two readings can be compared pair by pair.
        Vector2[] Places() => [.. hud._stages2D.Children.SelectMany(piece => piece.Children).Append(hud._transform.Need("SmallMapNode")!).Select(node => UiRect.Of(node).Offset)];
        var (before, moves) = (Places(), hud._stages2D.Children.SelectMany(piece => piece.Children).Single(node => node.Name == one));
        var place = moves.LocalPosition;
        Look(fromSeat: true);
        Assert.NotEqual(place, moves.LocalPosition);
        // The window changes while the piece is out of its place, and the view from the seat is
        // then told a second time. If the moved place were remembered as the home one at either
        // step, the way back would end somewhere else.
        Screen.Resize(1024, 768);
        Frames(2);
        Look(fromSeat: true);
        Look(fromSeat: false);
        Screen.Resize(1136, 640);
        Assert.All(before.Zip(Places()), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 0.01f));
    }

    /// <summary>
    /// Event.SHOW_CAR carries whether the car is seen, which is the opposite of sitting in it.
    /// </summary>
    void Look(bool fromSeat)
    {
        NotificationCenter.getInstance().notify(Event.SHOW_CAR, !fromSeat);
        Frames(2);
    }

    [Fact]
    public void Who_is_knocked_out_is_named_and_the_big_word_is_for_the_player_alone()
    {
        Open(CompetitionType.KNOCKOUT);
        hud.setRankNameList([.. drivers]);
        // Place 6 is looked up in the list just set, which gives F.
        hud.knockOutRankNum(6);
        var gone = hud._knockOut!.Need("KnockOut/Gone")!;
        Assert.Equal((true, "F", "6", false), (gone.Active, gone.Need("Name")!.Get<Text>()!.text, hud._knockOutRank!.text, hud._youOut!.Node.Active));
        Frames(200);
        // With -1 it is the player who is out: no name is shown, only the big word.
        hud.knockOutRankNum(-1);
        Assert.Equal((false, true), (gone.Active, hud._youOut.Node.Active));
    }

    [Fact]
    public void Friends_stand_in_the_order_that_the_server_tells_whichever_it_names_first()
    {
        // The seats are filled before Open, as the rows already carry the names when it returns.
        // Ids 1 to 4 stand for A to D.
        State._roomEntity.players = [.. "ABCD".Select((name, i) => new RoomSeatData { uid = (uint)i + 1, name = $"{name}" })];
        Open(CompetitionType.PVP_AUTO_DRIVE, cars: 4);
        Node[] rows = [.. hud._rankLists.Children.Select(row => row.Need("Rank")!)];
        // Rows move but keep their names, so the order is read from their heights, the highest
        // first.
        string Order() => string.Concat(rows.OrderByDescending(row => row.LocalPosition.Y).Select(row => row.Need("Name")!.Get<Text>()!.text));
        Assert.Equal("ABCD", Order());

        var places = new RaceRankBroadCast();
        // Ranks count from 0 and come unsorted: id 4 is first, 2 second, 1 third and 3 last, hence
        // DBAC.
        foreach (var (uid, rank) in new (uint, uint)[] { (4, 0), (1, 2), (3, 3), (2, 1) }) places.rankInfo.Add(new() { uid = uid, rank = rank });
        hud.refreshRankRoom(places);
        Assert.Equal("DBAC", Order());

        foreach (var (state, isGrey) in new[] { (RaceState.OFFLINE, true), (RaceState.UNFINISH, false) })
        {
            var states = new RaceStateBroadCast();
            // Only C is named in the message; the other rows keep their colour, and C gets its own
            // back with the second state.
            states.state.Add(new() { uid = 3, state = state });
            hud.refreshPayerState(states);
            Assert.Equal([false, false, isGrey, false], rows.Select(row => row.Need("Name")!.Get<Text>()!.Grey));
        }
    }

    [Fact]
    public void Hits_are_reported_one_after_another()
    {
        Open(CompetitionType.ITEM_RANK);
        ViewManager.Instance.getView(ViewConstant.ViewId.RACE_CUT_IN);
        foreach (string name in (string[])["A", "B"])
            EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, ViewEventConstant.CUTIN_INFO, (Bundle.defaultKey, new AttackInfo { _cryName = name, _laughName = "C", _itemId = ItemBase.ITEM_MISSILE }));
        var report = ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.RACE_CUT_IN)!._viewObj.Need("Top")!;
        var told = new List<string>();
        // Looks every 30 frames, nine times. Both hits were sent at once, yet each is seen four
        // times in a row; the ninth look finds nothing, which leaves the blank at the end of the
        // joined text.
        for (int half = 0; half < 9; half++)
        {
            Frames(30);
            told.Add(report.Active ? report.Need("CryName")!.Get<Text>()!.text : "");
        }
        Assert.Equal("A A A A B B B B ", string.Join(' ', told));
    }

    // ---- Map --------------------------------------------------------------------------------------------------------

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_player_stays_on_the_road_of_the_map(byte stage)
    {
        var race = HeadlessRace.Stage(stage);
        var node = Assets.Create("UI/Prefab/RaceScene/RacingView")!.Find("SmallMapNode/SmallMap")!;
        var cars = race.Controller!.getCars();
        var map = new SmallMap(cars, node);
        var road = race.Controller._ways!.SelectMany(way => way).ToArray();
        var picture = node.Find("SmallMap")!;
        float scale = picture.Get<Image>()!.Sprite!.Width / 2;
        for (int second = 0; second < 70; second += 2)
        {
            Loop.RunSeconds(2);
            for (int i = 0; i < 4; i++) map.Refresh();
            // The picture slides under the player, so his place is its position negated. One unit
            // of it is 3.5 in the world, and its Y is the world's Z: a picture at (-20, 10) means
            // (20, -10), or (70, -35) on the road.
            var place = -picture.LocalPosition;
            Assert.InRange(MathF.Abs(place.X), 0, scale);
            // The nearest waypoint of any way has to lie within 16 world units.
            Assert.InRange(road.Min(wp => Vector2.Distance(new(wp._position.X, wp._position.Z), new Vector2(place.X, place.Y) * 3.5f)), 0, 16);
        }
    }

    [Fact]
    public void Cars_with_markers_of_their_own_have_them_on_the_map_the_player_s_too()
    {
        var cars = HeadlessRace.Stage(1).Controller!.getCars();
        var (rival, player) = (cars.First(car => !car.isPlayer()), cars.Single(car => car.isPlayer()));
        (rival.getCarInfo()._carSmallMapPic, player.getCarInfo()._carSmallMapPic) = (Rules._mountBiz.getPVPCarInfo(0)._carSmallMapPic, Rules._mountBiz.getPVPCarInfo(1)._carSmallMapPic);
        var node = Assets.Create("UI/Prefab/RaceScene/RacingView")!.Find("SmallMapNode/SmallMap")!;
        // The pictures are set before the map is built, because it chooses its markers then. The
        // first rival becomes npc0 with its own, npc1 keeps the plain one, and the player's is the
        // last child of the node.
        _ = new SmallMap(cars, node);
        Assert.Equal(["marker-embra", "marker", "marker-mungo"], new[] { node.Need("SmallMap/npc0")!, node.Need("SmallMap/npc1")!, node.Children[^1] }.Select(sign => sign.Get<Image>()!.Sprite!.Name));
    }

    [Fact]
    public void The_menu_of_a_ranked_race_makes_way_for_its_result()
    {
        Open(CompetitionType.ITEM_RANK);
        var menu = (PopRacePauseView)ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.RACEPAUSE)!;
        var questions = ViewManager.Instance._UIRoot2D.Find("Common/PopViewNode")!;
        Tap(Key.Escape);
        Assert.True(menu.isOpen);
        menu._viewObj.Need("ItemStage/GiveUp/GiveUpBtn")!.Get<Button>()!.Click();
        Assert.Single(questions.Children);
        // The end of the race must take away both the menu and the question that giving up has
        // raised, with nobody answering it.
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.ENDING);
        Frames(30);
        Assert.False(menu.isOpen || menu._viewObj.Active || questions.Children.Count > 0);
        // Once the race is ending, Escape may neither open the menu again nor pause.
        Tap(Key.Escape);
        Assert.False(menu.isOpen || hud._isPause);
    }

    [Fact]
    public void The_wrong_way_counts_more_than_the_last_seconds()
    {
        Open(CompetitionType.TIME, cars: 1);
        hud.tipDataOfCarRunning(3);
        // A count that arrives during the warning stays hidden; the next one shows after -1 has
        // taken the warning away.
        hud.timeCountDownNum(5);
        Assert.Equal((true, false), (hud._tipOfReverseNum.Node.Active, hud._timeCountDownNum!.Node.Active));
        hud.tipDataOfCarRunning(-1);
        hud.timeCountDownNum(4);
        Assert.Equal((false, true), (hud._tipOfReverseNum.Node.Active, hud._timeCountDownNum.Node.Active));
    }

    [Fact]
    public void Laps_are_told_once_nothing_is_counted()
    {
        Open(CompetitionType.TIME, cars: 1);
        var (word, lap) = (hud._transform.Need("LastLap")!, hud._timeLeft!.Need("TimeLeft/Lap")!);
        // The running count holds back the word and the lap line, though the lap is told right
        // after it.
        hud.timeCountDownNum(1);
        hud.setTime(20);
        hud.setCircle(2);
        Frames(10);
        Assert.Equal((false, false), (word.Active, lap.Active));
        hud.setTime(21);
        Frames(70);
        Assert.Equal((true, true), (word.Active, lap.Active));
        // The lap carries the 20 seconds at which it was told, not the 21 that the clock reads
        // when the line appears.
        Assert.Contains("圈 00:20:00", lap.Get<Text>()!.text);
        Frames(110);
        Assert.False(word.Active);
    }

    [Fact]
    public void Who_has_finished_is_no_longer_counted_down()
    {
        Open(CompetitionType.ITEM_RANK);
        void Tell(int type, string key, int value) => EventCenter.Instance.send(ViewConstant.ViewId.RACE, type, (key, value));
        var label = hud._itemCountDownNumInfor!.Need("ItemCountDown/Label")!;
        Tell(ViewEventConstant.CUTDOWN_NORMAL, EventDataKey.RACE_CUTDOWN_NORMAL, 4);
        Assert.Equal((true, true), (label.Active, hud._itemCountDownNum!.Node.Active));
        Tell(ViewEventConstant.RACE_COMPLETE, EventDataKey.RACE_COMPETE, 1);
        Frames(2);
        // A count that comes late, after the finish, must not bring the label back.
        Tell(ViewEventConstant.CUTDOWN_NORMAL, EventDataKey.RACE_CUTDOWN_NORMAL, 3);
        Assert.Equal((false, false), (label.Active, hud._itemCountDownNum.Node.Active));
    }

    /// <summary>Not every race that ends tells the player whether he has finished.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_words_over_the_last_seconds_leave_with_them(int last, bool ends)
    {
        Open(CompetitionType.ITEM_RANK);
        var label = hud._itemCountDownNumInfor!.Need("ItemCountDown/Label")!;
        hud.itemCountDownNum(last);
        Frames(2);
        Assert.True(label.Active);
        // After a count of 0 the words have to go by themselves, as no notice follows. After a 1
        // the count is cut short, and the end of the race clears them.
        if (ends) NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.ENDING);
        Frames(40);
        Assert.False(label.Active);
    }

    [Fact]
    public void Thumb_buttons_are_there_for_fingers_alone()
    {
        Open(CompetitionType.CLASICAL);
        var (cover, keys) = (hud._dirLeftButton.Node.Get<Group>()!, hud._transform.Need("Keys")!);
        Assert.Equal((0, true), (cover.Alpha, keys.Active));
        // A touch brings the buttons up and hides the key hints; the key pressed later turns both
        // round. Sixty frames are enough for the fade to reach exactly 1 or 0.
        Input.PutFinger(1, new(600, 300));
        Frames(60);
        Assert.Equal((1, false), (cover.Alpha, keys.Active));
        Input.LiftFinger(1);
        Input.Press(Key.Left);
        Frames(60);
        Assert.Equal((0, true), (cover.Alpha, keys.Active));
        Input.Release(Key.Left);
    }
}
