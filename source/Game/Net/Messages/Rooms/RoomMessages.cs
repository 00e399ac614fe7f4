/*
 * Carries the room traffic: each request pairs a body with its message code, and each response
 * applies the server's answer to the shared RoomEntity and tells the views by events.
 * RoomMessageHandler creates the response for a code, and update then works on the decoded _msg.
 * RoomResponse holds the steps that several answers share: ending the wait, emptying the room and
 * going back from its race. State is written before the event goes out, because some events carry
 * no data and leave the view to look in the entity.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

public sealed class PlayerCreateRoomRequest() : RequestMessage<msg_create_table_req>(MsgCode.C2S_MSG_REQ_CREATE_TABLE, NetTipType.Common);
public sealed class PlayerEnterRoomRequest() : RequestMessage<msg_enter_table_req>(MsgCode.C2S_MSG_ENTER_TABLE_REQ, NetTipType.Common);
public sealed class PlayerLeaveRoomRequest() : RequestMessage<msg_leave_table_req>(MsgCode.C2S_MSG_BACK_LOBBY, NetTipType.Common);
public sealed class PlayerReadyRequest() : RequestMessage<msg_table_ready_req>(MsgCode.C2S_MSG_TABLE_READY, NetTipType.Common);
/// <summary>
/// Gives no NetTipType, unlike the requests above, and its answer accordingly never calls
/// release().
/// </summary>
public sealed class PlayerChatRequest() : RequestMessage<msg_table_chat_req>(MsgCode.C2S_MSG_TABLE_CHAT);

/// <summary>An answer about the player's room.</summary>
public abstract class RoomResponse<TBody>(MsgCode code) : ResponseMessage<TBody>(code) where TBody : new()
{
    protected const uint Success = 1;

    /// <summary>
    /// Looked up at each use, so a response works on the current entity and keeps no reference of
    /// its own.
    /// </summary>
    protected static RoomEntity room => EntityManager.Instance._roomEntity;
    protected static RoomBiz rules => BusinessManager.Instance._roomBiz;

    /// <summary>The request need not be waited for any more.</summary>
    protected static void release() => CommonViewManager.Instance.showWaitViewDelay(false, "");

    /// <summary>Whoever has closed the window meanwhile would sit in the room without seeing it.</summary>
    protected static void leaveUnseen()
    {
        var views = ViewManager.Instance;
        // Either view counts as seeing the room. Only a request goes out here: the room's data
        // stays until PlayerLeaveRoomResponse clears it. Without a connection object nothing is
        // sent.
        if (!views.hasView(ViewId.ROOMBTNS_VIEW) && !views.hasView(ViewId.ROOM_VIEW)) NetworkManager.Instance._tcp?._roomHandler.leaveRoom();
    }

    /// <summary>
    /// Empties the local room and sends nothing to the server. Whoever needs to know whether there
    /// was a room must ask before this call, as the reconnect answer does.
    /// </summary>
    protected static void leave()
    {
        (room.passwd, room.roomID, room.players) = ("", 0, null);
        // Lines kept from this room must not turn up in the next one.
        room.MissedWords.Clear();
        EventCenter.Instance.send(ViewId.ROOM_VIEW, ViewEventConstant.REC_IS_LEAVE_ROOM_VIEW);
    }

    /// <summary>From the room's race to the lobby; nobody would ever tell how it ends. A race alone goes on.</summary>
    protected static bool leaveRace()
    {
        // All three conditions must hold, otherwise the scene stays as it is. In a race alone,
        // _isRacing is true but IsOnline is false, so the result is false. The reconnect answer
        // picks its tip by this result.
        if (!LifeCycleManager.Instance._isRacing || !room.isHasNotFinishMath || !BusinessManager.Instance._raceBiz.Kind.IsOnline) return false;
        rules.endGame();
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
        return true;
    }
}

public sealed class PlayerCreateRoomResponse() : RoomResponse<msg_create_table_rep>(MsgCode.S2C_MSG_CREATE_TABLE_REP)
{
    public override bool update()
    {
        // Comes before the check, so that the wait ends on a refusal too.
        release();
        string number = CommonTool.bytes2String(_msg.passwd);
        // Success alone is not enough, the number must parse as well. For "004821" digits is 4821,
        // while room.passwd keeps the text with its zeros.
        if (_msg.result != Success || !int.TryParse(number, out int digits))
        {
            EventCenter.Instance.send(ViewId.ROOMBTNS_VIEW, ViewEventConstant.ROOM_NOT_CREATED);
            return false;
        }
        (room.roomID, room.passwd) = (_msg.table_id, number);
        leaveUnseen();
        // The result can only be 1 here; the reconnect answer passes the same 1 when it restores a
        // room.
        rules.createdRoom((int)_msg.result, digits);
        NetworkManager.Instance._tcp?._raceHandler.sendAIDebugReq();
        return false;
    }
}

public sealed class PlayerEnterRoomResponse() : RoomResponse<msg_enter_table_rep>(MsgCode.S2C_MSG_ENTER_TABLE)
{
    internal const int NoSuchRoom = 4, Full = 14, InAnother = 20;

    /// <summary>Under which the player found the room, and comes back to it after a race.</summary>
    public string Number { get; init; } = "";

    public override bool update()
    {
        release();
        // The id comes from the answer, the number from the handler, which remembered it when the
        // player asked.
        if (_msg.result == Success)
        {
            (room.roomID, room.passwd) = (_msg.table_id, Number);
            leaveUnseen();
        }
        // The window is told of these four results, success included, and has to tell them apart
        // by the number. With another one, say 7, only the wait ends.
        if (_msg.result is Success or Full or NoSuchRoom or InAnother)
            EventCenter.Instance.send(ViewId.ROOMBTNS_VIEW, ViewEventConstant.REC_ROOMID_STATE, (EventDataKey.ROOM_ID_STATE, (int)_msg.result));
        return false;
    }
}

public sealed class PlayerLeaveRoomResponse() : RoomResponse<msg_leave_table_rep>(MsgCode.S2C_MSG_BACK_LOBBY_REP)
{
    public override bool update()
    {
        release();
        // A refusal leaves the room and a running race untouched.
        if (_msg.result != Success) return false;
        leave();
        // All were ready, and it may have begun meanwhile.
        leaveRace();
        return false;
    }
}

/// <summary>The server has closed the room for this player.</summary>
public sealed class PlayerKickOutRoomResponse() : RoomResponse<msg_kick_out_room_rep>(MsgCode.S2C_MSG_NOTIFY_LEAVE_ROOM)
{
    public override bool update()
    {
        release();
        // Unlike the answer to the player's own request, this notice has no result to check, so
        // the room is always emptied.
        leave();
        leaveRace();
        return false;
    }
}

/// <summary>
/// Overrides nothing, so ResponseMessage's own handling is all that happens; the body holds only
/// no_param.
/// </summary>
public sealed class PlayerDesInfoResponse() : RoomResponse<msg_table_info_rep>(MsgCode.S2C_MSG_TABLE_INFO);

public sealed class PlayerSeatInfoResponse() : RoomResponse<msg_seat_info_rep>(MsgCode.S2C_MSG_SEATS_INFO)
{
    public override bool update()
    {
        // Must come before the event, which carries no seats itself.
        rules.updateSeatInfo(_msg.players);
        EventCenter.Instance.send(ViewId.ROOM_VIEW, ViewEventConstant.ROOM_ADD_PLAYER_DATA);
        return false;
    }
}

public sealed class PlayerReadyResponse() : RoomResponse<msg_table_ready_rep>(MsgCode.S2C_MSG_TABLE_READY_REP)
{
    public override bool update()
    {
        long own = EntityManager.Instance._userEntity.uid;
        // Ends the wait only when the player's own state changes, since the list also arrives for
        // others. Zip pairs players and states by position and stops at the shorter list, so both
        // must be in the same seat order. If the player is second and not ready, [1, 1] ends the
        // wait and [1, 0] does not. It has to run before updateSeatInfo takes in the new states,
        // or there would be no difference left to find.
        if ((room.players ?? []).Zip(_msg.readys).Any(seat => seat.First.uid == own && seat.First.is_ready != (seat.Second != 0))) release();
        rules.updateSeatInfo(_msg.readys);
        EventCenter.Instance.send(ViewId.ROOM_VIEW, ViewEventConstant.ROOM_REFRESH_ISREDEADY_STATE, (EventDataKey.READY_STATES, _msg.readys));
        return false;
    }
}

public sealed class PlayerChatResponse() : RoomResponse<msg_table_chat_rep>(MsgCode.S2C_MSG_TABLE_CHAT)
{
    /// <summary>
    /// Once this many lines are kept, later ones are not added, so the earliest stay.
    /// </summary>
    const int MostMissed = 50;

    public override bool update()
    {
        // Keeps the whole response, not just its text, so speaker and type stay with it.
        if (!ViewManager.Instance.hasView(ViewId.ROOM_VIEW) && room.MissedWords.Count < MostMissed) room.MissedWords.Add(this);
        // A picture is rebuilt from its word if the word is known: "<quad name=x size=900 />"
        // comes out with size=40 when x is in the table. Other lines are only decoded.
        string text = (ChatType)_msg.type == ChatType.Face ? ExpressionTag.Read(_msg.chat_msg) : CommonTool.bytes2String(_msg.chat_msg);
        TestView.Print("下行聊天记录:" + text);
        Log.Info("下行聊天记录:" + text);
        // A type without a case, such as Eeffect, is logged above but sends no event.
        switch ((ChatType)_msg.type)
        {
            case ChatType.Face: say(ViewEventConstant.REC_CHAT_EXPERSSION_CONTENT, EventDataKey.CHAT_CONTENT, text); break;
            case ChatType.Character: say(ViewEventConstant.REC_CHAT_WORD_CONTENT, EventDataKey.CHAT_CONTENT, text); break;
            case ChatType.Voice: say(ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN, EventDataKey.VOICE_URL, text); break;
        }
        return false;
    }

    void say(int type, string key, string text) => EventCenter.Instance.send(ViewId.ROOM_VIEW, type, (EventDataKey.CHAT_PLAYER, (int)_msg.uid), (key, text));
}

/// <summary>How the race ended that the player had to leave.</summary>
public sealed class PlayerReconnectSettleResponse() : RoomResponse<msg_room_settle_rep>(MsgCode.S2C_MSG_SETTLE_REP)
{
    public override bool update()
    {
        // The way back may still lead through other scenes: the room shows it.
        if (!ViewManager.Instance.hasView(ViewId.ROOM_VIEW))
        {
            // There is place for one result, so a later one replaces it.
            room.MissedResult = _msg;
            return false;
        }
        // Opened before the event is sent, because the event is addressed to this view.
        ViewManager.Instance.getView(ViewId.PVP_OUT_SETTLE_VIEW);
        EventCenter.Instance.send(ViewId.PVP_OUT_SETTLE_VIEW, ViewEventConstant.OUT_SETTLE, (Bundle.defaultKey, _msg));
        return false;
    }
}
