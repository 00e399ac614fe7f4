/*
 * Supplies a vertical scroll list with the races kept in the ladder entity's _recount.
 */
namespace Overdrift.Game;

/// <summary>The player's last ladder races.</summary>
public sealed class PopRecentRecordScroll : IScrollView<PopRecentRecordScroll, LadderRecord, PopRecentRecordItem>
{
    public PopRecentRecordScroll(Node parent) => _scrollViewBase = new(new()
    {
        currentView = this, father = parent, itemSize = new(858, 47), scrollViewSize = new(870, 360), direction = ScrollDirectionType.Vertical,
    });

    public ScrollViewBase<PopRecentRecordScroll, LadderRecord, PopRecentRecordItem> _scrollViewBase { get; }

    /// <summary>
    /// Looked up at each call, so a list that has been replaced in the entity is picked up without
    /// building a new scroll.
    /// </summary>
    static List<LadderRecord> races => EntityManager.Instance._ladderEntity._recount;

    public LadderRecord GetListByID(int id) => races[id];
    public List<LadderRecord> GetListByPage(int page) => races;
    public PopRecentRecordItem GetItem() => new(this);
}
