/*
 * Drives a car in two halves per physics step. The first sets the speed, then the turning circle,
 * then moves the body along it, with falling and outside pushes added. The second casts a ray
 * along gravity from the new place, decides between road and flight, and sets height and attitude
 * to match. Both use the gravity and way point fetched in moveForward, so that has to run before
 * updateDirection. The speed feels the turning loss of the step before, because the circle is
 * worked out after it.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// How cars drive. Held steering bends the way into an ever tighter arc, a drift does so sooner and charges the
/// nitro; the road is felt by a ray along gravity, and where it falls away the car flies.
/// </summary>
public class CarMoveNormal : CarMoveBase
{
    const float Braking = 0.4f;
    const float QuarterTurn = 1.5707964f;
    /// <summary>Slow cars turn on the spot a little, up to this speed.</summary>
    internal const float TurnHelpEnds = 45, TurnHelp = 60;
    const float TurnInAir = 0.2f;
    const float Gravity = 9.8f;
    /// <summary>The road may fall away by this much before the wheels leave it.</summary>
    const float TakeOffHeight = 0.4f;
    const float FarthestSnap = 1;
    /// <summary>The share of its turn that a car makes in a step when its race is over: softly, and yet past every wall.</summary>
    const float RollsOn = 0.35f;

    /// <summary>
    /// The steering that the step before really used, noted after a stall has cleared it; a change
    /// against _move_dir restarts the arc.
    /// </summary>
    public float _last_move_dir;
    public float _turn_speed_radio;
    public int _fly_flag;
    public Vector3 _gravitySpeed;
    public float _gravityRate = 1;
    public float _drift_length;
    /// <summary>
    /// The last steering that was not 0, so a drift goes on bending the same way when the wheel is
    /// let go.
    /// </summary>
    public int _dir_cache;
    public bool _begin_drift;
    public float _t;
    RayHit _hitRoadCache;
    Vector3 _lastUp, _tmp_last_up;

    /// <summary>While one of these runs, neither the road nor a slope slows the car.</summary>
    static readonly uint _void_speed_mask = BuffHelper.Mask(
        BuffBase.BUFF_ADDSPEED, BuffBase.BUFF_NOSADDSPEED, BuffBase.BUFF_UNSTOPPABLE, BuffBase.BUFF_ACCLV1);

    public CarMoveNormal(Node staticPart, CarBase car) : base(staticPart, car) { }

    // ---- Forward --------------------------------------------------------------------------------------------------

    protected override void moveForward(float dt)
    {
        _wp_cache = _car.getCurrentWP();
        _gravityCache = _wp_cache.getGravity();
        Accelerate(dt);
        radiusUpdate(dt);

        float s = _cur_speed * dt;
        if (_stall) _move_dir = 0;
        int k = _move_dir != 0 ? _move_dir : _begin_drift ? _dir_cache : 0;
        var way = k != 0 ? Arc(k, s, dt) : _speed_dir * s;

        if (_begin_drift)
        {
            _drift_length += s;
            _car.getStatistics()?.runtimeDriftDis(s);
        }
        if (_fly_flag == 1)
        {
            var pull = _gravityCache * _gravityRate;
            _gravitySpeed += pull * Gravity * dt;
            way += _gravitySpeed * dt + pull * (Gravity / 2 * dt * dt);
        }
        way += _ext_force * dt;
        // Fades per step and not per second: a push of 10 is 8 in the next step, then 6.4.
        _ext_force *= _collisionStrengthAttenuation;

        move(way, dt);
        if (_car._race.isSpeedMatch()) addNos(_cur_speed, dt, _begin_drift);
        _last_move_dir = _move_dir;
    }

    void Accelerate(float dt)
    {
        float top = MathF.Max(_max_speed * _max_speed_rate * (1 - _slope_rate) * (_speed_addition + 1), 1);
        float acc = _max_acc * _max_acc_rate * (1 - _slope_rate) * (_acc_addition + 1);
        if (_car.hasBuff(_void_speed_mask))
        {
            acc /= (1 - _slope_rate) * _max_acc_rate * (_maxAccDebug + 1);
            top /= _max_speed_rate * (1 - _slope_rate) * (_maxSpeedDebug + 1);
        }
        float limit = _stall ? 0 : MathF.Max(top * (1 - _turn_speed_radio), 1);
        // Above the limit the speed decays by 0.4 of itself a second. Below it the push shrinks as
        // the limit nears: acc 40, limit 40, speed 20 and _acc_rate 1 give 20. A stalled car's
        // limit of 0 must not reach the division.
        _cur_acc = _cur_speed > limit ? -Braking * _cur_speed
            : limit == 0 ? 0
            : acc * (1 - MathF.Pow(_cur_speed / limit, _acc_rate));
        // In the air speed and _speed_dir stay as they were at take-off, so a car that does not
        // steer flies straight on.
        if (_fly_flag != 0) return;

        _cur_speed += _cur_acc * dt;
        _speed_dir = _body.Forward;
        if (_car.isPlayer()) _car.getStatistics()?.addValue(StageConstant.ConditionType.MAX_SPEED, _cur_speed);
    }

    /// <summary>Turns the body by one step along its circle and gives the way there, taken before the turn.</summary>
    Vector3 Arc(int k, float s, float dt)
    {
        var (position, forward) = (_body.Position, _body.Forward);
        var centre = position + _body.Right * (_radius * k);
        // Arc length over radius is the angle in radians: 0.8 m on a circle of 100 m is 0.008,
        // about 0.46 degrees.
        float angle = s / _radius;
        if (!_begin_drift) _dirRadio = 1;

        Vector3 target;
        // The tangent used below has no value at a quarter turn and changes sign past it.
        if (angle >= QuarterTurn) target = centre + forward * (_dirRadio * _radius);
        else
        {
            var tangent = position + forward * (MathF.Tan(angle) * _radius * _dirRadio);
            target = centre + Vector3.Normalize(tangent - centre) * _radius;
        }

        // Slow cars get extra degrees on top of the arc: at speed 22.5 half of TurnHelp is left,
        // 30 degrees a second.
        float degrees = k * (angle * Maths.Degrees + (1 - MathF.Min(1, _cur_speed / TurnHelpEnds)) * TurnHelp * dt);
        // Only the body's turn is cut; the way returned still follows the whole arc.
        if (_fly_flag >= 1) degrees *= TurnInAir;
        _body.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(_body.Up, degrees / Maths.Degrees) * _body.Rotation);
        return target - position;
    }

    public override void move(Vector3 ds, float dt) => _moveCtrl.Move(ds);

    protected virtual void radiusUpdate(float dt)
    {
        var info = _car.getCarInfo();
        float turnTime = info.maxTurnTime(_cur_speed, _constOpa6, _constOpa1600);
        float tightest = info.minTurnRadius(_cur_speed, _constOpa6, _constOpa1600);
        float drift = _drift_radio;
        if (_car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_ICE_ROAD)) && _car.findBuff(BuffBase.BUFF_ICE_ROAD) is BuffIceRoad ice)
            drift *= ice._driftRate;
        if (!_car.hasBuff(_void_speed_mask))
        {
            tightest *= _min_radius_rate;
            turnTime *= _max_turn_time_rate;
        }
        if (_move_dir != 0) _dir_cache = _move_dir;

        // New steering starts wide, at 100. With the wheel straight the clock stays at 0, so a
        // drift without steering keeps to the wide circle.
        if (_last_move_dir == 0 || _last_move_dir != _move_dir) (_t, _radius) = (0, _const100);
        else _t += _begin_drift ? drift * dt : dt;

        // Reaches 100 minus tightest just when _t equals turnTime. With tightest 20, turnTime 2
        // and _turn_radio 1, one second gives 40, and outside a drift a radius of 60.
        float shrunk = MathF.Pow(_t, _turn_radio) * (_const100 - tightest) / MathF.Pow(turnTime, _turn_radio);
        if (_begin_drift)
        {
            // From the same 40 a drift gets 100 - 20 = 80, or 100 - 80 = 20 on dirt.
            _radius = MathF.Max(tightest, _const100 - (_car._isDirt ? shrunk * _const3 : shrunk / _const3));
            _turn_speed_radio = (_const150 - _radius) * _const0002 + 0.1f;
        }
        else
        {
            _radius = MathF.Max(tightest, _const100 - shrunk);
            // The share of top speed that the turn costs: a radius of 60 takes 0.125, so a top of
            // 40 becomes 35.
            _turn_speed_radio = (_const120 - _radius) * _const0005;
        }
        // A car that drives itself turns without its wheel, and pays for a wide drift all the same.
        if (_move_dir == 0 && !(_begin_drift && _car._isAutoDrive)) _turn_speed_radio = 0;
    }

    public override void startDrift() => (_begin_drift, _drift_length) = (true, 0);

    public override float stopDrift()
    {
        (_begin_drift, _radius) = (false, _const100);
        return _drift_length;
    }

    // ---- Ground and attitude --------------------------------------------------------------------------------------

    protected override void updateDirection(float dt)
    {
        var (down, position) = (_gravityCache, _body.Position);
        var heading = _car._isAutoDrive ? autoDrive(dt) : _stall ? Maths.Lerp(_body.Forward, autoDrive(dt), RollsOn) : _body.Forward;

        // True when the ray missed. A flying car then measures against the last road it met; one
        // on the ground is put back on its way point and the rest of the step is left out.
        bool stored = !CarHelper.rayCastRoad(position, out var road, down, _fly_flag == 1, _car._isReverse);
        if (!stored) _hitRoadCache = road;
        else if (_fly_flag == 0)
        {
            var back = _car._track!.getCurWP();
            _body.Position = back._position;
            _body.Forward = back._forward;
            return;
        }
        if (_hitRoadCache.Collider != null) _currentRoadLayer = _hitRoadCache.Node.Layer;

        // Positive when the road lies below the car. The clamp keeps one step from lifting or
        // dropping it by more than 1.
        float below = Math.Clamp(Vector3.Dot(_hitRoadCache.Point - position, down), -FarthestSnap, FarthestSnap);
        var jump = _car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_JUMP_BOARD)) ? _car.findBuff(BuffBase.BUFF_JUMP_BOARD) as BuffJumpBoard : null;
        bool flies = Flies(below >= TakeOffHeight, jump, stored);
        if (!flies)
        {
            position += down * below;
            (_gravitySpeed, _gravityRate) = (default, 1);
        }
        if (flies != (_fly_flag == 1)) ChangeFlight(flies, jump);

        if (flies) LieInAir(position, heading, down, dt);
        else LieOnRoad(position, heading, _hitRoadCache.Normal);
    }

    /// <summary>
    /// Under a jump buff the car flies only over road that the ray met in this step. Without the
    /// buff, clinging ways and a touched jump board hold it down. In reverse it does not fly in
    /// either case. Runs before ChangeFlight, which leaves the _gravityRate set here alone.
    /// </summary>
    bool Flies(bool nothingBelow, BuffJumpBoard? jump, bool stored)
    {
        if (jump != null && !_car._isReverse)
        {
            _car._isCollJumpBoard = false;
            if (!nothingBelow || stored) return false;
            _gravityRate = jump._gravityRate;
            return true;
        }
        return nothingBelow && jump == null && !_wp_cache!.clingWay() && !_car._isCollJumpBoard && !_car._isReverse;
    }

    void ChangeFlight(bool flies, BuffJumpBoard? jump)
    {
        _fly_flag = flies ? 1 : 0;
        if (flies)
        {
            _gravitySpeed = default;
            _car.onStart(Event.EVENT_FLY);
            return;
        }
        _car.onExit(Event.EVENT_FLY);
        jump?.disable();
    }

    void LieInAir(Vector3 position, Vector3 heading, Vector3 down, float dt)
    {
        var up = Maths.Lerp(_lastUp, -down, 0.3f);
        _tmp_last_up = Maths.Lerp(_tmp_last_up, -down, 5 * dt);
        // The seen part points along the flight path, so its nose sinks as the falling speed
        // grows.
        Place(position, heading, up, heading * _cur_speed + _gravitySpeed);
    }

    void LieOnRoad(Vector3 position, Vector3 heading, Vector3 up)
    {
        heading = Vector3.Normalize(heading);
        _tmp_last_up = Vector3.Normalize(Maths.Lerp(_tmp_last_up, up, 0.1f));
        // Taking out the share along the normal lays the heading into the road's plane.
        Place(position, heading - Maths.Project(heading, up), up, heading - Maths.Project(heading, _tmp_last_up));
    }

    /// <summary>The body follows the road at once, what is seen of it a little softer.</summary>
    void Place(Vector3 position, Vector3 forward, Vector3 up, Vector3 seenForward)
    {
        _body.Position = position;
        _body.Rotation = Maths.LookAlong(forward, up);
        _static.Rotation = Maths.LookAlong(seenForward, up);
        _lastUp = up;
    }

    // ---- Nitro ----------------------------------------------------------------------------------------------------

    public override bool isMaxNos() => _nos >= _max_nos;

    /// <summary>
    /// Costs a fixed amount per call: a _nosDuringRatio of 2 takes 0.5. A call that overdraws the
    /// gauge sets it to 0 and ends the buff.
    /// </summary>
    public override void useNos()
    {
        if (_nos > 0) _nos -= 1 / _car.getCarInfo()._nosDuringRatio;
        if (_nos >= 0) return;
        _nos = 0;
        _car.removeNosBuff();
    }
}
