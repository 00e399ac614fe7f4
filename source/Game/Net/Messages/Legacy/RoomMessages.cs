/*
 * Room messages that write and read their values in a byte buffer one after another, with no field
 * numbers or names between them. Both ends must therefore agree on order and width, and a change
 * on one side alone shifts whatever follows. Requests put their fields in encodeBody; responses
 * and broadcasts take theirs in decodeBody and keep them in public fields for whoever handles the
 * message. Only RoomMatchResponse acts by itself, in update.
 */
namespace Overdrift.Game;

/// <summary>A room message of the older protocol. The rooms of today have their own.</summary>
public abstract class LegacyRoomMessage : LegacyMessage
{
    /// <summary>
    /// The family's common answer. An override must return true itself to keep it, as
    /// RoomMatchResponse does.
    /// </summary>
    public override bool update() => true;
}

/// <summary>An answer that only says whether it went well.</summary>
public abstract class RoomStatusResponse : LegacyRoomMessage
{
    /// <summary>
    /// Takes the status off the buffer and keeps nothing of it. RoomStartResponse stores its own
    /// status, since the rest of its body depends on it.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => buffer.GetUInt16();
}

// ---- Configuration

public sealed class RoomConfigRequest : LegacyRoomMessage
{
    public PVPRoomConfigInfoData configData = new();

    /// <summary>
    /// The order is the format: name, password, map as an int, then the race type.
    /// </summary>
    protected override void encodeBody(ByteBuffer buffer)
    {
        buffer.PutString(configData.name);
        buffer.PutString(configData.password);
        buffer.PutInt(configData.map);
        // RaceType is backed by a byte, so the cast loses nothing: TOURNAMENT goes out as 4.
        buffer.PutByte((byte)configData.raceType);
    }
}

public sealed class RoomConfigResponse : LegacyRoomMessage
{
    public PVPRoomInfoResponseData? roomInfo;

    protected override void decodeBody(ByteBuffer buffer) => Log.Info("解码服务器回传数据");
}

public sealed class RoomInfoResponse : LegacyRoomMessage
{
    public PVPRoomInfoResponseData? roomInfo;
}

public sealed class RoomRefreshRequest : LegacyRoomMessage
{
    protected override void encodeBody(ByteBuffer buffer) => Log.Info("发送房间刷新请求");
}

public sealed class RoomRefreshResponse : LegacyRoomMessage
{
    public PVPRoomInfoResponseData? roomInfo;
}

// ---- Coming and going

public sealed class RoomKickRequest : LegacyRoomMessage
{
    public long uid;

    protected override void encodeBody(ByteBuffer buffer) => buffer.PutLong(uid);
}

public sealed class RoomKickResponse : RoomStatusResponse;

public sealed class RoomPlayerKickBroadCast : LegacyRoomMessage
{
    public long uid;

    protected override void decodeBody(ByteBuffer buffer) => uid = buffer.GetLong();
}

public sealed class RoomLeaveRequest : LegacyRoomMessage;
public sealed class RoomLeaveResponse : RoomStatusResponse;

/// <summary>Who is gone, and whose room it is now.</summary>
public abstract class RoomGoneBroadCast : LegacyRoomMessage
{
    public long uid, owner;

    /// <summary>
    /// C# evaluates a tuple from left to right, so the first long is the one who left and the
    /// second the owner. Swapping the two reads would still compile and quietly exchange them.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => (uid, owner) = (buffer.GetLong(), buffer.GetLong());
}

/// <summary>
/// Shares its layout with the offline broadcast below; only the type of the message tells leaving
/// from dropping out.
/// </summary>
public sealed class RoomPlayerLeaveBroadCast : RoomGoneBroadCast;
public sealed class RoomPlayerOfflineBroadCast : RoomGoneBroadCast;

// ---- Seats

public sealed class RoomPosSwitchRequest : LegacyRoomMessage
{
    public byte index, close;

    /// <summary>
    /// Index first, then close, one byte each; the broadcast below reads its pair in the same
    /// order.
    /// </summary>
    protected override void encodeBody(ByteBuffer buffer)
    {
        buffer.PutByte(index);
        buffer.PutByte(close);
    }
}

public sealed class RoomPosSwitchResponse : RoomStatusResponse;

public sealed class RoomPosSwitchBroadCast : LegacyRoomMessage
{
    public byte index, close;

    protected override void decodeBody(ByteBuffer buffer) => (index, close) = (buffer.GetByte(), buffer.GetByte());
}

public sealed class RoomReadyRequest : LegacyRoomMessage
{
    public byte readyRequest;

    protected override void encodeBody(ByteBuffer buffer) => buffer.PutByte(readyRequest);
}

public sealed class RoomReadyResponse : RoomStatusResponse;

public sealed class RoomReadyNotifyResponse : LegacyRoomMessage
{
    public long uid;
    public byte readyORcancel;

    /// <summary>
    /// The long has to be read before the byte, as the tuple's order does here; the other way round
    /// both values would be made of the wrong bytes.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => (uid, readyORcancel) = (buffer.GetLong(), buffer.GetByte());
}

// ---- Cars

public sealed class RoomChangeEquipRequest : LegacyRoomMessage
{
    public PVPRoomEquipData roomEquipData = new();

    protected override void encodeBody(ByteBuffer buffer)
    {
        // The car, the count and the ids go out in this order. The count is written as it stands
        // and not taken from the list, so a caller who adds two ids also sets extensionCount to 2.
        buffer.PutShort(roomEquipData.carId);
        buffer.PutByte(roomEquipData.extensionCount);
        buffer.PutLongArray([.. roomEquipData.extensionId]);
    }
}

public sealed class RoomChangeEquipResponse : RoomStatusResponse;

public sealed class RoomChangeEquipBroadCast : LegacyRoomMessage
{
    public long uid;
    public PVPCarInfoData carInfo = new();

    /// <summary>
    /// Writes into the existing carInfo, which is why the field starts with an object and must not
    /// be set to null before decoding.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => (uid, carInfo.carId, carInfo.mods) = (buffer.GetLong(), buffer.GetInt16(), buffer.GetString());
}

// ---- Chat

public sealed class RoomChatRequest : LegacyRoomMessage
{
    public long toUid;
    public string chat = "";

    protected override void encodeBody(ByteBuffer buffer)
    {
        // Comes before the writes because a chat text has no fixed length, and the buffer must be
        // able to grow when the text is put in.
        buffer.enableAutoExpand();
        buffer.PutLong(toUid);
        buffer.PutString(chat);
    }
}

public sealed class RoomChatResponse : RoomStatusResponse;

public sealed class RoomChatBroadCast : LegacyRoomMessage
{
    public long fromUid;
    public string chat = "";

    protected override void decodeBody(ByteBuffer buffer) => (fromUid, chat) = (buffer.GetLong(), buffer.GetString());
}

// ---- Races

public sealed class RoomStartRequest : LegacyRoomMessage;

public sealed class RoomStartResponse : LegacyRoomMessage
{
    /// <summary>0 for success.</summary>
    public ushort msg_state;
    public PVPRoomMatchInfoResponseData? matchInfo;

    protected override void decodeBody(ByteBuffer buffer)
    {
        // The state decides what follows. At 0 the match data comes next, in the same layout as
        // the broadcast's; at any other value nothing more is read and matchInfo stays null, so
        // check msg_state before using it.
        msg_state = buffer.GetUInt16();
        if (msg_state == 0) matchInfo = RoomStartBroadCast.Read(buffer);
    }
}

public sealed class RoomStartBroadCast : LegacyRoomMessage
{
    public PVPRoomMatchInfoResponseData? matchInfo;

    protected override void decodeBody(ByteBuffer buffer) => matchInfo = Read(buffer);

    /// <summary>Who drives, and where the boxes lie.</summary>
    internal static PVPRoomMatchInfoResponseData Read(ByteBuffer buffer)
    {
        // The count comes first because it sizes the array of ids: 4 makes room for four, 0 gives
        // an empty array.
        var match = new PVPRoomMatchInfoResponseData { gamerCount = buffer.GetByte() };
        // The assignment inside the argument stores the new array in the record and hands the same
        // one to the buffer to be filled.
        buffer.GetLongArray(match.uid = new long[match.gamerCount]);
        match.propsBoxCount = buffer.GetInt16();
        // The count is signed, and an array of negative length would throw. A count of -1 thus
        // gives an empty array while propsBoxCount keeps the -1, so loop over the array's length
        // rather than the count.
        buffer.GetIntArray(match.propsBoxId = new int[Math.Max(match.propsBoxCount, (short)0)]);
        return match;
    }
}

public sealed class RoomMatchResponse : LegacyRoomMessage
{
    /// <summary>
    /// Passes the start on as a notification with null for its data, so listeners must not expect
    /// any.
    /// </summary>
    public override bool update()
    {
        Log.Info("Match begin!");
        NotificationCenter.getInstance().notify(Event.NET_RACE_BEGIN, null);
        return true;
    }
}

public sealed class RaceBreakTapeResponse : LegacyRoomMessage;
