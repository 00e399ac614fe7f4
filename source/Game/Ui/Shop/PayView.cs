using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>How to pay. It stays until the payment is answered elsewhere or the player goes.</summary>
[View(ViewConstant.ViewId.PAY_VIEW), OpensWith(EventDataKey.ORDER_ID, (int)ProductId.DIAMOND_6)]
public sealed class PayView : PopUpBaseView
{
    int _orderId;

    public override void init()
    {
        bindTarget("UI/Prefab/Pay/PayView");
        _viewObj.Need("Bg/Image/googleBt")!.Active = true;
        listen("Bg/Image/CloseBtn", close);
        listen("Bg/Image/googleBt", googleBt);
    }

    /// <summary>Whatever costs diamonds is paid with them here too.</summary>
    void googleBt()
    {
        _orderId = _bundleData!.GetInt(EventDataKey.ORDER_ID);
        if (!BusinessManager.Instance._payBiz.payWithDiamonds((ProductId)_orderId))
            CommonViewManager.Instance.showTip(CommonDao.ROLE_GOLD_TIP);
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.PAY_VIEW_CLOSE) close();
    }
}
