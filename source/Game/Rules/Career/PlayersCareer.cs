/*
 * Turns what a race asks into lookups in the tables, the stage rules and the player's entities,
 * and holds no data itself. The static shortcuts go through the managers at every use, so
 * BusinessManager.init must have run before stage questions come. Those pass isStage first,
 * because StageBiz indexes its lists with the stage number. The counters write straight into the
 * shared statistics entity and save nothing.
 */
namespace Overdrift.Game;

/// <summary>What races ask of the player's own career, and what they count for it.</summary>
sealed class PlayersCareer : RaceCareer
{
    static DaoManager tables => DaoManager.Instance;
    static StageBiz stages => BusinessManager.Instance._stageBiz;
    static StatisticsEntity statistics => EntityManager.Instance._statisticsEntity;

    public override MountData? Car(int id) => tables._mountDao._cars.Find(car => car._mountID == id);
    public override OwnCarData? OwnCar(int id) => tables._propDao._carList.Find(car => car._carId == id);
    public override MapData? Map(int id) => tables._stageDao._mapDataList.GetValueOrDefault((byte)id);
    public override string Text(short id) => tables._commonDao._commonDic.GetValueOrDefault(id, "");

    /// <summary>
    /// The position counts from 0 in table order and is not an id; one outside the list finds no
    /// driver.
    /// </summary>
    public override AIGroupData? Driver(int position) => tables._stageDao._aiGroupList.ElementAtOrDefault(position);
    public override AIData? Habit(AIConstant.AIType type, int position) => tables._stageDao._aiMap.GetValueOrDefault(type)?.ElementAtOrDefault(position);

    public override float LimitTime(byte stageId) => isStage(stageId) ? stages.getLimitTime(stageId) : 0;
    public override StarCondition[]? Stars(RaceStatistics statistics, byte stageId, bool ended)
        => isStage(stageId) ? stages.getCurStarArrRuntime(statistics, stageId, ended) : null;

    /// <summary>Ladder races and tests belong to no stage.</summary>
    static bool isStage(byte id) => id > 0 && id <= tables._stageDao._stageList.Count;

    public override UserConstant.PropType TakeSpecialItem()
    {
        var ladder = EntityManager.Instance._ladderEntity;
        var item = ladder._curId;
        // Cleared before the ladder rules are asked, so the item can be taken only once and is
        // gone even when they refuse it.
        ladder._curId = UserConstant.PropType.UNKNOWN;
        return BusinessManager.Instance._ladderBiz.isHasSpecialItem() ? item : UserConstant.PropType.UNKNOWN;
    }

    public override void CountDefence() => statistics._itemDefenseNum++;
    public override void CountItemBox() => statistics._itemPickItemBox++;
    public override void CountAttack() => statistics._itemAttackNum++;
    public override void CountBoost() => statistics._itemAcc++;
    public override float ItemDebuffRatio => BusinessManager.Instance._roleBiz.getItemDebuffSubRatio();
}
