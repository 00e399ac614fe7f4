using System.Numerics;

namespace Overdrift.Game;

/// <summary>How a list is laid out, in canvas units.</summary>
public sealed class ScrollViewData<TOwner, TRow, TItem>
    where TOwner : class, IScrollView<TOwner, TRow, TItem>
    where TItem : ScrollViewItem<TOwner, TRow, TItem>
{
    public required TOwner currentView;
    /// <summary>The node that the list fills.</summary>
    public required Node father;
    public Vector2 itemSize;
    /// <summary>What is seen at once.</summary>
    public Vector2 scrollViewSize;
    /// <summary>Free between two items, across and down.</summary>
    public Vector2 spacing;
    /// <summary>Free before the first item, at the left and at the top.</summary>
    public Vector2 distanceStartPoint;
    public ScrollDirectionType direction;
}
