namespace Overdrift.Game;

/// <summary>One car inside a screen, turning slowly where its kind of display does. The screen ticks it every frame.</summary>
public sealed class CarExhibition
{
    /// <summary>Degrees a frame.</summary>
    const float Turn = 0.75f;
    const int License = 1, LicenseResult = 2, Award = 4;

    readonly SceneView? display;
    readonly bool _isNeedRotation;
    Node? _car;
    short? wanted;
    float angle;

    public CarExhibition(Node mount, int type)
    {
        _isNeedRotation = type != Award;
        string? path = type switch
        {
            License => "UI/Prefab/MainScene/License/CarDisplay",
            LicenseResult => "UI/Prefab/MainScene/License/CarDisplay_2",
            Award => "UI/Prefab/Pay/CarDisplay_1",
            _ => null,
        };
        if (path == null || PrefabPool.Instance.getObject(path) is not { } made) return;
        UIHelper.Reset(UiRect.Of(made), mount);
        display = made.Get<SceneView>();
    }

    /// <summary>The car that a licence awards.</summary>
    public void changeCar(byte licenseLevel) => changeCarByCarId(DaoManager.Instance._licenseDao._licenseMap[licenseLevel]._carId);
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
        wanted = null;
        var parts = BusinessManager.Instance._mountBiz.getCarModInfoHeighInitGame(carId);
        _car = CarHelper.createCarForCarage(parts, DaoManager.Instance._mountDao._playerls[carId]._prefab);
        _car?.SetParent(place, keepWorldPose: false);
        _car?.SetLayer(LayerManager.LAYER_SHOWCAR);
    }

    public void update(float dt)
    {
        build();
        if (_isNeedRotation && _car.IsAlive()) _car.LocalAngles = new(0, -(angle += Turn), 0);
    }

    public void show(bool shown)
    {
        if (_car.IsAlive()) _car.Active = shown;
    }

    public bool isShow() => _car is { Alive: true, ActiveInTree: true };
}
