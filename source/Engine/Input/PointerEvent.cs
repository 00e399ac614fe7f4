using System.Numerics;

namespace Overdrift.Engine;

/// <summary>What can happen to a node on the screen; the numbers are those that screens bind their callbacks by.</summary>
public enum TouchKind
{
    Enter, Exit, Down, Up, Click, Drag, Drop, Scroll, UpdateSelected, Select, Deselect, Move, MayDrag, BeginDrag, EndDrag, Submit, Cancel,
}

/// <summary>One pointer or finger from press to release.</summary>
public sealed class PointerEvent
{
    /// <summary>Pixels from the top left.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }
    /// <summary>Way since the last event.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 Wheel { get; internal set; }
    public bool Dragging { get; internal set; }
    /// <summary>The innermost node under it that takes touches.</summary>
    public Node? Over { get; internal set; }
    /// <summary>The node that it was pressed on.</summary>
    public Node? Pressed { get; internal set; }

    internal long Finger;
    internal Node? ForClick, ForDrag;
}

/// <summary>A component that hears what happens to its node. The innermost node that wants an event gets it, no other.</summary>
public interface ITouched
{
    bool Wants(TouchKind kind);
    void OnTouch(TouchKind kind, PointerEvent touch);
}
