/*
 * Keeps a tree of UI nodes behind calls that can be repeated every frame: the first call with a
 * name builds the control under the root, later calls find it again by that name. Clicks and drags
 * arrive through events that put the name into a shared set, and the control's next call takes it
 * out and reports it. So names must be unique within one tool, and a place counts only in the call
 * that creates the control.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Controls for tools, each made when it is first asked for. They lie above all screens.</summary>
public sealed class DebugGui
{
    const int AboveAll = 900;
    const float TextSize = 16;

    readonly Node root;
    /// <summary>Pressed or dragged since the tool last asked.</summary>
    readonly HashSet<string> touched = [];

    public DebugGui(string tool)
    {
        root = new($"{tool}Gui");
        root.Add(new Canvas { Order = AboveAll });
    }

    public void Show(bool shown) => root.Active = shown;

    public void Destroy() => root.Destroy();

    /// <summary>True once for each press.</summary>
    public bool Button(string label, GuiRect place)
    {
        if (root.Find(label) == null)
        {
            var node = Put(label, place);
            node.Add(new Image { Sprite = Sprites.Find("btn-3"), Catches = true });
            Write(node, label, TextAlign.Center);
            node.Add(new Button()).Clicked += () => touched.Add(label);
        }
        // Remove both tests and clears the mark, so several clicks between two calls count as one.
        return touched.Remove(label);
    }

    /// <summary>The value, as the player has dragged it.</summary>
    public float Scrollbar(string name, GuiRect place, float value, float thumb, float low, float high)
    {
        if (root.Find(name)?.Get<Slider>() is not { } slider)
        {
            var node = Put(name, place);
            node.Add(new Image { Color = Colors.Hex(0x0E1430), Catches = true });
            var handle = new Node("Handle", node);
            // The handle takes the share of the bar that thumb has of the range, but is at least
            // 10 wide: thumb 20 in a range of 0 to 100 on a bar 200 wide gives 40.
            UiRect.Of(handle).Place(0, 0, MathF.Max(thumb / (high - low) * place.Width, 10), place.Height);
            handle.Add(new Image { Color = Colors.Hex(0xFFC21A) });
            slider = node.Add(new Slider { Minimum = low, Maximum = high, Value = value });
            slider.Changed += _ => touched.Add(name);
        }
        if (touched.Remove(name)) return slider.Value;
        // Without a drag the caller's value wins. If setting it raises Changed, the mark must go
        // again, or the next call would take it for a drag.
        slider.Value = value;
        touched.Remove(name);
        return value;
    }

    public void TextArea(string name, GuiRect place, string text)
    {
        var area = root.Find(name);
        if (area == null)
        {
            area = Put(name, place);
            area.Add(new Image { Color = Colors.Hex(0x1A2244) });
            Write(area, text, TextAlign.Left);
        }
        area.Find("Text")!.Get<Text>()!.text = text;
    }

    public void Picture(string name, GuiRect place, Texture picture)
    {
        var image = (root.Find(name) ?? Put(name, place)).GetOrAdd<RawImage>();
        image.Texture = picture;
    }

    Node Put(string name, GuiRect place)
    {
        var node = new Node(name, root);
        var rect = UiRect.Of(node);
        rect.Place(place.X, place.Y, place.Width, place.Height);
        rect.Hold(Vector2.UnitY, Vector2.UnitY, new(0.5f));
        return node;
    }

    static void Write(Node above, string text, TextAlign align)
    {
        const float air = 5;
        // The parent's size is read here, so it has to be placed before, as Put does.
        var (node, size) = (new Node("Text", above), UiRect.Of(above).Size);
        UiRect.Of(node).Place(air, 0, size.X - 2 * air, size.Y);
        node.Add(new Text { text = text, Size = TextSize, Align = align, Shrink = true });
    }
}
