/*
 * Sorts achievements by group, by progress and by what they count. No member has a written number,
 * so a member's value is its position from 0, and inserting one in the middle renumbers those
 * after it.
 */
namespace Overdrift.Tables;

public static class AchievementConstant
{
    public enum AchievementType
    {
        UNKNOWN,
        CLASICAL,
        ITEM,
        ROLE,
        MOD,
        OTHER,
    }

    public enum State
    {
        UNFINISH,
        DRAW,
        FINISH,
    }

    /// <summary>What an achievement counts.</summary>
    public enum TaskType
    {
        /// <summary>
        /// This list has no UNKNOWN: an unset TaskType is 0 and reads as KEY_FinishClasic.
        /// </summary>
        KEY_FinishClasic,
        KEY_JoinItem,
        KEY_ItemNumOne,
        KEY_ItemNumLast,
        KEY_FinishItemRace,
        KEY_ItemAttack,
        KEY_ItemDefense,
        KEY_ItemAcc,
        KEY_ItemThreeWin,
        KEY_ItemFiveWin,
        KEY_ItemPickItemBox,
        KEY_RANK,
        KEY_Role,
        KEY_Licence,
        KEY_RoleOneTotalLevel,
        KEY_RoleThreeLevel,
        KEY_ModNum,
        KEY_ModOneSet,
        KEY_ModAll,
        KEY_ModShell,
        KEY_Gold,
        KEY_ModMoney,
        KEY_PR,
        KEY_Drift,
        KEY_AccTime,
        KEY_AirTime,
        KEY_AccTimes,
    }
}
