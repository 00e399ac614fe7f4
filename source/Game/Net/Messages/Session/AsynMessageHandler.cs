namespace Overdrift.Game;

/// <summary>News of the connection itself.</summary>
public sealed class AsynMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.MSGCODE_CLIENT_NET_ERROR_RESP => new NetErrorResponse(),
        MsgCode.MSGCODE_CLIENT_NET_SUCCESS_RESP => new NetSuccessResponse(),
        _ => null,
    };
}

/// <summary>The connection is there: log in.</summary>
public sealed class NetSuccessResponse : AsynchronizedMessage
{
    public override bool update()
    {
        BusinessManager.Instance._roomBiz.isConnect();
        NetworkManager.Instance._tcp!._loginHandler.sendPlayerLoginRequest();
        CommonViewManager.Instance.showTip("tcp连接成功!");
        return true;
    }
}

/// <summary>The connection is lost, or never came about: a race with others pauses, and the game tries to come back.</summary>
public sealed class NetErrorResponse : AsynchronizedMessage
{
    public override bool update()
    {
        Log.Warning(_asynMsg);
        BusinessManager.Instance._roomBiz.isNeedConnect();
        NotificationCenter.getInstance().notify(Event.NET_PAUSE_RACE, null);
        return true;
    }
}
