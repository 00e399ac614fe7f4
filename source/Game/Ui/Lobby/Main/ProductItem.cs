using System.Numerics;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>One card of the lobby's offers: a car is drawn for diamonds. Some also tell that a card's daily gift waits in the shop.</summary>
public sealed class ProductItem : IRowCard
{
    const float HalfRound = 0.5f;
    const float ShakeTime = 0.3f, ShakeWidth = 5;
    static readonly Vector4 tooMuch = Colors.Parse("#FF9A90");
    static readonly Vector4[] colors = [Colors.Parse("#14A8E8"), Colors.Parse("#F0447A"), Colors.Parse("#2BB673"), Colors.Parse("#F08A24")];

    readonly ProductScrollView _view;
    readonly Button _btn, gift;
    readonly Image _money;
    readonly Text _moneyNum;
    readonly Image _receiveIcon;
    readonly Vector3 priceAt;

    public Node _viewObj { get; }
    public int _idx { get; }
    /// <summary>Where on the carousel's way it is.</summary>
    public float v { get; private set; }

    static PayBiz shop => BusinessManager.Instance._payBiz;

    public ProductItem(ProductScrollView view, int index, Node parent)
    {
        (_view, _idx) = (view, index);
        _viewObj = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Main/ProductItem")!;
        UIHelper.setParent(_viewObj, parent);
        _btn = _viewObj.Need("ItemIcon")!.Get<Button>()!;
        _money = _viewObj.Need("MoneyBg")!.Get<Image>()!;
        priceAt = _money.Node.LocalPosition;
        _moneyNum = _money.Node.Need("Num")!.Get<Text>()!;
        _receiveIcon = _viewObj.Need("ReceiveIcon")!.Get<Image>()!;
        _receiveIcon.Node.Active = false;
        gift = _receiveIcon.Node.Get<Button>()!;
        UIHelper.addListener(gift, openShop);
        refreshCarRollView();
        bindEvent();
    }

    void refreshCarRollView()
    {
        showCar();
        _money.Node.Active = true;
        _moneyNum.text = Amount.Times(shop.getDimonNum(ProductId.CAR_ROLL));
        UIHelper.addListener(_btn, buyRandomCar);
    }

    /// <summary>All cars that may be drawn together, then each one that the player can still win: no card passes by twice in a row.</summary>
    void showCar()
    {
        var cars = shop.lotteryCars();
        int place = _idx % (cars.Count + 1);
        var (card, picture) = (_btn.Node.Get<Image>()!, _btn.Node.Need("Car")!);
        card.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_MAIN_UI_MAIN_VIEW, place == 0 ? "zhuJie_zuHeKa.png" : "offer-car.png");
        card.Color = place == 0 ? Vector4.One : colors[place % colors.Length];
        picture.Active = place > 0;
        if (place > 0) picture.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, DaoManager.Instance._mountDao._playerls[cars[place - 1]]._productIcon + ".png");
    }

    void bindEvent()
    {
        UIHelper.bindEvent(_viewObj, (int)TouchKind.BeginDrag, _view.OnBeginDrag);
        UIHelper.bindEvent(_viewObj, (int)TouchKind.Drag, _view.OnDrag);
        UIHelper.bindEvent(_viewObj, (int)TouchKind.EndDrag, _view.OnEndDrag);
    }

    /// <summary>Framed by arrow keys.</summary>
    public bool IsChosen => Focus.Current == _btn || Focus.Current == gift;

    public void drag(float by)
    {
        // It comes round again: its car may have been won meanwhile.
        if (MathF.Abs(by) > HalfRound) showCar();
        v += by;
        _viewObj.LocalPosition = _viewObj.LocalPosition with { X = ProductScrollView.GetPosition(v) };
    }

    /// <summary>Of three cards one tells of the week card, one of the month card and one of nothing.</summary>
    public void isShowReceiveIcon()
    {
        const int ofWeek = 0, ofMonth = 1, kinds = 3;
        if (_idx % kinds == ofWeek) _receiveIcon.Node.Active = shop.isCanReceiveWCToday();
        else if (_idx % kinds == ofMonth) _receiveIcon.Node.Active = shop.isCanReceiveMCToday();
    }

    /// <summary>There the gift is taken.</summary>
    void openShop()
    {
        if (_view._isResponse) StoreView.open(StoreView.StorePage);
    }

    /// <summary>The card looks like a picture, not like a till: whoever only wonders what it is must not pay.</summary>
    void buyRandomCar()
    {
        if (!_view._isResponse) return;
        int price = shop.getDimonNum(ProductId.CAR_ROLL);
        if (!shop.isCanLotteryCar()) CommonViewManager.Instance.showTip(CommonDao.CAR_LOTTERY_FULL);
        else if (EntityManager.Instance._userEntity._propMap[UserConstant.PropType.DIAMOND] < price) refuse();
        else
        {
            CommonViewManager.Instance.showPopBoxView($"花 {price} 钻石，\n抽一台你还没有的车？", static () => shop.payWithDiamonds(ProductId.CAR_ROLL));
            CommonViewManager.Instance._popBoxView!.setButtonTexts("抽一台", "先不抽");
        }
    }

    /// <summary>The price itself says that it is too high.</summary>
    void refuse()
    {
        _money.StopRoutines();
        _moneyNum.Color = tooMuch;
        Tween.Run(_money, ShakeTime, Ease.Linear, t => _money.Node.LocalPosition = priceAt + new Vector3(ShakeWidth * MathF.Sin(t * MathF.Tau * 2), 0, 0), () => _moneyNum.Color = Vector4.One);
    }
}
