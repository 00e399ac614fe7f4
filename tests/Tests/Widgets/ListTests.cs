/*
 * Checks scrolling lists that show many rows with few reused items. Tests put a NumberList or a
 * plain ScrollViewBase below a Father node of known size, run two frames so that the items come
 * into being, and then move scrollRect.Position. They compare the rows shown, their offsets and
 * the number of items made with values worked out from row height, gap and window size. The last
 * test walks a list by keys instead.
 */
using System.Numerics;

namespace Overdrift.Tests;

public sealed class ListTests : StartedGame
{
    Node Father(float width, float height)
    {
        var node = new Node("List", ViewManager.Instance._UIRoot2D.Find("First"));
        UiRect.Of(node).Place(0, 0, width, height);
        return node;
    }

    /// <summary>
    /// Sorted, because items are reused and stand in no fixed order.
    /// </summary>
    static int[] Shown(NumberList list) => [.. list.View.itemListUsed.Select(item => item.GetByID).Order()];

    /// <summary>
    /// Fails when a row has no item as well as when two items show the same row.
    /// </summary>
    static NumberItem Item(NumberList list, int id) => list.View.itemListUsed.Single(item => item.GetByID == id);

    [Fact]
    public void A_thousand_rows_need_few_items_and_each_row_stands_in_its_place()
    {
        var list = new NumberList(Father(420, 500), ScrollDirectionType.Vertical, 1000);
        Assert.Empty(list.View.itemListUsed);
        Loop.Run(2);
        // Ten rows of 50 fill the height of 500; the other six items are a reserve.
        Assert.Equal(Enumerable.Range(0, 16), Shown(list));
        Assert.Equal(1000 * 50, list.View.itemPoint.Height);
        // A fixed seed gives the same jumps on every run.
        var random = new Random(4);
        for (int i = 0; i < 200; i++)
        {
            float y = random.Next(0, 50000 - 500);
            list.View.scrollRect.Position = new(0, y);
            int[] shown = Shown(list);
            Assert.Equal(shown.Length, shown.Distinct().Count());
            // Rows are 45 high with a gap of 5. At y = 46 row 0 has ended at 45, and (46 + 5) / 50
            // gives row 1 as the first to be seen.
            for (int row = (int)((y + 5) / 50); row * 50 < y + 500; row++)
            {
                var item = Item(list, row);
                Assert.True(item.obj!.Node.ActiveInTree);
                Assert.Equal((row + 1, $"List_{row}"), (item.getCurrentInfor(), item.obj.Node.Name));
                Assert.Equal(new Vector2(200, -row * 50 - 22.5f), item.obj.Offset);
            }
        }
        // Two hundred jumps may add two items at most; the rest must be reuse.
        Assert.InRange(list.Made, 16, 18);
    }

    /// <summary>As wide and high as the garage's cards and the goals' rows.</summary>
    [Theory]
    [InlineData(350, 3, 12)]
    [InlineData(100000, 19, 19)]
    public void The_window_follows_the_content(float y, int first, int last)
    {
        var list = new NumberList(Father(700, 500), ScrollDirectionType.Vertical, 20);
        var data = new ScrollViewData<NumberList, int, NumberItem> { currentView = list, father = Father(700, 500), itemSize = new(700, 100), scrollViewSize = new(700, 500), spacing = new(0, 10), direction = ScrollDirectionType.Vertical };
        var view = new ScrollViewBase<NumberList, int, NumberItem>(data);
        Loop.Run(2);
        Assert.Equal(Enumerable.Range(0, 10), view.itemListUsed.Select(item => item.GetByID).Order());
        // One row takes 100 + 10. At 350 the first is 350 / 110 = 3, and ten items reach to 12.
        // The larger case is cut to 2100, where 2100 / 110 leaves just row 19.
        view.scrollRect.Position = new(0, Math.Min(y, 2100));
        Assert.Equal((first, last), (view.itemListUsed.Min(item => item.GetByID), view.itemListUsed.Max(item => item.GetByID)));
    }

    [Fact]
    public void Cards_lie_side_by_side()
    {
        var list = new NumberList(Father(1136, 100), ScrollDirectionType.Horizontal, 30, cards: true);
        Loop.Run(2);
        Assert.Equal(10 + 263 * 30, list.View.itemPoint.Width);
        Assert.Equal(new Vector2(10 + 263 * 2, 0), Item(list, 2).obj!.Offset);
        // Scrolling to the right is negative. (800 - 10) / 263 is just above 3, so card 3 is the
        // first one in view.
        list.View.scrollRect.Position = new(-800, 0);
        Assert.Equal(Enumerable.Range(3, 9), Shown(list));
        Assert.False(list.View._vertical.Node.Active);

        var pairs = new NumberList(Father(560, 420), ScrollDirectionType.Vertical, 5, cards: true);
        Loop.Run(2);
        // Two cards of 263 fit into a width of 560, so five cards need three rows of 88. Card 3 is
        // the second one in the second row.
        Assert.Equal(3 * 88, pairs.View.itemPoint.Height);
        Assert.Equal(new Vector2(10 + 263, -88), Item(pairs, 3).obj!.Offset);
    }

    [Fact]
    public void Lost_rows_and_other_pages_begin_at_the_top_with_the_old_items()
    {
        var list = new NumberList(Father(420, 500), ScrollDirectionType.Vertical, 100);
        Loop.Run(2);
        list.View.scrollRect.Position = new(0, 2000);
        int made = list.Made;
        list.Rows.RemoveRange(3, 97);
        list.View.Refresh();
        Assert.Equal([0, 1, 2], Shown(list));
        // The 97 lost rows give their items back to the pool instead of destroying them.
        Assert.Equal(made - 3, list.View.itemListNotUsed.Count);
        Assert.Equal(default, list.View.scrollRect.Position);
        list.View.setPage(1);
        // Rows hold their number counted from 1, so page 1 begins with the third row.
        Assert.Equal(3, Item(list, 0).getCurrentInfor());
        list.Rows.Clear();
        list.View.InitRefresh();
        Loop.Run(2);
        Assert.Empty(Shown(list));
        Assert.Equal((0, made), (list.View.itemPoint.Height, list.Made));
        Loop.Run(2);
        Assert.False(list.View._vertical.Node.Find("Handle")!.Active && list.View._vertical.Part < 1);
    }

    [Fact]
    public void Keys_walk_through_a_long_list_there_and_back()
    {
        var list = new NumberList(Father(420, 500), ScrollDirectionType.Vertical, 40);
        Loop.Run(2);
        Tap(Key.Down);
        for (int i = 0; i < 30; i++) Tap(Key.Down);
        // The first key reaches row 1 and thirty more lead to 31; 25 steps back then give 6.
        Assert.Equal(31, Chosen());
        for (int i = 0; i < 25; i++) Tap(Key.Up);
        Assert.Equal(6, Chosen());
        // Row 6 begins at 250, so the list has scrolled back along with the choice.
        Assert.InRange(list.View.scrollRect.Position.Y, 200, 270);

        int Chosen()
        {
            // Thirty frames let the scrolling settle before the chosen row is pressed.
            Loop.Run(30);
            Assert.True(Focus.Current!.Reachable);
            Tap(Key.Enter);
            return list.Pressed;
        }

        static void Tap(Key key)
        {
            Input.Press(key);
            Input.Release(key);
            Loop.Run(6);
        }
    }
}
