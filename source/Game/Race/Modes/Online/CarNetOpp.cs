using System.Numerics;

namespace Overdrift.Game;

/// <summary>Another player's car: it drives where its samples say it drove, on its own wheels.</summary>
public sealed class CarNetOpp(CarInfo info, RaceControllerPVPAutoDrive race) : CarNPC(info, race, 0)
{
    /// <summary>Samples from before this time of the driver's clock are left out: the race has not begun there.</summary>
    const float FirstStamp = 0.02f;
    /// <summary>Shares of the difference that are made good in each step: to the reported place, to the body's angles, to the heading.</summary>
    const float BackToWay = 0.12f, Attitude = 0.9f, Heading = 0.3f;
    /// <summary>A car leans once it turns by this many degrees a second.</summary>
    const float Bend = 8;

    /// <summary>Seconds by which a car is shown ahead of its last news at most, and how fast that may change, as a share of its speed.</summary>
    const float MostAhead = 0.7f, Approach = 0.12f;
    /// <summary>Share of its delay that is guessed: more would show it too far beside its real way in bends.</summary>
    const float Guessed = 0.35f;

    readonly Queue<RaceDriveInfo> _syncQueue = new(500);
    readonly CarTrail trail = new();
    WPTrack road = null!;
    RaceDriveInfo? preSyn;
    float ahead;
    float _aiTime;
    Vector3 _targetPos, _targetEulerAngles;

    /// <summary>Metres to the finish, as its driver says.</summary>
    public float _remainDis { get; private set; }

    // ---- Building -----------------------------------------------------------------------------------------------------

    public override void initComponent()
    {
        base.initComponent();
        (_itemAI, _raceAI, _isAutoDrive) = (null, null, false);
        road = _race.genWPTrack()!;
        aim();
    }

    protected override CarArtManager CreateArt() => new CarArtManagerNet();

    public override void locate(WP wp, float fwd, float off)
    {
        base.locate(wp, fwd, off);
        aim();
    }

    void aim() => (_targetPos, _targetEulerAngles) = (_target!.Position, _target.Angles);

    /// <summary>Its own game knows what it hits, and puts it back on the track.</summary>
    public override bool onStartCollisionDetect(Contact c) => true;
    public override bool onEventCollisionDetect(Contact c) => true;
    public override void reset() { }

    // ---- Samples ------------------------------------------------------------------------------------------------------

    public void addSynData(RaceDriveInfo sample)
    {
        if (sample.timestamp <= 0 && sample.speed <= 0 || !isSound(sample)) return;
        lock (_syncQueue) _syncQueue.Enqueue(sample);
    }

    /// <summary>The sample comes from another machine and may hold anything.</summary>
    static bool isSound(RaceDriveInfo s) => float.IsFinite(s.timestamp + s.speed + s.remainDis + s.positionX + s.positionY + s.positionZ + s.rotationX + s.rotationY + s.rotationZ);

    void takeSamples()
    {
        RaceDriveInfo? last = null;
        lock (_syncQueue)
            while (_syncQueue.TryDequeue(out var sample))
            {
                // Behind the line the next lap would begin.
                _remainDis = sample.isFinish ? 0 : sample.remainDis;
                if (sample.timestamp >= FirstStamp && sample.timestamp != preSyn?.timestamp) apply(sample);
                last = sample;
            }
        if (last == null) return;
        _art!.setArtState(last.artState);
        _buffFlag = (uint)last.buffState;
        _eclipseTime = MathF.Max(_eclipseTime, last.timestamp);
    }

    void apply(RaceDriveInfo sample)
    {
        _aiTime = 0;
        if (sample.speed <= 0) return;
        if (!trail.Add(sample)) trail.Advance(0);
        _lap = (int)sample.lap;
        if (sample.wayPoint.FirstOrDefault() is { } passed && _track!.getWPList().ElementAtOrDefault((int)passed.way)?.ElementAtOrDefault((int)passed.point) is { } place
            && place._wayID != _track.getCurWP()._wayID) _track.setWP(place, new(sample.positionX, sample.positionY, sample.positionZ));
        preSyn = sample;
    }

    // ---- Driving ------------------------------------------------------------------------------------------------------

    public override void loop(float dt)
    {
        _aiTime += dt;
        takeSamples();
        if (_aiTime < CarTrail.FollowedFor && preSyn != null && _move != null && _stopState == 0) follow(dt);
        buffLoop(dt);
        _track!.update(_target!.Position, _target.Forward, dt);
    }

    /// <summary>Its own movement drives the car over the road; what is left to its way is added, a little in each step.</summary>
    void follow(float dt)
    {
        trail.Advance(dt);
        var (place, before, angles) = (_target!.Position, _targetPos, _target.Angles);
        float speed = trail.Speed;
        bool wasAway = Vector3.Distance(trail.Position, place) >= MathF.Max(speed, 1) * CarTrail.FollowedFor;
        if (wasAway) findWay();
        (_targetPos, _targetEulerAngles) = whereItIsNow(dt);
        _target.Angles = new(Maths.LerpAngle(angles.X, _targetEulerAngles.X, Attitude), Maths.LerpAngle(angles.Y, _targetEulerAngles.Y, Heading), Maths.LerpAngle(angles.Z, _targetEulerAngles.Z, Attitude));

        // Whoever was away for long is there again at once.
        if (wasAway) _target.Position = _targetPos;
        else
        {
            var step = _targetPos - before + (before - place) * BackToWay;
            // Nobody is pulled backwards.
            step -= _target.Forward * MathF.Min(0, Vector3.Dot(step, _target.Forward));
            _target.Position = place + step - _target.Forward * (speed * dt);
        }
        _move!.addSpeedImmediate(speed - _move.getSpeed());
        lean();
        driftLoop(dt);
        compLoop(dt);
        stateLoop(dt);
    }

    /// <summary>Far from where it was last seen: a track follows only what moves along it.</summary>
    void findWay()
    {
        var nearest = _race.nearestWP(trail.Position);
        road.setWP(nearest, trail.Position);
        _track!.setWP(nearest, trail.Position);
    }

    /// <summary>
    /// Samples are old when they arrive. On the same line along the road it has gone on since: so whoever is ahead here is ahead
    /// on every machine.
    /// </summary>
    (Vector3 Place, Vector3 Angles) whereItIsNow(float dt)
    {
        float late = Math.Clamp(_race.getPlayerCar()!._eclipseTime - trail.Stamp, 0, MostAhead), change = Approach * trail.Speed * dt;
        ahead += Math.Clamp(Guessed * late * trail.Speed - ahead, -change, change);
        road.update(trail.Position, Vector3.Transform(Vector3.UnitZ, Maths.FromAngles(0, trail.Angles.Y, 0)), dt);
        var (there, here) = (frameAt(road.getCurWP(), road.getForward()), frameAt(road.getWP(ahead, out float rest), rest));
        var from = trail.Position - there.Middle;
        float turned = MathF.Atan2(here.Forward.X, here.Forward.Z) - MathF.Atan2(there.Forward.X, there.Forward.Z);
        return (here.Middle + here.Right * Vector3.Dot(from, there.Right) + here.Forward * Vector3.Dot(from, there.Forward) + Vector3.UnitY * from.Y,
            trail.Angles + new Vector3(0, turned * Maths.Degrees, 0));
    }

    /// <summary>The road between two waypoints, without a kink.</summary>
    (Vector3 Middle, Vector3 Right, Vector3 Forward) frameAt(WP wp, float along)
    {
        var next = wp._next ?? _race._ways![0][0];
        float share = wp._length > 0 ? Maths.Clamp01(along / wp._length) : 0;
        var forward = Vector3.Normalize(Maths.LerpFree(wp._forward, next._forward, share) with { Y = 0 });
        return (Maths.LerpFree(wp._position, next._position, share), new(forward.Z, 0, -forward.X), forward);
    }

    void lean()
    {
        _lastTurn = MathF.Abs(trail.Turning) < Bend ? 0 : MathF.Sign(trail.Turning);
        if (trail.Drifts == _driftFlag) return;
        _driftFlag = trail.Drifts;
        if (_driftFlag) _sus!.onStart(Event.EVENT_DRIFT, DriftStart);
        else _sus!.onExit(Event.EVENT_DRIFT, DriftStart);
    }
}
