/*
 * Fills in the lower part of the result and acts on its next button. Once the stars are set,
 * showWhatComesNext keeps whether the stage was passed and, after a loss, has missing and why put
 * the reasons into words. goOn reads the kept flag later to choose between the main scene and
 * another race.
 */
using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>A won stage leads to the next one; a lost one says how near it was and is raced again at once.</summary>
public sealed partial class PopRaceSettleView
{
    const int ManyWalls = 5;

    bool isPassed;

    void showWhatComesNext(bool passed)
    {
        isPassed = passed;
        _nextBtn.Node.Active = _viewObj.Need("HomeBtn")!.Active = true;
        // Stage ids count from 1, so the id that equals the list's length is the last stage and
        // has no next one.
        find<Text>("NextBtn/Text").text = !passed ? "再来一次" : _stageId < _stageDataList.Count ? "下一关" : "选关卡";
        if (passed) return;
        (_viewObj.Need("Top/Star")!.Active, _viewObj.Need("Top/Missing")!.Active) = (false, true);
        find<Text>("Top/Missing/Much").text = missing();
        find<Text>("Top/Missing/Why").text = why();
    }

    /// <summary>The car, or else the driving.</summary>
    string why()
    {
        int wanted = _stageData._recommendPR, yours = EntityManager.Instance._mountEntity.getLastCar().getPRValue(), walls = _raceStatistics!._collisionWallTimes;
        // The car is judged first: with 500 recommended and a car of 480, walls are not mentioned
        // however many were hit.
        if (yours < wanted) return $"推荐 PR {wanted}，你的车 {yours}";
        return walls >= ManyWalls ? $"撞墙 {walls} 次，入弯早点漂移" : "车够快了：漂移攒氮气，出弯就用";
    }

    string missing()
    {
        if (type == CompetitionType.KNOCKOUT) return "末位淘汰";
        var goal = _stageData._passCondition[0];
        // Coming in 5th where 3rd was asked for gives 2 places.
        if (goal._type == ConditionType.RANK) return $"还差 {_raceStatistics!._finalRank - (int)goal._value} 名";
        return StageBiz.ranOutOfTime(_raceStatistics!) ? "没跑完全程" : $"慢了 {StageBiz.timeWithPenalties(_raceStatistics!) - goal._value:0.0} 秒";
    }

    void goOn()
    {
        if (isLeaving) return;
        if (isPassed)
        {
            NotificationCenter.getInstance().postMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW, MainScene.ToStages);
            toMainScene();
            return;
        }
        var rules = BusinessManager.Instance._raceBiz;
        // A refused entry leaves isLeaving false, so the button can be pressed again.
        isLeaving = rules.enterRace(rules.Kind.Again(rules));
        if (!isLeaving) return;
        // Whoever has read for long hears the lobby already.
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_OUT_BG);
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
    }
}
