/*
 * Data that room messages and room code fill in and read: settings, members, match, load and car
 * details. The classes have fields only and keep nothing in step, so whoever fills an array also
 * sets the count beside it. All but the room settings and NetSynData derive from the older
 * response base and inherit its time and session id. Arrays, lists and texts start empty, so a
 * fresh object can be looped over at once.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The numbers travel in RoomConfigRequest, so new types belong at the end. Plain modes are even
/// and their PROPS twins follow as odd: TEAM_DEATHMATCH is 2, TEAM_DEATHMATCH_PROPS 3.
/// </summary>
public enum RaceType : byte { FREE_FOR_ALL, FREE_FOR_ALL_PROPS, TEAM_DEATHMATCH, TEAM_DEATHMATCH_PROPS, TOURNAMENT, TOURNAMENT_PROPS }
/// <summary>
/// CREATING is 0, so a room record whose state was not set yet reads as being created.
/// </summary>
public enum RoomState { CREATING, OPEN, GAMING, CLOSED }

public sealed class PVPRoomConfigInfoData
{
    public string name = "", password = "";
    public int map;
    public RaceType raceType;
}

public sealed class PVPRoomInfoResponseData : BaseResponseProtocolData
{
    public long roomId;
    public string name = "";
    public byte locked;
    public RaceType raceType;
    public int map;
    public RoomState roomState;
    public bool loading;
    public byte gamerCount;
    public PVPPlayerData[] gamers = [];
    public byte placeCount;
    public int[] placeState = [];
}

public sealed class PVPRoomMatchInfoResponseData : BaseResponseProtocolData
{
    public byte gamerCount;
    public long[] uid = [];
    public short propsBoxCount;
    public int[] propsBoxId = [];
}

public sealed class PVPRoomLoadResponseData : BaseResponseProtocolData
{
    public short propsSdid, propsCount;
    public int[] propsId = [];
}

public sealed class PVPRoomEquipData : BaseResponseProtocolData
{
    public short carId;
    public byte extensionCount;
    public List<long> extensionId = [];
}

public sealed class PVPCarInfoData : BaseResponseProtocolData
{
    public short carId;
    public string mods = "";
}

public sealed class PVPCreateRoomResponseData : BaseResponseProtocolData
{
    public long roomId;
    public string roomAddress = "";
}

public sealed class PVPJoinRoomData : BaseResponseProtocolData
{
    public string roomAddress = "";
}

public sealed class PVPRefreshRoomData : BaseResponseProtocolData
{
    public short roomCount;
    public int newScanHint;
}

/// <summary>One car at one moment, as older races told it.</summary>
public sealed class NetSynData
{
    public long _UID;
    public byte _lap;
    public float _timestamp, _speed;
    public Vector3 _position, _rotation;
    public ulong _state, _buffState;
    public int[] _pathPoint = [];
}
