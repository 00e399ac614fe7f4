/*
 * Binds the bar to its prefab in init and from then on reacts to three things: events in
 * onReceive, the frame in onUpdate, which watches the drop-down lists, and button presses.
 * _bindViewId links them: changeView sets it when a screen announces itself, and it decides which
 * background shows, whether the licence icon is seen and whom the back button tells to close. The
 * bar doesn't close screens itself; it sends them their closing event, mostly after sliding out.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>
/// The bar over all screens of the lobby: who the player is, what they have, settings and rewards. It is bound to the screen
/// below it, and its back button leads back from there.
/// </summary>
[View(ViewId.RESOURCE_BAR, Stays = true)]
public sealed partial class ResourceBarView : PopUpBaseView
{
    /// <summary>
    /// States of the animator on the bar's root; they move the bar but don't call show or hide.
    /// </summary>
    const string _inAm = "MoveIn", _outAm = "MoveOut";
    /// <summary>Seconds in which the bar slides out before the screen closes, and in which the back button rests.</summary>
    const float SlideOut = 0.2f, Rest = 0.5f;

    readonly SetDropDown _setDropDown = new();
    readonly RewardDropDown _rewardDropDown = new();
    /// <summary>
    /// The lobby's background and the one with the back button; changeView keeps just one of them
    /// active.
    /// </summary>
    Node _mainTrans = null!, _otherTrans = null!;
    Button _backBtn = null!, _backBgBtn = null!;
    Animator _resourceBarAm = null!;
    /// <summary>
    /// Starts as the lobby because showValues reads it in init, before a screen has sent its event.
    /// </summary>
    ViewId _bindViewId = ViewId.MAIN;

    static BusinessManager rules => BusinessManager.Instance;

    public override void init()
    {
        (_resLeftType, _resRightType) = (PropType.GOLD, PropType.DIAMOND);
        bindTarget("UI/Prefab/MainScene/ResourceBarView/ResourceBar");
        findValues();
        (_mainTrans, _otherTrans) = (_viewObj.Need("ResourceBarView/Bg/BgMain")!, _viewObj.Need("ResourceBarView/Bg/BgOther")!);
        _resourceBarAm = _viewObj.Get<Animator>()!;
        // The lists look up their nodes through this reference, so it must be set before either
        // start is called.
        _setDropDown._resourceBarView = _rewardDropDown._resourceBarView = this;
        listen("ResourceBarView/SetBg/SetBtn", _setDropDown.isDropDownShow);
        listen("ResourceBarView/Reward/Reward", _rewardDropDown.isDropDownShow);
        listen("ResourceBarView/GoldBg/GoldBtn", onClickGoldBtn);
        listen("ResourceBarView/AssetBg/AssetBtn", onClickModBtn);
        _backBtn = find<Button>("ResourceBarView/Bg/BgOther/Back/BackBtn");
        _backBgBtn = find<Button>("ResourceBarView/Bg/BgOther/Back/BackBgBtn");
        UIHelper.addListener(_backBtn, onBackBtnClick);
        UIHelper.addListener(_backBgBtn, onBackBtnClick);
        // Needs the widgets from findValues and the two money types set at the top.
        showValues();
        _setDropDown.start();
        _rewardDropDown.start();
        getPlayerHead();
    }

    public override void onUpdate()
    {
        base.onUpdate();
        _setDropDown.isShow();
        _setDropDown.showScreen();
        _rewardDropDown.isShow();
    }

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        // An event can still arrive when the bar's nodes are gone, and the cases below work on
        // them.
        if (!_viewObj.IsAlive()) return;
        switch (e._eventType)
        {
            case ViewEventConstant.MAIN_REFRESH_STAR_PHOTO: refreshStarPhoto(e._bundleData.GetByte(EventDataKey.ROLE_ID)); break;
            case ViewEventConstant.MAIN_REFRESH_RESBAR:
                refreshNumsOfGoldAndAsset();
                refreshPRValue();
                refreshTip();
                refreshPlayerInfor();
                break;
            case ViewEventConstant.MAIN_ADD_MONTH_CARD_EFFECT: addMonthCardEffect(); break;
            case ViewEventConstant.ACHIEVEMENT_ENTERVIEW: _rewardDropDown.achievementCallBack(); break;
            case ViewEventConstant.RES_BAR_MAIN:
                refreshPlayerInfor();
                changeView(ViewId.MAIN);
                // The bar changes at once but slides in a frame later, and only if the lobby is
                // still the current screen and no change is running.
                startCoroutine(resourceBarMoveIn());
                break;
            case ViewEventConstant.RES_BAR_GARAGE: changeView(ViewId.GARAGE); break;
            case ViewEventConstant.RES_BAR_LEVEL: changeView(ViewId.LEVEL); break;
            case ViewEventConstant.RES_BAR_LICENSE: changeView(ViewId.LICENSE); break;
            case ViewEventConstant.RES_BAR_ROLE: changeView(ViewId.PERSON); break;
            case ViewEventConstant.RES_BAR_LADDER: changeView(ViewId.MANY_PEOPLE_RANK); break;
            case ViewEventConstant.RES_BAR_ROOM:
                // changeView calls show, so hide has to come after it.
                changeView(ViewId.ROOM_VIEW);
                // Rooms have a bar of their own.
                hide();
                break;
            case ViewEventConstant.RES_BAR_HIDE: hide(); break;
            case ViewEventConstant.RES_BAR_OUT: _resourceBarAm.Play(_outAm); break;
            case ViewEventConstant.RES_BAR_IN:
                show();
                _resourceBarAm.Play(_inAm);
                break;
            case ViewEventConstant.RES_BAR_GET_HEAD: getPlayerHead(); break;
            case ViewEventConstant.RES_BAR_REFRESH_DATA_AND_VIEW: showMoneyOf(e._bundleData.GetInt(EventDataKey.MONEY_SHOWN)); break;
        }
    }

    // ---- Bound to a screen

    void changeView(ViewId id)
    {
        // Set before refreshLicenseGradeIcon, which reads it to decide whether the icon is seen.
        _bindViewId = id;
        bool isMain = id == ViewId.MAIN;
        (_mainTrans.Active, _otherTrans.Active, _playerName.Node.Active) = (isMain, !isMain, isMain);
        show();
        refreshLicenseGradeIcon();
        // Lifts the bar above the other pop-ups each time it is bound.
        ViewManager.Instance._popUpViewManager.topRenderOrder(this);
    }

    static IEnumerator<object?> resourceBarMoveIn() => LobbyBar.MoveInWithLobby();

    void onBackBtnClick()
    {
        // Both buttons rest for 0.5 seconds, longer than the 0.2 before a delayed close is sent,
        // so a second press can't send it twice.
        _backBtn.Interactable = _backBgBtn.Interactable = false;
        startCoroutine(unClickTime());
        // The garage gets its event at once and the bar doesn't slide here. The ladder is closed
        // through the garage and the driver screen, which each get an event of their own. Other
        // screens, such as the lobby, have no case, so a press only starts the rest.
        switch (_bindViewId)
        {
            case ViewId.GARAGE: EventCenter.Instance.send(ViewId.GARAGE, ViewEventConstant.GARAGE_CLOSE); break;
            case ViewId.MANY_PEOPLE_RANK: slideOutOf((ViewId.GARAGE, ViewEventConstant.GARAGE_CLOSE_RANK), (ViewId.PERSON, ViewEventConstant.PERSEN_CLOSE_RANK)); break;
            case ViewId.LICENSE: fadeOutOf(ViewId.LICENSE, ViewEventConstant.LICENSE_CLOSE); break;
            case ViewId.PERSON: fadeOutOf(ViewId.PERSON, ViewEventConstant.ROLE_CLOSE); break;
            case ViewId.LEVEL: fadeOutOf(ViewId.LEVEL, ViewEventConstant.LEVEL_CLOSE); break;
        }
    }

    /// <summary>
    /// Starts the bar's slide through its own event, then delays each closing event by 0.2 seconds
    /// so that the slide is over when the screens get it.
    /// </summary>
    void slideOutOf(params ReadOnlySpan<(ViewId View, int Close)> screens)
    {
        EventCenter.Instance.send(_viewID, ViewEventConstant.RES_BAR_OUT);
        foreach (var (view, close) in screens) EventCenter.Instance.delaySend(new(view, close), SlideOut);
    }

    /// <summary>The garage comes to light again through the screen that goes.</summary>
    void fadeOutOf(ViewId id, int close)
    {
        // The close is scheduled before the screen is looked up, so it is sent even when there is
        // nothing to fade.
        slideOutOf((id, close));
        if (ViewManager.Instance._popUpViewManager.getViewById(id)?._viewObj is not { } screen || !screen.IsAlive()) return;
        MainSceneManager.Current?.hideOrShowGarage(true);
        var group = screen.GetOrAdd<Group>();
        // A screen that is fading must not take further input.
        group.TakesFocus = group.BlocksTouches = false;
        // Lasts as long as the delay of the close, so the screen is fully transparent when it
        // arrives. Unscaled time keeps it running while the game's time is slowed or stopped.
        Tween.Run(group, SlideOut, Ease.Linear, t => group.Alpha = 1 - t, unscaled: true);
    }

    IEnumerator<object?> unClickTime()
    {
        yield return Wait.Seconds(Rest);
        // The bar may have been destroyed during the wait.
        if (_backBtn.IsAlive() && _backBgBtn.IsAlive()) _backBtn.Interactable = _backBgBtn.Interactable = true;
    }

    /// <summary>
    /// The page belongs to the button, not to the money shown: with MOD in the left counter this
    /// still opens StorePage.
    /// </summary>
    void onClickGoldBtn() => StoreView.open(StoreView.StorePage);
    void onClickModBtn() => StoreView.open(StoreView.RechargePage);
}
