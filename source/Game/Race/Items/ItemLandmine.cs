/*
 * Lays a mine on the road that stuns and throws cars which touch it. use places and arms it, onHit
 * throws a car and starts the explosion, and fixedUpdate ends the item half a second later. A
 * plain mine laid in rage takes two ItemLandmineRage from the pool and lays them to its sides
 * through the same use. death restores the timer and the list of hit cars, so that the object can
 * be laid again.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Lies on the road behind the car that laid it and throws the next one into the air.</summary>
public class ItemLandmine : ItemAttack
{
    const float OwnerIsSafe = 3, ExplosionTime = 0.5f;
    const float Aside = 4, OtherSide = 8, EdgeRoom = 1;

    /// <summary>
    /// Cars thrown by this mine: it stays active while it explodes, and onHit may come again for
    /// the same car.
    /// </summary>
    readonly List<CarBase> _carsHited = new(8);
    readonly Node? _explodeObj;
    readonly WPTrack? _track;
    /// <summary>
    /// Seconds in which the car that laid it cannot set it off.
    /// </summary>
    protected float _protectedTimer = OwnerIsSafe;
    /// <summary>
    /// Runs only after the first hit; death winds it up again, use does not.
    /// </summary>
    float _explodeTimer = ExplosionTime;
    bool _isExplode;

    /// <summary>−1 to the left of the car, 1 to the right, 0 where it is.</summary>
    public int _pos;

    public ItemLandmine(RaceControllerBase? ctrl) : this(ITEM_LANDMINE, ctrl) { }

    protected ItemLandmine(int id, RaceControllerBase? ctrl) : base(id, ctrl)
    {
        var model = MakeModel("Effect/Effect_Item_dileijishi");
        model.SetLayer(LayerManager.LAYER_ITEM);
        bindTarget(model);
        _explodeObj = MakeEffect("Effect/Effect_Item_dilaibaozha");
        _track = ctrl?.genWPTrack();
    }

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        _target!.Active = false;
        if (_explodeObj != null) _explodeObj.Active = false;
        return base.pick(c, ctrl);
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        if (_protectedTimer > 0) _protectedTimer -= dt;
        if (!_isExplode) return;
        _explodeTimer -= dt;
        if (_explodeTimer <= 0) _state = STATE_DEATH;
    }

    public override bool use()
    {
        if (_userCar?.getTarget() is not { } car) return false;
        _userCar.playSound(AudioManager.SOUND_LANDMINDE_SET);
        _target!.Rotation = car.Rotation;
        // It starts one unit above the car's position, and the ray below then settles it on the
        // road if it finds one.
        _target.Position = car.Position + Sideways(car.Position) + Vector3.UnitY;
        // The test of the id keeps the side mines, which run this same method for the same raging
        // car, from laying more mines without end.
        if (_id == ITEM_LANDMINE && _userCar.hasBuff(BuffBase.GetMask(BuffBase.BUFF_RAGE)))
        {
            LayBeside(1);
            LayBeside(-1);
        }
        if (CarHelper.rayCastRoad(_target, out var road)) LayOn(_target, road);
        if (_explodeObj != null) _explodeObj.Position = _target.Position;
        (_state, _protectedTimer, _isExplode) = (STATE_ACTIVE, OwnerIsSafe, false);
        _carsHited.Clear();
        ShowToDrivers();
        _target.Active = true;
        return true;
    }

    void LayBeside(int side)
    {
        // When the pool has none to give, that side stays empty.
        if (_ctrl == null || ItemPool.Instance.pickEmptyItem(ITEM_LANDMINE_RAGE) is not ItemLandmine mine) return;
        mine.pick(_userCar!, _ctrl);
        // This has to be set before use, where Sideways reads it.
        mine._pos = side;
        mine.use();
    }

    /// <summary>To its side of the car, or further to the other when the road ends there.</summary>
    Vector3 Sideways(Vector3 car)
    {
        if (_pos == 0 || _track == null) return default;
        var wp = _userCar!.getWpTrack()!.getCurWP();
        _track.setWP(wp, car);
        var side = Vector3.Normalize(_pos < 0 ? wp._left : wp._right);
        var place = car + side * Aside;
        float room = _pos < 0 ? _track.getOffsetByLeft(place) : _track.getOffsetByRight(place);
        // For a left mine, a place 4 metres to the left with less than 1 metre of room is given up
        // for one 8 metres to the right. That is clear of the right mine, which lies at 4.
        return side * (room < EdgeRoom ? -OtherSide : Aside);
    }

    public override bool onHit(CarBase c)
    {
        // The protection covers the owner alone; others set it off at once.
        if (_state != STATE_ACTIVE || c == _userCar && _protectedTimer > 0) return false;
        if (!_carsHited.Contains(c))
        {
            Throw(c);
            _carsHited.Add(c);
        }
        // The sound and the effect come with every accepted touch, the throw once for a car. The
        // result is false even after a hit.
        Sound(c, AudioManager.SOUND_LANDMINDE_EXPLODE);
        _isExplode = true;
        _target!.Active = false;
        if (_explodeObj != null) _explodeObj.Active = true;
        return false;
    }

    void Throw(CarBase c)
    {
        // The boost is taken away even if the stun is then refused.
        c.removeDirAccBuff();
        var stun = new BuffPause();
        // The centre lies one forward vector ahead of the car, not at the mine.
        if (c.getTarget() is { } car) stun.setCenterPos(car.Position + car.Forward);
        if (!c.addBuff(stun))
        {
            HitReports.Refused(Attacker, c, stun, ITEM_PROTECT);
            return;
        }
        // A car already in the air refuses a second throw but still counts as hit; if it refuses
        // without a running one, nothing is counted or shown.
        if (!c.addBuff(new BuffExplode()))
        {
            if (c.findBuff(BuffBase.BUFF_EXPLODE) is not { } running) return;
            running.addDuring(0);
        }
        tip(c);
    }

    void tip(CarBase c)
    {
        CountAttack(c);
        // Side mines and box mines are reported as the plain kind too, while Show gets the real id
        // to find its picture.
        HitReports.Hit(Attacker, c, ITEM_LANDMINE);
        HitReports.Show(c, _id);
        HitReports.Mark(Attacker, c);
        HitReports.Shake(c);
    }

    public override void death()
    {
        if (_explodeObj != null) _explodeObj.Active = false;
        (_explodeTimer, _isExplode) = (ExplosionTime, false);
        _carsHited.Clear();
        base.death();
        _ctrl?._wpBinder?.unbindObj(this);
    }
}

/// <summary>The mine in a false box: it goes off under the car that opened it.</summary>
public sealed class ItemLandmineForBox(RaceControllerBase? ctrl) : ItemLandmine(ITEM_LANDMINE_FOR_BOX, ctrl)
{
    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        base.pick(c, ctrl);
        ReadyAtOnce();
        return this;
    }

    public override bool use()
    {
        if (!base.use()) return false;
        _userCar!.stopSound(AudioManager.SOUND_LANDMINDE_SET);
        // base.use has just set three seconds of protection for the user, who is the one to be hit
        // here, so it is cleared afterwards.
        _protectedTimer = 0;
        return true;
    }
}

/// <summary>A raging car lays one more to each side.</summary>
public sealed class ItemLandmineRage(RaceControllerBase? ctrl) : ItemLandmine(ITEM_LANDMINE_RAGE, ctrl)
{
    public override bool use()
    {
        // LayBeside uses the mine right after picking it, so the wait that pick began is ended
        // here.
        ReadyAtOnce();
        return base.use();
    }
}
