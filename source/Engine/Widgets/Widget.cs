using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Something that is drawn in its node's rectangle.</summary>
public abstract class Widget : Component
{
    /// <summary>Stops touches that no control takes. Controls take theirs anyway; pictures let them through.</summary>
    public bool Catches { get; set; }

    public UiRect Rect => rect ??= UiRect.Of(Node);
    UiRect? rect;

    public override void OnCreated() => rect = UiRect.Of(Node);

    public abstract void Draw(DrawList list);
}

/// <summary>A widget with a colour.</summary>
public abstract class Tinted : Widget
{
    public Vector4 Color { get; set; } = Vector4.One;

    public float Alpha
    {
        get => Color.W;
        set => Color = Color with { W = value };
    }

    /// <summary>Without colours, as locked things are shown.</summary>
    public bool Grey { get; set; }
}
