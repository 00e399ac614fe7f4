using System.Numerics;

namespace Overdrift.Game;

/// <summary>Walks the camera round the car by a drag that begins beside it, and nearer or further by two fingers.</summary>
public sealed class CameraRotation
{
    /// <summary>Degrees a second, however fast the finger is.</summary>
    const float _speedX = 100, _speedY = 100;
    /// <summary>Metres for a pixel that two fingers move apart, or together.</summary>
    const float Apart = 0.125f, Together = 1 / 7f;
    const float ApartTime = 0.15f, TogetherTime = 0.1f;

    /// <summary>Limits of the walk in degrees and of the pivot's depth; all halls share them.</summary>
    public static float _minX, _maxX, _minY, _maxY, _minZ, _maxZ;

    readonly HallPointer pointer = new();
    Node _carmeraNode = null!;
    Camera _camera = null!;
    Vector2 _pos, _lastPos, _currentNodeVec;
    float _distance, _touchMaxY = 0.85f;
    bool _isTouch, _isTwoTouch;

    static CameraRotation() => setUsualLimits();

    public static void setUsualLimits() => (_minX, _maxX, _minY, _maxY, _minZ, _maxZ) = (-60, -5, -20, 50, -4, -2.54f);
    public static void setModLimits() => (_minX, _maxX, _minY, _maxY, _minZ, _maxZ) = (-30, 20, -5, 50, -4.91f, -1.54f);

    public void setCameraNode(Node node) => _carmeraNode = node;
    public void setCamera(Camera camera) => _camera = camera;

    /// <summary>How much of the screen, from the bottom, takes a drag.</summary>
    public void setMask() => _touchMaxY = 0.75f;
    public void resetMask() => _touchMaxY = 0.75f;
    public bool IsInArea(Vector2 point) => point.Y <= _touchMaxY * Screen.Height;

    public void rotation(float time)
    {
        pointer.Step();
        if (pointer.Began && !_isTouch && HallPointer.IsOnWidget) return;
        if (Input.Fingers.Count == 2) pinch(time);
        else
        {
            _isTwoTouch = false;
            drag(time);
        }
    }

    void drag(float time)
    {
        if (pointer.Began)
        {
            // A touch on the car turns the car instead.
            if (!IsInArea(pointer.Position) || HallPointer.IsOnCar(_camera)) return;
            (_pos, _lastPos, _isTouch) = (pointer.Position, pointer.Position, true);
        }
        else if (!pointer.IsDown) _isTouch = false;
        else if (_isTouch)
        {
            _pos = pointer.Position;
            one(time);
        }
    }

    /// <summary>One step round the car.</summary>
    public void one(float time)
    {
        if (!_isTouch || _pos == _lastPos) return;
        var way = Vector2.Clamp(_pos - _lastPos, -Vector2.One, Vector2.One);
        _currentNodeVec -= way * time * new Vector2(_speedX, _speedY);
        _currentNodeVec = Vector2.Clamp(_currentNodeVec, new(_minX, _minY), new(_maxX, _maxY));
        _carmeraNode.Angles = new(-_currentNodeVec.Y, -_currentNodeVec.X, 0);
        _lastPos = _pos;
    }

    void pinch(float time)
    {
        _isTouch = false;
        float distance = Vector2.Distance(Input.Fingers[0].Position, Input.Fingers[1].Position);
        if (!_isTwoTouch) (_isTwoTouch, _distance) = (true, distance);
        float way = distance - _distance, depth = _carmeraNode.LocalPosition.Z, speed = 0;
        float wanted = Math.Clamp(depth - way * (way >= 0 ? Apart : Together), _minZ, _maxZ);
        depth = SmoothDamp.Step(depth, wanted, ref speed, way >= 0 ? ApartTime : TogetherTime, time);
        _carmeraNode.LocalPosition = _carmeraNode.LocalPosition with { Z = depth };
        _distance = distance;
    }
}
