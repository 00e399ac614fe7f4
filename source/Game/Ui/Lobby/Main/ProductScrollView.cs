namespace Overdrift.Game;

/// <summary>The lobby's offers: cards that glide past one by one and come round again, by themselves or dragged.</summary>
public sealed class ProductScrollView : EndlessRow<ProductItem>
{
    const int Cards = 6;
    /// <summary>Canvas units that a value of 1 stands for.</summary>
    const float Width = 1100;
    /// <summary>One slot.</summary>
    const float AddValue = 0.195f;
    /// <summary>Value a second, and seconds from one step to the next.</summary>
    const float _anim_speed = 0.1f, _delay = 5;

    bool _isAuto = true;
    double _starTime = Clock.Now + _delay;

    /// <summary>Cards take clicks: not while a finger drags them.</summary>
    public bool _isResponse { get; private set; } = true;

    protected override float VMax => VMin + AddValue * (Cards - 1);

    public ProductScrollView(Node strip) : base(AddValue, Width, _anim_speed)
    {
        var parent = strip.Need("Mask/ScrollView")!;
        for (int i = 0; i < Cards; i++)
        {
            var card = new ProductItem(this, i, parent);
            Items.Add(card);
            card.drag(VMin + i * AddValue);
        }
        refreshItem();
    }

    public static float GetPosition(float v) => Carousel.Way.At(v) * Width;

    public void refreshItem()
    {
        foreach (var card in Items) card.isShowReceiveIcon();
    }

    // ---- Dragged

    public override void OnBeginDrag(PointerEvent touch)
    {
        base.OnBeginDrag(touch);
        _isResponse = _isAuto = false;
    }

    public override void OnEndDrag(PointerEvent touch)
    {
        base.OnEndDrag(touch);
        rest();
    }

    // ---- By themselves

    public void update()
    {
        autoPlay();
        moveAnimation();
    }

    void autoPlay()
    {
        // Whoever has chosen a card by keys keeps it, even one that was about to leave.
        if (Items.Find(static card => card.IsChosen) is { } chosen)
        {
            _starTime = Clock.Now + _delay;
            if (chosen.v < VMin) AnimToEnd(toNextSlot(forward: true));
        }
        if (!_isAuto || Clock.Now <= _starTime) return;
        // One that is fetched from far may still be on its way.
        if (!IsGliding) AnimToEnd(-AddValue);
        rest();
    }

    /// <summary>Nobody holds them: clicks count, and the next step comes in its time.</summary>
    void rest()
    {
        _isResponse = _isAuto = true;
        _starTime = Clock.Now + _delay;
    }

    protected override void Arrive() { }

    /// <summary>Later cards of the strip lie over earlier ones.</summary>
    public void lateUpdate()
    {
        int place = 0;
        foreach (var card in Items)
            if (card.v is >= VMin and <= 1 - VMin) card._viewObj.SiblingIndex = place++;
    }
}
