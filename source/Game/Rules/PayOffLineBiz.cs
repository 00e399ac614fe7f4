using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Mobile wallets, and showing friends how well one drives.</summary>
public sealed class PayOffLineBiz
{
    /// <summary>The product behind a number that only the wallets know.</summary>
    public byte returnOrderId(int productId)
        => (byte)(DaoManager.Instance._payDao._payInfoList.Find(row => row._productId == productId)?._id ?? ProductId.UNKNWON);

    public void showShare(byte type, string info)
        => PlatformManager.Instance._sdkBridge.shared(new() { _dtType = (int)DtType.SHARED, _sharedType = type, _info = info });
}
