/*
 * Turns what pointer and fingers do into events for nodes, once a frame after input is up to date.
 * Frame compares what is down now with the touches in held and calls Press, Move or Release for
 * them, or Hover when nothing is held. NodeAt finds the innermost node under a pixel, Wanting
 * climbs from there to one that wants the event, and Send delivers it. Press fixes the receivers
 * on which Move and Release rely. Focus has its turn last and acts through Click, Select and Send.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Brings pointer and fingers to the widgets under them, at the start of each frame.</summary>
public static class Touches
{
    /// <summary>Canvas units that a press may slip before it is a drag.</summary>
    const float Slip = 9;
    const long Mouse = long.MinValue;

    static readonly Dictionary<long, PointerEvent> held = [];
    static readonly PointerEvent hover = new();
    static readonly List<long> lifted = [];
    /// <summary>
    /// Shared by mouse and fingers. Hover and Press change it, Move does not: a touch that slides
    /// enters and leaves nothing.
    /// </summary>
    static Node? entered;
    static (Node? Node, Vector2 At) lastPress;
    static PressEcho echo;

    /// <summary>The control that typing goes to.</summary>
    public static Node? Selected { get; private set; }

    internal static void Start()
    {
        // The first use of Input runs its static constructor, which subscribes to FrameStarting.
        // Handlers run in the order they were added, so Frame sees the presses of this frame, not
        // of the last.
        _ = Input.Pointer;   // input takes its turn first
        Loop.FrameStarting += Frame;
    }

    internal static void Reset() => (lastPress, echo) = (default, default);

    /// <summary>The innermost node at a pixel that takes touches; null over the bare scene.</summary>
    public static Node? NodeAt(Vector2 pixel)
    {
        for (int i = Canvas.All.Count - 1; i >= 0; i--)
        {
            var canvas = Canvas.All[i];
            if (!canvas.Enabled || !canvas.Node.ActiveInTree || canvas.ToPixels() is not { } view || !BlocksAbove(canvas.Node)) continue;
            if (Hit(canvas.Node, view, pixel, top: true) is { } hit) return hit;
        }
        return null;
    }

    /// <summary>
    /// Hit begins at the canvas's own node, so a group further up that lets touches through must be
    /// looked for here.
    /// </summary>
    static bool BlocksAbove(Node node)
    {
        for (var above = node.Parent; above != null; above = above.Parent)
            if (above.Get<Group>() is { Enabled: true, BlocksTouches: false }) return false;
        return true;
    }

    static Node? Hit(Node node, in Matrix4x4 view, Vector2 pixel, bool top = false)
    {
        if (!node.Active) return null;
        bool takes = false, masked = false;
        UiRect? rect = null;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.Enabled) continue;
            switch (component)
            {
                case Canvas when !top: return null;
                case Group { BlocksTouches: false }: return null;
                case UiRect own: rect = own; break;
                case Mask: masked = true; break;
            }
            takes |= component is Widget { Catches: true } || component is ITouched touched && TakesPointer(touched);
        }
        bool inside = rect != null && (takes || masked) && Contains(rect, Canvas.ToLocal(node.Matrix * view, pixel));
        // A mask cuts off children outside its rect, and without a rect all of them. Unmasked
        // children are tried even where their parent is missed, as they may stick out of it.
        if (masked && !inside) return null;
        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (Hit(node.Children[i], view, pixel) is { } hit) return hit;
        return takes && inside ? node : null;
    }

    static bool Contains(UiRect rect, Vector2 p) => p.X >= rect.Low.X && p.Y >= rect.Low.Y && p.X <= rect.High.X && p.Y <= rect.High.Y;

    static bool TakesPointer(ITouched touched)
    {
        // Relies on the order of TouchKind. A component that wants only Select or Move, for
        // example, does not make its node a target.
        for (var kind = TouchKind.Enter; kind <= TouchKind.Scroll; kind++)
            if (touched.Wants(kind)) return true;
        return touched.Wants(TouchKind.BeginDrag);
    }

    static void Frame()
    {
        // A finger moves the pointer too: while one is down, only fingers count.
        lifted.Clear();
        // Starts as all that is held; fingers still down are struck off below. With 1 and 2 held
        // and fingers 2 and 3 down, 2 moves, 3 is pressed and 1 is released. Being a copy, it also
        // lets Release change held during the loop.
        foreach (long id in held.Keys) lifted.Add(id);
        foreach (var finger in Input.Fingers)
        {
            if (!lifted.Remove(finger.Id)) Press(finger.Id, finger.Position);
            else Move(held[finger.Id], finger.Position);
        }
        bool mouse = held.TryGetValue(Mouse, out var pointer);
        lifted.Remove(Mouse);
        foreach (long id in lifted) Release(id);
        if (mouse) Move(pointer!, Input.Pointer);
        else if (Input.PointerPressed && Input.Fingers.Count == 0 && lifted.Count == 0) Press(Mouse, Input.Pointer);
        // Known from before the press above, so a touch that begins now is released in a later
        // frame at the earliest.
        if (mouse && !Input.PointerDown) Release(Mouse);
        if (held.Count == 0) Hover();
        if (Selected != null && (!Selected.Alive || !Selected.ActiveInTree)) Select(null);
        if (Selected != null) Send(Selected, TouchKind.UpdateSelected, hover);
        Focus.Frame();
    }

    static void Hover()
    {
        bool moved = Input.Pointer != hover.Position;
        // Under a pointer at rest nodes may still come and go, so it looks again every eighth
        // frame. The wheel never waits.
        if (!moved && Input.Wheel == default && Clock.FrameCount % 8 != 0) return;
        (hover.Delta, hover.Position, hover.Wheel) = (Input.Pointer - hover.Position, Input.Pointer, Input.Wheel);
        hover.Over = NodeAt(Input.Pointer);
        Enter(Wanting(hover.Over, TouchKind.Enter), hover);
        if (Input.Wheel != default) Send(Wanting(hover.Over, TouchKind.Scroll), TouchKind.Scroll, hover);
    }

    static void Enter(Node? node, PointerEvent touch)
    {
        if (node == entered) return;
        if (entered.IsAlive()) Send(entered, TouchKind.Exit, touch);
        entered = node;
        Send(node, TouchKind.Enter, touch);
    }

    static void Press(long id, Vector2 at)
    {
        var touch = held[id] = new() { Finger = id, Position = at, Start = at, Over = NodeAt(at) };
        Enter(Wanting(touch.Over, TouchKind.Enter), touch);
        // The receivers may differ: on a button in a list, the button can get press and click
        // while the list gets the drag.
        touch.Pressed = Wanting(touch.Over, TouchKind.Down);
        touch.ForClick = Wanting(touch.Over, TouchKind.Click);
        touch.ForDrag = Wanting(touch.Over, TouchKind.Drag) ?? Wanting(touch.Over, TouchKind.BeginDrag);
        // Only a press close to the last one can be an echo: at a canvas scale of 2, less than 18
        // pixels away. Further off, the player has aimed anew.
        bool isElsewhere = lastPress.Node != null && lastPress.Node != touch.Pressed && Vector2.Distance(at, lastPress.At) < Slip * Canvas.Scale;
        // An echo loses press and click but can still drag. It leaves lastPress alone, so the next
        // press is compared with the node really hit. If the screen changes after a press at 0 and
        // more follow every 0.3 seconds, those at 0.3, 0.6 and 0.9 are swallowed and 1.2 counts;
        // in a row 0.6 already does.
        if (echo.Hears(isElsewhere, AreOfOneRow(lastPress.Node, touch.Pressed))) touch.Pressed = touch.ForClick = null;
        else lastPress = (touch.Pressed, at);
        Select(Wanting(touch.Over, TouchKind.Select));
        Send(touch.Pressed, TouchKind.Down, touch);
        Send(touch.ForDrag, TouchKind.MayDrag, touch);
    }

    /// <summary>The same button on two cards.</summary>
    static bool AreOfOneRow(Node? one, Node? other)
    {
        const int deepest = 3;   // levels below the row
        if (!one.IsAlive() || one.Name != other?.Name) return false;
        // Both climb in step, so buttons directly on two cards meet at the row in the second
        // round. Nodes at different depths do not match.
        for (int i = 0; i < deepest; i++)
        {
            (one, other) = (one?.Parent, other?.Parent);
            if (one != null && one == other) return true;
        }
        return false;
    }

    static void Move(PointerEvent touch, Vector2 to)
    {
        if (to == touch.Position) return;
        (touch.Delta, touch.Position) = (to - touch.Position, to);
        touch.Over = NodeAt(to);
        if (touch.ForDrag == null) return;
        if (!touch.Dragging && Vector2.Distance(to, touch.Start) > Slip * Canvas.Scale)
        {
            touch.Dragging = true;
            // A node that takes both press and drag keeps its press, and is still clicked if let
            // go over it.
            if (touch.ForDrag != touch.Pressed)
            {
                // A list that is dragged takes the press away from the button it began on.
                Send(touch.Pressed, TouchKind.Up, touch);
                touch.Pressed = touch.ForClick = null;
            }
            Send(touch.ForDrag, TouchKind.BeginDrag, touch);
        }
        // The first Drag follows BeginDrag at once, and its Delta is only the latest move, not the
        // whole way from Start.
        if (touch.Dragging) Send(touch.ForDrag, TouchKind.Drag, touch);
    }

    static void Release(long id)
    {
        held.Remove(id, out var touch);
        // Looked up again, because the screen may have changed under a finger that lay still.
        touch!.Over = NodeAt(touch.Position);
        Send(touch.Pressed, TouchKind.Up, touch);
        if (touch.ForClick != null && Wanting(touch.Over, TouchKind.Click) == touch.ForClick) Send(touch.ForClick, TouchKind.Click, touch);
        if (!touch.Dragging) return;
        Send(Wanting(touch.Over, TouchKind.Drop), TouchKind.Drop, touch);
        Send(touch.ForDrag, TouchKind.EndDrag, touch);
    }

    /// <summary>The nearest node from here up with a component that wants this.</summary>
    static Node? Wanting(Node? node, TouchKind kind)
    {
        for (; node != null; node = node.Parent)
            for (int i = 0; i < node.Components.Count; i++)
                if (node.Components[i] is ITouched { } touched && node.Components[i].Enabled && touched.Wants(kind)) return node;
        return null;
    }

    internal static void Send(Node? node, TouchKind kind, PointerEvent touch)
    {
        if (!node.IsAlive()) return;
        for (int i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (component is not ITouched touched || !component.Enabled || !touched.Wants(kind)) continue;
            try { touched.OnTouch(kind, touch); }
            catch (Exception e) { Log.Exception(node.Path, e); }
            // A handler may destroy its own node; the remaining components then hear nothing.
            if (!node.Alive) return;
        }
    }

    /// <summary>Gives the keyboard to a node, or to none.</summary>
    public static void Select(Node? node)
    {
        if (node == Selected) return;
        var last = Selected;
        // Set before both events, so that their handlers already see the new node here.
        Selected = node;
        Send(last, TouchKind.Deselect, hover);
        Send(node, TouchKind.Select, hover);
    }

    /// <summary>Does to a node what a click on it does; for keys, gamepads and scripts.</summary>
    public static void Click(Node node)
    {
        // This touch never enters held: it brings no drag, no selection and no echo check, for
        // which Focus has its own.
        var touch = new PointerEvent { Over = node, Position = Canvas.ToScreen(node, UiRect.Of(node).Low + UiRect.Of(node).Size / 2) };
        Send(Wanting(node, TouchKind.Down), TouchKind.Down, touch);
        Send(Wanting(node, TouchKind.Up), TouchKind.Up, touch);
        Send(Wanting(node, TouchKind.Click), TouchKind.Click, touch);
    }
}
