using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Moves a car's body: its speed, its steering, its nitro and what pushes it. How the step is made is up to the kinds below.
/// </summary>
public abstract class CarMoveBase
{
    const float MoverRadius = 1;
    const float UsableNos = 0.1f;
    const float StandsStill = 0.01f;
    /// <summary>Nobody is stopped dead: the wheels always turn a little.</summary>
    const float LowestSpeed = 1;
    const float NosPerStep = 0.083f;
    /// <summary>To be changed in trials only.</summary>
    public static float NosPerDriftMetre = 0.25f;
    const float SlopeFactor = 0.017453292f * 0.125f;
    const float EdgeRoom = 3;

    protected readonly Node _body;
    protected readonly Node _static;
    protected readonly BodyMover _moveCtrl;
    protected readonly CarBase _car;

    public int _currentRoadLayer { get; protected set; }
    public Vector3 _speed_dir;
    public float _max_speed = 40, _max_acc = 40;
    public float _cur_speed, _cur_acc;
    public float _acc_rate = 1;
    public float _turn_radio, _drift_radio;

    public float _nos = 1;
    public float _max_nos = 100;
    public int _nos_num;
    public bool _isNOS;

    public float _max_speed_rate = 1, _slope_rate, _max_acc_rate = 1, _min_radius_rate = 1, _max_turn_time_rate = 1;

    public float _speed_addition, _acc_addition;
    public readonly float[] _speed_types = new float[10], _acc_types = new float[10];

    public int _move_dir;
    public float _radius = 200;
    public bool _move_pause;
    public Vector3 _ext_force;
    public WP? _wp_cache;
    public Vector3 _gravityCache;
    public bool _stall { get; set; }
    public float _maxSpeedDebug, _maxAccDebug;

    // Tuning of the handling. The names quote values that were changed since.
    protected const float _const120 = 110, _const0005 = 0.0025f, _const150 = 140, _const0002 = 0.0022f, _const100 = 100, _const3 = 2;
    protected const float _constOpa6 = 3.5f, _constOpa1600 = 3050;
    protected const float _collisionStrengthAttenuation = 0.8f;
    public const float _collisionStrength = 2;
    protected float _dirRadio = 0.9f;

    protected CarMoveBase(Node staticPart, CarBase car)
    {
        _static = staticPart;
        _car = car;
        _body = staticPart.Parent ?? throw new ArgumentException($"{staticPart.Path} has no body above it");
        _moveCtrl = _body.GetOrAdd<BodyMover>();
        _moveCtrl.Radius = MoverRadius;
        _speed_dir = _body.Forward;
        var info = car.getCarInfo();
        _maxSpeedDebug = info._maxSpeedDebug;
        _maxAccDebug = info._maxAccDebug;
        updateParam();
    }

    public virtual void turn(int move_dir) => _move_dir = move_dir;

    public virtual void fixedUpate(float dt)
    {
        if (_car.isPlayer()) updateRaceConfig();
        if (_move_pause) return;
        moveForward(dt);
        updateDirection(dt);
    }

    /// <summary>Designers change the player's car while it drives.</summary>
    void updateRaceConfig()
    {
        if (NotificationCenter.getInstance().recvMessage(Event.TEST_TURN) is not TestData tuned) return;
        (_max_speed, _max_acc) = (tuned._maxSpeed, tuned._maxAcc);
        (_acc_rate, _turn_radio, _drift_radio) = (tuned._accRatio, tuned._turnRatio, tuned._driftRatio);
    }

    protected abstract void moveForward(float dt);
    public abstract void move(Vector3 ds, float dt);
    protected abstract void updateDirection(float dt);

    /// <summary>Takes the car's abilities anew.</summary>
    public void updateParam()
    {
        var info = _car.getCarInfo();
        (_max_speed, _max_acc) = (info._maxSpeed, info._maxAcc);
        (_acc_rate, _turn_radio, _drift_radio) = (info._accRatio, info._turnRatio, info._driftRatio);
    }

    public void updateMaxSpeed(int rate) => _max_speed *= rate / 100f + 1;
    public void updateMaxAcc(int rate) => _max_acc *= rate / 100f + 1;
    public void updateCurrentSpeed(int rate) => _cur_speed *= rate / 100f + 1;

    // ---- Speed and direction -------------------------------------------------------------------------------------

    public virtual float getSpeed() => _cur_speed;
    public virtual void setSpeed(float speed) => _cur_speed = speed;
    public virtual float getFactionSpeed() => _cur_speed * Maths.KilometresPerHour;
    /// <summary>Where the car really goes, pushes included; zero while it stands.</summary>
    public virtual Vector3 getSpeedDir()
    {
        var way = _speed_dir * _cur_speed + _ext_force;
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }
    public virtual Vector3 getGravity() => _gravityCache;

    public abstract void startDrift();
    /// <summary>Metres of the drift that ends.</summary>
    public abstract float stopDrift();

    /// <summary>A push from outside, along the road. It fades within a few steps; only the player feels it.</summary>
    public virtual void addExtSpeed(Vector3 speed)
    {
        if (_move_pause || _cur_speed <= StandsStill || !_car.isPlayer()) return;
        _ext_force += speed - Maths.Project(speed, _gravityCache);
    }

    public virtual void addSpeedImmediate(float speed) => _cur_speed = MathF.Max(_cur_speed + speed, LowestSpeed);

    public virtual void resetPosition(Vector3 pos, Vector3 forward)
    {
        _body.Position = pos;
        _body.Forward = forward;
        addSpeedImmediate(-getSpeed());
    }

    public virtual void pause() => _move_pause = true;
    public virtual void resume() => _move_pause = false;

    public virtual void stop()
    {
        pause();
        _cur_speed = 0;
    }

    public virtual void setStall(bool stall) => _stall = stall;

    public virtual float setSpeedAddition(SpeedType type, float speed) => Replace(_speed_types, ref _speed_addition, type, speed);
    public virtual float setAccAddition(SpeedType type, float acc) => Replace(_acc_types, ref _acc_addition, type, acc);
    public float getSpeedAddition(SpeedType type) => _speed_types[(int)type];

    static float Replace(float[] slots, ref float sum, SpeedType type, float value)
    {
        sum += value - slots[(int)type];
        slots[(int)type] = value;
        return sum;
    }

    // ---- What the road takes off ----------------------------------------------------------------------------------

    public void setRoadTypeSpeed(float v, float a, float r, float t) =>
        (_max_speed_rate, _max_acc_rate, _min_radius_rate, _max_turn_time_rate) = (v, a, r, t);

    public void setSlopeRate(float slope) => _slope_rate = MathF.Sin(slope * SlopeFactor);

    // ---- Nitro ----------------------------------------------------------------------------------------------------

    public bool isCanUseNOS() => _nos >= _max_nos * UsableNos;
    public virtual void useNos() { }
    public virtual bool isMaxNos() => false;
    public bool isNos() => _isNOS;
    public void setIsNos(bool on) => _isNOS = on;
    public float getCurrentNosRate() => _nos / _max_nos;

    /// <summary>The gauge fills by itself and much faster while drifting.</summary>
    protected void addNos(float s, float dt, bool drifting)
    {
        if (drifting && _radius != 0 && _nos < _max_nos) _nos += s * NosPerDriftMetre * dt;
        if (_nos < _max_nos) _nos += NosPerStep;
    }

    // ---- Self-driving ---------------------------------------------------------------------------------------------

    /// <summary>Where a car that drives itself should head: along the track, away from the edges.</summary>
    public virtual Vector3 autoDrive(float dt)
    {
        var track = _car._track!;
        var (forward, weight) = (_body.Forward, 0.8f);
        float left = EdgeRoom - track.getOffsetByLeft(_body.Position), right = EdgeRoom - track.getOffsetByRight(_body.Position);
        float side = left > 0 ? Inwards(left) : right > 0 ? -Inwards(right) : 0;
        var wanted = track.getForwardDir() + _body.Right * side;
        weight += Maths.Clamp01(1 - Vector3.Dot(forward, wanted)) * 0.95f;
        return Maths.LerpFree(forward, wanted, weight);

        // The nearer to the edge, the harder: fast cars are carried outwards through every bend.
        static float Inwards(float tooFar) => 0.1f + 0.1f * tooFar;
    }
}
