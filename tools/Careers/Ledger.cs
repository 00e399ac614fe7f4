/*
 * Books what a race brings into the shared game state: stars and gold for stages, gold for ladder
 * matches, and the running statistics. Races are booked first and TakeRewards called afterwards,
 * since goals are checked there and paid out at once.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>What races, ladder matches and goals bring a player, by the game's own rules.</summary>
static class Ledger
{
    const int Licenses = 4;

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;

    /// <summary>Races a stage and takes its stars and gold.</summary>
    public static (bool IsWon, int Gold) Race(IRaces races, StageData stage)
    {
        rules._raceBiz._competitionType = stage._competitionType;
        rules._raceBiz._competitionData = rules._stageBiz.getCompetitionData(stage._competitionType, stage._competitionId);
        var result = races.Race(stage, Shopper.Rating);
        // The stage's first star decides whether it is won, not the final rank by itself.
        bool isWon = rules._stageBiz.getCurStarArr(result, stage._stageID)[0];
        int gold = rules._stageBiz.gainTotalResultAwardGlod(stage._stageID, result._finalRank, stage._competitionType, result);
        // The totals over the whole career are kept here by hand, from the result of the single
        // race.
        state._statisticsEntity._drift += result._runtimeDriftDis;
        state._statisticsEntity._accTime += result._runtimeNosTime;
        return (isWon, gold);
    }

    /// <returns>Its gold.</returns>
    public static int RaceForTheLadder(bool isWon)
    {
        var wallet = state._userEntity._propMap;
        // The gold is measured as the difference in the wallet, so it includes whatever the calls
        // in between pay. A win only raises the count of first places; the settlement gets the
        // same new argument either way.
        int before = wallet[PropType.GOLD];
        new LadderMessageHandler().settleAccounts(new());
        state._statisticsEntity._itemRaceNum++;
        if (isWon) state._statisticsEntity._itemRankFirst++;
        state._logEntity._try[LogEntity.FinishedItemRaces] = 1;
        GiftCars.Send();
        return wallet[PropType.GOLD] - before;
    }

    /// <summary>Passes the driving tests that are open, and takes what reached goals pay.</summary>
    public static void TakeRewards()
    {
        // Climbs one level at a time and stops at the first test that is not open: from level 2 it
        // tries 3, then 4, and at 4 it does nothing.
        for (byte next = (byte)(state._userEntity._licenseLevel + 1); next <= Licenses && rules._roleBiz.isCanChallengeByLevel(next); next++) rules._userBiz.upgradeLicense(next);
        // Stored before the goals are checked, so that the check finds the present rating.
        state._userEntity._PRValue = Shopper.Rating;
        rules._achievementBiz.checkAll();
        foreach (var kind in AchievementDao.Kinds)
            foreach (var (id, goal) in state._achievementEntity[kind])
                if (goal._state == AchievementConstant.State.DRAW) rules._achievementBiz.receive(kind, id);
    }
}
