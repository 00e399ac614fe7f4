using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>A set of wheels: for a wheel ticket while the player has any, else for mod points.</summary>
public sealed class WheelModItem : PaidPartItem<WheelModModel, WheelModItem>
{
    const int PriceSize = 25;

    readonly Image _wheelIcon, _icon;

    public WheelModItem(WheelModModel owner, ScrollViewBase<WheelModModel, ModData, WheelModItem> list)
        : base(owner, list, "UI/Prefab/MainScene/Garage/WheelItem", "ValueBg/icon/value")
        => (_wheelIcon, _icon) = (obj!.Node.Need("Wheel")!.Get<Image>()!, obj.Node.Need("ValueBg/icon")!.Get<Image>()!);

    static bool hasScroll => EntityManager.Instance._userEntity._propMap[PropType.WHEEL_SCROLL] > 0;

    protected override void showPicture()
        => _wheelIcon.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, currentInfor._iconName + ".png");

    protected override void showPrice()
    {
        _icon.Sprite = rules._userBiz.getSprite(hasScroll ? PropType.WHEEL_SCROLL : (PropType)currentInfor._priceType);
        _price.text = hasScroll ? "x1" : $"x{currentInfor._price}";
        _icon.Node.LocalPosition = new(-UIHelper.getTextWidth($"{currentInfor._price}", PriceSize) / 2, 0, 0);
    }

    protected override void showGain()
    {
        currentView._modModView.updatePRAdd();
        currentView._modModView.updateAddValue();
    }

    protected override bool pay()
    {
        var currency = hasScroll ? BuyType.WHEEL_SCROLL : BuyType.MOD;
        if (!rules._modBiz.buyMod(type, id, currency)) return false;
        requests.sendModBuyReq(currency, type, id);
        return true;
    }
}
