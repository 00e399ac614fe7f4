using System.Globalization;
using System.Numerics;

namespace Overdrift.Game;

/// <summary>The garage's panel of figures: a car's name, class, rating and abilities, and what parts that are only tried on would change.</summary>
public sealed class CarInfoModel
{
    const string Template = "UI/Prefab/MainScene/Garage/CarInfo";
    const float NitroScale = 1000;
    /// <summary>Every car handles at least so well; only what is beyond counts.</summary>
    const float HandlingBase = 2400;
    /// <summary>So much better than from the works is a car with the best drivers and parts: bars leave room for it.</summary>
    const float SpeedGrows = 1.07f, Grows = 1.28f;

    static readonly Vector4 better = Colors.Parse("green"), worse = Colors.Parse("red");
    static readonly string[] grades = ["gaiZhuang-d.png", "gaiZhuang-c.png", "gaiZhuang-b.png", "gaiZhuang-a.png", "gaiZhuang-s.png"];

    readonly Image _carName, _star;
    readonly RollingFigure _maxSpeed, _acc, _nos, _opa, _prValue;
    readonly Text _speedAdd, _accAdd, _nosAdd, _opaAdd, _prAdd;
    readonly UiRect _obj, _infoNode;
    readonly GarageView _garageView;
    readonly float bestSpeed, bestAcc, bestNos, bestHandling;

    static MountDao cars => DaoManager.Instance._mountDao;

    public CarInfoModel(GarageView view)
    {
        _garageView = view;
        _obj = UiRect.Of(PrefabPool.Instance.getObject(Template)!);
        UIHelper.setParent(_obj, _garageView._carInfoNode);
        _obj.Offset = GarageView.FiguresFar;
        _infoNode = UiRect.Of(_obj.Node.Need("infoNode")!);
        (_carName, _star, _prAdd) = (find<Image>("CarNameBg/Name"), find<Image>("Star"), find<Text>("Star/prValue/add"));
        (_maxSpeed, _acc, _nos, _opa, _prValue) = (figure("MaxSpeed"), figure("Acc"), figure("Nos"), figure("Opa"), figure("Star/prValue"));
        (_speedAdd, _accAdd, _nosAdd, _opaAdd) = (find<Text>("MaxSpeed/add"), find<Text>("Acc/add"), find<Text>("Nos/add"), find<Text>("Opa/add"));
        var rows = cars._playerls.Values;
        (bestSpeed, bestAcc) = (SpeedGrows * rows.Max(car => car._maxSpeed), Grows * rows.Max(car => car._maxAcc));
        (bestNos, bestHandling) = (Grows * rows.Max(car => car._nosPerformance), Grows * (rows.Max(car => car._operationPerformance) - HandlingBase));
    }

    T find<T>(string path) where T : Component => _infoNode.Node.Need(path)!.Get<T>()!;
    RollingFigure figure(string path) => RollingFigure.Of(_infoNode.Node.Need(path)!);

    // ---- A car

    /// <summary>One of the player's cars, as it is fitted.</summary>
    public void setInfo(CarInfo info)
    {
        showName(cars._playerls[info._carID]);
        show(info.getPRValue(), info._maxSpeed, info._maxAcc, info._maxSpeedNosBase, info._operationPerformance);
    }

    /// <summary>A car as it leaves the works.</summary>
    public void setInfoByMountData(int id)
    {
        var row = BusinessManager.Instance._mountBiz.getCarDataById((short)id);
        showName(cars._playerls[row._mountID]);
        show(getPRvalue(row), row._maxSpeed, row._maxAcc, row._nosPerformance, row._operationPerformance);
    }

    public int getPRvalue(MountData row)
        => new CarInfo { _maxSpeed = row._maxSpeed, _maxAcc = row._maxAcc, _maxSpeedNosBase = row._nosPerformance }.getPRValue();

    void showName(MountData row)
    {
        _carName.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, row._carIcon + ".png");
        _carName.SetNativeSize();
        if (row._quality >= 1 && row._quality <= grades.Length)
            _star.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, grades[row._quality - 1]);
    }

    void show(int rating, float speed, float acc, float nos, float handling)
    {
        _prValue.Show(rating, 0);
        _maxSpeed.Show(speed * Maths.KilometresPerHour, 0, speed / bestSpeed);
        _acc.Show(acc, 1, acc / bestAcc);
        _nos.Show(nos * NitroScale, 0, nos / bestNos);
        _opa.Show(handling - HandlingBase, 0, (handling - HandlingBase) / bestHandling);
    }

    // ---- What tried-on parts would change

    /// <summary>The bars show how far the car would come with them.</summary>
    public void showGain(CarInfo tried)
    {
        _maxSpeed.ShowGain(tried._maxSpeed / bestSpeed);
        _acc.ShowGain(tried._maxAcc / bestAcc);
        _nos.ShowGain(tried._maxSpeedNosBase / bestNos);
        _opa.ShowGain((tried._operationPerformance - HandlingBase) / bestHandling);
    }

    public void addPrValue(float value, Vector4 color)
        => (_prAdd.text, _prAdd.Color) = ((value >= 0 ? "+" : "") + value.ToString(CultureInfo.InvariantCulture), color);

    public void setAddPRShow(bool isShow) => _prAdd.Node.Active = isShow;

    /// <summary>As fractions.</summary>
    public void setAddValue(float speed, float acc, float nos, float opera) => setAdd(speed, acc, nos, opera, 0);

    /// <summary>What one part alone adds, as exactly as its row says it.</summary>
    public void setAddValue(ModData data) => setAdd(data._maxSpeed, data._maxAcc, data._nosPerformance, shareOfHandling(data._operationPerformance), 2);

    /// <summary>Parts add points of handling, and fractions of all else.</summary>
    public float shareOfHandling(float points) => points / (cars._cars[_garageView._currentCar._carID]._operationPerformance - HandlingBase);

    void setAdd(float speed, float acc, float nos, float opera, int decimals)
    {
        setAdd(_speedAdd, speed, decimals);
        setAdd(_accAdd, acc, decimals);
        setAdd(_nosAdd, nos, decimals);
        setAdd(_opaAdd, opera, decimals);
    }

    static void setAdd(Text text, float value, int decimals)
    {
        float size = MathF.Abs(value) * 100;
        string percent = RollingFigure.Write(size, decimals);
        // Less than half a percent is not nothing.
        if (percent == "0") percent = RollingFigure.Write(size, 1);
        text.Node.Active = percent != "0";
        (text.text, text.Color) = value < 0 ? ($"-{percent}%", worse) : ($"+{percent}%", better);
    }

    public void setAddActive(bool isShow)
    {
        _speedAdd.Node.Active = _accAdd.Node.Active = _nosAdd.Node.Active = _opaAdd.Node.Active = isShow;
        if (isShow) return;
        foreach (var figure in (ReadOnlySpan<RollingFigure>)[_maxSpeed, _acc, _nos, _opa]) figure.ShowGain(0);
    }

    /// <summary>Of the panel, and of the figures in it.</summary>
    public void setPosition(Vector3 panel, Vector3 figures) => (_obj.Node.LocalPosition, _infoNode.Node.LocalPosition) = (panel, figures);
}
