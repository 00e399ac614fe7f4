using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Cards that open a room for friends, for real money.</summary>
[View(ViewConstant.ViewId.RECHARGE_VIEW)]
public sealed class RechargeView : PopUpBaseView
{
    const int Recharges = 3;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/RechargeView/RechargeView");
        listen("CloseBtn", close);
        MoneyGoods.layOut(_viewObj, Recharges, rechargeData);
    }

    /// <summary>What is sold at a place; nothing beyond the last one.</summary>
    public static ProductId rechargeData(int index) => index is >= 0 and < Recharges ? ProductId.ROOM_CARD_1 + index : ProductId.UNKNWON;
}
