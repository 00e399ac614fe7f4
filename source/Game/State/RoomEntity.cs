namespace Overdrift.Game;

/// <summary>Where a player goes who has come back after a loss.</summary>
public enum ReconnectType { None, ToMatch, ToMain, ToRoom }

/// <summary>The room that the player is in with others. It is not saved.</summary>
public sealed class RoomEntity
{
    /// <summary>Guests may log in.</summary>
    public bool isYouKe { get; set; }
    /// <summary>The server's id of the room; 0 outside of one.</summary>
    public uint roomID { get; set; }
    /// <summary>The room's six digits; empty outside of one.</summary>
    public string passwd { get; set; } = "";
    /// <summary>The player's account on the game server.</summary>
    public base_info? baseInfo { get; set; }
    public List<RoomSeatData>? players { get; set; }
    /// <summary>Who drives in the room's race.</summary>
    public List<PVPPlayerData>? _playersMathInfo { get; set; }
    /// <summary>Pictures of players by their addresses.</summary>
    public Dictionary<string, Sprite> heads = [];
    /// <summary>Of a race that ended while the player was away; the room shows it.</summary>
    public msg_room_settle_rep? MissedResult { get; set; }
    /// <summary>What friends who are back from a race have said to the player who was not; the room shows it.</summary>
    public List<PlayerChatResponse> MissedWords { get; } = [];
    /// <summary>Leads back into a running race, for a player who is still logging in.</summary>
    public Action? OnceInLobby { get; set; }
    public ReconnectType ReconnectType { get; set; }
    /// <summary>A race with others has begun and not ended.</summary>
    public bool isHasNotFinishMath { get; set; }
}

public sealed class RoomSeatData
{
    public uint uid { get; set; }
    public string name { get; set; } = "";
    public uint sex { get; set; }
    public long roomCard { get; set; }
    public uint chairid { get; set; }
    public uint head_icon { get; set; }
    public long buyin { get; set; }
    public long score { get; set; }
    public uint login_ip { get; set; }
    public bool is_ready { get; set; }
    public bool is_leave { get; set; }
    public bool is_dealer { get; set; }
    public string head_icon_url { get; set; } = "";
}

/// <summary>A player of a room, as its lists show them.</summary>
public sealed class RoomPlayerData
{
    public uint _uid { get; set; }
    public string _head { get; set; } = "";
    public string _name { get; set; } = "";
    public int _seatIdx { get; set; }
    public int _coin { get; set; }
}

/// <summary>A player of a race in the local network, as its host knows them.</summary>
public sealed class ClientData
{
    /// <summary>0 for the host's own player.</summary>
    public long _networkId { get; set; }
    public long _uid { get; set; }
    public string _name { get; set; } = "";
    public bool _isFinish { get; set; }
}
