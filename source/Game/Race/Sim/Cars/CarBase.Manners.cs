using System.Numerics;

namespace Overdrift.Game;

/// <summary>Whose fault it is when two cars touch.</summary>
public partial class CarBase
{
    /// <summary>Seconds that count, and metres from which a car is behind another and not beside it.</summary>
    const float Lately = 1, Behind = 4;
    /// <summary>Metres to the side by which somebody pulls over right before another's nose.</summary>
    const float CutsIn = 1.8f;
    /// <summary>Seconds without a touch after which the next one is judged anew.</summary>
    const float SameMeeting = 1;

    readonly Dictionary<CarBase, (float At, bool IsMine)> meetings = [];
    Vector2 was;

    /// <summary>Metres to the right of the road's middle, and along the road.</summary>
    Vector2 OnRoad => _track == null ? default : new(_track._offset, -getRemainDistance());
    /// <summary>How far the car has come lately, to the right and along the road.</summary>
    Vector2 Moved => _track == null ? default : new(OnRoad.X - was.X, _track.ShorterWay(OnRoad.Y - was.Y));

    void mannersLoop(float dt) => was += Moved * (dt / Lately);

    /// <summary>Who comes from behind leaves room, unless somebody pulls over right before his nose. Of two who drive side by side, it is who moves over.</summary>
    bool CameInto(CarBase other)
    {
        int side = MathF.Sign(other._track!._offset - _track!._offset);
        float mine = Moved.X * side, its = -other.Moved.X * side;
        float ahead = MetresTo(other), before = ahead - other.Moved.Y + Moved.Y;
        if (MathF.Abs(before) < Behind) return mine >= its;
        return before > 0 ? !CutIn(ahead, its, mine) : CutIn(-ahead, mine, its);
    }

    /// <summary>One of the two always is, and the first touch decides for as long as they rub against each other.</summary>
    public bool IsToBlame(CarBase other)
    {
        bool isMine = Judged(other) ?? !other.Judged(this) ?? CameInto(other);
        meetings[other] = (_eclipseTime, isMine);
        return isMine;
    }

    /// <summary>Null for a touch that is long past.</summary>
    bool? Judged(CarBase other) => meetings.TryGetValue(other, out var last) && _eclipseTime - last.At <= SameMeeting ? last.IsMine : null;

    static bool CutIn(float ahead, float front, float hind) => ahead > Behind && front > MathF.Max(CutsIn, hind);
}
