/*
 * Defines the protobuf bodies of room traffic: creating, entering and leaving a room, readiness,
 * chat, seats and race results. The message classes take them as the type argument of
 * RequestMessage or RoomResponse and reach them through _msg. The ProtoMember numbers are the
 * contract with the server, so a property can be renamed, but a changed or reused number makes the
 * two sides misread each other. Text travels as byte arrays, which stay null when the sender
 * leaves them out. The lists have no setter: protobuf-net adds to the existing instance, so they
 * are empty, not null, when nothing arrives.
 */
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class msg_create_table_req
{
    /// <summary>
    /// RoomMessageHandler fills this from its Seats constant, 4.
    /// </summary>
    [ProtoMember(1)] public uint seat_num { get; set; }
}

[ProtoContract]
public sealed class msg_create_table_rep
{
    /// <summary>1 for success, here and in all answers about rooms.</summary>
    [ProtoMember(1)] public uint result { get; set; }
    /// <summary>
    /// Copied to room.roomID only when result is 1 and passwd parses as a whole number.
    /// </summary>
    [ProtoMember(2)] public uint table_id { get; set; }
    /// <summary>The six digits by which others find the room.</summary>
    [ProtoMember(3)] public byte[]? passwd { get; set; }
}

[ProtoContract]
public sealed class msg_enter_table_req
{
    [ProtoMember(1)] public uint table_id { get; set; }
    /// <summary>
    /// enterRoom fills only this field, with the number in ASCII, and leaves table_id at 0.
    /// </summary>
    [ProtoMember(2)] public byte[]? passwd { get; set; }
}

[ProtoContract]
public sealed class msg_enter_table_rep
{
    [ProtoMember(1)] public uint table_id { get; set; }
    /// <summary>
    /// Besides 1, PlayerEnterRoomResponse knows 4, 14 and 20. The number that was asked for is not
    /// in the answer, so the response gets it from the handler.
    /// </summary>
    [ProtoMember(2)] public uint result { get; set; }
}

[ProtoContract]
public sealed class msg_leave_table_req
{
    [ProtoMember(1)] public uint table_id { get; set; }
}

[ProtoContract]
public sealed class msg_leave_table_rep
{
    [ProtoMember(1)] public uint result { get; set; }
}

[ProtoContract]
public sealed class msg_notify_leave_rep
{
    [ProtoMember(1)] public uint result { get; set; }
}

[ProtoContract]
public sealed class msg_kick_out_room_rep
{
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract]
public sealed class msg_table_info_rep
{
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract]
public sealed class msg_table_ready_req
{
    [ProtoMember(1)] public uint ready { get; set; }
    [ProtoMember(2)] public int sel_seat { get; set; }
}

[ProtoContract]
public sealed class msg_table_ready_rep
{
    /// <summary>One for each seat.</summary>
    [ProtoMember(1)] public List<uint> readys { get; } = [];
    [ProtoMember(2)] public List<uint> auto_states { get; } = [];
}

/// <summary>
/// Travels as the plain number in TableChat.type and is cast back on arrival, so the order is part
/// of the protocol: Face is 1 and Eeffect is 4. A new kind belongs at the end.
/// </summary>
public enum ChatType { Face = 1, Character, Voice, Eeffect }

/// <summary>A line of chat, on its way to the server and back to everybody.</summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class TableChat
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public uint type { get; set; }
    /// <summary>What was said; of a voice clip, its address.</summary>
    [ProtoMember(3)] public byte[]? chat_msg { get; set; }
    [ProtoMember(4)] public uint to_uid { get; set; }
}

[ProtoContract] public sealed class msg_table_chat_req : TableChat;
[ProtoContract] public sealed class msg_table_chat_rep : TableChat;

[ProtoContract]
public sealed class msg_seat_info_rep
{
    [ProtoMember(1)] public List<seat_info> players { get; } = [];
}

[ProtoContract]
public sealed class seat_info
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public byte[]? name { get; set; }
    [ProtoMember(3)] public uint sex { get; set; }
    /// <summary>The player's room cards.</summary>
    [ProtoMember(4)] public long coin { get; set; }
    [ProtoMember(5)] public uint chairid { get; set; }
    [ProtoMember(6)] public uint head_icon { get; set; }
    [ProtoMember(7)] public long buyin { get; set; }
    [ProtoMember(8)] public long score { get; set; }
    [ProtoMember(9)] public uint login_ip { get; set; }
    /// <summary>
    /// PlayerReadyResponse compares this with the new list to see whether the player's own state
    /// has changed.
    /// </summary>
    [ProtoMember(10)] public bool is_ready { get; set; }
    [ProtoMember(11)] public bool is_leave { get; set; }
    [ProtoMember(12)] public byte[]? head_icon_url { get; set; }
    [ProtoMember(13)] public bool is_dealer { get; set; }
}

public enum RaceState { FINISH = 1, UNFINISH, OFFLINE, EXCEPTION }

[ProtoContract]
public sealed class msg_room_settle_req
{
    [ProtoMember(1)] public int no_param { get; set; }
}

/// <summary>How a race ended that the player had to leave.</summary>
[ProtoContract]
public sealed class msg_room_settle_rep
{
    [ProtoMember(1)] public List<msg_room_settle_Info> players { get; } = [];
}

[ProtoContract]
public sealed class msg_room_settle_Info
{
    /// <summary>
    /// RaceState has no member for 0, so without the initializer a new instance would hold a value
    /// with no name. IsRequired makes protobuf-net write the field whatever its value.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public RaceState state { get; set; } = RaceState.FINISH;
    [ProtoMember(2)] public uint uid { get; set; }
    /// <summary>The winner's is 1.</summary>
    [ProtoMember(3)] public uint rank { get; set; }
    [ProtoMember(4)] public float time { get; set; }
    [ProtoMember(5)] public byte[]? name { get; set; }
    [ProtoMember(6)] public byte[]? head { get; set; }
}
