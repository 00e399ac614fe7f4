/*
 * Runs the pause menu from the STOP_GAME event to one of its exits: going on, restarting, going
 * home or giving up. An unranked race first has a blurred picture taken and the menu appears when
 * that arrives; a ranked one shows it at once. isOpen covers the whole span, including the wait
 * for the picture. All exits pass through closeBlur, which resets it, so the next STOP_GAME can
 * open the menu again.
 */
namespace Overdrift.Game;

/// <summary>
/// The menu of a race, made hidden with the HUD. It stops the race, but not a ranked one with items, which can only be given up.
/// </summary>
[View(ViewConstant.ViewId.RACEPAUSE, Stays = true)]
[OpensWith(EventDataKey.BASE_VIEW, typeof(FirRacingViewBase))]
public sealed class PopRacePauseView : PopUpBaseView
{
    /// <summary>A race that goes on is seen sharply behind the menu.</summary>
    const float DarkerShade = 0.87f;
    const string GiveUpRanked = "强制放弃比赛会受到积分惩罚，是否放弃比赛。";

    FirRacingViewBase _view = null!;
    RawImage _groundGlass = null!;
    Image _soundBg0 = null!, _soundBg1 = null!, _soundIcon = null!;
    Animator _animator = null!;
    bool _isSoundOpen;

    bool isRanked => _view.Kind.IsRanked;

    /// <summary>From the press of the pause button on.</summary>
    public bool isOpen { get; private set; }

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/RacePause/PauseView");
        _view = (FirRacingViewBase)_bundleData!.GetObject(EventDataKey.BASE_VIEW)!;
        // The HUD gets hold of its menu here, so the Bundle must carry a FirRacingViewBase before
        // init runs.
        _view._menu = this;
        _viewObj.Active = false;
        _groundGlass = find<RawImage>("Bg");
        _animator = _viewObj.Get<Animator>()!;
        listen("Operate/OperateBtn", onClickOperateMode);
        // Both groups are wired alike, although only the one that fits the kind of race is
        // switched on below.
        foreach (string group in (ReadOnlySpan<string>)["OtherStage", "ItemStage"])
        {
            listen($"{group}/GoOn/GoOnBtn", goOnGame);
            listen($"{group}/GiveUp/GiveUpBtn", giveUp);
        }
        listen("OtherStage/Restart/RestartBtn", restart);
        listen("Sound/SoundBtn", refreshSoundState);
        _soundBg0 = find<Image>("Sound");
        _soundBg1 = find<Image>("Sound/SoundBtn");
        _soundIcon = find<Image>("Sound/SoundBtn/Icon");
        _isSoundOpen = EntityManager.Instance._userEntity._isOpenSound;
        showSound();
        _viewObj.Need("ItemStage")!.Active = isRanked;
        _viewObj.Need("OtherStage")!.Active = !isRanked;
        if (isRanked) (find<Image>("Shade").Alpha, find<Text>("Title/Text").text) = (DarkerShade, "比赛没有暂停");
    }

    // ---- Opening and closing ----------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        // While the menu is open, or still waiting for its picture, a further STOP_GAME is
        // ignored; otherwise a second picture and a second advert would be asked for.
        if (e._eventType == ViewEventConstant.STOP_GAME && !isOpen) openBlur();
    }

    void openBlur()
    {
        // Set before the picture is requested, because openGroundGlass shows nothing unless the
        // menu still counts as open.
        isOpen = true;
        if (isRanked) appear();
        else ShaderManager.Instance.openGroundGlass(openGroundGlass, GroundGlassType.GG_UI);
        BusinessManager.Instance._payBiz.adShow(ADConstant.AD_INTERSTITIAL_PAUSE, true);
    }

    /// <summary>Without a picture the menu lies on its plain ground.</summary>
    void openGroundGlass(Texture? picture)
    {
        // The picture comes by callback. If the race has gone on or the view is destroyed by then,
        // appearing now would put a menu over a running race or touch a dead node.
        if (!isOpen || !_viewObj.IsAlive()) return;
        if (picture != null) (_groundGlass.Texture, _groundGlass.Color) = (picture, System.Numerics.Vector4.One);
        appear();
    }

    void appear()
    {
        _groundGlass.Enabled = true;
        _viewObj.Active = true;
        _viewObj.MoveToFront();
        // Unscaled time lets MoveIn play even while the game's clock stands still.
        _animator.Unscaled = true;
        _animator.Play("MoveIn");
    }

    void closeBlur()
    {
        isOpen = false;
        // A ranked race never had a picture laid on the glass, so only the others have one to let
        // go.
        if (!isRanked) _groundGlass.Texture = null;
        _groundGlass.Enabled = false;
    }

    void goOnGame()
    {
        closeBlur();
        _view.setGamePause(false);
        _viewObj.Active = false;
    }

    /// <summary>A ranked race has ended behind the menu: its result lies under nothing.</summary>
    internal void leaveForResult()
    {
        // With the menu closed there is nothing to clear. Otherwise the question box and the
        // controls view go first, since they lie over the menu, and then the menu itself.
        if (!isOpen) return;
        CommonViewManager.Instance._popBoxView?.close();
        ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.OPERATE_VIEW)?.close();
        goOnGame();
    }

    /// <summary>Escape: closes what lies over the menu, or the menu.</summary>
    internal void goBack()
    {
        // The order of the test matters: BackKey is asked only while the menu is visible, and the
        // menu closes only if BackKey found nothing else to close.
        if (_viewObj.Active && !BackKey.goBack()) goOnGame();
    }

    // ---- Leaving ----------------------------------------------------------------------------------------------------

    void giveUp()
    {
        if (!isRanked) goHome();
        // Behind the line there is nothing left to give up.
        else if (_view._toTheEnd) exitSureCallBack();
        else CommonViewManager.Instance.showPopBoxView(GiveUpRanked, exitSureCallBack);
    }

    void exitSureCallBack()
    {
        // No scene is loaded on this way out: the HUD is marked through _isExitGame instead. It
        // serves both the confirmed question and a ranked race whose end was already reached.
        _view.removeHideCar();
        _viewObj.Active = false;
        closeBlur();
        _view._isExitGame = true;
    }

    void goHome()
    {
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        left();
    }

    void restart()
    {
        var rules = BusinessManager.Instance._raceBiz;
        // If the race can't be entered again, nothing has been touched yet and the menu stays
        // open.
        if (!rules.enterRace(_view.Kind.Again(rules))) return;
        left();
        GuideProcess.isRestart = true;
    }

    void left()
    {
        _view.removeHideCar();
        closeBlur();
        // Set before the notification, so that whoever hears RACE_STATE already finds the race
        // marked as broken off.
        GuideProcess.isBreak = true;
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
    }

    // ---- Settings ---------------------------------------------------------------------------------------------------

    void refreshSoundState()
    {
        // The setting is flipped before anything is played or stopped. Switching off silences
        // everything at once; switching on has to start the background music anew, because stopAll
        // ended it.
        _isSoundOpen = !_isSoundOpen;
        BusinessManager.Instance._userBiz.openSound(_isSoundOpen);
        showSound();
        if (!_isSoundOpen)
        {
            AudioManager.Instance.stopAll();
            return;
        }
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        AudioManager.Instance.playBG(AudioManager.SOUND_GAME_IN_BG);
    }

    void showSound()
    {
        _soundBg0.Sprite = _soundBg1.Sprite = FirRacingViewBase.sign(_isSoundOpen ? "duoRen_chengSeAnNiu.png" : "duoRen_lanSeAnNiu.png");
        _soundIcon.Sprite = FirRacingViewBase.sign(_isSoundOpen ? "biSai_shengYinTuBiao.png" : "biSai_shengYinGuanBiTuBiao.png");
    }

    void onClickOperateMode() => ViewManager.Instance.getView(ViewConstant.ViewId.OPERATE_VIEW);
}
