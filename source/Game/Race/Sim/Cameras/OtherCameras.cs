namespace Overdrift.Game;

/// <summary>Cuts between moving views of the grid, one for each number of the count-down.</summary>
public sealed class CameraStart : CameraBase
{
    readonly Node?[] _target_anis = new Node?[4];
    Node? _target_countDown;

    public override void init()
    {
        for (int i = 0; i < _target_anis.Length; i++) _target_anis[i] = _target?.Find((i + 1).ToString());
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, switchTarget);
    }

    public bool switchTarget(int id, object? payload)
    {
        if (payload is not (>= 1 and <= 3 and int number) || _target_anis[number - 1] is not { } view) return false;
        _target_countDown = view;
        view.Get<Animator>()?.Play("ani");
        return false;
    }

    public override void fixedUpdate(float dt)
    {
        if (_target_countDown.IsAlive()) (_camera.Position, _camera.Rotation) = (_target_countDown.Position, _target_countDown.Rotation);
    }

    public override void destroy() => NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, switchTarget);
}

/// <summary>Flies round the car as the tour mark's "Roam" moves, once; then the race's own camera takes over.</summary>
public sealed class CameraRoam(RaceCameraManager _m, Node? _car) : CameraBase
{
    const string Roam = "Roam";

    Node? _trans;
    Animator? _ani;

    public override void init()
    {
        _trans = _target?.Find(Roam);
        _trans?.Active = true;
        _ani = _trans?.Get<Animator>();
        _ani?.Play(Roam);
        // The player may have sat inside.
        NotificationCenter.getInstance().notify(Event.SHOW_CAR, true);
        RadialBlur.On(_camera).Strength = 1;
    }

    public override void fixedUpdate(float dt)
    {
        if (_ani is not { Done: false } || !_car.IsAlive())
        {
            _m.changeState(CameraState.Racing);
            return;
        }
        (_camera_root.Position, _camera_root.Rotation) = (_car.Position, _car.Rotation);
        (_camera.Position, _camera.Rotation) = (_trans!.Position, _trans.Rotation);
    }

    public override void destroy() => _trans?.Active = false;
}

/// <summary>Rides on the animation of the finish and sees the world without the cars that raced in it.</summary>
public sealed class CameraAward : CameraBase
{
    const float FieldOfView = 60;

    public override void init()
    {
        if (_target == null) return;
        var (scene, sky) = FindCameras();
        if (sky != null) sky.FieldOfView = FieldOfView;
        if (scene != null)
        {
            scene.FieldOfView = FieldOfView;
            scene.LayerMask = ~(LayerManager.MASK_CAR | LayerManager.MASK_NO_PHYSICS | LayerManager.MASK_ITEM);
        }
        (_camera.Position, _camera.Rotation) = (_target.Position, _target.Rotation);
        _camera.SetParent(_target);
        _camera.Get<StepBlend>()?.Jump();
        _camera.GetOrAdd<LongLens>();
    }

    /// <summary>The camera sits on its target and moves with it.</summary>
    public override void fixedUpdate(float dt) { }

    /// <summary>Closes in on the car: from afar nothing bulges, and the whole banner fits behind it.</summary>
    sealed class LongLens : Component
    {
        const float Longest = 36;
        /// <summary>Width by height of a picture across which the banner just fits; a narrower one needs a wider lens.</summary>
        const float Fits = 1.6f;
        /// <summary>How fast, each second.</summary>
        const float ClosesIn = 6;

        public override void OnFrame()
        {
            float longest = 2 * Maths.Degrees * MathF.Atan(MathF.Tan(Longest / 2 / Maths.Degrees) * MathF.Max(1, Fits / Screen.Aspect));
            if (Node.Get<Camera>() is { } camera) camera.FieldOfView = Maths.Lerp(camera.FieldOfView, longest, ClosesIn * Clock.UnscaledDelta);
        }
    }
}
