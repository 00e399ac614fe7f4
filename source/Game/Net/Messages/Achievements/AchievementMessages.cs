using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

public sealed class AchievementEnterRequest() : RequestMessage<AchievementReqMsg>(MsgCode.C2S_ACHIEVEMENT_ENTERVIEW_REQ);
public sealed class AchievementRacingRequest() : RequestMessage<RaceAchievementReqMsg>(MsgCode.C2S_ACHIEVEMENT_RACING_REQ);
public sealed class AchievementReceiveRequest() : RequestMessage<achievementReceiveReqMsg>(MsgCode.C2S_ACHIEVEMENT_RECEIVE_REQ);

/// <summary>How far the player is with all goals; their screen opens.</summary>
public sealed class AchievementEnterResponse() : VerdictResponse<AchievementRespMsg>(MsgCode.S2C_ACHIEVEMENT_ENTERVIEW_REP, "成就请求失败")
{
    protected override void accepted()
    {
        take(AchievementType.CLASICAL, _msg.clasicalData);
        take(AchievementType.ITEM, _msg.itemData);
        take(AchievementType.ROLE, _msg.roleData);
        take(AchievementType.MOD, _msg.modData);
        take(AchievementType.OTHER, _msg.otherData);
        LobbyBar.Tell(ViewEventConstant.ACHIEVEMENT_ENTERVIEW);
    }

    /// <summary>What was reached here stays reached, though the server may not have heard of it.</summary>
    static void take(AchievementType kind, List<AchievementEntityData> goals)
    {
        var known = EntityManager.Instance._achievementEntity[kind];
        foreach (var goal in goals)
        {
            byte id = (byte)goal.achievementId;
            var here = known.GetValueOrDefault(id) ?? new();
            var state = (State)Math.Max((int)AchievementInfoEntity.Known(goal.state), (int)here._state);
            known[id] = new() { _Id = id, _type = kind, _state = state, _rate = Math.Max(goal.rate, here._rate) };
        }
    }
}

public sealed class AchievementRacingResponse() : VerdictResponse<RaceAchievementRespMsg>(MsgCode.S2C_ACHIEVEMENT_RACING_REP, "失败")
{
    /// <summary>The player asked for nothing: each race tells of itself.</summary>
    protected override void refused() { }
}

/// <summary>The reward is the player's, also when the goals' screen was left meanwhile; what is open shows it.</summary>
public sealed class AchievementReceiveResponse() : VerdictResponse<achievementReceiveRespMsg>(MsgCode.S2C_ACHIEVEMENT_RECEIVE_REP, "失败")
{
    protected override void accepted()
    {
        if (!BusinessManager.Instance._achievementBiz.receive((AchievementType)_msg.achievementType, (byte)_msg.achievementId)) return;
        LobbyBar.Refresh();
        EventCenter.Instance.send(ViewId.ACHIEVEMENT, ViewEventConstant.ACHIEVEMENT_RECEIVE,
            (EventDataKey.ACHIEVEMENT_TYPE, _msg.achievementType), (EventDataKey.ACHIEVEMENT_ID, _msg.achievementId));
    }

    /// <summary>Whoever has pressed twice has it already.</summary>
    protected override void refused()
    {
        if (!BusinessManager.Instance._achievementBiz.isReceived((AchievementType)_msg.achievementType, (byte)_msg.achievementId)) base.refused();
    }
}
