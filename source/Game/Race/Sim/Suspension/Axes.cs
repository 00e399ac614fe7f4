/*
 * Works out, step by step, the small angles in degrees by which a car's body pitches, swings,
 * rolls and trembles. CarSusp calls the four classes once per physics step and adds the road waves
 * to pitch and roll. Each class carries its own state from step to step. SuspensionY also reads
 * its last yaw back from the body, so the caller must write the result there before the next step.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Nods: nose down after a hit, nose up when the nitro pushes. The latest cause counts.</summary>
public sealed class SuspensionX(Node body, float maxSpeed)
{
    const float HitTime = 1, HitRise = 0.1f, RearHit = -0.4f;
    const float BoostTime = 2, BoostRise = 0.3f, BoostAngle = -0.3f;

    float _angleX, _curAnglex, speed;
    bool _isCollisionState;
    /// <summary>The running nod: seconds left, in all and up to its peak, and the peak in shares of the widest angle.</summary>
    float left, time, rise, peak;

    public float _maxAngleX;

    /// <summary>Told in every step of a contact; a long scrape nods once a second.</summary>
    public void Hit(Contact c)
    {
        // Contacts report in every step, so a running hit nod is left to finish; a boost nod may
        // be cut short.
        if (_isCollisionState && left > 0) return;
        bool front = Vector3.Dot(c.Point - body.Position, body.Forward) > 0;
        Begin(HitTime, HitRise, speed / maxSpeed * (front ? 1 : RearHit));
        _isCollisionState = true;
    }

    public void Boost()
    {
        Begin(BoostTime, BoostRise, BoostAngle);
        _isCollisionState = false;
    }

    /// <summary>
    /// The nod sets out from the angle shown now, so one that interrupts another doesn't make the
    /// body jump.
    /// </summary>
    void Begin(float seconds, float rises, float share) => (left, time, rise, peak, _curAnglex) = (seconds, seconds, rises, share, _angleX);

    public float updateX(float speed, float dt)
    {
        this.speed = speed;
        if (left <= 0) return _angleX;
        left = MathF.Max(0, left - dt);
        // The clock runs down, so the nod rises while more than the fall is left. A hit has rise
        // 0.1 and fall 0.9: with 0.95 s left it is halfway up, with 0.45 s left halfway back.
        float fall = time - rise, highest = _maxAngleX * peak;
        return _angleX = left >= fall
            ? Maths.Lerp(_curAnglex, highest, (time - left) / rise)
            : Maths.Lerp(highest, 0, (fall - left) / fall);
    }
}

/// <summary>Swings the tail out in a drift and brings it back.</summary>
public sealed class SuspensionY(Node body)
{
    const float SwingSpeed = 80;

    float _curDriftBackWheelTime, _curExitDriftTime, _angle1, _angle2;
    readonly float _maxAngle = 30;

    public float updateY(int dir, bool isDrift, float exitDriftTime, float driftBackWheelTime, float dt)
    {
        float yaw = body.LocalAngles.Y;
        // Brings the yaw to -180 to 180, so that 350 counts as -10 and its sign tells the side.
        if (yaw > 180) yaw -= 360;
        if (isDrift && dir != 0)
        {
            (_curDriftBackWheelTime, _curExitDriftTime, _angle1, _angle2) = (0, 0, yaw, yaw);
            // Slows the swing towards the limit: at 22.5 of 30 degrees the root of 0.25 halves it
            // to 40 degrees a second. Steering against the yaw keeps full speed.
            float slower = dir * yaw > 0 ? MathF.Sqrt(MathF.Max(1 - MathF.Abs(yaw) / _maxAngle, 0)) : 1;
            return Math.Clamp(yaw + dir * dt * SwingSpeed * slower, -_maxAngle, _maxAngle);
        }
        // Still drifting but not steered: the tail returns from the yaw last read while steering.
        // The exit's start and clock are renewed meanwhile, so that ending the drift carries on
        // from here.
        if (isDrift)
        {
            (_curExitDriftTime, _angle2) = (0, yaw);
            return Back(_angle1, _curDriftBackWheelTime += dt, driftBackWheelTime);
        }
        (_curDriftBackWheelTime, _angle1) = (0, yaw);
        return Back(_angle2, _curExitDriftTime += dt, exitDriftTime);
    }

    static float Back(float from, float time, float whole) => whole == 0 ? 0 : Maths.LerpAngle(from, 0, time / whole);
}

/// <summary>Rolls out of a bend.</summary>
public sealed class SuspensionZ
{
    const float RollSpeed = 12, BackTime = 1.3f;

    float _angleZ, _backWheelTime;

    /// <summary>The widest roll, in degrees.</summary>
    public float _maxAcceleration;

    public float updateZ(int dir, float dt)
    {
        if (dir == 0)
        {
            // The share grows with the time since steering stopped and applies to what is left of
            // the roll, so the return gathers pace.
            _backWheelTime += dt;
            return _angleZ = Maths.Lerp(_angleZ, 0, _backWheelTime / BackTime);
        }
        _backWheelTime = 0;
        return _angleZ = Math.Clamp(_angleZ + MathF.Sign(dir) * RollSpeed * dt, -_maxAcceleration, _maxAcceleration);
    }
}

/// <summary>Small waves in the road, one after another, shorter and harder on rough ground.</summary>
public sealed class SuspSpeicalRoad(int seed)
{
    readonly Random chance = new(seed);
    float _shortDistance, _halfShortDistance, _goalX, _goalZ;

    public void onSpeicalRoad(out float x, out float z, bool shake, float speed, float dt)
    {
        (x, z) = (0, 0);
        // A wave runs to its end before the next is drawn, so a change of shake waits until then.
        if (_shortDistance <= 0)
        {
            Choose(shake);
            return;
        }
        // Rises from 0 to 1 at the middle and falls again: in a wave of 4 m, both 3 m and 1 m left
        // give 0.5.
        float share = _shortDistance > _halfShortDistance
            ? (2 * _halfShortDistance - _shortDistance) / _halfShortDistance
            : _shortDistance / _halfShortDistance;
        (x, z) = (_goalX * share, _goalZ * share);
        _shortDistance -= speed * dt;
    }

    void Choose(bool shake)
    {
        if (shake)
        {
            _shortDistance = Between(2, 5);
            _goalX = Between(0.2f, 0.5f) * Side();
            _goalZ = Between(0.2f, 0.5f) * Side();
        }
        else
        {
            _shortDistance = Between(8, 15);
            _goalX = Between(0.1f, 0.2f);
            _goalZ = Between(0.2f, 0.4f);
        }
        _halfShortDistance = _shortDistance / 2;
    }

    float Between(float low, float high) => low + (high - low) * chance.NextSingle();
    float Side() => chance.NextSingle() > 0.5f ? 1 : -1;
}
