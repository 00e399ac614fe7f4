using System.Numerics;

namespace Overdrift.Game;

/// <summary>Shell, four wheels, fitted parts and the points that effects hang on.</summary>
public static partial class CarHelper
{
    const string _shell = "/shell/", _wheel = "/wheel/", _airport = "/airport/", _spoiler = "/spoiler/",
        _empennage = "/empennage/", _shovel = "/shovel/";
    const float MarkHeight = 0.03f;
    /// <summary>In the garage one looks closely, on any machine.</summary>
    const float GarageDetail = 10;
    /// <summary>In a mirror even what is close looks as from afar.</summary>
    const float MirrorDetail = 0.001f;
    /// <summary>What some cars wear until the player fits another part in its place.</summary>
    const string FactoryPart = "factory";

    /// <summary>Folder of the car being built.</summary>
    public static string _prefabPath = "MZD";

    public static Node? createCarForRace(CarModInfo info, string folder) => createCarForRace(info, folder, false);

    public static Node? createCarForRace(CarModInfo info, string folder, bool isPlayerCar)
    {
        _prefabPath = folder;
        if (createCarBase(info.cloneSelf(), true, isPlayerCar) is not { } car) return null;
        if (!isPlayerCar) car.Add<RivalDetail>();
        return MakeSolid(car);
    }

    /// <summary>For garage and photos: the finest parts there are.</summary>
    public static Node? createCarForCarage(CarModInfo info, string folder)
    {
        var copy = info.cloneSelf();
        if (QualityManager.Instance._gpuLevel != QualityLevel.WORST)
        {
            if (!string.IsNullOrEmpty(info._carShellH)) copy._carShell = info._carShellH;
            if (!string.IsNullOrEmpty(info._carWheelH)) copy._carWheel = info._carWheelH;
        }
        _prefabPath = folder;
        var car = createCarBase(copy, false, false);
        if (car == null) return null;
        SeatedDriver.Leave(car);
        foreach (var view in car.GetAll<MeshView>()) view.Detail = GarageDetail;
        return car;
    }

    public static Node? createGhostCar(CarModInfo info, string folder)
    {
        _prefabPath = folder;
        if (CreateShell(info._carShell) is not { } car) return null;
        AddWheels(car, info._carWheel);
        setCarMod(info, car);
        addEffect(car, info, true);
        return MakeSolid(car);
    }

    /// <summary>A plain copy of the car that was built last, for mirrors alone.</summary>
    public static Node? createCarBaseMirror(CarModInfo info)
    {
        if (CreateShell(info._carShell) is not { } car) return null;
        car.Name = $"(mirror){car.Name}";
        AddWheels(car, info._carWheel);
        SeatedDriver.Leave(car);
        car.Find($"{NAME_STATIC_PART}/{NAME_BODY_PART}/Shadow")?.Active = false;
        foreach (var view in car.GetAll<MeshView>()) view.Detail = MirrorDetail;
        car.SetLayer(Layers.Number(LayerManager.NAME_CAR_MIRROR));
        return car;
    }

    /// <summary>
    /// Gives a race car the box that others bump into. It is wider than the ball that slides along walls: only then is a wall felt.
    /// </summary>
    static Node MakeSolid(Node car)
    {
        car.SetLayer(LayerManager.LAYER_CAR);
        if (car.Find($"{NAME_STATIC_PART}/{NAME_BODY_BODY}") is { } body && body.Get<BoxCollider>() == null)
            body.Add(new BoxCollider { Centre = new(0, 0.6f, 0), Size = new(2.05f, 1.2f, 4.3f) });
        if (car.Find(ANIMA_TRANS) is { } hull && Assets.Load<ClipSet>("Animation/CarHits") is { } hits) hull.GetOrAdd<Animator>().Clips = hits;
        foreach (string moved in (ReadOnlySpan<string>)["", NAME_STATIC_PART, $"{NAME_STATIC_PART}/{NAME_BODY_BODY}", $"{NAME_STATIC_PART}/{NAME_BODY_BODY}/model", $"{NAME_STATIC_PART}/{NAME_BODY_BASE}"])
            (moved.Length == 0 ? car : car.Find(moved))?.GetOrAdd<StepBlend>();
        return car;
    }

    static Node? createCarBase(CarModInfo info, bool isGame, bool isPlayerCar)
    {
        string? shell = info._carShell;
        if (isGame && isPlayerCar && QualityManager.s_isRaceUseHMCar) shell = info._carShellH?.Replace("(H)", "_IOS(H)");
        if (CreateShell(shell) is not { } car) return null;
        AddWheels(car, info._carWheel);
        bool plain = isGame || QualityManager.Instance._gpuLevel == QualityLevel.WORST;
        if (plain) setCarMod(info, car);
        else setCarModH(info, car);
        if (isGame || !plain) addEffect(car, info, isGame);
        return car;
    }

    static Node? CreateShell(string? shell)
    {
        if (string.IsNullOrEmpty(shell))
        {
            D.e("carShell is null");
            return null;
        }
        if (PrefabPool.Instance.getObject("Car/" + _prefabPath + _shell + shell) is not { } car) return null;
        if (car.Children is [var first, ..]) first.Name = NAME_STATIC_PART;
        car.Name = $"car_{shell}{car.Id}";
        return car;
    }

    static void AddWheels(Node car, string? wheel)
    {
        if (string.IsNullOrEmpty(wheel)) return;
        string model = "Car/" + _prefabPath + _wheel + wheel;
        var slots = car.Need($"{NAME_STATIC_PART}/{NAME_BODY_PART}")?.Children;
        for (int i = 0; i < 4 && i < slots?.Count; i++) Fit(model, slots[i])?.Name = "wheel";
        // Wheels are made for the left side; the shell turns only the rear one.
        car.Find($"{NAME_STATIC_PART}/{NAME_BODY_BODY}/{WHEEL_ROT_FR}")?.LocalAngles = new(0, 0, 180);
        // The models without one leave its place at the car's origin.
        if (car.Find($"{NAME_STATIC_PART}/{WHEEL_SPAREWHEEL}") is { } spare && spare.LocalPosition != default) Fit(model, spare)?.Name = "wheel";
    }

    static Node? Fit(string model, Node slot)
    {
        if (PrefabPool.Instance.getObject(model) is not { } part) return null;
        part.SetParent(slot, keepWorldPose: false);
        (part.LocalPosition, part.LocalRotation, part.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        part.SetLayer(slot.Layer);
        return part;
    }

    // ---- Fitted parts ---------------------------------------------------------------------------------------------

    public static void setCarMod(CarModInfo info, Node car)
    {
        FitPart(car, SPOILER, _spoiler, info._carSpoiler);
        FitPart(car, EMPENNAGE, _empennage, info._carEmpennage);
        FitPart(car, AIRPORT, _airport, info._carAirport);
        FitPart(car, AIRMODEL, _shovel, info._carAirModel);
    }

    public static void setCarModH(CarModInfo info, Node car)
    {
        FitPart(car, SPOILER, _spoiler, info._carSpoilerH);
        FitPart(car, EMPENNAGE, _empennage, info._carEmpennageH);
        FitPart(car, AIRPORT, _airport, info._carAirportH);
        FitPart(car, AIRMODEL, _shovel, info._carAirModelH);
    }

    static void FitPart(Node car, string slot, string folder, string? part)
    {
        if (string.IsNullOrEmpty(part) || car.Find(slot) is not { } place) return;
        place.Find(FactoryPart)?.Active = false;
        // In the colours that the car has now, not those it was built in.
        if (Fit("Car/" + _prefabPath + folder + part, place) is { } fitted && place.Parent?.Find("Body/m_m")?.Get<MeshView>() is { } paint)
            MeshView.Paint(fitted, paint.Tint, paint.Accent);
    }

    // ---- Effects and looks ----------------------------------------------------------------------------------------

    /// <summary>All shells of a car share their effect points: "EMBRA(H)" uses those of "EMBRA".</summary>
    public static void addEffect(Node car, CarModInfo info, bool isGame)
    {
        string? shell = info._carShell;
        if (string.IsNullOrEmpty(shell))
        {
            D.e("carShell is null");
            return;
        }
        int variant = shell.LastIndexOf('(');
        string name = variant < 0 ? shell : shell[..variant];
        if (isGame && QualityManager.s_isRaceUseHMCar) name = name.Replace("_IOS", "");
        if (car.Find($"{NAME_STATIC_PART}/{NAME_BODY_BASE}") is not { } hull) return;
        if (PrefabPool.Instance.getObject($"Car/{name}_Effect{(isGame ? "" : "_Garage")}") is not { } effect) return;
        effect.Name = "Effect";
        effect.SetParent(hull, keepWorldPose: false);
        effect.LocalPosition = default;
        PutMarksUnderWheels(car);
    }

    /// <summary>The dark patch on the ground below a car; it stays as large as it is however the car is scaled.</summary>
    public static Node? addCarShadow(CarInfo info, Node car)
    {
        var shadow = Fit("Effect/Car_shadow", car);
        shadow?.LocalScale = new(1 / info._scale);
        return shadow;
    }

    public static void addFadeInEffect(Node? car) => car?.Add<CarFadeIn>();

    /// <summary>Rear wheels first: they draw the marks.</summary>
    static void PutMarksUnderWheels(Node car)
    {
        string[] wheels = [WHEEL_ROT_BL, WHEEL_ROT_BR, WHEEL_ROT_FL, WHEEL_ROT_FR];
        for (int i = 0; i < wheels.Length; i++)
            if (car.Find($"{NAME_STATIC_PART}/{string.Format(EFFECT_TIREMASK, i + 1)}") is { } mark
                && car.Find($"{NAME_STATIC_PART}/{NAME_BODY_BODY}/{wheels[i]}") is { } wheel) mark.Position = wheel.Position with { Y = car.Position.Y + MarkHeight };
    }
}
