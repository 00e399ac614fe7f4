/*
 * Slows the cars ahead of the user for as long as a buff lasts, while the item itself only runs
 * down its own time. use does all the hitting at once and relies on getCars being in race order,
 * leader first; fixedUpdate then lets WorkOff count the time down.
 */
namespace Overdrift.Game;

/// <summary>Airships pull back every car ahead.</summary>
public sealed class ItemAirShip : ItemAttack
{
    const float WorkingTime = 3, Longer = 4;

    public ItemAirShip(RaceControllerBase? ctrl) : base(ITEM_AIRSHIP, ctrl) => bindTarget(MakePlace("Ship"));

    public override bool use()
    {
        if (!IsReady) return false;
        _userCar!.playSound(AudioManager.SOUND_AIR_SHIP);
        if (_ctrl!.getCars()[0] == _userCar) HitReports.Missed(_userCar);
        foreach (var car in _ctrl.getCars())
        {
            // Whoever comes after the user is behind him and is spared; a leader hits nobody.
            if (car == _userCar) break;
            Slow(car);
        }
        if (_userCar.isPlayer()) RaceCareer.Current.CountAttack();
        (_duration_time, _state) = (WorkingTime * RaceCareer.Current.ItemDebuffRatio, STATE_ACTIVE);
        return true;
    }

    void Slow(CarBase car)
    {
        Sound(car, AudioManager.SOUND_AIRSHIPR_HIT);
        var pull = new BuffSlow();
        // A refusal has two meanings: if a slowdown is already running, its time is set to Longer
        // and it counts as a hit; if none is found, the car was shielded and nothing more is
        // reported.
        if (!car.addBuff(pull))
        {
            HitReports.Refused(Attacker, car, pull, ITEM_SHELTER);
            if (car.findBuff(BuffBase.BUFF_SLOW) is not { } running) return;
            running.setDuring(Longer);
        }
        HitReports.Hit(Attacker, car, ITEM_AIRSHIP);
        HitReports.Show(car, ITEM_AIRSHIP);
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        WorkOff(dt);
    }
}
