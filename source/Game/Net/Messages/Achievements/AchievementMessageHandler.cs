using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>What races and the career add to achievements.</summary>
public sealed class AchievementMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_ACHIEVEMENT_ENTERVIEW_REP => new AchievementEnterResponse(),
        MsgCode.S2C_ACHIEVEMENT_RACING_REP => new AchievementRacingResponse(),
        MsgCode.S2C_ACHIEVEMENT_RECEIVE_REP => new AchievementReceiveResponse(),
        _ => null,
    };

    /// <summary>Stand-alone, the game itself knows how far the player is.</summary>
    public void sendAchievementEnterViewReq(int achievement) => exchange(new AchievementEnterRequest { _msg = { achievement = achievement } }, () =>
    {
        var answer = new AchievementEnterResponse { _msg = { isSuccess = true } };
        answer._msg.clasicalData.AddRange(goals(AchievementType.CLASICAL));
        answer._msg.itemData.AddRange(goals(AchievementType.ITEM));
        answer._msg.roleData.AddRange(goals(AchievementType.ROLE));
        answer._msg.modData.AddRange(goals(AchievementType.MOD));
        answer._msg.otherData.AddRange(goals(AchievementType.OTHER));
        return answer;
    });

    static IEnumerable<AchievementEntityData> goals(AchievementType kind)
    {
        var known = EntityManager.Instance._achievementEntity[kind];
        return DaoManager.Instance._achievementDao.Rows(kind).Keys.Select(id => known.GetValueOrDefault(id) is { } goal
            ? new AchievementEntityData { achievementId = id, rate = goal._rate, state = (int)goal._state }
            : new() { achievementId = id });
    }

    public void seneAchievementReceiveReq(int achievementId, int achievementType) => exchange(
        new AchievementReceiveRequest { _msg = { achievementType = achievementType, achievementId = achievementId } },
        () => new AchievementReceiveResponse { _msg = { isSuccess = true, achievementType = achievementType, achievementId = achievementId } });

    public void sendAchievementRacingReq(RacingStatistics statistics)
        => exchange(new AchievementRacingRequest { _msg = { achievement = statistics } }, () => new AchievementRacingResponse { _msg = { isSuccess = true } });
}
