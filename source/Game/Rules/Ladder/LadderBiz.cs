using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>The ladder's rules: which grade a score makes, what a race changes in it and what it pays.</summary>
public sealed partial class LadderBiz
{
    /// <summary>Whoever has reached this score does not fall below it.</summary>
    const int Shelter = 180;
    const int LastRank = 6;
    const int ThreeWins = 3, FiveWins = 5;

    /// <summary>By how much a difference of scores counts.</summary>
    public float k1 = 1;
    public float k2 = 20;

    static LadderDao tables => DaoManager.Instance._ladderDao;
    static CommonDao texts => DaoManager.Instance._commonDao;
    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static UserBiz money => BusinessManager.Instance._userBiz;

    // ---- What a race changes in the score

    /// <summary>What the player wins or loses against one opponent.</summary>
    public int getScore(float playerScore, int playerRank, float otherScore, int otherRank, bool playeriIsFinish, bool otherIsFinish)
    {
        float[] rule = texts.Numbers(CommonDao.LADDER_ELO);
        k1 = rule[0];
        float result = playerRank > otherRank ? 0 : 1;
        float change = (result - getELO((playerScore - otherScore) * k1)) * getLadderK(playerScore);
        // Not to arrive costs a part of what was won, and saves a part of what was lost to somebody who did.
        if (!playeriIsFinish && (otherIsFinish || change > 0)) change *= 1 - (otherIsFinish ? rule[2] : rule[3]);
        return (int)MathF.Round(change);
    }

    /// <summary>The result to expect from so many points more or less than the opponent.</summary>
    public float getELO(float f)
    {
        float distance = MathF.Abs(f);
        var band = tables._ELODataMap.FindLast(band => band.min <= distance && distance <= band.max);
        return band == null ? 0 : f > 0 ? band.win : band.lose;
    }

    /// <summary>The most points that one opponent can move.</summary>
    public float getLadderK(float f)
    {
        float score = MathF.Abs(f);
        return tables._smallMap.Values.FirstOrDefault(grade => grade._min <= score && (score <= grade._max || grade._max < 0))?._k ?? 0;
    }

    /// <summary>What is left of a loss.</summary>
    public int protect(int ret)
    {
        int score = state._integral;
        if (ret >= 0 || score + ret >= Shelter) return ret;
        return score <= Shelter ? 0 : Shelter - score;
    }

    public void updateScore(int score) => state._integral += score;

    // ---- What a race pays

    /// <summary>Pays gold, and more of it with cards and drivers that raise it.</summary>
    public int[] getGold(int rank, bool isFinish, int integral)
    {
        int gold = pay(CommonDao.LADDER_GOLD, rank, isFinish, getGoldCoefficient(integral));
        int extra = (int)MathF.Round(gold * (money.getGlodAddRatio() - 1));
        money.addGold(gold + extra);
        return [gold, extra];
    }

    public int getRefit(int rank, bool isFinish, int integral)
    {
        int points = pay(CommonDao.LADDER_REFIT, rank, isFinish, getRefitCoefficient(integral));
        money.addModMoney(points);
        return points;
    }

    static int pay(short rule, int rank, bool isFinish, float coefficient)
        => (int)MathF.Round(texts.Numbers(rule)[isFinish ? 0 : 1] * ((LastRank + 1 - rank) * coefficient / LastRank));

    public EndAward LadderSettleRespMsgToEnd(LadderSettleRespMsg msg)
        => new() { gold = msg.gold, extraGold = msg.extraGold, refit = msg.refit, addIntegral = msg.addIntegral };

    // ---- Items

    /// <summary>How many items a driver of this score can carry.</summary>
    public int getItemNum(int ladderScore) => texts.Number(CommonDao.DOUBLE_ITEM) < ladderScore ? 2 : 1;
    public int getItemNum() => getItemNum(state._integral);
    public bool isHasSpecialItem() => texts.Number(CommonDao.SPECIAL_ITEM) < state._integral;

    /// <summary>The server says how many the player has: "21,3;23,0". What makes no sense is left out.</summary>
    public void update(string? itemInfo)
    {
        if (string.IsNullOrEmpty(itemInfo)) return;
        foreach (string entry in itemInfo.Split(';'))
        {
            if (Goods.TryRead(entry, ',', out var type, out int count)) EntityManager.Instance._userEntity._propMap[type] = count;
            else Log.Info($"the server counts \"{entry}\", which is no item");
        }
    }

    // ---- Past races

    public bool addRecord(LadderRecord record)
    {
        if (state == null) return false;
        state._recount.Insert(0, record);
        if (record._rank == 1) countWin();
        return true;
    }

    public static void countWin()
    {
        var statistics = EntityManager.Instance._statisticsEntity;
        if (++statistics._threeCount == ThreeWins) statistics._itemThreeWin++;
        if (++statistics._fiveCount == FiveWins) statistics._itemFiveWin++;
        var store = DaoManager.Instance._statisticsDao;
        store.saveWinStreak();
        store.SaveData(TaskType.KEY_ItemThreeWin);
        store.SaveData(TaskType.KEY_ItemFiveWin);
    }

    public bool isWinningStreak(int num) => state._recount.Count >= num && state._recount.Take(num).All(record => record._rank == 1);

    public LadderRaceData? getLadderData(int id) => tables._ladderData.Find(track => track._id == id);
    public void getRaceInfo(ref LadderRecord record, int id) => record._trackName = getLadderData(id)?._name ?? "";

    // ---- Names

    /// <summary>A name for somebody who has none.</summary>
    public string getRandomName()
    {
        var (first, second) = (DaoManager.Instance._userDao._firstName, DaoManager.Instance._userDao._secondtName);
        return first is [] || second is [] ? "" : any(first) + any(second);
    }

    static string any(List<string> names) => names[RandomUtil.getRandomInteger(0, names.Count)];

    public bool isHadBadWorld(string name) => texts._badWordMap.Exists(word => name.Contains(word, StringComparison.Ordinal));

    /// <summary>The season's awards wait until the player has nothing more to learn.</summary>
    public bool isFinishAllGuide() => EntityManager.Instance._guideEntity is { _unFinishMap: [], _waitMap: [], _waitingArchive: [] };
}
