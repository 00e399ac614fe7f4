/*
 * Numbers the kinds of race and the things a result is measured by, counting up from 0 in list
 * order.
 */
namespace Overdrift.Tables;

public static class StageConstant
{
    public enum CompetitionType
    {
        UNKNOWN,
        CLASICAL,
        TIME,
        KNOCKOUT,
        PURSUIT,
        ITEM_RANK,
        LICENSE,
        GHOST,
        TEXTBOOK,
        ITEM_NORMAL,
        PVP_TEST,
        PVP_AUTO_DRIVE,
    }

    /// <summary>What a star asks for, and what a result pays for.</summary>
    public enum ConditionType
    {
        /// <summary>
        /// Inside StageConstant this nested ConditionType hides the namespace's enumeration of the
        /// same name; outside it, write StageConstant.ConditionType.
        /// </summary>
        UNKNOWN,
        RANK,
        DRIFT_METER,
        NOS_TIME,
        CD_OVERTAKE,
        COLLISION_TIMES,
        USE_CAR_STAR,
        MAX_SPEED,
        LIMIT_TIME,
        LEAD_DISTANCE_PASS,
        COLLISION_WALL,
        IN3_NOT_OUT3,
        ACC_TIME,
        FLY_TIMES,
        FLY_TIME,
        SINGLE_CYCLE_TIME,
        ITEM_TIEMS,
        ITEM_FINISH,
    }
}
