using System.Numerics;

namespace Overdrift.Game;

/// <summary>Changes between the view from behind and the one from inside.</summary>
public sealed partial class CameraFollow
{
    const float _cd = 0.7f;
    /// <summary>Share of the flight outside the car. Until there it is seen as others see it: its seat alone would fly over the road.</summary>
    const float Outside = 0.72f;

    bool _isFirst, _isFinishMove = true, isCarShown = true;
    Vector3 _startPos, _endPos;
    Quaternion _startRoa;
    float _moveTimer;
    /// <summary>Share of the way to the seat.</summary>
    float _seated;
    /// <summary>Share of the shakes that reach a head in its seat.</summary>
    const float Cushioned = 0.4f;
    const float BlurFromSeat = 0.4f;
    readonly SeatedHead head = new();

    public bool changeCameraView(int id, object? payload)
    {
        if (!_target.IsAlive()) return false;
        _isFinishMove = false;
        _isFirst = !_isFirst;
        _startPos = _target.ToLocal(_camera.Position);
        _moveTimer = _cd;
        if (_isFirst) (_endPos, _startRoa) = (Cockpit.Seat, _camera.Rotation);
        else (_endPos, _startRoa) = (_camera_prefab_pos, _camera.LocalRotation);
        return false;
    }

    void updateAngleOfView(float dt)
    {
        head.Follow(_target!, dt);
        if (_isFinishMove)
        {
            _camera.Position = _target!.ToWorld(_endPos + head.Leans);
            _camera.Rotation = _target.Rotation * Maths.FromAngles(head.Nods + Shaken() * Cushioned);
            return;
        }
        float share = 1 - _moveTimer / _cd;
        _seated = _isFirst ? share : 1 - share;
        _camera.Position = _target!.ToWorld(Maths.Lerp(_startPos, _endPos, share));
        if (_isFirst) _camera.Rotation = Blend(_startRoa, _target.Rotation, share);
        else _camera.LocalRotation = Blend(_camera.LocalRotation, _camera_prefab_rot, share);
        showCar(_isFirst ? share < Outside : share > 1 - Outside);
        _moveTimer -= dt;
        if (_moveTimer > 0) return;
        _isFinishMove = true;
        _seated = _isFirst ? 1 : 0;
        showCar(!_isFirst);
    }

    void showCar(bool isShown)
    {
        if (isShown == isCarShown) return;
        isCarShown = isShown;
        _camera.GetOrAdd<RadialBlurFilter>().Strength = isShown ? 1 : BlurFromSeat;
        NotificationCenter.getInstance().notify(Event.SHOW_CAR, isShown);
    }
}
