/*
 * Prices the chosen car and takes it from offer to ownership. layOutPrice reads the car's price
 * row and sets out either the paying buttons or the get button; the click handlers check the rules
 * and send a request. The view turns to the new car when the answer comes: buyCarFunction or
 * carPaid asks isNewHere, then welcome makes it the working car and asks to drive it.
 * useCarCallBack ends that second round trip. Throughout, _selectCar is the car on offer and
 * _currentCar the owned one.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Buying, getting and choosing cars.</summary>
public sealed partial class GarageView
{
    const float TipTime = 3, Left = -143, Upper = -31, Lower = -123;
    const string Get = "获得(get)", Take = "领取", ChipPrice = "1,000";
    const short CarWithExtras = 7, CarForChips = 8;

    Node _buyNode = null!, _orObj = null!, _chipObj = null!, _carBuySendReward = null!;
    Button _buyBtn = null!, _buyRMBBtn = null!, _carGetBtn = null!;
    Text _goldText = null!, _RMBText = null!, _getCarText = null!, _chipCount = null!;
    BuyType _buyType;

    static Wallet wallet => EntityManager.Instance._userEntity._propMap;
    static CarMessageHandler requests => NetworkManager.Instance._tcp!._carHandler;

    /// <summary>
    /// Fills the fields declared with null!, so it has to run before anything here lays out a
    /// price. The strings are paths of nodes in the view's prefab: renaming a node there breaks the
    /// lookup here.
    /// </summary>
    void findBuyArea()
    {
        (_buyNode, _orObj) = (_viewObj.Need("BuyNode")!, _viewObj.Need("BuyNode/Text")!);
        (_buyBtn, _goldText) = (find<Button>("BuyNode/BuyBtn"), find<Text>("BuyNode/BuyBtn/Text"));
        (_buyRMBBtn, _RMBText) = (find<Button>("BuyNode/RMBBuyBtn"), find<Text>("BuyNode/RMBBuyBtn/Text"));
        _carBuySendReward = _viewObj.Need("BuyNode/RMBBuyBtn/Image")!;
        (_carGetBtn, _getCarText) = (find<Button>("BuyNode/CarGetBtn"), find<Text>("BuyNode/CarGetBtn/Text"));
        (_chipObj, _chipCount) = (_viewObj.Need("BuyNode/CarGetBtn/chip")!, find<Text>("BuyNode/CarGetBtn/chip/chipCount"));
        UIHelper.addListener(_buyBtn, buyBtnOnClick);
        UIHelper.addListener(_buyRMBBtn, buyRMBBtnOnClick);
        UIHelper.addListener(_carGetBtn, carGetBtnOnClick);
    }

    // ---- What it costs

    void layOutPrice()
    {
        var price = rules._mountBiz.getCarBuyType(_selectCar._carID);
        var type = (BuyType)price[0];
        // An unknown kind leaves the whole area as the last car had it. The range test leans on
        // chip being the last value of the enum.
        if (type is BuyType.unKonw or > BuyType.chip) return;
        // The kind alone decides which buttons appear. For BuyType.all both paying buttons and the
        // text between them show; for rank neither does, and the get button takes their place.
        bool forGold = type is BuyType.gold or BuyType.all, forDiamonds = type is BuyType.rmb or BuyType.all or BuyType.chip;
        (_buyBtn.Node.Active, _buyRMBBtn.Node.Active, _orObj.Active) = (forGold, forDiamonds, type == BuyType.all);
        _carGetBtn.Node.Active = !forGold && !forDiamonds;
        _chipObj.Active = false;
        // The pattern binds before the &&, so this reads as (rmb or chip) and car 7. Any other car
        // hides the extras.
        _carBuySendReward.Active = type is BuyType.rmb or BuyType.chip && _selectCar._carID == CarWithExtras;
        if (_carBuySendReward.Active) showExtras();
        // Gold moves up to -31 only when the diamond button needs the lower place at -123; alone
        // it takes the lower place itself.
        if (forGold) showPrice(_buyBtn, _goldText, Amount.Of(price[1]), type == BuyType.all ? Upper : Lower);
        // For a chip car price[2] is the number of chips, as refreshChips reads it, so the diamond
        // button shows a fixed label instead.
        if (forDiamonds) showPrice(_buyRMBBtn, _RMBText, type == BuyType.chip ? ChipPrice : Amount.Of(price[2]), Lower);
        // _buyType is read only by carGetBtnOnClick, so it is left alone while that button is
        // hidden.
        if (!_carGetBtn.Node.Active) return;
        _buyType = type;
        _getCarText.text = Get;
    }

    static void showPrice(Button button, Text label, string price, float height)
    {
        button.Interactable = true;
        button.Rect.Offset = new(Left, height);
        label.text = price;
    }

    /// <summary>The dearest car brings something along.</summary>
    void showExtras()
    {
        var extras = goodsOf(rules._payBiz.getPIdByCarId(CarWithExtras));
        find<Text>("BuyNode/RMBBuyBtn/Image/icon1/Text").text = Amount.Times(extras.GetValueOrDefault(PropType.GOLD));
        find<Text>("BuyNode/RMBBuyBtn/Image/icon2/Text").text = Amount.Times(extras.GetValueOrDefault(PropType.MOD));
    }

    /// <summary>
    /// The product needs a row in the pay table. Find gives null for a missing one, and the !
    /// checks nothing at run time.
    /// </summary>
    static Dictionary<PropType, int> goodsOf(ProductId product)
        => rules._userBiz.getPropMap(DaoManager.Instance._payDao._payInfoList.Find(row => row._id == product)!._propInfo);

    // ---- Buying

    public void buyBtnOnClick() => buy(BuyType.gold, PayConstant.BuyType.GOLD);
    public void buyRMBBtnOnClick() => buy(BuyType.rmb, PayConstant.BuyType.DIAMOND);

    /// <summary>
    /// The two enums serve different ends: currency goes into the check and the request, while page
    /// only picks the store page to open when the check fails.
    /// </summary>
    void buy(BuyType page, PayConstant.BuyType currency)
    {
        if (rules._mountBiz.buyCar(_selectCar._carID, currency)) requests.sendCarBuyReq(currency, _selectCar._carID);
        else openStore(page == BuyType.gold ? StoreView.StorePage : StoreView.RechargePage, DaoManager.Instance._commonDao._commonDic[CommonDao.ROLE_GOLD_TIP]);
    }

    /// <summary>The player has too little.</summary>
    internal static void openStore(int page, string why)
    {
        StoreView.open(page);
        CommonViewManager.Instance.showTip(why);
    }

    public void carGetBtnOnClick()
    {
        switch (_buyType)
        {
            case BuyType.rank: tip(CommonDao.GARAGE_BUY_RANK); break;
            case BuyType.singin: tip(CommonDao.GARAGE_BUY_SINGIN); break;
            case BuyType.rankRudiments: tip(CommonDao.RANK_RUDIMMNTS); break;
            case BuyType.chip when wallet[PropType.CLIP] == rules._mountBiz.getCarBuyType(_selectCar._carID)[2]:
                requests.sendCarBuyReq(PayConstant.BuyType.CARCHIP, _selectCar._carID);
                break;
            case BuyType.chip: tip(CommonDao.GARAGE_CAR_BUY_CHIP); break;
        }
    }

    static void tip(short id) => CommonViewManager.Instance.createTipViewAutoHide(DaoManager.Instance._commonDao._commonDic[id], false, TipTime);

    void refreshChips()
    {
        // Only car 8 has a chip count. Holding 30 of 50 writes "30/50" and keeps the label; from
        // 50 on the label changes to Take, until layOutPrice sets it back.
        if (_selectCar._carID != CarForChips) return;
        int need = rules._mountBiz.getCarBuyType(CarForChips)[2], held = wallet[PropType.CLIP];
        _chipCount.text = $"{held}/{need}";
        if (held >= need) _getCarText.text = Take;
    }

    /// <summary>The car is the player's; it is driven from now on.</summary>
    public void buyCarFunction()
    {
        // Asking isNewHere also marks the cards and refreshes the bar, so that happens even when
        // this returns early.
        if (!isNewHere) return;
        // What its price tag promises comes with it, whichever way it is paid.
        if (_selectCar._carID == CarWithExtras) rules._userBiz.gainPropAndSave(goodsOf(ProductId.CAR_BJD));
        welcome();
    }

    /// <summary>The same for a car that was paid in the store, which has given all that comes with it.</summary>
    void carPaid()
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
            // Either sign of an open offer will do, but the car must be owned by now. welcome
            // clears both signs, so a second answer for the same car gives false and nothing is
            // awarded twice.
            return (_buyNode.Active || _isBuy) && rules._mountBiz.isOwnOneCar(_selectCar._carID);
        }
    }

    void welcome()
    {
        short id = _selectCar._carID;
        _currentCar = _selectCar.cloneSelf();
        // The saved parts replace those of the copied car, so the figures reckoned next are those
        // of the car as it is owned.
        workOn(id, garage._carOwnDic[id]);
        rules._mountBiz.getCarPerformanceByMod(_currentCar);
        _buyNode.Active = _isBuy = false;
        _modBtn.Interactable = _debugBtn.Interactable = true;
        // _currentCar must be the new car by now, since this compares it with the car in use and
        // sends its id.
        useBtnOnClick();
        _useBtn.Node.Active = _returnType == ReturnType.main;
        var award = id == CarWithExtras ? goodsOf(ProductId.CAR_BJD) : [];
        // The car itself joins the award as one item, beside any extras.
        award[rules._payBiz.getPropTypeByCarId(id)] = 1;
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, award), (EventDataKey.IS_MOD, false));
        LobbyBar.Refresh();
        _carInfoModel.setInfo(_currentCar);
    }

    // ---- Choosing

    public void useBtnOnClick()
    {
        // Despite its name, compareCarInfo is used here and in leave as "these two differ": the
        // car in use is not asked for again.
        if (rules._mountBiz.compareCarInfo(garage.getLastCar(), _currentCar)) requests.sendCarChooseReq(_currentCar._carID);
    }

    public void useCarCallBack()
    {
        setUseButton(isInUse: true);
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        // A copy, so that later work on _currentCar does not reach the car in use. It is set
        // before refreshCarInUse, which rates and saves the car in use.
        garage._lastUseCar = _currentCar.cloneSelf();
        refreshCarInUse();
    }

    public void setUseState() => setUseButton(isLastCar());

    void setUseButton(bool isInUse)
    {
        _useBtn.Interactable = !isInUse;
        (_useBtnText.Size, _useBtnText.text) = (UseTextSize, isInUse ? InUse : Use);
    }
}
