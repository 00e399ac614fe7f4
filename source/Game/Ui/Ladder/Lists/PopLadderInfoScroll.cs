/*
 * Feeds the winners to a vertical scroll view and makes a row for it on request; it keeps no copy
 * of the list.
 */
namespace Overdrift.Game;

/// <summary>The winners of the last season.</summary>
public sealed class PopLadderInfoScroll : IScrollView<PopLadderInfoScroll, LadderAwardInfo, PopLadderInfoItem>
{
    public PopLadderInfoScroll(Node parent) => _scrollViewBase = new(new()
    {
        currentView = this, father = parent, itemSize = new(425, 45), scrollViewSize = new(430, 325), direction = ScrollDirectionType.Vertical,
    });

    public ScrollViewBase<PopLadderInfoScroll, LadderAwardInfo, PopLadderInfoItem> _scrollViewBase { get; }

    /// <summary>
    /// Fetched at each call, so a list that was replaced meanwhile is the one that is read.
    /// </summary>
    static List<LadderAwardInfo> winners => BusinessManager.Instance._ladderProtocalBiz._ladderAwardInfo;

    public LadderAwardInfo GetListByID(int id) => winners[id];
    /// <summary>
    /// One page only, whatever number is asked for.
    /// </summary>
    public List<LadderAwardInfo> GetListByPage(int page) => winners;
    public PopLadderInfoItem GetItem() => new(this);
}
