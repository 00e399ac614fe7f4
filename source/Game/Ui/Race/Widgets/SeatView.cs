using System.Numerics;

namespace Overdrift.Game;

/// <summary>From inside the car, its own gauge shows speed and nitro: nothing lies over it, and the laps stand beside the time.</summary>
public sealed class SeatView : IFirRacingItem
{
    static readonly Vector2 bottom = new(0.5f, 0), top = new(0.5f, 1);
    /// <summary>Where the laps stand on the design canvas while one sits inside.</summary>
    const float Left = 394, Top = 18;

    Node?[] gauges = [];
    UiRect? laps;
    Vector2 home;

    public void init(FirRacingViewBase view)
    {
        gauges = [view._mathInfo, view._n2o];
        if ((view._circle?.Find("Circle") ?? view._progressTran?.Find("Content")) is { } count) laps = UiRect.Of(count);
        home = laps?.Offset ?? default;
        NotificationCenter.getInstance().regNotify(Event.SHOW_CAR, follow);
    }

    public void destroyEvent() => NotificationCenter.getInstance().unregNotify(Event.SHOW_CAR, follow);

    bool follow(int id, object? payload)
    {
        bool outside = payload is true;
        foreach (var gauge in gauges)
            if (gauge.IsAlive()) gauge.GetOrAdd<Group>().Alpha = outside ? 1 : 0;
        if (laps is not { Node.Alive: true }) return false;
        var edge = outside ? bottom : top;
        laps.Hold(edge, edge, laps.Pivot);
        if (outside) laps.Offset = home;
        else laps.Place(Left, Top, laps.Width, laps.Height);
        return false;
    }
}
