using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>The goals as a list with six pages: all of them, then one page a kind.</summary>
public sealed class AchievementScroll : IScrollView<AchievementScroll, AchievementData, AchievementItem>
{
    readonly Dictionary<int, List<AchievementData>> _dataList = [];
    readonly ScrollViewBase<AchievementScroll, AchievementData, AchievementItem> _scrollViewBase;

    static AchievementBiz rules => BusinessManager.Instance._achievementBiz;

    public AchievementScroll(Node father)
    {
        setListData();
        _scrollViewBase = new(new()
        {
            currentView = this, father = father, direction = ScrollDirectionType.Vertical,
            itemSize = new(932, 87), scrollViewSize = new(950, 360), spacing = new(0, 5), distanceStartPoint = new(10, 0),
        });
    }

    public ScrollViewBase<AchievementScroll, AchievementData, AchievementItem> getScrollViewBase() => _scrollViewBase;

    void setListData()
    {
        _dataList[0] = rules.getTotalData();
        foreach (var kind in AchievementDao.Kinds) _dataList[(int)kind] = rules.sort(kind)._sortDataList;
    }

    /// <summary>A reward was taken: its goal goes to the past ones, and others may have been reached by it.</summary>
    public void refresh()
    {
        setListData();
        _scrollViewBase.RefreshList();
    }

    public AchievementData GetListByID(int id) => _dataList[_scrollViewBase?._page ?? 0][id];
    public List<AchievementData> GetListByPage(int page) => _dataList[page];
    public AchievementItem GetItem() => new(this, _scrollViewBase);
}
