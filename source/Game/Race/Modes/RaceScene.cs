/*
 * Opens the screens that the current race kind lists when the scene is entered, after clearing
 * what a restarted lesson left in the guide, and stops both settle sounds on exit before the base
 * class does its own leaving.
 */
namespace Overdrift.Game;

/// <summary>The race: its screens open when its scene is entered and close when it is left.</summary>
public sealed class RaceScene : BaseScene
{
    public override void onEnter()
    {
        LifeCycleManager.Instance._isRacing = true;
        if (GuideProcess.isRestart) restartLesson();
        _type = SceneType.RACESCENE;
        foreach (var view in BusinessManager.Instance._raceBiz.Kind.Screens) ViewManager.Instance.getView(view);
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
    }

    static void restartLesson()
    {
        GuideManager.Instance._process?.letGo();
        BusinessManager.Instance._guideBiz.clearForMath();
        EntityManager.Instance._guideEntity._curGuide = null;
        // Lowered once the guide's state is cleared, so the next entry doesn't clear it again.
        GuideProcess.isRestart = false;
    }

    public override void onExit()
    {
        AudioManager.Instance.stop(AudioManager.SOUND_FAIL_SETTLE);
        AudioManager.Instance.stop(AudioManager.SOUND_WIN_SETTLE);
        base.onExit();
    }
}
