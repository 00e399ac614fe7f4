/*
 * Turns the codes of shop answers into fresh message objects and sends the shop's requests. A
 * purchase goes through buy(), which minds the open payment; a card's prize goes through
 * exchange().
 */
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Purchases and cards.</summary>
public sealed class ShopMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_BUY_PROP_RESP => new BuyPropResponse(),
        MsgCode.S2C_MSG_BUY_CARD_RESP => new BuyCardResponse(),
        MsgCode.S2C_MSG_RECEIVE_CARD_RESP => new ReceiveCardResponse(),
        _ => null,
    };

    public void sendBuyPropReq(int productId)
    {
        if (!BusinessManager.Instance._payBiz.startPurchase((ProductId)productId))
        {
            CommonViewManager.Instance.showTip(CommonDao.ROLE_GOLD_TIP);
            return;
        }
        // The answer needs the product as well: buy() reads its Thing before sending, and acts on
        // it when no server can reply.
        buy(new BuyPropRequest { _msg = { productId = productId } }, new BuyPropResponse { _msg = { productId = productId } });
    }

    /// <summary>Stand-alone, the store pays out by itself.</summary>
    public void sendReceiveCardReq(CardType type) => exchange(new ReceiveCardRequest { _msg = { type = type } }, () => new ReceiveCardResponse());
}
