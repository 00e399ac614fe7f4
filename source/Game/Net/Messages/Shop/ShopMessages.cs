/*
 * Carries the shop's requests and acts on its answers. A bought product runs
 * BuyPropResponse.update(), then PurchaseResponse's check that the payment is still open, then
 * VerdictResponse's choice between accepted() and refused(). BuyCardResponse goes without that
 * check, and ReceiveCardResponse judges its body itself.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

public sealed class BuyPropRequest() : RequestMessage<BuyPropReqMsg>(MsgCode.C2S_MSG_BUY_PROP_REQ, NetTipType.Common);
public sealed class ReceiveCardRequest() : RequestMessage<ReceiveCardReqMsg>(MsgCode.C2S_MSG_RECEIVE_CARD_REQ, NetTipType.Common);

public sealed class BuyPropResponse() : PurchaseResponse<BuyPropRespMsg>(MsgCode.S2C_MSG_BUY_PROP_RESP, "未购买成功")
{
    internal override string Thing => PayBiz.PaymentOf((ProductId)_msg.productId);

    public override bool update()
    {
        // Comes before the base call, which does nothing when the payment is no longer open; the
        // wait view has to close even then.
        CommonViewManager.Instance.showWaitViewDelay(false, "");
        return base.update();
    }

    protected override void accepted()
    {
        OpenPayments.Instance.Settle(Thing);
        BusinessManager.Instance._payBiz.paySuccess((ProductId)_msg.productId);
    }
}

/// <summary>A card that was paid elsewhere.</summary>
public sealed class BuyCardResponse() : VerdictResponse<BuyCardRespMsg>(MsgCode.S2C_MSG_BUY_CARD_RESP, "未购买成功")
{
    protected override void accepted()
    {
        // The names differ: a THREE_DAY card stands for the product WEEK_CARD. Another type is
        // ignored.
        if (_msg.type == CardType.THREE_DAY) BusinessManager.Instance._payBiz.paySuccess(ProductId.WEEK_CARD);
        else if (_msg.type == CardType.MONTH) BusinessManager.Instance._payBiz.paySuccess(ProductId.MONTH_CARD);
    }
}

/// <summary>What a card pays today.</summary>
public sealed class ReceiveCardResponse() : ResponseMessage<ReceiveCardRespMsg>(MsgCode.S2C_MSG_RECEIVE_CARD_RESP)
{
    public override bool update()
    {
        CommonViewManager.Instance.showWaitViewDelay(false, "");
        // Stand-alone, the body is a fresh one with isSuccess false, so the method ends here with
        // only the wait view closed.
        if (_msg is not { isSuccess: true, cardInfo: { isCanReceive: true } card }) return false;
        if (card.type is CardType.THREE_DAY or CardType.MONTH)
        {
            BusinessManager.Instance._payBiz.receiveCard(card.type, card.receivedDay);
            EventCenter.Instance.send(ViewId.STORE, card.type == CardType.MONTH ? ViewEventConstant.RECEIVED_WEEK_CARD : ViewEventConstant.RECEIVED_THREE_DAY_CARD);
        }
        return false;
    }
}
