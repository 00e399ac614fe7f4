using System.Globalization;

namespace Overdrift.Game;

/// <summary>The ladder of a player without a server: its season, its strangers, and what its races pay.</summary>
static class LadderAlone
{
    /// <summary>For every race that is driven to its end.</summary>
    const int Points = 100, Gold = 1000, ExtraGold = 100, ModPoints = 101;
    const int Remembered = 50;
    /// <summary>No special item is ever used up.</summary>
    const string Owned = "0,1;2,1", AllItems = "21,1;22,1;23,1";

    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static LadderBiz rules => BusinessManager.Instance._ladderBiz;
    static LadderProtocolBiz players => BusinessManager.Instance._ladderProtocalBiz;

    /// <summary>The score is the saved one.</summary>
    public static SeasonInfoResponse Season()
    {
        DaoManager.Instance._ladderDao.loadData();
        var (start, end) = Quarter();
        return new SeasonInfoResponse { _msg = { id = "1", startTime = start, endTime = end, integral = state._integral, isHasSupply = true } };
    }

    /// <summary>The first and the last day of today's season.</summary>
    static (string Start, string End) Quarter()
    {
        const int months = 3;
        var today = DateTimeUtil.Now.Date;
        var start = new DateTime(today.Year, (today.Month - 1) / months * months + 1, 1);
        return (DateTimeUtil.getDayText(start), DateTimeUtil.getDayText(start.AddMonths(months).AddDays(-1)));
    }

    /// <summary>No season pays: each race does, and a high score brings a car.</summary>
    public static RankingAwardInfoResponse Awards()
    {
        string[] lines =
        [
            Title("每跑完一场天梯赛"),
            Award("i-trophy", "积分", $"+{Points}"),
            Award("i-gold", "金币", $"{Gold + ExtraGold}"),
            Award("i-modpoint", "外观点", $"{ModPoints}"),
            .. CarForScore(),
        ];
        return new() { _msg = { info = string.Join('\n', lines) } };
    }

    static string Title(string text) => $"<color=#FFC21A>{text}</color>";
    static string Award(string sign, string thing, string count) => $"<quad name={sign} size=34 width=1 />  <color=#B4C2E6>{thing}</color>　{count}";

    static string[] CarForScore()
        => DaoManager.Instance._commonDao.Numbers(CommonDao.LADDER_CAR) is [var score, var car, ..]
            ? ["", Title($"积分达到 {score}"), Award("i-garage", "赛车", BusinessManager.Instance._mountBiz.getCarName((short)car))] : [];

    /// <summary>The game has noted the player's races itself.</summary>
    public static RankingRecentResponse Recent()
    {
        var answer = new RankingRecentResponse();
        answer._msg.items.AddRange(state._recount.Select(race => new HistoricalRecordItem
        {
            mapId = DaoManager.Instance._ladderDao._ladderData.Find(track => track._name == race._trackName)?._id ?? 0,
            carId = race._carId,
            rankIndex = race._rank,
            score = (int)race._getGrade,
            mathTime = race._time.ToString(CultureInfo.InvariantCulture),
            time = race._date,
        }));
        return answer;
    }

    /// <summary>Whoever looks again meets the same ones.</summary>
    static RankingListResponse? strangers;

    /// <summary>The best of all, with the player among them who has come so far.</summary>
    public static RankingListResponse TopList()
    {
        if (strangers == null) FreshStart.Before(static () => strangers = null);
        var best = (strangers ??= Strangers())._msg.topLists;
        var player = new LadderTopListItem
        {
            carStatus = players.ladderPlayer2String(),
            integral = state._integral,
            grading = rules.getGrade(state._integral),
            nikeName = EntityManager.Instance._userEntity._name,
            rank = 1,
        };
        var answer = new RankingListResponse();
        answer._msg.topLists.AddRange(best.Append(player).OrderByDescending(static other => other.integral).Take(best.Count));
        return answer;
    }

    static RankingListResponse Strangers()
    {
        const int places = 50, topScore = 500, scoreStep = 10, topRating = 1500;
        var heads = DaoManager.Instance._userDao._head;
        int drivers = DaoManager.Instance._roleDao._roleList.Count;
        var answer = new RankingListResponse();
        for (int i = 0; i < places; i++)
        {
            int score = topScore - scoreStep * i;
            answer._msg.topLists.Add(new()
            {
                carStatus = $"{i % drivers};{players.getRandomCarString().Split(';', 2)[1]}",
                integral = score,
                grading = rules.getGrade(score),
                nikeName = rules.getRandomName(),
                portrait = heads[RandomUtil.getRandomInteger(0, heads.Count - 1)]._id,
                prValue = RandomUtil.getRandomInteger(0, topRating),
                rank = 1,
            });
        }
        return answer;
    }

    /// <summary>Of the races that the player remembers; nothing before the first.</summary>
    static string Fastest(int track)
    {
        string? name = rules.getLadderData(track)?._name;
        var times = state._recount.Where(race => race._time > 0 && race._trackName == name).Select(race => race._time);
        return times.DefaultIfEmpty().Min().ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Five strangers drive the player's own car.</summary>
    public static StartGameResponse Match(string car)
    {
        const int track = 1, opponents = 5, lastId = 9999;
        var answer = new StartGameResponse { _msg = { mapId = track, time = Fastest(track) } };
        // One more than needed: none may be the player's own.
        foreach (int uid in RandomUtil.getRandomArray(opponents + 1, 1, lastId).Where(id => id != EntityManager.Instance._userEntity.uid).Take(opponents))
            answer._msg.carList.Add(new() { uid = uid, carStatus = car, integral = state._integral, nikeName = RandomUtil.getRandomName() });
        return answer;
    }

    public static RankingSettleResponse Settle(ItemEndData end)
    {
        // Whoever races past midnight may come back to a new one.
        (state._startTime, state._endTime) = Quarter();
        if (end._isBreak) return new() { _msg = { integral = state._integral } };
        Note(end, Points);
        return new() { _msg = { addIntegral = Points, integral = state._integral + Points, gold = Gold, extraGold = ExtraGold, refit = ModPoints } };
    }

    /// <summary>For the player's list of past races.</summary>
    static void Note(ItemEndData end, int points)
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
        // The record stays, however old it is.
        var fastest = state._recount.Where(other => other._trackName == race._trackName && other._time > 0).MinBy(static other => other._time);
        while (state._recount.Count > Remembered) state._recount.RemoveAt(state._recount.FindLastIndex(other => other != fastest));
    }

    public static ItemQueryResponse Items() => new() { _msg = { info = Owned } };
    public static ItemBuyResponse Bought() => new() { _msg = { relust = 1, info = AllItems } };
}
