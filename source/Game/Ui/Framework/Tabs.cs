using System.Numerics;

namespace Overdrift.Game;

/// <summary>Buttons of which one is open: it is yellow, with dark writing. Their template is "UI/Pieces/Tab".</summary>
/// <param name="first">Open from the beginning.</param>
/// <param name="turned">Shows the page of the tab that was pressed.</param>
public sealed class Tabs<T>(T first, Action<T> turned) where T : struct, Enum
{
    static readonly Vector4 onYellow = Colors.Hex(0x2A1600);

    readonly Dictionary<T, Button> buttons = [];

    public T Open { get; private set; } = first;
    public IReadOnlyDictionary<T, Button> Buttons => buttons;

    public void Add(T page, Button button)
    {
        buttons[page] = button;
        UIHelper.addListener(button, () => TurnTo(page));
        paint(page);
    }

    public void TurnTo(T page)
    {
        if (page.Equals(Open)) return;
        var before = Open;
        Open = page;
        paint(before);
        paint(page);
        turned(page);
    }

    void paint(T page)
    {
        bool isOpen = buttons[page].IsOpen = page.Equals(Open);
        var text = buttons[page].Node.Need("Text")!.Get<Text>()!;
        buttons[page].Node.Get<Image>()!.Sprite = Sprites.Find(isOpen ? "tab-on" : "tab");
        text.Color = text.PictureColor = isOpen ? onYellow : Vector4.One;
    }
}
