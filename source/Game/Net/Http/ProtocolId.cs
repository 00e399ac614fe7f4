/*
 * Numbers the web requests and ties them to paths: HttpProtocolId.getURL puts the description
 * straight behind the server's address, so LOGIN asks for "DailyLogin" there, and the response
 * carries the same id back to its hearers.
 */
namespace Overdrift.Game;

/// <summary>Requests to the web server, with their paths.</summary>
public enum ProtocolId
{
    [EnumDescription("DailyLogin")] LOGIN = 101,
    [EnumDescription("PlayersNickName")] PLAYERS_NICK_NAME = 102,
    [EnumDescription("ladderTopList")] LADDER_TOP = 103,
    [EnumDescription("PlayersArchive")] PLAYERS_ARCHIVE = 104,
    [EnumDescription("ladderClearing")] RANK_SETTLE = 105,
    [EnumDescription("ladderSelect")] MATH_OPPONENT = 106,
    [EnumDescription("rechargeOrder")] PAY_ORDER = 107,
    [EnumDescription("RewardCheck")] AWARD_CHECK = 108,
    [EnumDescription("rewardConfirm")] AWARD_CONFIRM = 109,
    [EnumDescription("seasonConfig")] AWARD_SEASON = 110,
    [EnumDescription("userLog")] USERLOG = 111,
    [EnumDescription("seasonResult")] SEASON_RESULTS = 112,
    /// <summary>
    /// Shares its path with AWARD_SEASON, so only the id tells their answers apart.
    /// </summary>
    [EnumDescription("seasonConfig")] AWARD_SEASON_BG = 113,
    /// <summary>Has an address of its own.</summary>
    QUERY_CHANNEL = 150,
    [EnumDescription("noticeMsg")] MARQUEE = 201,
}
