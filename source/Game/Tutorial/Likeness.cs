/*
 * Makes a still copy of a node and its active descendants under another parent. Of copies the
 * node's placement, has sameAs clone its widgets and groups by reflection, then calls itself for
 * the children.
 */
namespace Overdrift.Game;

/// <summary>A copy of how something on a screen looks at this moment; it takes no touches and does nothing.</summary>
static class Likeness
{
    public static Node Of(Node original, Node parent)
    {
        var copy = new Node($"{original.Name} (likeness)", parent) { Layer = original.Layer };
        var (from, rect) = (UiRect.Of(original), UiRect.Of(copy));
        rect.Hold(from.AnchorLow, from.AnchorHigh, from.Pivot);
        rect.Beyond = from.Beyond;
        copy.LocalPosition = original.LocalPosition;
        foreach (var component in original.Components)
            if (component is Widget or Group && !(component is Control)) copy.Add(sameAs(component));
        foreach (var child in original.Children)
            if (child.Active)
            {
                // Of carries over position but not rotation or scale, so these are set here for
                // the parts; the topmost copy goes without them.
                var part = Of(child, copy);
                (part.LocalRotation, part.LocalScale) = (child.LocalRotation, child.LocalScale);
            }
        return copy;
    }

    static Component sameAs(Component component)
    {
        var copy = (Component)Activator.CreateInstance(component.GetType())!;
        foreach (var value in component.GetType().GetProperties())
            if (value is { CanRead: true, CanWrite: true } && value.SetMethod!.IsPublic && value.Name is not (nameof(Component.Node) or nameof(Component.Enabled)))
                value.SetValue(copy, value.GetValue(component));
        // Has to follow the loop, which would copy the original's Catches over it.
        if (copy is Widget widget) widget.Catches = false;
        return copy;
    }
}
