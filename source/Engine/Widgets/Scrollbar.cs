using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Shows which part of a long list is seen, and moves it. Its handle is the node "Handle".
/// A vertical one stands at 1 at the list's beginning and at 0 at its end, a horizontal one the other way round.
/// While everything can be seen it is not.
/// </summary>
public sealed class Scrollbar : Control
{
    float value;

    public bool Vertical { get; set; } = true;

    /// <summary>Share of the list that is seen.</summary>
    public float Part { get; set; } = 1;

    public Action<float>? Changed;

    public float Value
    {
        get => value;
        set
        {
            float next = Maths.Clamp01(value);
            if (next == this.value) return;
            this.value = next;
            Changed?.Invoke(next);
        }
    }

    /// <summary>Follows the list without telling it.</summary>
    internal void Follow(float at, float part) => (value, Part) = (Maths.Clamp01(at), Maths.Clamp01(part));

    bool HasUse => Part < 1;

    internal override void ShowState(bool usable)
    {
        if (Node.Get<Image>() is { } track) track.Enabled = HasUse;
        if (Node.Find("Handle") is not { } node) return;
        const float shortest = 0.08f;
        var handle = UiRect.Of(node);
        float part = MathF.Max(Part, shortest);
        node.Active = HasUse;
        var size = Vertical ? new Vector2(Rect.Width, Rect.Height * part) : new(Rect.Width * part, Rect.Height);
        handle.Size = size;
        var low = Rect.Low + (Rect.Size - size) * (Vertical ? new Vector2(0, value) : new(value, 0));
        node.LocalPosition = new(low + size * handle.Pivot, node.LocalPosition.Z);
    }

    public override bool Wants(TouchKind kind) => HasUse && kind is (TouchKind.Down or TouchKind.Drag);

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        var at = (Canvas.ToLocal(Node, touch.Position) - Rect.Low) / Vector2.Max(Rect.Size, Vector2.One);
        float way = MathF.Max(1 - Part, 0.01f);
        Value = ((Vertical ? at.Y : at.X) - Part / 2) / way;
    }
}
