/*
 * Flies a missile along the road at a car further ahead and throws it on impact. pick makes the
 * waypoint track, use fixes the target and launches, and fixedUpdate then steers, moves and
 * corrects the missile step by step. Fly ends the flight through onHit or Explode, after which the
 * item stays active for BLAST_CD seconds before its state becomes STATE_DEATH. The mark on the
 * aimed car is kept in _curAim, so that it can be taken off again. In rage the plain missile
 * launches an ItemMissileRage as well.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Marks the car ahead while it is carried; fired, it follows the road, homes in and throws its target.</summary>
public class ItemMissile : ItemAttack
{
    const float BLAST_CD = 4, HEIGHT = 1.5f;
    /// <summary>
    /// From 130 it takes 5 seconds to reach 180, from 100 it takes 8.
    /// </summary>
    const float LaunchSpeed = 130, WithCompanion = 100, TopSpeed = 180, Acceleration = 10;
    /// <summary>Bends lean inwards.</summary>
    const float Rise = 0.2f;
    /// <summary>
    /// Within EdgeRoom of an edge it turns, within WallRoom it is pushed back; the turns are in
    /// degrees.
    /// </summary>
    const float WallRoom = 2, EdgeRoom = 5, EdgeTurn = 5, MostTurn = 45;
    /// <summary>Metres through the air and along the road: who drives on the other side of a hairpin is near, but behind a wall.</summary>
    const float HomesWithin = 50, NearByRoad = 60;
    const float RayFrom = 10, RayLength = 40, SlowestBlend = 0.1f;

    readonly Node? _explode;
    /// <summary>
    /// Made by pick and dropped by death; _wpTrack refers to it only from the launch on.
    /// </summary>
    WPTrack? _track;
    /// <summary>
    /// The first is fixed at launch; the second is the car that was last marked, which may change
    /// at each step while the missile is carried.
    /// </summary>
    CarBase? _target_car, _curAim;
    bool _isblast;
    float _timer, _speed = 50;

    public ItemMissile(RaceControllerBase? ctrl) : this(ITEM_MISSILE, ctrl) { }

    protected ItemMissile(int id, RaceControllerBase? ctrl) : base(id, ctrl)
    {
        var model = MakeModel("Effect/Effect_Item_daodan");
        model.SetLayer(LayerManager.LAYER_ITEM);
        bindTarget(model);
        _explode = MakeEffect("Effect/Effect_Item_baozha");
    }

    protected virtual int PlacesAhead => 1;

    /// <summary>The car it would fly at; null for those at the head of the race.</summary>
    public CarBase? getPreviousCar()
    {
        var cars = _ctrl!.getCars();
        // From third place, index 2, the plain missile gets index 1 and the one sent by rage gets
        // index 0. From second place the latter gets −1, so null.
        int place = cars.IndexOf(_userCar!) - PlacesAhead;
        return place >= 0 ? cars[place] : null;
    }

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        _track = ctrl.genWPTrack();
        _isblast = false;
        _target!.Active = false;
        return base.pick(c, ctrl);
    }

    public override bool use()
    {
        if (!IsReady) return false;
        _target_car = getPreviousCar();
        if (_target_car == null)
        {
            // Without a target the missile is used up all the same; the companion keeps quiet
            // about it.
            if (_id == ITEM_MISSILE) HitReports.Missed(_userCar!);
            _state = STATE_DEATH;
            return true;
        }
        _speed = LaunchSpeed;
        _state = STATE_ACTIVE;
        _userCar!.playSound(AudioManager.SOUND_ROCKET_LAUNCH);
        Launch(_userCar.getStaticPart()!, _userCar.getCurrentWP());
        if (_id == ITEM_MISSILE && _userCar.hasBuff(BuffBase.GetMask(BuffBase.BUFF_RAGE))
            && ItemPool.Instance.pickEmptyItem(ITEM_MISSILE_RAGE) is { } companion)
        {
            // The companion keeps its own launch speed of 130, so the slower first missile falls
            // behind it.
            _speed = WithCompanion;
            companion.pick(_userCar, _ctrl!);
            companion.use();
        }
        return true;
    }

    void Launch(Node car, WP wp)
    {
        // The companion starts to the right, so that the two do not leave from the same point.
        _target!.Position = car.Position + car.Up + (_id == ITEM_MISSILE_RAGE ? car.Right : default);
        _target.Rotation = Maths.LookAlong(wp._forward, wp._up);
        _target.Active = true;
        _wpTrack = _track;
        ShowToDrivers();
        _track!.setWP(wp, _target.Position);
        // This reads _target_car, so use has to set it before the launch.
        _track.Follows = _target_car!._track;
    }

    // ---- Flight ---------------------------------------------------------------------------------------------------

    public override void fixedUpdate(float dt)
    {
        UpdateMarker();
        base.fixedUpdate(dt);
        if (_state != STATE_ACTIVE) return;
        // The track has to learn the new position first: the waypoint and the distances to the
        // edges below come from it.
        _track!.update(_target!.Position, _target.Forward, dt);
        if (_speed < TopSpeed) _speed += Acceleration * dt;
        if (_isblast)
        {
            _timer -= dt;
            if (_timer <= 0) _state = STATE_DEATH;
            return;
        }
        var wp = _track.getCurWP();
        Steer(wp);
        Fly(_speed * dt);
        KeepOnRoad(wp);
        // Fly may have set off the explosion in this very step.
        if (!_isblast) KeepHeight(Vector3.Normalize(wp.getGravity()));
    }

    void Steer(WP wp)
    {
        // The left edge is asked first. The 5 degrees apply per step and add up while the missile
        // stays near the edge, until it is 45 off the road's direction and is lined up again.
        float turn = _track!.getOffsetByLeft(_target!.Position) < EdgeRoom ? EdgeTurn : _track.getOffsetByRight(_target.Position) < EdgeRoom ? -EdgeTurn : 0;
        // Once the road has bent further away than that, its nose would stay where it is, and the missile with it at the wall.
        if (turn == 0 || Maths.Angle(_target.Forward, wp._forward) >= MostTurn) _target.Rotation = Maths.LookAlong(wp._forward, wp._up);
        else _target.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(wp._up, turn / Maths.Degrees) * _target.Rotation);
    }

    void Fly(float way)
    {
        // When the target's node is gone, it blows up where it is and throws nobody.
        if (_target_car?.getTarget() is not { Alive: true } victim)
        {
            Explode(null);
            return;
        }
        var there = victim.Position - _target!.Position;
        float distance = there.Length();
        // The target is within this step's reach, so the missile is put on it rather than past it:
        // at speed 180 and a step of 0.02 seconds, that is anything nearer than 3.6.
        if (distance < way)
        {
            _target.Position = victim.Position;
            onHit(_target_car);
            return;
        }
        bool homes = distance < HomesWithin && MathF.Abs(_track!.MetresTo(_target_car._track!)) < NearByRoad;
        // Dividing by the distance makes the step exactly as long as the way, whether it homes or
        // flies straight on.
        _target.Position += homes ? there * (way / distance) : _target.Forward * way;
    }

    /// <summary>It is too fast for the tightest bends: the walls guide it.</summary>
    void KeepOnRoad(WP wp)
    {
        var place = _target!.Position;
        // With 0.5 metres left on the left side this is 1.5, a push to the right; with 0.5 on the
        // right it is −1.5, a push to the left. Both lift it by 0.3.
        float left = _track!.getOffsetByLeft(place), right = _track.getOffsetByRight(place), over = left < WallRoom ? WallRoom - left : right < WallRoom ? right - WallRoom : 0;
        if (over != 0) _target.Position = place + Vector3.Normalize(wp._right) * over + wp._up * MathF.Abs(over * Rise);
    }

    void KeepHeight(Vector3 down)
    {
        var place = _target!.Position;
        // The ray starts 10 above the missile, so it finds the road even when the missile has sunk
        // below it, and reaches 30 beneath. Without a road the height stays as it is.
        if (!CollisionWorld.Ray(place - down * RayFrom, down, RayLength, LayerManager.MASK_ALL_ROAD, out var road)) return;
        float above = Vector3.Distance(road.Point, place);
        // The nearer the road, the harder the correction: 0.3 above it closes 80 percent of the
        // gap to HEIGHT in one step, from 1.35 upwards 10 percent.
        float blend = above < HEIGHT ? Math.Clamp(1 - above / HEIGHT, SlowestBlend, 1) : SlowestBlend;
        _target.Position = Maths.Lerp(place, road.Point - down * HEIGHT, blend);
    }

    // ---- Hit ------------------------------------------------------------------------------------------------------

    public override bool onHit(CarBase c)
    {
        // Cars in between are passed by, and a missile that has gone off cannot hit again during
        // its last seconds.
        if (_state != STATE_ACTIVE || _isblast || c != _target_car) return false;
        CountAttack(c);
        Sound(c, AudioManager.SOUND_ROCKET_EXPLODE);
        Explode(c);
        return true;
    }

    void Explode(CarBase? c)
    {
        HideMarker();
        (_isblast, _timer) = (true, BLAST_CD);
        if (_explode != null)
        {
            _explode.Position = _target!.Position;
            // Switching it off first makes the next line a fresh activation, even if the effect
            // was still on.
            _explode.Active = false;
            _explode.Active = true;
        }
        if (c != null) Throw(c);
        _target!.Active = false;
        _ctrl?._wpBinder?.unbindObj(this);
    }

    void Throw(CarBase c)
    {
        var stun = new BuffPause2LVL();
        stun.setCenterPos(_target!.Position);
        // The stun decides: if it is refused, the car keeps its boost and is not thrown.
        if (!c.addBuff(stun))
        {
            HitReports.Refused(Attacker, c, stun, ITEM_PROTECT);
            return;
        }
        HitReports.Hit(Attacker, c, ITEM_MISSILE);
        HitReports.Show(c, _id);
        HitReports.Shake(c);
        c.removeDirAccBuff();
        c.addBuff(new BuffExplode());
        HitReports.Mark(Attacker, c);
    }

    public override void death()
    {
        // Mark asks _userCar, so the marker goes before base.death.
        HideMarker();
        if (_explode != null) _explode.Active = false;
        (_track, _wpTrack, _target_car) = (null, null, null);
        _ctrl?._wpBinder?.unbindObj(this);
        base.death();
    }

    // ---- Marker ---------------------------------------------------------------------------------------------------

    void UpdateMarker()
    {
        // The state is still active after the explosion, so this has to be asked before it.
        if (_isblast) HideMarker();
        else if (_state == STATE_ACTIVE) Aim(_target_car);
        else if (_state == STATE_PREPARED) Aim(getPreviousCar());
    }

    void Aim(CarBase? at)
    {
        // The old car loses its mark before _curAim is overwritten, or nothing would know whom to
        // take it from.
        if (at != _curAim) HideMarker();
        _curAim = at;
        Mark(at, true);
    }

    void HideMarker()
    {
        Mark(_curAim, false);
        _curAim = null;
    }

    /// <summary>Drivers see only what concerns the player.</summary>
    void Mark(CarBase? car, bool shown)
    {
        if (car != null && (car.isPlayer() || _userCar!.isPlayer())) car.playState(EffectType.Locked, shown);
    }
}

/// <summary>A raging car sends a second one after the car two places ahead.</summary>
public sealed class ItemMissileRage(RaceControllerBase? ctrl) : ItemMissile(ITEM_MISSILE_RAGE, ctrl)
{
    protected override int PlacesAhead => 2;

    public override bool use()
    {
        // base.use turns away an item that is not ready, and the companion is used right after its
        // pick.
        ReadyAtOnce();
        return base.use();
    }
}
