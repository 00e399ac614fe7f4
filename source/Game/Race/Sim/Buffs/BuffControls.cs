/*
 * Takes control from a car for a few seconds: one buff holds it still, one puts it on ice, one
 * brakes it. Each starts its effect in enable, lets loop run the time down by Borne(dt) rather
 * than the bare step, and undoes the effect in disable before remFromCar. enable needs _car to be
 * set already, while disable skips the effects when there is none.
 */
namespace Overdrift.Game;

/// <summary>Caged: the car stands still.</summary>
public sealed class BuffImprison : BuffBase
{
    CarMoveBase? _move;

    public BuffImprison() : base(BUFF_IMPRISON) => _during = 2;

    public override void enable()
    {
        _car!.playState(EffectType.Imprison, true);
        _move = _car.getMoveComp();
        Stop();
    }

    /// <summary>
    /// Adding the negated speed leaves zero; loop repeats it, so speed gained between two steps is
    /// taken away again.
    /// </summary>
    void Stop() => _move?.addSpeedImmediate(-_move.getSpeed());

    public override void loop(float dt)
    {
        if (_during <= 0) return;
        _during -= Borne(dt);
        Stop();
        if (_during <= 0 || !HasOwnBit) disable();
    }

    public override void disable()
    {
        _car?.playState(EffectType.Imprison, false);
        remFromCar();
    }
}

/// <summary>On ice: the car slides round every bend.</summary>
public sealed class BuffIceRoad : BuffBase
{
    const float Time = 3;

    /// <summary>How much sooner a drift gets tight.</summary>
    public float _driftRate { get; set; } = 5;

    public BuffIceRoad() : base(BUFF_ICE_ROAD) => _during = Time;

    public override void enable() => _car!.playEffect(EffectType.TireMask);
    public override void loop(float dt) => RunOut(Borne(dt));
    public override void resetTime() => _during = Time;

    public override void disable()
    {
        _car?.stopEffect(EffectType.TireMask);
        remFromCar();
    }
}

/// <summary>An airship pulls the car back.</summary>
public sealed class BuffSlow : BuffBase
{
    readonly float _alphaSpeed = -0.5f, _acc = -1, _addspeed = -0.5f;
    CarMoveBase? _move;

    public BuffSlow() : base(BUFF_SLOW) => _during = 4;

    public override void enable()
    {
        _car!.playState(EffectType.AirShip, true);
        _move = _car.getMoveComp();
        _car.getAlphaSystem()?.addSpeedAddtition(_alphaSpeed, _acc, _during, _id);
        // At a speed of 100 this adds -50, so half is lost at once, on top of the longer pull from
        // the alpha system.
        _move?.addSpeedImmediate(_move.getSpeed() * _addspeed);
    }

    public override void loop(float dt) => RunOut(Borne(dt));

    public override void setDuring(float dt)
    {
        base.setDuring(dt);
        _car?.playEffect(EffectType.AirShip, AirShip.START);
    }

    public override void disable()
    {
        _car?.playState(EffectType.AirShip, false);
        // The pull was entered under _id with its own duration, so it has to be taken out by that
        // id when the buff ends early.
        _car?.getAlphaSystem()?.removeAlphaByBuffId(_id);
        remFromCar();
    }
}
