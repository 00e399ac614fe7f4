using System.Numerics;

namespace Overdrift.Game;

/// <summary>The lobby's offers: cards that glide past one by one and come round again, by themselves or dragged.</summary>
public sealed class ProductScrollView
{
    const int Cards = 6;
    /// <summary>Canvas units that a value of 1 stands for.</summary>
    const float Width = 1100;
    /// <summary>One slot; where the first card starts.</summary>
    const float AddValue = 0.195f, StartValue = 0.1f, VMin = 0.1f, VMax = StartValue + AddValue * (Cards - 1);
    /// <summary>Value a second, and seconds from one step to the next.</summary>
    const float _anim_speed = 0.1f, _delay = 5;

    readonly List<ProductItem> _itemsList = [], gone = [];
    Vector2 start_point, dragged;
    /// <summary>How far a move goes, in which direction, and how far it has come.</summary>
    float AddV, Vk, Vtotal;
    bool _anim, _isAuto = true;
    double _starTime = Clock.Now + _delay;

    /// <summary>Cards take clicks: not while a finger drags them.</summary>
    public bool _isResponse { get; private set; } = true;

    public ProductScrollView(Node strip)
    {
        var parent = strip.Need("Mask/ScrollView")!;
        for (int i = 0; i < Cards; i++)
        {
            var card = new ProductItem(this, i, parent);
            _itemsList.Add(card);
            card.drag(StartValue + i * AddValue);
        }
        refreshItem();
    }

    public static float GetPosition(float v) => Carousel.Way.At(v) * Width;

    public void refreshItem()
    {
        foreach (var card in _itemsList) card.isShowReceiveIcon();
    }

    // ---- Dragged

    public void OnBeginDrag(PointerEvent touch)
    {
        (start_point, dragged) = (touch.Position, default);
        _anim = _isResponse = _isAuto = false;
    }

    public void OnDrag(PointerEvent touch)
    {
        dragged = touch.Position - start_point;
        move(touch.Delta.X / Canvas.Scale / Width);
    }

    public void OnEndDrag(PointerEvent touch)
    {
        float way = toNextSlot(dragged.X >= 0);
        dragged = default;
        if (way != 0) AnimToEnd(way);
        else rest();
    }

    float toNextSlot(bool forward)
    {
        const float exact = 0.001f;
        if (_itemsList.Find(static card => card.v >= VMin) is not { } first) return 0;
        float beyond = (first.v - VMin) % AddValue;
        if (beyond < exact || beyond > AddValue - exact) return 0;
        return forward ? AddValue - beyond : -beyond;
    }

    // ---- By themselves

    public void update()
    {
        autoPlay();
        moveAnimation();
    }

    void autoPlay()
    {
        // Whoever has chosen a card by keys keeps it.
        if (_itemsList.Exists(static card => card.IsChosen)) _starTime = Clock.Now + _delay;
        if (_isAuto && Clock.Now > _starTime) AnimToEnd(-AddValue);
    }

    void AnimToEnd(float way)
    {
        (AddV, Vk, Vtotal, _anim) = (way, MathF.Sign(way), 0, true);
        rest();
    }

    /// <summary>Nobody holds them: clicks count, and the next step comes in its time.</summary>
    void rest()
    {
        _isResponse = _isAuto = true;
        _starTime = Clock.Now + _delay;
    }

    void moveAnimation()
    {
        if (!_anim) return;
        float step = Clock.Delta * _anim_speed * Vk, total = Vtotal + step;
        _anim = Vk > 0 ? total < AddV : total > AddV;
        move(_anim ? step : AddV - Vtotal);
        Vtotal = total;
    }

    void move(float by)
    {
        foreach (var card in _itemsList) card.drag(by);
        Check(by);
    }

    /// <summary>Who has left at one end comes in again at the other.</summary>
    void Check(float by)
    {
        gone.Clear();
        if (by < 0)
        {
            foreach (var card in _itemsList)
                if (card.v < VMin - AddValue / 2) gone.Add(card);
            foreach (var card in gone) comeBack(card, _itemsList[^1].v + AddValue, _itemsList.Count - 1);
        }
        else if (by > 0)
        {
            for (int i = _itemsList.Count - 1; i > 0; i--)
                if (_itemsList[i].v >= VMax) gone.Add(_itemsList[i]);
            foreach (var card in gone) comeBack(card, _itemsList[0].v - AddValue, 0);
        }
    }

    void comeBack(ProductItem card, float at, int place)
    {
        card.drag(at - card.v);
        _itemsList.Remove(card);
        _itemsList.Insert(place, card);
    }

    /// <summary>Later cards of the strip lie over earlier ones.</summary>
    public void lateUpdate()
    {
        int place = 0;
        foreach (var card in _itemsList)
            if (card.v is >= VMin and <= 1 - VMin) card._viewObj.SiblingIndex = place++;
    }
}
