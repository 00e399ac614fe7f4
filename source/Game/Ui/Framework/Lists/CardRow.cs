using System.Numerics;

namespace Overdrift.Game;

/// <summary>One of a <see cref="CardRow{T}"/>.</summary>
public interface IRowCard
{
    /// <summary>Where it is on the row's way: 0.5 is the middle.</summary>
    float v { get; }

    /// <summary>Moves it along the way, and its node with it.</summary>
    void drag(float by);
}

/// <summary>Cards that stand in a row of slots. A finger drags them; then they glide on into the next slots, and so they do when they are asked.</summary>
/// <param name="slot">From one card to the next.</param>
/// <param name="width">Canvas units that a value of 1 stands for.</param>
/// <param name="speed">Of a glide, in values a second.</param>
public abstract class CardRow<T>(float slot, float width, float speed) where T : IRowCard
{
    /// <summary>The slot of the first card that is seen.</summary>
    protected const float VMin = 0.1f;
    /// <summary>Slots from there to the middle.</summary>
    protected const int MiddlePlace = 2;
    /// <summary>How far from the middle a card may be to count as there.</summary>
    protected const float Near = 0.05f;
    /// <summary>A card so near to its slot stands in it.</summary>
    const float Exact = 0.001f;

    protected readonly List<T> Items = [];
    protected float Slot => slot;
    protected float Middle => VMin + MiddlePlace * slot;

    Vector2 start;
    /// <summary>How far a glide goes, in which direction, and how far it has come.</summary>
    float goal, way, gone;

    /// <summary>How far the finger has come since it took hold.</summary>
    protected Vector2 Dragged { get; private set; }
    protected bool IsGliding { get; private set; }

    public virtual void OnBeginDrag(PointerEvent touch) => (start, Dragged, IsGliding) = (touch.Position, default, false);

    public void OnDrag(PointerEvent touch)
    {
        Dragged = touch.Position - start;
        Move(touch.Delta.X / Canvas.Scale / width);
    }

    /// <summary>On to the next slot in the direction of the drag.</summary>
    public virtual void OnEndDrag(PointerEvent touch)
    {
        float left = toNextSlot(Dragged.X >= 0);
        Dragged = default;
        if (left == 0) Arrive();
        else AnimToEnd(left);
    }

    protected float toNextSlot(bool forward)
    {
        if (Items.Find(static card => card.v >= VMin) is not { } first) return 0;
        float beyond = (first.v - VMin) % slot;
        if (beyond < Exact || beyond > slot - Exact) return 0;
        return forward ? slot - beyond : -beyond;
    }

    protected void AnimToEnd(float by) => (goal, way, gone, IsGliding) = (by, MathF.Sign(by), 0, MathF.Abs(by) > Exact);

    /// <summary>So many cards come in from the left.</summary>
    public void leftMove(int n) => toCell(n * slot);
    /// <summary>So many cards come in from the right.</summary>
    public void rightMove(int n) => toCell(-n * slot);
    /// <summary>Fetches a card to the middle.</summary>
    public void move2Item(T card) => toCell(Middle - card.v);

    protected virtual void toCell(float by) => AnimToEnd(by);

    /// <summary>The frame's part of a glide.</summary>
    protected void moveAnimation()
    {
        if (!IsGliding) return;
        float step = Clock.Delta * speed * way, total = gone + step;
        IsGliding = way > 0 ? total < goal : total > goal;
        Move(IsGliding ? step : goal - gone);
        gone = total;
        if (!IsGliding) Arrive();
    }

    /// <summary>Whoever cannot wait finds the row where it was going to.</summary>
    public void Rest()
    {
        if (!IsGliding) return;
        IsGliding = false;
        Move(goal - gone);
        Arrive();
    }

    protected virtual void Move(float by)
    {
        foreach (var card in Items) card.drag(by);
    }

    /// <summary>All stand in their slots.</summary>
    protected abstract void Arrive();
}
