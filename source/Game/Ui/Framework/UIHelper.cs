using System.Numerics;

namespace Overdrift.Game;

/// <summary>What every screen does with its widgets: places them, listens to them, shows numbers on them.</summary>
public static class UIHelper
{
    static readonly Action clickSound = () => AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
    static readonly TextLayout ruler = new();

    /// <summary>Covers the anchors' box, one unit larger, in its own size.</summary>
    public static void setParent(UiRect rect, Node parent)
    {
        rect.Node.SetParent(parent);
        rect.SetCorners(default, default);
        rect.Beyond = Vector2.One;
        rect.Node.LocalScale = Vector3.One;
    }

    public static void setParent(UiRect rect, UiRect parent) => setParent(rect, parent.Node);

    /// <summary>In the parent's middle, straight and in its own size.</summary>
    public static void setParent(Node node, Node parent)
    {
        node.SetParent(parent);
        UICommonTool.ResetZero(node);
    }

    /// <summary>Covers the anchors' box exactly.</summary>
    public static void Reset(UiRect rect, Node parent)
    {
        rect.Node.SetParent(parent);
        rect.SetCorners(default, default);
        rect.Node.LocalScale = Vector3.One;
    }

    public static void ResetTransform(Node node, Node parent) => setParent(node, parent);

    /// <summary>A new part of a screen: below a node and on its layer, or by itself without one; null when there is no such template.</summary>
    public static Node? addChild(Node? parent, string path)
    {
        var node = PrefabPool.Instance.getObject(path);
        if (node == null || parent == null) return node;
        if (node.Get<UiRect>() is { } rect) setParent(rect, parent);
        else setParent(node, parent);
        node.Layer = parent.Layer;
        return node;
    }

    /// <summary>The click's sound, then the action.</summary>
    public static void addListener(Button button, Action action)
    {
        button.Clicked += clickSound;
        button.Clicked += action;
    }

    /// <summary>In canvas units, on one line.</summary>
    public static float getTextWidth(string text, int fontSize)
    {
        if (text.Length == 0) return 0;
        ruler.Read(text, fontSize, bold: false, markup: false);
        ruler.Arrange(0, 0, fontSize);
        return ruler.Width;
    }

    /// <summary>What a list moves gets as high as the longest of the texts in it needs. They hang at its top.</summary>
    public static void fitContent(UiRect content, params ReadOnlySpan<Text> texts)
    {
        float height = 0;
        foreach (var text in texts) height = MathF.Max(height, text.MeasuredHeight);
        if (content.Height != height) content.Height = height;
    }

    // ---- Numbers made of pictures: the first image is the rightmost

    /// <summary>Flush with the left end.</summary>
    public static void PrintUILabelLeft(int number, List<Image> images, List<Sprite> sprites)
        => print(number, images, sprites, images.Count - digitsOf(number));

    internal static void print(int number, List<Image> images, List<Sprite> sprites, int first)
    {
        int digits = digitsOf(number);
        for (int i = 0; i < images.Count; i++)
        {
            int digit = i - first;
            bool shown = digit >= 0 && digit < digits;
            images[i].Node.Active = shown;
            if (shown) images[i].Sprite = sprites[number / (int)Math.Pow(10, digit) % 10];
        }
    }

    static int digitsOf(int number)
    {
        int digits = 1;
        for (; number >= 10; number /= 10) digits++;
        return digits;
    }

    // ---- Presses, drags and more

    /// <summary>Calls back for a pointer event; false for the events that have none.</summary>
    public static bool bindEvent(Node node, int type, _pointEvent callback)
        => (node.Get<OnEventTrigger>() ?? node.Add<OnEventTrigger>()).Bind((TouchKind)type, callback);

    public static bool bindEvent(Button button, int type, _pointEvent callback) => bindEvent(button.Node, type, callback);

    /// <summary>Calls back for any event, beside whatever the button itself does.</summary>
    public static void BindButtonEvent(Button button, int type, Action<PointerEvent> callback)
        => (button.Node.Get<EventTrigger>() ?? button.Node.Add<EventTrigger>()).Add((TouchKind)type, callback);
}

public static class UICommonTool
{
    public static void ResetZero(Node node)
    {
        node.LocalPosition = default;
        node.LocalRotation = Quaternion.Identity;
        node.LocalScale = Vector3.One;
    }
}

public static class UIPrintTool
{
    /// <summary>Flush with the right end; digits for which there is no image are left out.</summary>
    public static void PrintFromRight(int number, List<Image> images, List<Sprite> sprites) => UIHelper.print(number, images, sprites, 0);
}
