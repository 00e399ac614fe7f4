/*
 * Puts a panel over the running scene, with one tab button for each watched component. A tab calls
 * Show, which throws the old list away and builds a new one by reflection: a FieldRow for each
 * public field, then a button for each action. The rows read and write the component itself, so a
 * change reaches it at once. Put and AddButton also serve the other workbench classes.
 */
using System.Reflection;

namespace Overdrift.Gallery;

/// <summary>Lists the fields of what is attached to the things of a scene, and changes them while the scene runs.</summary>
sealed class FieldPanel : Component
{
    public const float Width = 372;
    const float Top = 76, Bottom = 560, Air = 10, TabHeight = 34, RowHeight = 34, Gap = 4;
    const int Columns = 2, AboveScreens = 800;

    readonly List<Component> watched;
    Node? list;

    FieldPanel(List<Component> watched) => this.watched = watched;

    /// <summary>
    /// Needs at least one component: OnCreated shows the first at once and would throw on an empty
    /// list.
    /// </summary>
    public static FieldPanel Open(params List<Component> watched) => new Node("Fields").Add(new FieldPanel(watched));

    public override void OnCreated()
    {
        Node.Add(new Canvas { Order = AboveScreens });
        var panel = Put(Node, "Panel", Canvas.Design.X - Width - Air, Top, Width, Bottom - Top);
        UiRect.Of(panel).Hold(Vector2.One, Vector2.One, Vector2.One);
        panel.Add(new Image { Color = Colors.Hex(0x0E1430) with { W = 0.86f }, Catches = true });
        // Arrow keys steer.
        panel.Add(new Group { TakesFocus = false });
        for (int i = 0; i < watched.Count; i++)
        {
            var one = watched[i];
            float width = (Width - Air) / Columns;
            // Two tabs to a row: each has (372 - 10) / 2 = 181 of room and is 171 wide, so the
            // second ends at 362, 10 short of the edge.
            AddButton(panel, one.GetType().Name, Air + i % Columns * width, Air + i / Columns * (TabHeight + Gap), width - Air, TabHeight, () => Show(panel, one));
        }
        Show(panel, watched[0]);
    }

    void Show(Node panel, Component owner)
    {
        list?.Destroy();
        // The list begins below the last row of tabs. Three components need two rows, so top is 10
        // + 2 * 38 + 4 = 90 and height 484 - 90 - 10 = 384.
        float top = Air + (watched.Count + Columns - 1) / Columns * (TabHeight + Gap) + 4, height = Bottom - Top - top - Air;
        list = Put(panel, "List", Air, top, Width - 2 * Air, height);
        list.Add(new Image { Color = default, Catches = true });
        list.Add(new Mask());
        var fields = owner.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance);
        // Actions are public void methods without parameters that the component's own class
        // declares. The test of the base definition drops overrides such as OnFrame, which are not
        // meant for a button.
        var actions = owner.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(static m => m.ReturnType == typeof(void) && m.GetParameters().Length == 0 && m.GetBaseDefinition() == m).ToArray();
        // Counted before the rows are made, since the content needs its full height: a list of
        // texts, two plain fields and one action take (6 + 2 + 1) * 34 = 306.
        float whole = (fields.Sum(field => FieldRow.Lines(field, owner)) + actions.Length) * RowHeight;
        var content = Put(list, "Content", 0, 0, Width - 2 * Air, MathF.Max(whole, height));
        UiRect.Of(content).Hold(Vector2.UnitY, Vector2.UnitY, Vector2.UnitY);
        float next = 0;
        foreach (var field in fields)
        {
            // Must use the same count as the sum above, or rows would overlap or run past the
            // content.
            float own = RowHeight * FieldRow.Lines(field, owner);
            Put(content, field.Name, 0, next, Width - 2 * Air, own - Gap).Add(new FieldRow(field, owner));
            next += own;
        }
        foreach (var action in actions)
        {
            AddButton(content, action.Name, 0, next, 180, RowHeight - Gap, () => action.Invoke(owner, null));
            next += RowHeight;
        }
        list.Add(new ScrollView { Horizontal = false });
    }

    public static Node Put(Node above, string name, float left, float top, float width, float height)
    {
        var node = new Node(name, above);
        UiRect.Of(node).Place(left, top, width, height);
        return node;
    }

    public static void AddButton(Node above, string name, float left, float top, float width, float height, Action pressed)
        => GalleryButton.Add(above, name, left, top, width, height, size: 15).Clicked += pressed;
}
