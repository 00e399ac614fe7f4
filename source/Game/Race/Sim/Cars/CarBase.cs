/*
 * Builds a car and drives its steps. The constructor only records who the car is and listens for
 * SHOW_CAR; init then makes the model and after it the components that hang on the model's nodes.
 * locate or initPos puts the car on the track. From there fixedUpdate moves it, tells the track
 * where it is, and runs buffs and the driver's decisions, while the track answers through the
 * listener calls that change waypoint and lap. destroy has to end it, as it also takes the car off
 * the notification centre.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// A car in a race: it owns its movement, suspension, effects and speed additions, follows the track, counts its laps
/// and carries buffs and items. Who decides where it goes is up to the kinds of car below.
/// </summary>
public abstract partial class CarBase : GameObj, IEvent, IWPTrackListener, IComparable<CarBase>
{
    const float SuspensionSpeed = 40;

    public int _ID { get; set; }
    public int _instanceID;
    public CarInfo _info;

    /// <summary>"balance": what lies on the road; "body" below it swings on the suspension and feels collisions.</summary>
    protected Node? _static, _body;
    /// <summary>
    /// Anchors for effects by their id, filled in bindTarget; getEffectTrans passes on only those
    /// still alive.
    /// </summary>
    readonly Dictionary<int, Node> _effectTransDic = [];

    public int _lastTurn;
    public bool _driftFlag, _flyFlag;
    public float _brakeTime;
    /// <summary>
    /// Null until init or a placing call sets it, though the steps read it unchecked. Later onCross
    /// and onReverse move it on.
    /// </summary>
    public WP _curWp = null!;
    public bool _reverseFlag;

    public short _rank;
    /// <summary>
    /// Counts pauses that are still open; the car moves only at 0.
    /// </summary>
    public int _stopState;
    /// <summary>
    /// The car's own clock in seconds. It stands still while the race is paused but runs on while
    /// only this car is stopped. Ghost samples and the judging of collisions go by it.
    /// </summary>
    public float _eclipseTime;
    public int _lap;
    public int _reverseState;
    public bool _isReverse;
    public float _reverseTravelTime;
    /// <summary>−1 until the car has finished.</summary>
    public float _finishTime = -1;
    /// <summary>Behind the line of its last lap.</summary>
    public bool IsHome => _finishTime != -1;

    public CarArtManager? _art;
    public CarMoveBase? _move;
    public AlphaSystem? _alphaSys;
    public CarSusp? _sus;
    public WPTrack? _track;
    public readonly RaceControllerBase _race;
    public RaceStatistics? _stat;
    public Animator? _anim;
    /// <summary>
    /// The layer last dealt with by roadLayerUpdate, which acts only when the movement reports
    /// another.
    /// </summary>
    public int _lastRoadLayer;
    public GhostRecord? _ghostRecord;
    public string _carColor;

    public bool _isAutoDrive;
    public bool _isDirt;
    public float _dirContinuousTimer = 0.5f;
    public bool _beginDirContinuousTimer;
    public bool _isCollJumpBoard;
    public bool _isCollision;
    public bool _isQTEFinish;

    public CarBase(CarInfo info, RaceControllerBase controller, int itemNum)
    {
        slots = new(itemNum);
        LayerManager.init();
        (_race, _info, _ID) = (controller, info, info._carUID);
        _lastRoadLayer = LayerManager.LAYER_ROAD_NORMAL;
        _carColor = D.genRandomColor(info._carUID + DateTime.Now.Ticks).ToString("X");
        // Has its counterpart in destroy; without that the centre would go on calling a car that
        // is gone.
        NotificationCenter.getInstance().regNotify(Event.SHOW_CAR, hideCar);
    }

    public override bool bindTarget(Node? target)
    {
        if (!base.bindTarget(target)) return false;
        // Null is accepted as a target, but nothing is looked up, so the parts found earlier stay
        // as they are.
        if (target == null) return true;
        _instanceID = target.Id;
        _static = target.Need(CarHelper.NAME_STATIC_PART);
        _body = _static?.Need(CarHelper.NAME_BODY_BODY);
        _body?.Add<CarCollisionNotice>();
        if (_static?.Find(CarHelper.EFFECT_COLLECTITEM) is { } anchor) _effectTransDic[CarHelper.ID_EFFECT_COLLECTITEM] = anchor;
        return true;
    }

    public override void init()
    {
        // The order counts: initComponent hands the nodes found by initModel to the art, the
        // suspension and the animator.
        initData();
        initModel();
        initComponent();
        if (_track != null) _curWp = _track.getCurWP();
    }

    public virtual void initData() { }

    public virtual void initModel()
    {
        bindTarget(CreateModel(RaceCareer.Current.Car(_info._carID)?._prefab ?? ""));
        if (_target == null) return;
        // Only now is the id in the name valid, since bindTarget has just taken it from the node.
        _target.Name = $"car_{GetType().Name}_{_instanceID}";
        if (_race._sceneLoader?._carRootObj is { } root) _target.SetParent(root);
        RivalPaint.Apply(this);
        SeatedDriver.Enter(_target, _info._headId)?.Add(new SeatedDriver(this));
    }

    public virtual void initComponent()
    {
        _track = _race.genWPTrack();
        _track?.setListener(this);
        _alphaSys = new(this);
        _art = CreateArt();
        // isPlayer is asked here and again in addSounds, where other cars are made quieter. The
        // race must therefore name its player's car before init runs, or the car is fitted out as
        // a rival.
        _art.init(_static!, isPlayer(), this);
        _move = CreateMove();
        _sus = new(_target!, _static!, _info._suspParam, SuspensionSpeed);
        addSounds();
        _anim = _target!.Find(CarHelper.ANIMA_TRANS)?.Get<Animator>();
    }

    protected abstract Node? CreateModel(string folder);
    protected abstract CarMoveBase CreateMove();
    protected virtual CarArtManager CreateArt() => new();

    public virtual void initFinish() { }
    public virtual void initSpecialItem() { }

    /// <summary>
    /// Clears all open pauses at once, whereas resume takes back one.
    /// </summary>
    public void start() => _stopState = 0;
    /// <summary>
    /// Returns the count before this pause, while resume returns the count after. Two pauses give 0
    /// and 1 and leave 2; two resumes then give 1 and 0, and a third stays at 0.
    /// </summary>
    public int pause() => _stopState++;
    public int resume() => _stopState = Math.Max(0, _stopState - 1);

    // ---- Steps ----------------------------------------------------------------------------------------------------

    public override void fixedUpdate(float dt)
    {
        if (_race.getPauseState() != 0) return;
        _eclipseTime += dt;
        loop(dt);
        mannersLoop(dt);
    }

    /// <summary>
    /// Doesn't look at the pause state, unlike fixedUpdate.
    /// </summary>
    public override void update(float dt) => _sus?.update(dt);

    public virtual void loop(float dt)
    {
        logicLoop(dt);
        // A stopped car skips movement, effects and ghost recording, but its logic, track, buffs
        // and driver go on below, so a buff's time runs out even then.
        if (_move != null && _stopState == 0)
        {
            driftLoop(dt);
            compLoop(dt);
            stateLoop(dt);
            recordGhsot(dt);
        }
        // Comes after the movement, so that the track measures from the new place, and before
        // aiLoop, which then decides on fresh distances.
        if (_track != null && _target != null) _track.update(_target.Position, _target.Forward, dt);
        buffLoop(dt);
        aiLoop(dt);
    }

    public virtual void inputTurn(int dir) { }
    public virtual void inputBrake(bool pressed) { }
    public virtual void inputAcc(bool pressed) { }
    public virtual void logicLoop(float dt) { }
    public virtual void driftLoop(float dt) { }
    public virtual void aiLoop(float dt) { }

    public virtual void compLoop(float dt)
    {
        // Movement goes first, because the suspension takes its speed from it.
        _move!.fixedUpate(dt);
        _sus!.fixedUpate(_lastTurn, _move.getSpeed(), dt);
        _art!.loop(dt, _curWp.getGravity());
        _alphaSys!.loop(dt);
    }

    public virtual void stateLoop(float dt) => roadLayerUpdate();

    /// <summary>Tells the car and its effects when the ground under it changes.</summary>
    public virtual void roadLayerUpdate()
    {
        int layer = _move!._currentRoadLayer;
        if (layer == _lastRoadLayer) return;
        // Both may be true, as between two roads with effects of their own: the old one is then
        // ended before the new one starts. _lastRoadLayer must keep its old value until this has
        // been read.
        bool was = CarHelper.isShowArtRoad(_lastRoadLayer), now = CarHelper.isShowArtRoad(layer);
        if (was) onExit(Event.EVENT_CHECK_ROAD, layer);
        if (now) onStart(Event.EVENT_CHECK_ROAD, layer);
        float[] rates = CarHelper.getSpeedAddition(layer);
        _move.setRoadTypeSpeed(rates[0], rates[1], rates[2], rates[3]);
        // The slope is passed on only when the layer changes, not at each waypoint.
        _move.setSlopeRate(_curWp._slope);
        _lastRoadLayer = layer;
        _sus?.setShake(CarHelper.isShakeRoad(layer));
    }

    // ---- What others ask ------------------------------------------------------------------------------------------

    public CarInfo getCarInfo() => _info;
    public RaceStatistics? getStatistics() => _stat;
    public short getRank() => _rank;
    public void setRank(short rank) => _rank = rank;
    public float getNOS() => _move?.getCurrentNosRate() ?? 0;
    public WP getCurrentWP() => _curWp;
    public GhostRecord? getGhostRecord() => _ghostRecord;
    public WPTrack? getWpTrack() => _track;
    public virtual CarMoveBase? getMoveComp() => _move;
    public virtual AlphaSystem? getAlphaSystem() => _alphaSys;
    public virtual Node? getStaticPart() => _static ?? _target;
    public virtual Node? getBody() => _body;
    /// <summary>The box that others bump into, in the car's own space.</summary>
    public virtual SolidBox getBounds() => _body?.Get<BoxCollider>()?.Box ?? default;
    public float getTime() => _eclipseTime;
    public virtual Node? getEffectTrans(int id) => _effectTransDic.GetValueOrDefault(id) is { Alive: true } anchor ? anchor : null;
    /// <summary>
    /// Asked of the race each time and not stored, so the answer follows a change of the player's
    /// car.
    /// </summary>
    public virtual bool isPlayer() => _race.getPlayerCar() == this;

    /// <summary>Stunned cars and ghosts touch nothing but walls.</summary>
    public void setNoPhysicsEnable(bool enable)
    {
        // The car's node and its body change together and their children keep their layers, so a
        // node with a layer of its own is not overwritten.
        int layer = enable ? LayerManager.LAYER_NO_PHYSICS : LayerManager.LAYER_CAR;
        _target?.SetLayer(layer, withChildren: false);
        _body?.SetLayer(layer, withChildren: false);
    }

    /// <summary>The player's car is not seen from inside.</summary>
    public bool hideCar(int id, object? payload)
    {
        // True in the payload shows the hull and parts and hides the cockpit, false does the
        // reverse. Anything but a bool is ignored, as are cars that aren't the player's.
        if (!isPlayer() || payload is not bool shown || !_static.IsAlive()) return false;
        if (_static.Find(CarHelper.NAME_BODY_BASE) is { } hull) hull.Active = shown;
        if (_static.Find(CarHelper.NAME_BODY_PART) is { } parts) parts.Active = shown;
        if (_body != null) Cockpit.Show(_body, this, !shown);
        return false;
    }

    // ---- Places ---------------------------------------------------------------------------------------------------

    /// <summary>Puts the car so many metres ahead of a waypoint and to the right of it, facing along the track.</summary>
    public virtual void locate(WP wp, float fwd, float off)
    {
        _track!.setWP(wp, wp._position);
        var place = _track.getWP(fwd, out float rest);
        // rest is what remains of fwd beyond the waypoint found. With rest 3 and off −2 the car
        // stands 3 metres past it and 2 to its left. The directions are normalized so that both
        // numbers stay metres.
        Place(place, place._position + Vector3.Normalize(place._right) * off + Vector3.Normalize(place._forward) * rest);
    }

    /// <summary>Puts the car at a place on the grid behind or before a waypoint.</summary>
    public virtual void initPos(WP wp, Vector3 position)
    {
        _track!.setWP(wp, position);
        // If no waypoint is found for the position, the track's current one serves.
        Place(_track.getWP(position) ?? _track.getCurWP(), position);
    }

    /// <summary>On the road at once: a car that fell onto it would land with a bang before it has started.</summary>
    void Place(WP wp, Vector3 position)
    {
        // If the ray finds no road, the car stays at the height it was given.
        if (CarHelper.rayCastRoad(position, out var road, wp.getGravity(), false, false)) position = road.Point;
        _target!.Position = position;
        _target.Forward = wp._forward;
        _track!.setWP(wp, position);
        _curWp = _track.getCurWP();
        _move?.fixedUpate(0);
        _curWp = _track.getCurWP();
        // Starts the record of recent movement afresh. Otherwise the jump to this place would
        // count as a swerve when IsToBlame judges the next touch.
        was = OnRoad;
    }

    // ---- Ghosts ---------------------------------------------------------------------------------------------------

    public virtual bool _enableGhostRecord
    {
        get => _ghostRecord != null;
        // Setting true always begins an empty record, even if one is running; setting false drops
        // what was recorded.
        set => _ghostRecord = value ? new() : null;
    }

    public virtual void recordGhsot(float dt)
    {
        if (_ghostRecord == null || !isPlayer() || _target == null) return;
        ulong state = _art?.getArtState() ?? 0;
        // By the car's own clock: the race's goes by frames, and a replay would stutter.
        if (!_ghostRecord.IsDue(_eclipseTime, state)) return;
        var sample = new GhostData(_eclipseTime, _target.Position, _target.Angles, _body?.LocalAngles ?? default, state);
        // The distance is that of the current waypoint, so it changes from one waypoint to the
        // next and not in between.
        sample.setDistance(_curWp._lengthToWayEnd);
        _ghostRecord.addGhostData(sample);
    }

    public override void destroy()
    {
        _art?.destroy();
        // With art and movement gone, a late call to an effect does nothing, and loop skips the
        // steps that need them.
        _art = null;
        _move = null;
        base.destroy();
        NotificationCenter.getInstance().unregNotify(Event.SHOW_CAR, hideCar);
    }
}
