using System.Numerics;

namespace Overdrift.Game;

/// <summary>How a computer driver finds his way: he looks at the road ahead and holds a place on it that suits him.</summary>
public partial class CarNPC
{
    const float LookAhead = 6, LookAheadTime = 0.2f;
    /// <summary>Sideways, as the sine of an angle: less is straight ahead.</summary>
    const float Straight = 0.02f;
    /// <summary>From the walls: it leaves the white line outside.</summary>
    const float EdgeRoom = 5.5f;
    const float SeesCars = 40, Alongside = 7, PassingRoom = 4;
    /// <summary>Seconds in which trouble matters, and what a metre aside costs against it.</summary>
    const float Foresight = 3, Detour = 0.15f;
    const float InHisWay = 3.3f, CarLength = 6.5f, BrakesWithin = 0.6f, Braking = 6;
    /// <summary>Share of a step's turn that is seen at once.</summary>
    const float Steadiness = 0.16f;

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
        HoldBack(dt);
        _lastTurn = Steer();
        _move.turn(_lastTurn);
    }

    /// <summary>His hands work in every step; the car's body is too heavy to shake with them.</summary>
    public override void compLoop(float dt)
    {
        var before = _static!.Forward;
        base.compLoop(dt);
        _static.Rotation = Maths.LookAlong(Maths.Lerp(before, _static.Forward, Steadiness), _static.Up);
    }

    /// <summary>Whoever cannot pass waits behind: a push from behind costs both most of their speed.</summary>
    void HoldBack(float dt)
    {
        float speed = _move!.getSpeed(), left = getRemainDistance();
        foreach (var other in _control.getCars())
        {
            if (other == this || other._track == null || other.getMoveComp() is not { } move) continue;
            float gap = left - other.getRemainDistance(), closing = speed - move.getSpeed();
            gap -= MathF.Round(gap / _track!._totalLength) * _track._totalLength;
            if (gap <= 0 || closing <= 0 || MathF.Abs(other._track._offset - _track._offset) > InHisWay || gap > CarLength + closing * BrakesWithin) continue;
            _move.addSpeedImmediate(-closing * MathF.Min(1, dt * Braking));
            return;
        }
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

    /// <summary>Near his wish, or where he is if that is within his band, but with the least trouble from other cars.</summary>
    float Lane(WP ahead)
    {
        const float step = 1.2f;
        float left = EdgeRoom - ahead._left.Length(), right = ahead._right.Length() - EdgeRoom;
        float wanted = Math.Clamp(wish ?? Math.Clamp(_track!._offset, -_offset, _offset), left, right);
        var (best, least) = (wanted, Trouble(wanted));
        if (least <= 0) return wanted;
        for (float lane = left; lane <= right; lane += step)
        {
            float trouble = Trouble(lane) + MathF.Abs(lane - wanted) * Detour;
            if (trouble < least) (best, least) = (lane, trouble);
        }
        return best;
    }

    /// <summary>How soon and how squarely a place on the road would lead into somebody.</summary>
    float Trouble(float lane)
    {
        float own = _track!._offset, speed = _move!.getSpeed(), left = getRemainDistance(), trouble = 0;
        foreach (var other in _control.getCars())
        {
            if (other == this || other._track == null || other.getMoveComp() is not { } move) continue;
            float gap = left - other.getRemainDistance(), there = other._track._offset;
            // The finish line may lie between them.
            gap -= MathF.Round(gap / _track._totalLength) * _track._totalLength;
            if (gap < -Alongside || gap > SeesCars) continue;
            if (gap < Alongside)
            {
                // Nobody drives through a car beside him.
                float room = there > own ? there - lane : lane - there;
                if (room < PassingRoom) trouble += (PassingRoom - room) * 2;
                continue;
            }
            float overlap = PassingRoom - MathF.Abs(there - lane), closing = speed - move.getSpeed();
            if (overlap <= 0 || closing <= 0) continue;
            trouble += overlap * MathF.Max(0, Foresight - (gap - Alongside) / closing);
        }
        return trouble;
    }
}
