/*
 * Writes the counters of the statistics entity to the save and sets some of them back to zero at
 * the start of a run. SaveData picks a counter by its task type, stores it as a whole number and
 * then has the achievements checked. None of the stored numbers is read back here.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>Writes each counter under its own name when it has changed.</summary>
public sealed class StatisticsDao
{
    public void SaveData(TaskType type)
    {
        var s = EntityManager.Instance._statisticsEntity;
        // A type without a counter gives null and ends the method before both the save and the
        // check of achievements. The casts drop the fraction: a drift of 12.9 is stored as 12.
        int? value = type switch
        {
            TaskType.KEY_JoinItem => s._itemRaceNum,
            TaskType.KEY_ItemNumOne => s._itemRankFirst,
            TaskType.KEY_ItemNumLast => s._itemRankLast,
            TaskType.KEY_ItemAttack => s._itemAttackNum,
            TaskType.KEY_ItemDefense => s._itemDefenseNum,
            TaskType.KEY_ItemAcc => s._itemAcc,
            TaskType.KEY_ItemThreeWin => s._itemThreeWin,
            TaskType.KEY_ItemFiveWin => s._itemFiveWin,
            TaskType.KEY_ItemPickItemBox => s._itemPickItemBox,
            TaskType.KEY_Gold => s._gold,
            TaskType.KEY_ModMoney => s._modMoney,
            TaskType.KEY_Drift => (int)s._drift,
            TaskType.KEY_AccTime => (int)s._accTime,
            TaskType.KEY_AirTime => (int)s._airTime,
            TaskType.KEY_AccTimes => s._accTimes,
            _ => null,
        };
        if (value is not { } number) return;
        // The key is the name of the enum member, such as KEY_Gold, so renaming a member would
        // leave the stored number behind.
        PlayerPrefsHelper.SaveInt(type.ToString(), number);
        // The next run counts anew: what is reached is kept at once, however this one ends.
        BusinessManager.Instance._achievementBiz.checkAll();
    }

    /// <summary>
    /// Uses two fixed keys and, unlike SaveData, does not start a check of achievements.
    /// </summary>
    public void saveWinStreak()
    {
        PlayerPrefsHelper.SaveInt("ThreeWin", EntityManager.Instance._statisticsEntity._threeCount);
        PlayerPrefsHelper.SaveInt("FiveWin", EntityManager.Instance._statisticsEntity._fiveCount);
    }

    /// <summary>Every run counts from its own start.</summary>
    public void loadData()
    {
        // Eight counters go back to zero; others, such as the gold and the wins, keep what the
        // entity holds.
        var s = EntityManager.Instance._statisticsEntity;
        (s._itemAttackNum, s._itemDefenseNum, s._itemAcc, s._itemPickItemBox) = (0, 0, 0, 0);
        (s._drift, s._accTime, s._airTime, s._accTimes) = (0, 0, 0, 0);
    }
}
