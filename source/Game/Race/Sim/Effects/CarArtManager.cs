/*
 * Builds the set of effects that suits a car and its race, then switches them by type and mirrors
 * each switch in a bit mask. Events of the car come in through onStart and onExit, which translate
 * them into play and stop; loop drives the effects and the shadow. The mask can be read with
 * getArtState and applied to another manager with setArtState, which is how the net variant
 * follows a remote car. init has to run before anything else, as it fills the fields that the
 * effects read.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Makes a car's effects, switches them, and knows which are on: its art state, one bit for each.</summary>
public class CarArtManager : IEvent
{
    /// <summary>Sparks fly from the car's flank, where sills scrape: inside the wall nobody would see them. Metres to the side, up, and to nose or tail.</summary>
    const float SparkSide = 1.05f, SparkHeight = 0.4f, SparkReach = 1.7f;

    /// <summary>
    /// Holds the same types as the list below: this one finds an effect by type, the list gives the
    /// order in which they are run.
    /// </summary>
    readonly Dictionary<EffectType, ArtBase> _artDic = [];
    readonly List<EffectType> _idList = [];
    Shadow? _shadow;
    OutOfTheEye? _fading;
    Node _carTrans = null!;
    ulong _state;
    bool _isPlayer;

    public CarBase _car { get; private set; } = null!;
    public Node? _artRoot { get; private set; }
    public RoadType _roadType { get; set; }

    /// <summary>
    /// Meant for one call: a second would add the types to the list again, and each effect would
    /// then run twice a step.
    /// </summary>
    public void init(Node carTrans, bool isPlayer, CarBase car)
    {
        (_carTrans, _isPlayer, _car) = (carTrans, isPlayer, car);
        // Set before the effects are made, because Spark hangs its particles under this root in
        // its constructor.
        _artRoot = car._race._sceneLoader?._effectRootObj;
        foreach (var type in TypesOf(car))
        {
            // A type without a case in createArt is left out, so later requests for it simply
            // answer false.
            if (createArt(type) is not { } art) continue;
            _artDic[type] = art;
            _idList.Add(type);
        }
        _shadow = new(carTrans, car);
        if (!isPlayer) _fading = new(carTrans, car);
        // The projector belongs to the scene, not to the car, so only the player's car switches it
        // off when the quality settings do without it.
        if (isPlayer && !QualityManager.Instance._isOpenProjector
            && car._race._sceneLoader?._sceneModelRoot?.Find("Model/Projector") is { } projector) projector.Active = false;
        // Runs one step at once with gravity straight down, so that the shadow is placed before
        // the first regular step.
        loop(Clock.StepTime, -Vector3.UnitY);
    }

    /// <summary>
    /// Reads _isPlayer, so init sets that first. Screen effects go to the player's car alone, and
    /// item effects only to item races; without race data there are none.
    /// </summary>
    IEnumerable<EffectType> TypesOf(CarBase car)
    {
        IEnumerable<EffectType> types = [EffectType.Nos, EffectType.Spark, EffectType.Taillight, EffectType.TireMask];
        if (car._race._raceData?._raceType == StageConstant.CompetitionType.ITEM_RANK)
            types = [.. types, EffectType.Shelter, EffectType.Protect, EffectType.Imprison, EffectType.AirShip, EffectType.Locked,
                EffectType.Ghost, EffectType.Rage];
        types = [.. types, EffectType.NosWindLine, EffectType.LightTrail];
        if (_isPlayer)
            types = [.. types, EffectType.NosWindLineByCam, EffectType.NosRadialBlur, EffectType.CollisionEffect, EffectType.VintageScreen];
        if (QualityManager.s_isRaceUseHMCar) types = [.. types, EffectType.Light];
        if (car.getCarInfo()._carType == CarInfo.CarType.GHOST) types = [.. types, EffectType.TailFire];
        return types;
    }

    ArtBase? createArt(EffectType type) => type switch
    {
        EffectType.Nos => new Nos(_carTrans, this),
        EffectType.Spark => new Spark(_carTrans, this),
        EffectType.Taillight => new Taillight(_carTrans, this),
        EffectType.TireMask => new TireMask(_carTrans, this),
        EffectType.LightTrail => new LightTrail(_carTrans, this),
        EffectType.TailFire => new TailFire(_carTrans, this),
        EffectType.NosWindLine => new NosWindLine(_carTrans, this),
        EffectType.NosWindLineByCam => new NosWindLineByCam(_carTrans, this),
        EffectType.NosRadialBlur => new NosRadialBlur(_carTrans, this),
        EffectType.VintageScreen => new VintageScreen(_carTrans, this),
        EffectType.CollisionEffect => new CollisionEffect(_carTrans, this),
        EffectType.Shelter => new Shelter(_carTrans, this),
        EffectType.Protect => new Protect(_carTrans, this),
        EffectType.Imprison => new Imprison(_carTrans, this),
        EffectType.AirShip => new AirShip(_carTrans, this),
        EffectType.Locked => new Aim(_carTrans, this),
        EffectType.Ghost => new Ghost(_carTrans, this),
        EffectType.Rage => new Rage(_carTrans, this),
        EffectType.Light => new CarLight(_carTrans, this),
        _ => null,
    };

    /// <summary>
    /// Gravity matters only to the shadow, which looks for the road along it. The effects use dt,
    /// among other things to hide particles that have died out.
    /// </summary>
    public void loop(float dt, Vector3 gravity)
    {
        foreach (var type in _idList) _artDic[type].loop(dt);
        _shadow?.loop(gravity, dt);
        _fading?.loop();
    }

    public void destroy() => _artDic.Clear();

    // ---- Switching ------------------------------------------------------------------------------------------------

    public virtual bool play(EffectType type) => play(type, ArtPlayMode.Normal);

    /// <summary>
    /// True means that the car has this effect, not that anything visible changed: a counted effect
    /// such as Nos may already be burning, and its own answer is dropped.
    /// </summary>
    public virtual bool play(EffectType type, ArtPlayMode mode)
    {
        if (!_artDic.TryGetValue(type, out var art)) return false;
        art.playParticle(true, mode);
        return SetState(type, true);
    }

    public virtual bool play(EffectType type, string name)
    {
        if (!_artDic.TryGetValue(type, out var art)) return false;
        art.playAnimatorByName(name);
        return SetState(type, true);
    }

    public virtual bool playState(EffectType type, bool isShow)
    {
        if (!_artDic.TryGetValue(type, out var art)) return false;
        art.playIsShow(isShow);
        return SetState(type, isShow);
    }

    public virtual bool stop(EffectType type) => stop(type, ArtPlayMode.Normal);

    /// <summary>
    /// The bit goes out at once, while in normal mode particles already in the air may live on
    /// until checkRecycle hides their node.
    /// </summary>
    public virtual bool stop(EffectType type, ArtPlayMode mode)
    {
        if (!_artDic.TryGetValue(type, out var art)) return false;
        art.playParticle(false, mode);
        return SetState(type, false);
    }

    /// <summary>
    /// Works on the enum value as a mask. The bit is widened to ulong before it is inverted, so
    /// clearing it leaves the upper half of the state alone: 0110 without 0010 gives 0100.
    /// </summary>
    bool SetState(EffectType type, bool on)
    {
        ulong bit = (uint)type;
        _state = on ? _state | bit : _state & ~bit;
        return true;
    }

    public virtual void Attach(EffectType type, bool isAttach) => _artDic.GetValueOrDefault(type)?.attach(isAttach);

    /// <summary>
    /// Answers true even when the car lacks the effect, unlike play and stop.
    /// </summary>
    public virtual bool stopFilter(EffectType type)
    {
        _artDic.GetValueOrDefault(type)?.stopFilter();
        return true;
    }

    /// <summary>Flames come from the exhausts, whatever feeds them.</summary>
    public bool Burns => _artDic.GetValueOrDefault(EffectType.Nos) is Nos flames && flames.whetherPlay();

    public ulong getArtState() => _state;

    /// <summary>For cars driven elsewhere: their effects follow the state that was received.</summary>
    public void setArtState(ulong state)
    {
        if (state == _state) return;
        // XOR leaves just the bits that differ: from 0101 to 0110 it gives 0011, so the effect of
        // the lowest bit goes off, that of the second comes on, and the third is not touched. The
        // calls bypass playParticle and with it the counting of Nos.
        ulong changed = state ^ _state;
        foreach (var type in _idList)
            if ((changed & (uint)type) != 0) _artDic[type].playParticleImmediately((state & (uint)type) != 0);
        _state = state;
    }

    public bool IsPlayer() => _isPlayer;
    public bool IsDrift() => _car._driftFlag;

    /// <summary>
    /// Any other layer keeps the road type as it was.
    /// </summary>
    protected void changeRoadType(int layer)
    {
        if (layer == LayerManager.LAYER_ROAD_NORMAL) _roadType = RoadType.Normal;
        else if (layer == LayerManager.LAYER_JUMP_BOARD) _roadType = RoadType.Brick;
    }

    // ---- Events of the car: none is used up here ------------------------------------------------------------------

    public virtual bool onStart(int id, int layer)
    {
        // For both events the number is the layer under the car, and the road type is set before
        // the marks begin.
        if (id is Event.EVENT_DRIFT or Event.EVENT_CHECK_ROAD)
        {
            changeRoadType(layer);
            play(EffectType.TireMask);
        }
        if (id == Event.EVENT_DRIFT) play(EffectType.Taillight, ArtPlayMode.Immediately);
        return false;
    }

    public virtual bool onExit(int id, int layer)
    {
        // Only the road check brings a layer here; the end of a drift leaves the road type alone.
        if (id == Event.EVENT_CHECK_ROAD) changeRoadType(layer);
        if (id is Event.EVENT_DRIFT or Event.EVENT_CHECK_ROAD) stop(EffectType.TireMask);
        if (id == Event.EVENT_DRIFT) stop(EffectType.Taillight);
        return false;
    }

    public virtual bool onStart(int id, Contact c)
    {
        if (id != Event.EVENT_COLLISION_DETECT) return false;
        if (_artDic.GetValueOrDefault(EffectType.Spark) is Spark spark)
        {
            var touched = _carTrans.ToLocal(c.Point);
            // Moves the point of contact out to the flank on the side that was hit: a touch at X
            // -0.8 and Z 2.4 becomes X -1.05 and Z 1.7, at a fixed height.
            var place = new Vector3(MathF.CopySign(SparkSide, touched.X), SparkHeight, Math.Clamp(touched.Z, -SparkReach, SparkReach));
            // Placed before it plays; Spark keeps the point in the car's space and carries it
            // along in its loop.
            spark.setPosAndForward(_carTrans.ToWorld(place), _carTrans.Forward);
            play(EffectType.Spark);
        }
        play(EffectType.CollisionEffect);
        return false;
    }

    public virtual bool onExit(int id, Contact c)
    {
        if (id != Event.EVENT_COLLISION_DETECT) return false;
        stop(EffectType.Spark);
        stop(EffectType.CollisionEffect);
        return false;
    }

    /// <summary>
    /// These answer as the interface would by default, but being virtual they can be overridden in
    /// a subclass.
    /// </summary>
    public virtual bool onStart(int id, float param) => false;
    public virtual bool onStart(int id, Collider? c) => false;
    public virtual bool onStart(int id) => false;
    public virtual bool onExit(int id, Collider? c) => false;
    public virtual bool onExit(int id) => false;
    public virtual bool onExit(int id, float param) => false;
    public virtual bool onEvent(int id, Contact c) => false;
}

/// <summary>The effects of a car that is driven elsewhere: they follow its art state, not what seems to happen here.</summary>
public sealed class CarArtManagerNet : CarArtManager
{
    /// <summary>
    /// Silences the short forms that the inherited event methods use; the forms with a mode still
    /// switch effects.
    /// </summary>
    public override bool play(EffectType type) => true;
    public override bool stop(EffectType type) => true;

    /// <summary>
    /// A call through this class picks these object overloads even for an int layer, while one
    /// through the base class or IEvent reaches the int versions. The start of a drift is treated
    /// as a change of road, so it renews the marks too.
    /// </summary>
    public bool onStart(int id, object param) => onExit(id == Event.EVENT_DRIFT ? Event.EVENT_CHECK_ROAD : id, param);

    /// <summary>The marks of its tyres begin anew on the ground of another layer.</summary>
    public bool onExit(int id, object param)
    {
        const ulong marks = (ulong)EffectType.TireMask;
        if (id != Event.EVENT_CHECK_ROAD || param is not int layer) return false;
        // The bit has to go off and on again, since setArtState ignores a state that equals the
        // current one. The road type changes in between, while the marks are off.
        setArtState(getArtState() & ~marks);
        changeRoadType(layer);
        setArtState(getArtState() | marks);
        return false;
    }
}
