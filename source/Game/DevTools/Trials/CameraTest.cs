/*
 * Lets the race camera be tuned while the game runs, by comparing public fields with private
 * copies in every frame. OnFrame calls UpdataCameraData, which returns at once while SameView and
 * SameMotion both hold; otherwise it refreshes all copies and posts one CameraTestData. The fields
 * fall into two groups, view and motion, each with a method that remembers it and a property that
 * compares it. OnStart remembers the view alone, which lets the motion group set off the first
 * post.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>The race camera's numbers as fields; every change is posted.</summary>
public sealed class CameraTest : Component
{
    public float _return_acc_cd = 1, _acc_unstop = 1, _acc_nos = 0.2f, _min_fov = 45, _max_normal_fov = 60, _max_fov = 80;
    public float _angle_max = 10, _lerpSpeed = 10, _maxSpeed = 0.05f, _notDriftSpeed = 2, _driftSpeed = 5;
    public int _forwardCount = 3;
    /// <summary>
    /// Vectors, shakes, flights and hits start at 0 and go out as such in the first post, unless
    /// they were set before.
    /// </summary>
    public Vector3 _camera_prefab_pos, _camera_prefab_rot;
    public float _shake_speed_x, _shake_speed_y, _shake_speed_z, _shake_size_x, _shake_size_y, _shake_size_z;
    public float _fly_time, _fly_speed_x, _fly_speed_y, _fly_speed_z, _fly_size_x, _fly_size_y, _fly_size_z;
    public float _hit_time, _hit_speed_x, _hit_speed_y, _hit_speed_z, _hit_size_x, _hit_size_y, _hit_size_z;
    /// <summary>
    /// These two travel under other names: _farTest as _far and _lerpSpeedTest as _lerpSpeed. The
    /// field _lerpSpeed above is not the one that the message carries.
    /// </summary>
    public float _farTest, _lerpSpeedTest;

    // ---- As seen last

    float _tem_return_acc_cd, _tem_acc_unstop, _tem_acc_nos, _tem_min_fov, _tem_max_normal_fov, _tem_max_fov;
    /// <summary>
    /// The 2 differs from the 5 that _driftSpeed starts with, and this difference brings about the
    /// first post. Were _driftSpeed set to 2 and all shake, flight and hit numbers left at 0, the
    /// first frame would post nothing.
    /// </summary>
    float _tem_lerpSpeed = 10, _tem_maxSpeed = 0.05f, _tem_notDriftSpeed = 4, _tem_driftSpeed = 2;
    int _tem__forwardCount = 3;
    Vector3 _tem_camera_prefab_pos, _tem_camera_prefab_rot;
    float _tem_shake_speed_x, _tem_shake_speed_y, _tem_shake_speed_z, _tem_shake_size_x, _tem_shake_size_y, _tem_shake_size_z;
    float _tem_fly_time, _tem_fly_speed_x, _tem_fly_speed_y, _tem_fly_speed_z, _tem_fly_size_x, _tem_fly_size_y, _tem_fly_size_z;
    float _tem_hit_time, _tem_hit_speed_x, _tem_hit_speed_y, _tem_hit_speed_z, _tem_hit_size_x, _tem_hit_size_y, _tem_hit_size_z;
    /// <summary>
    /// Copies of _angle_max, _lerpSpeedTest and _farTest, in this order.
    /// </summary>
    float _tem_angle_max, _tem_maxLerp, _tem_far;

    /// <summary>Drift speed and shakes are left out: the first frame then posts everything once.</summary>
    public override void OnStart() => RememberView();

    public override void OnFrame() => UpdataCameraData();

    /// <summary>
    /// Has to copy just what SameView compares. A field compared but not copied here would stay
    /// different after its first change, and a message would go out in every frame.
    /// </summary>
    void RememberView()
    {
        (_tem_return_acc_cd, _tem_acc_unstop, _tem_acc_nos, _tem_min_fov, _tem_max_normal_fov, _tem_max_fov) = (_return_acc_cd, _acc_unstop, _acc_nos, _min_fov, _max_normal_fov, _max_fov);
        (_tem_angle_max, _tem_lerpSpeed, _tem_maxSpeed, _tem_notDriftSpeed, _tem__forwardCount) = (_angle_max, _lerpSpeed, _maxSpeed, _notDriftSpeed, _forwardCount);
        (_tem_camera_prefab_pos, _tem_camera_prefab_rot, _tem_far, _tem_maxLerp) = (_camera_prefab_pos, _camera_prefab_rot, _farTest, _lerpSpeedTest);
    }

    /// <summary>
    /// The counterpart of SameMotion, under the same rule. It runs only when something is posted,
    /// not at the start.
    /// </summary>
    void RememberMotion()
    {
        _tem_driftSpeed = _driftSpeed;
        (_tem_shake_speed_x, _tem_shake_speed_y, _tem_shake_speed_z) = (_shake_speed_x, _shake_speed_y, _shake_speed_z);
        (_tem_shake_size_x, _tem_shake_size_y, _tem_shake_size_z) = (_shake_size_x, _shake_size_y, _shake_size_z);
        (_tem_fly_time, _tem_fly_speed_x, _tem_fly_speed_y, _tem_fly_speed_z) = (_fly_time, _fly_speed_x, _fly_speed_y, _fly_speed_z);
        (_tem_fly_size_x, _tem_fly_size_y, _tem_fly_size_z) = (_fly_size_x, _fly_size_y, _fly_size_z);
        (_tem_hit_time, _tem_hit_speed_x, _tem_hit_speed_y, _tem_hit_speed_z) = (_hit_time, _hit_speed_x, _hit_speed_y, _hit_speed_z);
        (_tem_hit_size_x, _tem_hit_size_y, _tem_hit_size_z) = (_hit_size_x, _hit_size_y, _hit_size_z);
    }

    /// <summary>
    /// Tuples are compared element by element and exactly, with no tolerance, so the smallest step
    /// of a slider counts as a change. A NaN equals nothing, not even itself, and would therefore
    /// post in every frame.
    /// </summary>
    bool SameView =>
        (_tem_return_acc_cd, _tem_acc_unstop, _tem_acc_nos, _tem_min_fov, _tem_max_normal_fov, _tem_max_fov) == (_return_acc_cd, _acc_unstop, _acc_nos, _min_fov, _max_normal_fov, _max_fov)
        && (_tem_angle_max, _tem_lerpSpeed, _tem_maxSpeed, _tem_notDriftSpeed, _tem__forwardCount) == (_angle_max, _lerpSpeed, _maxSpeed, _notDriftSpeed, _forwardCount)
        && (_tem_camera_prefab_pos, _tem_camera_prefab_rot, _tem_far, _tem_maxLerp) == (_camera_prefab_pos, _camera_prefab_rot, _farTest, _lerpSpeedTest);

    /// <summary>
    /// A new motion field needs its place here, in RememberMotion and in the message below; left
    /// out here, its edits would wait until some other field changes.
    /// </summary>
    bool SameMotion =>
        _tem_driftSpeed == _driftSpeed
        && (_tem_shake_speed_x, _tem_shake_speed_y, _tem_shake_speed_z) == (_shake_speed_x, _shake_speed_y, _shake_speed_z)
        && (_tem_shake_size_x, _tem_shake_size_y, _tem_shake_size_z) == (_shake_size_x, _shake_size_y, _shake_size_z)
        && (_tem_fly_time, _tem_fly_speed_x, _tem_fly_speed_y, _tem_fly_speed_z) == (_fly_time, _fly_speed_x, _fly_speed_y, _fly_speed_z)
        && (_tem_fly_size_x, _tem_fly_size_y, _tem_fly_size_z) == (_fly_size_x, _fly_size_y, _fly_size_z)
        && (_tem_hit_time, _tem_hit_speed_x, _tem_hit_speed_y, _tem_hit_speed_z) == (_hit_time, _hit_speed_x, _hit_speed_y, _hit_speed_z)
        && (_tem_hit_size_x, _tem_hit_size_y, _tem_hit_size_z) == (_hit_size_x, _hit_size_y, _hit_size_z);

    void UpdataCameraData()
    {
        if (SameView && SameMotion) return;
        // Both groups are remembered before the message is sent, so a field that a listener alters
        // in response still differs from its copy and is noticed in the next frame.
        RememberView();
        RememberMotion();
        // Each post makes a new object filled with copies of the values, so later edits of the
        // fields do not reach into a message that a listener has kept.
        NotificationCenter.getInstance().postMessage(Event.TEST_CAMERA_CHANGE, new CameraTestData
        {
            _return_acc_cd = _return_acc_cd, _acc_unstop = _acc_unstop, _acc_nos = _acc_nos, _min_fov = _min_fov, _max_normal_fov = _max_normal_fov, _max_fov = _max_fov,
            _driftSpeed = _driftSpeed, _notDriftSpeed = _notDriftSpeed, _forwardCount = _forwardCount,
            _camera_prefab_pos = _camera_prefab_pos, _camera_prefab_rot = _camera_prefab_rot,
            _shake_speed_x = _shake_speed_x, _shake_speed_y = _shake_speed_y, _shake_speed_z = _shake_speed_z,
            _shake_size_x = _shake_size_x, _shake_size_y = _shake_size_y, _shake_size_z = _shake_size_z,
            _fly_time = _fly_time, _fly_speed_x = _fly_speed_x, _fly_speed_y = _fly_speed_y, _fly_speed_z = _fly_speed_z,
            _fly_size_x = _fly_size_x, _fly_size_y = _fly_size_y, _fly_size_z = _fly_size_z,
            _hit_time = _hit_time, _hit_speed_x = _hit_speed_x, _hit_speed_y = _hit_speed_y, _hit_speed_z = _hit_speed_z,
            _hit_size_x = _hit_size_x, _hit_size_y = _hit_size_y, _hit_size_z = _hit_size_z,
            _far = _farTest, _lerpSpeed = _lerpSpeedTest,
        });
    }
}
