/*
 * Turns touches into a number between two bounds and moves two nodes to match it. OnTouch assigns
 * Value, whose setter rounds, clamps and reports a change; ShowState then reads Share to place
 * fill and handle.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A value that is dragged along a line. The picture of the node "Fill" shows how much, the node "Handle" rides at its end.</summary>
public sealed class Slider : Control
{
    float value;

    public float Minimum { get; set; }
    public float Maximum { get; set; } = 1;
    public bool WholeNumbers { get; set; }
    public bool Vertical { get; set; }
    public Action<float>? Changed;

    public float Value
    {
        get => value;
        set
        {
            // The upper bound is raised to Minimum if it lies below, because Math.Clamp throws on
            // crossed bounds.
            float next = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Minimum, MathF.Max(Minimum, Maximum));
            if (next == this.value) return;
            // Stored before Changed runs, so a handler that reads Value sees the new number.
            this.value = next;
            Changed?.Invoke(next);
        }
    }

    float Share => Maximum > Minimum ? (value - Minimum) / (Maximum - Minimum) : 0;

    internal override void ShowState(bool usable)
    {
        if (Node.Find("Fill")?.Get<Image>() is { } fill) fill.Fill = Share;
        if (Node.Find("Handle") is not { } handle) return;
        var (low, size, at) = (Rect.Low, Rect.Size, handle.LocalPosition);
        handle.LocalPosition = Vertical ? new(at.X, low.Y + size.Y * Share, at.Z) : new(low.X + size.X * Share, at.Y, at.Z);
    }

    public override bool Wants(TouchKind kind) => kind is TouchKind.Down or TouchKind.Drag or TouchKind.Move;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        if (!Usable) return;
        if (kind == TouchKind.Move)
        {
            float step = WholeNumbers ? 1 : (Maximum - Minimum) / 10;
            Value += MathF.Sign(Vertical ? touch.Delta.Y : touch.Delta.X) * step;
            return;
        }
        // A side shorter than one unit counts as one, which avoids dividing by zero; touches
        // beyond the ends are clamped by Value.
        var at = (Canvas.ToLocal(Node, touch.Position) - Rect.Low) / Vector2.Max(Rect.Size, Vector2.One);
        Value = Minimum + (Maximum - Minimum) * (Vertical ? at.Y : at.X);
    }
}
