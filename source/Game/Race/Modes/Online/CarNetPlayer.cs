namespace Overdrift.Game;

/// <summary>The player's car in a race with others: it drives itself, and tells in every step where it is.</summary>
public sealed class CarNetPlayer(CarInfo info, RaceControllerPVPAutoDrive race) : CarPlayer(info, race, 0)
{
    /// <summary>Metres sideways from which a car ahead is in the way, and by how much this one gives way in a step.</summary>
    const float InTheWay = 2, StepAside = 0.02f;
    /// <summary>Cars start further apart than they drive.</summary>
    const float Lanes = 4, LaneWidth = 3.6f;
    /// <summary>The car counts as in a bend once it turns by this many degrees a second; the measured turn is smoothed by the second value.</summary>
    const float Bend = 12, Steadiness = 0.15f;

    readonly Queue<WayPoint> _pathPoints = new(10);
    CarMoveNet lanes = null!;
    float lastYaw, bend;
    bool _isOvertaking;
    CarNetOpp? _targetAICar;

    public override void initComponent()
    {
        base.initComponent();
        _isAutoDrive = true;
    }

    protected override void CreateStatistics() { }
    protected override CarMoveBase CreateMove() => lanes = new(_static!, this) { Lane = home };

    float home => (Math.Abs(_info._wayNo) % Lanes - (Lanes - 1) / 2) * LaneWidth;

    public override void loop(float dt)
    {
        base.loop(dt);
        NetworkManager.Instance._tcp?._raceHandler.sendRaceSynRequest(genSynData());
        checkOvertake();
    }

    /// <summary>It always finds its way.</summary>
    public override void reset() { }

    // ---- Nobody else steers -------------------------------------------------------------------------------------------

    public override void inputTurn(int dir) { }
    /// <summary>Only when the gauge is full, as the car itself does it.</summary>
    public override void inputAcc(bool pressed) => base.inputAcc(pressed && _move!.isMaxNos());

    /// <summary>It leans into its bends, and swings out where it drifts, like a car in somebody's hands.</summary>
    public override void logicLoop(float dt)
    {
        base.logicLoop(dt);
        float yaw = _target!.Angles.Y, turned = Maths.LerpAngle(0, yaw - lastYaw, 1) / dt;
        lastYaw = yaw;
        bend += (turned - bend) * Steadiness;
        _lastTurn = MathF.Abs(bend) < Bend ? 0 : MathF.Sign(bend);
    }

    /// <summary>The nose swings back to the way, not the way to the nose.</summary>
    public override bool onExitDrift(float t)
    {
        var heading = _target!.Rotation;
        base.onExitDrift(t);
        _target.Rotation = heading;
        return true;
    }

    // ---- What the others hear -----------------------------------------------------------------------------------------

    public RaceSyncReq genSynData()
    {
        const ulong shownEffects = ushort.MaxValue;
        var (place, angles) = (_target!.Position, _target.Angles);
        var sample = new RaceDriveInfo
        {
            uid = (uint)EntityManager.Instance._userEntity.uid, lap = (byte)_lap, timestamp = _eclipseTime, speed = _move!.getSpeed(),
            positionX = place.X, positionY = place.Y, positionZ = place.Z, rotationX = angles.X, rotationY = angles.Y, rotationZ = angles.Z,
            artState = _art!.getArtState() & shownEffects, buffState = _buffFlag, remainDis = getRemainDistance(),
            isFinish = IsHome, isColliction = _isCollision, isDrift = _driftFlag,
        };
        if (_pathPoints.TryDequeue(out var passed)) sample.wayPoint.Add(passed);
        return new() { syncInfo = sample };
    }

    public override void locate(WP wp, float fwd, float off)
    {
        base.locate(wp, fwd, off);
        tell(wp);
    }

    public override void onCross(WP wp)
    {
        base.onCross(wp);
        tell(wp);
    }

    public override void onReverse(WP wp)
    {
        base.onReverse(wp);
        tell(wp);
    }

    void tell(WP wp) => _pathPoints.Enqueue(new() { way = (uint)wp._wayID, point = (uint)wp._index, uniqueId = (uint)wp._uniqueID });

    // ---- What the server orders ---------------------------------------------------------------------------------------

    public void executeAI(RaceAIResp order)
    {
        switch (order.type)
        {
            case RaceAIType.START: D.i("起步AI触发"); break;
            case RaceAIType.CHASE: D.i("追逐AI触发"); break;
            case RaceAIType.OVERTAKE_BEGIN:
                (_isOvertaking, _targetAICar) = (true, race._netOppDict.GetValueOrDefault((int)order.targetCar));
                D.i("追逐AI开始");
                break;
            case RaceAIType.OVERTAKE_END:
                (_isOvertaking, _targetAICar) = (false, null);
                D.i("追逐AI结束");
                break;
        }
        _move!.updateMaxAcc((int)order.acc);
        _move.updateCurrentSpeed((int)order.speed);
    }

    /// <summary>Out of the way of the car ahead, and back into the own lane afterwards.</summary>
    void checkOvertake()
    {
        if (!_isOvertaking || getRank() <= 0 || _targetAICar is not { _track: { } ahead } || _targetAICar.getTarget() is not { Alive: true } other)
        {
            lanes.Lane += Math.Clamp(home - lanes.Lane, -StepAside, StepAside);
            return;
        }
        float there = ahead.getOffsetByLeft(other.Position), here = _track!.getOffsetByLeft(_target!.Position);
        if (MathF.Abs(there - here) < InTheWay) lanes.Lane += ahead._offset < 0 ? StepAside : -StepAside;
    }
}
