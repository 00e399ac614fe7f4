namespace Overdrift.Game;

/// <summary>When lessons start, end, count as learnt and come again.</summary>
public sealed partial class GuideBiz
{
    /// <summary>Stages from here on teach.</summary>
    const int FirstTeachingStage = 100;

    static GuideEntity state => EntityManager.Instance._guideEntity;
    static StageBiz stages => BusinessManager.Instance._stageBiz;

    // ---- One lesson

    public void addWaitGuide(GuideInfo guide)
    {
        state._unFinishMap.Remove(guide);
        state._waitMap.Add(guide);
    }

    /// <summary>The running lesson went to its end; whoever runs it lets go of it.</summary>
    public void finishCur()
    {
        if (state._curGuide is not { } guide || !state._waitMap.Remove(guide)) return;
        if (isCanFinish(guide)) guide._isFinish = true;
        else state._waitingArchive.Add(guide);
        state.save();
    }

    /// <summary>The running lesson was cut off: it comes again as soon as it may start.</summary>
    public void putOff(GuideInfo guide)
    {
        if (!state._waitMap.Remove(guide)) return;
        comesAgain(guide);
        state.save();
    }

    public bool isCanFinish(GuideInfo info)
    {
        if (info._finish is not { _type: ConditionType.Level, _param: [var stage, ..] }) return true;
        return stage < FirstTeachingStage ? stages.getStageInfo(stage) is { _isUnlock: true } : dontHasLevel(stage);
    }

    public bool isCanFinish(UnlockConditions condition, int stageId, bool isWin) => isOfStage(condition, stageId, isWin);
    /// <summary>A stage's lesson comes again once the stage was lost, others after any race.</summary>
    public bool isCanRemove(UnlockConditions condition, int stageId, bool isWin) => isOfStage(condition, stageId, !isWin);

    static bool isOfStage(UnlockConditions condition, int stageId, bool counts)
        => condition._type != ConditionType.Level || counts && condition._param is [var stage, ..] && stage == stageId;

    public int nextStep() => ++state._curStepId;
    public int curStep() => state._curStepId;

    /// <summary>A lesson is running.</summary>
    public bool isHasGuide() => state._curGuide != null;
    /// <summary>It is still to come or just on.</summary>
    public bool hasGuide(int id) => state._waitMap.Exists(guide => guide._guideId == id) || state._unFinishMap.Exists(guide => guide._guideId == id);

    // ---- After races and between scenes

    public void endGame(int stageId, bool isWin)
    {
        for (int i = state._waitingArchive.Count - 1; i >= 0; i--)
        {
            var guide = state._waitingArchive[i];
            bool isLearnt = isCanFinish(guide);
            if (!isLearnt && !guide._reset.TrueForAll(condition => isCanRemove(condition, stageId, isWin))) continue;
            state._waitingArchive.RemoveAt(i);
            if (!isLearnt) comesAgain(guide);
        }
        state.save();
    }

    static void comesAgain(GuideInfo guide)
    {
        guide._isFinish = false;
        if (!state._unFinishMap.Contains(guide)) state._unFinishMap.Add(guide);
    }

    /// <summary>Whatever was begun comes again, but for what the player has done without it: others would wait for it, or it would ask for that again.</summary>
    public void clearArchive()
    {
        state._waitMap.ForEach(comesAgain);
        state._waitingArchive.ForEach(comesAgain);
        state._waitMap.Clear();
        state._waitingArchive.Clear();
        state._unFinishMap.RemoveAll(isDone);
        state.save();
    }

    /// <summary>The day's gift is taken, the first stage driven, or the first part won, round which the garage's lessons turn.</summary>
    bool isDone(GuideInfo guide)
        => presses(guide, "UIRoot2D/Pop/SignInView/Bg/Days/Day1/Btn") && !BusinessManager.Instance._signInBiz.isCanSignInToady()
            || presses(guide, "UIRoot2D/First/MainView/BottonBtn/CompeteBtn") && unlock(new() { _type = ConditionType.HasBeatLevel, _param = [1] })
            || guide._condition.Exists(static condition => condition is { _type: ConditionType.ExistView, _param: [(int)ViewConstant.ViewId.GARAGE, ..] }) && BusinessManager.Instance._modBiz.getModByLottery() > 0;

    static bool presses(GuideInfo guide, string button) => guide._guide.Exists(step => step?._btn?.Contains(button) == true);

    /// <summary>A race starts anew: its lessons too.</summary>
    public void clearForMath()
    {
        foreach (var list in new[] { state._waitMap, state._waitingArchive })
            for (int i = list.Count - 1; i >= 0; i--)
            {
                if (!isHasMath(list[i]._condition)) continue;
                comesAgain(list[i]);
                list.RemoveAt(i);
            }
        state.save();
    }

    public bool isHasMath(List<UnlockConditions> conditions)
        => conditions.Exists(static condition => condition is { _type: ConditionType.Secene, _param: [(int)ScenceType.Race, ..] });

    /// <summary>Lessons of teaching stages that are driven already, or left, are gone: a season's awards would wait for them for ever.</summary>
    public bool cleanTextBookGuide()
    {
        if (state._guideType == GuideEntity.LOWGUIDE)
            state._unFinishMap.RemoveAll(guide => guide._condition.Exists(condition => condition is { _type: ConditionType.CURLEVEL, _param: [var stage, ..] } && dontHasLevel(stage)));
        return false;
    }

    public bool dontHasLevel(int stageId) => !state._unfinish.Exists(stage => stage == stageId);

    /// <summary>The player has said how much there is to teach. Beginners drive the teaching stages at once.</summary>
    public void initGuideType(int type)
    {
        if (type == GuideEntity.LOWGUIDE) state._unfinish.AddRange(DaoManager.Instance._stageDao._textbookList.Select(static row => row._id));
        foreach (var list in new[] { state._unFinishMap, state._waitMap }) list.RemoveAll(guide => guide._type != 0 && guide._type != type);
        state._guideType = type;
        state.save();
        driveNextLesson();
    }

    /// <summary>Off to the next teaching stage; false when there is none.</summary>
    public bool driveNextLesson()
    {
        var races = BusinessManager.Instance._raceBiz;
        if (state._unfinish is not [var stage, ..] || races.initTextbook(stage) is not { } race) return false;
        races.enterRace(race);
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_OUT_BG);
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        return true;
    }
}
