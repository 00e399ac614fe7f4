/*
 * Runs the ladder's lobby: init binds the prefab, puts the player's car in the hall, wires the
 * buttons and draws the player's standing; after that, onReceive reacts to events from pop-ups and
 * server answers. Pop-ups open through getView, which closes the others and blurs the background,
 * while goTo and the toMainView coroutine lead to other screens. isLeaving is shared by these ways
 * out and the match button, so that a departure to the main screen is not started twice or crossed
 * by a match. The wait for opponents advances in onUpdate and is ended by close.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>The ladder's lobby: where the player stands, what there is to know about the season, and the way into the next match.</summary>
[View(ViewId.MANY_PEOPLE_RANK)]
public sealed partial class ManyPeopleRankView : FirstBaseView
{
    const string Bg = "ManyPeopleRankBg/", Comes = "AM_Ladder_MAIN_IN", Goes = "AM_Ladder_MAIN_OUT", Cups = "UI/Texture/MainScene/Ladder/";
    const float LeaveTime = 0.2f;
    /// <summary>Without a licence the name moves to the place of its sign.</summary>
    const float SignWidth = 28;

    HallBlur _blur = null!;
    Animator _ani = null!;
    Text _pr = null!, _name = null!, _level = null!, _score = null!;
    Image _licenseGradeIcon = null!, _head = null!, _levelImage = null!, _roleImage = null!;
    /// <summary>The advert is shown.</summary>
    bool _cur;
    bool isInit, isLeaving;

    static BusinessManager rules => BusinessManager.Instance;
    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static UserEntity user => EntityManager.Instance._userEntity;
    static LadderMessageHandler requests => NetworkManager.Instance._tcp!._ladderHandler;

    public override void init()
    {
        base.init();
        setViewId(ViewId.MANY_PEOPLE_RANK);
        bindTarget("UI/Prefab/MainScene/Ladder/ManyPeopleRankView");
        _blur = new(find<RawImage>("BG"));
        showCar();
        initTrasform();
        bindEvent();
        // Whatever its name says, this shows the advert, unless the view of a gained prop award is
        // open.
        showRandomNameView();
        LobbyBar.Tell(ViewEventConstant.RES_BAR_LADDER);
    }

    /// <summary>Who has no name yet chooses one first. A server knows its players' names.</summary>
    public override void finish()
    {
        if (DebugConfig.s_isConsoleGame && !LadderProtocolController.isKnown) ViewManager.Instance.getView(ViewId.RANDOMNAME);
    }

    /// <summary>The one that will race, also when another was looked at before.</summary>
    static void showCar()
    {
        if (MainSceneManager.Current is not { } hall) return;
        hall.View = HallView.Ladder;
        var car = EntityManager.Instance._mountEntity.getLastCar();
        // With no car in the hall yet the comparison is skipped and the last car is put there.
        if (hall._currentCarInfo is not { } shown || rules._mountBiz.compareCarInfo(shown, car)) hall.changeMainSceneCar(car);
    }

    void initTrasform()
    {
        _ani = _viewObj.Get<Animator>()!;
        _pr = find<Text>(Bg + "Top/PrNum");
        (_name, _head, _licenseGradeIcon) = (find<Text>(Bg + "Top/Name"), find<Image>(Bg + "Top/Photo"), find<Image>(Bg + "Top/LicenseGradeIcon"));
        (_level, _score) = (find<Text>(Bg + "LeftAbout/Level"), find<Text>(Bg + "LeftAbout/Score"));
        (_levelImage, _roleImage) = (find<Image>(Bg + "LeftAbout/LevelImage"), find<Image>(Bg + "LeftAbout/Head/Head"));
        // Done here and not in refresh, which runs again on LADDER_REFRESH and would move the name
        // by another 28 each time.
        if (user._licenseLevel == 0) _name.Node.LocalPosition -= new System.Numerics.Vector3(SignWidth, 0, 0);
    }

    void bindEvent()
    {
        listen(Bg + "Top/BackBtn/BackBtn", () => startCoroutine(toMainView(LeaveTime)));
        opens("ButtomBtns/LevelBtn", ViewId.LADDER_LEVEL);
        // The method group takes the handler that exists now, whereas ladderRequest looks it up at
        // the click.
        opens("Top/ReacentRecordBtn", ViewId.LADDER_RECENT, requests.recent);
        opens("Top/RewardBtn", ViewId.LADDER_AWARD, requests.seasonAward);
        opens("Top/ItemBtn", ViewId.ITEM_EXPLAIN);
        opens("Top/RuleBtn", ViewId.LADDER_RULE);
        opens("Top/RankBtn", ViewId.LADDER_TOP, ladderRequest);
        listen(Bg + "ButtomBtns/MatchBtn/Btn", onClickMatch);
        listen(Bg + "ButtomBtns/ChangePeopleBtn/Btn", () => goTo(ViewId.PERSON));
        listen(Bg + "ButtomBtns/ChangeCarsBtn/Btn", () => goTo(ViewId.GARAGE));
        find<Text>(Bg + "RightAbout/Time").text = $"{state._startTime}-{state._endTime}";
        refresh();
    }

    static void ladderRequest() => requests.topList();

    /// <summary>
    /// Wires a button to a pop-up. The view is called for before the server is asked, so that the
    /// answer's event has a view to go to; the advert is hidden last and comes back with
    /// LADDER_SHOWADD.
    /// </summary>
    void opens(string button, ViewId view, Action? ask = null) => listen($"{Bg}{button}/Btn", () =>
    {
        getView(view);
        ask?.Invoke();
        isShowAdd(false);
    });

    /// <summary>Both lead back here.</summary>
    void goTo(ViewId view)
    {
        if (isLeaving) return;
        closeAllView();
        _ani.Play(Goes);
        // The next view is held back by LeaveTime so that the exit animation can be seen, and it
        // is told that the player comes from the ladder.
        ViewManager.Instance.getView(view, (ViewManager.DELAY_TIME, LeaveTime), (EventDataKey.VIEW_NAME, EventDataKey.FROM_LADDER));
        isShowAdd(false);
    }

    // ---- The player ---------------------------------------------------------------------------------------------------

    void refresh()
    {
        // Level 0 means no licence, so the table is not asked for it and the icon is left alone.
        if (user._licenseLevel != 0)
        {
            _licenseGradeIcon.Node.Active = true;
            _licenseGradeIcon.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LICENSE_UI_PATH,
                DaoManager.Instance._licenseDao._licenseMap[user._licenseLevel]._iconFrame);
        }
        _roleImage.Sprite = DriverHead.Of(EntityManager.Instance._roleEntity._curRoleId);
        _pr.text = $"{EntityManager.Instance._mountEntity.getLastCar().getPRValue()}";
        _name.text = Text.Plain(user._name);
        if (!isInit) showStanding();
        // Without a picture address the driver's portrait stands in, so _roleImage must have been
        // set above.
        if (user.headURL.Length == 0) _head.Sprite = _roleImage.Sprite;
        else PlayerHead.Show(_head, user.headURL);
        LadderStars.Show(_viewObj.Need(Bg + "LeftAbout/Star")!, state._integral);
    }

    void showStanding()
    {
        _level.text = rules._ladderBiz.getGradeDesByInternal(state._integral);
        _score.text = $"{state._integral}";
        // A score for which no tier is found keeps the cup picture that is there.
        if (rules._ladderBiz.getLevelData(state._integral) is { } tier) _levelImage.Sprite = PrefabPool.Instance.getPrefab<Sprite>(Cups + tier._tex);
        // Keeps refresh from calling this again; the stars, by contrast, are redrawn at every
        // refresh.
        isInit = true;
    }

    // ---- Adverts ------------------------------------------------------------------------------------------------------

    void showRandomNameView() => isShowAdd(!ViewManager.Instance.hasView(ViewId.GAIN_PROP_AWARD));

    public void isShowAdd(bool isShow)
    {
        // Callers need not know the present state: only a change reaches adShow. Opening a second
        // pop-up while the advert is already hidden does nothing here.
        if (isShow == _cur) return;
        rules._payBiz.adShow(ADConstant.AD_BANNER_RANK, isShow);
        _cur = isShow;
    }

    // ---- Pop-ups ------------------------------------------------------------------------------------------------------

    static void notNetworkTip() => CommonViewManager.Instance.showTip(CommonDao.NOT_NETWORK);

    void getView(ViewId viewId)
    {
        // The "or" belongs to the pattern, so the test reads: no connection, and one of these two
        // views. The other pop-ups open without a connection too.
        if (!LadderMessageHandler.isReachable && viewId is ViewId.LADDER_TOP or ViewId.LADDER_AWARD)
        {
            notNetworkTip();
            return;
        }
        // Closed before the new one is called for, so that pop-ups do not pile up. This also
        // closes the one being opened if it was open already.
        closeAllView();
        _blur.Open();
        ViewManager.Instance.getView(viewId);
    }

    /// <summary>
    /// Closes by event and not by reference: each pop-up gets the closing event that belongs to its
    /// view id, whether or not it is open.
    /// </summary>
    static void closeAllView()
    {
        var events = EventCenter.Instance;
        events.send(ViewId.LADDER_AWARD, ViewEventConstant.AWARD_COLSE);
        events.send(ViewId.LADDER_LEVEL, ViewEventConstant.LEVEL_COLSE);
        events.send(ViewId.LADDER_RECENT, ViewEventConstant.RECENT_COLSE);
        events.send(ViewId.LADDER_RULE, ViewEventConstant.RULE_COLSE);
        events.send(ViewId.LADDER_TOP, ViewEventConstant.TOP_COLSE);
        events.send(ViewId.ITEM_EXPLAIN, ViewEventConstant.ITEM_EXPLAIN_COLSE);
        CommonViewManager.Instance.closeTipView();
    }

    // ---- In and out ---------------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (!_viewObj.IsAlive()) return;
        switch (e._eventType)
        {
            // A missing entry or one of another type becomes null. The wait then goes on, and
            // after more than 10 seconds ends with a tip; a race that comes after 1 second is kept
            // until the timer has passed 3.
            case ViewEventConstant.LADDER_MATH_OPPONENT: found(e._bundleData.DataMap.GetValueOrDefault(Bundle.defaultKey) as RaceDataPVE); break;
            case ViewEventConstant.LADDER_CLOSE_BLUR: _blur.Close(); break;
            case ViewEventConstant.LADDER_REFRESH:
                showCar();
                refresh();
                break;
            case ViewEventConstant.LADDER_ClOSE: startCoroutine(toMainView(LeaveTime)); break;
            case ViewEventConstant.LADDER_ENTRY:
                LobbyBar.Tell(ViewEventConstant.RES_BAR_LADDER);
                _ani.Play(Comes);
                break;
            case ViewEventConstant.LADDER_START: start(); break;
            case ViewEventConstant.LADDER_SHOWADD: isShowAdd(true); break;
        }
    }

    IEnumerator<object?> toMainView(float time)
    {
        // The back button and the LADDER_ClOSE event can both start this coroutine; the second run
        // ends here.
        if (isLeaving) yield break;
        isLeaving = true;
        _ani.Play(Goes);
        yield return Wait.Seconds(time);
        // It has given way to a race or another screen meanwhile.
        if (!_viewObj.IsAlive()) yield break;
        // Closed after the pause and not before it: the pop-up buttons do not look at isLeaving,
        // so one may have been opened during those 0.2 seconds.
        closeAllView();
        if (MainSceneManager.Current is { } hall) hall.View = HallView.Lobby;
        ViewManager.Instance.getView(ViewId.MAIN);
        LobbyBar.Tell(ViewEventConstant.RES_BAR_MAIN);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // Returns at once unless a search is running, so it can be called at every update.
        starGameUpdate(Clock.Delta);
    }

    public override void close()
    {
        isShowAdd(false);
        // Only for a wait begun here: endWait hides the common wait view, which would otherwise
        // vanish even if something else had shown it.
        if (_isStartCountDown) endWait();
        _blur.Close();
        base.close();
    }
}
