using System.Numerics;

namespace Overdrift.Game;

/// <summary>Steers the front wheels and rolls all four.</summary>
public sealed class CarWheel
{
    const float MostSteering = 15;
    /// <summary>Against a slide: degrees, and degrees a second.</summary>
    const float Furthest = 17, Countersteers = 240;
    /// <summary>Metres by which a wheel that stood square would be tucked in.</summary>
    const float TucksIn = 0.08f;
    /// <summary>Wheels at full speed would only flicker: they turn at a tenth of it.</summary>
    const float RollShare = 0.1f;

    readonly Node? _wheel_rot_FL, _wheel_rot_FR;
    readonly Node? _wheel_roll_FL, _wheel_roll_FR, _wheel_roll_BL, _wheel_roll_BR;
    readonly float _wheel_radius = 0.15f;
    readonly Vector3 placeLeft, placeRight;
    float _rotateTime, _rotateAngle, _nonRotateTime;
    Vector3 _wheelEuler;

    /// <summary>Degrees of the last frame's roll.</summary>
    public float angle;

    public CarWheel(Node body)
    {
        _wheel_rot_FL = body.Find(CarHelper.WHEEL_ROT_FL);
        _wheel_rot_FR = body.Find(CarHelper.WHEEL_ROT_FR);
        (placeLeft, placeRight) = (_wheel_rot_FL?.LocalPosition ?? default, _wheel_rot_FR?.LocalPosition ?? default);
        _wheel_roll_FL = body.Find(CarHelper.WHEEL_ROLL_FL);
        _wheel_roll_FR = body.Find(CarHelper.WHEEL_ROLL_FR);
        _wheel_roll_BL = body.Find(CarHelper.WHEEL_ROLL_BL);
        _wheel_roll_BR = body.Find(CarHelper.WHEEL_ROLL_BR);
        if (_wheel_roll_FL?.GetBelow<MeshView>()?.Mesh is { } mesh) _wheel_radius = (mesh.Max.Y - mesh.Min.Y) / 2;
    }

    public void wheelUpdate(int dir, bool isDrift, float carAngleY, float dt)
    {
        float steer = _wheelEuler.Y;
        if (isDrift)
        {
            // Against the slide, as fast as hands can.
            float most = Countersteers * dt;
            _rotateAngle = steer += Math.Clamp(Math.Clamp(-carAngleY, -Furthest, Furthest) - steer, -most, most);
            (_rotateTime, _nonRotateTime) = (0, 0);
        }
        else if (dir != 0)
        {
            _rotateTime += dt;
            _rotateAngle = steer = Maths.Lerp(steer, MathF.Sign(dir) * MostSteering, _rotateTime * 0.5f);
            _nonRotateTime = 0;
        }
        else
        {
            _nonRotateTime += dt;
            steer = Maths.Lerp(_rotateAngle, 0, _nonRotateTime);
            _rotateTime = 0;
        }
        _wheelEuler.Y = steer;
        Turn(_wheel_rot_FL, placeLeft, new(0, steer, 0));
        Turn(_wheel_rot_FR, placeRight, new(0, steer, 180));
    }

    /// <summary>It turns about a place further in, so that the tyre stays below its wing.</summary>
    static void Turn(Node? wheel, Vector3 place, Vector3 angles)
    {
        if (wheel == null) return;
        wheel.LocalAngles = angles;
        wheel.LocalPosition = place - Vector3.UnitX * (MathF.Sign(place.X) * TucksIn * MathF.Abs(MathF.Sin(angles.Y / Maths.Degrees)));
    }

    public void rollWheel(float speed, float dt)
    {
        angle = speed * RollShare * dt / _wheel_radius * Maths.Degrees;
        Roll(_wheel_roll_FL, angle);
        Roll(_wheel_roll_BL, angle);
        Roll(_wheel_roll_FR, -angle);
        Roll(_wheel_roll_BR, -angle);
    }

    static void Roll(Node? wheel, float degrees)
    {
        if (wheel != null)
            wheel.LocalRotation = Quaternion.Normalize(wheel.LocalRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX, degrees / Maths.Degrees));
    }
}
