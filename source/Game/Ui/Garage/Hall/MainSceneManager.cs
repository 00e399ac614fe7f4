using System.Numerics;

namespace Overdrift.Game;

/// <summary>The garage's hall, behind all lobby screens: its set and lights, the car that stands there, and the camera that looks at it.</summary>
public sealed class MainSceneManager : LoopBaseObject
{
    /// <summary>What fingers feel of a car.</summary>
    static readonly Vector3 bodyCentre = new(0, 0.6f, 0), bodySize = new(2.1f, 1.3f, 4.6f);

    readonly Dictionary<Particles, float> _lightAlphaForwardMap, _lightAlphaBackMap, _initAlphaMap;
    Node _reflectPlane = null!, _effectTrans = null!, rig = null!;
    HallEye eye = null!;

    public MainSceneManager() => (_lightAlphaForwardMap, _lightAlphaBackMap, _initAlphaMap) = ([], [], []);

    /// <summary>The set.</summary>
    public Node _mainScene { get; private set; } = null!;
    /// <summary>The car that stands here; the garage screen puts others in its place.</summary>
    public Node? _car { get; set; }
    /// <summary>What the car stands on; it is turned.</summary>
    public Node _carNode { get; private set; } = null!;
    public Node _cameraRoot { get; private set; } = null!;
    public Camera _camera { get; private set; } = null!;
    public CameraManager? _cameraManager { get; private set; }
    /// <summary>A copy of the car shown.</summary>
    public CarInfo? _currentCarInfo { get; set; }

    /// <summary>How the open screen wants the car seen.</summary>
    public HallView View { get => eye.View; set => eye.View = value; }

    /// <summary>The hall of the scene that is current, if it has one.</summary>
    public static MainSceneManager? Current => (LogicSceneManager.Instance._curScene as MainScene)?._mainSceneManager as MainSceneManager;

    /// <summary>A hall that stands ready, with the player's car.</summary>
    public static MainSceneManager Create()
    {
        var hall = new MainSceneManager();
        hall.setMainScene();
        hall.init();
        return hall;
    }

    // ---- Set-up

    public void setMainScene()
    {
        _mainScene = PrefabPool.Instance.getObject("GarageObj/GaragePre")!;
        _carNode = _mainScene.Need("Car")!;
        _cameraRoot = PrefabPool.Instance.getObject("GarageObj/CameraRoot")!;
        rig = _cameraRoot.Need("Node/Camera")!;
        _camera = _cameraRoot.GetBelow<Camera>()!;
        _reflectPlane = _mainScene.Need("Model_Garage/Model_Garage1")!;
        _effectTrans = _mainScene.Need("Art")!;
        eye = new(rig, _camera);
        chooseLights(QualityManager.Instance._gpuLevel);
    }

    void chooseLights(QualityLevel grade)
    {
        if (grade != QualityLevel.UNONWN)
        {
            var lights = _mainScene.Need("Light")!;
            lights.Need("High")!.Active = grade == QualityLevel.HIGH;
            lights.Need("Mid")!.Active = grade is QualityLevel.MID or QualityLevel.LOW;
            lights.Need("Low")!.Active = false;
        }
        if (grade == QualityLevel.WORST) _effectTrans.Active = _reflectPlane.Active = false;
        if (!QualityManager.Instance._isOpenReflect) _reflectPlane.Active = false;
    }

    public void init()
    {
        refreshCar();
        _cameraManager = new();
        _cameraManager.setCarNode(_carNode);
        _cameraManager.setCameraRoot(rig);
        _cameraManager.setCameraNode(_cameraRoot.Need("Node")!);
        _cameraManager.setAmCube(_cameraRoot.Need("Node/Am")!);
        _cameraManager.setCameraC(_camera);
        _cameraManager.createMainRotation();
        welcome();
    }

    /// <summary>The eye comes in, and the car shows its face.</summary>
    public void welcome()
    {
        _cameraManager?.showFront();
        eye.ComeIn();
        lookAtCar();
    }

    // ---- The car

    /// <summary>Shows the car that the player used last.</summary>
    public void refreshCar()
    {
        var last = EntityManager.Instance._mountEntity.getLastCar();
        if (!ReferenceEquals(_currentCarInfo, last)) changeMainSceneCar(last);
    }

    public void changeMainSceneCar(CarInfo car)
    {
        _car?.Destroy();
        _currentCarInfo = car.cloneSelf();
        _car = CarHelper.createCarForCarage(car._carModInfo, DaoManager.Instance._mountDao._playerls[car._carID]._prefab);
        if (_car == null) return;
        _car.SetParent(_carNode, keepWorldPose: false);
        (_car.LocalPosition, _car.LocalRotation, _car.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        updateLightAlphaList();
    }

    /// <summary>Call it for every new model: its lamps glow, and fingers feel it.</summary>
    public void updateLightAlphaList()
    {
        foreach (var gone in _initAlphaMap.Keys.Where(glow => !glow.IsAlive()).ToArray()) _initAlphaMap.Remove(gone);
        LampGlow.Collect(_car, LampGlow.Front, _lightAlphaForwardMap, _initAlphaMap);
        LampGlow.Collect(_car, LampGlow.Back, _lightAlphaBackMap, _initAlphaMap);
        if (!_car.IsAlive()) return;
        if (_car.Get<BoxCollider>() == null)
        {
            _car.Add(new BoxCollider { Centre = bodyCentre, Size = bodySize });
            eye.Measure(_car);
            eye.Greet();
        }
        _car.SetLayer(LayerManager.LAYER_CAR);
        fadeLights(_car);
    }

    void fadeLights(Node car)
    {
        LampGlow.Fade(_lightAlphaForwardMap, car.Forward, _camera.Node.Forward);
        LampGlow.Fade(_lightAlphaBackMap, -car.Forward, _camera.Node.Forward);
    }

    /// <summary>Asks for a photo of every car there is, as the player has it.</summary>
    public void carImage()
    {
        var rules = BusinessManager.Instance._mountBiz;
        foreach (short id in DaoManager.Instance._mountDao._playerls.Keys)
        {
            bool isOwned = EntityManager.Instance._mountEntity._carOwnDic.TryGetValue(id, out var parts);
            CarImagePool.Instance.getCarImage(isOwned ? rules.getCarInfo(id, parts!) : rules.getCarInfoByID(id), null, CameraType.GARAGE);
        }
    }

    // ---- Shown and hidden

    public void hideOrShowGarage(bool isShow) => _mainScene.Active = isShow;
    public void hideCamera(bool isShow) => _camera.Enabled = isShow;
    public void particleAdapter() => QualityManager.Instance.setParticleLevel(_effectTrans);

    // ---- Frame by frame

    public override void onUpdate()
    {
        base.onUpdate();
        if (Input.Wheel.Y != 0 && _cameraManager is { _isRotation: true } && _mainScene.Active && !HallPointer.IsOnWidget) eye.Scroll(Input.Wheel.Y);
    }

    public override void onFixedUpdate()
    {
        base.onFixedUpdate();
        if (_cameraManager == null) return;
        _cameraManager.fixedUpdate();
        if (!_car.IsAlive()) return;
        _cameraManager.update();
        lookAtCar();
        fadeLights(_car);
    }

    void lookAtCar()
    {
        if (!_car.IsAlive()) return;
        rig.LookAt(_car.Position);
        eye.Step(_car.Position, Clock.StepTime);
    }

    public override void recycle()
    {
        base.recycle();
        _car?.Destroy();
        _cameraRoot?.Destroy();
        _mainScene?.Destroy();
    }
}
