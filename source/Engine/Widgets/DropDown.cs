/*
 * Keeps a list of choices and the index of the chosen one, and shows its words in the "Text" node.
 * A click builds the open list as a child node with a canvas of its own; a second click, a click
 * beside it, a chosen row or hiding the box takes it down again. Rows choose through Value, which
 * alone calls Changed.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One choice out of several: the node "Text" shows it, a click opens the list.</summary>
public sealed class DropDown : Control
{
    const float RowHeight = 44, Edge = 10, MostRows = 6;
    const int ListOrder = 1000;

    readonly List<string> options = [];
    Node? list;
    int chosen;

    public Action<int>? Changed;

    /// <summary>Of the list, where the box is too narrow for its rows: it ends flush with the box on the right.</summary>
    public float ListWidth { get; set; }

    /// <summary>In templates: the choices, parted by "|".</summary>
    public string Options
    {
        get => string.Join('|', options);
        set
        {
            // Clearing first puts the choice back to the first option; empty parts are dropped, so
            // "A||B" gives two.
            ClearOptions();
            AddOptions(value.Split('|', StringSplitOptions.RemoveEmptyEntries));
        }
    }

    public int Value
    {
        get => chosen;
        set
        {
            // With three options 9 becomes 2; with none the index stays 0, so add the options
            // before setting a value.
            int next = Math.Clamp(value, 0, Math.Max(options.Count - 1, 0));
            if (next == chosen) return;
            chosen = next;
            Show();
            // Called last, so a listener already reads the new Value; choosing the same index
            // again calls nothing.
            Changed?.Invoke(next);
        }
    }

    public void ClearOptions()
    {
        options.Clear();
        chosen = 0;
        Show();
    }

    public void AddOptions(IEnumerable<string> more)
    {
        options.AddRange(more);
        Show();
    }

    public override void OnStart() => Show();
    public override void OnHidden() => Close();

    void Show()
    {
        // Does nothing while there is no node or no "Text"; OnStart shows the choice again.
        if (Node?.Find("Text")?.Get<Text>() is { } text) text.text = chosen < options.Count ? options[chosen] : "";
    }

    public override bool Wants(TouchKind kind) => kind is TouchKind.Click or TouchKind.Down;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        if (kind != TouchKind.Click || !Usable) return;
        if (list.IsAlive()) Close();
        else Open();
    }

    void Close()
    {
        if (list.IsAlive()) list.DestroyLater();
        list = null;
    }

    /// <summary>A layer above everything: a click anywhere else closes it.</summary>
    void Open()
    {
        list = new Node("Options", Node);
        list.Add(new UiRect());
        list.Add(new Canvas { Order = ListOrder });
        // By this name a way back is found by keys too.
        var behind = Child(list, "Close", default, Canvas.Full * 3);
        // It is centred on the box's node, not on the window, so its triple size lets it reach far
        // past the window's edges.
        behind.Add(new Image { Color = default });
        behind.Add(new Button()).Clicked += Close;

        // Three options give 3 × 44 + 20 = 152 units; ten stop at six rows, 284, and the rest
        // scroll.
        float height = MathF.Min(options.Count, MostRows) * RowHeight + 2 * Edge, width = MathF.Max(Rect.Width, ListWidth);
        // Pixels count downwards, units upwards: the list opens below only if its lower edge stays
        // within the window, else above.
        bool below = Canvas.ToScreen(Node, Rect.Low - new Vector2(0, height)).Y <= Screen.Height;
        var middle = new Vector2(Rect.High.X - width / 2, below ? Rect.Low.Y - height / 2 : Rect.High.Y + height / 2);
        var panel = Child(list, "Panel", middle, new(width, height));
        panel.Add(new Image { Sprite = Sprites.Find("panel-solid"), Catches = true });
        var window = Child(panel, "Window", default, new(width - 2 * Edge, height - 2 * Edge));
        window.Add(new Mask());
        // Lines up the tops: ten rows are 440 high in a window of 264, so the middle moves down by
        // 88.
        var content = Child(window, "Content", new(0, (height - 2 * Edge - options.Count * RowHeight) / 2), new(width - 2 * Edge, options.Count * RowHeight));
        panel.Add(new ScrollView { Content = "Window/Content", Horizontal = false });
        for (int i = 0; i < options.Count; i++) AddRow(content, i, width - 2 * Edge);
    }

    void AddRow(Node content, int index, float width)
    {
        // Positions are middles, first row on top: three rows lie at 44, 0 and -44, with 4 units
        // free between them.
        var row = Child(content, $"Option{index}", new(0, (options.Count - 1) * RowHeight / 2 - index * RowHeight), new(width, RowHeight - 4));
        if (index == chosen) row.Add(new Image { Sprite = Sprites.Find("row-me") });
        row.Add(new Text { text = options[index], Size = 20, Shrink = true });
        row.Add(new Button()).Clicked += () =>
        {
            // Closed before the value changes, so listeners of Changed run with the list already
            // gone from this control.
            Close();
            Value = index;
        };
    }

    static Node Child(Node parent, string name, Vector2 position, Vector2 size)
    {
        var node = new Node(name, parent) { LocalPosition = new(position, 0) };
        node.Add(new UiRect()).Size = size;
        return node;
    }
}
