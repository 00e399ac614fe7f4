using System.Numerics;

namespace Overdrift.Game;

/// <summary>Turns the car by swipes that begin on it; it runs out softly.</summary>
public sealed class GarageRotation(Node car)
{
    /// <summary>Degrees a second, and their change in a step.</summary>
    const float _maxSpeed = 50, _minSpeed = 0, _addSpeed = 50, _subtractSpeed = 0.5f;

    readonly HallPointer pointer = new();
    Camera _camera = null!;
    Vector2 _pos, _lastPos;
    float _speed;
    /// <summary>Of the last swipe: 1 to the right, −1 to the left.</summary>
    int _dir = 1;
    bool _isTouch;
    /// <summary>Seconds in which it covers most of the way to where a screen wants it, as the eye does.</summary>
    const float Glide = 0.22f;
    float? wanted;
    float glideSpeed;

    /// <summary>The car's angles; only the second one changes.</summary>
    public Vector3 _currentVec { get; set; } = new(0, -43, 0);

    public void setCamera(Camera camera) => _camera = camera;

    /// <summary>Goes on from the way the car stands.</summary>
    public void setCarRotation() => _currentVec = car.LocalAngles;

    /// <summary>Turns softly to an angle, the shorter way round, unless a hand takes it.</summary>
    public void turnTo(float yaw) => (wanted, _speed) = (yaw, 0);

    void glide(float dt)
    {
        if (_isTouch) wanted = null;
        if (wanted is not { } yaw) return;
        const float There = 0.02f;
        float now = _currentVec.Y, left = MathF.IEEERemainder(yaw - now, 360);
        if (MathF.Abs(left) < There) (now, wanted, glideSpeed) = (yaw, null, 0);
        else now = SmoothDamp.Step(now, now + left, ref glideSpeed, Glide, dt);
        _currentVec = _currentVec with { Y = now };
    }

    public void forgetFinger() => _pos = _lastPos = default;

    public void update() => SetCarageCamView(Clock.StepTime);

    public void SetCarageCamView(float deltaTime)
    {
        readTouch();
        glide(deltaTime);
        bool moved = _pos != _lastPos;
        if (moved || _isTouch) push(_pos.X - _lastPos.X);
        if (!_isTouch || !moved) runOut();
        _currentVec += new Vector3(0, _speed * deltaTime, 0);
        car.LocalAngles = new(0, _currentVec.Y, 0);
        _lastPos = _pos;
    }

    void readTouch()
    {
        pointer.Step();
        if (pointer.Began && !HallPointer.IsOnWidget && HallPointer.IsOnCar(_camera)) (_pos, _lastPos, _isTouch) = (pointer.Position, pointer.Position, true);
        else if (_isTouch) (_pos, _isTouch) = (pointer.Position, pointer.IsDown);
    }

    void push(float way)
    {
        if (way == 0) return;
        _dir = way > 0 ? 1 : -1;
        _speed = Math.Clamp(_speed - _dir * _addSpeed, -_maxSpeed, _maxSpeed);
    }

    void runOut() => _speed = _dir > 0
        ? Math.Clamp(_speed + _subtractSpeed, -_maxSpeed, -_minSpeed)
        : Math.Clamp(_speed - _subtractSpeed, _minSpeed, _maxSpeed);
}
