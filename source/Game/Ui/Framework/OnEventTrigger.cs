/*
 * Passes touches on a node to bound callbacks, through two independent components. OnEventTrigger
 * has a delegate field per kind, and slot maps a kind to its field for both Wants and OnTouch.
 * EventTrigger keeps a dictionary by kind instead, so it needs no mapping and takes any kind. An
 * unbound kind is ignored by the first but throws in the second.
 */
namespace Overdrift.Game;

public delegate void _pointEvent(PointerEvent data);
public delegate void _baseEvent(PointerEvent data);
public delegate void _axisEvent(PointerEvent data);

/// <summary>Hands what happens to its node to the callbacks that a screen bound for it, in the order of their binding.</summary>
public sealed class OnEventTrigger : Component, ITouched
{
    public _pointEvent? _onBeginDrag, _onDrag, _onDrop, _onEndDrag, _onInitializePotentialDrag;
    public _pointEvent? _onPointerClick, _onPointerDown, _onPointerEnter, _onPointerExit, _onPointerUp, _onScroll;
    /// <summary>
    /// Bind reaches neither these nor _onMove; they are filled by assigning the field itself.
    /// </summary>
    public _baseEvent? _onCancel, _onDeselect, _onSelect, _onSubmit, _onUpdateSelected;
    public _axisEvent? _onMove;

    /// <summary>False for an event that is not a pointer's.</summary>
    internal bool Bind(TouchKind kind, _pointEvent callback)
    {
        switch (kind)
        {
            case TouchKind.Enter: _onPointerEnter += callback; break;
            case TouchKind.Exit: _onPointerExit += callback; break;
            case TouchKind.Down: _onPointerDown += callback; break;
            case TouchKind.Up: _onPointerUp += callback; break;
            case TouchKind.Click: _onPointerClick += callback; break;
            case TouchKind.Drag: _onDrag += callback; break;
            case TouchKind.Drop: _onDrop += callback; break;
            case TouchKind.Scroll: _onScroll += callback; break;
            case TouchKind.MayDrag: _onInitializePotentialDrag += callback; break;
            case TouchKind.BeginDrag: _onBeginDrag += callback; break;
            case TouchKind.EndDrag: _onEndDrag += callback; break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// Typed as Delegate because the fields have three delegate types. A kind added to Bind needs
    /// its arm here too, or its callbacks would never run.
    /// </summary>
    Delegate? slot(TouchKind kind) => kind switch
    {
        TouchKind.Enter => _onPointerEnter,
        TouchKind.Exit => _onPointerExit,
        TouchKind.Down => _onPointerDown,
        TouchKind.Up => _onPointerUp,
        TouchKind.Click => _onPointerClick,
        TouchKind.Drag => _onDrag,
        TouchKind.Drop => _onDrop,
        TouchKind.Scroll => _onScroll,
        TouchKind.MayDrag => _onInitializePotentialDrag,
        TouchKind.BeginDrag => _onBeginDrag,
        TouchKind.EndDrag => _onEndDrag,
        TouchKind.Select => _onSelect,
        TouchKind.Deselect => _onDeselect,
        TouchKind.UpdateSelected => _onUpdateSelected,
        TouchKind.Submit => _onSubmit,
        TouchKind.Cancel => _onCancel,
        TouchKind.Move => _onMove,
        _ => null,
    };

    public bool Wants(TouchKind kind) => slot(kind) != null;

    public void OnTouch(TouchKind kind, PointerEvent touch)
    {
        // The three types share a signature but do not convert to each other, so each needs its
        // own case. Null matches none and the touch is dropped.
        switch (slot(kind))
        {
            case _pointEvent callbacks: callbacks(touch); break;
            case _baseEvent callbacks: callbacks(touch); break;
            case _axisEvent callbacks: callbacks(touch); break;
        }
    }
}

/// <summary>The same for any event, by its kind: one entry for each, with all its callbacks.</summary>
public sealed class EventTrigger : Component, ITouched
{
    readonly Dictionary<TouchKind, Action<PointerEvent>> entries = [];

    public int EntryCount => entries.Count;

    /// <summary>
    /// A callback added twice for a kind runs twice. Two callbacks for Click still count as one in
    /// EntryCount.
    /// </summary>
    public void Add(TouchKind kind, Action<PointerEvent> callback)
        => entries[kind] = entries.TryGetValue(kind, out var bound) ? bound + callback : callback;

    public bool Wants(TouchKind kind) => entries.ContainsKey(kind);
    /// <summary>
    /// Needs an entry for the kind, so Wants must be true first: the indexer throws
    /// KeyNotFoundException otherwise.
    /// </summary>
    public void OnTouch(TouchKind kind, PointerEvent touch) => entries[kind](touch);
}
