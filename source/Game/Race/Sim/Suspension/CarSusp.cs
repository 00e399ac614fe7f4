using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Makes a car look alive on the body that the movement drives: it nods, rolls, swings its tail out and trembles over
/// bumps. It turns parts of the model and never changes where the car goes.
/// </summary>
public class CarSusp : IEvent
{
    readonly Node _suspTrans_whole;
    readonly BodyWeight weight;
    readonly CarWheel _carWheel;
    readonly SuspensionX _susX;
    readonly SuspensionY _susY;
    readonly SuspensionZ _susZ;
    readonly SuspSpeicalRoad _speicalRoad;

    Vector3 _susEuler_whole, _susEuler_except_wheel;
    bool _isDrift, _shake_flag, _isIceRoad;
    float _driftBackWheelTime = 1, _exitDriftTime = 1;
    int _curDir;
    float _curSpeed, _curDeltaTime;

    public CarSusp(Node moveTrans, Node suspTrans, float susHardness, float maxSpeed)
    {
        _suspTrans_whole = suspTrans.Find(CarHelper.NAME_BODY_BODY) ?? throw new ArgumentException($"{suspTrans.Path} has no body");
        var hull = suspTrans.Find(CarHelper.NAME_BODY_BASE) ?? throw new ArgumentException($"{suspTrans.Path} has no hull");
        weight = new(moveTrans, _suspTrans_whole.Need("model")!, hull);
        _carWheel = new(_suspTrans_whole);
        _susX = new(_suspTrans_whole, maxSpeed);
        _susY = new(_suspTrans_whole);
        _susZ = new();
        _speicalRoad = new(moveTrans.Id);
        updateSuspParam(susHardness);
    }

    public void updateSuspParam(float param)
    {
        _susX._maxAngleX = Maths.Lerp(0, 5, param);
        _susZ._maxAcceleration = Maths.Lerp(0, 2, param);
    }

    /// <summary>Every physics step.</summary>
    public virtual void fixedUpate(int dir, float speed, float deltaTime)
    {
        if (!_isIceRoad) _curDir = dir;
        (_curSpeed, _curDeltaTime) = (speed, deltaTime);

        _susEuler_whole.Y = _susY.updateY(_curDir, _isDrift, _exitDriftTime, _driftBackWheelTime, deltaTime);
        float x = _susX.updateX(speed, deltaTime), z = _susZ.updateZ(dir, deltaTime);
        _speicalRoad.onSpeicalRoad(out float bumpX, out float bumpZ, _shake_flag, speed, deltaTime);
        _susEuler_except_wheel = new(x + bumpX, 0, z + bumpZ);

        _suspTrans_whole.LocalAngles = _susEuler_whole;
        weight.Step(speed, _isDrift ? _susEuler_whole.Y : 0, deltaTime);
        weight.Show(_susEuler_whole.Y, _susEuler_except_wheel);
        _carWheel.wheelUpdate(dir, _isDrift, weight.Slide, deltaTime);
    }

    /// <summary>Every frame.</summary>
    public void update(float dt) => _carWheel.rollWheel(_curSpeed, dt);

    public void setShake(bool shake) => _shake_flag = shake;

    /// <summary>The tail swings out with the steering; let go, it comes back within so many seconds.</summary>
    public void driftBegin(float t) => (_isDrift, _driftBackWheelTime) = (true, t);

    /// <summary>Brings the tail back within so many seconds.</summary>
    public void driftEnd(float t)
    {
        (_isDrift, _exitDriftTime) = (false, t);
        fixedUpate(_curDir, _curSpeed, _curDeltaTime);
    }

    /// <summary>On ice the nose turns left, however the car is steered.</summary>
    public void iceRoadBegin(float t)
    {
        (_isIceRoad, _curDir) = (true, -1);
        driftBegin(t);
    }

    public void iceRoadEnd(float t)
    {
        _isIceRoad = false;
        driftEnd(t);
    }

    // ---- Events of the car: none is used up here ------------------------------------------------------------------

    public bool onStart(int id, float param)
    {
        if (id == Event.EVENT_DRIFT) driftBegin(param);
        return false;
    }

    public bool onExit(int id, float param)
    {
        if (id != Event.EVENT_DRIFT) return false;
        driftEnd(param);
        _shake_flag = false;
        return false;
    }

    public bool onStart(int id, Contact c)
    {
        if (id == Event.EVENT_COLLISION_DETECT) _susX.Hit(c);
        return false;
    }

    public bool onStart(int id)
    {
        if (id is Event.EVENT_NOS or Event.EVENT_BARNOS or Event.UI_ACC) _susX.Boost();
        else if (id == Event.EVENT_SHAKE) _shake_flag = true;
        return false;
    }
}
