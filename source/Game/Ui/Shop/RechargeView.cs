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
        MoneyGoods.layOut(_viewObj, PayConstant.ProductId.ROOM_CARD_1, Recharges);
    }
}
