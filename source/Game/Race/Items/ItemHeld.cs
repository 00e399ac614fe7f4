namespace Overdrift.Game;

/// <summary>An item that a car carries in a slot until its driver uses it.</summary>
public abstract class ItemHeld(int id, RaceControllerBase? ctrl) : ItemBase(id, ctrl)
{
    /// <summary>Who picked it.</summary>
    public CarBase? _userCar;

    protected bool IsReady => _state == STATE_PREPARED;

    public override bool canBeUsed() => _state == STATE_PREPARED;
    public override bool canBePicked() => _state == STATE_IDLE;

    /// <summary>It goes into the car's slot and can be used a second later.</summary>
    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        _userCar = c;
        ctrl.addItem(this);
        waitOneSecondCanBeUsed();
        return this;
    }

    /// <summary>For items that act the moment they are made.</summary>
    protected void ReadyAtOnce() => (_unable_time, _state) = (0, STATE_PREPARED);

    /// <summary>At work until its time is over.</summary>
    protected void WorkOff(float dt)
    {
        if (_state != STATE_ACTIVE) return;
        _duration_time -= dt;
        if (_duration_time <= 0) _state = STATE_DEATH;
    }
}

/// <summary>Acts on other cars, or pushes its own.</summary>
public abstract class ItemAttack(int id, RaceControllerBase? ctrl) : ItemHeld(id, ctrl)
{
    /// <summary>Who laid the false box that it came out of.</summary>
    public CarBase? _trapper;

    /// <summary>Who is to blame for what it does.</summary>
    protected CarBase Attacker => _trapper ?? _userCar!;

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        _trapper = null;
        return base.pick(c, ctrl);
    }

    /// <summary>Heard where it strikes, and by the player who has sent it: his target may be far away.</summary>
    protected void Sound(CarBase victim, short sound)
    {
        victim.playSound(sound);
        if (Attacker.isPlayer()) Attacker.playSound(sound);
    }

    /// <summary>Who is caught in his own trap has attacked nobody.</summary>
    protected void CountAttack(CarBase victim)
    {
        if (Attacker != victim && Attacker.isPlayer()) RaceCareer.Current.CountAttack();
    }
}

/// <summary>Keeps others' weapons off its car.</summary>
public abstract class ItemDefense(int id, RaceControllerBase? ctrl) : ItemHeld(id, ctrl);
