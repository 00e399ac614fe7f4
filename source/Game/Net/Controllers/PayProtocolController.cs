/*
 * Starts payments and takes in what the server says about them. Wallet payments and the price list
 * answer to the caller's callback. The channel query and the order request are answered through
 * httpResponseDelegate, which passes the results on to the shared PayBiz.
 */
using System.Text.Json.Nodes;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Prices, orders, and what may be sold on this channel.</summary>
public sealed class PayProtocolController : BaseProtocolController
{
    const int WeChatPay = 1, Alipay = 2, Site = 3001;

    static PayBiz rules => BusinessManager.Instance._payBiz;

    /// <summary>
    /// The order id is made here; for PAY_ORDER answers it comes from the server instead.
    /// </summary>
    public void pay(ProductId product) => rules.pay(product, StringUtil.genUniqueString16bit());

    public void wechatpay(int goodsId, Http.downCallBundle<PayRoot> call) => prepay(WeChatPay, goodsId, call);
    public void alipay(int goodsId, Http.downCallBundle<PayRoot> call) => prepay(Alipay, goodsId, call);

    /// <summary>
    /// The goods id also goes into the bundle, which reaches the callback with the answer and tells
    /// it which product was meant.
    /// </summary>
    void prepay(int wallet, int goodsId, Http.downCallBundle<PayRoot> call)
    {
        http.send(new CommonRequest
        {
            data = new()
            {
                ["uid"] = EntityManager.Instance._userEntity._openId,
                ["method"] = BuyGoodsItem,
                ["param"] = new JsonObject { ["ptype"] = wallet, ["dpid"] = goodsId },
            },
        }, call, Bundle.Of((EventDataKey.PRODUCT_ID, goodsId)));
    }

    public void storeList(Http.downCall<StoreRoot> call) => http.send(post(ShopPrice, NetTipType.Common, new() { ["siteid"] = Site }), call);

    public void queryChannel() => http.sendRequestBackground(HttpRequest.createRequest(ProtocolId.QUERY_CHANNEL));

    public override void httpResponseDelegate(HttpResponse response)
    {
        // An answer that yields no object counts as an empty ChannelVo: no group then lists this
        // channel, and ordering stays as it was.
        if (response._protocoId == ProtocolId.QUERY_CHANNEL) takeChannel(response.deserializeJson<ChannelVo>() ?? new());
        else if (response._protocoId == ProtocolId.PAY_ORDER && response._request?._po is RechargeOrderReq order)
            rules.pay(GenericityUtil.convertType<ProductId>(order.payId), response.deserialize<RechargeOrderRes>().orderId);
    }

    static void takeChannel(ChannelVo channels)
    {
        (string? members, string? products)[] groups =
            [(channels.channel1, channels.level1), (channels.channel2, channels.level2), (channels.channel3, channels.level3), (channels.channel4, channels.level4)];
        // The first group that lists this channel wins. Whole entries are compared: channel 12 is
        // found in "1,12" but not in "123" or in "1, 12", since blanks are not trimmed.
        var level = QVParseUtil.parseArray<ProductId>(groups.FirstOrDefault(group => lists(group.members)).products) ?? [];
        // This can switch ordering on but not off: once true, it stays true through later answers.
        rules._isCanOrder |= lists(channels.isOrder);
        rules.level = level;

        static bool lists(string? members) => members?.Split(',').Contains(device.getChannelId()) == true;
    }
}
