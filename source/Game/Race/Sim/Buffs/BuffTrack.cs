using System.Numerics;

namespace Overdrift.Game;

/// <summary>The car has just left a jump board and flies under that board's gravity.</summary>
public sealed class BuffJumpBoard() : BuffBase(BUFF_JUMP_BOARD)
{
    const float Time = 2;

    public float _gravityRate = 1;

    public override void enable() => _during = Time;

    /// <summary>A car still in the air keeps it until it lands; one that never took off loses it when the time is over.</summary>
    public override void loop(float dt)
    {
        if (_during > 0) _during -= dt;
        if (_during <= 0 && _car is { _flyFlag: false }) disable();
    }

    public override void disable()
    {
        remFromCar();
        _during = 0;
    }
}

/// <summary>Put back on the track: the car stands still and blinks for a while.</summary>
public sealed class BuffReset : BuffBase
{
    const float _CD = 2, _blinkCD = 0.15f;

    Node? _carHull;

    public BuffReset() : base(BUFF_RESET) => _during = _CD;

    public void reset(Vector3 position, Vector3 forward)
    {
        if (_car == null) return;
        _car.getMoveComp()?.resetPosition(position, forward);
        // What is seen of the body; the body itself goes on being felt.
        _carHull = _car.getBody()?.Find("model");
    }

    public override void loop(float dt)
    {
        if (_during < 0) return;
        _during -= dt;
        if (_during < 0) disable();
        blink();
    }

    void blink()
    {
        if (_car != null) setCarHull((int)(_during / _blinkCD % 2) == 1);
    }

    void setCarHull(bool shown)
    {
        if (_carHull.IsAlive()) _carHull.Active = shown;
    }

    public override void disable()
    {
        setCarHull(true);
        remFromCar();
    }
}
