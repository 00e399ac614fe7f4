using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The row of stages. Its cards glide along one way, a slot at a time; the one that comes to rest in the middle is chosen.
/// Fingers drag it, a click on a neighbour fetches that one, and so do arrow keys and the wheel.
/// </summary>
public sealed class StageScrollView
{
    /// <summary>Canvas units that a value of 1 stands for.</summary>
    const float _width = 1100;
    const float _maxScale = 1, _animSpeed = 1;
    /// <summary>One slot; where the last card on the left is still seen; where the chosen one stands.</summary>
    const float _addValue = 0.2f, _vMin = 0.1f, Middle = 0.5f;
    /// <summary>How far from the middle a card may be to count as there; how exactly one stands in its slot.</summary>
    const float Near = 0.05f, Exact = 0.001f;
    /// <summary>How far from the middle a click means the neighbour.</summary>
    const float NeighbourFrom = 200, NeighbourTo = 500;

    readonly Curve _scaleCurve;
    readonly Button _leftBtn, _rightBtn;
    readonly List<StageBtn> _itemList = [], _sortValueList = [];
    readonly int _totalOfStage = DebugConfig.s_maxStageCount - 1;

    StageBtn Current = null!;
    StageBtn? _btn;
    Vector2 _startPoint, _addVect;
    /// <summary>How far a glide goes, in which direction, and how far it has come.</summary>
    float _addV, _vk, _vTotal;
    bool _anim;
    /// <summary>The arrows may act.</summary>
    bool _preventClick;

    /// <summary>Called with the card that has come to rest in the middle.</summary>
    public Action<StageBtn>? MoveEnd;

    public StageScrollView(Node cards, Button left, Button right)
    {
        _scaleCurve = findScaleCurve();
        (_leftBtn, _rightBtn) = (left, right);
        UIHelper.addListener(_leftBtn, clickLeftBtn);
        UIHelper.addListener(_rightBtn, clickRightBtn);
        MoveEnd += handleEvent;
        for (int i = 0; i <= _totalOfStage; i++)
        {
            var stage = DaoManager.Instance._stageDao._stageList[i];
            _itemList.Add(new(new(i, stage._levelIcon, stage._name, stage._competitionType), this, cards, i));
        }
    }

    static Curve findScaleCurve()
    {
        var found = Assets.Create("UI/Prefab/MainScene/Garage/Drag")!;
        var line = found.Get<curve>()!.returnScaleCurve();
        found.Destroy();
        return line;
    }

    /// <summary>Puts a card into the middle at once.</summary>
    public void begin(int index)
    {
        place(index);
        arrive();
    }

    public float getPosition(float v) => Carousel.Way.At(v) * _width;
    public float getScale(float v) => _scaleCurve.At(v) * _maxScale;

    // ---- Fingers, clicks, keys ----------------------------------------------------------------------------------------

    public void onBeginDrag(PointerEvent touch) => (_startPoint, _addVect, _anim) = (touch.Position, default, false);

    public void onDrag(PointerEvent touch)
    {
        _addVect = touch.Position - _startPoint;
        drag(touch.Delta.X / Canvas.Scale / _width);
    }

    /// <summary>On to the next slot in the direction of the drag.</summary>
    public void onEndDrag(PointerEvent touch)
    {
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        reStore();
        float way = toNextSlot(_addVect.X >= 0);
        _addVect = default;
        if (way == 0) settle();
        else animToEnd(way);
    }

    float toNextSlot(bool forward)
    {
        if (_itemList.Find(item => item.v >= _vMin) is not { } first) return 0;
        float beyond = (first.v - _vMin) % _addValue;
        if (beyond < Exact || beyond > _addValue - Exact) return 0;
        return forward ? _addValue - beyond : -beyond;
    }

    public void onPointerClick(StageBtn card)
    {
        if (_addVect.LengthSquared() > 1) return;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        float aside = getPosition(card.v) - getPosition(Middle);
        if (MathF.Abs(aside) is > NeighbourFrom and < NeighbourTo) move(aside < 0 ? 1 : -1);
    }

    public void onScroll(PointerEvent touch)
    {
        if (touch.Wheel.Y > 0) clickLeftBtn();
        else clickRightBtn();
    }

    void clickLeftBtn()
    {
        if (_btn!._idx > 0) move(1);
    }

    void clickRightBtn()
    {
        if (_btn!._idx < _totalOfStage) move(-1);
    }

    /// <summary>One slot; whoever asks again meanwhile waits.</summary>
    void move(int way)
    {
        if (!_preventClick) return;
        _preventClick = false;
        animToEnd(way * _addValue);
    }

    /// <summary>Arrow keys walk over the cards: the one they reach comes to the middle.</summary>
    void followKeys()
    {
        if (_anim || Focus.Current is not { } chosen || chosen == _btn!._stageBtn) return;
        if (_itemList.Find(item => item._stageBtn == chosen) is { } card) move(Math.Sign(_btn._idx - card._idx));
    }

    // ---- Gliding ------------------------------------------------------------------------------------------------------

    void animToEnd(float way) => (_addV, _vk, _vTotal, _anim) = (way, MathF.Sign(way), 0, true);

    public void upDate()
    {
        followKeys();
        moveAnimation();
        reStore();
        lateUpdate();
    }

    void moveAnimation()
    {
        if (!_anim) return;
        float step = Clock.Delta * _animSpeed * _vk, total = _vTotal + step;
        bool ends = _vk > 0 ? total >= _addV : total <= _addV;
        drag(ends ? _addV - _vTotal : step);
        _vTotal = total;
        if (ends) settle();
    }

    void drag(float by)
    {
        foreach (var item in _itemList) item.Drag(by);
    }

    /// <summary>Neither end of the row comes past the middle.</summary>
    void reStore()
    {
        if (_itemList[0].v > Middle) place(0);
        else if (_itemList[^1].v < Middle) place(_totalOfStage);
    }

    void place(int index)
    {
        Current = _itemList[index];
        foreach (var item in _itemList) item.reStoreDrag(Middle + (item._idx - index) * _addValue);
    }

    /// <summary>The row rests: whoever is in the middle stands there exactly.</summary>
    void settle()
    {
        place(Math.Max(_itemList.FindLastIndex(item => item.v - Middle < Near), 0));
        arrive();
    }

    void arrive()
    {
        _anim = false;
        MoveEnd?.Invoke(Current);
    }

    void handleEvent(StageBtn card)
    {
        _btn?.choose(false);
        (_btn, _preventClick) = (card, true);
        card.choose(true);
        (_leftBtn.Node.Active, _rightBtn.Node.Active) = (card._idx > 0, card._idx < _totalOfStage);
    }

    /// <summary>Nearer cards lie over others.</summary>
    void lateUpdate()
    {
        _sortValueList.Clear();
        foreach (var item in _itemList)
        {
            if (item.v is < _vMin or > 1 - _vMin) continue;
            int at = _sortValueList.FindIndex(other => other.sv > item.sv);
            _sortValueList.Insert(at < 0 ? _sortValueList.Count : at, item);
        }
        for (int i = 0; i < _sortValueList.Count; i++) _sortValueList[i]._stageBtnPrefab.SiblingIndex = i;
    }
}
