using System.Globalization;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The ladder: matches, ranks and seasons.</summary>
public sealed class LadderMessageHandler : AbstractMessageHandler
{
    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static LadderBiz rules => BusinessManager.Instance._ladderBiz;
    static LadderProtocolBiz players => BusinessManager.Instance._ladderProtocalBiz;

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

    // ---- Seasons

    /// <summary>Stand-alone, a season is a quarter of the year, and the score is the saved one.</summary>
    public void seasonInfo() => exchange(new SeasonInfoRequest(), () =>
    {
        const int months = 3;
        DaoManager.Instance._ladderDao.loadData();
        var today = DateTimeUtil.Now.Date;
        var start = new DateTime(today.Year, (today.Month - 1) / months * months + 1, 1);
        return new SeasonInfoResponse
        {
            _msg =
            {
                id = "1",
                startTime = DateTimeUtil.getDayText(start),
                endTime = DateTimeUtil.getDayText(start.AddMonths(months).AddDays(-1)),
                integral = state._integral,
                isHasSupply = true,
            },
        };
    });

    public void seasonAward() => exchange(new RankingAwardInfoRequest(), () => new RankingAwardInfoResponse
    {
        _msg = { info = string.Join("\n\n", DaoManager.Instance._ladderDao._ladderRuleMap.Select(tier => $"{tier._firAwardDes}\n{tier._awardDes}")) },
    });

    // ---- Lists

    /// <summary>Stand-alone, the game has noted the player's races itself.</summary>
    public void recent() => exchange(new RankingRecentRequest(), () =>
    {
        const int shown = 50;
        var answer = new RankingRecentResponse();
        answer._msg.items.AddRange(state._recount.Take(shown).Select(race => new HistoricalRecordItem
        {
            mapId = DaoManager.Instance._ladderDao._ladderData.Find(track => track._name == race._trackName)?._id ?? 0,
            carId = race._carId,
            rankIndex = race._rank,
            score = (int)race._getGrade,
            mathTime = race._time.ToString(CultureInfo.InvariantCulture),
            time = race._date,
        }));
        return answer;
    });

    /// <summary>Stand-alone, strangers lead the ladder.</summary>
    public void topList() => exchange(new RankingListRequest(), () =>
    {
        const int places = 50, topScore = 500, scoreStep = 10, topRating = 1500;
        var heads = DaoManager.Instance._userDao._head;
        var answer = new RankingListResponse();
        for (int i = 0; i < places; i++)
        {
            int score = topScore - scoreStep * i;
            answer._msg.topLists.Add(new()
            {
                carStatus = players.getRandomCarString(),
                integral = score,
                grading = rules.getGrade(score),
                nikeName = rules.getRandomName(),
                portrait = heads[RandomUtil.getRandomInteger(0, heads.Count - 1)]._id,
                prValue = RandomUtil.getRandomInteger(0, topRating),
                rank = 1,
            });
        }
        return answer;
    });

    // ---- Races

    /// <summary>Stand-alone, five strangers drive the player's own car.</summary>
    public void matchOpponent()
    {
        string car = players.ladderPlayer2String();
        exchange(new StartGameRequest
        {
            _msg = { carId = EntityManager.Instance._mountEntity.getLastCar()._carID, itemId = (int)state._curId, info = car },
        }, () =>
        {
            const int track = 1, opponents = 5, lastId = 9999;
            var answer = new StartGameResponse { _msg = { mapId = track, time = "99" } };
            // One more than needed: none may be the player's own.
            foreach (int uid in RandomUtil.getRandomArray(opponents + 1, 1, lastId).Where(id => id != EntityManager.Instance._userEntity.uid).Take(opponents))
                answer._msg.carList.Add(new() { uid = uid, carStatus = car, integral = state._integral, nikeName = RandomUtil.getRandomName() });
            return answer;
        });
    }

    public void settleAccounts(ItemEndData end)
    {
        var request = new RankingSettleRequest();
        request._msg._players.AddRange(end._rank.Select((car, place) => new PlayerRankInfo
        {
            uid = uint.TryParse(car._id, out uint uid) ? uid : 0,
            isFinish = car._time > 0,
            time = car._time,
            rankIndex = place + 1,
        }));
        exchange(request, () => settle(end));
    }

    static RankingSettleResponse settle(ItemEndData end)
    {
        const int points = 100, gold = 1000, extraGold = 100, modPoints = 101;
        if (end._isBreak) return new() { _msg = { integral = state._integral } };
        note(end, points);
        return new() { _msg = { addIntegral = points, integral = state._integral + points, gold = gold, extraGold = extraGold, refit = modPoints } };
    }

    /// <summary>For the player's list of past races.</summary>
    static void note(ItemEndData end, int points)
    {
        int place = end._rank.FindIndex(car => car._id == EntityManager.Instance._userEntity.uid.ToString());
        if (place < 0) return;
        var race = new LadderRecord
        {
            _rank = place + 1,
            _getGrade = points,
            _carId = end._rank[place]._carId,
            _time = Math.Max(end._rank[place]._time, 0),
            _date = DateTimeUtil.getTodayByString(),
        };
        rules.getRaceInfo(ref race, end._stageId);
        rules.addRecord(race);
    }

    // ---- Special items

    public void itemQuery() => exchange(new ItemQueryRequest(), () => new ItemQueryResponse { _msg = { info = "0,1;2,1" } });
    public void buyItem(PropType type) => exchange(
        new ItemBuyRequest { _msg = { itemId = (int)type } },
        () => new ItemBuyResponse { _msg = { relust = 1, info = "21,1;22,1;23,1" } });
}
