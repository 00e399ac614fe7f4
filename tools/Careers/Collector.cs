namespace Overdrift.Tools;

/// <summary>
/// Goes on after the last stage, for stars, goals and the ladder, until the game has nothing left to sell: each car, driver, lesson,
/// part and paint. Nothing of it is ever paid with money.
/// </summary>
public sealed class Collector(IRaces races)
{
    const int LadderEvery = 3, WinEvery = 2, DayOfRaces = 10;
    const int SecondsOfRace = 150;

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static DaoManager tables => DaoManager.Instance;

    /// <summary>Things bought, and the race after which that was.</summary>
    public List<(int Race, string Thing)> Bought { get; } = [];

    /// <summary>What the player does not have yet, by name.</summary>
    public static IEnumerable<string> Missing =>
    [
        .. tables._mountDao._playerls.Keys.Where(car => !rules._mountBiz.isOwnOneCar(car)).Select(rules._mountBiz.getCarName),
        .. state._roleEntity._roleMap.Values.Where(role => !role._isUnLock || role._roleLevel < RoleInfoEntity.MaxLevel).Select(role => tables._roleDao._roleList[role._roleId]._name),
        .. tables._modDao.BoxParts.Concat(tables._modDao._shellDic.Values).Concat(tables._modDao._wheelDic.Values)
            .Where(part => !rules._modBiz.isOwnOneMod(part._modType, part._modID)).Select(part => part._text),
    ];

    /// <summary>Cars and car tickets.</summary>
    public static bool IsDear(string thing)
        => thing == rules._payBiz.getProductName(PayConstant.ProductId.CAR_ROLL) || tables._mountDao._playerls.Keys.Any(car => rules._mountBiz.getCarName(car) == thing);

    /// <summary>Races driven until nothing was missing, or the most allowed.</summary>
    public int Play(int most)
    {
        for (int race = 1; race <= most; race++)
        {
            if (race % DayOfRaces == 1) beginDay();
            if (race % LadderEvery == 0) Ledger.RaceForTheLadder(race / LadderEvery % WinEvery == 0);
            else raceForStars();
            state._roleEntity._lastSaveTime -= SecondsOfRace;
            Savings.TakeDailyGift();
            Ledger.TakeRewards();
            foreach (string thing in Savings.OpenBoxes().Concat(Savings.SpendDiamonds()).Concat(Savings.BuyCars()).Concat(Savings.TeachDrivers()).Concat(Savings.DressCars()))
                Bought.Add((race, thing));
            if (!Missing.Any()) return race;
        }
        return most;
    }

    static void beginDay()
    {
        var (days, roles) = (state._signInEntity, state._roleEntity);
        days._lastSignInDay--;
        if (rules._signInBiz.isCanSignInToady()) rules._signInBiz.signIn(days._signInTimes + 1);
        roles._lastRecevedDate--;
        roles._isTodayReceive = false;
        (roles._onlineTime[DateTimeUtil.getTodayNum()], roles._lastSaveTime) = (0, (int)DateTimeUtil.GetTimestampSecond());
    }

    /// <summary>The last stage that still hides a star; the best paid one when none does.</summary>
    void raceForStars()
    {
        var stages = tables._stageDao._stageList;
        var stage = stages.FindLast(stage => rules._stageBiz.getStageInfo(stage._stageID)!._gainStarMap.Values.Contains(false)) ?? stages[^1];
        Ledger.Race(races, stage);
    }
}
