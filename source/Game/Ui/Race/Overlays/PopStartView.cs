/*
 * Plays the animator state named after the number that Event.COUNT_DOWN carries; init subscribes
 * the handler and unregEvent takes it off again.
 */
namespace Overdrift.Game;

/// <summary>Three, two, one, go. It lies over the whole race and takes no touches.</summary>
[View(ViewConstant.ViewId.START, Stays = true)]
public sealed class PopStartView : PopUpBaseView
{
    Animator _ani = null!;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Start/StartView");
        _ani = _viewObj.Get<Animator>()!;
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, func_notify);
    }

    public override void unregEvent()
    {
        base.unregEvent();
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, func_notify);
    }

    bool func_notify(int id, object? payload)
    {
        // A 2 plays the state "2"; null or a number outside 0 to 3 leaves the animator as it is.
        if (payload is >= 0 and <= 3) _ani.Play($"{payload}");
        return false;
    }
}
