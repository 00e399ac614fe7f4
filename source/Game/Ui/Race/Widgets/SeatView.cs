using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// From inside the car, its own gauge shows speed and nitro: nothing lies over it, and the laps stand beside the time.
/// Whatever else hangs from the middle of the upper edge makes room for the mirror, however far the driver's head leans.
/// </summary>
public sealed class SeatView : IFirRacingItem
{
    static readonly Vector2 bottom = new(0.5f, 0), top = new(0.5f, 1);
    /// <summary>Ways on the design canvas: to the left, the same on the panel that is nearer, and from beside the mirror to below the map.</summary>
    static readonly Vector2 aside = new(-130, 0), asideNearby = new(-106, 0), belowMap = new(66, -206);
    /// <summary>In a high window the mirror reaches below the map: map and stars go down by this share of the height that it has more than the design.</summary>
    const float Lowered = 0.43f;
    /// <summary>Where the laps stand on the design canvas while one sits inside.</summary>
    const float Left = 288, Top = 18;

    Node?[] gauges = [];
    (UiRect Rect, Vector2 Way)[] inTheWay = [];
    UiRect[] corner = [];
    UiRect? laps;
    Vector2 home;
    bool isInside;
    float lowered;

    public void init(FirRacingViewBase view)
    {
        gauges = [view._mathInfo, view._n2o];
        var autoDrive = view._autoDriveBtn?.Node;
        inTheWay =
        [
            .. Hanging([.. view._transform.Children, .. view._stages2D.Children.SelectMany(piece => piece.Children)]).Select(rect => (rect, aside)),
            .. Hanging(view._stages3D.Children.SelectMany(piece => piece.Children)).Select(rect => (rect, asideNearby)),
            .. Rects([autoDrive]).Select(rect => (rect, belowMap)),
        ];
        corner = [.. Rects([view._transform.Need("SmallMapNode"), view._statisticsInfo?.Need("StatisticsInfo"), autoDrive])];
        if ((view._circle?.Find("Circle") ?? view._progressTran?.Find("Content")) is { } count) laps = UiRect.Of(count);
        home = laps?.Offset ?? default;
        NotificationCenter.getInstance().regNotify(Event.SHOW_CAR, follow);
    }

    static IEnumerable<UiRect> Rects(IEnumerable<Node?> nodes) => nodes.Select(node => node?.Get<UiRect>()).OfType<UiRect>();
    static IEnumerable<UiRect> Hanging(IEnumerable<Node> nodes) => Rects(nodes).Where(rect => rect.AnchorLow == top && rect.AnchorHigh == top);

    public void destroyEvent() => NotificationCenter.getInstance().unregNotify(Event.SHOW_CAR, follow);

    /// <summary>Windows change their shape at any time.</summary>
    public void update(float dt)
    {
        float wanted = isInside ? (Canvas.Full.Y - Canvas.Design.Y) * Lowered : 0;
        if (wanted == lowered) return;
        foreach (var rect in corner) Move(rect, new(0, lowered - wanted));
        lowered = wanted;
    }

    bool follow(int id, object? payload)
    {
        bool outside = payload is true;
        foreach (var gauge in gauges)
            if (gauge.IsAlive()) gauge.GetOrAdd<Group>().Alpha = outside ? 1 : 0;
        if (isInside == outside)
        {
            isInside = !outside;
            foreach (var (rect, way) in inTheWay) Move(rect, outside ? -way : way);
        }
        if (laps is not { Node.Alive: true }) return false;
        var edge = outside ? bottom : top;
        laps.Hold(edge, edge, laps.Pivot);
        if (outside) laps.Offset = home;
        else laps.Place(Left, Top, laps.Width, laps.Height);
        return false;
    }

    static void Move(UiRect rect, Vector2 way)
    {
        if (rect.Node.Alive) rect.Offset += way;
    }
}
