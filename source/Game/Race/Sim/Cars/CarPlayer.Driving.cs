/*
 * Turns steering, brake and nitro input into events, and carries a drift from its start to its
 * end. Input raises events through onStart and onExit, which ask the base class first and handle
 * here only what it leaves over. From there onTurn, onStartDrift, onExitDrift and onNosBar do the
 * work. driftLoop has to be called regularly, because it counts down the brake memory, the lock
 * between drifts and the time without steering, and ends a drift when that time is up.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Steering, drifting, nitro and flight.</summary>
public partial class CarPlayer
{
    /// <summary>A drift survives straight wheels for this long.</summary>
    internal const float DriftWithoutSteering = 0.3f;
    const float DriftLock = 0.5f;
    protected const float DriftStart = 0.6f;

    /// <summary>
    /// Boxed once and reused, so a notification allocates nothing. The drift pair holds ints and
    /// the other pair bools; a receiver must unbox the matching type.
    /// </summary>
    static readonly object driftBegins = 1, driftEnds = 0, on = true, off = false;

    bool _isExitDirByCollison;
    float _beginDirTime, _endDirTime, _drift_time;

    // ---- Input, once a frame --------------------------------------------------------------------------------------

    public override void inputTurn(int dir)
    {
        if (_move is not { _stall: false }) return;
        // A pause counts as letting go: the change to 0 below straightens the wheels once, and
        // further calls return early.
        if (hasBuff(BuffBase.GetMask(BuffBase.BUFF_PAUSE))) dir = 0;
        if (dir == _lastTurn) return;
        _lastTurn = dir;
        if (dir == 0)
        {
            onExit(Event.EVENT_TURN, 0);
            return;
        }
        onStart(Event.EVENT_TURN, dir);
        // Brake first, steer second: a brake press on straight wheels is remembered in _brakeTime
        // for one second, and a turn within it starts the drift.
        if (_brakeTime > 0 && !_driftFlag) onStart(Event.EVENT_DRIFT, DriftStart);
    }

    public override void inputBrake(bool pressed)
    {
        if (_isAutoDrive) return;
        // Ice acts like a held brake, so steering on it starts a drift without a press.
        _isDirt = pressed || hasBuff(BuffBase.GetMask(BuffBase.BUFF_ICE_ROAD));
        if (!_isDirt) return;
        if (!_driftFlag && _lastTurn != 0) onStart(Event.EVENT_DRIFT, DriftStart);
        else _brakeTime = 1;
    }

    /// <summary>One press is enough, and holding it changes nothing: the nitro burns until the gauge is empty.</summary>
    public override void inputAcc(bool pressed)
    {
        if (_move is not { _stall: false }) return;
        // A burning nitro is used up on each call, whether or not the key is held.
        if (_move.isNos())
        {
            _move.useNos();
            return;
        }
        if (!pressed || !_move.isCanUseNOS() || _flyFlag) return;
        _stat?.beginNos();
        // Asked before the buff is added below, so that the new buff cannot count as one already
        // running.
        if (!hasAccBuff()) _stat?.beginAcc();
        if (findBuff(BuffBase.BUFF_NOSADDSPEED) is BuffNOSBar running) running.addAlphaSpeed();
        else addBuff(new BuffNOSBar());
        _move.setIsNos(true);
        _move.useNos();
    }

    // ---- Events ---------------------------------------------------------------------------------------------------

    public override bool onStart(int id, int param) => base.onStart(id, param) || id == Event.EVENT_TURN && onTurn(param);
    public override bool onExit(int id, int param) => base.onExit(id, param) || id == Event.EVENT_TURN && onTurn(0);

    public virtual bool onTurn(int dir)
    {
        _move?.turn(dir);
        return true;
    }

    public override bool onStart(int id, float t)
    {
        if (base.onStart(id, t)) return true;
        // While the lock runs the event is refused. Otherwise a brake still held in a turn would
        // start the next drift at once.
        if (id != Event.EVENT_DRIFT || _beginDirContinuousTimer) return false;
        _dirContinuousTimer = DriftLock;
        return onStartDrift(t);
    }

    public override bool onExit(int id, float t)
    {
        if (base.onExit(id, t)) return true;
        if (id != Event.EVENT_DRIFT) return false;
        // Only a drift that ends under braking starts the lock; driftLoop releases it after half a
        // second.
        if (_isDirt) (_beginDirContinuousTimer, _dirContinuousTimer) = (true, DriftLock);
        return onExitDrift(t);
    }

    public override bool onStart(int id) => base.onStart(id) || id == Event.EVENT_BARNOS && onNosBar(true);
    public override bool onExit(int id) => base.onExit(id) || id == Event.EVENT_BARNOS && onNosBar(false);

    // ---- Drift ----------------------------------------------------------------------------------------------------

    public virtual bool onStartDrift(float t)
    {
        // A refused start still returns true, so the event counts as handled.
        if (_flyFlag || _driftFlag) return true;
        _beginDirTime = _race._eclipseTime;
        playSound(AudioManager.SOUND_DRIFT);
        _driftFlag = true;
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.IS_DRIVE, driftBegins);
        _move!.startDrift();
        _sus!.onStart(Event.EVENT_DRIFT, t);
        _art!.onStart(Event.EVENT_DRIFT, _lastRoadLayer);
        removeDirAccBuff();
        return true;
    }

    public virtual bool onExitDrift(float t)
    {
        if (!_driftFlag) return true;
        _endDirTime = _race._eclipseTime;
        stopSound(AudioManager.SOUND_DRIFT);
        (_driftFlag, _brakeTime) = (false, 0);
        float length = _move!.stopDrift();
        // Must run while the body still has its drift yaw, since FoldYaw reads that angle.
        FoldYaw();
        _sus!.onExit(Event.EVENT_DRIFT, t);
        _art!.onExit(Event.EVENT_DRIFT, _lastRoadLayer);
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.IS_DRIVE, driftEnds);
        _stat?.addValue(StageConstant.ConditionType.DRIFT_METER, length);
        // The boost needs a long enough drift: one from 12.0 to 13.5 on the race clock counts as
        // 1.5 against _dirDuring. The times and the collision flag are read here, before the next
        // statement clears them.
        if (isPlayer() && !_isExitDirByCollison && !_move._stall && _endDirTime - _beginDirTime >= DirAccTest._dirDuring)
            addBuff(new BuffDirAcc());
        (_beginDirTime, _endDirTime, _isExitDirByCollison) = (0, 0, false);
        return true;
    }

    /// <summary>The car goes where its nose points when the drift ends.</summary>
    void FoldYaw()
    {
        if (_body == null || _target == null) return;
        // LocalAngles are in degrees and the quaternion takes radians: 30 becomes about 0.52.
        float yaw = _body.LocalAngles.Y / Maths.Degrees;
        _target.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(_body.Up, yaw) * _target.Rotation);
    }

    public override void driftLoop(float dt)
    {
        base.driftLoop(dt);
        if (_brakeTime > 0) _brakeTime -= dt;
        if (_beginDirContinuousTimer)
        {
            _dirContinuousTimer -= dt;
            if (_dirContinuousTimer <= 0) (_beginDirContinuousTimer, _dirContinuousTimer) = (false, DriftLock);
        }
        // The timers above run on without a drift; what follows is only for drifting on the
        // ground.
        if (!_driftFlag || _flyFlag) return;

        // Steering refills the time, straight wheels let it run out. With steps of 0.1 the last
        // steered step leaves 0.2, and the drift ends about two steps later.
        if (_lastTurn != 0) _drift_time = DriftWithoutSteering;
        else if (_drift_time > 0) _sus!.onStart(Event.EVENT_SHAKE);
        _drift_time -= dt;
        if (_drift_time <= 0) onExit(Event.EVENT_DRIFT, 0f);
    }

    // ---- Nitro and flight -----------------------------------------------------------------------------------------

    public virtual bool onNosBar(bool begins)
    {
        if (begins) onNosBegin();
        else onNosEnd();
        return true;
    }

    public virtual void onNosBegin()
    {
        _sus!.onStart(Event.EVENT_BARNOS);
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.EVENT_NOS, on);
    }

    public virtual void onNosEnd()
    {
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.EVENT_NOS, off);
    }

    public override bool onStartNos()
    {
        onNosBegin();
        return base.onStartNos();
    }

    public override bool onExitNos()
    {
        onNosEnd();
        return base.onExitNos();
    }

    public override bool onFly(bool begin)
    {
        base.onFly(begin);
        if (isPlayer()) NotificationCenter.getInstance().notify(Event.EVENT_FLY, begin ? on : off);
        if (begin)
        {
            _stat?.beginFly();
            _stat?.addValue(StageConstant.ConditionType.FLY_TIMES, 1);
        }
        else _stat?.endFly();
        // driftLoop does not time a drift in the air, so a running one is ended here.
        if (_driftFlag) onExit(Event.EVENT_DRIFT, 0f);
        return true;
    }
}
