using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Game;

/// <summary>The race: its screens open when its scene is entered and close when it is left.</summary>
public sealed class RaceScene : BaseScene
{
    public override void onEnter()
    {
        LifeCycleManager.Instance._isRacing = true;
        _type = SceneType.RACESCENE;
        foreach (var view in screensFor(BusinessManager.Instance._raceBiz._competitionType)) ViewManager.Instance.getView(view);
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
    }

    /// <summary>In the order in which they lie over each other.</summary>
    static ViewId[] screensFor(CompetitionType type) => type switch
    {
        CompetitionType.LICENSE => [ViewId.BLACK_LOADING, ViewId.FINISH_BLACK, ViewId.RACE],
        CompetitionType.PVP_AUTO_DRIVE => [ViewId.RACE_BLACK, ViewId.PVP_LOADING_VIEW, ViewId.FINISH_BLACK, ViewId.RACE],
        CompetitionType.ITEM_RANK => [ViewId.RACE_BLACK, ViewId.RACE_CUT_IN, ViewId.LADDER_LOADING, ViewId.FINISH_BLACK, ViewId.RACE],
        _ => [ViewId.RACE_BLACK, ViewId.BLACK_LOADING, ViewId.FINISH_BLACK, ViewId.RACE],
    };

    public override void onExit()
    {
        AudioManager.Instance.stop(AudioManager.SOUND_FAIL_SETTLE);
        AudioManager.Instance.stop(AudioManager.SOUND_WIN_SETTLE);
        base.onExit();
    }
}
