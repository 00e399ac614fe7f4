/*
 * Judges a stage's conditions against the race statistics, both while the race runs and when it is
 * over. getCurStarArrRuntime only looks, and refills one shared array; getCurStarArr settles the
 * result in the player's progress, may unlock the next stage and its driver, and saves. Both rest
 * on isGainStarRuntime, whose flag tells whether conditions that need a final result may count
 * yet. Table rows and progress entries are found by stage number minus one, so both lists must
 * stay in stage order.
 */
using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>What a finished race is worth: stars, the next stage and gold. Stages count from 1, competitions from 0.</summary>
public sealed partial class StageBiz
{
    const byte FirstDriver = 0, FirstDriversStage = 3;

    /// <summary>Filled anew by each look at a running race.</summary>
    readonly StarCondition[] _starArr = [new(), new(), new()];

    static StageDao tables => DaoManager.Instance._stageDao;
    static List<StageInfoEntity> progress => EntityManager.Instance._stageEntity._stageInfoList;
    static RaceBiz race => BusinessManager.Instance._raceBiz;

    /// <summary>Null for races that have no list of their own.</summary>
    public CompetitionData? getCompetitionData(CompetitionType type, byte id) => type.Kind().Rows?.Invoke(tables).ElementAtOrDefault(id);

    /// <summary>
    /// Searches by the row's own id, unlike getCompetitionData, which takes the id as a position in
    /// the list.
    /// </summary>
    public CompetitionData? getTextbookCompetitionDataById(byte id) => tables._textbookList.Find(row => row._id == id);
    public StageInfoEntity? getStageInfo(int stageId) => progress.Find(stage => stage._stageId == stageId);
    /// <summary>
    /// The appended 1 keeps Max from throwing when no stage is unlocked, and makes the first stage
    /// the least answer.
    /// </summary>
    public byte getCurUnlockMaxStage() => progress.Where(stage => stage._isUnlock).Select(stage => stage._stageId).Append((byte)1).Max();

    /// <summary>The race is over: keeps its stars and opens the next stage. The first flag is the win. Asking again changes nothing.</summary>
    public bool[] getCurStarArr(RaceStatistics statistics, byte stageId)
    {
        var stars = new bool[StageInfoEntity.Stars];
        var (conditions, stage) = (tables._stageList[stageId - 1]._passCondition, progress[stageId - 1]);
        stage._isNew = false;
        // The first condition is the gate: if it fails, all flags stay false, even where another
        // condition was met, and no stage opens.
        if (isGainStar(statistics, conditions[0]))
        {
            for (int i = 0; i < Math.Min(stars.Length, conditions.Count); i++) stars[i] = isGainStar(statistics, conditions[i]);
            // Stars add up over several races: with the second star won earlier and the third won
            // now, both are kept, while the returned array shows only this race.
            for (byte i = 0; i < stars.Length; i++) stage._gainStarMap[i] |= stars[i];
            // The id counts from 1 and the index from 0, so the finished stage's id already points
            // at the next one: after stage 2, progress[2] is stage 3. The last stage has no
            // successor, hence the check.
            if (stageId < tables._stageList.Count) open(progress[stageId]);
        }
        // Saved after a lost race as well, because the mark for a new stage was taken off above.
        tables.saveData();
        return stars;
    }

    static void open(StageInfoEntity stage)
    {
        // A stage already open must not be marked new again, nor its driver given twice, when the
        // stage before it is won once more.
        if (stage._isUnlock) return;
        stage._isUnlock = stage._isNew = true;
        if (stage._stageId == FirstDriversStage) BusinessManager.Instance._roleBiz.gainRole(FirstDriver);
    }

    /// <summary>The stars as they stand, in the same array each time. Nothing is kept.</summary>
    public StarCondition[] getCurStarArrRuntime(RaceStatistics statistics, byte stageId, bool isRaceEnd)
    {
        var conditions = tables._stageList[stageId - 1]._passCondition;
        // Slots beyond the stage's conditions are reset to defaults, otherwise they would show the
        // previous stage's stars. A caller that wants to keep the result must copy it before the
        // next call.
        for (int i = 0; i < _starArr.Length; i++)
        {
            var star = _starArr[i];
            (star._isOk, star._type, star._value) = i < conditions.Count
                ? (isGainStarRuntime(statistics, conditions[i], isRaceEnd), conditions[i]._type, getStarValueRuntime(statistics, conditions[i]))
                : default;
        }
        return _starArr;
    }

    public bool isGainStar(RaceStatistics statistics, StageCondition condition) => isGainStarRuntime(statistics, condition, true);

    /// <summary>
    /// Rank, time limit and lead can still change on the road, so they count only at the end.
    /// Limits on collisions work the other way round: with 3 allowed, the star is held from the
    /// start at 0 and lost at the fourth. Unknown types never give a star.
    /// </summary>
    public bool isGainStarRuntime(RaceStatistics statistics, StageCondition condition, bool isRaceEnd) => condition._type switch
    {
        ConditionType.RANK => isRaceEnd && statistics._finalRank <= condition._value,
        ConditionType.DRIFT_METER => statistics._runtimeDriftDis >= condition._value,
        ConditionType.NOS_TIME => statistics._runtimeNosTime >= condition._value,
        ConditionType.CD_OVERTAKE => statistics._beyondCount >= condition._value,
        ConditionType.COLLISION_TIMES => statistics._collisionTimes <= condition._value,
        ConditionType.USE_CAR_STAR => isOneOf(condition._valueArr, statistics._carQuality),
        ConditionType.MAX_SPEED => statistics._maxSpeed >= condition._value,
        ConditionType.LIMIT_TIME => isRaceEnd && !ranOutOfTime(statistics) && timeWithPenalties(statistics) <= condition._value,
        ConditionType.LEAD_DISTANCE_PASS => isRaceEnd && statistics._beyondSecond >= condition._value,
        ConditionType.COLLISION_WALL => statistics._collisionWallTimes <= condition._value,
        ConditionType.IN3_NOT_OUT3 => statistics._is3inNot3out,
        ConditionType.ACC_TIME => statistics._runtimeAccTime >= condition._value,
        ConditionType.FLY_TIMES => statistics._flyTimes >= condition._value,
        ConditionType.FLY_TIME => statistics._runtimeFlyTime >= condition._value,
        ConditionType.SINGLE_CYCLE_TIME => statistics._singleCycleTime <= condition._value,
        ConditionType.ITEM_TIEMS => statistics._itemTimes >= condition._value,
        _ => false,
    };

    /// <summary>Asked in every step of a race: a loop leaves nothing behind, a lambda would.</summary>
    static bool isOneOf(float[] qualities, byte quality)
    {
        // The table holds the qualities as floats; the cast drops any fraction, so 3.0 matches
        // quality 3.
        foreach (float wanted in qualities)
            if ((int)wanted == quality) return true;
        return false;
    }

    /// <summary>The clock stops at the very limit then: only the place tells that the finish was never reached.</summary>
    internal static bool ranOutOfTime(RaceStatistics statistics) => race is { Kind.IsAgainstTheClock: true } && statistics._finalRank > 1;

    /// <summary>
    /// In a race against the clock each collision costs the row's _reduceTime: 60 seconds with 3
    /// collisions at 2 seconds each count as 66. Without a current race, or in any other kind, the
    /// time stands as it is.
    /// </summary>
    internal static float timeWithPenalties(RaceStatistics statistics)
        => statistics._eclipse_time + (race is { Kind.IsAgainstTheClock: true, _competitionData: TimeCompetitionData row }
            ? statistics._collisionTimes * row._reduceTime : 0);

    /// <summary>
    /// Gives the figure to show beside a star, not whether it is won. Each case must report the
    /// statistic in the unit of its condition's value; a new condition type needs a case here and
    /// in isGainStarRuntime, or it shows 0 and is never won.
    /// </summary>
    public float getStarValueRuntime(RaceStatistics statistics, StageCondition condition) => condition._type switch
    {
        ConditionType.RANK => statistics._finalRank,
        ConditionType.DRIFT_METER => statistics._runtimeDriftDis,
        ConditionType.NOS_TIME => statistics._runtimeNosTime,
        ConditionType.CD_OVERTAKE => statistics._beyondCount,
        ConditionType.COLLISION_TIMES => statistics._collisionTimes,
        ConditionType.USE_CAR_STAR => statistics._carQuality,
        ConditionType.MAX_SPEED => statistics._maxSpeed,
        ConditionType.LIMIT_TIME => statistics._totalTime,
        ConditionType.LEAD_DISTANCE_PASS => statistics._beyondSecond,
        ConditionType.COLLISION_WALL => statistics._collisionWallTimes,
        ConditionType.IN3_NOT_OUT3 => statistics._is3inNot3out ? 1 : 0,
        ConditionType.ACC_TIME => statistics._runtimeAccTime,
        ConditionType.FLY_TIMES => statistics._flyTimes,
        ConditionType.FLY_TIME => statistics._runtimeFlyTime,
        ConditionType.SINGLE_CYCLE_TIME => statistics._singleCycleTime,
        ConditionType.ITEM_TIEMS => statistics._itemTimes,
        _ => 0,
    };

    /// <summary>0 where a stage sets no time.</summary>
    public float getLimitTime(byte stageId) => valueOf(stageId, ConditionType.LIMIT_TIME);
    public float getSingleCycleMinTime(byte stageId) => valueOf(stageId, ConditionType.SINGLE_CYCLE_TIME);

    /// <summary>
    /// The first condition of that type decides. A value of 0 therefore means no limit, not a limit
    /// of zero seconds, and callers have to tell the two apart.
    /// </summary>
    static float valueOf(byte stageId, ConditionType type)
        => tables._stageList[stageId - 1]._passCondition.Find(condition => condition._type == type)?._value ?? 0;

    public int getStarCount(bool[] stars) => stars.Count(star => star);
}
