using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A widget that a player works with: it can be disabled, is chosen by keys and moves when touched.</summary>
public abstract class Control : Component, ITouched
{
    public bool Interactable { get; set; } = true;

    /// <summary>It doesn't lean as most buttons do; nor does the frame that keys put round it.</summary>
    public bool Upright { get; set; }

    /// <summary>Of several the one that is open: pressing it changes nothing.</summary>
    public bool IsOpen { get; set; }

    /// <summary>Interactable itself and by all groups above.</summary>
    public bool Usable
    {
        get
        {
            if (!Interactable || !Enabled) return false;
            for (var node = Node; node != null; node = node.Parent)
                if (node.Get<Group>() is { Enabled: true, Interactable: false }) return false;
            return true;
        }
    }

    public UiRect Rect => UiRect.Of(Node);

    /// <summary>Where its middle is seen.</summary>
    internal Vector2 Middle => Canvas.ToScreen(Node, (Rect.Low + Rect.High) / 2);

    /// <summary>Usable, shown, its middle within the window, and nothing over it.</summary>
    public bool Reachable
    {
        get
        {
            if (!this.IsAlive() || !Usable || !Node.ActiveInTree) return false;
            var middle = Middle;
            // Beyond the edge nothing lies over what has slid out there.
            if (middle.X < 0 || middle.Y < 0 || middle.X > Screen.Width || middle.Y > Screen.Height) return false;
            for (var hit = Touches.NodeAt(middle); hit != null; hit = hit.Parent)
                if (hit == Node) return true;
            return false;
        }
    }

    /// <summary>How the whole control is moved for the eye; null at rest.</summary>
    internal virtual Motion? Motion => null;

    /// <summary>How far its content is pressed in.</summary>
    internal virtual Vector2 ContentOffset => default;

    /// <summary>In place of the colour of the texts in it.</summary>
    internal Vector4? TextColor { get; private protected set; }

    /// <summary>Right before it is drawn: pictures take the look of its state.</summary>
    internal virtual void ShowState(bool usable) { }

    public override void OnCreated() => UiRect.Of(Node);

    public abstract bool Wants(TouchKind kind);
    public abstract void OnTouch(TouchKind kind, PointerEvent touch);
}
