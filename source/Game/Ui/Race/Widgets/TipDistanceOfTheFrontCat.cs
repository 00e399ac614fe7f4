/*
 * Writes the view's distance to the other car on the first update and on every fifth after it.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>How far the car to catch is ahead, or already behind.</summary>
public sealed class TipDistanceOfTheFrontCat : IFirRacingItem
{
    const int StepsBetween = 5;
    const float Farthest = 500;
    /// <summary>Seconds for which "GO!" stands in this place.</summary>
    public const float GoShownFor = 1;

    FirRacingViewBase _view = null!;
    Text? _tipDistance;
    int _updateCounter;

    public void init(FirRacingViewBase view)
    {
        (_view, _tipDistance) = (view, view._tipDistanceIfor);
        if (_tipDistance != null) _tipDistance.text = "距离前车距0m";
    }

    public void update(float dt)
    {
        if (_updateCounter < 1)
        {
            refreshNumOfDistance();
            _updateCounter = StepsBetween;
        }
        _updateCounter--;
    }

    void refreshNumOfDistance()
    {
        if (_tipDistance == null) return;
        float metres = MathF.Abs(_view._carDistance);
        // Gives way from 500 metres on, during the wrong-way warning, once the race is decided,
        // and in the first second, when "GO!" stands here.
        _tipDistance.Node.Active = metres < Farthest && !_view._isWrongWay && !_view._isDecided && _view._time >= GoShownFor;
        // The sign only picks the word: 12.4 reads as 12m behind, −12.4 as 12m ahead, and exactly
        // 0 counts as ahead.
        string way = _view._carDistance > 0 ? "落后" : "领先";
        _tipDistance.text = $"{way}<size=35><color=#FFD103FF>{MathF.Round(metres).ToString(CultureInfo.InvariantCulture)}m</color></size>";
    }
}
