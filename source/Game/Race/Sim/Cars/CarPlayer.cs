/*
 * Builds a race car on top of CarBase and drives it step by step. The init methods connect the car
 * to its collision notices, add sounds and effects to _target, and create the statistics that
 * collisions later add to. On each step compLoop lets the autopilot act, turns the car along a
 * wall it has touched, runs the base step and then checks for driving the wrong way. The autopilot
 * goes through the same input, item and drift calls as the rest of the car, and _driftFlag tells
 * both whether a drift is running.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A car that obeys steering, brake and nitro: the player's, and the base of those that computers and the network drive.</summary>
public partial class CarPlayer : CarBase
{
    /// <summary>
    /// Values of _eclipseTime at the last paid speed loss and at the last counted collision.
    /// </summary>
    float _collision_timestamp, _preTime;
    /// <summary>
    /// A collision is counted only when more than this has passed since the last counted one.
    /// </summary>
    float _collIntervalTime = 3;

    public CarPlayer(CarInfo info, RaceControllerBase controller, int itemNum) : base(info, controller, itemNum) { }

    public override void init()
    {
        base.init();
        if (isPlayer()) NotificationCenter.getInstance().regNotify(Event.AUTO_DRIVE, setAutoDrive);
    }

    public override void destroy()
    {
        NotificationCenter.getInstance().unregNotify(Event.AUTO_DRIVE, setAutoDrive);
        base.destroy();
    }

    public bool setAutoDrive(int id, object? payload)
    {
        // Nobody else would take the player's foot off the brake.
        inputBrake(false);
        // Only a payload of true switches it on; null or anything else switches it off. The result
        // is the new state, not a sign of success.
        return _isAutoDrive = payload is true;
    }

    // ---- Building -------------------------------------------------------------------------------------------------

    public override void initModel()
    {
        base.initModel();
        // The notice keeps a single listener: another one added later would cut this car off from
        // its touches.
        _body?.Get<CarCollisionNotice>()?.addEventListener(this);
    }

    public override void initComponent()
    {
        base.initComponent();
        _target!.Add(new EngineSound(this));
        _target.Add(new DriftShow(this));
        _target.Add(new GroundShow(this));
        if (isPlayer())
        {
            _rush = _target.Add(new RushSound(this));
            _target.Add(new RushShow(this));
            _target.Add(new ClearView(this));
            _target.Add(new SignalSound(this));
            _target.Add(new PassingSound(this));
        }
        CreateStatistics();
        updateSuspHardness();
    }

    protected override Node? CreateModel(string folder) => CarHelper.createCarForRace(_info._carModInfo, folder, isPlayer());
    protected override CarMoveBase CreateMove() => new CarMoveNormal(_static!, this);

    protected virtual void CreateStatistics()
    {
        _stat = new(_race);
        _stat.addValue(StageConstant.ConditionType.USE_CAR_STAR, RaceCareer.Current.Car(_info._carID)?._quality ?? 0);
        // Only a stage has a time limit to copy.
        if (_race._raceData is { Kind.IsStage: true } race) _stat._totalTime = RaceCareer.Current.LimitTime(race._stageId);
    }

    void updateSuspHardness()
    {
        // Without a posted float the car keeps its own suspension value.
        if (NotificationCenter.getInstance().recvMessage(Event.TEST_CAR_SUSP) is not float hardness) return;
        _info._suspParam = hardness;
        _sus?.updateSuspParam(hardness);
    }

    /// <summary>Hands the player the special item that the ladder lent for this race.</summary>
    public override void initFinish()
    {
        int id = RaceCareer.Current.TakeSpecialItem() switch
        {
            UserConstant.PropType.ITEM_GHOST => ItemBase.ITEM_GHOST,
            UserConstant.PropType.ITEM_RAGE => ItemBase.ITEM_RAGE,
            UserConstant.PropType.ITEM_BOSSY => ItemBase.ITEM_BOSSY,
            _ => 0,
        };
        // 0 stands for nothing lent, or a kind not listed above.
        if (id != 0) TakeSpecialItem(id);
    }

    protected void TakeSpecialItem(int id)
    {
        if (ItemPool.Instance.pickEmptyItem(id) is not { } item) return;
        _specialItem = item;
        item.pick(this, _race);
        _race.addItem(item);
        // This kind takes effect at once; the others stay in _specialItem.
        if (id == ItemBase.ITEM_BOSSY) useSpecialItem();
    }

    /// <summary>Above 0 while the car points to the left of the track.</summary>
    public float getDirectionDeviation() => Vector3.Dot(_target!.Right, _track!.getForwardDir());

    public void setColltervalTime(float time) => _collIntervalTime = time;

    // ---- Step -----------------------------------------------------------------------------------------------------

    public override void compLoop(float dt)
    {
        autoDriveLoop();
        wallLoop(dt);
        base.compLoop(dt);
        if (isPlayer()) _stat?.update(dt);
        checkReverseState(dt);
        if (_move is { _stall: true } && _driftFlag) onExitDrift(0);
        updateRaceProgress();
    }

    void updateRaceProgress()
    {
        // With 3 laps of 1000 and 750 still to go, this shows 1 - 750 / 3000 = 0.75. Counting at
        // least one lap keeps the divisor above zero.
        if (isPlayer() && _track is { _totalLength: > 0 }) _race._view?.setRaceProgress(Maths.Clamp01(1 - getTotalRemainDistance() / (_track._totalLength * Math.Max(_race.getTotalLap(), 1))));
    }

    // ---- Self-driving ---------------------------------------------------------------------------------------------

    /// <summary>The movement steers; this does the rest.</summary>
    void autoDriveLoop()
    {
        if (!_isAutoDrive) return;
        if (_move!.isMaxNos()) inputAcc(true);
        useItem(0);
        useItem(1);
        updateAIDrift();
    }

    /// <summary>Drifts through every bend, and on ice.</summary>
    public virtual void updateAIDrift()
    {
        bool ice = hasBuff(BuffBase.GetMask(BuffBase.BUFF_ICE_ROAD));
        if (ice || _curWp._isCruve)
        {
            // Renewed on each step of the bend, whereas the drift itself is started only once.
            _drift_time = 1;
            if (!_driftFlag) onStart(Event.EVENT_DRIFT, ice ? 0.5f : 1f);
        }
        else if (_driftFlag) onExit(Event.EVENT_DRIFT, 0.5f);
    }
}
