/*
 * Keeps the shelf of car parts: one list of rows for each page in BodyParts.Pages, shown by a
 * single horizontal scroll view. ModModelView turns the page with setPage, and the cards call back
 * here to clear the old frame or fitted mark before they set their own. Two records steer this:
 * chosen holds the part last pressed on each page, and the current car's _modIds holds what is
 * fitted. Both name parts by id, so the clearing methods must run before the new id is recorded.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The shelf of body parts, a page for each kind; it remembers which part was pressed last on each.</summary>
public sealed class ModModModel : IScrollView<ModModModel, ModData, ModModelItem>
{
    readonly ScrollViewBase<ModModModel, ModData, ModModelItem> _scrollViewBase;
    readonly List<ModData>[] _dataList;
    /// <summary>
    /// Indexed by page, not by ModType. 0 means that nothing is pressed there, which is also how a
    /// new array starts.
    /// </summary>
    readonly short[] chosen = new short[BodyParts.Pages.Length];

    public ModModModel(ModModelView view)
    {
        _modModView = view;
        // Read once, for the car that is current at construction; the entries stand in the order
        // of BodyParts.Pages, so a page number is also the index here.
        _dataList = [.. BodyParts.Pages.Select(type => BusinessManager.Instance._modBiz.getModDataByType(type, Garage._currentCar._carID))];
        _scrollViewBase = new(new()
        {
            currentView = this,
            father = view.Find("ViewNode/ModNode/ModNode"),
            itemSize = new(253, 78),
            scrollViewSize = new(1136, 100),
            spacing = new(10, 20),
            distanceStartPoint = new(4, 11),
            direction = ScrollDirectionType.Horizontal,
        });
    }

    public ModModelView _modModView { get; }
    internal GarageView Garage => _modModView._garageView;
    ModType open => BodyParts.Pages[_scrollViewBase._page];
    List<ModModelItem> shown => _scrollViewBase.itemListUsed;

    public List<ModData> GetListByPage(int page) => _dataList[page];
    public ModData GetListByID(int id) => _dataList[_scrollViewBase._page][id];
    public ModModelItem GetItem() => new(this, _scrollViewBase);
    public ScrollViewBase<ModModModel, ModData, ModModelItem> getScrollViewBase() => _scrollViewBase;

    public void setPage(int page) => _scrollViewBase.setPage(page);
    public void remember(ModType type, short id) => chosen[BodyParts.PageOf(type)] = id;

    /// <summary>The part pressed last loses its frame.</summary>
    public void setSelsect()
    {
        short id = chosen[_scrollViewBase._page];
        if (id == 0) return;
        foreach (var item in shown)
            if (item.getCurrentInfor()._modID == id) item.setUnSelectState();
    }

    /// <summary>The fitted part is one among others again.</summary>
    public void setUnUse()
    {
        // Reads the fitted id from the car itself, so it finds the old part only until the car is
        // given another.
        short id = Garage._currentCar._modIds.Get(open);
        if (id == 0) return;
        foreach (var item in shown)
            if (item.getCurrentInfor()._modID == id) item.setUnUseState();
    }

    /// <summary>False when another page is open.</summary>
    internal bool fitted(ModType type, short id)
    {
        if (find(type, id) is not { } item) return false;
        item.useModCallBack();
        return true;
    }

    internal void won(ModData part)
    {
        if (find(part._modType, part._modID) is not { } item) return;
        item.setUnUseState();
        item.setNew(true);
    }

    internal string? pathOf(ModData part) => find(part._modType, part._modID)?.obj!.Node.Path;

    /// <summary>
    /// Searches just the cards in use on the open page. A part of another page, or one without a
    /// card at the moment, gives null, and callers treat that as nothing to redraw.
    /// </summary>
    ModModelItem? find(ModType type, short id) => shown.Find(item => item.getCurrentInfor() is { } row && row._modType == type && row._modID == id);
}
