namespace Overdrift.Game;

/// <summary>Who owns a <see cref="ScrollViewBase{TOwner, TRow, TItem}"/>: gives it its rows and makes its items.</summary>
public interface IScrollView<TOwner, TRow, TItem>
    where TOwner : class, IScrollView<TOwner, TRow, TItem>
    where TItem : ScrollViewItem<TOwner, TRow, TItem>
{
    /// <summary>The row at a place of the present page.</summary>
    TRow GetListByID(int id);
    /// <summary>All rows of a page; a list without pages has one.</summary>
    List<TRow> GetListByPage(int page);
    TItem GetItem();
}
