namespace Overdrift.Engine;

/// <summary>Shows what lies below its node only within its rectangle or, with a sprite, only where that covers.</summary>
public sealed class Mask : Widget
{
    /// <summary>Its cover counts, its colour does not. One such mask works at a time, rectangles add up.</summary>
    public Sprite? Sprite { get; set; }

    internal void Begin(DrawList list) => list.Narrow(Rect.Low, Rect.High, Sprite);

    public override void Draw(DrawList list) { }
}
