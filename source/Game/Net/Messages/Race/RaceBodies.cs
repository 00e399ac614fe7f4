/*
 * Protobuf bodies for races between several machines: car positions, loading, ranks, player
 * states, computer drivers and their settings. They hold data only; the message classes wrap them
 * with a code, and the race handler fills or routes those. A field's number is its identity on the
 * wire and must not be changed or reused. protobuf-net leaves out a plain value that equals its
 * default, so an absent number reads as 0, and the fields marked as required or given another
 * default are the exceptions. Lists have no setter and start empty, so they can be looped over
 * unchecked.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Overdrift.Game;

/// <summary>One car at one moment.</summary>
[ProtoContract]
public sealed class RaceDriveInfo
{
    /// <summary>
    /// Unsigned and 32 bits wide, whereas the id in PlayerConnectReqMsg is a long: an id above
    /// 4294967295 doesn't fit here.
    /// </summary>
    [ProtoMember(1)] public uint uid { get; set; }
    /// <summary>One byte of it counts.</summary>
    [ProtoMember(2)] public uint lap { get; set; }
    /// <summary>The car's own race clock, in seconds.</summary>
    [ProtoMember(3)] public float timestamp { get; set; }
    [ProtoMember(4)] public float speed { get; set; }
    /// <summary>
    /// Position and rotation go as three floats each, so sender and receiver must assign the axes
    /// alike.
    /// </summary>
    [ProtoMember(5)] public float positionX { get; set; }
    [ProtoMember(6)] public float positionY { get; set; }
    [ProtoMember(7)] public float positionZ { get; set; }
    [ProtoMember(8)] public float rotationX { get; set; }
    [ProtoMember(9)] public float rotationY { get; set; }
    [ProtoMember(10)] public float rotationZ { get; set; }
    /// <summary>Sixteen bits: which effects are to be seen.</summary>
    [ProtoMember(11)] public ulong artState { get; set; }
    /// <summary>A bit for each lasting buff.</summary>
    [ProtoMember(12)] public ulong buffState { get; set; }
    [ProtoMember(13)] public float remainDis { get; set; }
    [ProtoMember(14)] public bool isFinish { get; set; }
    [ProtoMember(15)] public bool isColliction { get; set; }
    [ProtoMember(16)] public bool isDrift { get; set; }
    /// <summary>The oldest waypoint passed that was not told yet.</summary>
    [ProtoMember(17)] public List<WayPoint> wayPoint { get; } = [];
}

[ProtoContract]
public sealed class WayPoint
{
    [ProtoMember(1)] public uint way { get; set; }
    [ProtoMember(2)] public uint point { get; set; }
    [ProtoMember(3)] public uint uniqueId { get; set; }
}

[ProtoContract]
public sealed class RaceSyncReq
{
    /// <summary>
    /// Null until the sender sets it; a null is left out of the message, so a reader must be ready
    /// to find none.
    /// </summary>
    [ProtoMember(1)] public RaceDriveInfo? syncInfo { get; set; }
}

[ProtoContract]
public sealed class RaceSyncBroadCast
{
    /// <summary>
    /// RaceSynResponse announces each entry by itself, so the length of this list is the number of
    /// notifications.
    /// </summary>
    [ProtoMember(1)] public List<RaceDriveInfo> otherInfo { get; } = [];
}

/// <summary>The race of a full room: its cars, in the order of the seats.</summary>
[ProtoContract]
public sealed class RaceStartLoadBroadCast
{
    [ProtoMember(1)] public List<RaceCarInfo> carInfo { get; } = [];
    /// <summary>The competition; one byte of it counts.</summary>
    [ProtoMember(2)] public uint mapId { get; set; }
}

[ProtoContract]
public sealed class RaceCarInfo
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public uint carId { get; set; }
    /// <summary>The lane on the grid.</summary>
    [ProtoMember(3)] public uint wayNo { get; set; }
}

/// <summary>
/// Required because loading starts at 0: protobuf-net would otherwise leave a 0 out, and the body
/// would be empty.
/// </summary>
[ProtoContract]
public sealed class RaceLoadProgressReq
{
    /// <summary>Percent.</summary>
    [ProtoMember(1, IsRequired = true)] public uint progress { get; set; }
}

[ProtoContract]
public sealed class RaceLoadProgressBroadCast
{
    /// <summary>
    /// Starts with an object so that RaceLoadNotifyResponse can read the id and the percentage
    /// without a null check.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public RaceLoadProgress progress { get; set; } = new();
}

[ProtoContract]
public sealed class RaceLoadProgress
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public uint progress { get; set; }
}

[ProtoContract]
public sealed class FinishLoadingBroadCast
{
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract]
public sealed class StartRaceBroadCast
{
    /// <summary>
    /// Not read by RaceStartResponse: the arrival of the message is the whole news.
    /// </summary>
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract]
public sealed class RaceResultReq
{
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract]
public sealed class RaceCountDownBroadCast
{
    [ProtoMember(1)] public uint timestamp { get; set; }
}

[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class RaceRanks
{
    /// <summary>
    /// Shared by the broadcast during the race and the final result, so listeners read both the
    /// same way. The two classes exist to give each message code its own body type.
    /// </summary>
    [ProtoMember(1)] public List<RankInfo> rankInfo { get; } = [];
}

[ProtoContract] public sealed class RaceRankBroadCast : RaceRanks;
[ProtoContract] public sealed class RaceResultResp : RaceRanks;

[ProtoContract]
public sealed class RankInfo
{
    [ProtoMember(1)] public uint uid { get; set; }
    [ProtoMember(2)] public uint rank { get; set; }
    [ProtoMember(3)] public uint time { get; set; }
    /// <summary>
    /// The attribute and the initialiser must name the same state. protobuf-net doesn't write a
    /// value equal to DefaultValue, and the reader then keeps what the initialiser set; if they
    /// differed, a finished player would arrive with another state.
    /// </summary>
    [ProtoMember(4), DefaultValue(RaceState.FINISH)] public RaceState state { get; set; } = RaceState.FINISH;
}

[ProtoContract]
public sealed class RaceStateBroadCast
{
    [ProtoMember(1)] public List<RaceStateInfo> state { get; } = [];
}

[ProtoContract]
public sealed class RaceStateInfo
{
    [ProtoMember(1)] public uint uid { get; set; }
    /// <summary>
    /// Follows the same rule as the state in RankInfo: change the attribute and the initialiser
    /// together.
    /// </summary>
    [ProtoMember(2), DefaultValue(RaceState.FINISH)] public RaceState state { get; set; } = RaceState.FINISH;
}

/// <summary>
/// Sent as numbers from NO at 0 to OVERTAKE_END at 4. A new type put in the middle would shift the
/// later ones, and 0 must stay NO because an absent field reads as 0.
/// </summary>
public enum RaceAIType { NO, START, CHASE, OVERTAKE_BEGIN, OVERTAKE_END }

/// <summary>What the server's computer driver does with the player's car.</summary>
[ProtoContract]
public sealed class RaceAIResp
{
    [ProtoMember(1)] public RaceAIType type { get; set; }
    [ProtoMember(2)] public float acc { get; set; }
    /// <summary>By how many percent its speed changes.</summary>
    [ProtoMember(3)] public float speed { get; set; }
    [ProtoMember(4)] public float moveDis { get; set; }
    [ProtoMember(5)] public uint targetCar { get; set; }
}

/// <summary><see cref="AIConfig"/> for the server.</summary>
[ProtoContract]
public sealed class RaceSceneConfigAI
{
    /// <summary>
    /// Required, like the other nine, so that a setting of 0 is really sent and can be told from
    /// one that was left out. They are unsigned whole numbers, so fractions and negative values
    /// have no place here.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public uint RaceStart_Cooling { get; set; }
    [ProtoMember(2, IsRequired = true)] public uint RaceStart_Acceleration { get; set; }
    [ProtoMember(3, IsRequired = true)] public uint RaceStart_Time { get; set; }
    [ProtoMember(4, IsRequired = true)] public uint RaceChase_Distance { get; set; }
    [ProtoMember(5, IsRequired = true)] public uint RaceChase_Cooling { get; set; }
    [ProtoMember(6, IsRequired = true)] public uint RaceChase_Percent { get; set; }
    [ProtoMember(7, IsRequired = true)] public uint RaceChase_Limit { get; set; }
    [ProtoMember(8, IsRequired = true)] public uint RaceChase_Probability { get; set; }
    [ProtoMember(9, IsRequired = true)] public uint RaceChase_RaiseSpeed { get; set; }
    [ProtoMember(10, IsRequired = true)] public uint RaceChase_Time { get; set; }
}
