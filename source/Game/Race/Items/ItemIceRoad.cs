/*
 * Lays a patch of ice that makes cars slide when they cross it. pick hides the model, and use
 * places it: on the road ahead for ITEM_ICE_ROAD, under the user's own car otherwise. From then on
 * onHit gives a crossing car a BuffIceRoad, while fixedUpdate runs the time down through WorkOff
 * until the state is STATE_DEATH. pick has to come before use, which needs _userCar and a prepared
 * state.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Freezes the road two hundred metres ahead: whoever crosses it slides for a while.</summary>
public sealed class ItemIceRoad : ItemAttack
{
    const float Ahead = 200, WorkingTime = 10;

    /// <param name="id">The road ahead, or the one under the car that opened a false box.</param>
    public ItemIceRoad(int id, RaceControllerBase? ctrl) : base(id, ctrl)
    {
        var model = MakeModel("Effect/Effect_Item_Road");
        model.SetLayer(LayerManager.LAYER_ITEM);
        bindTarget(model);
    }

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        base.pick(c, ctrl);
        _target!.Active = false;
        // This has to follow base.pick, which starts the wait that it cancels.
        if (_id == ITEM_ICE_ROAD_RIGHTNOW) ReadyAtOnce();
        return this;
    }

    public override bool use()
    {
        if (!IsReady || _userCar?.getTarget() is not { } car) return false;
        if (_id == ITEM_ICE_ROAD) LayAhead(_userCar.getCurrentWP());
        else LayUnder(car);
        _userCar.playSound(AudioManager.SOUND_FROZEN);
        _target!.Active = true;
        Particles.PlayAll(_target);
        (_duration_time, _state) = (WorkingTime * RaceCareer.Current.ItemDebuffRatio, STATE_ACTIVE);
        ShowToDrivers();
        return true;
    }

    void LayUnder(Node car)
    {
        (_target!.Position, _target.Rotation) = (car.Position, car.Rotation);
        if (CarHelper.rayCastRoad(_target, out var road)) LayOn(_target, road);
    }

    void LayAhead(WP from)
    {
        _wpTrack ??= _ctrl!.genWPTrack();
        // The distance counts from the waypoint's own position, not from the car's.
        _wpTrack!.setWP(from, from._position);
        var wp = _wpTrack.getWP(Ahead, out float rest);
        // The rest is what remains beyond wp: with 5, the ice lies five forward vectors past
        // wp._position. It stays there if the ray below finds no road.
        _target!.Position = wp._position + wp._forward * rest + new Vector3(0, 0.1f, 0);
        _target.Rotation = Maths.LookAlong(wp._forward, wp._up);
        if (CarHelper.rayCastRoad(_target.Position, out var road, Vector3.Normalize(wp.getGravity()), false, false)) LayOn(_target, road);
    }

    public override bool onHit(CarBase c)
    {
        if (_state != STATE_ACTIVE) return false;
        var slide = new BuffIceRoad();
        // A refused buff is reported and counts as no attack, but a slide that already runs on the
        // car starts its time again.
        if (!c.addBuff(slide))
        {
            HitReports.Refused(Attacker, c, slide, ITEM_SHELTER);
            c.findBuff(BuffBase.BUFF_ICE_ROAD)?.resetTime();
            return true;
        }
        Sound(c, AudioManager.SOUND_ICE);
        HitReports.Hit(Attacker, c, ITEM_ICE_ROAD);
        HitReports.Show(c, _id);
        CountAttack(c);
        return true;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        WorkOff(dt);
    }

    public override void death()
    {
        _duration_time = 0;
        base.death();
        _ctrl?._wpBinder?.unbindObj(this);
    }
}
