/*
 * Ties the ladder's message codes to their bodies and applies the answers to the game. A request
 * only joins a code to a body type; LadderMessageHandler fills and sends it. An answer's update
 * first puts the data into the business objects or the ladder entity and then sends an event to
 * the view that shows it. The settlement is the exception: it shows the result first and then
 * pays. Its update must cope with the same race being answered twice.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

public sealed class RankingRecentRequest() : RequestMessage<HistoricalRecordReqMsg>(MsgCode.C2S_HISTORICAL_RECORD_REQ);
public sealed class RankingListRequest() : RequestMessage<RankingListReqMsg>(MsgCode.C2S_RANKING_LIST_REQ);
public sealed class RankingSettleRequest() : RequestMessage<LadderSettleReqMsg>(MsgCode.C2S_LADDER_SETTLE_REQ);
public sealed class SeasonInfoRequest() : RequestMessage<SeasonInfoReqMsg>(MsgCode.C2S_SEASON_INFO_REQ);
public sealed class StartGameRequest() : RequestMessage<MatchOpponentReqMsg>(MsgCode.C2S_MATCH_OPPONENT_REQ);
public sealed class RankingAwardInfoRequest() : RequestMessage<SeasonAwardInfoReqMsg>(MsgCode.C2S_AWARD_INFO_REQ);

public sealed class RankingRecentResponse() : ResponseMessage<HistoricalRecordRespMsg>(MsgCode.S2C_HISTORICAL_RECORD_REP)
{
    public override bool update()
    {
        // The new list goes in before the event, so that a view redrawing on the event finds it.
        BusinessManager.Instance._ladderProtocalBiz.updateRecent(_msg.items);
        EventCenter.Instance.send(ViewId.LADDER_RECENT, ViewEventConstant.RECENT_REFRESH);
        return false;
    }
}

public sealed class RankingListResponse() : ResponseMessage<RankingListRespMsg>(MsgCode.S2C_RANKING_LIST_REP)
{
    public override bool update()
    {
        BusinessManager.Instance._ladderProtocalBiz.updateTopList(_msg.topLists);
        EventCenter.Instance.send(ViewId.LADDER_TOP, ViewEventConstant.TOP_LADDER_TOP);
        return false;
    }
}

/// <summary>What a race brought: shown first, then the player's.</summary>
public sealed class RankingSettleResponse() : ResponseMessage<LadderSettleRespMsg>(MsgCode.S2C_LADDER_SETTLE_REP)
{
    /// <summary>
    /// Runs for a server's answer and, when the player is alone, straight from
    /// LadderMessageHandler.arrive. The call of settled() stands left of the &amp;&amp; because it
    /// must run each time: it removes the noted race. The first answer finds the note and goes on
    /// even with receipt 0; a second one finds none and goes on only with a receipt.
    /// </summary>
    public override bool update()
    {
        // Asked twice, a server pays once and then says that there is nothing.
        if (!NetworkManager.Instance._tcp!._ladderHandler.settled() && _msg.receipt == 0) return false;
        EventCenter.Instance.send(ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE_RESPOND, (Bundle.defaultKey, _msg));
        // Set and not added, so applying an answer again leaves the same score, whereas the
        // payments below would add up.
        EntityManager.Instance._ladderEntity._integral = _msg.integral;
        // Each amount is clamped at 0 by itself: gold 300 with extraGold −50 pays 300, not 250.
        pay(PropType.GOLD, _msg.gold);
        pay(PropType.GOLD, _msg.extraGold);
        pay(PropType.MOD, _msg.refit);
        // Saved last, so that the new score and the removal of the noted race are stored together.
        // Without it, the next start could find the race still unsettled and ask again.
        DaoManager.Instance._ladderDao.saveData();
        // The line or the game broke off before, and nobody waits at the result any more.
        if (!LifeCycleManager.Instance._isRacing && _msg.gold > 0) CommonViewManager.Instance.showTip($"上一场天梯赛的奖励到了：金币 {_msg.gold}，外观点 {_msg.refit}");
        return false;
    }

    /// <summary>No race costs anything.</summary>
    static void pay(PropType type, int count) => BusinessManager.Instance._userBiz.addProp(new Dictionary<PropType, int> { [type] = Math.Max(count, 0) });
}

public sealed class SeasonInfoResponse() : ResponseMessage<SeasonInfoRespMsg>(MsgCode.S2C_SEASON_INFO_REP)
{
    public override bool update()
    {
        // The season must be known before the event below leads into the ladder.
        EntityManager.Instance._ladderEntity.setSeasonId(_msg);
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAIN_ENTER_LADDER);
        return false;
    }
}

/// <summary>The opponents are found: the ladder's lobby starts the race.</summary>
public sealed class StartGameResponse() : ResponseMessage<MatchOpponentRespMsg>(MsgCode.S2C_MATCH_OPPONENT_REP)
{
    /// <summary>
    /// The test for a running race comes first, so createRaceData is not even called during one.
    /// When it returns null, no race starts.
    /// </summary>
    public override bool update()
    {
        // Whoever waits no longer may drive another race by now.
        if (!LifeCycleManager.Instance._isRacing && BusinessManager.Instance._ladderProtocalBiz.createRaceData(_msg.carList, _msg.mapId) is { } race) Start(race, _msg.time);
        return false;
    }

    /// <summary>
    /// Takes a finished RaceDataPVE and not the message, so a race can be started without one.
    /// </summary>
    public static void Start(RaceDataPVE race, string fastestTime)
    {
        // Must come before the messages below: the player's car data is read from the same
        // _raceBiz, and the lobby is told last, when the fastest time is set as well.
        BusinessManager.Instance._raceBiz.initRank(race);
        EntityManager.Instance._ladderEntity._fast = fastestTime;
        NotificationCenter.getInstance().postMessage(Event.TEST_INIT, BusinessManager.Instance._raceBiz._playerCarRaceData);
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_MATH_OPPONENT, (Bundle.defaultKey, race));
    }
}

public sealed class RankingAwardInfoResponse() : ResponseMessage<SeasonAwardInfoRespMsg>(MsgCode.S2C_AWARD_INFO_REP)
{
    public override bool update()
    {
        EntityManager.Instance._ladderEntity._seasonAwardInfo = _msg.info;
        EventCenter.Instance.send(ViewId.LADDER_AWARD, ViewEventConstant.AWARD_REFRESH);
        return false;
    }
}
