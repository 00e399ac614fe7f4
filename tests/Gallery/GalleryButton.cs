namespace Overdrift.Gallery;

/// <summary>A plain button with a word on it, found by that word.</summary>
static class GalleryButton
{
    public static Button Add(Node above, string name, float left, float top, float width, float height, string sprite = "btn-3", float size = 18)
    {
        var node = new Node(name, above);
        UiRect.Of(node).Place(left, top, width, height);
        node.Add(new Image { Sprite = Sprites.Find(sprite), Catches = true });
        var text = new Node("Text", node);
        UiRect.Of(text).Place(6, 0, width - 12, height - 5);
        text.Add(new Text { text = name, Size = size, Shrink = true });
        return node.Add(new Button());
    }

    /// <summary>Among the game's own screens; it clicks as their buttons do.</summary>
    public static void AddToGame(string name, float left, float top, float width, float height, Action pressed)
        => UIHelper.addListener(Add(ViewManager.Instance._UIRoot2D.Find("First")!, name, left, top, width, height), pressed);
}
