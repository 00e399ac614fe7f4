using System.Numerics;

namespace Overdrift.Game;

/// <summary>How a computer driver finds his way: he looks at the road ahead and holds a place on it that suits him.</summary>
public partial class CarNPC
{
    const float LookAhead = 6;
    /// <summary>Metres a second that a driver loses before a bend, as long as he lifts off.</summary>
    const float LiftsOff = 20;
    /// <summary>The speed at which any bend can be taken: who has just been hit would else all but stop before the next one.</summary>
    const float SlowEnough = 12;
    /// <summary>Sine of the angle below which the way to steer counts as straight ahead.</summary>
    const float Straight = 0.02f;
    /// <summary>Metres that he keeps from the walls, so that he stays inside the white line.</summary>
    const float EdgeRoom = 5.5f;
    const float InHisWay = 3.3f, CarLength = 6.5f, BrakesWithin = 0.6f, Braking = 6;
    /// <summary>Metres to either side that he leaves people in a bend, unless they are slower than this share of his speed.</summary>
    const float WholeBend = 9, Crawls = 0.5f;
    /// <summary>Share of a turn that the model shows in each step: small corrections at the wheel don't make the car shake.</summary>
    const float Steadiness = 0.16f;

    /// <summary>What he makes of the cars around him.</summary>
    public Traffic Traffic { get; }

    /// <summary>His character: how boldly he cuts bends and how long before them he lifts off, both in seconds.</summary>
    readonly float cuts = RandomUtil.getRandomInteger(17, 24) / 100f, careful = RandomUtil.getRandomInteger(1, 9) / 10f;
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
        _lastTurn = Steer(dt);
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
        float speed = _move!.getSpeed();
        foreach (var other in _control.getCars())
        {
            if (other == this || other._track == null || other.getMoveComp() is not { } move) continue;
            float gap = MetresTo(other), closing = speed - move.getSpeed();
            float room = other.isPlayer() && move.getSpeed() > speed * Crawls && (_curWp._isCruve || BendIsNear(speed)) ? WholeBend : InHisWay;
            if (gap <= 0 || closing <= 0 || MathF.Abs(other._track._offset - _track!._offset) > room || gap > CarLength + closing * BrakesWithin) continue;
            _move.addSpeedImmediate(-closing * MathF.Min(1, dt * Braking));
            return;
        }
    }

    /// <summary>He lets the other go first.</summary>
    protected override void FallBack(CarBase other) =>
        _move!.addSpeedImmediate(MathF.Min(0, PaceBehind(other) - _move.getSpeed()));

    /// <summary>Metres to the place on the road that he steers for.</summary>
    public float Sight(float speed) => LookAhead + speed * cuts;

    bool BendIsNear(float speed) => !_curWp._isCruve && _track!.getWP(speed * careful, out _)._isCruve;

    int Steer(float dt)
    {
        var body = _target!;
        float speed = _move!.getSpeed();
        var wp = _track!.getWP(Sight(speed), out float rest);
        slipLoop(speed, dt);
        float room = carriedTo == 0 ? EdgeRoom : KerbRoom, left = room - wp._left.Length(), right = wp._right.Length() - room;
        if (carriedTo != 0) wish = carriedTo < 0 ? left : right;
        var (lane, brakes) = Traffic.Choose(wish, _offset, left, right, dt);
        wish = null;
        if (BrakesTooLate) brakes = MathF.Max(brakes, BrakesLate);
        else if (carriedTo == 0 && speed > SlowEnough && BendIsNear(speed)) brakes = MathF.Max(brakes, LiftsOff);
        if (brakes > 0 && _stopState == 0 && !_flyFlag) _move.addSpeedImmediate(-brakes * dt);
        float aim = Math.Clamp(lane ?? Math.Clamp(_track._offset, -_offset, _offset), left, right);
        var way = wp._position + wp._forward * rest + Vector3.Normalize(wp._right) * aim - body.Position;
        float side = Vector3.Dot(Vector3.Normalize(way), body.Right);
        return Vector3.Dot(way, body.Forward) < 0 ? side < 0 ? -1 : 1 : side > Straight ? 1 : side < -Straight ? -1 : 0;
    }
}
