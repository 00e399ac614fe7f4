/*
 * Knocks a car out of control: a stun rolls it aside and holds its speed under a falling limit,
 * while an explosion only plays a flip. A stun needs setCenterPos before enable, because the push
 * is measured from that point. loop counts _during down and calls disable, which ends the
 * animation and removes the buff; a stun also gives physics and movement back there.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A hit that throws the car aside: it rolls, slows down and cannot be touched until it stands again.</summary>
public abstract class BuffStun : BuffBase
{
    const float PushPerMetre = 10, StrongestPush = 20;
    const float SlowDown = 5;

    public Vector3 _centerPos;
    CarMoveBase? _move;
    float _target_speed = 20;

    protected BuffStun(int id) : base(id) => _during = 1.4f;

    public void setCenterPos(Vector3 pos) => _centerPos = pos;

    public override void enable()
    {
        _car!.setNoPhysicsEnable(true);
        _move = _car.getMoveComp();
        PushAway();
        _car.onStart(Event.EVENT_ATTACK, _id);
    }

    void PushAway()
    {
        var body = _car!.getBody();
        if (body == null) return;
        var away = body.Position - _centerPos;
        float distance = away.Length();
        // On the very centre there is no direction and dividing would give NaN, so the car is
        // thrown backwards.
        var direction = distance > 1e-4f ? away / distance : -body.Forward;
        float right = Vector3.Dot(body.Right, direction), along = MathF.Abs(Vector3.Dot(direction, body.Forward));
        // The larger share picks the roll: 0.8 to the right against 0.6 along gives roll_right.
        // Thrown forwards or backwards, it plays roll_back.
        _car.playAnim(MathF.Abs(right) > along ? right > 0 ? "roll_right" : "roll_left" : "roll_back");
        // One metre from the centre pushes with 10; from two metres on it stays at 20.
        _move?.addExtSpeed(direction * MathF.Min(PushPerMetre * distance, StrongestPush));
    }

    public override void loop(float dt)
    {
        if (_during <= 0) return;
        _during -= dt;
        // Only ever lowers the speed. The limit starts at 20 and loses 5 a second, so it is near
        // 13 after 1.4 seconds.
        if (_move != null && _move.getSpeed() > _target_speed) _move.addSpeedImmediate(_target_speed - _move.getSpeed());
        _target_speed -= SlowDown * dt;
        if (_during <= 0 || !HasOwnBit) disable();
    }

    public override void disable()
    {
        if (_car == null) return;
        _car.setNoPhysicsEnable(false);
        _car.playAnim("Idle");
        _move?.resume();
        _move = null;
        _car.onExit(Event.EVENT_ATTACK, _id);
        remFromCar();
    }
}

public sealed class BuffPause() : BuffStun(BUFF_PAUSE);
public sealed class BuffPause2LVL() : BuffStun(BUFF_PAUSE_2LVL);

/// <summary>The car turns over in the air.</summary>
public sealed class BuffExplode : BuffBase
{
    const string Flip = "SJ_fanzhuan";

    public BuffExplode() : base(BUFF_EXPLODE) => _during = 5;

    public override void enable() => _car!.playAnim(Flip);

    public override void setDuring(float dt)
    {
        _car?.playAnim(Flip);
        base.setDuring(dt);
    }

    public override void loop(float dt)
    {
        if (_during <= 0) return;
        _during -= dt;
        if (_during <= 0) disable();
    }

    public override void disable()
    {
        _car?.playAnim("Idle");
        remFromCar();
    }
}
