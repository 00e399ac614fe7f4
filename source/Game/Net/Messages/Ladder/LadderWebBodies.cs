/*
 * Protobuf bodies for the ladder's players, top lists, opponents, season awards, season dates and
 * news. The requests all carry machineId, since the device stands for the player. Awards take two
 * exchanges: RewardReq brings the waiting ones in RewardRes, then RewardConfirmReq names one by
 * its rewardId and RewardConfirmRes tells how that went. Field numbers are the wire format and
 * must not change. Required fields are written even at 0 or empty, while for the others a number
 * of 0 cannot be told from one that was not sent.
 */
using ProtoBuf;

namespace Overdrift.Game;

/// <summary>A ladder player, as the server keeps and lists them.</summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class LadderPlayerMsg
{
    /// <summary>The device is who the player is.</summary>
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    /// <summary>
    /// A number here, while LadderCarInfoItem carries the picture's address as bytes; one cannot be
    /// copied into the other.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int portrait { get; set; }
    [ProtoMember(3, IsRequired = true)] public int grading { get; set; }
    [ProtoMember(4, IsRequired = true)] public int integral { get; set; }
    [ProtoMember(5, IsRequired = true)] public int licence { get; set; }
    [ProtoMember(6, IsRequired = true)] public int prValue { get; set; }
    [ProtoMember(7, IsRequired = true)] public int level { get; set; }
    /// <summary>The player's car string.</summary>
    [ProtoMember(8, IsRequired = true)] public string carStatus { get; set; } = "";
    [ProtoMember(9, IsRequired = true)] public int status { get; set; }
    [ProtoMember(10, IsRequired = true)] public string nikeName { get; set; } = "";
}

/// <summary>A line of every list of players.</summary>
[ProtoContract]
public sealed class LadderTopListItem : LadderPlayerMsg
{
    /// <summary>
    /// The base class takes the numbers 1 to 10, so a subclass starts at 11. A new field in the
    /// base has to avoid the numbers that subclasses use.
    /// </summary>
    [ProtoMember(11, IsRequired = true)] public int rank { get; set; }
}

/// <summary>
/// Neither adds a field; the type alone tells the two requests apart.
/// </summary>
[ProtoContract] public sealed class LadderClearingRequest : LadderPlayerMsg;
[ProtoContract] public sealed class PlayerInfoRequest : LadderPlayerMsg;

/// <summary>Players as the server keeps them.</summary>
public static class PlayerActiveResponse
{
    /// <summary>
    /// Nested, so code has to write PlayerActiveResponse.PlayerInfo; the outer class is static and
    /// is never a message itself.
    /// </summary>
    [ProtoContract] public sealed class PlayerInfo : LadderPlayerMsg;
}

[ProtoContract]
public sealed class PlayerActiveRequest : LadderPlayerMsg
{
    /// <summary>
    /// Shares number 11 with LadderTopListItem.rank. That is no clash, because they are different
    /// messages, but the one must not be read as the other.
    /// </summary>
    [ProtoMember(11, IsRequired = true)] public string channelId { get; set; } = "";
}

[ProtoContract]
public sealed class NickNameRequest
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string nickname { get; set; } = "";
}

[ProtoContract]
public sealed class NickNameResponse
{
    /// <summary>
    /// Text, as in CommonResponse, so it is compared with a string, unlike the numeric status of
    /// RewardConfirmRes.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string code { get; set; } = "";
}

[ProtoContract]
public sealed class CommonResponse
{
    [ProtoMember(1, IsRequired = true)] public string url { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string code { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string message { get; set; } = "";
}

[ProtoContract]
public sealed class LadderTopListRequest
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
}

/// <summary>
/// Has the same layout as RankingListRespMsg: one list of LadderTopListItem under number 1.
/// </summary>
[ProtoContract]
public sealed class LadderTopList
{
    [ProtoMember(1)] public List<LadderTopListItem> topLists { get; } = [];
}

[ProtoContract]
public sealed class LadderSelect
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
}

/// <summary>Opponents for a race.</summary>
[ProtoContract]
public sealed class LadderSelectList
{
    /// <summary>
    /// Full player lines, whereas MatchOpponentRespMsg wants LadderCarInfoItem, so the opponents
    /// must be converted before a race can use them.
    /// </summary>
    [ProtoMember(1)] public List<LadderTopListItem> selectLists { get; } = [];
    [ProtoMember(2, IsRequired = true)] public int integral { get; set; }
}

[ProtoContract]
public sealed class RewardReq
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    /// <summary>
    /// Optional, unlike machineId: a request without it still names the player by the device.
    /// </summary>
    [ProtoMember(2)] public int playerId { get; set; }
}

/// <summary>Season awards that wait for the player.</summary>
[ProtoContract]
public sealed class RewardRes
{
    /// <summary>
    /// Empty when no award waits.
    /// </summary>
    [ProtoMember(1)] public List<RewardMsgItem> msgItem { get; } = [];
    [ProtoMember(2, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int playerId { get; set; }
    /// <summary>The ladder score before the awards.</summary>
    [ProtoMember(4)] public int lastIntegral { get; set; }

    /// <summary>
    /// In items, "_" parts the entries and ":" the two numbers of an entry, so "1:500_2:30" holds
    /// two entries, 1 with 500 and 2 with 30. ItemQueryRespMsg uses ";" and "," instead, so the two
    /// texts need different parsing.
    /// </summary>
    [ProtoContract]
    public sealed class RewardMsgItem
    {
        /// <summary>
        /// The key for the confirmation: RewardConfirmReq sends it back for the one award it means.
        /// </summary>
        [ProtoMember(1, IsRequired = true)] public int rewardId { get; set; }
        /// <summary>"1:500_2:30"</summary>
        [ProtoMember(2)] public string items { get; set; } = "";
        [ProtoMember(3, IsRequired = true)] public int itemType { get; set; }
        [ProtoMember(4, IsRequired = true)] public int season { get; set; }
        [ProtoMember(5), ServerText] public string desc { get; set; } = "";
    }
}

/// <summary>
/// Confirms a single award; several waiting awards need one request each.
/// </summary>
[ProtoContract]
public sealed class RewardConfirmReq
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(2)] public int playerId { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rewardId { get; set; }
}

/// <summary>
/// Repeats the ids of the request, so that the answer can be matched to its award.
/// </summary>
[ProtoContract]
public sealed class RewardConfirmRes
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int playerId { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rewardId { get; set; }
    /// <summary>0 when the award was handed over.</summary>
    [ProtoMember(4, IsRequired = true)] public int status { get; set; }
}

/// <summary>
/// Both season questions need only the device and the channel, and differ by type alone.
/// </summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class SeasonReq
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string channelId { get; set; } = "";
}

[ProtoContract] public sealed class SeasonConfigReq : SeasonReq;
[ProtoContract] public sealed class SeasonResultReq : SeasonReq;

/// <summary>
/// The first three fields match SeasonInfoRespMsg in number and type, but from 4 on they part:
/// there 4 is the score as a number, here it is a text. The values must therefore be copied one by
/// one. As text, integral can tell a missing score, "", from a score of "0".
/// </summary>
[ProtoContract]
public sealed class SeasonConfigRes
{
    [ProtoMember(1, IsRequired = true)] public string id { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string startTime { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string endTime { get; set; } = "";
    [ProtoMember(4), ServerText] public string desc { get; set; } = "";
    [ProtoMember(5)] public string contactInfo { get; set; } = "";
    /// <summary>The player's ladder score; empty when the server has none.</summary>
    [ProtoMember(6)] public string integral { get; set; } = "";
}

/// <summary>Who won what in the last season.</summary>
[ProtoContract]
public sealed class SeasonResults
{
    /// <summary>
    /// One entry for each winner, with the prizes as text in items.
    /// </summary>
    [ProtoMember(1)] public List<SeasonResultsItem> seasonLists { get; } = [];
    [ProtoMember(2, IsRequired = true)] public string startTime { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string endTime { get; set; } = "";
    [ProtoMember(4)] public string contactInfo { get; set; } = "";
    /// <summary>
    /// The reward period is apart from the season's own start and end, and may be missing; it is
    /// then empty.
    /// </summary>
    [ProtoMember(5)] public string startRewardTime { get; set; } = "";
    [ProtoMember(6)] public string endRewardTime { get; set; } = "";

    [ProtoContract]
    public sealed class SeasonResultsItem
    {
        [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
        [ProtoMember(2, IsRequired = true)] public int playerId { get; set; }
        [ProtoMember(3, IsRequired = true)] public string nickName { get; set; } = "";
        [ProtoMember(4, IsRequired = true)] public string items { get; set; } = "";
    }
}

/// <summary>News for the marquee.</summary>
[ProtoContract]
public sealed class NoticeMsgRes
{
    [ProtoMember(1)] public List<NoticeMsgItem> msgItem { get; } = [];

    /// <summary>
    /// Holds what MarqueeMessage holds, but all as text: there the type and the id are numbers and
    /// the name is bytes. Each field must be converted on the way to the marquee, and a text that
    /// is no number needs handling.
    /// </summary>
    [ProtoContract]
    public sealed class NoticeMsgItem
    {
        /// <summary>
        /// Decides whether desc is the number of a car or of a grade.
        /// </summary>
        [ProtoMember(1, IsRequired = true)] public string type { get; set; } = "";
        [ProtoMember(2, IsRequired = true)] public string palyerName { get; set; } = "";
        /// <summary>The number of a car or a grade.</summary>
        [ProtoMember(3, IsRequired = true)] public string desc { get; set; } = "";
    }
}
