namespace Overdrift.Game;

/// <summary>Buying, getting and choosing cars.</summary>
public sealed partial class GarageView
{
    static CarMessageHandler requests => NetworkManager.Instance._tcp!._carHandler;

    // ---- Buying

    public void buyBtnOnClick() => _offer.Buy(PayConstant.BuyType.GOLD);
    public void buyRMBBtnOnClick() => _offer.Buy(PayConstant.BuyType.DIAMOND);
    public void carGetBtnOnClick() => _offer.Ask();

    /// <summary>The player has too little.</summary>
    internal static void openStore(int page, string why)
    {
        StoreView.open(page);
        CommonViewManager.Instance.showTip(why);
    }

    /// <summary>The car is the player's; it is driven from now on.</summary>
    public void buyCarFunction()
    {
        if (isNewHere) welcome();
    }

    /// <summary>The car on show was for sale a moment ago. The answer may also come when another one is looked at: then only its card tells.</summary>
    bool isNewHere
    {
        get
        {
            foreach (short owned in garage._carOwnDic.Keys) _carItemList.setBuyCar(owned);
            LobbyBar.Refresh();
            return _offer.IsOpen && rules._mountBiz.isOwnOneCar(_selectCar._carID);
        }
    }

    /// <summary>A gift may have brought the car that is looked at.</summary>
    internal void carGiven()
    {
        if (isNewHere) takeOver();
    }

    /// <summary>The car on show can be worked on from now on.</summary>
    void takeOver()
    {
        short id = _selectCar._carID;
        _currentCar = _selectCar.cloneSelf();
        workOn(id, garage._carOwnDic[id]);
        showFigures(_currentCar);
        _offer.End();
        _modBtn.Interactable = _debugBtn.Interactable = true;
        setUseState();
        _useBtn.Node.Active = _returnType == ReturnType.main;
    }

    void welcome()
    {
        short id = _selectCar._carID;
        takeOver();
        useBtnOnClick();
        var award = rules._mountBiz.extrasOf(id);
        award[rules._payBiz.getPropTypeByCarId(id)] = 1;
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, award), (EventDataKey.IS_MOD, false));
        LobbyBar.Refresh();
    }

    internal static void partBought()
    {
        AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
        LobbyBar.Refresh();
    }

    // ---- Choosing

    public void useBtnOnClick()
    {
        if (rules._mountBiz.compareCarInfo(garage.getLastCar(), _currentCar)) requests.sendCarChooseReq(_currentCar._carID);
    }

    public void useCarCallBack()
    {
        setUseState();
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
    }

    public void setUseState() => setUseButton(isLastCar());

    void setUseButton(bool isInUse)
    {
        _useBtn.Interactable = !isInUse;
        (_useBtnText.Size, _useBtnText.text) = (UseTextSize, isInUse ? InUse : Use);
    }
}
