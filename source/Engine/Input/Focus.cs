using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Lets arrow keys and gamepad walk from control to control; Enter or the lowest button clicks, or frames the first one. Only controls that a pointer
/// could reach count, so a pop-up keeps the walk to itself; lists scroll along. A list with nothing to press in it is framed itself, and arrows
/// move it. Moving the pointer ends the walk.
/// </summary>
public static class Focus
{
    /// <summary>A stick counts as pushed beyond the first value and as let go below the second, so that trembling in between is no second push.</summary>
    const float StickPushed = 0.6f, StickLetGo = 0.4f;
    /// <summary>To change between up-down and sideways, a held stick must point this many times further the new way than the old one.</summary>
    const float StickTurns = 1.4f;
    /// <summary>The nearest control wins: a metre aside counts like SidewaysCosts ahead, one that lies further aside than Widest times ahead is never taken, and the yellow button counts as nearer than it is.</summary>
    const float SidewaysCosts = 2.5f, Widest = 5, Wanted = 0.6f;
    /// <summary>Share of a list that one press moves.</summary>
    const float Page = 0.5f;
    /// <summary>Seconds after which a held direction walks on, and from then on for each step.</summary>
    const double HoldTime = 0.4, RepeatTime = 0.11;
    /// <summary>When the framed control disappears, another one is looked for on the next screen: every AskEvery frames, for Patience frames.</summary>
    const int Patience = 90, AskEvery = 6;

    static readonly List<Control> controls = [];
    static Vector2 pointer, held, search, stickWay;
    static double repeatAt;
    static long lostAt = -Patience;
    static Control? last;
    /// <summary>Its press has brought a page over it: from there the walk comes back to it. Not where a yellow button was pressed on the page: the opener may have a price.</summary>
    static Control? opener;
    /// <summary>The framed one was pressed since the walk came to it; it is yellow.</summary>
    static bool pressed, accepted;
    /// <summary>The framed one took the place of the last, which its press had closed.</summary>
    static bool wentOn;
    static PressEcho echo;

    /// <summary>The control that is framed; null while the pointer is in use.</summary>
    public static Control? Current { get; private set; }

    internal static void Reset() => (Current, last, opener, pointer, search, held, stickWay, lostAt, wentOn, echo) = (null, null, null, default, default, default, default, -Patience, false, default);

    internal static void Frame()
    {
        Keep();
        var way = Direction();
        if (Touches.Selected?.Get<InputField>() is { } field)
        {
            if (field == Current && field.Kind == TypingKind.Number && Input.UsesPad)
            {
                field.Dial(way, Input.WasPressed(PadButton.South));
                return;
            }
            // A gamepad can't type: its button means what is framed.
            if (!Input.WasPressed(PadButton.South) && (way == default || !MayLeave(field))) return;
            Touches.Select(null);
            Current ??= field;
            if (way == default && Current == field) return;
        }
        bool clicks = Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter) || Input.WasPressed(PadButton.South);
        if (way != default) Walk(way);
        else if (clicks && Current == null) FrameFirst();
        else if (clicks) Press(Current!);
        else if (search != default && Current is { } from && !WalkInList(from, search)) search = default;
    }

    /// <summary>Ends the walk with the pointer; where the control has gone, one of the next screen takes its place.</summary>
    static void Keep()
    {
        if (Input.Pointer != pointer || Input.PointerPressed)
        {
            (pointer, Current, opener, search, lostAt) = (Input.Pointer, null, null, default, -Patience);
            return;
        }
        if (Current != null && !Current.Reachable && !IsScrolledAway(Current))
        {
            var card = Current.IsAlive() ? Current.Node.Parent?.GetAbove<Control>() : null;
            if (pressed && IsCovered(Current)) opener = Current;
            else if (accepted) opener = null;
            (Current, last, search, lostAt) = (null, null, default, Clock.FrameCount);
            // What was bought is no longer for sale, but its card is still there.
            if (card is { Reachable: true } and not ScrollView)
            {
                Choose(card);
                wentOn = true;
            }
        }
        long since = Clock.FrameCount - lostAt;
        // Who plays with a gamepad always sees where the next press goes.
        if (Current == null && (since < Patience || Input.UsesPad) && since % AskEvery == AskEvery - 1)
        {
            Walk(default);
            wentOn = true;
        }
    }

    /// <summary>The press that only frames something is none yet; one right after it may still mean what was there before.</summary>
    static void FrameFirst()
    {
        Walk(default);
        wentOn = true;
        echo.Hears(false);
    }

    static void Press(Control control)
    {
        if (control is ScrollView) return;
        // Who presses again and again means one button, and not what came up meanwhile.
        if (echo.Hears(wentOn)) return;
        (wentOn, pressed, accepted) = (false, true, IsNextStep(control));
        if (!control.Reachable)
        {
            ListOf(control)?.Reveal(control.Rect);
            return;
        }
        Touches.Click(control.Node);
        if (control is InputField { Usable: true }) Touches.Select(control.Node);
    }

    /// <summary>Arrow keys belong to what is typed. In an empty field they have nothing to do, and a gamepad never has.</summary>
    static bool MayLeave(InputField field)
        => field.text.Length == 0 && Input.Composition.Length == 0
            || !(Input.IsDown(Key.Left) || Input.IsDown(Key.Right) || Input.IsDown(Key.Up) || Input.IsDown(Key.Down));

    static Vector2 Direction()
    {
        static int Pair(Key less, Key more, PadButton padLess, PadButton padMore)
            => (Input.IsDown(more) || Input.IsDown(padMore) ? 1 : 0) - (Input.IsDown(less) || Input.IsDown(padLess) ? 1 : 0);
        var way = new Vector2(Pair(Key.Left, Key.Right, PadButton.Left, PadButton.Right), Pair(Key.Up, Key.Down, PadButton.Up, PadButton.Down));
        way = Vector2.Clamp(way + Stick(), -Vector2.One, Vector2.One);
        bool isNew = way != held;
        held = way;
        if (way == default || !isNew && (Current == null || Clock.UnscaledNow < repeatAt)) return default;
        repeatAt = Clock.UnscaledNow + (isNew ? HoldTime : RepeatTime);
        return way;
    }

    static Vector2 Stick()
    {
        var stick = new Vector2(Input.Axis(PadAxis.LeftX), Input.Axis(PadAxis.LeftY));
        if (stick.Length() < (stickWay == default ? StickPushed : StickLetGo)) return stickWay = default;
        float across = MathF.Abs(stick.X) * (stickWay.X != 0 ? StickTurns : 1), down = MathF.Abs(stick.Y) * (stickWay.Y != 0 ? StickTurns : 1);
        return stickWay = across > down ? new(MathF.Sign(stick.X), 0) : new(0, MathF.Sign(stick.Y));
    }

    /// <param name="way">In pixels, y down; none to begin.</param>
    static void Walk(Vector2 way)
    {
        search = default;
        if (Current is { } now)
        {
            if (way.Y == 0 && now.Usable && now.Node.Components.Any(static one => one is ITouched touched && touched.Wants(TouchKind.Move)))
            {
                Touches.Send(now.Node, TouchKind.Move, new() { Delta = new(way.X, -way.Y) });
                return;
            }
            if (now is ScrollView list && list.Moves(way) && list.GlideBy(-new Vector2(way.X, -way.Y) * list.Frame.Size * Page)) return;
            if (WalkInList(now, way)) return;
        }
        controls.Clear();
        foreach (var canvas in Canvas.All)
            if (canvas.Node.ActiveInTree && MayFocusBelow(canvas.Node.Parent)) Collect(canvas.Node);
        if (Current == null && (last ?? opener) is { Reachable: true } known && controls.Contains(known))
        {
            Choose(known);
            opener = null;
        }
        else if (Best(way, control => control.Reachable) is { } best) Choose(Current == null ? FirstBeside(best) : best);
    }

    /// <summary>The frame goes there, as if the player had walked.</summary>
    public static void Choose(Control control)
    {
        (Current, last, lostAt, wentOn, pressed, accepted) = (control, control, -Patience, false, false, false);
        ListOf(control)?.Reveal(control.Rect);
    }

    // ---- Lists --------------------------------------------------------------------------------------------------

    internal static ScrollView? ListOf(Control control)
        => control.Node.Parent?.GetAbove<ScrollView>() is { } list && IsBelow(control.Node, list.ContentRect.Node) ? list : null;

    /// <summary>A list is begun at its top.</summary>
    static Control FirstBeside(Control control) => ListOf(control) is not { } list ? control
        : controls.Where(other => ListOf(other) == list && other.Reachable).MinBy(static other => other.Middle.LengthSquared())!;

    /// <summary>Out of sight, but nothing lies over its list.</summary>
    static bool IsScrolledAway(Control control)
        => control.IsAlive() && control.Node.ActiveInTree && control.Usable && ListOf(control) is { Reachable: true };

    /// <summary>It is there as before, but out of reach.</summary>
    static bool IsCovered(Control control) => control.IsAlive() && control.Node.ActiveInTree && control.Usable && MayFocusBelow(control.Node);

    static bool IsBelow(Node? node, Node above)
    {
        while (node != null && node != above) node = node.Parent;
        return node == above;
    }

    /// <summary>To the next one in the list, seen or not. A long list may have to move before it has one: then the search goes on meanwhile.</summary>
    static bool WalkInList(Control from, Vector2 way)
    {
        if (ListOf(from) is not { } list || !list.Moves(way)) return false;
        controls.Clear();
        Collect(list.ContentRect.Node);
        if (Best(way, static control => control.Usable) is { } next)
        {
            search = default;
            Choose(next);
            return true;
        }
        if (search == default && !list.GlideBy(-new Vector2(way.X, -way.Y) * (from.Rect.Size + new Vector2(20)))) return false;
        search = way;
        return list.Glides;
    }

    // ---- Which one ----------------------------------------------------------------------------------------------

    static Control? Best(Vector2 way, Func<Control, bool> counts)
    {
        // Not from a corner: there is the way back, and whoever presses twice would leave.
        var from = Current != null ? Current.Middle : new Vector2(Screen.Width, Screen.Height) / 2;
        Control? best = null;
        float least = float.MaxValue;
        foreach (var control in controls)
        {
            if (control == Current || !counts(control)) continue;
            float cost;
            // Where no button is yellow all of them may cost something: a second press on the way in must not pay.
            if (Current == null) cost = IsNextStep(control) ? 0 : control.IsOpen ? 0.5f : 1 + (control.Middle - from).LengthSquared();
            else
            {
                var there = control.Middle - from;
                float along = Vector2.Dot(there, way), aside = MathF.Abs(there.X * way.Y - there.Y * way.X);
                if (along <= 1 || aside > along * Widest || !IsBeyond(control, way)) continue;
                cost = (along + aside * SidewaysCosts) * (IsNextStep(control) ? Wanted : 1);
            }
            if (cost < least) (best, least) = (control, cost);
        }
        return best;
    }

    /// <summary>What lies beside the framed one is neither above nor below it, though its middle may be a little.</summary>
    static bool IsBeyond(Control control, Vector2 way)
    {
        float half = Reach(control, way);
        return Vector2.Dot(control.Middle - Current!.Middle, way) > MathF.Min(half, Reach(Current, way));
    }

    /// <summary>Pixels from a control's middle to its edge.</summary>
    static float Reach(Control control, Vector2 way)
    {
        var corner = Vector2.Abs(Canvas.ToScreen(control.Node, control.Rect.High) - control.Middle);
        return way.X != 0 ? corner.X : corner.Y;
    }

    /// <summary>The yellow button is what most players want.</summary>
    static bool IsNextStep(Control control) => control.Node.Get<Image>()?.Sprite?.Drawing == "btn-1";

    /// <summary>A layer of its own still belongs to what lies above it.</summary>
    static bool MayFocusBelow(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Get<Group>() is { Enabled: true } group && !(group.TakesFocus && group.Interactable)) return false;
        return true;
    }

    static void Collect(Node node)
    {
        if (!node.Active || node.Get<Group>() is { Enabled: true } group && !(group.TakesFocus && group.Interactable)) return;
        if (node.Get<Control>() is { Enabled: true } and not Scrollbar and var control && !controls.Contains(control) && (control is not ScrollView list || IsRead(list)))
            controls.Add(control);
        foreach (var child in node.Children) Collect(child);
    }

    /// <summary>Longer than its window, and nothing in it can be pressed.</summary>
    static bool IsRead(ScrollView list) => list.IsLonger && !list.ContentRect.Node.Walk().Any(static node => node.ActiveInTree && node.Get<Control>() is { Usable: true } and not (ScrollView or Scrollbar));
}
