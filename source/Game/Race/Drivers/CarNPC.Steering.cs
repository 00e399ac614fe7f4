using System.Numerics;

namespace Overdrift.Game;

/// <summary>How a computer driver finds his way: he looks at the road ahead and holds a place on it that suits him.</summary>
public partial class CarNPC
{
    const float LookAhead = 8, LookAheadTime = 0.35f;
    /// <summary>Sideways, as the sine of an angle: less is straight ahead.</summary>
    const float Straight = 0.02f;
    /// <summary>From the walls: it leaves the white line outside.</summary>
    const float EdgeRoom = 5.5f;
    const float SeesCars = 30, CarWidth = 2.8f, PassingRoom = 3.6f;

    float _offset, _waitOffsetTime, _timer;
    float? wish;

    void DrawBand()
    {
        _offset = RandomUtil.getRandomInteger(2, 8);
        _waitOffsetTime = RandomUtil.getRandomInteger(3, 5);
        _timer = 0;
    }

    /// <summary>Where on the road the driver wants to be during the next step, in metres to the right of its middle.</summary>
    public void KeepTo(float offset) => wish = offset;

    public override void logicLoop(float dt)
    {
        if (GhostData4Des._isPVPTest) return;
        _timer += dt;
        if (_timer >= _waitOffsetTime) DrawBand();
        if (_move!.isNos()) _move.useNos();
        updateAIDrift();
        _lastTurn = Steer();
        _move.turn(_lastTurn);
    }

    int Steer()
    {
        var body = _target!;
        float speed = _move!.getSpeed();
        var wp = _track!.getWP(LookAhead + speed * LookAheadTime, out float rest);
        var way = wp._position + wp._forward * rest + Vector3.Normalize(wp._right) * Lane(wp) - body.Position;
        wish = null;
        float side = Vector3.Dot(Vector3.Normalize(way), body.Right);
        return Vector3.Dot(way, body.Forward) < 0 ? side < 0 ? -1 : 1 : side > Straight ? 1 : side < -Straight ? -1 : 0;
    }

    /// <summary>His wish, else his present place if it is within his band; never into a car ahead or off the road.</summary>
    float Lane(WP ahead)
    {
        float lane = wish ?? Math.Clamp(_track!._offset, -_offset, _offset);
        lane = Pass(lane);
        return Math.Clamp(lane, EdgeRoom - ahead._left.Length(), ahead._right.Length() - EdgeRoom);
    }

    /// <summary>Leaves the line of a slower car ahead, to the side that is nearer.</summary>
    float Pass(float lane)
    {
        float nearest = SeesCars;
        CarBase? slower = null;
        foreach (var other in _control.getCars())
        {
            if (other == this || other._track == null || other.getMoveComp() is not { } move) continue;
            float gap = getRemainDistance() - other.getRemainDistance();
            if (gap <= 0 || gap >= nearest || move.getSpeed() > _move!.getSpeed() + 1) continue;
            if (MathF.Abs(other._track._offset - lane) >= CarWidth) continue;
            (nearest, slower) = (gap, other);
        }
        if (slower == null) return lane;
        float there = slower._track!._offset;
        bool right = MathF.Abs(there) > 4 ? there < 0 : _track!._offset >= there;
        return there + (right ? PassingRoom : -PassingRoom);
    }
}
