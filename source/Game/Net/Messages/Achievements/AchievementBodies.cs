/*
 * Bodies of the achievement requests and their answers, in protobuf-net's format. The number of a
 * member goes over the wire and its name does not, so a member can be renamed but not renumbered.
 * By default a 0 or false is left out when written and reads back as 0 or false.
 * AchievementMessageHandler fills the requests, and the response classes act on the answers.
 */
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class AchievementReqMsg
{
    [ProtoMember(1)] public int achievement { get; set; }
}

[ProtoContract]
public sealed class AchievementRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    /// <summary>
    /// Without a setter protobuf-net adds to the list that is there: a kind without goals stays an
    /// empty list, not null.
    /// </summary>
    [ProtoMember(2)] public List<AchievementEntityData> clasicalData { get; } = [];
    [ProtoMember(3)] public List<AchievementEntityData> itemData { get; } = [];
    [ProtoMember(4)] public List<AchievementEntityData> roleData { get; } = [];
    [ProtoMember(5)] public List<AchievementEntityData> modData { get; } = [];
    [ProtoMember(6)] public List<AchievementEntityData> otherData { get; } = [];
}

[ProtoContract]
public sealed class AchievementEntityData
{
    /// <summary>One byte of it counts.</summary>
    [ProtoMember(1)] public int achievementId { get; set; }
    /// <summary>
    /// The greater of this and the known rate is kept: 0.4 arriving against 0.7 here leaves 0.7.
    /// </summary>
    [ProtoMember(2)] public float rate { get; set; }
    [ProtoMember(3)] public int state { get; set; }
}

[ProtoContract]
public sealed class RaceAchievementReqMsg
{
    [ProtoMember(1)] public RacingStatistics? achievement { get; set; }
}

/// <summary>What the player has done so far in this run.</summary>
[ProtoContract]
public sealed class RacingStatistics
{
    [ProtoMember(1)] public int itemAttackNum { get; set; }
    [ProtoMember(2)] public int itemDefenseNum { get; set; }
    [ProtoMember(3)] public int itemAcc { get; set; }
    [ProtoMember(4)] public float drift { get; set; }
    [ProtoMember(5)] public float accTime { get; set; }
    [ProtoMember(6)] public float airTime { get; set; }
    [ProtoMember(7)] public int accTimes { get; set; }
    [ProtoMember(8)] public int itemPickItemBox { get; set; }
}

[ProtoContract]
public sealed class RaceAchievementRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
}

[ProtoContract]
public sealed class achievementReceiveReqMsg
{
    [ProtoMember(1)] public int achievementType { get; set; }
    [ProtoMember(2)] public int achievementId { get; set; }
}

/// <summary>
/// Names the goal again, so that the response needs no memory of the request. A refusal needs both
/// numbers too: they tell whether the reward was received before.
/// </summary>
[ProtoContract]
public sealed class achievementReceiveRespMsg : IVerdict, IPrize
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    [ProtoMember(2)] public int achievementType { get; set; }
    [ProtoMember(3)] public int achievementId { get; set; }
    [ProtoMember(100)] public ulong receipt { get; set; }
}
