using System.Numerics;
using static Overdrift.Game.CameraRotation;

namespace Overdrift.Game;

/// <summary>Moves the hall's camera rig between the garage's views, and lets the car turn by itself or by hand.</summary>
public sealed class CameraManager
{
    const string NearMove = "Am_garageCamera";
    const float ModYaw = 300;
    /// <summary>Degrees for a swipe across the whole screen, in the far view.</summary>
    const float HandTurn = 240;

    /// <summary>Where a car begins to turn: first one front corner comes by, then the face, then the other corner.</summary>
    const float FrontYaw = 90;

    static readonly Vector3 farPivot = new(-1.465406f, 0, -2.130184f), modPivot = new(0.96f, -1.02f, -2.130184f);

    /// <summary>The far and the near pose: the camera's place at its pivot.</summary>
    public readonly Vector3 initPosition = new(4.455406f, 1.69f, 6.490185f), endPosition = new(1.075823f, 2.047838f, 4.850092f);

    readonly HallPointer hand = new();
    Node _car = null!, _carmeraRoot = null!, _cameraNode = null!;
    Camera _cameraC = null!;
    Animator? _garageCameraAM;
    CarRotationMain? _carMain;
    GarageRotation? _garageRotation;
    Vector3 _initModCameraNodePosition;
    Quaternion _initModCameraNodeRotation = Quaternion.Identity;
    float timer;
    const float speed = 1;
    float handAt;
    bool isHeld;

    /// <summary>Far view: the car turns by itself.</summary>
    public bool _isMain { get; set; }
    /// <summary>Near view: swipes turn the car.</summary>
    public bool _isGarage { get; set; }
    /// <summary>Drags walk round the car.</summary>
    public bool _isMove { get; set; }
    /// <summary>On the way from far to near.</summary>
    public bool _isPlayAm { get; private set; }
    /// <summary>Off while a panel covers the car: nothing is turned by hand.</summary>
    public bool _isRotation { get; set; } = true;
    /// <summary>There from the first near view on.</summary>
    public CameraRotation? _cameraRotation { get; private set; }

    public void setCarNode(Node car) => _car = car;
    public void setCameraRoot(Node camera) => _carmeraRoot = camera;
    public void setCameraNode(Node pivot) => _cameraNode = pivot;
    public void setCameraC(Camera camera) => _cameraC = camera;
    public void setAmCube(Node cube) => _garageCameraAM = cube.Get<Animator>();

    public void createMainRotation()
    {
        _carMain ??= new(_car);
        _isMain = true;
    }

    public void setMainRotation(bool isMain) => _isMain = isMain;

    /// <summary>One physics step.</summary>
    public void update()
    {
        if (_isMain) turnMain();
        if (_isRotation && _isGarage) _garageRotation?.update();
        if (_isPlayAm)
        {
            if (_garageCameraAM is { State: NearMove, Progress: > 1 }) return;
            playAmFarToNear();
        }
        if (_isRotation && _isMove) _cameraRotation?.rotation(Clock.StepTime);
    }

    public void fixedUpdate() { }

    /// <summary>By itself, unless the player holds the car.</summary>
    void turnMain()
    {
        hand.Step();
        if (hand.Began) (isHeld, handAt) = (_isRotation && !HallPointer.IsOnWidget && HallPointer.IsOnCar(_cameraC), hand.Position.X);
        if (!hand.IsDown) isHeld = false;
        if (!isHeld)
        {
            _carMain?.update();
            return;
        }
        _carMain?.turn((hand.Position.X - handAt) * HandTurn / Screen.Width);
        handAt = hand.Position.X;
    }

    /// <summary>In the far view a car that has just come shows its face first.</summary>
    public void showFront()
    {
        if (_isMain) _carMain?.face(FrontYaw);
    }

    /// <summary>One that was there all the time swings round to it.</summary>
    public void swingToFront()
    {
        if (_isMain) _carMain?.swingTo(FrontYaw);
    }

    // ---- Far and near

    public void cameraFromFarToNear()
    {
        (_isPlayAm, _isMain, _isGarage, _isMove) = (true, false, false, false);
        // Who went racing from the workshop left its limits behind.
        setUsualLimits();
    }

    void playAmFarToNear()
    {
        timer += Clock.StepTime * speed;
        _carmeraRoot.LocalPosition = Maths.Lerp(initPosition, endPosition, timer);
        creatGarageRotation();
        createCameraRotation();
        if (timer < 1) return;
        _garageRotation!.setCarRotation();
        (_isPlayAm, _isMain, _isMove, _isGarage, timer) = (false, false, true, true, 0);
    }

    void creatGarageRotation()
    {
        if (_garageRotation != null) return;
        _garageRotation = new(_car);
        _garageRotation.setCamera(_cameraC);
    }

    void createCameraRotation()
    {
        if (_cameraRotation == null)
        {
            _cameraRotation = new();
            _cameraRotation.setCameraNode(_cameraNode);
            _cameraRotation.setCamera(_cameraC);
        }
        _isMove = true;
    }

    public void cameraFromNearToFar()
    {
        (_isMain, _isGarage, _isMove) = (true, false, false);
        _carmeraRoot.LocalPosition = initPosition;
        stand(farPivot, default);
        _carmeraRoot.LocalAngles = new(12.3999f, 217.60004f, 0);
    }

    void stand(Vector3 pivot, Vector3 angles) => (_cameraNode.Position, _cameraNode.Angles) = (pivot, angles);

    // ---- Workshop

    public void modViewIn()
    {
        faceCar(ModYaw);
        _garageRotation?.forgetFinger();
        (_initModCameraNodeRotation, _initModCameraNodePosition) = (_cameraNode.Rotation, _cameraNode.Position);
        _carmeraRoot.LocalPosition = endPosition;
        stand(modPivot, default);
        setModLimits();
    }

    public void modViewOut()
    {
        _garageRotation?.forgetFinger();
        _carmeraRoot.LocalPosition = endPosition;
        (_cameraNode.Position, _cameraNode.Rotation) = (_initModCameraNodePosition, _initModCameraNodeRotation);
        setUsualLimits();
    }

    public void skinModelIn() => showPart(ModYaw, modPivot, default);
    public void wheelModelIn() => showPart(ModYaw, new(-1.25f, -0.73f, -4.41f), new(5, 30, 0));
    public void airportModelIn() => showPart(3.58f, modPivot, new(312, 340, 0));
    public void airModelModelIn() => showPart(3.5f, farPivot with { Y = modPivot.Y }, default);
    public void empennageModelIn() => showPart(210, new(0.1f, -0.73f, -4.41f), new(357, 30, 0));
    public void spoilerModelIn() => showPart(352.46f, modPivot, new(327, 350, 0));

    void showPart(float yaw, Vector3 pivot, Vector3 angles)
    {
        faceCar(yaw);
        stand(pivot, angles);
    }

    void faceCar(float yaw) => _garageRotation?.turnTo(yaw);
}
