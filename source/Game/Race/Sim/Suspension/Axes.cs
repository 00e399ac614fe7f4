using System.Numerics;

namespace Overdrift.Game;

/// <summary>Nods: nose down after a hit, nose up when the nitro pushes.</summary>
public sealed class SuspensionX(Node body, float maxSpeed)
{
    const float HitTime = 1, HitRise = 0.1f, RearHit = -0.4f;
    const float BoostTime = 2, BoostRise = 0.3f, BoostAngle = -0.3f;

    float _angleX, _curAnglex, _collisionPower, _collisionTime = HitTime, _accTime = BoostTime;
    bool _isCollisionState, _isAccState, _isCollisionFront = true;

    public float _maxAngleX;

    public void Hit(Contact c)
    {
        (_isCollisionState, _isAccState) = (true, false);
        _isCollisionFront = Vector3.Dot(c.Point - body.Position, body.Forward) > 0;
        if (_isCollisionFront) _curAnglex = _angleX;
    }

    public void Boost() => (_isCollisionState, _isAccState, _curAnglex) = (false, true, _angleX);

    public float updateX(float speed, float dt)
    {
        if (_isCollisionState)
        {
            if (_collisionPower == 0) _collisionPower = speed / maxSpeed * (_isCollisionFront ? 1 : RearHit);
            if (!Swing(ref _collisionTime, HitTime, HitRise, _maxAngleX * _collisionPower, dt)) (_isCollisionState, _collisionPower) = (false, 0);
        }
        else if (_isAccState) _isAccState = Swing(ref _accTime, BoostTime, BoostRise, _maxAngleX * BoostAngle, dt);
        return _angleX;
    }

    /// <summary>Up to the peak within its rise, then back to level. False when it is over.</summary>
    bool Swing(ref float timer, float time, float rise, float peak, float dt)
    {
        timer -= dt;
        float fall = time - rise;
        _angleX = timer >= fall
            ? Maths.Lerp(_curAnglex, peak, (time - timer) / rise)
            : Maths.Lerp(peak, 0, (fall - timer) / fall);
        if (timer > 0) return true;
        timer = time;
        return false;
    }
}

/// <summary>Swings the tail out in a drift and brings it back.</summary>
public sealed class SuspensionY(Node body)
{
    const float SwingSpeed = 80;

    float _curDriftBackWheelTime, _curExitDriftTime, _angle1, _angle2;
    readonly float _maxAngle = 30;

    public float updateY(int dir, float speed, bool isDrift, float exitDriftTime, float driftBackWheelTime, float dt)
    {
        float yaw = body.LocalAngles.Y;
        if (yaw > 180) yaw -= 360;
        if (isDrift && dir != 0)
        {
            (_curDriftBackWheelTime, _curExitDriftTime, _angle1, _angle2) = (0, 0, yaw, yaw);
            float slower = dir * yaw > 0 ? MathF.Sqrt(MathF.Max(1 - MathF.Abs(yaw) / _maxAngle, 0)) : 1;
            return Math.Clamp(yaw + dir * dt * SwingSpeed * slower, -_maxAngle, _maxAngle);
        }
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
        if (_shortDistance <= 0)
        {
            Choose(shake);
            return;
        }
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
