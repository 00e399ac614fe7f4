using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The garage's row of cars, without an end: it is dragged, moved by one car with the arrows, and glides to a car that is pressed.
/// The car in its middle is the chosen one.
/// </summary>
public sealed class CarItemList
{
    public delegate void CallBack<in T>(T item);

    const string Curves = "Drag1";
    const float Width = 1000, StartValue = 0.1f, AddValue = 0.2f, VMin = 0.1f, Middle = 0.5f, Near = 0.05f, Hair = 0.01f;
    /// <summary>The place in the list that the middle shows, and the least cars that fill the row.</summary>
    const int MiddlePlace = 2, Places = 5;
    const float _anim_speed = 1;

    readonly List<GarageCarItem> Items = [], moved = [];
    readonly List<MountData> _mountList;
    readonly GarageView _garageView;
    readonly Curve PositionCurve, ApaCurve;
    float VMax, AddV, Vk, Vtotal;
    Vector2 start_point, add_vect;
    bool _anim, _isFirst;
    GarageCarItem? _preItem;

    /// <summary>A glide has ended on this car.</summary>
    public event CallBack<GarageCarItem>? MoveEnd;

    public CarItemList(GarageView view)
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
    /// <summary>In the middle.</summary>
    public GarageCarItem? Current { get; private set; }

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
            item.drag(StartValue + i * AddValue);
            if (item.v - Middle is >= -Hair and < Near) Current = item;
        }
        VMax = StartValue + AddValue * (Items.Count >= Places ? Items.Count - 1 : Places - 1);
        _preItem = Current;
        Current?.setSelectState(true);
    }

    public void release() => MoveEnd -= handleEvent;

    // ---- Dragged

    public void OnBeginDrag(PointerEvent touch)
    {
        (start_point, add_vect, _anim) = (touch.Position, default, false);
    }

    public void OnDrag(PointerEvent touch)
    {
        add_vect = touch.Position - start_point;
        move(touch.Delta.X / Canvas.Scale / Width);
    }

    /// <summary>On to the next place in the drag's direction.</summary>
    public void OnEndDrag(PointerEvent touch)
    {
        float way = 0;
        if (Items.Find(item => item.v >= VMin) is { } first)
        {
            float over = (first.v - VMin) % AddValue;
            way = add_vect.X >= 0 ? AddValue - over : -over;
        }
        add_vect = default;
        AnimToEnd(way);
    }

    public void OnScroll(PointerEvent touch)
    {
        if (_anim || touch.Wheel.Y == 0) return;
        if (touch.Wheel.Y > 0) ToBefore();
        else ToNext();
    }

    void move(float by)
    {
        foreach (var item in Items) item.drag(by);
        Check(by);
    }

    /// <summary>Who leaves the row at one end comes back at the other.</summary>
    public void Check(float by)
    {
        if (by < 0)
        {
            moved.AddRange(Items.Where(static item => item.v < VMin - AddValue / 2));
            foreach (var item in moved) place(item, Items[^1].v + AddValue, Items.Count - 1);
        }
        else if (by > 0)
        {
            for (int i = Items.Count - 1; i > 0; i--)
                if (Items[i].v >= VMax) moved.Add(Items[i]);
            foreach (var item in moved) place(item, Items[0].v - AddValue, 0);
        }
        moved.Clear();
    }

    void place(GarageCarItem item, float value, int at)
    {
        item.v = value;
        Items.Remove(item);
        Items.Insert(at, item);
        item.drag(0);
    }

    // ---- Gliding

    public void AnimToEnd(float way)
    {
        AddV = way;
        if (way != 0) (Vk, Vtotal, _anim) = (MathF.Sign(way), 0, true);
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

    public void onUpdate()
    {
        if (!_anim) return;
        float step = Clock.Delta * _anim_speed * Vk, total = Vtotal + step;
        if (Vk > 0 ? total >= AddV : total <= AddV) (_anim, step) = (false, AddV - Vtotal);
        foreach (var item in Items) item.drag(step);
        Current = Items.FindLast(static item => item.v - Middle < Near);
        Check(step);
        Vtotal = total;
        if (_anim || _isFirst) _isFirst = false;
        else
        {
            // The short way to the exact middle that follows chooses nothing again.
            _isFirst = true;
            if (Current != null) MoveEnd?.Invoke(Current);
        }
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
        if (Current == null) return;
        Current.btnOnClick();
        frame(Current);
    }

    /// <summary>The car stands in the garage at once; its card comes to the middle.</summary>
    public void select(GarageCarItem item)
    {
        if (!_garageView.selectCar(item._data._mountID)) return;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        frame(item);
        AnimToEnd(Middle - item.v);
    }

    void frame(GarageCarItem item)
    {
        _preItem?.setSelectState(false);
        (_preItem = item).setSelectState(true);
    }

    /// <summary>The player has a car now that stands in the row.</summary>
    public void setBuyCar(int id) => Items.Find(item => item._data._mountID == id)?.setBuyState();

    /// <summary>A car looks different now.</summary>
    public void photograph(int id) => Items.Find(item => item._data._mountID == id)?.setItemView();
}
