/*
 * Supplies the scroll list with the players of the ladder entity's top list and holds the place of
 * the chosen one, which rows read to mark themselves and overwrite when clicked.
 */
namespace Overdrift.Game;

/// <summary>The ladder's best, one of them chosen.</summary>
public sealed class PopRankingListScroll : IScrollView<PopRankingListScroll, LadderPlayer, PopRankingListItem>
{
    /// <summary>Place of the chosen player; none is before the first answer.</summary>
    public int _current = -1;

    public PopRankingListScroll(Node parent) => _scrollViewBase = new(new()
    {
        currentView = this, father = parent, itemSize = new(475, 45), scrollViewSize = new(563, 353), direction = ScrollDirectionType.Vertical,
    });

    public ScrollViewBase<PopRankingListScroll, LadderPlayer, PopRankingListItem> _scrollViewBase { get; }

    static List<LadderPlayer> players => EntityManager.Instance._ladderEntity._topListList;

    public LadderPlayer GetListByID(int id) => players[id];
    public List<LadderPlayer> GetListByPage(int page) => players;
    public PopRankingListItem GetItem() => new(this);

    public void refresh()
    {
        // Set ahead of InitRefresh so that rows filled from then on mark place 0, the player whom
        // the pop-up puts in its panel.
        _current = 0;
        _scrollViewBase.InitRefresh();
    }
}
