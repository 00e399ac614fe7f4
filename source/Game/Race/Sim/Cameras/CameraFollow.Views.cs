using System.Numerics;

namespace Overdrift.Game;

/// <summary>Changes between the view from behind and the one from inside.</summary>
public sealed partial class CameraFollow
{
    const float _cd = 0.7f;
    /// <summary>Behind the rear window, and a spare wheel before it: so far the camera flies. From there it cuts: nobody sees the cabin but from its seat.</summary>
    static readonly Vector3 window = new(-0.1f, 1.4f, -3);

    bool _isFirst, _isFinishMove = true, isCarShown = true;
    Vector3 _startPos, _endPos;
    Quaternion _startRoa;
    float _moveTimer;
    /// <summary>Share of the shakes that reach a head in its seat.</summary>
    const float Cushioned = 0.4f;
    const float BlurFromSeat = 0.28f;
    readonly SeatedHead head = new();
    /// <summary>Where the driver's eyes are in the car, and how they are turned.</summary>
    Vector3 seat = Cockpit.Seat;
    Quaternion look = Quaternion.Identity;

    public bool changeCameraView(int id, object? payload)
    {
        if (!_target.IsAlive()) return false;
        _isFinishMove = false;
        _isFirst = !_isFirst;
        _moveTimer = _cd;
        if (!isCarShown) cutTo(window);
        showCar(true);
        _startPos = _target.ToLocal(_camera.Position);
        (_endPos, _startRoa) = _isFirst ? (window, _camera.Rotation) : (Rest, _camera.LocalRotation);
        return false;
    }

    void updateAngleOfView(float dt)
    {
        head.Follow(_target!, dt);
        if (_isFinishMove)
        {
            (seat, look) = (Cockpit.Seat + head.Leans, Maths.FromAngles(head.Nods + Shaken() * Cushioned));
            lookFrom(seat, look);
            return;
        }
        float share = 1 - _moveTimer / _cd;
        _camera.Position = _target!.ToWorld(Maths.Lerp(_startPos, _endPos, share));
        if (_isFirst) _camera.Rotation = Blend(_startRoa, _target.Rotation, share);
        else _camera.LocalRotation = Blend(_camera.LocalRotation, _camera_prefab_rot, share);
        _moveTimer -= dt;
        if (_moveTimer > 0) return;
        _isFinishMove = true;
        if (!_isFirst) return;
        cutTo(Cockpit.Seat);
        showCar(false);
    }

    /// <summary>Whatever has just knocked the car aside took its driver along.</summary>
    void stayInSeat()
    {
        if (!isCarShown && _target.IsAlive()) lookFrom(seat, look);
    }

    /// <summary>From a place in the car's own space.</summary>
    void lookFrom(Vector3 place, Quaternion turned) => (_camera.Position, _camera.Rotation) = (_target!.ToWorld(place), _target.Rotation * turned);

    void cutTo(Vector3 place)
    {
        lookFrom(place, Quaternion.Identity);
        _camera.Get<StepBlend>()?.Jump();
    }

    void showCar(bool isShown)
    {
        if (isShown == isCarShown) return;
        isCarShown = isShown;
        RadialBlur.On(_camera).Strength = isShown ? 1 : BlurFromSeat;
        NotificationCenter.getInstance().notify(Event.SHOW_CAR, isShown);
    }
}
