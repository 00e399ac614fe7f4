using System.Numerics;

namespace Overdrift.Game;

/// <summary>Collisions, driving the wrong way and getting back on the track.</summary>
public partial class CarPlayer
{
    const float WrongWayTime = 6;
    const float TimeBetweenSpeedLosses = 0.3f;
    const float SteadyPush = 2;
    /// <summary>Metres that two cars may overlap.</summary>
    const float StillTouching = 0.02f;
    /// <summary>A head-on hit against another car costs less than one against a wall, and no slanting one costs more than it. That car gives way: a share of its pace is left.</summary>
    const float HeadOn = 0.8f, AgainstCar = 0.6f, OfThePaceAhead = 0.8f;

    /// <summary>The share of its angle by which a wall throws a nose round that hits it squarely, slanting ones less: only what is left costs speed.</summary>
    const float ThrownRound = 0.7f;
    /// <summary>For how many seconds after a touch a wall turns the nose further, and the share each second: steering can hardly press it in again.</summary>
    const float TurnsFor = 0.2f, TurnsBy = 12;
    /// <summary>From this share of a head-on hit on, the car may be turned either way: it takes the track's.</summary>
    const float EitherWay = 0.7f;

    static readonly object hit = 0;

    RushSound? _rush;
    Vector3 alongWall;
    float turnsFor;

    // ---- Collisions -----------------------------------------------------------------------------------------------

    public override bool onStartCollisionDetect(Contact c)
    {
        bool wall = IsWall(c);
        // A car that scrapes along a wall bounces a little: that is no new hit.
        if (wall && turnsFor > 0) return onEventCollisionDetect(c);
        base.onStartCollisionDetect(c);
        removeNosBuff();
        removeDirAccBuff();
        _isCollision = true;
        if (c.Other == null) return true;

        var touched = Touched(c);
        bool mine = IsMyFault(touched);
        EndDrift(c, mine);
        if (wall) _art!.onStart(Event.EVENT_COLLISION_DETECT, c);
        _sus!.onStart(Event.EVENT_COLLISION_DETECT, c);
        _move!.addExtSpeed(c.Normal * CarMoveBase._collisionStrength);
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.COLLISION_CAR, hit);
        Count(wall);
        if (wall) PayFor(c, null);
        else if (mine) GiveWay(c, touched);
        return true;
    }

    static bool IsWall(in Contact c) => c.Other?.Node.Layer == LayerManager.LAYER_WALL;

    void EndDrift(in Contact c, bool mine)
    {
        if (!_driftFlag) return;
        _isExitDirByCollison = true;
        var way = _target!.Forward;
        if (isPlayer()) onExit(Event.EVENT_DRIFT, 0f);
        // The nose can't come round into a wall, and nobody is sent off his way by another's fault.
        bool keepsWay = IsWall(c) ? Vector3.Dot(_target.Forward, c.Normal) < Vector3.Dot(way, c.Normal) : !mine;
        if (keepsWay) _target.Rotation = Maths.LookAlong(way, _target.Up);
    }

    void Count(bool wall)
    {
        if (_stat == null || _eclipseTime <= 1 || _eclipseTime - _preTime <= _collIntervalTime) return;
        _preTime = _eclipseTime;
        _stat.addValue(StageConstant.ConditionType.COLLISION_TIMES, 1);
        if (wall) _stat.addValue(StageConstant.ConditionType.COLLISION_WALL, 1);
    }

    public override bool onEvent(int id, Contact c) => base.onEvent(id, c) || id == Event.EVENT_COLLISION_DETECT && onEventCollisionDetect(c);

    /// <summary>Still touching: the car is pushed off, and loses speed by how squarely it presses.</summary>
    public virtual bool onEventCollisionDetect(Contact c)
    {
        if (c.Other == null) return true;
        _isCollision = true;
        var touched = Touched(c);
        bool mine = IsMyFault(touched);
        EndDrift(c, mine);
        _art!.onStart(Event.EVENT_COLLISION_DETECT, c);
        _sus!.onStart(Event.EVENT_COLLISION_DETECT, c);
        _move!.addExtSpeed(c.Normal * SteadyPush);
        if (IsWall(c)) _rush?.TouchWall();
        if (!mine) return true;
        GiveWay(c, touched);
        PayFor(c, touched);
        return true;
    }

    /// <summary>Speed goes by how squarely the nose presses, once a wall has thrown it round.</summary>
    void PayFor(in Contact c, CarBase? touched)
    {
        float thrown = IsWall(c) ? ThrownRound * TurnAlong(c.Normal) : 0;
        if (_eclipseTime - _collision_timestamp < TimeBetweenSpeedLosses) return;
        _collision_timestamp = _eclipseTime;
        ComeRound(thrown);
        if (IsUnstoppable) return;
        float squarely = MathF.Max(0, -Vector3.Dot(c.Normal, _target!.Forward)), speed = _move!.getSpeed(), most = speed;
        if (touched != null)
        {
            squarely = squarely >= HeadOn ? squarely * AgainstCar : MathF.Min(squarely, HeadOn * AgainstCar);
            most = MathF.Max(0, speed - PaceBehind(touched));
        }
        _move.addSpeedImmediate(-MathF.Min(squarely * speed, most));
    }

    /// <summary>The car that a contact is with; null for a wall.</summary>
    CarBase? Touched(in Contact c)
    {
        foreach (var other in _race.getCars())
            if (other != this && other._track != null && other.getBody() == c.Other.Node) return other;
        return null;
    }

    bool IsUnstoppable => hasBuff(BuffBase.GetMask(BuffBase.BUFF_UNSTOPPABLE));

    /// <summary>Who touches a wall has only himself to blame.</summary>
    bool IsMyFault(CarBase? touched) => touched == null || IsToBlame(touched);

    /// <summary>Who is to blame for a touch is moved out of the other: no car goes through another's nose.</summary>
    void GiveWay(in Contact c, CarBase? touched)
    {
        if (touched == null) return;
        if (!IsUnstoppable) FallBack(touched);
        var way = c.Normal - Maths.Project(c.Normal, _target!.Up);
        if (c.Depth > StillTouching) _move!.move(way * (c.Depth - StillTouching), 0);
    }

    /// <summary>What running into another car leaves at least.</summary>
    protected static float PaceBehind(CarBase other) => OfThePaceAhead * (other.getMoveComp()?.getSpeed() ?? 0);

    /// <summary>What a driver does after a touch that was his fault.</summary>
    protected virtual void FallBack(CarBase other) { }

    /// <summary>Who touches a wall pays once and then runs along it: there is no reverse gear to get the nose out again. Gives how squarely it is hit.</summary>
    float TurnAlong(Vector3 wall)
    {
        float squarely = -Vector3.Dot(wall, _target!.Forward);
        if (squarely <= 0) return 0;
        var along = Vector3.Cross(_target.Up, wall);
        var way = squarely > EitherWay ? _track!.getForwardDir() : _target.Forward;
        (alongWall, turnsFor) = (Vector3.Dot(along, way) < 0 ? -along : along, TurnsFor);
        return squarely;
    }

    /// <summary>Each step: the car goes on coming round.</summary>
    void wallLoop(float dt)
    {
        if (turnsFor <= 0) return;
        turnsFor -= dt;
        ComeRound(TurnsBy * dt);
    }

    void ComeRound(float share)
    {
        var (forward, up) = (_target!.Forward, _target.Up);
        float away = MathF.Atan2(Vector3.Dot(Vector3.Cross(forward, alongWall), up), Vector3.Dot(forward, alongWall));
        if (turnsFor > 0) _target.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(up, away * share) * _target.Rotation);
    }

    public override bool onExitCollisionDetect(Contact c)
    {
        base.onExitCollisionDetect(c);
        _isCollision = true;
        if (c.Other != null) _art?.onExit(Event.EVENT_COLLISION_DETECT, c);
        return true;
    }

    // ---- Wrong way ------------------------------------------------------------------------------------------------

    public override void onTurn(WP wp, bool isRev)
    {
        _isReverse = isRev;
        if (isRev) _reverseState = 2;
        else (_reverseState, _reverseTravelTime) = (0, 0);
        ShowWrongWay(isRev ? (int)WrongWayTime : -1);
    }

    /// <summary>The seconds left until the car is put back; −1 hides them.</summary>
    void ShowWrongWay(int seconds)
    {
        if (isPlayer()) EventCenter.Instance.send(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_DIR_STATE, (Bundle.defaultKey, seconds));
    }

    public virtual void checkReverseState(float dt)
    {
        if (_reverseState == 2)
        {
            float left = WrongWayTime - _reverseTravelTime;
            if (MathF.Ceiling(left) != MathF.Ceiling(left - dt)) ShowWrongWay((int)MathF.Ceiling(left - dt));
            _reverseTravelTime += dt;
            if (_reverseTravelTime > WrongWayTime) (_reverseState, _reverseTravelTime) = (3, 0);
        }
        if (_reverseState != 3) return;
        reset();
        _reverseState = 4;
    }

    /// <summary>Back on the track, standing, facing the right way, with nothing left of what drove the car before.</summary>
    public virtual void reset()
    {
        if (DebugConfig.s_isDebugMode) return;
        var buff = new BuffReset();
        if (!addBuff(buff)) return;
        var wp = _track!.getCurWP();
        buff.reset(wp._position, wp._forward);
        turnsFor = 0;
        _alphaSys!.resetAlphaSystem();
        (findBuff(BuffBase.BUFF_DIR_ACC) as BuffDirAcc)?.resetBuff();
        (findBuff(BuffBase.BUFF_NOSADDSPEED) as BuffNOSBar)?.resetNosBuff();
        removeNosBuff();
        findBuff(BuffBase.BUFF_ADDSPEED)?.disable();
        foreach (int boost in (ReadOnlySpan<int>)[BuffBase.BUFF_ACCLV1, BuffBase.BUFF_ACCLV2, BuffBase.BUFF_ACCLV3, BuffBase.BUFF_QTE])
            (findBuff(boost) as BuffAccBase)?.removeAllAccBuff();
    }
}
