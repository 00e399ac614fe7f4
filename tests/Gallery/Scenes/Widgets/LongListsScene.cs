/*
 * Tries the game's scroll view with three lists of numbers: a vertical one of rows, a vertical one
 * of cards and a horizontal one of cards. NumberList owns the data and makes an item whenever
 * GetItem is called, and NumberItem writes its current number and notes presses on its owner.
 */
using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>A thousand rows and a hundred cards, as long as there are few on the screen.</summary>
sealed class LongListsScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(Furnish);

    static void Furnish()
    {
        var screen = ViewManager.Instance._UIRoot2D.Find("First")!;
        new Node("Ground", screen).Add(new Image { Color = Colors.Hex(0x18224A) });
        new NumberList(Place("Rows", 40, 40, 420, 420), ScrollDirectionType.Vertical, 1000);
        // A width of 560 holds two cards beside each other: 10 + 253 + 10 + 253 = 526, with no
        // room for a third.
        new NumberList(Place("Pairs", 540, 40, 560, 420), ScrollDirectionType.Vertical, 25, cards: true);
        new NumberList(Place("Cards", 0, 500, 1136, 100), ScrollDirectionType.Horizontal, 100, cards: true);

        Node Place(string name, float left, float top, float width, float height)
        {
            var node = new Node(name, screen);
            UiRect.Of(node).Place(left, top, width, height);
            return node;
        }
    }
}

/// <summary>A list of numbers: each row says which it is, and how often it was pressed.</summary>
public sealed class NumberList : IScrollView<NumberList, int, NumberItem>
{
    readonly bool cards;

    public NumberList(Node father, ScrollDirectionType direction, int count, bool cards = false)
    {
        // Layout and rows are set before the view is made, because it receives this list while the
        // constructor still runs and GetItem and GetListByPage read them.
        this.cards = cards;
        Rows = [.. Enumerable.Range(1, count)];
        View = new(new()
        {
            currentView = this, father = father, direction = direction, scrollViewSize = UiRect.Of(father).Size,
            itemSize = cards ? new(253, 78) : new(400, 45), spacing = cards ? new(10, 10) : new(0, 5), distanceStartPoint = cards ? new(10, 0) : default,
        });
    }

    public ScrollViewBase<NumberList, int, NumberItem> View { get; }
    /// <summary>The second page shows them backwards.</summary>
    public List<int> Rows { get; set; }
    /// <summary>
    /// Counts the items made, to be held against the number of rows.
    /// </summary>
    public int Made { get; private set; }
    /// <summary>
    /// The number of the row pressed last, not a count of presses.
    /// </summary>
    public int Pressed { get; set; }

    /// <summary>
    /// The id is an index into the list of the current page: 0 gives 1 on page 0, but 1000 on
    /// another page of a thousand rows.
    /// </summary>
    public int GetListByID(int id) => GetListByPage(View._page)[id];
    /// <summary>
    /// Enumerable.Reverse is named in full, since the list's own Reverse would turn Rows itself
    /// round and return nothing.
    /// </summary>
    public List<int> GetListByPage(int page) => page == 0 ? Rows : [.. Enumerable.Reverse(Rows)];

    public NumberItem GetItem()
    {
        Made++;
        return new(this, View, cards ? "UI/Prefab/MainScene/Garage/SkinItem" : "UI/Prefab/MainScene/Room/QuickLan");
    }
}

public sealed class NumberItem : ScrollViewItem<NumberList, int, NumberItem>
{
    readonly Text text;

    public NumberItem(NumberList owner, ScrollViewBase<NumberList, int, NumberItem> list, string path) : base(owner, list, path)
    {
        text = obj!.Node.GetBelow<Text>()!;
        if (obj.Node.Find("index") is { } sign) sign.Active = true;
        // The number is read on the press, so an item given another row answers for the one it
        // holds now.
        UIHelper.addListener(obj.Node.GetBelow<Button>()!, () =>
        {
            currentView.Pressed = currentInfor;
            text.text = $"按下 {currentInfor}";
        });
    }

    /// <summary>
    /// Writes the plain number again, which also wipes the mark of an earlier press.
    /// </summary>
    public override void SetInfor()
    {
        base.SetInfor();
        text.text = $"{currentInfor}";
    }
}
