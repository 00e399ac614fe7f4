namespace Overdrift.Game;

/// <summary>A dome round the car. Two are seen as one, which closes with the last.</summary>
public abstract class BuffDome(int id) : BuffBase(id)
{
    public override void enable() => _car!.playEffect(EffectType.Protect, Protect.START);

    protected void Close()
    {
        var (car, isBroken) = (_car!, _during > 0);
        remFromCar();
        if (isBroken || !car.hasBuff(BuffHelper.s_attack_clash_1lvl_mask)) car.playEffect(EffectType.Protect, isBroken ? Protect.BREAK : Protect.END);
    }
}

/// <summary>Takes one hit in the car's place.</summary>
public sealed class BuffProtect : BuffDome
{
    public BuffProtect() : base(BUFF_PROTECT) => _during = 4;

    public override void loop(float dt) => RunOut(dt);

    public override void disable()
    {
        if (_car is not { } car) return;
        if (_during > 0 && car.hasBuff(GetMask(BUFF_RAGE))) car.addBuff(new BuffDirAcc());
        Close();
    }
}

/// <summary>The shield item: it takes any hit.</summary>
public sealed class BuffProtect_2LVL : BuffDome
{
    const float Time = 3;
    /// <summary>The cut-in's picture for a hit that was refused.</summary>
    const short RefusedHit = 4;

    public BuffProtect_2LVL() : base(BUFF_PROTECT_2LVL) => _during = Time;

    public override void loop(float dt)
    {
        _during -= dt;
        if (_during < 0 || !HasOwnBit) disable();
    }

    /// <summary>It always starts anew, whatever is asked.</summary>
    public override void setDuring(float dt) => _during = Time;

    public override void disable()
    {
        if (_car is not { } car) return;
        if (_during > 0 && car.isPlayer())
        {
            EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, ViewEventConstant.CUTIN_CARINFO, (Bundle.defaultKey, RefusedHit));
        }
        Close();
    }
}

/// <summary>Takes the next cage, ice or airship in the car's place.</summary>
public sealed class BuffShelter : BuffBase
{
    public BuffShelter() : base(BUFF_SHELTER) => _during = 4;

    public override void enable() => _car!.playEffect(EffectType.Shelter, Shelter.START);
    public override void loop(float dt) => RunOut(dt);

    public override void disable()
    {
        _car?.playEffect(EffectType.Shelter, _during <= 0 ? Shelter.END : Shelter.BREAK);
        remFromCar();
    }
}
