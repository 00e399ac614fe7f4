using System.Numerics;

namespace Overdrift.Game;

/// <summary>How a race camera follows, shakes, flies and takes hits, as it is posted.</summary>
public sealed class CameraTestData
{
    public float _return_acc_cd, _acc_unstop, _acc_nos, _min_fov, _max_normal_fov, _max_fov, _driftSpeed, _notDriftSpeed;
    public int _forwardCount;
    public Vector3 _camera_prefab_pos, _camera_prefab_rot;
    public float _shake_speed_x, _shake_speed_y, _shake_speed_z, _shake_size_x, _shake_size_y, _shake_size_z;
    public float _fly_time, _fly_speed_x, _fly_speed_y, _fly_speed_z, _fly_size_x, _fly_size_y, _fly_size_z;
    public float _hit_time, _hit_speed_x, _hit_speed_y, _hit_speed_z, _hit_size_x, _hit_size_y, _hit_size_z;
    public float _far, _lerpSpeed;
}
