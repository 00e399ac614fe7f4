/*
 * Base of the paint and wheel shelves: it loads the rows the current car can take, lays them out
 * in a horizontal scroll view, and keeps at most one card marked as fitted and one as framed.
 * Cards report to it through setUseItem and setIndexItem, and call forget before they take another
 * row. An answer about a fitting enters through fitted, which passes it to the card that shows the
 * part.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>A shelf whose parts are bought here: paints or wheels.</summary>
public abstract class PaidPartModel<TModel, TItem> : IScrollView<TModel, ModData, TItem>
    where TModel : PaidPartModel<TModel, TItem>
    where TItem : PaidPartItem<TModel, TItem>
{
    protected readonly ScrollViewBase<TModel, ModData, TItem> _scrollViewBase;
    readonly List<ModData> rows;
    /// <summary>
    /// Cards, not parts: null when none is registered or when the card has moved on to another
    /// part.
    /// </summary>
    TItem? _useItem, _selectItem;

    protected PaidPartModel(ModModelView view, ModType type, string shelf)
    {
        _modModView = view;
        var car = BusinessManager.Instance._mountBiz.getCarDataById(view._garageView._currentCar._carID);
        // SHELL reads the car's paints, any other type its wheels. OfType drops null entries, so
        // GetListByID can use the index without meeting a gap.
        rows = [.. BusinessManager.Instance._modBiz.getModDataList(type == ModType.SHELL ? car._shellList : car._wheelList, type).OfType<ModData>()];
        _scrollViewBase = new(new()
        {
            currentView = (TModel)this,
            father = view.Find(shelf),
            itemSize = new(253, 78),
            scrollViewSize = new(1136, 100),
            spacing = new(10, 20),
            distanceStartPoint = new(10, 11),
            direction = ScrollDirectionType.Horizontal,
        });
    }

    public ModModelView _modModView { get; }

    /// <summary>
    /// There is a single page, so the number is not looked at.
    /// </summary>
    public List<ModData> GetListByPage(int page) => rows;
    public ModData GetListByID(int id) => rows[id];
    public abstract TItem GetItem();
    public ScrollViewBase<TModel, ModData, TItem> getScrollViewBase() => _scrollViewBase;

    /// <summary>The car wears this one now.</summary>
    public void setUseItem(TItem item)
    {
        // The old card is cleared before the new one is set; the other way round, a card
        // registered twice would end without its mark.
        _useItem?.setUnUseState();
        (_useItem = item).setUseState();
    }

    /// <summary>This one is looked at.</summary>
    public void setIndexItem(TItem item)
    {
        // The same order as above, and it also hides the buttons of both cards, so a caller that
        // wants a button shows it afterwards.
        _selectItem?.setUnSelectState();
        (_selectItem = item).setSelectState();
    }

    /// <summary>The item shows another part from now on.</summary>
    internal void forget(TItem item)
    {
        if (_useItem == item) _useItem = null;
        if (_selectItem == item) _selectItem = null;
    }

    /// <summary>False when the part has no card here.</summary>
    internal bool fitted(short id)
    {
        if (find(id) is not { } item) return false;
        item.useModCallBack();
        return true;
    }

    /// <summary>
    /// Looks only at the cards in use, and passes over one that has no row yet.
    /// </summary>
    TItem? find(short id) => _scrollViewBase.itemListUsed.Find(item => item.getCurrentInfor()?._modID == id);
}

public sealed class SkinModModel(ModModelView view) : PaidPartModel<SkinModModel, SkinModItem>(view, ModType.SHELL, "ViewNode/SkinNode")
{
    public override SkinModItem GetItem() => new(this, _scrollViewBase);
}

public sealed class WheelModModel(ModModelView view) : PaidPartModel<WheelModModel, WheelModItem>(view, ModType.WHEEL, "ViewNode/WheelNode")
{
    public override WheelModItem GetItem() => new(this, _scrollViewBase);
}
