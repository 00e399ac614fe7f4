using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Lets arrow keys and gamepad walk from control to control; Enter or the lowest button clicks, or frames the first one. Only controls that a pointer
/// could reach count, so a pop-up keeps the walk to itself. Moving the pointer ends it.
/// </summary>
public static class Focus
{
    const float StickPushed = 0.6f, SidewaysCosts = 2.5f;

    static readonly List<Control> controls = [];
    static bool stickWasPushed;
    static Vector2 pointer;

    /// <summary>The control that is framed; null while the pointer is in use.</summary>
    public static Control? Current { get; private set; }

    internal static void Frame()
    {
        if (Input.Pointer != pointer || Input.PointerPressed || Current != null && !Current.Reachable) Current = null;
        pointer = Input.Pointer;
        if (Touches.Selected?.Get<InputField>() != null) return;
        var way = Direction();
        bool clicks = Input.WasPressed(Key.Enter) || Input.WasPressed(PadButton.South);
        if (way != default || clicks && Current == null) Walk(way);
        else if (clicks) Touches.Click(Current!.Node);
    }

    static Vector2 Direction()
    {
        static int Pair(Key less, Key more, PadButton padLess, PadButton padMore)
            => (Input.WasPressed(more) || Input.WasPressed(padMore) ? 1 : 0) - (Input.WasPressed(less) || Input.WasPressed(padLess) ? 1 : 0);
        var way = new Vector2(Pair(Key.Left, Key.Right, PadButton.Left, PadButton.Right), Pair(Key.Up, Key.Down, PadButton.Up, PadButton.Down));
        var stick = new Vector2(Input.Axis(PadAxis.LeftX), Input.Axis(PadAxis.LeftY));
        bool pushed = stick.Length() > StickPushed;
        if (pushed && !stickWasPushed) way += MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? new(MathF.Sign(stick.X), 0) : new(0, MathF.Sign(stick.Y));
        stickWasPushed = pushed;
        return way;
    }

    static void Walk(Vector2 way)
    {
        if (Current is { } now && ((ITouched)now).Wants(TouchKind.Move) && now.Usable && way.Y == 0)
        {
            Touches.Send(now.Node, TouchKind.Move, new() { Delta = new(way.X, -way.Y) });
            return;
        }
        controls.Clear();
        foreach (var canvas in Canvas.All)
            if (canvas.Node.ActiveInTree) Collect(canvas.Node);
        var from = Current != null ? Current.Middle : default;
        Control? best = null;
        float least = float.MaxValue;
        foreach (var control in controls)
        {
            if (control == Current || !control.Reachable) continue;
            float cost;
            if (Current == null) cost = IsNextStep(control) ? 0 : 1 + control.Middle.LengthSquared();
            else
            {
                var there = control.Middle - from;
                float along = Vector2.Dot(there, way), aside = MathF.Abs(there.X * way.Y - there.Y * way.X);
                if (along <= 1) continue;
                cost = along + aside * SidewaysCosts;
            }
            if (cost < least) (best, least) = (control, cost);
        }
        Current = best ?? Current;
    }

    /// <summary>The yellow button is what most players want.</summary>
    static bool IsNextStep(Control control) => control.Node.Get<Image>()?.Sprite?.Drawing == "btn-1";

    static void Collect(Node node)
    {
        if (!node.Active || node.Get<Group>() is { Enabled: true } group && !(group.TakesFocus && group.Interactable)) return;
        if (node.Get<Control>() is { Enabled: true } and not (ScrollView or Scrollbar) and var control && !controls.Contains(control)) controls.Add(control);
        foreach (var child in node.Children) Collect(child);
    }
}
