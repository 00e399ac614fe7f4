using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The lobby: the player's car, the way into the next race, and the ways to everything else.</summary>
[View(ViewId.MAIN, Stays = true)]
public sealed partial class MainView : FirstBaseView
{
    const string _inAm = "MoveInMain", _outAm = "MoveOutMain";
    /// <summary>How far left of the car's name its class stands.</summary>
    const float BeforeName = 18;
    /// <summary>Seconds that the lobby needs to go.</summary>
    const float SlideOut = 0.2f;
    /// <summary>Seconds that belong to the lobby itself before it asks for anything.</summary>
    const float Welcome = 1.2f;
    const float Arrival = 0.7f;

    Image _carName = null!;
    ProductScrollView _scrollView = null!;
    Button _licenseBtn = null!, _personBtn = null!, manyPepleBtn = null!, _liveGirlBtn = null!;
    Animator _resourceBarAm = null!;
    ADBoxView _adBoxView = null!;
    float seenFor;
    double cameAt;

    static BusinessManager rules => BusinessManager.Instance;
    static SignInEntity signIns => EntityManager.Instance._signInEntity;
    static bool hasNetwork => PlatformManager.Instance._deviceInfo.getNetworkState() != NetworkState.None;

    // ---- Opened and closed

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/MainScene/Main/MainView");
        if (MainSceneManager.Current is { } hall) hall.View = HallView.Lobby;
        (_licenseBtn, _personBtn, manyPepleBtn) = (find<Button>("BottonBtn/LicenseBtn"), find<Button>("BottonBtn/PersonBtn"), find<Button>("BottonBtn/RankingBtn"));
        showCarName();
        listen("BottonBtn/CompeteBtn", toLevelView);
        UIHelper.addListener(_licenseBtn, toLicenseView);
        UIHelper.addListener(_personBtn, toPersonView);
        listen("CloseUp", toCarBaseView);
        UIHelper.addListener(manyPepleBtn, toManyPeopleRankView);
        listen("BottonBtn/RoomComBtn", onClickRoomBtn);
        listen("BottonBtn/ADVideo/dimonAD", onClickDimonBtn);
        find<Text>("BottonBtn/ADVideo/dimonAD/Text").text = "";
        _scrollView = new(_viewObj.Need("BottonBtn/ADView")!);
        _resourceBarAm = _viewObj.Get<Animator>()!;
        _adBoxView = new();
        _adBoxView.putInto(_viewObj.Need("ADBox")!);
        _adBoxView.dimonVisible();
        // The driver who gives gifts is met on the drivers' screen.
        _liveGirlBtn = find<Button>("Role4/Button");
        UIHelper.addListener(_liveGirlBtn, clickGirlBtn);
        _liveGirlBtn.Node.Active = false;
        refreshUnlockBtnState();
        initTools();
        getPvpCarImgForRoomSettleView();
        moveIn();
    }

    void showCarName()
    {
        var car = rules._mountBiz.getCarDataById(EntityManager.Instance._mountEntity.getLastCar()._carID);
        _carName = find<Image>("CarAbout/CarName");
        _carName.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, car._carIcon + ".png");
        _carName.SetNativeSize();
        var grade = find<Image>("CarAbout/Grade");
        grade.Sprite = Sprites.Find($"grade-{"dcbas"[car._quality - 1]}");
        grade.Rect.Offset = grade.Rect.Offset with { X = _carName.Rect.Offset.X - _carName.Rect.Width - BeforeName };
    }

    /// <summary>The result of a race in a room shows all cars from above: by then their photos are there.</summary>
    static void getPvpCarImgForRoomSettleView()
    {
        foreach (var car in DaoManager.Instance._mountDao._pvpCarList) CarImagePool.Instance.getCarImage(rules._mountBiz.getPVPCarInfo(car._pvpId), null, CameraType.TOP);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        _scrollView.update();
        checkSignIn();
    }

    public override void onLateUpdate()
    {
        base.onLateUpdate();
        _scrollView.lateUpdate();
    }

    public override void close()
    {
        _adBoxView.recycle();
        base.close();
    }

    // ---- What others tell it

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (!_viewObj.IsAlive()) return;
        switch (e._eventType)
        {
            case ViewEventConstant.MAIN_REFRESH_CARD_OF_WEEK_OR_MONTH: refreshReceiveCardState(); break;
            case ViewEventConstant.MAIN_REFRESH_BTN_UNLOCK_STATE: refreshUnlockBtnState(); break;
            // Who has gone on while the season's answer was on its way would find no way back from there.
            case ViewEventConstant.MAIN_ENTER_LADDER when isInFront: leaveFor(ViewId.MANY_PEOPLE_RANK); break;
            case ViewEventConstant.MAIN_VIEW_SHOW: show(); break;
            case ViewEventConstant.MAIN_VIEW_IN: moveIn(); break;
            case ViewEventConstant.MAIN_LIVE_GIRL_BUTTON_REFRESH: checkRole4(); break;
            case ViewEventConstant.MAIN_START_PVP_TEST: pvpStartCallback(e._bundleData); break;
            case ViewEventConstant.MAINVIEW_REFRESH_CAR:
                MainSceneManager.Current?.refreshCar();
                showCarName();
                break;
            case ViewEventConstant.MAIN_VIEW_OUT: _resourceBarAm.Play(_outAm); break;
        }
    }

    /// <summary>Who is on the way in already does not start again.</summary>
    void moveIn()
    {
        showNews();
        MainSceneManager.Current?._cameraManager?.swingToFront();
        cameAt = Clock.Now;
        if (!_resourceBarAm.IsIn(_inAm) || _resourceBarAm.Done) _resourceBarAm.Play(_inAm);
    }

    /// <summary>The player has only just come back, and may still be pressing what led here.</summary>
    internal bool hasJustCome => Clock.Now < cameAt + Arrival;

    void refreshReceiveCardState() => _scrollView.refreshItem();

    void refreshUnlockBtnState()
    {
        foreach (var (function, button) in new[] { (Function.ROLE, _personBtn), (Function.LICENSE, _licenseBtn), (Function.LADDER, manyPepleBtn) })
        {
            if (rules._guideBiz.isUnlockFunction(function)) ShaderManager.Instance.setUIDefaultMaterial(button.Node, true);
            else ShaderManager.Instance.openGrayEffect(button.Node, true);
        }
    }

    /// <summary>Red dots: a better car can be bought, a driver trained, or the next test taken.</summary>
    void showNews()
    {
        var licenses = DaoManager.Instance._licenseDao._licenseMap;
        byte next = (byte)(EntityManager.Instance._userEntity._licenseLevel + 1);
        _viewObj.Need("CloseUp/New")!.Active = rules._mountBiz.canAffordBetterCar();
        _personBtn.Node.Need("New")!.Active = EntityManager.Instance._roleEntity._roleMap.Values.Any(static role =>
            role._isUnLock && role._roleLevel < RoleInfoEntity.MaxLevel && rules._roleBiz.isCanUpgradeByMoney(role._roleId));
        _licenseBtn.Node.Need("New")!.Active = licenses.ContainsKey(next) && rules._roleBiz.isCanChallengeByLevel(next);
        manyPepleBtn.Node.Need("Gift")!.Active = !GiftCars.IsFirstSent;
    }

    void checkRole4()
    {
        var place = _liveGirlBtn.Node.Parent!;
        place.Active = rules._roleBiz.isRole4ActivityOpen() && !rules._roleBiz.isOwnRole4();
        if (place.Active) place.Need("Tip")!.Active = rules._roleBiz.isCanReceiveToday();
        rules._roleBiz.updateOnlineTime();
    }

    /// <summary>A race in the local network begins.</summary>
    static void pvpStartCallback(Bundle race)
        => rules._raceBiz.enterRace(rules._raceBiz.initRacePVPAutoDrive(race.GetByte(EventDataKey.MAP_ID), (List<PVPPlayerData>)race.GetObject(EventDataKey.PLAYER_LIST)!));

    // ---- On coming in

    /// <summary>The player has come in for the first time in this run: what waits for them is handed over.</summary>
    public void firstEnterMainView()
    {
        // Behind the loading picture nobody has seen the car come.
        MainSceneManager.Current?.welcome();
        // The game may have been closed on the result that brings one.
        GiftCars.Send();
        checkLotteryCar();
        LifeCycleManager.Instance._isEnterMain = true;
        ViewManager.Instance._viewId = ViewId.MAIN;
    }

    static void checkLotteryCar()
    {
        if (EntityManager.Instance._userEntity._propMap[PropType.CAR_SCROLL] >= 1) PayBiz.showAward(new() { [PropType.CAR_SCROLL] = 1 });
    }

    /// <summary>Once a day, when the player has seen the lobby and nothing lies over it. Whoever plays past midnight is asked again.</summary>
    void checkSignIn()
    {
        int today = DateTimeUtil.getTodayNum();
        if (signIns.AskedOn == today || !LifeCycleManager.Instance._isEnterMain) return;
        seenFor = isInFront && !rules._guideBiz.isHasGuide() ? seenFor + Clock.Delta : 0;
        if (seenFor < Welcome) return;
        signIns.AskedOn = today;
        // A new day's gifts are seen from here too.
        refreshReceiveCardState();
        LobbyBar.Refresh();
        if (rules._signInBiz.isCanSignInToady() && rules._guideBiz.isUnlockFunction(Function.SIGNIN)) SignInView.open();
    }

    /// <summary>No other screen lies over the lobby, or is about to open.</summary>
    static bool isInFront => !ViewManager.Instance._isAni
        && ViewManager.Instance._popUpViewManager._popUp2DViewList.TrueForAll(static view => view._viewID is ViewId.RESOURCE_BAR or ViewId.MARQUEE);

    // ---- Buttons

    static void leaveFor(ViewId id, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        LobbyBar.MoveOutWithLobby();
        ViewManager.Instance.getView(id, [(ViewManager.DELAY_TIME, SlideOut), .. values]);
    }

    internal void toLevelView() => leaveFor(ViewId.LEVEL);
    void toCarBaseView() => leaveFor(ViewId.GARAGE, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));

    void toLicenseView()
    {
        if (isOpen(Function.LICENSE, CommonDao.LICENSE_UNLOCK_TIP)) leaveFor(ViewId.LICENSE);
    }

    void toPersonView()
    {
        if (isOpen(Function.ROLE, CommonDao.ROLE_UNLOCK_TIP)) leaveFor(ViewId.PERSON, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));
    }

    /// <summary>The season's answer leads on.</summary>
    void toManyPeopleRankView()
    {
        if (!isOpen(Function.LADDER, CommonDao.LADDER_UNLOCK_TIP)) return;
        if (LadderMessageHandler.isReachable) NetworkManager.Instance._tcp!._ladderHandler.seasonInfo();
        else showTip(CommonDao.NOT_NETWORK);
    }

    void onClickRoomBtn()
    {
        if (DebugConfig.s_isConsoleGame) CommonViewManager.Instance.showTip(RoomMessageHandler.NeedsServer);
        else if (EntityManager.Instance._userEntity._isHasTourist) showTip(CommonDao.IOS_CHECK_TIP);
        else ViewManager.Instance.getView(ViewId.ROOMBTNS_VIEW);
    }

    void clickGirlBtn() => ViewManager.Instance.getView(ViewId.LIVE_GIRL_VIEW);

    void onClickDimonBtn()
    {
        if (hasNetwork) _adBoxView.dimonVisible();
        else CommonViewManager.Instance.showTip("无网络连接need network");
    }

    static bool isOpen(Function function, short otherwise)
    {
        bool isOpen = rules._guideBiz.isUnlockFunction(function);
        if (!isOpen) showTip(otherwise);
        return isOpen;
    }

    static void showTip(short text) => CommonViewManager.Instance.showTip(text);
}
