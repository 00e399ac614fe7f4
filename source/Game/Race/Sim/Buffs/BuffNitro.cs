namespace Overdrift.Game;

/// <summary>Nitro from an item: one long push.</summary>
public sealed class BuffAddSpeed : BuffBase
{
    AlphaSystem.AlphaAddition? alpha;
    float _alphaSpeed, _acc;

    public BuffAddSpeed() : base(BUFF_ADDSPEED) => _during = 3;

    public override void enable()
    {
        var info = _car!.getCarInfo();
        (_alphaSpeed, _acc) = (info._maxSpeedNosBase, info._maxAccNosBase);
        var move = _car.getMoveComp();
        move?.addSpeedImmediate(move.getSpeed() * info._currentSpeedBase);
        alpha = _car.getAlphaSystem()?.addSpeedAddtition(_alphaSpeed, _acc, _during, _id);
        _car.onStart(Event.EVENT_NOS);
        NitroShow.Begin(_car, isNitro: true);
    }

    public override void loop(float dt) => RunOut(dt);

    public override void addDuring(float dt)
    {
        base.addDuring(dt);
        if (alpha != null) alpha._during += dt;
    }

    public override void disable()
    {
        if (_car == null) return;
        _car.onExit(Event.EVENT_NOS);
        NitroShow.End(_car);
        remFromCar();
    }
}

/// <summary>Nitro from the gauge: it lasts until the gauge is empty.</summary>
public sealed class BuffNOSBar() : BuffBase(BUFF_NOSADDSPEED)
{
    const float LongestTime = 100;
    const float PushTime = 3, PerLevel = 0.5f;

    float _alphaSpeed, _acc;

    public override void enable()
    {
        _car!.onStart(Event.EVENT_BARNOS);
        addAlphaSpeed();
        NitroShow.Begin(_car, isNitro: true);
    }

    /// <summary>Each press pushes anew.</summary>
    public void addAlphaSpeed()
    {
        if (_car?.getMoveComp() is not { } move) return;
        var info = _car.getCarInfo();
        _during = LongestTime;
        (_alphaSpeed, _acc) = (info._maxSpeedNosBase, info._maxAccNosBase);
        _car.getAlphaSystem()?.addSpeedAddtition(_alphaSpeed, _acc, PushTime * (1 + PerLevel * (move._nos_num - 1)), _id);
        move.addSpeedImmediate(move.getSpeed() * info._currentSpeedBase);
    }

    public override void loop(float dt)
    {
        if (_during > 0) _during -= dt;
        if (_during <= 0) disable();
    }

    public override void disable() => End(ArtPlayMode.Normal);

    /// <summary>For a car that is put back on the track.</summary>
    public void resetNosBuff() => End(ArtPlayMode.Immediately);

    void End(ArtPlayMode mode)
    {
        if (_car == null) return;
        // No flames, no push: else ten short bursts would beat one long one ten times over.
        _car.getAlphaSystem()?.removeAlphaByBuffId(_id);
        NitroShow.End(_car, mode);
        _car.onExit(Event.EVENT_BARNOS);
        remFromCar();
    }
}
