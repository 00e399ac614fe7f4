/*
 * Drops a cage on the car that leads the race at the moment of use. use fixes the target and sets
 * the item active; fixedUpdate then runs two timers, one until the cage falls and one for the
 * item's whole life, and calls Cage when the first runs out. pick sets both timers, so it has to
 * come before use. The variant for false boxes skips the wait and aims at its own user.
 */
namespace Overdrift.Game;

/// <summary>Two seconds after its use a cage falls on the leader.</summary>
public class ItemImprison : ItemAttack
{
    const float Delay = 2, WorkingTime = 4.5f, Longer = 2;

    /// <summary>
    /// Seconds until the cage falls; below zero it has fallen, which keeps fixedUpdate from
    /// dropping a second one.
    /// </summary>
    protected float _delayTimer = 1;
    float _durationTimer;
    protected CarBase? _targetCar;

    public ItemImprison(RaceControllerBase? ctrl) : this(ITEM_IMPRISON, ctrl) { }

    protected ItemImprison(int id, RaceControllerBase? ctrl) : base(id, ctrl) => bindTarget(MakePlace("Ship"));

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        (_delayTimer, _durationTimer) = (Delay, WorkingTime * RaceCareer.Current.ItemDebuffRatio);
        return base.pick(c, ctrl);
    }

    public override bool use()
    {
        if (!IsReady) return true;
        // The target is settled here: a later change of places does not move the cage to another
        // car.
        var leader = _ctrl!.getCars()[0];
        if (leader == _userCar)
        {
            if (_id == ITEM_IMPRISON) HitReports.Missed(leader);
            _state = STATE_DEATH;
            return true;
        }
        _targetCar = leader;
        _userCar!.playSound(AudioManager.SOUND_CONFINE);
        _state = STATE_ACTIVE;
        return true;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        if (_state != STATE_ACTIVE) return;
        // This time runs from the use, not from the fall: at a ratio of 1, 2.5 of the 4.5 seconds
        // are left when the cage comes down.
        _durationTimer -= dt;
        if (_durationTimer <= 0) _state = STATE_DEATH;
        if (_delayTimer < 0) return;
        _delayTimer -= dt;
        if (_delayTimer > 0) return;
        _delayTimer = -1;
        Cage(_targetCar!);
        // When the cage was refused and none was running, the item has nothing left to wait for.
        if (!_targetCar!.hasBuff(BuffBase.GetMask(BuffBase.BUFF_IMPRISON))) _state = STATE_DEATH;
    }

    void Cage(CarBase target)
    {
        Sound(target, AudioManager.SOUND_CONFINE_HIT);
        var cage = new BuffImprison();
        if (!target.addBuff(cage))
        {
            HitReports.Refused(Attacker, target, cage, ITEM_SHELTER);
            // A car that is already caged still counts as hit, and its running cage is set to
            // Longer; without one, the refusal ends it here.
            if (target.findBuff(BuffBase.BUFF_IMPRISON) is not { } running) return;
            running.setDuring(Longer);
        }
        HitReports.Show(target, _id);
        CountAttack(target);
        HitReports.Hit(Attacker, target, ITEM_IMPRISON);
    }

    public override void death()
    {
        _delayTimer = Delay;
        _targetCar = null;
        base.death();
    }
}

/// <summary>The cage in a false box falls on the car that opened it.</summary>
public sealed class ItemImprisonForBox(RaceControllerBase? ctrl) : ItemImprison(ITEM_IMPRISON_FOR_BOX, ctrl)
{
    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        base.pick(c, ctrl);
        ReadyAtOnce();
        return this;
    }

    public override bool use()
    {
        // base.use picks the leader and plays the launch sound, so the sound is stopped and the
        // target replaced afterwards. A delay of 0 still passes the test for below zero, so an
        // active item drops its cage at the next step.
        base.use();
        _userCar!.stopSound(AudioManager.SOUND_CONFINE);
        (_delayTimer, _targetCar) = (0, _userCar);
        return true;
    }
}
