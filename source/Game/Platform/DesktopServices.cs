using System.Text.Json;

namespace Overdrift.Game;

/// <summary>
/// The desktop's half of the talk with the game: answers what a phone's shops and services would. Products for real money
/// are refused, all others are the game's own to give. Answers arrive between two frames.
/// </summary>
static class DesktopServices
{
    public static void receiveMsg(int dtType, string json)
    {
        switch ((DtType)dtType)
        {
            case DtType.QUIT_APP:
                PlatformManager.Instance._mainUIThread.showExitDialog("确定要退出游戏吗？", "退出游戏", "退出", "取消");
                break;
            case DtType.PAY: pay(JsonSerializer.Deserialize<PayDto>(json)!); break;
            case DtType.WECHAT_PAT or DtType.ALI_PAY:
                toast("此设备无法使用现金支付");
                answer(DtType.OFFLINE_PAYCALLBACK, new PayCallbackDto());
                break;
            case DtType.LOGIN: answer(DtType.LOGIN_CALLBACK, new LoginCallbackDto { _type = 4 }); break;
            case DtType.SHARED or DtType.SHARE_PICTURE: answer(DtType.SHARED_CALLBACK, new SharedCallbackDto()); break;
            case DtType.MORE_GAME: toast("更多游戏，敬请期待"); break;
        }
    }

    static void pay(PayDto order)
    {
        bool costsMoney = (PayConstant.ProductId)order._id is >= FirstForMoney and <= LastForMoney;
        if (costsMoney) toast("此设备无法使用现金支付");
        answer(DtType.PAY_CALLBACK, new PayCallbackDto
        {
            _payResult = costsMoney ? 0 : PayCallbackDto.Paid, _orderId = order._orderId, _productId = order._id,
        });
    }

    /// <summary>Diamonds and room cards.</summary>
    const PayConstant.ProductId FirstForMoney = PayConstant.ProductId.DIAMOND_6, LastForMoney = PayConstant.ProductId.ROOM_CARD_3;

    static void answer(DtType type, BaseDto dto)
    {
        dto._dtType = (int)type;
        string message = $"{(int)type};{JsonSerializer.Serialize(dto, dto.GetType())}";
        Loop.AtFrameEnd(() => (MainLoop.Instance.mono as Launcher)?.receiveMsg(message));
    }

    static void toast(string text) => PlatformManager.Instance._mainUIThread.showToast(text, false);
}
