/*
 * Carries the player's statistics into the lasting totals, the achievements and the log of tries.
 * checkGameEnd calls countForCareer before tellAchievements, because the achievement request reads
 * the totals just raised. writeLog comes later and only for logged kinds of race.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>What a race adds to the player's career, and who is told of it.</summary>
public abstract partial class RaceControllerPVE
{
    static StatisticsEntity totals => EntityManager.Instance._statisticsEntity;

    /// <summary>
    /// Adds to the totals, so a second call would count the race twice; _isEnding in checkGameEnd
    /// prevents that. Without statistics nothing is added or saved.
    /// </summary>
    void countForCareer()
    {
        if (_player!.getStatistics() is not { } seen) return;
        totals._drift += seen._runtimeDriftDis;
        totals._accTime += seen._totalNosTime;
        totals._airTime += seen._totalFlyTime;
        totals._accTimes += seen._accBorad;
        save(TaskType.KEY_Drift, TaskType.KEY_AccTime, TaskType.KEY_AirTime, TaskType.KEY_AccTimes);
    }

    protected static void save(params ReadOnlySpan<TaskType> counters)
    {
        foreach (var counter in counters) DaoManager.Instance._statisticsDao.SaveData(counter);
    }

    /// <summary>Achievements count everything since the game was started.</summary>
    static void tellAchievements() => NetworkManager.Instance._tcp?._achievementHandle.sendAchievementRacingReq(new()
    {
        itemAttackNum = totals._itemAttackNum,
        itemDefenseNum = totals._itemDefenseNum,
        itemAcc = totals._itemAcc,
        drift = totals._drift,
        accTime = totals._accTime,
        airTime = totals._airTime,
        accTimes = totals._accTimes,
        itemPickItemBox = totals._itemPickItemBox,
    });

    void writeLog()
    {
        if (!biz.Kind.IsLogged || _player!.getStatistics() is not { } seen) return;
        bool ladderRace = biz.Kind.IsRanked;
        // Ranked races share one counter, while other races are counted by their stage.
        countTry(ladderRace ? LogEntity.LadderRaces : biz._stageId);
        // Counts the entries whose _isOk is set: two out of three give 2. A ranked race reports 0.
        int stars = ladderRace ? 0 : stages.getCurStarArrRuntime(seen, biz._stageId, true).Count(star => star._isOk);
        ProtocolControllerManager.Instance._logProtocolController?.raceSettle(seen._finalRank, stars);
    }

    protected static void countTry(int key)
    {
        var tries = EntityManager.Instance._logEntity._try;
        // A key not yet present counts as 0, so the first try stores 1.
        tries[key] = tries.GetValueOrDefault(key) + 1;
        LogEntity.save();
    }

    /// <summary>For developers who watch the drivers: rank, rating and speed of every car.</summary>
    public void npcSpeedTest() => NotificationCenter.getInstance().postMessage(Event.TEST_NPC_SPEED, _cars.ConvertAll(static car => new NPCSpeedTest
    {
        _speed = car._move?.getSpeed() ?? 0, _pr = car.getCarInfo().getPRValue(), _rank = car.getRank(),
    }));
}
