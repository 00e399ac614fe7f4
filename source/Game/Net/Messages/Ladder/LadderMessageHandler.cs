using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The ladder: matches, ranks and seasons. <see cref="LadderAlone"/> answers a player without a server.</summary>
public sealed class LadderMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_HISTORICAL_RECORD_REP => new RankingRecentResponse(),
        MsgCode.S2C_RANKING_LIST_REP => new RankingListResponse(),
        MsgCode.S2C_LADDER_SETTLE_REP => new RankingSettleResponse(),
        MsgCode.S2C_SEASON_INFO_REP => new SeasonInfoResponse(),
        MsgCode.S2C_MATCH_OPPONENT_REP => new StartGameResponse(),
        MsgCode.S2C_AWARD_INFO_REP => new RankingAwardInfoResponse(),
        MsgCode.S2C_AWARD_MAIL_REP => new AwardMailResponse(),
        MsgCode.S2C_SEND_CAR_REP => new SendCarResponse(),
        MsgCode.S2C_MARQUEE_REP => new MarqueeResponse(),
        MsgCode.S2C_ITEM_QUERY_REP => new ItemQueryResponse(),
        MsgCode.S2C_ITEM_BUY_REP => new ItemBuyResponse(),
        _ => null,
    };

    /// <summary>A server on this very machine needs no network.</summary>
    public static bool isReachable => PlatformManager.Instance._deviceInfo.getNetworkState() != NetworkState.None || NetworkManager.Instance._tcp!._netTcpClient._isConnected;

    public void seasonInfo() => exchange(new SeasonInfoRequest(), LadderAlone.Season);
    public void seasonAward() => exchange(new RankingAwardInfoRequest(), LadderAlone.Awards);
    public void recent() => exchange(new RankingRecentRequest(), LadderAlone.Recent);
    public void topList() => exchange(new RankingListRequest(), LadderAlone.TopList);

    public void matchOpponent()
    {
        string car = BusinessManager.Instance._ladderProtocalBiz.ladderPlayer2String();
        exchange(new StartGameRequest
        {
            _msg = { carId = EntityManager.Instance._mountEntity.getLastCar()._carID, itemId = (int)EntityManager.Instance._ladderEntity._curId, info = car },
        }, () => LadderAlone.Match(car));
    }

    /// <summary>The player is home, but the race goes on: its result will ask what it brought.</summary>
    bool isResultToCome;

    /// <summary>Behind the line the race counts, however the game ends. Alone it pays here; a server hears of it when all are home, or at the next login.</summary>
    public LadderSettleRespMsg? arrive(ItemEndData end)
    {
        note(end);
        isResultToCome = !DebugConfig.s_isConsoleGame;
        if (isResultToCome) return null;
        var answer = LadderAlone.Settle(end);
        answer.update();
        return answer._msg;
    }

    /// <summary>What was paid on the line is only told again.</summary>
    public void settleAccounts(ItemEndData end)
    {
        if (end._paid is { } paid)
        {
            EventCenter.Instance.send(ViewConstant.ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE_RESPOND, (Bundle.defaultKey, paid));
            return;
        }
        isResultToCome = false;
        note(end);
        // Alone, the game's own list of races counts it.
        if (!DebugConfig.s_isConsoleGame && end is { _isBreak: false, _rank: [var first, ..] } && first._id == $"{EntityManager.Instance._userEntity.uid}") LadderBiz.countWin();
        exchange(settleRequest(), () => LadderAlone.Settle(end));
    }

    static void note(ItemEndData end)
    {
        state._unsettled[player] = [.. end._rank.Select((car, place) => new PlayerRankInfo
        {
            uid = uint.TryParse(car._id, out uint uid) ? uid : 0,
            isFinish = car._time > 0,
            time = car._time,
            rankIndex = place + 1,
        })];
        // Alone, it is saved with the answer that comes at once.
        if (!DebugConfig.s_isConsoleGame) DaoManager.Instance._ladderDao.saveData();
    }

    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static uint player => (uint)EntityManager.Instance._userEntity.uid;

    static RankingSettleRequest settleRequest()
    {
        var request = new RankingSettleRequest();
        request._msg._players.AddRange(state._unsettled[player]);
        return request;
    }

    /// <summary>True for the first answer.</summary>
    public bool settled() => state._unsettled.Remove(player);

    /// <summary>The line is back: whatever was driven without it counts too.</summary>
    public void settleAgain()
    {
        if (!isResultToCome && state._unsettled.ContainsKey(player)) send(settleRequest());
    }

    public void itemQuery() => exchange(new ItemQueryRequest(), LadderAlone.Items);
    public void buyItem(PropType type) => exchange(new ItemBuyRequest { _msg = { itemId = (int)type } }, LadderAlone.Bought);
}
