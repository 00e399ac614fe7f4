/*
 * Works out race gold from the stage's table row and adds it to the player's purse. The place gold
 * from getResultAwardGold is the base: card and driver shares are ratios of it, while gold for
 * deeds is counted separately and earns no share. Only gainTotalResultAwardGlod changes anything;
 * the other methods can be asked freely, for instance to show the parts of the sum. Stage ids must
 * start at 1, since each lookup subtracts one.
 */
using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>The gold that a race pays: for its place, for what the player did on the road, and what cards and drivers add.</summary>
public sealed partial class StageBiz
{
    const int LastItemRank = 7, ItemRankSteps = 6;

    public int getResultAwardGold(byte stageId, int rank, CompetitionType type)
    {
        var gold = tables._stageList[stageId - 1]._passArawdParamsArr;
        // ItemPlace spreads gold[0] evenly over the places: with gold 600 and 100, first gets 100
        // + 6 * 600 / 6 = 700, seventh just 100. Place is a straight line, so it falls with worse
        // ranks only if gold[0] is negative.
        return type.Kind().Pays switch
        {
            PaysFor.Place => (int)(gold[0] * rank + gold[1]),
            PaysFor.Victory => (int)(rank == 1 ? gold[0] : gold[1]),
            PaysFor.ItemPlace => (int)(gold[1] + (LastItemRank - rank) * gold[0] / ItemRankSteps),
            _ => 0,
        };
    }

    public int getAddGold(byte stageId, int rank, CompetitionType type)
    {
        var cards = EntityManager.Instance._payEntity;
        // The cards do not add up: with both bought, only the month card counts.
        int card = cards._monthCardEntity._isBuy ? getMonthCardAddGold(stageId, rank, type) : cards._weekCardEntity._isBuy ? getWeekCardAddGold(stageId, rank, type) : 0;
        return getRoleAddGold(stageId, rank, type) + card;
    }

    /// <summary>The card's part; whether there is one is the caller's question.</summary>
    public int getMonthCardAddGold(byte stageId, int rank, CompetitionType type) => part(stageId, rank, type, number(CommonDao.MONTH_CARD_GOLD_ADD));
    public int getWeekCardAddGold(byte stageId, int rank, CompetitionType type) => part(stageId, rank, type, number(CommonDao.WEEK_CARD_GOLD_ADD));
    public int getRoleAddGold(byte stageId, int rank, CompetitionType type) => part(stageId, rank, type, BusinessManager.Instance._roleBiz.getGoldRatio());

    /// <summary>
    /// Each share is rounded by itself, and halves go to the even number: 50 gold at 0.05 is 2.5
    /// and gives 2.
    /// </summary>
    int part(byte stageId, int rank, CompetitionType type, float ratio) => (int)MathF.Round(getResultAwardGold(stageId, rank, type) * ratio);
    static float number(short text) => DaoManager.Instance._commonDao.Number(text);

    /// <summary>More than the most units earns no more; too many collisions earn nothing.</summary>
    public int getStatisticsGlod(byte stageId, RaceStatistics statistics, ConditionType type)
    {
        var gold = tables._stageList[stageId - 1]._resultStatisticsParamsArr;
        var (perUnit, most, basis) = (gold[0], gold[1], gold[2]);
        float? amount = type switch
        {
            ConditionType.DRIFT_METER => statistics._runtimeDriftDis,
            ConditionType.NOS_TIME => statistics._totalNosTime,
            ConditionType.COLLISION_TIMES => statistics._collisionTimes,
            ConditionType.FLY_TIMES => statistics._flyTimes,
            ConditionType.FLY_TIME => statistics._totalFlyTime,
            ConditionType.ITEM_TIEMS => statistics._itemTimes,
            _ => null,
        };
        // Exactly the permitted number of collisions still pays; one more loses the basis too.
        if (amount == null || type == ConditionType.COLLISION_TIMES && amount > most) return 0;
        // With 2 per unit, at most 100 units and a basis of 10, a drift of 150 pays 10 + 2 * 100 =
        // 210. An amount of zero still pays the basis.
        return (int)(basis + perUnit * MathF.Min(amount.Value, most));
    }

    public int getTotalStatisticsGold(byte stageId, RaceStatistics statistics)
        => tables._stageList[stageId - 1]._resultStatisticsArr.Sum(type => getStatisticsGlod(stageId, statistics, type));

    /// <summary>Pays a finished race, once.</summary>
    public int gainTotalResultAwardGlod(byte stageId, int rank, CompetitionType type, RaceStatistics statistics)
    {
        // Nothing here remembers that a race was paid, so the caller must ask once per race; a
        // second call adds the sum again.
        int total = getResultAwardGold(stageId, rank, type) + getTotalStatisticsGold(stageId, statistics) + getAddGold(stageId, rank, type);
        BusinessManager.Instance._userBiz.addGold(total);
        return total;
    }
}
