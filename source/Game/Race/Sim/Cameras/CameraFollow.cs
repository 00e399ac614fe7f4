/*
 * Moves a camera rig and the camera on it after a living target, step by step. setTargetAndCamera
 * has to come before init, which keeps the starting poses and registers for events; destroy takes
 * those registrations back. fixedUpdate renews speed and field of view first, because the resting
 * place depends on both, then waits, flies in or follows. When following, the rig takes the car's
 * position and turns, and the camera is placed either by the view change and seat code or by the
 * steps that keep it above the road and shake it.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Chases the player's car. Its rig sits on the car and turns after it, so that bends and drifts swing the car across
/// the picture; speed widens the view, boosts throw it open, and hits and landings shake it.
/// </summary>
public sealed partial class CameraFollow(RaceData? _race, WPTrack? _WPTrack) : CameraBase
{
    /// <summary>
    /// Lets the blend arrive early: a curve value of about 0.952 already makes a share of 1.
    /// </summary>
    const float Overshoot = 1.05f;

    Vector3 _camera_prefab_pos = new(0, 2, -5.2f);
    readonly Quaternion _camera_prefab_rot = Maths.FromAngles(RestPitch, 0, 0);
    Camera? _scene_camera, _sky_camera;

    // Blend from wherever the start camera was.
    float _delayTime, _followTime, _totalFollowTime;
    bool _ismoveRoot, isfinish;
    Vector3 _startPosition;
    Quaternion _startRoatation, _cameraStartRoatation;
    /// <summary>Quick first and soft at the end: the car gets away a little and is never rushed at.</summary>
    readonly Curve _animationCurve = new(new CurveKey(0, 0, OutSlope: 3), new CurveKey(1, 1));

    const float _driftSpeed = 5, _notDriftSpeed = 2;
    const int _forwardCount = 2;
    bool isDrift;

    public override void init()
    {
        // A race that is seen off waits, then flies the whole rig, and isfinish starts out true so
        // that toReset does nothing afterwards. Otherwise there is no wait, and only the camera
        // flies, for one second.
        _ismoveRoot = _race is { Kind.IsSeenOff: true };
        (_delayTime, _followTime) = _ismoveRoot ? (RaceControllerBase.s_camera_follow_delay, RaceControllerBase.s_camera_follow_time) : (0, 1);
        (_totalFollowTime, isfinish) = (_followTime, _ismoveRoot);
        (_startPosition, _startRoatation, _cameraStartRoatation) = (_camera_root.Position, _camera_root.Rotation, _camera.LocalRotation);
        // Behind the car is negative Z, so only a negative value from the row replaces the default
        // distance.
        if (_race != null && RaceCareer.Current.Car(_race._playerInfo._carID) is { _cameraParam: < 0 } row) _camera_prefab_pos.Z = row._cameraParam;
        (_scene_camera, _sky_camera) = FindCameras();

        var center = NotificationCenter.getInstance();
        center.regNotify(Event.EVENT_NOS, setFOV);
        center.regNotify(Event.EVENT_FLY, flyEvent);
        center.regNotify(Event.IS_DRIVE, setDrift);
        center.regNotify(Event.COLLISION_CAR, hitEvent);
        center.regNotify(Event.CHANGE_CAMERA, changeCameraView);
        Loop.StepDone += stayInSeat;

        if (_target == null) return;
        _wheels = _target.GetAbove<GroundShow>();
        (_camera_root.Position, _camera_root.Rotation) = (_target.Position, _target.Rotation);
        // Without this the first step would count the whole way from the world's origin as speed.
        m_car_last_position = _target.Position;
    }

    /// <summary>
    /// Mirrors init: a handler registered there and not removed here would go on being called after
    /// the camera is gone.
    /// </summary>
    public override void destroy()
    {
        var center = NotificationCenter.getInstance();
        center.unregNotify(Event.EVENT_NOS, setFOV);
        center.unregNotify(Event.EVENT_FLY, flyEvent);
        center.unregNotify(Event.IS_DRIVE, setDrift);
        center.unregNotify(Event.COLLISION_CAR, hitEvent);
        center.unregNotify(Event.CHANGE_CAMERA, changeCameraView);
        Loop.StepDone -= stayInSeat;
    }

    public override void fixedUpdate(float dt)
    {
        if (!_target.IsAlive()) return;
        updataState();
        changeFov(dt);
        // While waiting, speed and field of view are kept up to date but the rig stays where it
        // is.
        if (_delayTime > 0)
        {
            _delayTime -= dt;
            return;
        }
        if (_followTime > 0)
        {
            _followTime -= dt;
            // Only the flight of the whole rig ends the step here; in the other case the timer
            // merely feeds BlendShare and normal following goes on below.
            if (_ismoveRoot)
            {
                delayReset();
                return;
            }
        }
        if (dt <= 0) return;

        _camera_root.Position = _target.Position;
        changeAnglePosition(dt);
        // Also true during the flight back out of the car, so the outside steps below cannot pull
        // at the camera before it has arrived.
        if (_isFirst || !_isFinishMove)
        {
            updateAngleOfView(dt);
            return;
        }
        toReset();
        // Comes after toReset, so that the height is measured from the place the camera has just
        // taken.
        PreventTheGround(dt);
        sportShake(dt);
    }

    /// <summary>
    /// Share of the flight done, from 0 up to Overshoot; a flight without length counts as done,
    /// which also avoids dividing by zero.
    /// </summary>
    float BlendShare => _totalFollowTime <= 0 ? 1 : _animationCurve.At(1 - _followTime / _totalFollowTime) * Overshoot;

    /// <summary>The whole rig flies to the car.</summary>
    void delayReset()
    {
        float share = BlendShare;
        _camera_root.Position = Maths.Lerp(_startPosition, _target!.Position, share);
        _camera_root.Rotation = Blend(_startRoatation, _target.Rotation, share);
        // Starts from the camera's present place, not a kept one, so the shares add up over the
        // steps and it closes in faster than the rig.
        MoveTo(Rest, share);
        _camera.LocalRotation = Blend(_camera.LocalRotation, _camera_prefab_rot, share);
    }

    /// <summary>Takes its place behind the car at once, where no start camera was before.</summary>
    public void Settle() => (_camera.LocalPosition, _camera.LocalRotation) = (_camera_prefab_pos, _camera_prefab_rot);

    /// <summary>Only the camera flies to its place behind the car.</summary>
    void toReset()
    {
        if (isfinish) return;
        float share = BlendShare;
        // Stays true from then on, so later steps leave the camera's place to PreventTheGround
        // alone.
        isfinish = share >= 1;
        MoveTo(Rest, share);
        _camera.LocalRotation = Blend(_cameraStartRoatation, _camera_prefab_rot, share);
    }

    /// <summary>
    /// The clamp is needed because callers pass shares above 1: Overshoot does, and so would rate *
    /// dt in a long step.
    /// </summary>
    static Quaternion Blend(Quaternion from, Quaternion to, float share) => Quaternion.Slerp(from, to, Maths.Clamp01(share));

    public bool setDrift(int id, object? payload)
    {
        // Only a boxed int 1 means a drift; any other payload, null included, ends it.
        isDrift = payload is 1;
        return false;
    }

    /// <summary>In a drift the view turns into the bend ahead, else it follows the car's nose.</summary>
    void changeAnglePosition(float dt)
    {
        var (goal, rate) = (_target!.Rotation, _notDriftSpeed);
        if (_WPTrack != null)
        {
            var wp = _WPTrack.getCurWP();
            // The bend ahead is used only while the car faces along the waypoint, and only where
            // the waypoint sets neither a distance nor a turning speed of its own.
            if (isDrift && Vector3.Dot(wp._forward, _target.Forward) > 0 && wp._far <= 0 && wp._lerpSpeed <= 0)
            {
                var (near, far) = (_WPTrack.getWP4CameraByCount(_forwardCount - 1), _WPTrack.getWP4CameraByCount(_forwardCount));
                // The goal slides from the nearer waypoint's direction to the farther one's:
                // getForward() of 5 on a _length of 20 gives a quarter of the turn.
                goal = Blend(Maths.LookAlong(near._forward, near._up), Maths.LookAlong(far._forward, far._up), _WPTrack.getForward() / wp._length);
                rate = _driftSpeed;
            }
            else if (wp._lerpSpeed > 0) rate = wp._lerpSpeed;
            _WPTrack.update(_camera_root.Position, _camera_root.Forward, dt);
        }
        // Closes a share of the remaining angle: with a step of 0.02 seconds that is 4% normally
        // and 10% in a drift.
        _camera_root.Rotation = Blend(_camera_root.Rotation, goal, rate * dt);
    }

    // ---- Above the road ---------------------------------------------------------------------------------------------

    const float _height = 0.5f, GroundReach = 50, LookFromAbove = 5;
    const float ToFarRate = 0.5f, ToRestRate = 2.5f, BackOffRate = 8, LiftRate = 15;

    void PreventTheGround(float dt)
    {
        var wp = _WPTrack?.getCurWP();
        // Height is measured against the waypoint's gravity, so the road need not lie level;
        // without a waypoint, world down is used.
        var down = wp?.getGravity() ?? -Vector3.UnitY;
        bool ownDistance = wp is { _far: > 0 };
        if (ownDistance) MoveTo(_camera_prefab_pos with { Z = -wp!._far }, ToFarRate * dt);

        if (CollisionWorld.Ray(_camera.Position, down, GroundReach, LayerManager.MASK_ALL_ROAD, out var road))
        {
            float height = Vector3.Dot(_camera.Position - road.Point, -down);
            // Too low is put right at once, not eased, so the view does not dip into the road.
            if (height < _height) _camera.LocalPosition = Raised(height, down);
            else if (!ownDistance) Settle(dt);
        }
        else if (CollisionWorld.Ray(_camera.Position - down * LookFromAbove, down, GroundReach, LayerManager.MASK_ALL_ROAD, out road))
        {
            // Nothing was found below the camera, so the road is sought from 5 metres higher. A
            // camera under the surface gets a negative height here, and Raised lifts it by that
            // much more.
            var raised = Raised(Vector3.Dot(_camera.Position - road.Point, -down), down);
            if (ownDistance) MoveTo(raised, LiftRate * dt);
            else _camera.LocalPosition = raised;
        }
        else if (!ownDistance) Settle(dt);
    }

    /// <summary>When a car stops short the lens narrows at once: the camera has to be out of its way as fast.</summary>
    void Settle(float dt)
    {
        var rest = Rest;
        // A smaller Z lies further back. In a step of 0.02 seconds the camera covers 16% of the
        // way when backing off, but 5% when drawing nearer.
        MoveTo(rest, (rest.Z < _camera.LocalPosition.Z ? BackOffRate : ToRestRate) * dt);
    }

    void MoveTo(Vector3 place, float share) => _camera.LocalPosition = Maths.Lerp(_camera.LocalPosition, place, share);

    /// <summary>
    /// Gives the local place that is _height above the road: a height of 0.2 lifts by 0.3, one of
    /// -1 by 1.5. The lift is a world direction, so the rig's rotation is undone before it is added
    /// to a local position.
    /// </summary>
    Vector3 Raised(float height, Vector3 down) =>
        _camera.LocalPosition + Vector3.Transform(-down * (_height - height), Quaternion.Conjugate(_camera_root.Rotation));
}
