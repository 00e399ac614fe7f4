/*
 * Sends the three achievement requests and makes the empty response that belongs to an arriving
 * code. Each request goes to exchange together with a function that can make its answer here, of
 * the same response class that findMessage gives. A new answer needs its code in findMessage,
 * which gives null for codes it does not know.
 */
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

    public void sendAchievementEnterViewReq(int achievement)
        => exchange(new AchievementEnterRequest { _msg = { achievement = achievement } }, AchievementsAlone.All);

    /// <summary>
    /// The id comes first here but second in the message; both are int, so the compiler does not
    /// notice a swap.
    /// </summary>
    public void seneAchievementReceiveReq(int achievementId, int achievementType) => exchange(
        new AchievementReceiveRequest { _msg = { achievementType = achievementType, achievementId = achievementId } },
        () => AchievementsAlone.Reward((AchievementType)achievementType, (byte)achievementId));

    public void sendAchievementRacingReq(RacingStatistics statistics)
        => exchange(new AchievementRacingRequest { _msg = { achievement = statistics } }, () => new AchievementRacingResponse { _msg = { isSuccess = true } });
}
