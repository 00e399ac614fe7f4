using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Mobile wallets, and showing friends how well one drives. Whatever a wallet pays, the server grants.</summary>
public sealed class PayOffLineBiz
{
    static PayProtocolController server => ProtocolControllerManager.Instance._payProtocolController;
    static ISDKBridge platform => PlatformManager.Instance._sdkBridge;

    public void wechatPay(int productId) => order(DtType.WECHAT_PAT, productId);
    public void aliPay(int productId) => order(DtType.ALI_PAY, productId);
    public void googlePay(int productId) => aliPay(productId);

    /// <summary>Without a server the platform itself says what it thinks of cash.</summary>
    void order(DtType wallet, int productId)
    {
        if (DebugConfig.s_isConsoleGame) platform.offLinePay(new() { _dtType = (int)wallet, _id = returnOrderId(productId) });
        else if (wallet == DtType.WECHAT_PAT) server.wechatpay(productId, wechatPayCallBack);
        else server.alipay(productId, alipayCallBack);
    }

    public void wechatPayCallBack(PayRoot? reply, Bundle? bundle, Http.RequestState state)
    {
        if (state != Http.RequestState.Finish || reply is not { ret: 0 } || bundle == null) return;
        platform.offLinePay(new()
        {
            _dtType = (int)DtType.WECHAT_PAT,
            _id = returnOrderId(bundle.GetInt(EventDataKey.PRODUCT_ID)),
            _machid = reply.machid,
            _prepayid = reply.orderId,
            _nonceStr = reply.nonceStr,
            _timeStamp = reply.timeStamp.ToString(),
            _packageValue = "Sign=WXPay",
            _sign = reply.sign,
        });
    }

    public void alipayCallBack(PayRoot? reply, Bundle? bundle, Http.RequestState state)
    {
        if (state != Http.RequestState.Finish || reply is not { ret: 0 } || bundle == null) return;
        platform.offLinePay(new() { _dtType = (int)DtType.ALI_PAY, _id = returnOrderId(bundle.GetInt(EventDataKey.PRODUCT_ID)), _alipayinfo = reply.alipayinfo });
    }

    /// <summary>The product behind a number that only the wallets know.</summary>
    public byte returnOrderId(int productId)
        => (byte)(DaoManager.Instance._payDao._payInfoList.Find(row => row._productId == productId)?._id ?? ProductId.UNKNWON);

    public void showShare(byte type, string info)
        => platform.shared(new() { _dtType = (int)DtType.SHARED, _sharedType = type, _info = info });

    /// <summary>Pictures are shared on phones; here the player is told so.</summary>
    public void sharePic(int type) => CommonViewManager.Instance.showTip("此设备无法分享图片");
}
