/*
 * Takes up the view's collision flag, counts the hits, writes the total penalty back to the view
 * and shows a tip that fades. Without a tip or a time competition, update leaves the flag alone.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>Against the clock every collision costs seconds: says so for a moment and adds them to the time shown.</summary>
public sealed class TimeTipView : IFirRacingItem
{
    const float Shown = 2, FadeTime = 0.2f;

    FirRacingViewBase _view = null!;
    TimeCompetitionData? _timeData;
    int _colisionTimes;
    /// <summary>
    /// The largest value means that no tip waits to be hidden.
    /// </summary>
    double hidesAt = double.MaxValue;

    public void init(FirRacingViewBase view)
    {
        (_view, _timeData) = (view, BusinessManager.Instance._raceBiz._competitionData as TimeCompetitionData);
        if (view._timeTipCont != null) view._timeTipCont.Node.Active = false;
        view._colisionTime = 0;
    }

    public void update(float dt)
    {
        if (_view._timeTipCont is not { } tip || _timeData == null) return;
        if (Clock.Now >= hidesAt)
        {
            hidesAt = double.MaxValue;
            tip.Node.Active = false;
        }
        if (!_view._isCollisoin) return;
        // Cleared at once, so that one report is charged once.
        _view.setIsCollision(false);
        _colisionTimes++;
        // A total, not an addition: with 2 seconds a hit, the third sets 6.
        _view._colisionTime = _colisionTimes * _timeData._reduceTime;
        tip.text = $"用时加{_timeData._reduceTime.ToString(CultureInfo.InvariantCulture)}秒";
        tip.Node.Active = true;
        // An earlier tip may have left the node faded, so it is made opaque first.
        tip.Node.FadeTo(1, 0);
        tip.Node.FadeTo(0, FadeTime, Shown - FadeTime);
        hidesAt = Clock.Now + Shown;
    }
}
