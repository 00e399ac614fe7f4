/*
 * Turns defensive items into buffs on the car that uses them. ItemShield.use() lets the subclass
 * put its buff on through Raise, then becomes active; fixedUpdate ends the item once that buff is
 * gone. ItemAccProtect stands apart: it borrows the nitro from ItemNos, adds a shield buff and
 * does not watch either of them.
 */
namespace Overdrift.Game;

/// <summary>A shield that works while its buff is on the car, four seconds at most.</summary>
public abstract class ItemShield : ItemDefense
{
    const float Time = 4;

    /// <summary>
    /// A mask for hasBuff, whereas findBuff is given the plain buff id.
    /// </summary>
    readonly uint buff;

    protected ItemShield(int id, RaceControllerBase? ctrl, string name, int buffId) : base(id, ctrl)
    {
        buff = BuffBase.GetMask(buffId);
        bindTarget(MakePlace(name));
    }

    protected abstract void Raise(CarBase car);

    public override bool use()
    {
        if (!IsReady) return false;
        Raise(_userCar!);
        (_state, _duration_time) = (STATE_ACTIVE, Time);
        return true;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        WorkOff(dt);
        // Checked after WorkOff, which may have ended the item already. A shield used up after one
        // second ends the item then, not after four.
        if (_state == STATE_ACTIVE && !_userCar!.hasBuff(buff)) _state = STATE_DEATH;
    }
}

/// <summary>Keeps the next missile or mine off.</summary>
public sealed class ItemProtect(RaceControllerBase? ctrl) : ItemShield(ITEM_PROTECT, ctrl, "Protect", BuffBase.BUFF_PROTECT_2LVL)
{
    protected override void Raise(CarBase car)
    {
        if (!car.addBuff(new BuffProtect_2LVL())) car.findBuff(BuffBase.BUFF_PROTECT_2LVL)?.setDuring(0);
        car.playEffect(EffectType.Protect, Protect.START);
        car.playSound(AudioManager.SOUND_SHIELD);
    }
}

/// <summary>Keeps the next cage, ice or airship off, or frees the car from one.</summary>
public sealed class ItemShelter(RaceControllerBase? ctrl) : ItemShield(ITEM_SHELTER, ctrl, "Shelter", BuffBase.BUFF_SHELTER)
{
    const float Longer = 4;

    protected override void Raise(CarBase car)
    {
        // A refused buff has two cases: a shelter is already running and is set to four seconds,
        // or there is none and only the breaking effect is shown. In the second case the next
        // fixedUpdate finds no buff and ends the item.
        if (!car.addBuff(new BuffShelter()))
        {
            if (car.findBuff(BuffBase.BUFF_SHELTER) is { } running) running.setDuring(Longer);
            else car.playEffect(EffectType.Shelter, Shelter.BREAK);
        }
        car.playSound(AudioManager.SOUND_ANGEL);
    }
}

/// <summary>Nitro and a light shield in one.</summary>
public sealed class ItemAccProtect : ItemDefense
{
    const float Time = 4;

    public ItemAccProtect(RaceControllerBase? ctrl) : base(ITEM_ACCPROTECT, ctrl) => bindTarget(MakePlace("AccProtect"));

    public override bool use()
    {
        if (!IsReady) return false;
        var car = _userCar!;
        // Counted before Push, as in ItemNos.use(), or the new nitro could hide the boost from the
        // count.
        ItemNos.CountBoost(car);
        ItemNos.Push(car);
        if (!car.addBuff(new BuffProtect())) car.findBuff(BuffBase.BUFF_PROTECT)?.addDuring(Time);
        car.playEffect(EffectType.Protect, Protect.START);
        car.playEffect(EffectType.Nos);
        (_state, _duration_time) = (STATE_ACTIVE, Time);
        return true;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        WorkOff(dt);
    }

    public override void death()
    {
        // Stopped before base.death(), while the item still holds its car.
        _userCar?.stopEffect(EffectType.Nos);
        base.death();
    }
}
