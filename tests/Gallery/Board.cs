/*
 * Builds a gallery screen from nodes below one root. The constructor sets up canvas, backdrop and
 * title; Put then makes a placed node and Write adds a text to such a node, while Button leaves
 * the building to GalleryButton and attaches the handler. Roadside stands apart: it is static and
 * returns a scene that is not tied to a board.
 */
namespace Overdrift.Gallery;

/// <summary>An empty screen with a title, and short ways to put things on it. Places are left, top, width, height on 1136 × 640.</summary>
sealed class Board
{
    readonly Node root;

    public Board(string title, Node? above = null, bool overScene = false)
    {
        root = new("Screen", above);
        root.Add(new Canvas());
        // With overScene the full-size backdrop is left out, as it would cover the scene.
        if (!overScene)
        {
            Put("Backdrop", 0, 0, 1136, 640).Add(new Image { Color = Colors.Hex(0x0E1430) });
            var backdrop = UiRect.Of(root.Find("Backdrop")!);
            backdrop.Hold(default, Vector2.One, new(0.5f));
        }
        Put("Slash", 40, 25, 23, 30).Add(new Image { Sprite = Sprites.Find("slash") });
        Write("Title", title, 72, 18, 700, 44, 32).Lean = true;
    }

    /// <summary>
    /// Without above the node hangs below root. It is returned so that the caller can add a
    /// component, as Write does.
    /// </summary>
    public Node Put(string name, float left, float top, float width, float height, Node? above = null)
    {
        var node = new Node(name, above ?? root);
        UiRect.Of(node).Place(left, top, width, height);
        return node;
    }

    /// <summary>
    /// Gives back the Text, so that a caller can go on setting it, as the title does with Lean.
    /// </summary>
    public Text Write(string name, string text, float left, float top, float width, float height, float size = 20, TextAlign align = TextAlign.Left) =>
        Put(name, left, top, width, height).Add(new Text { text = text, Size = size, Align = align });

    /// <summary>A 3D scene for things that need one, by the coast road.</summary>
    public static Node Roadside()
    {
        TemplateReader.AddComponents(typeof(CarHelper).Assembly);
        var place = Assets.Create("UI/Gallery/Parts/Roadside")!;
        // Removes the scene's own camera; the ?. lets a scene without one pass.
        place.Find("Coast/MainCamera")?.Destroy();
        return place;
    }

    public Button Button(string text, float left, float top, float width, float height, Action clicked, string sprite = "btn-3")
    {
        var button = GalleryButton.Add(root, text, left, top, width, height, sprite);
        button.Clicked += clicked;
        return button;
    }
}
