using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// One row of a list on the screen. It shows another row of the data whenever the list moves it:
/// override <see cref="SetInfor"/>, call the base first, then fill the widgets from <see cref="currentInfor"/>.
/// </summary>
public abstract class ScrollViewItem<TOwner, TRow, TItem>
    where TOwner : class, IScrollView<TOwner, TRow, TItem>
    where TItem : ScrollViewItem<TOwner, TRow, TItem>
{
    protected readonly TOwner currentView;
    protected TRow currentInfor = default!;
    protected readonly ScrollViewBase<TOwner, TRow, TItem> ScrollViewBase;
    int listId;

    protected ScrollViewItem(TOwner owner, ScrollViewBase<TOwner, TRow, TItem> list, string path)
    {
        (currentView, ScrollViewBase) = (owner, list);
        if (PrefabPool.Instance.getObject(path) is not { } made) return;
        obj = UiRect.Of(made);
        made.SetParent(list.itemPoint.Node);
        made.LocalScale = Vector3.One;
        // The list counts from its upper left corner.
        obj.Hold(list.Corner, list.Corner, obj.Pivot);
    }

    /// <summary>Null when there is no such template.</summary>
    public UiRect? obj { get; }

    /// <summary>Place of its row in the data. Setting it moves, fills and shows the item.</summary>
    public int GetByID
    {
        get => listId;
        set
        {
            listId = value;
            if (obj != null) obj.Offset = ScrollViewBase.PlaceOf(value) + (obj.Pivot - ScrollViewBase.ItemPivot) * obj.Size;
            SetInfor();
            SetShowOrHide(true);
        }
    }

    public TRow getCurrentInfor() => currentInfor;

    public virtual void SetInfor()
    {
        if (obj != null) obj.Node.Name = $"List_{listId}";
        currentInfor = currentView.GetListByID(listId);
    }

    public virtual void Refresh() => SetInfor();

    public void SetShowOrHide(bool show)
    {
        if (obj != null) obj.Node.Active = show;
    }
}
