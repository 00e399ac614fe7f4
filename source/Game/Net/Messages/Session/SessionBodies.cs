/*
 * Holds the bodies of session messages: heartbeat, login, account data and game records. They
 * carry no logic; message classes such as PlayerLoginResponse name one as their type argument, and
 * their update() reads the fields that protobuf-net filled. The number in each ProtoMember, not
 * the property's name, identifies a field on the wire, so numbers and types must stay in step with
 * the server.
 */
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class msg_heart_test
{
    [ProtoMember(1)] public ulong svr_time { get; set; }
}

[ProtoContract]
public sealed class msg_heart_rep
{
    [ProtoMember(1)] public ulong svr_time { get; set; }
}

[ProtoContract]
public sealed class msg_login_req
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public byte[]? key { get; set; }
    [ProtoMember(3)] public byte[]? deviceid { get; set; }
    /// <summary>The last of each server that has paid the player.</summary>
    [ProtoMember(100)] public List<ulong> receipts { get; } = [];
}

/// <summary>
/// A field missing on the wire keeps its property's default, so an answer without a result reads 0,
/// and PlayerLoginResponse takes everything but 1 as a refusal.
/// </summary>
[ProtoContract]
public sealed class msg_login_rep
{
    /// <summary>1 for success.</summary>
    [ProtoMember(1)] public uint result { get; set; }
    [ProtoMember(2)] public uint server_time { get; set; }
}

[ProtoContract]
public sealed class msg_enter_game_rep
{
    [ProtoMember(1)] public uint result { get; set; }
}

[ProtoContract]
public sealed class msg_player_data_rep
{
    /// <summary>
    /// PlayerInfoResponse assigns this object whole, so a field the server left out arrives as its
    /// default and does not keep the earlier value.
    /// </summary>
    [ProtoMember(1)] public base_info? base_data { get; set; }
}

/// <summary>The player's account as the game server has it.</summary>
[ProtoContract]
public sealed class base_info
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public byte[]? name { get; set; }
    [ProtoMember(3)] public uint sex { get; set; }
    [ProtoMember(4)] public long room_card { get; set; }
    [ProtoMember(5)] public long coin { get; set; }
    [ProtoMember(6)] public long safe_coin { get; set; }
    [ProtoMember(7)] public uint vip { get; set; }
    [ProtoMember(8)] public uint safeboxstate { get; set; }
    [ProtoMember(9)] public uint clogin { get; set; }
    [ProtoMember(10)] public uint weeklogin { get; set; }
    [ProtoMember(11)] public uint reward { get; set; }
    [ProtoMember(12)] public uint bankrupt { get; set; }
    [ProtoMember(13)] public uint head_icon { get; set; }
    [ProtoMember(14)] public uint login_ip { get; set; }
    [ProtoMember(15)] public uint all_login_days { get; set; }
    [ProtoMember(16)] public byte[]? head_icon_url { get; set; }
    [ProtoMember(17)] public string curr_pwd { get; set; } = "";
    [ProtoMember(18)] public int play_slot_machine_count { get; set; }
}

[ProtoContract]
public sealed class msg_update_acc_value
{
    [ProtoMember(1)] public long room_card { get; set; }
    [ProtoMember(2)] public long coin { get; set; }
    [ProtoMember(3)] public long safe_coin { get; set; }
}

/// <summary>How the player has done in one kind of game.</summary>
[ProtoContract]
public sealed class game_data_info
{
    [ProtoMember(1)] public uint game_type { get; set; }
    [ProtoMember(2)] public uint win { get; set; }
    [ProtoMember(3)] public uint lose { get; set; }
    [ProtoMember(4)] public long maxwin { get; set; }
    /// <summary>
    /// Has no setter: the serializer adds to this list, which exists from the start and stays empty
    /// when the field is absent.
    /// </summary>
    [ProtoMember(5)] public List<uint> maxcard { get; } = [];
    [ProtoMember(6)] public long daywin { get; set; }
}
