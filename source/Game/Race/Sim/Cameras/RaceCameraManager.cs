namespace Overdrift.Game;

public enum CameraState { Start, StartRoam, Racing, Finish }

/// <summary>Owns the race's camera rig and the one behaviour that moves it.</summary>
public sealed class RaceCameraManager
{
    /// <summary>Metres: any nearer, one sees the glowing boards come up on the road.</summary>
    const float BoardsSeenFrom = 300;

    Node? _car, _cam_tour, _camera_root, _camera;
    WPTrack? _track;
    public CameraBase? _camera_base { get; private set; }
    /// <summary>Whose camera row and race type the follow camera goes by.</summary>
    public RaceData? _race;

    public void init(Node? tourMark)
    {
        _cam_tour = tourMark;
        _camera_root = Scenes.FindDeep("MainCamera");
        _camera = _camera_root?.Need("Camera");
        if (_camera_root == null || _car == null) return;
        _camera_root.GetOrAdd<StepBlend>();
        _camera?.GetOrAdd<StepBlend>();
        _camera?.GetOrAdd<LayerCulling>().board = BoardsSeenFrom;
        (_camera_root.Position, _camera_root.Rotation) = (_car.Position, _car.Rotation);
    }

    /// <summary>Whom to look at, and whose road to follow, from the next change of state on.</summary>
    public void setTarget(Node? target) => _car = target;
    public void setWPTracker(WPTrack? track) => _track = track;

    public void setCameraStateForRace(bool startsAtOnce)
    {
        changeState(startsAtOnce ? CameraState.Racing : CameraState.Start);
        (_camera_base as CameraFollow)?.Settle();
    }

    public void changeState(CameraState state)
    {
        _camera_base?.destroy();
        _camera_base = null;
        if (_camera_root == null || _camera == null) return;
        _camera_base = state switch
        {
            CameraState.Start => new CameraStart(),
            CameraState.StartRoam => new CameraRoam(this, _car),
            CameraState.Racing => new CameraFollow(_race, _track),
            CameraState.Finish => new CameraAward(),
            _ => null,
        };
        if (_camera_base == null) return;
        _camera_base.setTargetAndCamera(state is CameraState.Start or CameraState.StartRoam ? _cam_tour : _car, _camera_root, _camera);
        _camera_base.init();
    }

    public void setCarFinshCamera(Node view)
    {
        _car = view;
        changeState(CameraState.Finish);
    }

    public void fixedUpdate(float dt) => _camera_base?.fixedUpdate(dt);

    public void destroy()
    {
        _camera_base?.destroy();
        _camera_base = null;
        if (_camera_root.IsAlive()) _camera_root.Destroy();
        _camera_root = _camera = null;
    }
}
