namespace Overdrift.Game;

/// <summary>
/// The row of stages. Its cards glide along one way, a slot at a time; the one that comes to rest in the middle is chosen.
/// Fingers drag it, a click on a neighbour fetches that one, and so do arrow keys and the wheel.
/// </summary>
public sealed class StageScrollView : CardRow<StageBtn>
{
    /// <summary>Canvas units that a value of 1 stands for.</summary>
    const float _width = 1100;
    const float _maxScale = 1, _animSpeed = 1;
    /// <summary>One slot.</summary>
    const float _addValue = 0.2f;
    /// <summary>How far from the middle a click means the neighbour.</summary>
    const float NeighbourFrom = 200, NeighbourTo = 500;

    readonly Curve _scaleCurve;
    readonly Button _leftBtn, _rightBtn;
    readonly List<StageBtn> _sortValueList = [];
    readonly int _totalOfStage = DebugConfig.s_maxStageCount - 1;

    StageBtn Current = null!;
    StageBtn? _btn;
    /// <summary>The arrows may act.</summary>
    bool _preventClick;

    /// <summary>Called with the card that has come to rest in the middle.</summary>
    public Action<StageBtn>? MoveEnd;

    public StageScrollView(Node cards, Button left, Button right) : base(_addValue, _width, _animSpeed)
    {
        _scaleCurve = findScaleCurve();
        (_leftBtn, _rightBtn) = (left, right);
        UIHelper.addListener(_leftBtn, clickLeftBtn);
        UIHelper.addListener(_rightBtn, clickRightBtn);
        MoveEnd += handleEvent;
        for (int i = 0; i <= _totalOfStage; i++)
        {
            var stage = DaoManager.Instance._stageDao._stageList[i];
            Items.Add(new(new(i, stage._levelIcon, stage._name, stage._competitionType), this, cards, i));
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
        MoveEnd?.Invoke(Current);
    }

    public float getPosition(float v) => Carousel.Way.At(v) * _width;
    public float getScale(float v) => _scaleCurve.At(v) * _maxScale;
    /// <summary>How clear a card is there.</summary>
    public float getApa(float v) => _scaleCurve.At(v);

    // ---- Fingers, clicks, keys ----------------------------------------------------------------------------------------

    public override void OnEndDrag(PointerEvent touch)
    {
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        reStore();
        base.OnEndDrag(touch);
    }

    public void onPointerClick(StageBtn card)
    {
        if (Dragged.LengthSquared() > 1) return;
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        float aside = getPosition(card.v) - getPosition(Middle);
        if (MathF.Abs(aside) is > NeighbourFrom and < NeighbourTo) step(aside < 0 ? 1 : -1);
    }

    public void onScroll(PointerEvent touch)
    {
        if (touch.Wheel.Y > 0) clickLeftBtn();
        else clickRightBtn();
    }

    void clickLeftBtn()
    {
        if (_btn!._idx > 0) step(1);
    }

    void clickRightBtn()
    {
        if (_btn!._idx < _totalOfStage) step(-1);
    }

    /// <summary>One slot; whoever asks again meanwhile waits.</summary>
    void step(int way)
    {
        if (!_preventClick) return;
        _preventClick = false;
        AnimToEnd(way * _addValue);
    }

    /// <summary>Arrow keys walk over the cards: the one they reach comes to the middle.</summary>
    void followKeys()
    {
        if (IsGliding || Focus.Current is not { } chosen || chosen == _btn!._stageBtn) return;
        if (Items.Find(item => item._stageBtn == chosen) is { } card) step(Math.Sign(_btn._idx - card._idx));
    }

    // ---- Gliding ------------------------------------------------------------------------------------------------------

    public void upDate()
    {
        followKeys();
        moveAnimation();
        reStore();
        lateUpdate();
    }

    /// <summary>Neither end of the row comes past the middle.</summary>
    void reStore()
    {
        if (Items[0].v > Middle) place(0);
        else if (Items[^1].v < Middle) place(_totalOfStage);
    }

    /// <summary>Stages that are asked for are there at once.</summary>
    protected override void toCell(float by)
    {
        base.toCell(by);
        Rest();
    }

    void place(int index)
    {
        Current = Items[index];
        foreach (var item in Items) item.reStoreDrag(Middle + (item._idx - index) * _addValue);
    }

    /// <summary>The row rests: whoever is in the middle stands there exactly.</summary>
    protected override void Arrive()
    {
        place(Math.Max(Items.FindLastIndex(item => item.v - Middle < Near), 0));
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
        foreach (var item in Items)
        {
            if (item.v is < VMin or > 1 - VMin) continue;
            int at = _sortValueList.FindIndex(other => other.sv > item.sv);
            _sortValueList.Insert(at < 0 ? _sortValueList.Count : at, item);
        }
        for (int i = 0; i < _sortValueList.Count; i++) _sortValueList[i]._stageBtnPrefab.SiblingIndex = i;
    }
}
