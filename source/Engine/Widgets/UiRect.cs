using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// A node's rectangle on the screen, in canvas units, y up. The node's local position is where its pivot lies and stays the truth:
/// anchors only move it along when the rectangle above changes its size.
/// </summary>
public sealed class UiRect : Component
{
    Vector2 anchorLow = new(0.5f), anchorHigh = new(0.5f), pivot = new(0.5f), beyond = new(100), size = new(100), anchor;
    bool unplaced;

    static UiRect() => Node.Moved += (node, keptPose) =>
    {
        if (Above(node) != null) Refit(node, follow: !keptPose);
    };

    /// <summary>Shares of the rectangle above at which the lower left corner is held.</summary>
    public Vector2 AnchorLow => anchorLow;
    /// <summary>The same for the upper right corner.</summary>
    public Vector2 AnchorHigh => anchorHigh;

    /// <summary>The point of the rectangle that lies at the node: 0 0 is its lower left, 1 1 its upper right corner.</summary>
    public Vector2 Pivot => pivot;

    /// <summary>How much larger it is than the box between its anchors.</summary>
    public Vector2 Beyond
    {
        get => beyond;
        set
        {
            beyond = value;
            if (Node != null) Fit(follow: true);
        }
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Offset
    {
        get => LocalPivot - anchor;
        set => LocalPivot = anchor + value;
    }

    public Vector2 Size
    {
        get => size;
        set => Beyond = value - (anchorHigh - anchorLow) * SizeAbove;
    }

    public float Width { get => size.X; set => Size = new(value, size.Y); }
    public float Height { get => size.Y; set => Size = new(size.X, value); }

    /// <summary>Lower left corner in the node's own space.</summary>
    public Vector2 Low => -pivot * size;
    public Vector2 High => Low + size;

    /// <summary>Puts the corners this far from their anchors; two zeros cover the anchors' box exactly.</summary>
    public void SetCorners(Vector2 low, Vector2 high)
    {
        Beyond = high - low;
        Offset = low + beyond * pivot;
    }

    /// <summary>How far the lower left corner is from its anchor.</summary>
    public Vector2 CornerLow => Offset - beyond * pivot;

    /// <summary>The node's rectangle; a node that has none yet gets one that covers all of the rectangle above.</summary>
    public static UiRect Of(Node node)
    {
        if (node.Get<UiRect>() is { } rect) return rect;
        rect = node.Add(new UiRect { anchorLow = default, anchorHigh = Vector2.One, beyond = default, unplaced = true });
        // A new rectangle is centred in the one above. A node that was given a position already keeps it.
        if (rect.LocalPivot == default) rect.Offset = default;
        return rect;
    }

    /// <summary>
    /// Left, top, width and height as drawn on the design canvas, from the top left corner of the rectangle above, y down.
    /// </summary>
    public void Place(float left, float top, float width, float height)
    {
        EndCovering();
        var frame = DesignSizeAbove;
        beyond = new Vector2(width, height) - (anchorHigh - anchorLow) * frame;
        Fit(follow: false);
        DesignLow = new(left, frame.Y - top - height);
    }

    /// <summary>Holds it at other edges or by another pivot without moving it on the design canvas.</summary>
    public void Hold(Vector2 low, Vector2 high, Vector2 by)
    {
        var (corner, wanted) = (DesignLow, DesignSize);
        (anchorLow, anchorHigh, pivot, unplaced) = (low, high, by, false);
        beyond = wanted - (high - low) * DesignSizeAbove;
        Fit(follow: false);
        DesignLow = corner;
    }

    /// <summary>A rectangle that only covered what is above it becomes one of its own, in the middle.</summary>
    internal void EndCovering()
    {
        if (unplaced) (anchorLow, anchorHigh, unplaced) = (new(0.5f), new(0.5f), false);
    }

    /// <summary>Its lower left corner seen from that of the rectangle above, on the design canvas.</summary>
    Vector2 DesignLow
    {
        get => Offset + AnchorIn(DesignSizeAbove, default) - pivot * DesignSize;
        set => Offset = value + pivot * DesignSize - AnchorIn(DesignSizeAbove, default);
    }

    /// <summary>Its size on a screen of the shape that all is designed for.</summary>
    public Vector2 DesignSize => beyond + (anchorHigh - anchorLow) * DesignSizeAbove;

    Vector2 DesignSizeAbove => Above(Node)?.DesignSize ?? Canvas.Design;
    Vector2 SizeAbove => Above(Node)?.size ?? Canvas.Full;

    Vector2 LocalPivot
    {
        get => new(Node.LocalPosition.X, Node.LocalPosition.Y);
        set => Node.LocalPosition = new(value, Node.LocalPosition.Z);
    }

    public override void OnCreated() => Fit(follow: false);

    /// <summary>The nearest rectangle above; plain nodes between do not count.</summary>
    static UiRect? Above(Node node) => node.Parent?.GetAbove<UiRect>();

    Vector2 AnchorIn(Vector2 frame, Vector2 framePivot) => (anchorLow + (anchorHigh - anchorLow) * pivot - framePivot) * frame;

    /// <summary>Takes its size from the rectangle above and, to follow its anchors, moves as far as they did.</summary>
    internal void Fit(bool follow)
    {
        var above = Above(Node);
        var frame = above?.size ?? Canvas.Full;
        var point = AnchorIn(frame, above?.pivot ?? new(0.5f));
        if (follow && point != anchor) LocalPivot += point - anchor;
        anchor = point;
        var (oldLow, oldSize) = (Low, size);
        size = beyond + (anchorHigh - anchorLow) * frame;
        if (size == oldSize && Low == oldLow) return;
        foreach (var child in Node.Children) Refit(child, follow: true);
    }

    static void Refit(Node node, bool follow)
    {
        if (node.Get<UiRect>() is { } rect) rect.Fit(follow);
        else foreach (var child in node.Children) Refit(child, follow);
    }
}
