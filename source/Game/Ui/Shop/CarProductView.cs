/*
 * Offers one car for diamonds, with its picture, name and price, and for one product also the
 * extras that come along. layout() reads the product from the bundle and keeps the car's ID.
 * buyCar() only asks for the payment; the view closes and shows the award when the garage event
 * reports success.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>After a lost race: a faster car, for diamonds.</summary>
[View(ViewConstant.ViewId.PRODUCT_CAR), OpensWith(EventDataKey.PRODUCT_ID, (int)ProductId.CAR_BJD)]
public sealed class CarProductView : PopUpBaseView
{
    const string Free = "领取";
    /// <summary>How much higher the words stand when nothing comes with the car.</summary>
    const float Higher = 38;

    ProductId _productId;
    short _carId;

    static BusinessManager rules => BusinessManager.Instance;
    static DaoManager tables => DaoManager.Instance;

    public override void init()
    {
        bindTarget("UI/Prefab/Pay/CarProductView");
        layout();
    }

    void layout()
    {
        _productId = (ProductId)_bundleData!.GetInt(EventDataKey.PRODUCT_ID);
        _carId = rules._payBiz.getCarOrRoleId(_productId);
        find<Image>("Bg/CarImg").Sprite = Sprites.Find(rules._modBiz.getCarProductIcon(_carId));
        var name = find<Image>("Bg/CarImg/Name");
        name.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_PAY, tables._mountDao._playerls[_carId]._carIcon + ".png");
        // Keeps the height and fits the width to the picture's proportions: at height 40, a 200 by
        // 50 picture becomes 160 wide.
        name.Rect.Width = name.Rect.Height * name.Sprite!.Width / name.Sprite.Height;
        find<Text>("Bg/PayInfo/BuyBtn/Button/Text").text = rules._payBiz.isCanGangUp(_productId) ? Free : Amount.Times(rules._payBiz.getDiamondOfCar(_carId));
        listen("Bg/CloseBtn", closeView);
        listen("Bg/PayInfo/BuyBtn/Button", buyCar);

        // Read once into a local, since the property asks the pay rules anew at each use.
        var extras = this.extras;
        _viewObj.Need("Bg/PayInfo/Awards")!.Active = extras != null;
        _viewObj.Need("Bg/More")!.Active = extras == null;
        // Added to the present position, so running layout() twice on one view would lift the
        // words twice.
        if (extras == null) _viewObj.Need("Bg/Sell")!.LocalPosition += new System.Numerics.Vector3(0, Higher, 0);
        else
        {
            find<Text>("Bg/PayInfo/Awards/Award1/Prize").text = Amount.Times(extras[PropType.GOLD]);
            find<Text>("Bg/PayInfo/Awards/Award2/Prize").text = Amount.Times(extras[PropType.MOD]);
        }
    }

    /// <summary>One car brings gold and mod points along.</summary>
    Dictionary<PropType, int>? extras => _productId == ProductId.CAR_BJD ? rules._payBiz.getProps(_productId) : null;

    void buyCar()
    {
        // Success shows nothing here; the view waits for onReceive().
        if (!rules._payBiz.payWithDiamonds(_productId)) CommonViewManager.Instance.showTip(CommonDao.ROLE_GOLD_TIP);
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType != ViewEventConstant.GARAGE_BUYCAR_SUCCESS) return;
        close();
        // The event's own data is not read: the award is one of the car kept by layout(), joined
        // with the extras or with an empty map.
        PayBiz.showAward(rules._userBiz.combinePropMap(new() { [rules._payBiz.getPropTypeByCarId(_carId)] = 1 }, extras ?? []));
    }

    void closeView() => close();
}
