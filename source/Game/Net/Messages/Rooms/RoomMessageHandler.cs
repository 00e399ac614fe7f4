using System.Text;

namespace Overdrift.Game;

/// <summary>Rooms in which players meet. They need a server: who plays alone is told so.</summary>
public sealed class RoomMessageHandler : AbstractMessageHandler
{
    const uint Seats = 4;

    /// <summary>What is said to who plays alone.</summary>
    public const string NeedsServer = "好友房要连上游戏服务器才能用";

    /// <summary>The room that the player wants to enter; the answer does not name it.</summary>
    string wanted = "";

    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_PLAYER_INFO => new PlayerInfoResponse(),
        MsgCode.S2C_MSG_UPDATE_ACC_VALUE => new PlayerDiamondsResponse(),
        MsgCode.S2C_MSG_BACK_LOBBY_REP => new PlayerLeaveRoomResponse(),
        MsgCode.S2C_MSG_NOTIFY_LEAVE_ROOM => new PlayerKickOutRoomResponse(),
        MsgCode.S2C_MSG_CREATE_TABLE_REP => new PlayerCreateRoomResponse(),
        MsgCode.S2C_MSG_ENTER_TABLE => new PlayerEnterRoomResponse { Number = wanted },
        MsgCode.S2C_MSG_TABLE_INFO => new PlayerDesInfoResponse(),
        MsgCode.S2C_MSG_SEATS_INFO => new PlayerSeatInfoResponse(),
        MsgCode.S2C_MSG_TABLE_READY_REP => new PlayerReadyResponse(),
        MsgCode.S2C_MSG_TABLE_CHAT => new PlayerChatResponse(),
        MsgCode.S2C_MSG_SETTLE_REP => new PlayerReconnectSettleResponse(),
        _ => null,
    };

    public void createRoom() => request(new PlayerCreateRoomRequest { _msg = { seat_num = Seats } });
    public void leaveRoom() => request(new PlayerLeaveRoomRequest());
    public void ready() => request(new PlayerReadyRequest { _msg = { ready = 1 } });

    public void enterRoom(string number)
    {
        wanted = number;
        request(new PlayerEnterRoomRequest { _msg = { passwd = Encoding.ASCII.GetBytes(number) } });
    }

    static void request(ProtocolMessage message)
    {
        if (DebugConfig.s_isConsoleGame)
        {
            CommonViewManager.Instance.showTip(NeedsServer);
            return;
        }
        // The room's race goes over the server.
        if (DebugConfig.s_isHostMode) HostPRC.Instance.disconnect();
        send(message);
    }

    public void chat(string text, ChatType type) => send(new PlayerChatRequest
    {
        _msg = { uid = (uint)EntityManager.Instance._userEntity.uid, type = (uint)type, chat_msg = Body.Bytes(text) },
    });
}
