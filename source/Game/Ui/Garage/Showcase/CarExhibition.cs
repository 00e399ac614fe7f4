/*
 * Puts one car on a display prefab inside a screen and, for three of the five kinds of display,
 * keeps it turning. A change of car is first noted in wanted; build makes the model as soon as the
 * display has a place for it, either at once or from a later update. So update has to be called
 * even for displays that don't turn. After each turn the lamps are faded again, as their glow
 * depends on the angle between car and eye.
 */
namespace Overdrift.Game;

/// <summary>One car inside a screen, turning slowly where its kind of display does. The screen ticks it every frame.</summary>
public sealed class CarExhibition
{
    const int License = 1, LicenseResult = 2, Product = 3, Award = 4, Room = 5;

    readonly SceneView? display;
    readonly bool _isNeedRotation;
    readonly CarRotationMain _rotation = new();
    readonly Dictionary<Particles, float> _lightAlphaForwardMap = [], _lightAlphaBackMap = [];
    Node? _car;
    /// <summary>
    /// The car still to be made; null once build has taken it up, so that later ticks don't make it
    /// again.
    /// </summary>
    short? wanted;
    /// <summary>
    /// Kept apart from the car, so that one built after show(false) starts hidden.
    /// </summary>
    bool isHidden;

    public CarExhibition(Node mount, int type)
    {
        _isNeedRotation = type is not (Award or Room);
        string path = type switch
        {
            License => "UI/Prefab/MainScene/License/CarDisplay",
            LicenseResult => "UI/Prefab/MainScene/License/CarDisplay_2",
            Product => "UI/Prefab/Pay/CarDisplay",
            Award => "UI/Prefab/Pay/CarDisplay_1",
            Room => "UI/Prefab/RaceScene/RaceSettle/CarDisplay_RoomSettle",
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "there is no such display"),
        };
        if (PrefabPool.Instance.getObject(path) is not { } made) return;
        UIHelper.Reset(UiRect.Of(made), mount);
        display = made.Get<SceneView>();
    }

    /// <summary>The level whose car was shown last.</summary>
    public byte _licenseLevel { get; private set; }

    /// <summary>The car that a licence awards.</summary>
    public void changeCar(byte licenseLevel)
    {
        _licenseLevel = licenseLevel;
        changeCarByCarId(DaoManager.Instance._licenseDao._licenseMap[licenseLevel]._carId);
    }

    public void changeCarByProductId(PayConstant.ProductId id) => changeCarByCarId(BusinessManager.Instance._payBiz.getCarOrRoleId(id));

    public void changeCarByCarId(short carId)
    {
        _car?.Destroy();
        (_car, wanted) = (null, carId);
        build();
    }

    /// <summary>A display that was never seen has no stage yet: the car comes with it.</summary>
    void build()
    {
        if (wanted is not { } carId || display?.Model is not { } place) return;
        // Cleared before the model is made: one that comes back null is tried once, not every
        // frame.
        wanted = null;
        var parts = BusinessManager.Instance._mountBiz.getCarModInfoHeighInitGame(carId);
        _car = CarHelper.createCarForCarage(parts, DaoManager.Instance._mountDao._playerls[carId]._prefab);
        if (_car == null) return;
        _car.SetParent(place, keepWorldPose: false);
        _car.SetLayer(LayerManager.LAYER_SHOWCAR);
        _car.Active = !isHidden;
        _rotation.changeCar(_car);
        // The angle carries over from the car before. It is set ahead of the lamps, whose fading
        // reads where the car faces.
        if (_isNeedRotation) _rotation.setCarRotation();
        updateLightAlphaList();
    }

    void updateLightAlphaList()
    {
        // The empty map makes each glow's present strength count as full. That holds only for a
        // fresh model: a second call on the same car would take faded strengths as full.
        LampGlow.Collect(_car, LampGlow.Front, _lightAlphaForwardMap, []);
        LampGlow.Collect(_car, LampGlow.Back, _lightAlphaBackMap, []);
        fadeLights();
    }

    void fadeLights()
    {
        if (!_car.IsAlive() || display?.Camera is not { } eye) return;
        LampGlow.Fade(_lightAlphaForwardMap, _car.Forward, eye.Node.Forward);
        // Rear lamps shine backwards, hence the minus: an eye looking the way the car faces is 180
        // degrees off and gets (180 - 90) / 90 = 1, full glow.
        LampGlow.Fade(_lightAlphaBackMap, -_car.Forward, eye.Node.Forward);
    }

    public void update(float dt)
    {
        build();
        if (!_isNeedRotation || !_car.IsAlive()) return;
        _rotation.update();
        fadeLights();
    }

    public void show(bool shown)
    {
        isHidden = !shown;
        if (_car.IsAlive()) _car.Active = shown;
    }

    public bool isShow() => _car is { Alive: true, ActiveInTree: true };
}
