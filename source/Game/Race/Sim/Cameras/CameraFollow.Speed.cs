using System.Numerics;

namespace Overdrift.Game;

/// <summary>The feeling of speed: field of view and shakes.</summary>
public sealed partial class CameraFollow
{
    const float StepsASecond = 50;
    const int m_list_lengt = 10;
    const float _car_max_speed = 200;

    readonly Vector3[] m_speed_list = new Vector3[m_list_lengt];
    int moves;
    Vector3 m_car_last_position;
    float m_average_speed;
    /// <summary>Metres a second squared.</summary>
    float acceleration;

    /// <summary>The target's speed over its last few steps.</summary>
    void updataState()
    {
        m_speed_list[moves++ % m_list_lengt] = _target!.Position - m_car_last_position;
        int kept = Math.Min(moves, m_list_lengt);
        var way = Vector3.Zero;
        for (int i = 0; i < kept; i++) way += m_speed_list[i];
        float before = m_average_speed;
        m_average_speed = way.Length() / kept * StepsASecond * Maths.KilometresPerHour;
        acceleration = (m_average_speed - before) * StepsASecond / Maths.KilometresPerHour;
        m_car_last_position = _target.Position;
    }

    // ---- Field of view ------------------------------------------------------------------------------------------------

    const float m_min_fov = 45, m_max_normal_fov = 60, m_max_fov = 80;
    const float m_acc_nos = 0.2f, m_return_acc_cd = 1.5f;

    int cameraLvl;
    bool m_ischange_fov, m_isacc;
    float m_timer, m_cd, m_acc_cd, m_target_fov, m_start_fov;

    public void setCameraFov(float fov)
    {
        if (_scene_camera != null) _scene_camera.FieldOfView = fov;
        if (_sky_camera != null) _sky_camera.FieldOfView = fov;
    }

    void changeFov(float dt)
    {
        if (m_ischange_fov)
        {
            m_cd = m_timer = m_isacc ? m_acc_cd : m_return_acc_cd;
            m_start_fov = _scene_camera?.FieldOfView ?? m_min_fov;
            m_ischange_fov = false;
        }
        float boosted = m_target_fov;
        if (m_timer > 0)
        {
            m_timer -= dt;
            boosted = Maths.Lerp(m_start_fov, m_target_fov, 1 - m_timer / m_cd);
        }
        float bySpeed = m_min_fov + (m_max_normal_fov - m_min_fov) * Maths.Clamp01(m_average_speed / _car_max_speed);
        setCameraFov(MathF.Max(MathF.Max(m_min_fov, boosted), bySpeed));
    }

    /// <summary>Boosts may overlap: the view stays open until the last one has ended.</summary>
    public bool setFOV(int id, object? payload)
    {
        m_ischange_fov = true;
        if (payload is true)
        {
            if (cameraLvl++ == 0) (m_acc_cd, m_target_fov, m_isacc) = (m_acc_nos, m_max_fov, true);
        }
        else if (--cameraLvl <= 0) (m_target_fov, m_isacc, cameraLvl) = (m_min_fov, false, 0);
        return false;
    }

    // ---- Place --------------------------------------------------------------------------------------------------------

    /// <summary>Metres: near the road it rushes past faster, and a wide lens needs to be nearer, so that the car keeps its size.</summary>
    const float SinksAtSpeed = 0.3f, NearsAtSpeed = 1.9f, NearsInBoost = 0.9f;
    /// <summary>Metres for each metre a second squared, and the most: a car that shoots away leaves its camera a little behind.</summary>
    const float LeftBehind = 0.08f, FurthestBehind = 0.6f;
    /// <summary>Degrees of lean for each degree that the way bends within the kept steps, the most, and how fast the view leans, each second.</summary>
    const float LeanShare = 0.2f, MostLean = 2.6f, Leans = 4;

    float lean;

    /// <summary>Where speed lets the camera settle behind the car.</summary>
    Vector3 Rest
    {
        get
        {
            float lens = _scene_camera?.FieldOfView ?? m_min_fov;
            float open = Maths.Clamp01((lens - m_min_fov) / (m_max_normal_fov - m_min_fov)), boost = Maths.Clamp01((lens - m_max_normal_fov) / (m_max_fov - m_max_normal_fov));
            float behind = Math.Clamp(acceleration * LeftBehind, 0, FurthestBehind);
            return _camera_prefab_pos + new Vector3(0, -SinksAtSpeed * Maths.Clamp01(m_average_speed / _car_max_speed), NearsAtSpeed * open + NearsInBoost * boost - behind);
        }
    }

    /// <summary>Into the bend, as a rider does.</summary>
    float Lean(float dt)
    {
        Vector3 now = m_speed_list[(moves - 1) % m_list_lengt], before = m_speed_list[moves % m_list_lengt];
        float bend = now.LengthSquared() < 1e-4f || before.LengthSquared() < 1e-4f ? 0
            : Vector3.Dot(Vector3.Cross(Vector3.Normalize(before), Vector3.Normalize(now)), _target!.Up) * Maths.Degrees;
        return lean += (Math.Clamp(-bend * LeanShare, -MostLean, MostLean) - lean) * Leans * dt;
    }

    // ---- Shakes -------------------------------------------------------------------------------------------------------

    /// <summary>How fast and how far the view trembles about each axis, and for how long after an impact.</summary>
    readonly record struct Shake(Vector3 Speed, Vector3 Size, float Time = 0);

    const float RestPitch = 2.5f;
    const double ShakeSpeed = 0.02;
    static readonly Shake driving = new(new(600, 500, 400), new(0.3f, 0.4f, 0.2f));
    static readonly Shake landing = new(new(3000, 500, 500), new(4, 1.5f, 1.5f), 0.4f);
    static readonly Shake crash = new(new(1000, 2000, 1000), new(1, 2, 1), 0.4f);

    /// <summary>Nitro, as it comes through the seat.</summary>
    static readonly Shake thrust = new(new(2300, 2900, 3500), new(0.55f, 0.3f, 0.6f));

    /// <summary>While wheels run over kerbs, grass or sand.</summary>
    static readonly Shake ground = new(new(2600, 3300, 2900), new(0.32f, 0.18f, 0.36f));

    Shake _type = crash;
    GroundShow? _wheels;
    float _shakeTimer;

    void sportShake(float dt) => _camera.LocalRotation = Maths.FromAngles(new Vector3(RestPitch, 0, Lean(dt)) + Shaken());

    Vector3 Shaken()
    {
        float size = Maths.Clamp01(m_average_speed / _car_max_speed);
        var angles = Tremble(driving) * size;
        if (_wheels is { Roughness: > 0 and var rough }) angles += Tremble(ground) * rough;
        if (_isFirst && cameraLvl > 0) angles += Tremble(thrust);
        if (_shakeTimer > 0)
        {
            _shakeTimer -= Clock.StepTime;
            angles += Tremble(_type) * (_shakeTimer / _type.Time * size);
        }
        return angles;
    }

    static Vector3 Tremble(Shake shake) => new Vector3(Wave(shake.Speed.X), Wave(shake.Speed.Y), Wave(shake.Speed.Z)) * shake.Size;
    static float Wave(float speed) => (float)Math.Sin(Clock.Now * speed * ShakeSpeed % Math.Tau);

    public bool hitEvent(int id, object? payload)
    {
        const int hit = 0, landed = 2;
        if (_followTime > 0 || payload is not (hit or landed)) return false;
        _type = payload is landed ? landing : crash;
        if (_shakeTimer <= 0) _shakeTimer = _type.Time;
        return false;
    }

    static readonly object landedKind = 2;

    public bool flyEvent(int id, object? payload)
    {
        if (_followTime > 0) return false;
        setFOV(id, payload);
        if (payload is false) hitEvent(id, landedKind);
        return false;
    }
}
