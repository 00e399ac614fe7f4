using System.Numerics;

namespace Overdrift.Game;

/// <summary>Something that lies or moves on the track and that drivers can see coming: items, boards.</summary>
public class WPBinderObj : GameObj
{
    public WPTrack? _wpTrack { get; set; }

    public override void update(float dt) { }
    public override void fixedUpdate(float dt) { }
}

/// <summary>Knows what lies on the track and how far ahead of a car it is.</summary>
public sealed class WPBinder(RaceControllerBase? raceCtrl)
{
    const float NoMissile = 10000;

    readonly List<WPBinderObj> _binderList = [];
    readonly RaceControllerBase? _raceCtrl = raceCtrl;

    public void bindObj(WPBinderObj bd)
    {
        if (_binderList.Contains(bd)) return;
        bd._wpTrack ??= _raceCtrl?.genWPTrack();
        if (bd.getTarget() is { Alive: true } target && bd._wpTrack is { } track) track.setWP(Nearest(track.getWPList(), target.Position), target.Position);
        _binderList.Add(bd);
    }

    /// <summary>Things may lie anywhere: from the start on, a follower would stop at the first stretch that runs past them.</summary>
    static WP Nearest(List<WP[]> ways, Vector3 place)
    {
        var (nearest, least) = (ways[0][0], float.MaxValue);
        foreach (var way in ways)
            foreach (var wp in way)
            {
                float distance = Vector3.DistanceSquared(wp._position + wp._forward * (wp._length / 2), place);
                if (distance < least) (nearest, least) = (wp, distance);
            }
        return nearest;
    }

    public void unbindObj(WPBinderObj bd) => _binderList.Remove(bd);

    public WPBinderObj? getForwardObj(CarBase car, float distance)
    {
        WPBinderObj? found = null;
        foreach (var bd in _binderList)
            if (IsAhead(car, bd) && getDistance(car, bd) < distance) found = bd;
        return found;
    }

    /// <summary>Of all things within this distance ahead, the one that lies nearest to the car's line; each says how near it must lie to matter.</summary>
    public WPBinderObj? getForwardObj(CarBase car, float distance, Func<WPBinderObj, float> reach)
    {
        var (found, least) = ((WPBinderObj?)null, float.MaxValue);
        foreach (var bd in _binderList)
        {
            if (!IsAhead(car, bd) || getDistance(car, bd) >= distance) continue;
            float aside = MathF.Abs(bd._wpTrack!._offset - car._track!._offset);
            if (aside < least && aside < reach(bd)) (found, least) = (bd, aside);
        }
        return found;
    }

    /// <summary>All that lies within this distance ahead; null when the road is free.</summary>
    public List<WPBinderObj>? getForwardObjList(CarBase car, float distance) =>
        _binderList.FindAll(bd => IsAhead(car, bd) && getDistance(car, bd) <= distance) is { Count: > 0 } found ? found : null;

    static bool IsAhead(CarBase car, WPBinderObj bd) => MetresTo(car, bd) > 0;
    static float MetresTo(CarBase car, WPBinderObj bd) => car._track is { } from && bd._wpTrack is { } to ? from.MetresTo(to) : float.NegativeInfinity;

    public float getDistance(CarBase car, WPBinderObj obj) => MathF.Abs(MetresTo(car, obj));

    /// <summary>To the nearest missile that somebody else has fired.</summary>
    public float getMissileDistance(CarBase car)
    {
        float least = NoMissile;
        foreach (var bd in _binderList)
            if (bd is ItemMissile missile && missile._userCar != car) least = MathF.Min(least, getDistance(car, bd));
        return least;
    }
}
