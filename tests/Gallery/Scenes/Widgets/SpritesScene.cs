/*
 * Builds a scrolling grid of all sprites, twelve to a row, each with its name below. Positions are
 * measured from the middle of the parent with up as positive, so Build works out the offsets from
 * the centre itself, and Child makes each placed and sized node.
 */
namespace Overdrift.Gallery;

/// <summary>Every sprite there is, with its name, in a list that scrolls.</summary>
sealed class SpritesScene : GalleryScene
{
    const int Columns = 12;
    const float Cell = 92, Picture = 70;

    public override string Topic => Widgets;

    public override void Build()
    {
        var root = new Node("Sprites");
        root.Add(new Canvas());
        Child(root, "Ground", default, Canvas.Design * 3).Add(new Image { Color = Colors.Hex(0x2A3A6E) });
        var view = Child(root, "List", default, new(Columns * Cell, 620));
        view.Add(new Mask());
        view.Add(new ScrollView { Horizontal = false });
        // Rounds up, so 25 sprites need 3 rows.
        int rows = (Sprites.All.Count + Columns - 1) / Columns;
        // Puts the content's upper edge at the list's, 310 above the middle: ten rows are 920 high
        // and centre at -150.
        var content = Child(view, "Content", new(0, 310 - rows * Cell / 2), new(Columns * Cell, rows * Cell));
        int index = 0;
        // False sorts before true, so the names starting with "i-" come last.
        foreach (var sprite in Sprites.All.OrderBy(s => s.Drawing.StartsWith("i-")).ThenBy(s => s.Drawing))
        {
            var (row, column) = Math.DivRem(index++, Columns);
            // Column 0 lies at -5.5 * 92 = -506, and the first of three rows at 92.
            var place = new Vector2((column - (Columns - 1) / 2f) * Cell, (rows - 1) / 2f * Cell - row * Cell);
            Child(content, sprite.Drawing, place + new Vector2(0, 8), new(Picture)).Add(new Image { Sprite = sprite, Fit = true });
            Child(content, "Name", place - new Vector2(0, 38), new(Cell - 4, 14)).Add(new Text { text = sprite.Drawing, Size = 11, Shrink = true });
        }
    }

    static Node Child(Node parent, string name, Vector2 position, Vector2 size)
    {
        var node = new Node(name, parent) { LocalPosition = new(position, 0) };
        node.Add(new UiRect()).Size = size;
        return node;
    }
}
