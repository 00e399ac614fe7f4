using System.Numerics;

namespace Overdrift.Game;

/// <summary>A few rows that are always there: for more than fit, take a <see cref="ScrollViewBase{TOwner, TRow, TItem}"/>.</summary>
public static class FixedRows
{
    /// <summary>
    /// Adds a row behind those that a node has: this far below the last one or, across, to its right. The first begins at the
    /// node's upper left corner. Null when there is no such template.
    /// </summary>
    public static Node? Add(Node parent, string path, float step, bool across = false)
    {
        int place = parent.Children.Count;
        if (PrefabPool.Instance.getObject(path) is not { } row) return null;
        var (rect, corner) = (UiRect.Of(row), new Vector2(0, 1));
        row.SetParent(parent);
        row.SetLayer(parent.Layer);
        (row.LocalScale, row.LocalRotation) = (Vector3.One, Quaternion.Identity);
        rect.Hold(corner, corner, rect.Pivot);
        rect.Offset = (across ? new Vector2(place * step, 0) : new(0, -place * step)) + (rect.Pivot - corner) * rect.Size;
        return row;
    }

    /// <summary>Gives all rows of a node its width and an equal share of its height.</summary>
    public static void Share(Node parent)
    {
        var (rows, room) = (parent.Children, UiRect.Of(parent).DesignSize);
        for (int i = 0; i < rows.Count; i++) UiRect.Of(rows[i]).Place(0, i * room.Y / rows.Count, room.X, room.Y / rows.Count);
    }
}
