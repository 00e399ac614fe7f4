/*
 * Gives a car a speed buff and keeps the item alive on a countdown of its own. use() counts the
 * boost, adds or lengthens the buff through Push and sets STATE_ACTIVE; fixedUpdate then runs
 * _duration down to STATE_DEATH. ItemNosForBox takes the same path, but can be used in the moment
 * it is picked.
 */
namespace Overdrift.Game;

/// <summary>A push for the car that carries it.</summary>
public class ItemNos : ItemAttack
{
    const float Time = 3;

    float _duration = Time;

    public ItemNos(RaceControllerBase? ctrl) : this(ITEM_NOS, ctrl) { }

    protected ItemNos(int id, RaceControllerBase? ctrl) : base(id, ctrl) => bindTarget(MakePlace("Nos"));

    public override bool onHit(CarBase c) => true;

    public override bool use()
    {
        if (!IsReady) return true;
        _state = STATE_ACTIVE;
        // Has to come before Push: a car that already has an acceleration buff is not counted.
        CountBoost(_userCar!);
        var running = _userCar!.findBuff(BuffBase.BUFF_ADDSPEED);
        if (running != null)
        {
            // With a ratio of 1.5 the item stays active for 4.5 seconds instead of 3.
            _duration = Time * _userCar.getCarInfo()._nosDuringRatio;
            running.addDuring(_duration);
        }
        Push(_userCar);
        return true;
    }

    /// <summary>Starts a nitro, or lengthens the one that runs.</summary>
    internal static void Push(CarBase car)
    {
        if (!car.addBuff(new BuffAddSpeed())) car.findBuff(BuffBase.BUFF_ADDSPEED)?.addDuring(Time);
    }

    internal static void CountBoost(CarBase car)
    {
        if (!car.isPlayer() || car.hasAccBuff()) return;
        RaceCareer.Current.CountBoost();
        car.getStatistics()?.beginAcc();
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        if (_duration <= 0 || _state != STATE_ACTIVE) return;
        _duration -= dt;
        if (_duration <= 0) _state = STATE_DEATH;
    }

    public override void death()
    {
        // Pooled items are used again, so the next use must find the full time.
        _duration = Time;
        base.death();
    }
}

/// <summary>The lucky find in a false box.</summary>
public sealed class ItemNosForBox(RaceControllerBase? ctrl) : ItemNos(ITEM_NOS_FOR_BOX, ctrl)
{
    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        base.pick(c, ctrl);
        ReadyAtOnce();
        return this;
    }
}
