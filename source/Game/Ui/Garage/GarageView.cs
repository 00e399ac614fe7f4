/*
 * Runs the garage view and holds the state that its other methods share. init binds the prefab,
 * finds or makes the hall, and copies the car in use into _currentCar and _selectCar before
 * initView wires buttons, animation callbacks, figures and row. After that onUpdate drives the
 * row, the blink and the tuning each frame, while onReceive turns messages, server answers among
 * them, into calls. Stepping back goes through onReceive as well, which refuses it while isMoving.
 * Cars owned and the one in use live in the mount entity, not here.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The garage. From afar all cars stand in a row, with what each can do and how it is had; near by the player walks round
/// one car, and from there refits or tunes it.
/// </summary>
[View(ViewConstant.ViewId.GARAGE), OpensWith(EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY)]
public sealed partial class GarageView : FirstBaseView
{
    /// <summary>What the back button does.</summary>
    public enum ReturnType { main, near, car, mod, debug, lottery }

    /// <summary>How a car is had.</summary>
    public enum BuyType { unKonw, gold, rmb, all, rank, singin, rankRudiments, chip }

    /// <summary>
    /// These types share one shape, no arguments and no result. What counts is their names: they
    /// tell the animation which of its moments a callback belongs to.
    /// </summary>
    public delegate void BlackAmHandler();
    public delegate void ModBlackAmHandler();
    public delegate void ModModOutBlackAmHandler();
    public delegate void ModModelItemHandler();

    const string InUse = "使用中(selected)", Use = "使用(select)";
    const int UseTextSize = 20;

    /// <summary>Where the figures stand seen from afar and in the workshop, and how far the group in them is moved there.</summary>
    public static readonly Vector2 FiguresFar = new(215, 0);
    static readonly Vector3 figuresWorkshop = new(117, 0, 0), figuresWorkshopInner = new(48, -86, 0);

    /// <summary>
    /// The null! fields here are filled by initView, so nothing may touch them before init has run.
    /// </summary>
    Node backBtn = null!, _modNode = null!, _rightObj = null!, _carListNode = null!, _reminderText = null!, _carNameBg = null!;
    Button _modBtn = null!, _nearBtn = null!, _leftBtn = null!, _rightBtn = null!, _debugBtn = null!, _useBtn = null!;
    Text _useBtnText = null!;
    Image _carName = null!, _black = null!;
    Animator _blackAm = null!;
    IBlackAm _blackAmInterface = null!;

    /// <summary>
    /// Where the player is, and so what a back step does. It changes as soon as a way begins, not
    /// when it ends; isMoving covers the time between.
    /// </summary>
    ReturnType _returnType = ReturnType.main;
    /// <summary>A blink runs, and the way back is closed until it is over.</summary>
    bool _isBlackAmPlay;
    /// <summary>
    /// Who opened the garage. leave compares it with FROM_LADDER to decide between ladder and
    /// lobby.
    /// </summary>
    string _viewName = "";
    CarItemList _carItemList = null!;
    CarOffer _offer = null!;

    /// <summary>
    /// Set early in init, because rig and the other methods reach the camera through it.
    /// </summary>
    MainSceneManager hall = null!;

    internal Node _carInfoNode { get; private set; } = null!;
    /// <summary>The owned car that is worked on. Its parts are those that it is saved with.</summary>
    public CarInfo _currentCar { get; private set; } = null!;
    /// <summary>The car whose card is chosen, owned or not.</summary>
    public CarInfo _selectCar { get; private set; } = null!;
    /// <summary>In the workshop: what the car on show wears, tried-on parts included.</summary>
    public CarModIds _modIdTemp { get; private set; } = new();
    public CarInfoModel _carInfoModel { get; private set; } = null!;
    /// <summary>
    /// Set from modBtnOnClick until leaveWorkshop, also while the lottery box is open. Code that
    /// runs on messages has to expect null.
    /// </summary>
    public ModModelView? _modModView { get; private set; }
    /// <summary>
    /// Set only while the car is being tuned, and then ticked by onUpdate.
    /// </summary>
    public DebugView? _debugView { get; private set; }
    public ReturnType Mode => _returnType;

    static BusinessManager rules => BusinessManager.Instance;
    static MountEntity garage => EntityManager.Instance._mountEntity;
    static MountDao cars => DaoManager.Instance._mountDao;

    /// <summary>
    /// Looked up through the hall each time; the hall must have its camera manager by then.
    /// </summary>
    CameraManager rig => hall._cameraManager!;

    // ---- Opened and closed

    public override void init()
    {
        base.init();
        _viewID = ViewConstant.ViewId.GARAGE;
        // Comes before initView, which looks for its nodes in the bound prefab.
        bindTarget("UI/Prefab/MainScene/Garage/GarageView");
        _viewName = _bundleData!.GetString(EventDataKey.VIEW_NAME)!;
        // A hall that already stands is taken over together with its car; one is made only when
        // there is none.
        hall = MainSceneManager.Current ?? makeHall();
        hall.updateLightAlphaList();
        hall.View = HallView.Garage;
        // Copies, so that looking at other cars or trying on parts leaves the car in use
        // untouched. The two are copied apart because they diverge: choosing a car that is not
        // owned changes only _selectCar.
        _currentCar = garage.getLastCar().cloneSelf();
        _selectCar = _currentCar.cloneSelf();
        initView();
        LobbyBar.Tell(ViewEventConstant.RES_BAR_GARAGE);
        CoroutineTool.startCoroutine(LobbyBar.MoveIn());
    }

    static MainSceneManager makeHall()
    {
        var made = MainSceneManager.Create();
        // Only a MainScene keeps a reference to the new hall. The notification goes out in any
        // case.
        if (LogicSceneManager.Instance._curScene is MainScene scene) scene._mainSceneManager = made;
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        return made;
    }

    void initView()
    {
        (_modNode, _rightObj, _carInfoNode, _carListNode) = (_viewObj.Need("ModNode")!, _viewObj.Need("RightBtn")!, _viewObj.Need("CarInfoNode")!, _viewObj.Need("CarList")!);
        (_reminderText, _carNameBg, _carName) = (_viewObj.Need("Reminder")!, _viewObj.Need("CarNameBg")!, find<Image>("CarNameBg/carName"));
        (_modBtn, _nearBtn, _debugBtn) = (find<Button>("ModBtn"), find<Button>("NearBtn"), find<Button>("DebugBtn"));
        (_leftBtn, _rightBtn) = (find<Button>("LeftBtn"), find<Button>("Right"));
        (_useBtn, _useBtnText) = (find<Button>("UseBtn"), find<Text>("UseBtn/Text"));
        backBtn = _viewObj.Need("BackBtn")!;
        _offer = new(this, _viewObj.Need("BuyNode")!);
        UIHelper.addListener(_offer._buyBtn, buyBtnOnClick);
        UIHelper.addListener(_offer._buyRMBBtn, buyRMBBtnOnClick);
        UIHelper.addListener(_offer._carGetBtn, carGetBtnOnClick);
        UIHelper.addListener(_modBtn, modBtnOnClick);
        UIHelper.addListener(_nearBtn, nearBtnOnClick);
        UIHelper.addListener(_debugBtn, debugBtnOnClick);
        UIHelper.addListener(_useBtn, useBtnOnClick);
        // The button sends a message to its own view instead of calling returnBtnOnClick. So it
        // passes the same isMoving check in onReceive as a close that comes from elsewhere.
        listen("BackBtn", () => EventCenter.Instance.send(_viewID, ViewEventConstant.GARAGE_CLOSE));
        // nearBtnOnClick switches both buttons off for a car that is still on offer. A press then
        // tells the player to buy it first.
        _modBtn.Refused += tellToBuy;
        _debugBtn.Refused += tellToBuy;
        _leftBtn.Clicked += () => step(-1);
        _rightBtn.Clicked += () => step(1);

        var blink = _viewObj.Need("Black")!;
        (_black, _blackAm, _blackAmInterface) = (blink.Get<Image>()!, blink.Get<Animator>()!, blink.Get<IBlackAm>()!);
        // Both setDelete calls take a method of the same shape, so the delegate type written out
        // is what tells them apart. Swapping the types would run the way to the row when the
        // workshop is entered.
        _blackAmInterface.setDelete(new BlackAmHandler(blackAmCallBack));
        _blackAmInterface.setDelete(new ModBlackAmHandler(modBlackCallBack));
        _blackAmInterface.setModOutDelete(modOutBlackCallBack);
        _blackAmInterface.setModModelItemDelete(modModelItemCallBack);

        // The garage opens on the car in use, so there is nothing to choose yet.
        setUseButton(isInUse: true);
        _carInfoModel = new(this);
        // The figures are reckoned into the car first; setInfo then shows what the car holds.
        rules._mountBiz.getCarPerformanceByMod(_currentCar);
        _carInfoModel.setInfo(_currentCar);
        // Made last, as it is handed this view and may use what was set up above.
        _carItemList = new(this);
    }

    /// <summary>
    /// -1 goes to the car before, 1 to the next, and 0 does nothing. Buttons and keys both come
    /// through here.
    /// </summary>
    void step(int way)
    {
        if (way < 0) _carItemList.ToBefore();
        else if (way > 0) _carItemList.ToNext();
    }

    static void tellToBuy() => CommonViewManager.Instance.showTip("先买下这辆车，才能改装和调校");

    public override void onUpdate()
    {
        base.onUpdate();
        // Zero means that no step was pressed. The keys follow the left button: when showRow has
        // taken it away, they must not change the car behind a workshop.
        if (StepKeys.Pressed is var way and not 0 && _leftBtn.Reachable) step(way);
        _carItemList.onUpdate();
        // The end of a blink is found by asking each frame, so without this call isMoving would
        // stay true and the garage could not be left.
        endBlink();
        // Its own back button stands in only while there is no resource bar.
        backBtn.Active = !ViewManager.Instance.hasView(ViewConstant.ViewId.RESOURCE_BAR);
        _debugView?.onUpdate();
    }

    public override void onLateUpdate()
    {
        base.onLateUpdate();
        // The row gets a second turn after the updates of the frame.
        _carItemList.onLateUpdate();
    }

    public override void close()
    {
        EventCenter.Instance.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_SHOWADD);
        // The view can be closed while tuning is still open, without passing through leaveTuning.
        _debugView?.close();
        base.close();
        _carItemList.release();
    }

    // ---- What it hears

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        switch (e._eventType)
        {
            // Without an open workshop the ?. skips the argument too, so the payload is neither
            // read nor cast.
            case ViewEventConstant.GARAGE_UPDATE_MODMODEL: _modModView?.UpdateView((ModData)e._bundleData.GetObject()!); break;
            // A close that arrives during a way is dropped, not kept for later.
            case ViewEventConstant.GARAGE_CLOSE when !isMoving:
                // Asked before the step back, because that step changes the answer: from near by,
                // goFar sets main at once, and a later test would clear the photos just as the row
                // returns.
                if (_returnType == ReturnType.main) CarImagePool.Instance.clear();
                returnBtnOnClick(e._eventType);
                break;
            case ViewEventConstant.GARAGE_CLOSE_RANK when !isMoving:
                // Tested before the step for the same reason: only a step out of the row itself
                // concerns the bar.
                if (_returnType == ReturnType.main) LobbyBar.Tell(ViewEventConstant.RES_BAR_GARAGE);
                returnBtnOnClick(e._eventType);
                break;
            case ViewEventConstant.GARAGE_LOTTERY_CLOSE: lotteryClosed(); break;
            case ViewEventConstant.GARAGE_LOTTERY_FIRSTMOD: _modModView?.getModPath(0); break;
            case ViewEventConstant.GARAGE_LOTTERY_SECONDMOD: _modModView?.getSecondModPath(); break;
            case ViewEventConstant.GARAGE_REFRESH_CARCHIP: _offer.RefreshChips(); break;
            // Two messages can announce the same purchase. The check in buyCarFunction lets only
            // the first one through.
            case ViewEventConstant.CAR_CARBUY_RESPONSE or ViewEventConstant.GARAGE_BUYCAR_SUCCESS: buyCarFunction(); break;
            case ViewEventConstant.CAR_CARCHOOSE_RESPONSE: useCarCallBack(); break;
            case ViewEventConstant.CAR_MODBUY_RESPONSE: partBought(); break;
            // The answer names its car, since the player may have moved to another one after
            // asking.
            case ViewEventConstant.CAR_EQUIPMOD_RESPONSE: partFitted((short)e._bundleData.GetInt(EventDataKey.CAR_ID), typeOf(e), idOf(e)); break;
            case ViewEventConstant.DEBUGCAR_SUCCESS:
                _debugView?.debugCarCallBack();
                // When a car that is not owned is on show, its figures stay; those of the tuned
                // car would be wrong beside it.
                if (_selectCar._carID == _currentCar._carID) showFigures(_currentCar);
                break;
        }
    }

    /// <summary>A step back must not cross a way that has just begun.</summary>
    internal bool isMoving => _isBlackAmPlay || rig._isPlayAm;

    static ModConstant.ModType typeOf(ViewEvent e) => (ModConstant.ModType)e._bundleData.GetInt(EventDataKey.MOD_TYPE);
    /// <summary>
    /// Messages carry ints while ids are shorts, so an id has to fit, up to 32,767.
    /// </summary>
    static short idOf(ViewEvent e) => (short)e._bundleData.GetInt(EventDataKey.MOD_ID);

    // ---- The bar above

    /// <summary>The bar shows gold, or what parts cost.</summary>
    static void showModPoints(bool isShow)
        => EventCenter.Instance.send(ViewConstant.ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_REFRESH_DATA_AND_VIEW, (EventDataKey.MONEY_SHOWN, isShow ? 1 : 0));

    /// <summary>The car in use has changed: its rating counts from now on, and is saved.</summary>
    internal static void refreshCarInUse()
    {
        var car = garage.getLastCar();
        // Must come before getPRValue, which reads the rating from the car, and before the save.
        // Callers change the car in use first and then call this, so that rating, save, bar and
        // ladder agree.
        rules._mountBiz.getCarPerformanceByMod(car);
        EntityManager.Instance._userEntity._PRValue = car.getPRValue();
        cars.saveLastCar();
        LobbyBar.Refresh();
        EventCenter.Instance.send(ViewConstant.ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_REFRESH);
    }

    /// <summary>Only who has parts sees any.</summary>
    static void showAdvert(bool isShow)
    {
        const int Garage = 1;
        // The check stands before hiding as well as showing: with no parts, adShow is not called
        // at all.
        if (rules._modBiz.getModCount() > 0) rules._payBiz.adShow(Garage, isShow);
    }
}
