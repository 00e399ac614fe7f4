using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A switch. Its mark, a node below, is shown while it is on; of those that share a set only one is.</summary>
public sealed class Toggle : Control
{
    /// <summary>Path of the node that is shown while it is on.</summary>
    public string Mark { get; set; } = "Mark";
    /// <summary>Path of the node that is shown while it is off, if there is one.</summary>
    public string OffMark { get; set; } = "";

    /// <summary>Toggles below the same parent that share this word: choosing one lets go of the others. Empty: it stands alone.</summary>
    public string Set { get; set; } = "";

    /// <summary>Colour of the texts in it while it is on, where that differs.</summary>
    public Vector4? OnTextColor { get; set; }

    public Action<bool>? Changed;

    public bool On
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowMark();
            if (Node == null) return;
            if (value && Set.Length > 0) ReleaseOthers();
            Changed?.Invoke(value);
        }
    }

    public override void OnStart() => ShowMark();

    internal override void ShowState(bool usable) => TextColor = On ? OnTextColor : null;

    void ShowMark()
    {
        if (Node?.Find(Mark) is { } mark) mark.Active = On;
        if (OffMark.Length > 0 && Node?.Find(OffMark) is { } off) off.Active = !On;
    }

    void ReleaseOthers()
    {
        if (Node.Parent is not { } parent) return;
        foreach (var sibling in parent.Children)
            if (sibling.Get<Toggle>() is { } other && other != this && other.Set == Set) other.On = false;
    }

    public override bool Wants(TouchKind kind) => kind is TouchKind.Click or TouchKind.Down;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        if (kind == TouchKind.Click && Usable && !(On && Set.Length > 0)) On = !On;
    }
}
