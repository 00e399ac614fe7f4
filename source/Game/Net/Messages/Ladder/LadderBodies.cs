/*
 * Protobuf bodies for the ladder's requests and answers in the game protocol. LadderMessageHandler
 * fills the requests, and the response classes read the answers in their update methods. The
 * number in each ProtoMember is the field's place on the wire, so renaming a property is harmless,
 * while renumbering one breaks the exchange with the other side. Lists start empty and have no
 * setter, so an answer without entries leaves an empty list and not null.
 */
using ProtoBuf;

namespace Overdrift.Game;

/// <summary>The ladder's requests that ask for one thing only.</summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class NoParamReqMsg
{
    /// <summary>
    /// LadderMessageHandler leaves this at 0 in its requests; the message code tells the receiver
    /// what is asked.
    /// </summary>
    [ProtoMember(1)] public int no_param { get; set; }
}

[ProtoContract] public sealed class HistoricalRecordReqMsg : NoParamReqMsg;
[ProtoContract] public sealed class RankingListReqMsg : NoParamReqMsg;
[ProtoContract] public sealed class SeasonInfoReqMsg : NoParamReqMsg;
[ProtoContract] public sealed class SeasonAwardInfoReqMsg : NoParamReqMsg;
[ProtoContract] public sealed class ItemQueryReqMsg : NoParamReqMsg;

/// <summary>The player's last ladder races.</summary>
[ProtoContract]
public sealed class HistoricalRecordRespMsg
{
    [ProtoMember(1)] public List<HistoricalRecordItem> items { get; } = [];
}

/// <summary>
/// Both times are text, though one holds a number of seconds, so they must be parsed before they
/// can be compared or added.
/// </summary>
[ProtoContract]
public sealed class HistoricalRecordItem
{
    [ProtoMember(1, IsRequired = true)] public int mapId { get; set; }
    [ProtoMember(2, IsRequired = true)] public int rankIndex { get; set; }
    /// <summary>Ladder points won.</summary>
    [ProtoMember(3, IsRequired = true)] public int score { get; set; }
    [ProtoMember(4, IsRequired = true)] public int carId { get; set; }
    /// <summary>Seconds that the race took.</summary>
    [ProtoMember(5, IsRequired = true)] public string mathTime { get; set; } = "";
    /// <summary>The day.</summary>
    [ProtoMember(6, IsRequired = true)] public string time { get; set; } = "";
}

/// <summary>
/// The lines are of the same type as in the web lists, so a change to LadderTopListItem reaches
/// this answer too.
/// </summary>
[ProtoContract]
public sealed class RankingListRespMsg
{
    [ProtoMember(1)] public List<LadderTopListItem> topLists { get; } = [];
}

/// <summary>A finished race, first to last.</summary>
[ProtoContract]
public sealed class LadderSettleReqMsg
{
    [ProtoMember(1)] public List<PlayerRankInfo> _players { get; } = [];
}

[ProtoContract]
public sealed class PlayerRankInfo
{
    /// <summary>
    /// LadderMessageHandler.note parses this from the car's id and sends 0 when the id is no
    /// number.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public uint uid { get; set; }
    /// <summary>
    /// Set from time &gt; 0, so a time of exactly 0 counts as not finished.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public bool isFinish { get; set; }
    /// <summary>−1 for whoever did not finish.</summary>
    [ProtoMember(3, IsRequired = true)] public float time { get; set; }
    /// <summary>
    /// Counted from 1: note adds 1 to the place in the list, so the first car has 1.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public int rankIndex { get; set; }
}

/// <summary>What the race brought.</summary>
[ProtoContract]
public sealed class LadderSettleRespMsg : IPrize
{
    /// <summary>
    /// RankingSettleResponse pays this and extraGold separately, both as gold: 300 and 50 bring
    /// 350.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int gold { get; set; }
    [ProtoMember(2, IsRequired = true)] public int extraGold { get; set; }
    [ProtoMember(3, IsRequired = true)] public int refit { get; set; }
    /// <summary>
    /// The stored score is not raised by this; it is replaced by integral, which already is the
    /// whole.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public int addIntegral { get; set; }
    /// <summary>The ladder score after the race.</summary>
    [ProtoMember(5, IsRequired = true)] public int integral { get; set; }
    /// <summary>
    /// On a repeated answer, 0 means that nothing was paid, and RankingSettleResponse then drops
    /// the message.
    /// </summary>
    [ProtoMember(100)] public ulong receipt { get; set; }
}

[ProtoContract]
public sealed class SeasonInfoRespMsg
{
    [ProtoMember(1, IsRequired = true)] public string id { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string startTime { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string endTime { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int integral { get; set; }
    [ProtoMember(5, IsRequired = true)] public bool isHasSupply { get; set; }
}

/// <summary>
/// Filled by matchOpponent from the last car driven, the ladder's current item and the car string.
/// </summary>
[ProtoContract]
public sealed class MatchOpponentReqMsg
{
    [ProtoMember(1, IsRequired = true)] public int carId { get; set; }
    /// <summary>The special item for this race; 0 for none.</summary>
    [ProtoMember(2, IsRequired = true)] public int itemId { get; set; }
    /// <summary>The player's car string.</summary>
    [ProtoMember(3, IsRequired = true)] public string info { get; set; } = "";
}

/// <summary>
/// The cars and the map together make the race in createRaceData. The time stays text and goes to
/// the ladder entity as it is.
/// </summary>
[ProtoContract]
public sealed class MatchOpponentRespMsg
{
    [ProtoMember(1)] public List<LadderCarInfoItem> carList { get; } = [];
    /// <summary>The fastest time on this track, in seconds.</summary>
    [ProtoMember(2, IsRequired = true)] public string time { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int mapId { get; set; }
}

[ProtoContract]
public sealed class LadderCarInfoItem
{
    /// <summary>
    /// Signed here, but unsigned in PlayerRankInfo.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int uid { get; set; }
    /// <summary>Address of the driver's picture.</summary>
    [ProtoMember(2, IsRequired = true)] public byte[] portrait { get; set; } = [];
    [ProtoMember(3, IsRequired = true)] public int integral { get; set; }
    [ProtoMember(4, IsRequired = true)] public string carStatus { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public string nikeName { get; set; } = "";
}

/// <summary>
/// The text is kept whole in the ladder entity, and the award view is then told to refresh.
/// </summary>
[ProtoContract]
public sealed class SeasonAwardInfoRespMsg
{
    [ProtoMember(1, IsRequired = true), ServerText] public string info { get; set; } = "";
}
