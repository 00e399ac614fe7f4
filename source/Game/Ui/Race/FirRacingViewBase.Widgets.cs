/*
 * Builds the HUD's widgets for one kind of race and hands on to them what the race reports.
 * onInitFinish shows the HUD and posts it to the mailbox; init then fixes the type, adds the
 * common widgets and after them those for nitro or for items. Widgets go through add into
 * _viewList, which OnFixedUpdate, destroy and onDestroy walk as well. Some are also kept in
 * fields, so that a report meant for one widget reaches it directly. init has to run before
 * tipDataOfCarRunning and especialItemData, which use their fields without a null check.
 */
namespace Overdrift.Game;

/// <summary>The widgets and screens of each kind of race, and who of them hears what.</summary>
public sealed partial class FirRacingViewBase
{
    /// <summary>
    /// Walked in the order of adding. Nothing may be added while one of the loops runs, because
    /// changing a List during foreach throws.
    /// </summary>
    readonly List<IFirRacingItem> _viewList = [];

    FirRacingViewBaseShow show = null!;
    TipOfReverse _tipOfReverse = null!;
    /// <summary>
    /// This and the other nullable fields stay null where the kind of race has no such widget; the
    /// forwarding methods then do nothing.
    /// </summary>
    TimeCountDown? _timeCountDown;
    KnockOutCountDown? _knockOutCountDown;
    ItemCountDown? _itemCountDown;
    TheDistanceFromTheFirst? theDistanceFromTheFirs;
    RankListRoom? rankListRoom;

    /// <summary>Shows the screen's flat part and offers the HUD to the race.</summary>
    public void onInitFinish()
    {
        for (int digit = 0; digit <= 9; digit++)
            if (PrefabPool.Instance.getPrefab<Sprite>($"UITexture/RaceScene/Base/RaceTextures/an-rank-{digit}") is { } sprite) _currentRankNameList.Add(sprite);
        _transform.Active = true;
        // Posted last, so that whoever takes the HUD finds the digits loaded and the flat part
        // active.
        NotificationCenter.getInstance().postMessage(Event.UI_RACE_POST, this);
    }

    /// <summary>The race has taken the HUD: it gets the widgets of its kind. Result screens open hidden and wait for the end.</summary>
    public void init(StageConstant.CompetitionType type)
    {
        (_type, _isSpeed, _startTimer) = (type, !type.Kind().HasItems, StartAfter);
        // Comes after the type is set: Kind is derived from _type, and initSpeed chooses by it.
        show = add(new FirRacingViewBaseShow());
        add(new FirRacingView3DEffect());
        add(new FirRacingMatchInfo());
        add(new SeatView());
        add(new ThumbButtons());
        open(ViewConstant.ViewId.RACEPAUSE, ("BaseView", this));
        _tipOfReverse = add(new TipOfReverse());
        if (_isSpeed) initSpeed();
        else initItems();
        // From here a count of 3, 2 or 1 overwrites _startTimer, which began at 5. destroy takes
        // both listeners off again.
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, countDown);
        NotificationCenter.getInstance().regNotify(Event.RACE_STATE, raceState);
    }

    void initSpeed()
    {
        if (Kind.IsOnline)
        {
            theDistanceFromTheFirs = add(new TheDistanceFromTheFirst());
            rankListRoom = add(new RankListRoom());
            open(ViewConstant.ViewId.PVP_ROOM_SETTLE_VIEW);
            // Nitro races online share this count-down with item races, so itemCountDownNum and
            // itemResult work in both.
            _itemCountDown = add(new ItemCountDown());
        }
        foreach (var fire in (ReadOnlySpan<Image?>)[_uiRightFire, _uiLeftFire])
            if (fire != null) fire.Sprite = sign("biSai_danQiTuBiao.png");
        if (Kind.HasOneToCatch || Kind.IsAgainstTheClock)
        {
            var mark = _headPoint.Need("Quarry")!;
            mark.Add(new QuarryMark(this));
            mark.Active = true;
        }
        // The first branch wins: a kind with one to catch that also runs against the clock gets
        // the distance tip, but neither TimeTipView nor TimeLeft.
        if (Kind.HasOneToCatch) add(new TipDistanceOfTheFrontCat());
        else if (Kind.IsAgainstTheClock)
        {
            add(new TimeTipView());
            add(new TimeLeft());
        }

        if (Kind.IsStage)
        {
            open(ViewConstant.ViewId.RACESETTLE, (EventDataKey.RACE_STAGE_ID, _stageId));
            add(new FirRacingViewRaceStatistics());
            if (Kind.IsAgainstTheClock) _timeCountDown = add(new TimeCountDown());
        }
        // && binds before ||, so a lesson gets this result in any case, while a stage gets it only
        // if it knocks nobody out.
        if (Kind.IsStage && !Kind.KnocksOut || Kind.IsLesson) add(new ResultOfPlayer());
        if (Kind.KnocksOut) _knockOutCountDown = add(new KnockOutCountDown());
        else if (Kind.IsTest)
        {
            add(new LicenseCountDown());
            open(ViewConstant.ViewId.LICENSE_SETTEL);
        }
    }

    void initItems()
    {
        add(new ItemStatisticsInfo());
        _itemCountDown = add(new ItemCountDown());
        open(ViewConstant.ViewId.ITEM_SETTLE);
        add(new ItemBtnAbout());
        add(new TimeCountDownOfEspecialItem());
    }

    /// <summary>
    /// Initialises the widget before listing it, so no loop meets one that is not set up. Returns
    /// it in its own type for callers that keep a field.
    /// </summary>
    T add<T>(T widget) where T : IFirRacingItem
    {
        widget.init(this);
        _viewList.Add(widget);
        return widget;
    }

    static void open(ViewConstant.ViewId id, params ReadOnlySpan<(string Key, object? Value)> values) => ViewManager.Instance.getView(id, values);

    // ---- What the race screen passes on -----------------------------------------------------------------------------

    public void updateStar(StarCondition[] stars)
    {
        foreach (var widget in _viewList) widget.updateStar(stars);
    }

    public void isRuningOver(bool over)
    {
        foreach (var widget in _viewList) widget.isRuningOver(over);
    }

    public void knockOutCountDownNum(int number) => _knockOutCountDown?.refreshCountDownNum(number);
    public void knockOutRankNum(int rank) => _knockOutCountDown?.refreshKnockOutRank(rank);
    public void knockOutShowVictory(bool shown) => _knockOutCountDown?.showVictory(shown);
    public void itemCountDownNum(int number) => _itemCountDown?.refreshCountDownNum(number);
    public void itemResult(int result) => _itemCountDown?.itemResult(result);
    public void timeCountDownNum(int number) => _timeCountDown?.refreshCountDownNum(number);
    public void timeResult(bool isWin) => _timeCountDown?.timeResult(isWin);
    public void tipDataOfCarRunning(int seconds) => _tipOfReverse.isShowTipOfReverse(seconds);

    /// <summary>
    /// The places are kept even without a room list, since _rankMsg can be read from outside; null
    /// replaces the earlier ones.
    /// </summary>
    public void refreshRankRoom(RaceRankBroadCast? places)
    {
        _rankMsg = places;
        rankListRoom?.receMsg(places);
    }

    public void refreshPayerState(RaceStateBroadCast? states) => rankListRoom?.receStateMsg(states);
    public void hideDistanceOfPlayerRoom() => theDistanceFromTheFirs?.hideTipOfDis();

    public void especialItemData(SpecialBuffData data)
    {
        show.getEspecialItemData(data);
        // show hears of the item on whichever car it works, but the data is kept only when both
        // name and car id match the player's car. Another driver's item therefore leaves
        // _specialBuffData as it was.
        if (_cars.Find(car => car.isPlayer())?.getCarInfo() is { } own && (own._nickName, own._carUID) == (data.name, data.caruid)) _specialBuffData = data;
    }

    /// <summary>The race is being left: the player's car no longer hides for the view from inside.</summary>
    public void removeHideCar()
    {
        // Needs the player's car still in _cars; without it nothing is unregistered.
        if (_cars.Find(car => car.isPlayer()) is { } player) NotificationCenter.getInstance().unregNotify(Event.SHOW_CAR, player.hideCar);
    }
}
