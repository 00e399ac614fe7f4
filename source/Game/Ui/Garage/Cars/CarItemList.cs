namespace Overdrift.Game;

/// <summary>
/// The garage's row of cars, without an end: it is dragged, moved by one car with the arrows, and glides to a car that is pressed.
/// The car in its middle is the chosen one.
/// </summary>
public sealed class CarItemList : EndlessRow<GarageCarItem>
{
    public delegate void CallBack<in T>(T item);

    const string Curves = "Drag1";
    const float Width = 1000, Speed = 1, AddValue = 0.2f, Hair = 0.01f;
    /// <summary>The least cars that fill the row.</summary>
    const int Places = 5;

    readonly List<MountData> _mountList;
    readonly GarageView _garageView;
    readonly Curve PositionCurve, ApaCurve;
    GarageCarItem? _preItem;

    /// <summary>A glide has ended on this car.</summary>
    public event CallBack<GarageCarItem>? MoveEnd;

    public CarItemList(GarageView view) : base(AddValue, Width, Speed)
    {
        _garageView = view;
        _scrollView = view._viewObj.Need("CarList/Mask")!;
        short chosen = NotificationCenter.getInstance().recvMessage(Event.GAIN_CAR_RETURANGARAGE) as short? ?? view._currentCar._carID;
        _mountList = [.. DaoManager.Instance._mountDao._playerls.Values];
        turn(_mountList, chosen - MiddlePlace);
        var curves = (Scenes.Find(Curves) ?? PrefabPool.Instance.getObject("UI/Prefab/MainScene/Garage/Drag1")!).GetBelow<curve>()!;
        // Cards keep their size; what is made for it fades them.
        (PositionCurve, ApaCurve) = (curves.returnPositionCurve(), curves.returnScaleCurve());
        MoveEnd += handleEvent;
        Refresh();
        if (Current != null && Current._data._mountID != view._currentCar._carID) MoveEnd(Current);
    }

    public Node _scrollView { get; }
    protected override float VMax => VMin + AddValue * (Math.Max(Items.Count, Places) - 1);
    /// <summary>In the middle.</summary>
    public GarageCarItem? Current => Items.FindLast(item => item.v - Middle < Near);

    /// <summary>Brings row n to the front.</summary>
    static void turn<T>(List<T> list, int n)
    {
        if (list.Count == 0) return;
        n = (n % list.Count + list.Count) % list.Count;
        var front = list.GetRange(0, n);
        list.RemoveRange(0, n);
        list.AddRange(front);
    }

    public void Refresh()
    {
        for (int i = 0; i < _mountList.Count; i++)
        {
            var item = new GarageCarItem(this, _mountList[i]) { _index = i };
            Items.Add(item);
            item.setItemName(i);
            item.drag(VMin + i * AddValue);
        }
        _preItem = Current;
        Current?.setSelectState(true);
    }

    public void release() => MoveEnd -= handleEvent;

    // ---- Gliding

    public void OnScroll(PointerEvent touch)
    {
        if (IsGliding || touch.Wheel.Y == 0) return;
        if (touch.Wheel.Y > 0) ToBefore();
        else ToNext();
    }

    public void ToNext()
    {
        if (Current == null || Items.Count < Places && Items[0].v - VMin < Near) return;
        AnimToEnd(Middle - AddValue - Current.v);
    }

    public void ToBefore()
    {
        if (Current == null || Items.Count < Places && Items[^1].v - VMax > -Near) return;
        AnimToEnd(Middle + AddValue - Current.v);
    }

    public void onUpdate() => moveAnimation();

    protected override void Arrive()
    {
        if (Current is { } car) MoveEnd?.Invoke(car);
    }

    /// <summary>Right ones lie over left ones.</summary>
    public void onLateUpdate()
    {
        int place = 0;
        foreach (var item in Items)
            if (item.v is >= VMin - Hair and <= 1 - VMin + Hair) item.stackAt(place++);
    }

    public float GetPosition(float v) => PositionCurve.At(v) * Width;
    public float GetApa(float v) => ApaCurve.At(v);
    public float GetScale(float v) => 1;

    // ---- Choosing

    public void handleEvent(GarageCarItem item)
    {
        item.btnOnClick();
        frame(item);
    }

    /// <summary>The car stands in the garage at once; its card comes to the middle.</summary>
    public void select(GarageCarItem item)
    {
        if (!_garageView.selectCar(item._data._mountID)) return;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        frame(item);
        move2Item(item);
    }

    void frame(GarageCarItem item)
    {
        _preItem?.setSelectState(false);
        (_preItem = item).setSelectState(true);
    }

    GarageCarItem? find(int id) => Items.Find(item => item._data._mountID == id);

    /// <summary>The car that the player drives.</summary>
    public GarageCarItem? getCurBtn() => find(EntityManager.Instance._mountEntity.getLastCar()._carID);

    /// <summary>The player has a car now that stands in the row.</summary>
    public void setBuyCar(int id) => find(id)?.setBuyState();

    /// <summary>A car looks different now.</summary>
    public void photograph(int id) => find(id)?.setItemView();
}
