/*
 * Supplies a vertical scroll list with the tiers of the ladder rule table. The constructor hands
 * this object to ScrollViewBase as its view; data and new rows are then taken from the methods
 * here.
 */
namespace Overdrift.Game;

/// <summary>The tiers of the ladder.</summary>
public sealed class PopLevelScroll : IScrollView<PopLevelScroll, LadderRuleData, PopLevelItem>
{
    public PopLevelScroll(Node parent) => _scrollViewBase = new(new()
    {
        currentView = this, father = parent, itemSize = new(440, 143), scrollViewSize = new(445, 360), direction = ScrollDirectionType.Vertical,
    });

    public ScrollViewBase<PopLevelScroll, LadderRuleData, PopLevelItem> _scrollViewBase { get; }

    static List<LadderRuleData> tiers => DaoManager.Instance._ladderDao._ladderRuleMap;

    public LadderRuleData GetListByID(int id) => tiers[id];
    /// <summary>
    /// The page number plays no part: the whole table is returned.
    /// </summary>
    public List<LadderRuleData> GetListByPage(int page) => tiers;
    public PopLevelItem GetItem() => new(this);
}
