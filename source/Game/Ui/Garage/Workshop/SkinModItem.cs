/*
 * Draws a paint card with two colour halves and a price that may be reduced, and pays for it in
 * mod points. Unlike wheels, a paint that buyMod accepts is handled as bought at once, in the same
 * call.
 */
using System.Numerics;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>A paint: its two colours and its price in mod points.</summary>
public sealed class SkinModItem : PaidPartItem<SkinModModel, SkinModItem>
{
    readonly Image left, right;
    readonly Node _discount;

    public SkinModItem(SkinModModel owner, ScrollViewBase<SkinModModel, ModData, SkinModItem> list)
        : base(owner, list, "UI/Prefab/MainScene/Garage/SkinItem")
    {
        var root = obj!.Node;
        (left, right, _discount) = (root.Need("Colors/Left")!.Get<Image>()!, root.Need("Colors/Right")!.Get<Image>()!, root.Need("discount")!);
    }

    protected override void showPicture()
    {
        (left.Color, right.Color) = (ink(0), ink(3));

        Vector4 ink(int first)
        {
            // Holds two colours one after the other, three numbers each: 0 to 2 for the left half,
            // 3 to 5 for the right. Dividing by 255 brings them to the range 0 to 1.
            var parts = currentInfor._colorTwo;
            return new(parts[first] / 255, parts[first + 1] / 255, parts[first + 2] / 255, 1);
        }
    }

    protected override void showPrice()
    {
        int price = rules._modBiz.priceOf(type, id);
        // With a list price of 100, a price of 80 shows the sign and 100 hides it.
        _discount.Active = price < currentInfor._price;
        _price.text = Amount.Times(price);
    }

    public override void setUseState()
    {
        base.setUseState();
        // A fitted paint never passes through showPrice, so the sign is put out here.
        _discount.Active = false;
    }

    protected override bool pay()
    {
        // On false the base class opens the store.
        if (!rules._modBiz.buyMod(type, id, BuyType.MOD)) return false;
        buyModCallBack();
        return true;
    }
}
