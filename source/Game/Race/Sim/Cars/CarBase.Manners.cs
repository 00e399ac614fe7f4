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

    Vector2 was;
    CarBase? met;
    float metAt;
    bool myFault;

    /// <summary>Metres to the right of the road's middle, and along the road.</summary>
    Vector2 OnRoad => _track == null ? default : new(_track._offset, -getTotalRemainDistance());
    /// <summary>How far the car has come lately, to the right and along the road.</summary>
    Vector2 Moved => OnRoad - was;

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

    /// <summary>The first touch decides for as long as two cars rub against each other.</summary>
    public bool IsToBlame(CarBase other)
    {
        if (other != met || _eclipseTime - metAt > SameMeeting) (met, myFault) = (other, CameInto(other));
        metAt = _eclipseTime;
        return myFault;
    }

    static bool CutIn(float ahead, float front, float hind) => ahead > Behind && front > MathF.Max(CutsIn, hind);
}
