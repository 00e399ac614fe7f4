/*
 * Runs the workshop: six tabs over three nodes, one for paints, one for wheels and one shared by
 * the four kinds of parts. Opening a tab shows its node, builds the wheel or parts shelf when
 * first needed and refreshes the marks. The shelves and cards share the garage's _modIdTemp, the
 * tried-on ids, and compare it with the car's _modIds, the fitted ids; the difference drives the
 * marks and the gain figures. Answers come in through partFitted and UpdateView, which pass them
 * to the shelf concerned.
 */
using System.Numerics;
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The workshop's shelves over the car: paints and wheels, which are bought here, and four kinds of parts, which boxes bring.</summary>
public sealed class ModModelView
{
    const string Path = "UI/Prefab/MainScene/Garage/ModNode";
    static readonly (ModType, string)[] tabNames =
    [
        (ModType.SHELL, "SkinBtn"), (ModType.WHEEL, "WheelBtn"), (ModType.EMPENNAGE, "EmpennageBtn"),
        (ModType.AIRPOART, "AirportBtn"), (ModType.SPOILER, "SpoilerBtn"), (ModType.AIRMODEL, "ShovelBtn"),
    ];
    /// <summary>
    /// Colour parts run from 0 to 1, hence the division: 137 / 255 is about 0.54.
    /// </summary>
    static readonly Vector4 worse = new(1, 0, 0, 1), better = new(137 / 255f, 243 / 255f, 0, 1);

    readonly Tabs<ModType> tabs;
    readonly Node _skinNode, _wheelNode, _modNode, _emptyModObj, _resetBtnSelect;
    readonly Button _lotteryBtn;
    readonly SkinModModel _skinModModel;
    /// <summary>
    /// This shelf and the parts shelf stay null until their tab is first opened. Code that can run
    /// earlier has to allow for that.
    /// </summary>
    WheelModModel? _wheelModModel;
    ModModModel? _modModModel;
    Node? _obj;

    static ModEntity state => EntityManager.Instance._modEntity;
    static DaoManager tables => DaoManager.Instance;
    static BusinessManager rules => BusinessManager.Instance;

    public ModModelView(GarageView view)
    {
        _garageView = view;
        // Find searches below _obj, so this comes before every lookup in the constructor.
        _obj = PrefabPool.Instance.getObject(Path)!;
        _obj.SetParent(view._viewObj.Need("ModNode"), keepWorldPose: false);
        UICommonTool.ResetZero(_obj);
        (_skinNode, _wheelNode, _modNode) = (Find("ViewNode/SkinNode"), Find("ViewNode/WheelNode"), Find("ViewNode/ModNode"));
        (_emptyModObj, _resetBtnSelect) = (Find("ViewNode/ModNode/ModItem_Gray"), Find("ViewNode/ModNode/resetBtn/select"));
        tabs = new(ModType.SHELL, open);
        foreach (var (type, name) in tabNames) tabs.Add(type, Find(name).Get<Button>()!);
        UIHelper.addListener(Find("ViewNode/ModNode/resetBtn").Get<Button>()!, resetBtnOnClick);
        _lotteryBtn = Find("ViewNode/ModNode/LotteryBtn").Get<Button>()!;
        UIHelper.addListener(_lotteryBtn, lotterybtnOnClick);
        _skinModModel = new(this);
        if (rules._modBiz.isOwnAllMod()) lotteryBtnGray();
        setNewModState();
    }

    public GarageView _garageView { get; }
    /// <summary>The shelf that is open.</summary>
    public ModType _btnType => tabs.Open;

    internal Node Find(string path) => _obj!.Need(path)!;

    Node mark(ModType type) => tabs.Buttons[type].Node.Need("Index")!;

    // ---- Shelves

    void open(ModType type)
    {
        // Negative for paints and wheels, which have no page on the parts shelf; the test page >=
        // 0 below tells the two groups apart.
        int page = BodyParts.PageOf(type);
        (_skinNode.Active, _wheelNode.Active, _modNode.Active) = (type == ModType.SHELL, type == ModType.WHEEL, page >= 0);
        if (type == ModType.WHEEL) _wheelModModel ??= new(this);
        else if (page >= 0) (_modModModel ??= new(this)).setPage(page);
        _garageView.modModelItemOpenAm();
        // Sets the marks of all tabs first; the next line then puts out the one being opened. In
        // the other order a part that is tried on would light it again.
        setIndex();
        mark(type).Active = _emptyModObj.Active = false;
        if (page >= 0) openParts(type, page);
    }

    void openParts(ModType type, int page)
    {
        // Id 0 stands for an empty place, so the reset button is framed when nothing is tried on
        // here.
        setResetSelect(_garageView._modIdTemp.Get(type) == 0);
        // Opening the page counts as having seen its new parts. The flag is saved only if it was
        // set, so plain tab changes write nothing.
        if (isNew(page))
        {
            state._isNewModList[page] = false;
            tables._modDao.saveIsNewMod();
        }
        setEmptyModObj(page);
    }

    /// <summary>
    /// Needs the parts shelf to exist; open builds it before it comes here.
    /// </summary>
    public void setEmptyModObj(int page) => _emptyModObj.Active = _modModModel!.GetListByPage(page).Count == 0;

    // ---- Marks on the tabs

    static bool isNew(int page) => state._isNewModList.GetValueOrDefault(page);

    public void setNewModState()
    {
        foreach (var (page, type) in BodyParts.Pages.Index())
            if (isNew(page)) mark(type).Active = true;
    }

    /// <summary>A red dot where something is only tried on, or new.</summary>
    public void setIndex()
    {
        foreach (var type in tabs.Buttons.Keys)
        {
            int page = BodyParts.PageOf(type);
            // && binds tighter than ||, so a difference alone is enough. Tried 12 with 7 fitted
            // lights the mark on any tab; with equal ids only a parts tab whose page is new stays
            // lit.
            mark(type).Active = _garageView._modIdTemp.Get(type) != _garageView._currentCar._modIds.Get(type) || page >= 0 && isNew(page);
        }
    }

    public void setIsNewIndex(ModData data)
    {
        int page = BodyParts.PageOf(data._modType);
        // Nothing to note for kinds without a page, for the tab the player is looking at, or for a
        // page already flagged; the last case also spares a save.
        if (page < 0 || _btnType == data._modType || isNew(page)) return;
        state._isNewModList[page] = true;
        mark(data._modType).Active = true;
        tables._modDao.saveIsNewMod();
    }

    // ---- Taking a part off

    /// <summary>The button is framed while the car wears nothing in this place.</summary>
    public void setResetSelect(bool isShow) => _resetBtnSelect.Active = isShow;

    void resetBtnOnClick()
    {
        // Clears the old frame while the shelf still remembers the pressed id; remember with 0
        // comes further down.
        _modModModel!.setSelsect();
        setResetSelect(true);
        // Like the frame, the fitted mark is found by the car's present id, so it goes before fit
        // and wear set the place to 0.
        _modModModel.setUnUse();
        var (type, car) = (_btnType, _garageView._currentCar);
        // Drops the entries for this car and this kind only; those for other cars or other places
        // stay.
        NetworkManager.Instance._tcp!._carHandler.Fittings.RemoveAll(fitting => (fitting.Car, fitting.Type) == (car._carID, type));
        GarageView.fit(car._carID, type, 0);
        _garageView.wear(type, 0);
        _garageView.stripMainSceneCar(type);
        _modModModel.remember(type, 0);
        mark(type).Active = false;
        _garageView.showFigures(car);
        showGain();
    }

    // ---- What tried-on parts would change

    internal void showGain()
    {
        // Both halves compare the tried-on ids with the fitted ones, so callers change the ids
        // first and call this last.
        updatePRAdd();
        updateAddValue();
    }

    public void updatePRAdd()
    {
        var (car, panel) = (_garageView._currentCar, _garageView._carInfoModel);
        // With nothing different on trial the rating's addition is hidden and nothing is computed.
        bool isSame = car._modIds.isEqual(_garageView._modIdTemp);
        panel.setAddPRShow(!isSame);
        if (isSame) return;
        // A throwaway car with the same id and the tried-on parts, so that both ratings come from
        // the same calculation. If the fitted car rates 500 and this one 512, the gain is 12 and
        // shows in green; below zero it is red, at zero white.
        var tried = new CarInfo { _carID = car._carID, _modIds = _garageView._modIdTemp };
        float now = rules._mountBiz.garageViewCarInfo(car), gain = rules._mountBiz.garageViewCarInfo(tried) - now;
        panel.addPrValue(gain, gain < 0 ? worse : gain > 0 ? better : Vector4.One);
        panel.showGain(tried);
    }

    /// <summary>What the tried-on parts bring themselves; the rating beside it tells whether they are better than the fitted ones.</summary>
    public void updateAddValue()
    {
        var (car, panel) = (_garageView._currentCar, _garageView._carInfoModel);
        if (car._modIds.isEqual(_garageView._modIdTemp))
        {
            panel.setAddActive(false);
            return;
        }
        float speed = 0, acc = 0, nos = 0, opera = 0;
        foreach (var (type, id) in _garageView._modIdTemp.All())
        {
            // Left out are paint, parts that are already fitted, and ids without a row. The rest
            // count in full, not as a difference: with a part of speed 5 fitted and one of 8 tried
            // on, 8 is added.
            if (type == ModType.SHELL || id == car._modIds.Get(type) || rules._modBiz.getModDataByTypeAndId(type, id) is not { } part) continue;
            (speed, acc, nos, opera) = (speed + part._maxSpeed, acc + part._maxAcc, nos + part._nosPerformance, opera + part._operationPerformance);
        }
        // The handling sum is turned into a share by the panel before it is shown; the other three
        // go in as they are.
        panel.setAddValue(speed, acc, nos, panel.shareOfHandling(opera));
    }

    // ---- Answers

    /// <summary>False when no card could put it onto the car.</summary>
    internal bool partFitted(ModType type, short id)
    {
        // The mark goes out even if no card is found below, because the answer settles the matter
        // for this tab.
        mark(type).Active = false;
        // A shelf that was not yet built gives null, which == true turns into false, the same
        // answer as a missing card.
        return type switch
        {
            ModType.SHELL => _skinModModel.fitted(id),
            ModType.WHEEL => _wheelModModel?.fitted(id) == true,
            _ => _modModModel?.fitted(type, id) == true,
        };
    }

    // ---- The box that parts come from

    void lotterybtnOnClick() => _garageView.openLottery();

    /// <summary>Nothing is left to win.</summary>
    public void lotteryBtnGray()
    {
        _lotteryBtn.Node.Get<Image>()!.Grey = true;
        _lotteryBtn.Interactable = false;
    }

    /// <summary>The box held this part.</summary>
    public void UpdateView(ModData data)
    {
        if (rules._modBiz.isOwnAllMod()) lotteryBtnGray();
        // Flags the page only when its tab is closed; the line below covers the open tab by
        // unlocking the card itself. So a won part is shown one way or the other.
        setIsNewIndex(data);
        if (data._modType == _btnType) _modModModel?.won(data);
    }

    /// <summary>Notes where the part of a box lies, for the lesson that points to it.</summary>
    public void getModPath(int num)
    {
        // Works only while the EMPENNAGE tab is open. If num lies beyond the box's contents or the
        // part has no card, an empty list is saved.
        if (_btnType != ModType.EMPENNAGE) return;
        string? path = state._lotteryData.Count > num ? _modModModel?.pathOf(state._lotteryData[num]) : null;
        state._firstModPath = path == null ? [] : [path, path, path + "/UseBtn"];
        tables._modDao.saveFirstModPath();
    }

    public void getSecondModPath()
    {
        const string List = "UIRoot2D/First/GarageView/ModNode/ModNode/ViewNode/ModNode/ModNode/ScrollRect/Content/Content/List_";
        // Needs at least two entries in _lotteryData. The card's name is taken from the part's id,
        // counted from 0: id 8 gives List_7.
        string path = $"{List}{state._lotteryData[1]._modID - 1}";
        state._secondModPath = [path, path, path + "/UseBtn"];
        tables._modDao.saveSecondModPath();
    }

    public void destory()
    {
        // A second call finds null and does nothing. Find can't be used after this.
        _obj?.Destroy();
        _obj = null;
    }
}
