/*
 * Answers the achievement requests from the game's own tables and entities. All lists the goals of
 * each kind, while Reward only tells whether a goal may be drawn and changes no state itself.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>Without a server, the game itself knows how far the player is.</summary>
static class AchievementsAlone
{
    public static AchievementEnterResponse All()
    {
        // Comes before the lists are built, because they copy each goal's rate and state as they
        // are at that moment.
        BusinessManager.Instance._achievementBiz.checkAll();
        var answer = new AchievementEnterResponse { _msg = { isSuccess = true } };
        answer._msg.clasicalData.AddRange(goals(AchievementType.CLASICAL));
        answer._msg.itemData.AddRange(goals(AchievementType.ITEM));
        answer._msg.roleData.AddRange(goals(AchievementType.ROLE));
        answer._msg.modData.AddRange(goals(AchievementType.MOD));
        answer._msg.otherData.AddRange(goals(AchievementType.OTHER));
        return answer;
    }

    /// <summary>
    /// Succeeds only for a goal in the state DRAW; an id without a goal gives null, which the
    /// pattern turns down.
    /// </summary>
    public static AchievementReceiveResponse Reward(AchievementType kind, byte id) => new()
    {
        _msg =
        {
            isSuccess = EntityManager.Instance._achievementEntity[kind].GetValueOrDefault(id) is { _state: State.DRAW },
            achievementType = (int)kind, achievementId = id,
        },
    };

    static IEnumerable<AchievementEntityData> goals(AchievementType kind)
    {
        var known = EntityManager.Instance._achievementEntity[kind];
        // The table decides which ids appear: one without progress is still listed, with rate and
        // state at their defaults.
        return DaoManager.Instance._achievementDao.Rows(kind).Keys.Select(id => known.GetValueOrDefault(id) is { } goal
            ? new AchievementEntityData { achievementId = id, rate = goal._rate, state = (int)goal._state }
            : new() { achievementId = id });
    }
}
