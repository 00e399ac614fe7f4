using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// A list of any length that keeps items only for the lines in view and a few more: whoever leaves the view at one end
/// comes back at the other with another row.
/// </summary>
public sealed class ScrollViewBase<TOwner, TRow, TItem>
    where TOwner : class, IScrollView<TOwner, TRow, TItem>
    where TItem : ScrollViewItem<TOwner, TRow, TItem>
{
    const string Path = "UI/Prefab/Common/ScrollRect";
    /// <summary>Lines that are kept beyond those that fit.</summary>
    const int SpareLines = 5;
    /// <summary>No line is this one: the window is filled anew.</summary>
    const int Nowhere = -100;

    readonly ScrollDirectionType direction;
    readonly float itemWidth, itemHeight, scrollWidth, scrollHeight, spacingWidth, spacingHeight, distanceStartPointWidth, distanceStartPointHeight;
    readonly UiRect fatherPoint, obj;
    readonly TOwner currentView;

    /// <summary>Items side by side in one line, and lines that are kept.</summary>
    int showCount, showIndexCount;
    /// <summary>First line that is kept.</summary>
    int _index = Nowhere;
    public int _page { get; private set; }
    List<TRow> dataList = [];

    public ScrollViewBase(ScrollViewData<TOwner, TRow, TItem> data)
    {
        (fatherPoint, currentView, direction) = (UiRect.Of(data.father), data.currentView, data.direction);
        (itemWidth, itemHeight) = (data.itemSize.X, data.itemSize.Y);
        (scrollWidth, scrollHeight) = (data.scrollViewSize.X, data.scrollViewSize.Y);
        (spacingWidth, spacingHeight) = (data.spacing.X, data.spacing.Y);
        (distanceStartPointWidth, distanceStartPointHeight) = (data.distanceStartPoint.X, data.distanceStartPoint.Y);

        var made = PrefabPool.Instance.getObject(Path) ?? throw new InvalidOperationException($"a list needs {Path}");
        obj = UiRect.Of(made);
        UIHelper.Reset(obj, fatherPoint.Node);
        made.Name = "ScrollRect";
        made.SetLayer(fatherPoint.Node.Layer);
        (_horizontal, _vertical) = (made.Need("HorizontalBar")!.Get<Scrollbar>()!, made.Need("VerticalBar")!.Get<Scrollbar>()!);
        (scrollRect, itemPoint) = (made.Get<ScrollView>()!, UiRect.Of(made.Need("Content/Content")!));
        scrollRect.Changed += _ => showWindow();
        scrollRect.Position = default;
        fetch();
        CoroutineTool.startCoroutine(refreshNextFrame());
        (scrollRect.Horizontal, scrollRect.Vertical) = (!isVertical, isVertical);
        (_horizontal.Node.Active, _vertical.Node.Active) = (!isVertical, isVertical);
    }

    public List<TItem> itemListUsed { get; } = [];
    public Queue<TItem> itemListNotUsed { get; } = [];
    public ScrollView scrollRect { get; }
    /// <summary>Carries the items and is moved.</summary>
    public UiRect itemPoint { get; }
    public Scrollbar _horizontal { get; }
    public Scrollbar _vertical { get; }

    bool isVertical => direction == ScrollDirectionType.Vertical;

    internal Vector2 Corner => new(0, 1);
    internal Vector2 ItemPivot => isVertical ? new(0.5f) : Corner;

    // ---- What it shows ------------------------------------------------------------------------------------------------

    /// <summary>Shows another page from its beginning.</summary>
    public void setPage(int page)
    {
        _page = page;
        Refresh();
    }

    /// <summary>The same rows say something else: everything stays where it is.</summary>
    public void RefreshList()
    {
        dataList = currentView.GetListByPage(_page);
        for (int i = itemListUsed.Count - 1; i >= 0; i--) itemListUsed[i].Refresh();
    }

    /// <summary>Back to the beginning, with the rows that are there one frame later.</summary>
    public void InitRefresh()
    {
        scrollRect.Position = default;
        fetch();
        CoroutineTool.startCoroutine(refreshNextFrame());
    }

    IEnumerator<object?> refreshNextFrame()
    {
        yield return null;
        if (obj.IsAlive()) Refresh();
    }

    /// <summary>Builds everything anew, from the beginning.</summary>
    public void Refresh()
    {
        dataList = currentView.GetListByPage(_page);
        for (int i = itemListUsed.Count - 1; i >= 0; i--) putAway(i);
        _index = Nowhere;
        measure();
        scrollRect.Position = default;
        showWindow();
        int rows = currentView.GetListByPage(_page).Count;
        for (int i = itemListUsed.Count - 1; i >= 0; i--)
        {
            if (itemListUsed[i].GetByID < rows) itemListUsed[i].Refresh();
            else putAway(i);
        }
    }

    void fetch()
    {
        dataList = currentView.GetListByPage(_page);
        measure();
    }

    /// <summary>The content is as long as its lines; one in which no item fits stays empty.</summary>
    void measure()
    {
        bool fits = isVertical ? itemHeight <= scrollHeight : itemWidth <= scrollWidth;
        showCount = fits ? itemsInLine : 0;
        int lines = fits ? (dataList.Count + showCount - 1) / showCount : 0;
        itemPoint.Size = !fits ? default
            : isVertical ? new(scrollWidth, distanceStartPointHeight + (itemHeight + spacingHeight) * lines)
            : new(distanceStartPointWidth + (itemWidth + spacingWidth) * lines, scrollHeight);
    }

    int itemsInLine => Math.Max(1, isVertical ? (int)MathF.Round(scrollWidth / (itemWidth + spacingWidth)) : (int)(scrollHeight / (itemHeight + spacingHeight)));

    // ---- The window ---------------------------------------------------------------------------------------------------

    int firstLine()
    {
        showCount = itemsInLine;
        if (isVertical)
        {
            showIndexCount = (int)(scrollHeight / itemHeight) + SpareLines;
            float y = scrollRect.Position.Y, first = distanceStartPointHeight + itemHeight;
            return y < first ? 0 : (int)((y - first) / (itemHeight + spacingHeight)) + 1;
        }
        showIndexCount = (int)(scrollWidth / itemWidth) + SpareLines;
        float x = MathF.Abs(scrollRect.Position.X), begin = distanceStartPointWidth + itemWidth;
        return x < begin + itemWidth ? 0 : (int)((x - begin) / (itemWidth + spacingWidth)) + 1;
    }

    void showWindow()
    {
        int line = firstLine();
        if (line == _index) return;
        _index = line;
        int first = showCount * line, end = showCount * (showIndexCount + line);
        for (int i = itemListUsed.Count - 1; i >= 0; i--)
            if (itemListUsed[i].GetByID < first || itemListUsed[i].GetByID > end) putAway(i);
        for (int id = first; id < Math.Min(end, dataList.Count); id++)
            if (!itemListUsed.Exists(item => item.GetByID == id)) show(id);
    }

    void show(int id)
    {
        if (itemListNotUsed.TryDequeue(out var item)) item.SetShowOrHide(true);
        else item = currentView.GetItem();
        item.GetByID = id;
        itemListUsed.Add(item);
    }

    void putAway(int at)
    {
        var item = itemListUsed[at];
        itemListUsed.RemoveAt(at);
        itemListNotUsed.Enqueue(item);
        item.SetShowOrHide(false);
    }

    /// <summary>Of an upright list's items the middle, of the others the upper left corner, seen from that of the content.</summary>
    internal Vector2 PlaceOf(int id)
    {
        int count = Math.Max(showCount, 1), line = id / count, inLine = id % count;
        float width = itemWidth + spacingWidth, height = itemHeight + spacingHeight;
        return isVertical
            ? new(distanceStartPointWidth + itemWidth / 2 + inLine * width, -line * height - itemHeight / 2 - distanceStartPointHeight)
            : new(distanceStartPointWidth + line * width, -inLine * height - distanceStartPointHeight);
    }
}
