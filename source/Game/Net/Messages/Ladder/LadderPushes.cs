/*
 * Applies award mail, gift cars, marquee news, wallet counts and special items to the game. Each
 * update hands its body on to the code that owns the data and, for the wallet and the items, then
 * refreshes or opens what shows it. LadderMessageHandler sends the two item requests, and both of
 * their answers bring the items as text for the same _ladderBiz.update.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>A season's award has come.</summary>
public sealed class AwardMailResponse() : ResponseMessage<SeasonAwardMailRespMsg>(MsgCode.S2C_AWARD_MAIL_REP)
{
    public override bool update()
    {
        BusinessManager.Instance._ladderProtocalBiz.updateMail(_msg);
        return false;
    }
}

/// <summary>The server sends the player a car.</summary>
public sealed class SendCarResponse() : ResponseMessage<SendCarRespMsg>(MsgCode.S2C_SEND_CAR_REP)
{
    public override bool update()
    {
        // The id travels as uint, but car ids are short, so it has to stay within 32767.
        GiftCars.Give((short)_msg.info.id);
        return false;
    }
}

public sealed class MarqueeResponse() : ResponseMessage<MarqueeRespMsg>(MsgCode.S2C_MARQUEE_REP)
{
    public override bool update()
    {
        BusinessManager.Instance._ladderProtocalBiz.updateMarquee(_msg);
        return false;
    }
}

/// <summary>The wallet as the server counts it; whatever is open shows it.</summary>
public sealed class ItemNumberResponse() : ResponseMessage<BasicCurrencyRespMsg>(MsgCode.S2C_MSG_INDEX_RESP)
{
    public override bool update()
    {
        // Before the refresh, or the open views would draw the old amounts.
        BusinessManager.Instance._userBiz.updatePropMap(_msg);
        ViewManager.Instance.refreshAllView();
        return false;
    }
}

public sealed class ItemQueryRequest() : RequestMessage<ItemQueryReqMsg>(MsgCode.C2S_ITEM_QUERY_REQ);
public sealed class ItemBuyRequest() : RequestMessage<ItemBuyReqMsg>(MsgCode.C2S_ITEM_BUY_REQ);

/// <summary>The player's special items; the pop-up that offers them opens.</summary>
public sealed class ItemQueryResponse() : ResponseMessage<ItemQueryRespMsg>(MsgCode.S2C_ITEM_QUERY_REP)
{
    public override bool update()
    {
        BusinessManager.Instance._ladderBiz.update(_msg.info);
        // Opened only after the items are updated, so the pop-up starts with the current ones.
        ViewManager.Instance.getView(ViewId.SUPPLY);
        return false;
    }
}

public sealed class ItemBuyResponse() : ResponseMessage<ItemBuyRespMsg>(MsgCode.S2C_ITEM_BUY_REP)
{
    public override bool update()
    {
        BusinessManager.Instance._ladderBiz.update(_msg.info);
        // The purchase is made from the pop-up, so it is told to refresh and not opened again.
        EventCenter.Instance.send(ViewId.SUPPLY, ViewEventConstant.SUPPLY_REFRESH);
        return false;
    }
}
