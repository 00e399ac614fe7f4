using System.Numerics;

namespace Overdrift.Game;

/// <summary>Something that lies or moves on the track and that drivers can see coming: items, boards.</summary>
public class WPBinderObj : GameObj
{
    public WPTrack? _wpTrack { get; set; }
    public bool _isLoop { get; set; }

    public override void update(float dt) { }
    public override void fixedUpdate(float dt) { }
}

/// <summary>Knows what lies on the track and how far ahead of a car it is.</summary>
public sealed class WPBinder(RaceControllerBase? raceCtrl)
{
    const float NoMissile = 10000;

    readonly List<WPBinderObj> _binderList = [];
    readonly RaceControllerBase? _raceCtrl = raceCtrl;

    public WPBinder() : this(null) { }

    public void bindObj(WPBinderObj bd) => bindObj(bd, false);

    public void bindObj(WPBinderObj bd, bool isLoop)
    {
        if (_binderList.Contains(bd)) return;
        bd._wpTrack ??= _raceCtrl?.genWPTrack();
        Follow(bd, Clock.StepTime);
        _binderList.Add(bd);
    }

    public void unbindObj(WPBinderObj bd) => _binderList.Remove(bd);

    public void update(float dt)
    {
        foreach (var bd in _binderList)
            if (bd._isLoop) Follow(bd, dt);
    }

    static void Follow(WPBinderObj bd, float dt)
    {
        if (bd.getTarget() is { Alive: true } target) bd._wpTrack?.update(target.Position, target.Forward, dt);
    }

    public WPBinderObj? getForwardObj(CarBase car, float distance)
    {
        WPBinderObj? found = null;
        foreach (var bd in _binderList)
            if (IsAhead(car, bd) && getDistance(car, bd) < distance) found = bd;
        return found;
    }

    public List<WPBinderObj>? getForwardObjList(CarBase car, float distance)
    {
        List<WPBinderObj>? found = null;
        foreach (var bd in _binderList)
            if (IsAhead(car, bd) && getDistance(car, bd) <= distance) (found ??= []).Add(bd);
        return found;
    }

    static bool IsAhead(CarBase car, WPBinderObj bd) => Left(bd._wpTrack) < Left(car._track);
    static float Left(WPTrack? track) => track?._minLengthToEnd ?? float.MaxValue;

    public float getDistance(CarBase car, WPBinderObj obj) => MathF.Abs(Left(car._track) - Left(obj._wpTrack));

    public float getMissileDistance(CarBase car)
    {
        float least = NoMissile;
        foreach (var bd in _binderList)
            if ((bd as ItemBase)?.getID() is ItemBase.ITEM_MISSILE or ItemBase.ITEM_MISSILE_RAGE) least = MathF.Min(least, getDistance(car, bd));
        return least;
    }
}
