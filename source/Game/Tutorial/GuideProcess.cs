using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>
/// Runs the guided lessons, one at a time and step by step. Whatever happens to the screens meanwhile, a lesson gives back
/// what it borrowed: its listeners, the lifted buttons and the race that it stopped.
/// </summary>
public sealed partial class GuideProcess
{
    /// <summary>The guided steps are on.</summary>
    public static bool IS_HAS_GUIDE = true;

    /// <summary>The program was started with the lessons. They are for new players: their tables are read on a first game only.</summary>
    public static bool IsWanted { get; set; }

    /// <summary>The player left a race that belongs to a lesson, or drives it again.</summary>
    public static bool isBreak, isRestart;

    bool _isInit;
    /// <summary>The lesson has ended: going on only ends it again.</summary>
    bool _isFinish;
    /// <summary>This runner has stopped the race and owes its going on.</summary>
    bool isPause;
    /// <summary>So many parts from boxes end the step.</summary>
    bool _hasNumber;
    int _num;
    GuideView _guideView = null!;

    static GuideEntity state => EntityManager.Instance._guideEntity;
    static GuideBiz rules => BusinessManager.Instance._guideBiz;

    public void update()
    {
        if (state._unfinish.Count == 0 && state._guideType == 0) return;
        // The old screens are gone, and what is asked about them is still answered as if they were there.
        if (SceneManager.GetInstance().IsLoadingScene) return;
        watch();
        addGuide();
        updateGuide();
        checkNumber();
        offerWayOut();
        if (!_isInit) return;
        _guideView.update();
        follow();
        pressByKey();
    }

    /// <summary>The lesson that slides into a freed place is looked at in the next frame.</summary>
    static void addGuide()
    {
        for (int i = 0; i < state._unFinishMap.Count; i++)
            if (state._unFinishMap[i] is var guide && guide._condition.TrueForAll(rules.unlock)) rules.addWaitGuide(guide);
    }

    void updateGuide()
    {
        if (state._curGuide != null || state._waitMap is not [var guide, ..]) return;
        _isFinish = false;
        (state._curGuide, state._curStepId) = (guide, 0);
        next();
    }

    /// <summary>The next step, or the lesson's end.</summary>
    public void next()
    {
        // A step may be ended before all of it is written.
        if (_isInit) _guideView.closeType();
        int index = state._curStepId++;
        if (state._curGuide is { } guide && !_isFinish && index < guide._guide.Count)
        {
            if (guide._guide[index] is not { } step)
            {
                // A damaged save: the others may still be worth it.
                Log.Info("1");
                next();
            }
            else if (index == 0 && hasDelayCondition(guide)) run(ShowHightLight(step, getDelayTime(guide)));
            else ShowHightLight(step);
            return;
        }
        if (!_isFinish) rules.finishCur();
        end();
    }

    void end()
    {
        remuse();
        _isFinish = true;
        if (_isInit)
        {
            _guideView.closeType();
            _guideView.showMask(false, true);
        }
        state._curGuide = null;
    }

    public void init()
    {
        if (!_isInit) _guideView = new();
        _isInit = true;
    }

    // ---- Waiting before the first step

    public bool hasDelayCondition(GuideInfo guide) => guide._condition.Exists(static condition => condition._type == ConditionType.DeleyTime);

    public float getDelayTime(GuideInfo guide)
        => guide._condition.FindLast(static condition => condition._type == ConditionType.DeleyTime) is { _param: [var seconds, ..] } ? seconds : 0;

    public IEnumerator<object?> ShowHightLight(GuideData step, float seconds)
    {
        yield return Wait.Seconds(seconds);
        bool isLeft = isBreak;
        isBreak = false;
        if (isLeft) end();
        else ShowHightLight(step);
    }

    // ---- Steps

    public void ShowHightLight(GuideData step)
    {
        shown = null;
        if (sellsBox(step) && EntityManager.Instance._userEntity._propMap[PropType.EXTRACT_SCROLL] > 0)
        {
            next();
            return;
        }
        pause(state._curGuide);
        init();
        switch (step._type)
        {
            case GuideType.DIALOGUE: run(showConver(step)); break;
            case GuideType.STRONG: run(hardFindUI(step)); break;
            case GuideType.SOFT: run(softFindUI(step)); break;
            case GuideType.TIP: run(showTip(step)); break;
            case GuideType.POP: popView(step); break;
            case GuideType.CONDITION: run(hasCondition(step)); break;
            case GuideType.NEXTSTAGE: loadNextLevel(); break;
        }
    }

    /// <summary>The first box is free, and no other: whoever left with it unopened has no need of the next.</summary>
    static bool sellsBox(GuideData step) => step._btn?.Contains("UIRoot2D/Pop/OpenBoxView/BG/BuyBtn") == true;

    public void popView(GuideData step)
    {
        var id = (ViewId)step._viewID;
        if (id is ViewId.GARAGE or ViewId.PERSON) ViewManager.Instance.getView(id, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));
        else ViewManager.Instance.getView(id);
        next();
    }

    public void loadNextLevel()
    {
        if (state._unfinish.Count > 0)
        {
            NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
            D.c("加载下一关新手引导");
        }
        if (!rules.driveNextLesson()) SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        next();
    }

    void checkNumber()
    {
        if (_hasNumber && BusinessManager.Instance._modBiz.getModByLottery() >= _num) number();
    }

    public void number()
    {
        (_hasNumber, _num) = (false, 0);
        _guideView.hideAni();
        callOffHightAndAddEvent(number);
        next();
    }

    // ---- The race stands still meanwhile

    public void pause(GuideInfo? guide)
    {
        if (guide == null)
        {
            if (state._gameState == RaceControllerBase.GAMESTATE.RACING) stopRace();
            return;
        }
        foreach (var condition in guide._condition)
            if (condition is { _type: ConditionType.GameSatate, _param: [(int)RaceControllerBase.GAMESTATE.RACING, ..] }) stopRace();
    }

    void stopRace()
    {
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_PAUSE);
        isPause = true;
    }

    public void remuse()
    {
        if (!isPause) return;
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_RESUME);
        isPause = false;
    }
}
