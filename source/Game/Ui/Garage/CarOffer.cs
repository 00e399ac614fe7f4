/*
 * Shows how the garage's selected car can be obtained and starts the purchase. LayOut reads the
 * car's price row, picks which of the three buttons appear and fills in their labels. Buy serves
 * the gold and diamond prices, while Ask serves the remaining button by the kind LayOut last
 * stored for it. Both let the mount rules decide first and then send a request, open the store or
 * show a tip. The offer is shown, put away or ended, and two flags hold that state.
 */
using static Overdrift.Tables.UserConstant;
using BuyType = Overdrift.Game.GarageView.BuyType;

namespace Overdrift.Game;

/// <summary>How a car that isn't the player's can be had: what it costs, the buttons that pay it, and what comes with it.</summary>
public sealed class CarOffer
{
    const float TipTime = 3, Left = -143, Upper = -31, Lower = -123;
    const string Get = "获得(get)", Take = "领取";

    readonly GarageView _garageView;
    readonly Node _buyNode, _orObj, _chipObj, _carBuySendReward;
    readonly Text _goldText, _RMBText, _getCarText, _chipCount;
    /// <summary>
    /// Set by LayOut only for cars that money does not buy, so it keeps its older value while a
    /// gold or diamond price is shown.
    /// </summary>
    BuyType _buyType;

    public Button _buyBtn { get; }
    public Button _buyRMBBtn { get; }
    public Button _carGetBtn { get; }

    static BusinessManager rules => BusinessManager.Instance;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;
    static CarMessageHandler requests => NetworkManager.Instance._tcp!._carHandler;

    /// <summary>
    /// Read from the garage at each use, so after another car is selected LayOut must run again, or
    /// the labels show one car while Buy and Ask act on another.
    /// </summary>
    short car => _garageView._selectCar._carID;

    public CarOffer(GarageView view, Node area)
    {
        (_garageView, _buyNode, _orObj) = (view, area, area.Need("Text")!);
        (_buyBtn, _goldText) = (find<Button>("BuyBtn"), find<Text>("BuyBtn/Text"));
        (_buyRMBBtn, _RMBText, _carBuySendReward) = (find<Button>("RMBBuyBtn"), find<Text>("RMBBuyBtn/Text"), area.Need("RMBBuyBtn/Image")!);
        (_carGetBtn, _getCarText) = (find<Button>("CarGetBtn"), find<Text>("CarGetBtn/Text"));
        (_chipObj, _chipCount) = (area.Need("CarGetBtn/chip")!, find<Text>("CarGetBtn/chip/chipCount"));
    }

    T find<T>(string path) where T : Component => _buyNode.Need(path)!.Get<T>()!;

    // ---- On the screen, or put away

    public bool IsShown { get => _buyNode.Active; set => _buyNode.Active = value; }

    /// <summary>From near by it is hidden; it comes back with the row of cars.</summary>
    public bool IsPutAway { get; private set; }

    public bool IsOpen => IsShown || IsPutAway;

    public void PutAway()
    {
        if (IsShown) (IsShown, IsPutAway) = (false, true);
    }

    /// <summary>
    /// The right side is read before either flag changes: put away (false, true) becomes (true,
    /// false). An offer that was not put away ends up hidden.
    /// </summary>
    public void BringBack() => (IsShown, IsPutAway) = (IsPutAway, false);

    public void End() => IsShown = IsPutAway = false;

    // ---- What it costs

    public void LayOut()
    {
        // Entry 0 is the kind of purchase, entry 1 the gold price, and entry 2 the diamond price
        // or, for a chip car, the chips needed.
        var price = rules._mountBiz.getCarBuyType(car);
        var type = (BuyType)price[0];
        // A kind outside the known range leaves the buttons as the previous car set them.
        if (type is BuyType.unKonw or > BuyType.chip) return;
        bool forGold = type is BuyType.gold or BuyType.all, forDiamonds = type is BuyType.rmb or BuyType.all;
        (_buyBtn.Node.Active, _buyRMBBtn.Node.Active, _orObj.Active) = (forGold, forDiamonds, type == BuyType.all);
        _carGetBtn.Node.Active = !forGold && !forDiamonds;
        _chipObj.Active = type == BuyType.chip;
        _carBuySendReward.Active = type == BuyType.rmb && rules._mountBiz.extrasOf(car).Count > 0;
        if (_carBuySendReward.Active) showExtras();
        // With both prices, gold sits at -31 above diamonds at -123; gold alone takes the lower
        // place.
        if (forGold) showPrice(_buyBtn, _goldText, Amount.Of(price[1]), type == BuyType.all ? Upper : Lower);
        if (forDiamonds) showPrice(_buyRMBBtn, _RMBText, Amount.Of(price[2]), Lower);
        if (!_carGetBtn.Node.Active) return;
        _buyType = type;
        _getCarText.text = Get;
        RefreshChips();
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
        var extras = rules._mountBiz.extrasOf(car);
        find<Text>("RMBBuyBtn/Image/icon1/Text").text = Amount.Times(extras.GetValueOrDefault(PropType.GOLD));
        find<Text>("RMBBuyBtn/Image/icon2/Text").text = Amount.Times(extras.GetValueOrDefault(PropType.MOD));
    }

    // ---- Buying

    public void Buy(PayConstant.BuyType currency)
    {
        if (rules._mountBiz.buyCar(car, currency)) requests.sendCarBuyReq(currency, car);
        else GarageView.openStore(currency == PayConstant.BuyType.GOLD ? StoreView.StorePage : StoreView.RechargePage, DaoManager.Instance._commonDao._commonDic[CommonDao.ROLE_GOLD_TIP]);
    }

    /// <summary>Takes a car for its chips, or tells how a car is had that no money buys.</summary>
    public void Ask()
    {
        switch (_buyType)
        {
            case BuyType.rank: tip(CommonDao.GARAGE_BUY_RANK); break;
            case BuyType.singin: tip(CommonDao.GARAGE_BUY_SINGIN); break;
            case BuyType.rankRudiments: tip(CommonDao.RANK_RUDIMMNTS); break;
            // The guard asks the rules only for chip cars; when they refuse, control falls to the
            // plain chip case and its tip.
            case BuyType.chip when rules._mountBiz.buyCarForChips(car):
                requests.sendCarBuyReq(PayConstant.BuyType.CARCHIP, car);
                break;
            case BuyType.chip: tip(CommonDao.GARAGE_CAR_BUY_CHIP); break;
        }
    }

    static void tip(short id) => CommonViewManager.Instance.createTipViewAutoHide(DaoManager.Instance._commonDao._commonDic[id], false, TipTime);

    /// <summary>How many chips the player has of those that the car costs.</summary>
    public void RefreshChips()
    {
        // Entry 2 counts chips only for chip cars, so LayOut must set this object's state before
        // calling here.
        if (!_chipObj.Active) return;
        int need = rules._mountBiz.getCarBuyType(car)[2], held = wallet[PropType.CLIP];
        _chipCount.text = $"{held}/{need}";
        // Holding 12 of 30 gives "12/30" and the Get label; from 30 on it reads Take. Only the
        // label changes here, and Ask checks again.
        _getCarText.text = held >= need ? Take : Get;
    }
}
