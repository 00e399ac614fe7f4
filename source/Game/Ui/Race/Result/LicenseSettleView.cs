/*
 * Shows how a licence test ended and sells the car that belongs to the licence. init prepares
 * everything from the licence entry and hides it; the events in onReceive then open the victory or
 * the failure side. Failure leads home by itself after a few seconds, victory waits for the button
 * or a key. Buying runs through _payBiz, and its success comes back as an event that swaps the
 * price for the owned mark and opens the award view.
 */
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>The result of a driving test: the new licence with what it opens and the car that comes with it, or the way back to try again.</summary>
[View(ViewConstant.ViewId.LICENSE_SETTEL, Stays = true)]
public sealed class LicenseSettleView : PopUpBaseView
{
    const int ShowcaseKind = 2;
    const float FailShownFor = 3;

    Node _victoryView = null!, _failView = null!, _UnFailView = null!, _carMount = null!;
    Text _roleUpTip = null!, _priceText = null!;
    CarExhibition? _carExhibitionView;
    LicenseData license = null!;
    bool _isCanClose;
    /// <summary>Says when the player takes the wheel; gone once that was said.</summary>
    TakeOverSign? takeOver;

    static BusinessManager rules => BusinessManager.Instance;
    static DaoManager tables => DaoManager.Instance;

    short carId => license._carId;
    ProductId product => rules._payBiz.getPIdByCarId(carId);

    public override void init()
    {
        // Has to come before layout: carId and product are both derived from this entry.
        license = tables._licenseDao._licenseMap[rules._raceBiz._licenseLevel];
        layout();
    }

    void layout()
    {
        bindTarget("UI/Prefab/MainScene/License/LicenseSettleView");
        (_victoryView, _failView, _UnFailView) = (_viewObj.Need("VictoryBg")!, _viewObj.Need("FailBg")!, _viewObj.Need("UnFailBg")!);
        listen("VictoryBg/SureBtn/Btn", toMainScene);
        (_roleUpTip, _carMount, _priceText) = (find<Text>("VictoryBg/RoleUpTip"), _victoryView.Need("CarPos/CarMount")!, find<Text>("VictoryBg/CarPos/Bg/PriceBg"));

        find<Image>("VictoryBg/CarPos/Bg/Bg/CarName").Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, tables._mountDao._playerls[carId]._carIcon + ".png");
        bool owned = rules._mountBiz.isOwnOneCar(carId);
        showOwned(owned);
        // An owned car passes an empty list, which hides the whole block of extras.
        showExtras(owned ? [] : rules._mountBiz.extrasOf(carId));
        listen("VictoryBg/CarPos/Bg", onBuyBtnClick);
        _carExhibitionView = new(_carMount, ShowcaseKind);
        // The showcase is given the licence's level here, whereas names, prices and ownership go
        // by carId.
        _carExhibitionView.changeCar(license._level);
        refreshPrice();
        takeOver = new(_viewObj.Need("TakeOver")!);
        hide();
    }

    /// <summary>Who owns the car already is not asked to pay for it.</summary>
    void showOwned(bool owned)
    {
        // Price and lead are the exact opposite of the owned mark, so one call sets all three
        // consistently.
        _victoryView.Need("CarPos/Bg/PriceBg")!.Active = _victoryView.Need("CarPos/Lead")!.Active = !owned;
        _victoryView.Need("CarPos/Bg/Owned")!.Active = owned;
    }

    /// <summary>Only one car brings anything along.</summary>
    void showExtras(Dictionary<UserConstant.PropType, int> given)
    {
        _victoryView.Need("CarPos/Bg/ExtraProp")!.Active = given.Count > 0;
        // A kind that isn't in the list counts as 0, so both numbers are written even when the
        // block is hidden.
        find<Text>("VictoryBg/CarPos/Bg/ExtraProp/GoldIcon/Num").text = Amount.Times(given.GetValueOrDefault(UserConstant.PropType.GOLD));
        find<Text>("VictoryBg/CarPos/Bg/ExtraProp/ModIcon/Num").text = Amount.Times(given.GetValueOrDefault(UserConstant.PropType.MOD));
    }

    // ---- What the test says -------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        // Done for each event before it is looked at, so the race music is off whichever one comes
        // first.
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_IN_BG);
        switch (e._eventType)
        {
            case ViewEventConstant.END_LICENSE_SHOW_VICTORY_INFOR:
                show();
                // First stage of a victory: only this panel is lit. END_LICENSE_VICTORY takes it
                // away again and opens the licence.
                _UnFailView.Active = true;
                break;
            case ViewEventConstant.END_LICENSE_VICTORY:
                _UnFailView.Active = false;
                AudioManager.Instance.play(AudioManager.SOUND_WIN_SETTLE);
                openBlur();
                break;
            case ViewEventConstant.END_LICENSE_FAIL:
                AudioManager.Instance.play(AudioManager.SOUND_FAIL_SETTLE);
                showFailView();
                break;
            case ViewEventConstant.END_LICENSE_CLOSE_GAIN_CAR: _carMount.Active = true; break;
            // A toggle, not a plain hide: a second event of this kind brings the car back.
            case ViewEventConstant.END_LICENSE_HIDE_CAR: _carMount.Active = !_carMount.Active; break;
            case ViewEventConstant.GARAGE_BUYCAR_SUCCESS: showBoughtCar(); break;
        }
    }

    /// <summary>The new licence and all that comes with it.</summary>
    public void showVictoryView() => openBlur();

    void openBlur()
    {
        // Reached by the event and by showVictoryView; only the event also plays the winning
        // sound.
        show();
        _victoryView.Active = true;
        refreshLicenseIcon();
        _roleUpTip.text = string.Format(tables._commonDao._commonDic[CommonDao.LICENSE_ROLE_LEVEL], license._unlockRoleLevel);
        // A goal already reached is none.
        _roleUpTip.Node.Active = rules._roleBiz.getMaxRoleLevel() < license._unlockRoleLevel;
        refreshPrice();
    }

    void refreshLicenseIcon()
    {
        byte level = license._level;
        // The first licence has no predecessor, so it shows a tip instead of an arrow. Level 3
        // shows the badge of 2, the arrow and the badge of 3; level 1 must not ask for the badge
        // of 0.
        bool isFirst = level == 1;
        _victoryView.Need("Victory/Tip")!.Active = isFirst;
        _victoryView.Need("Victory/Arrow")!.Active = _victoryView.Need("Victory/CurIcon")!.Active = !isFirst;
        if (!isFirst) find<Image>("VictoryBg/Victory/CurIcon").Sprite = badge((byte)(level - 1));
        find<Image>("VictoryBg/Victory/NextIcon").Sprite = badge(level);
    }

    static Sprite? badge(byte level)
        => TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LICENSE_UI_PATH, tables._licenseDao._licenseMap[level]._iconFrame);

    void showFailView()
    {
        show();
        _failView.Active = true;
        // failClose checks this flag, so without it the delayed call below would leave the player
        // on the failure screen.
        canCloseBtn();
        XTool.DelayCall(FailShownFor, failClose);
    }

    /// <summary>From now on the way home is open.</summary>
    public void canCloseBtn() => _isCanClose = true;

    void failClose()
    {
        // The delayed call can outlive the view, for instance when the scene has changed
        // meanwhile; it must not load the main scene then.
        if (_isCanClose && _viewObj.IsAlive()) toMainScene();
    }

    static void toMainScene() => SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);

    public override void onUpdate()
    {
        base.onUpdate();
        // Only a definite false drops the sign. Once it is null the comparison is no longer true
        // and nothing more happens.
        if (takeOver?.update() == false) takeOver = null;
        // The turning car and the key for the button count only while the victory side is visible.
        // The sign above is updated regardless.
        if (!_victoryView.ActiveInTree) return;
        _carExhibitionView?.update(Clock.Delta);
        if (ResultKeys.Press(find<Button>("VictoryBg/SureBtn/Btn"))) toMainScene();
    }

    // ---- The car that comes with it -----------------------------------------------------------------------------------

    void refreshPrice() => _priceText.text = Amount.Times(rules._payBiz.getDiamondOfCar(carId));

    void onBuyBtnClick()
    {
        // Ownership is asked at the moment of the press, since it may have changed after layout. A
        // successful payment shows nothing here; showBoughtCar follows with its event.
        if (rules._mountBiz.isOwnOneCar(carId)) tell(CommonDao.LICENSE_SETTLE_BUYED_CAR);
        else if (!rules._payBiz.payWithDiamonds(product)) tell(CommonDao.ROLE_GOLD_TIP);
    }

    static void tell(short text) => CommonViewManager.Instance.showTip(text);

    void showBoughtCar()
    {
        _victoryView.Need("CarPos/Bg/ExtraProp")!.Active = false;
        showOwned(true);
        var given = rules._mountBiz.extrasOf(carId);
        // The car joins its extras as one more prop, so the award view presents everything in a
        // single list.
        given[rules._payBiz.getPropTypeByCarId(carId)] = 1;
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, given), (EventDataKey.IS_MOD, false));
        // The model is hidden while the award view is open, and END_LICENSE_CLOSE_GAIN_CAR brings
        // it back. If that view did not open, the car stays visible.
        _carMount.Active = !ViewManager.Instance.hasView(ViewConstant.ViewId.GAIN_PROP_AWARD);
    }
}
