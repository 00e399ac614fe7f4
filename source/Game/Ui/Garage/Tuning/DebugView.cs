/*
 * Lets the player shift a car between top speed and pull, or between nitro's push and its
 * duration, with the figures following live. Each frame onUpdate turns drags, keys and pushes into
 * a new value for the open mode only. The fields ending in Temp hold what is stored, and the apply
 * button works only while the chosen value differs from them. Applying merely sends a request;
 * tune writes the value into the car's MountInfo and takes the gold, and debugCarCallBack reads
 * the stored values back.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Tuning: a dial between pull and speed, and a slider between nitro's push and its time. Nothing is paid until it is applied.</summary>
public sealed class DebugView
{
    public enum ModelType { speed, nos }

    const string Template = "UI/Prefab/MainScene/Garage/DebugView", Done = "调试成功";
    const int Price = 175;
    /// <summary>
    /// From the middle to the dial's end at 0.05 takes 1.25 seconds of a held key (0.05 / 0.04), or
    /// 20 pushes of 0.0025.
    /// </summary>
    const float TurnedInSecond = 0.04f, TurnedByPush = 0.0025f;

    readonly GarageView _garageView;
    readonly MountData _mountData;
    /// <summary>The car with its parts and its driver, before any tuning.</summary>
    readonly float maxSpeed, maxAcc, maxNos;
    readonly Node _obj, _des;
    readonly Button _desBtn, _debugBtn;
    readonly Tabs<ModelType> tabs;
    readonly TuningDial dial;
    readonly TuningSlider slider;
    readonly Node[] speedNodes, nosNodes;
    readonly Text perHour;
    readonly RollingFigure topSpeed, acc, nosPower, nosTime;

    /// <summary>
    /// What the player has chosen, each followed by the stored value it is compared with.
    /// </summary>
    float _debugSpeed, _debugSpeedTemp, _nosDebugValue, _nosDebugValueTemp;
    bool _isDes;
    long shownAt;
    /// <summary>
    /// Net steps from dial and slider since the last frame, right counted as 1 and left as −1;
    /// onUpdate uses them up.
    /// </summary>
    int pushes;

    static MountEntity garage => EntityManager.Instance._mountEntity;
    static BusinessManager rules => BusinessManager.Instance;

    public DebugView(GarageView view)
    {
        _garageView = view;
        _mountData = DaoManager.Instance._mountDao._cars[view._currentCar._carID];
        var car = new CarInfo { _carID = view._currentCar._carID, _modIds = view._currentCar._modIds };
        // The figures come back with the stored tuning in them, so the next statement divides it
        // out: at 0.05 a top speed of 84 gives 84 / 1.05 = 80. Otherwise showSpeed and showNos
        // would apply it twice.
        rules._mountBiz.getCarPerformanceByMod(car);
        (maxSpeed, maxAcc, maxNos) = (car._maxSpeed / (1 + car._maxSpeedDebug), car._maxAcc / (1 - car._maxSpeedDebug), car._maxSpeedNosBase / (1 + car._nosPerformanceDebug));
        _obj = PrefabPool.Instance.getObject(Template)!;
        UIHelper.setParent(UiRect.Of(_obj), ViewManager.Instance._UIRoot2D.Need("First")!);
        (_des, _desBtn) = (find("des"), find("desBtn").Get<Button>()!);
        (speedNodes, nosNodes) = ([find("watch"), find("maxSpeed"), find("acc")], [find("nos"), find("nosd"), find("time")]);
        (topSpeed, acc, nosPower, nosTime) = (figure("maxSpeed"), figure("acc"), figure("nosd"), figure("time"));
        perHour = find("maxSpeed/PerHour").Get<Text>()!;
        (dial, slider) = (new(find("watch"), way => pushes += way), new(find("nos"), way => pushes += way));
        _debugBtn = find("debugBtn").Get<Button>()!;
        UIHelper.addListener(_debugBtn, debugBtnOnClick);
        UIHelper.addListener(find("resetBtn").Get<Button>()!, resetBtnOnClick);
        tabs = new(ModelType.speed, _ => showMode());
        tabs.Add(ModelType.speed, find("speedBtn").Get<Button>()!);
        tabs.Add(ModelType.nos, find("nosBtn").Get<Button>()!);
        UIHelper.addListener(_desBtn, desBtnOnClick);
        // Needs dial, slider and figures in place, since it also resets the open mode and draws
        // its values.
        showMode();
        greet();
    }

    Node find(string name) => _obj.Need("bg/" + name)!;
    RollingFigure figure(string name) => RollingFigure.Of(find(name + "/value"));

    /// <summary>Who opens it for the first time is told what it does.</summary>
    void greet()
    {
        var state = EntityManager.Instance._modEntity;
        if (!state._isFirstDebug) return;
        state._isFirstDebug = false;
        DaoManager.Instance._modDao.saveisFirstDebug();
        desBtnOnClick();
    }

    MountInfo stored => storedOf(_garageView._currentCar._carID);

    static MountInfo storedOf(short id)
    {
        // Even a mere look enters a new record for a car that has none, so callers can write to
        // the result and find it in the dictionary.
        if (!garage._mountInfoDic.TryGetValue(id, out var info)) garage._mountInfoDic[id] = info = new() { _carId = id };
        return info;
    }

    // ---- Two modes

    ModelType _modelType => tabs.Open;

    void showMode()
    {
        bool isSpeed = _modelType == ModelType.speed;
        foreach (var node in speedNodes) node.Active = isSpeed;
        foreach (var node in nosNodes) node.Active = !isSpeed;
        // A mode opens at its stored value, so a change that wasn't applied is lost on switching
        // tabs.
        resetBtnOnClick();
    }

    /// <summary>Back to what the car has.</summary>
    void resetBtnOnClick()
    {
        if (_modelType == ModelType.speed) initSpeed();
        else initNos();
    }

    void initSpeed()
    {
        // Setting both alike makes isChanged false, which turns the apply button off at the next
        // onUpdate.
        _debugSpeed = _debugSpeedTemp = stored._speedDebug;
        dial.Show(_debugSpeed);
        showSpeed();
    }

    void initNos()
    {
        _nosDebugValue = _nosDebugValueTemp = stored._nosDebug;
        slider.Show(_nosDebugValue);
        showNos();
    }

    void showSpeed()
    {
        float speed = maxSpeed * (1 + _debugSpeed);
        topSpeed.Show(speed, 0);
        perHour.text = $"{RollingFigure.Write(speed * Maths.KilometresPerHour, 0)} km/h";
        // The same share is added to one figure and taken from the other: at 0.05 a maxSpeed of 80
        // shows 84, and a maxAcc of 4 shows 3.8.
        acc.Show(maxAcc * (1 - _debugSpeed), 1);
    }

    /// <summary>What pushes harder is over sooner.</summary>
    void showNos()
    {
        float time = 5 / ((_mountData._nosPerformance + 1) * 3);
        nosPower.Show(maxNos * (1 + _nosDebugValue) * 1000, 0);
        // Falls by the share that nosPower gains: a time of 2 at a value of 0.04 shows 2 * 0.96 *
        // 1000 = 1920.
        nosTime.Show(time * (1 - _nosDebugValue) * 1000, 0);
    }

    // ---- Frame by frame

    public void onUpdate()
    {
        float turned = StepKeys.Held * TurnedInSecond * Clock.Delta + pushes * TurnedByPush;
        // Emptied whatever the mode, so that no push is counted twice or waits for the other tab.
        pushes = 0;
        // A drag wins over keys and pushes. Null from both means no input, and value and figures
        // stay as they are.
        if (_modelType == ModelType.speed && (dial.Drag() ?? turn(_debugSpeed, turned, TuningDial.Most, dial.Show)) is { } speed)
        {
            _debugSpeed = speed;
            showSpeed();
        }
        // To the right nitro lasts longer, and its value falls.
        if (_modelType == ModelType.nos && (slider.Drag() ?? turn(_nosDebugValue, -turned, TuningSlider.Most, slider.Show)) is { } nos)
        {
            _nosDebugValue = nos;
            showNos();
        }
        // The frame check keeps the press that opened the text from closing it within the same
        // frame.
        if (_isDes && Input.WasAnythingPressed && Clock.FrameCount > shownAt) showDes(false);
        _debugBtn.Interactable = isChanged;
    }

    /// <summary>By keys.</summary>
    static float? turn(float value, float by, float most, Action<float> show)
    {
        // Null rather than the old value, so that an idle frame redraws nothing. Otherwise the sum
        // stops at the end: 0.049 + 0.0025 becomes 0.05 on the dial.
        if (by == 0) return null;
        value = Math.Clamp(value + by, -most, most);
        show(value);
        return value;
    }

    void desBtnOnClick()
    {
        if (!_isDes) showDes(true);
    }

    void showDes(bool isShow) => (_isDes, _des.Active, _desBtn.Interactable, shownAt) = (isShow, isShow, !isShow, Clock.FrameCount);

    // ---- Applying

    bool isChanged => _modelType == ModelType.speed ? _debugSpeed != _debugSpeedTemp : _nosDebugValue != _nosDebugValueTemp;

    void debugBtnOnClick()
    {
        if (!isChanged) return;
        if (EntityManager.Instance._userEntity._propMap[PropType.GOLD] < Price)
        {
            GarageView.openStore(0, DaoManager.Instance._commonDao._commonDic[CommonDao.ROLE_GOLD_TIP]);
            return;
        }
        float chosen = _modelType == ModelType.speed ? _debugSpeed : _nosDebugValue;
        // No value is stored and no gold taken here; both happen in tune.
        NetworkManager.Instance._tcp!._carHandler.debugCarReq(_garageView._currentCar._carID, (int)_modelType, chosen);
    }

    /// <summary>Sets and charges what was asked for. Who has spent the gold meanwhile owes nothing.</summary>
    internal static void tune(debugCarReqMsg asked)
    {
        // Works from the car's id in the message, not from an open view, so the player may have
        // moved on to another car.
        var info = storedOf((short)asked.carId);
        if ((ModelType)asked.debugType == ModelType.speed) info._speedDebug = asked.debugValue;
        else info._nosDebug = asked.debugValue;
        // Gold was checked when the request was sent but may have shrunk since: with 100 left, 100
        // is taken instead of 175, and the balance can't fall below zero through this charge.
        rules._userBiz.useGoldMoney(Math.Min(Price, EntityManager.Instance._userEntity._propMap[PropType.GOLD]));
        DaoManager.Instance._mountDao.saveMountInfo();
        GarageView.refreshCarInUse();
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        CommonViewManager.Instance.showTip(Done);
    }

    /// <summary>The car is set.</summary>
    public void debugCarCallBack() => (_debugSpeedTemp, _nosDebugValueTemp) = (stored._speedDebug, stored._nosDebug);

    public void close() => _obj.Destroy();
}
