/*
 * Draws a wheel card and buys it with a ticket if the player has one, otherwise with mod points.
 * Buying sends a request and stops there, so the card doesn't count the wheels as owned on its
 * own.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>A set of wheels: for a wheel ticket while the player has any, else for mod points.</summary>
public sealed class WheelModItem : PaidPartItem<WheelModModel, WheelModItem>
{
    readonly Image _wheelIcon;

    public WheelModItem(WheelModModel owner, ScrollViewBase<WheelModModel, ModData, WheelModItem> list)
        : base(owner, list, "UI/Prefab/MainScene/Garage/WheelItem")
        => _wheelIcon = obj!.Node.Need("Wheel")!.Get<Image>()!;

    /// <summary>
    /// Counted anew at each use, so the price shown follows the tickets left.
    /// </summary>
    static bool hasScroll => EntityManager.Instance._userEntity._propMap[PropType.WHEEL_SCROLL] > 0;

    protected override void showPicture()
        => _wheelIcon.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, currentInfor._iconName + ".png");

    protected override void showPrice()
    {
        // Icon and amount must follow the same test: one ticket, or the row's own currency and
        // price.
        _price.Icon = rules._userBiz.getSprite(hasScroll ? PropType.WHEEL_SCROLL : (PropType)currentInfor._priceType)!.Drawing;
        _price.text = Amount.Times(hasScroll ? 1 : currentInfor._price);
    }

    protected override void showGain() => currentView._modModView.showGain();

    protected override bool pay()
    {
        // Settled once, before buyMod runs, so that the check and the request name the same
        // currency.
        var currency = hasScroll ? BuyType.WHEEL_SCROLL : BuyType.MOD;
        if (!rules._modBiz.buyMod(type, id, currency)) return false;
        // Notes which car the wheels are meant for, under kind and id, before the request goes
        // out.
        requests.Buying[(type, id)] = garage._selectCar._carID;
        requests.sendModBuyReq(currency, type, id);
        return true;
    }
}
