/*
 * Draws one row of the ranking and handles its click. SetInfor fills the row from currentInfor and
 * marks it when its place equals the _current held by the list. A click sends the player to the
 * ranking pop-up, stores the place in _current and redraws the list.
 */
namespace Overdrift.Game;

/// <summary>One of the ladder's best; a click chooses whose car is shown.</summary>
public sealed class PopRankingListItem : ScrollViewItem<PopRankingListScroll, LadderPlayer, PopRankingListItem>
{
    readonly Text _rank, _name, _grade, _integral;
    readonly Node _bg, _yellow, stars;

    public PopRankingListItem(PopRankingListScroll list) : base(list, list._scrollViewBase, "UI/Prefab/MainScene/Ladder/TopRankItem")
    {
        var row = obj!.Node;
        (_rank, _name) = (row.Need("Rank")!.Get<Text>()!, row.Need("Name")!.Get<Text>()!);
        (_grade, _integral) = (row.Need("Level")!.Get<Text>()!, row.Need("Internal")!.Get<Text>()!);
        (_bg, _yellow, stars) = (row.Need("BG")!, row.Need("Yellow")!, row.Need("Star")!);
        UIHelper.addListener(row.Need("Btn")!.Get<Button>()!, choose);
    }

    void choose()
    {
        EventCenter.Instance.send(ViewConstant.ViewId.LADDER_TOP, ViewEventConstant.TOP_CARINFO, (Bundle.defaultKey, currentInfor));
        // Must be set before the redraw, because SetInfor compares against it; that is also how
        // the row chosen before loses its mark.
        currentView._current = GetByID;
        ScrollViewBase.RefreshList();
    }

    public override void SetInfor()
    {
        base.SetInfor();
        // Places count from 0 and ranks from 1: place 0 reads "1" without the BG node, place 1
        // reads "2" with it.
        _rank.text = $"{GetByID + 1}";
        _bg.Active = GetByID % 2 == 1;
        _integral.text = $"{currentInfor._integral}";
        _grade.text = BusinessManager.Instance._ladderBiz.getGradeDesByInternal(currentInfor._integral);
        _name.text = Text.Plain(currentInfor._name);
        LadderStars.Show(stars, currentInfor._integral);

        _yellow.Active = GetByID == currentView._current;
        // Set in both cases, since the same row may have been the marked one at the last draw:
        // black on yellow, otherwise white.
        var ink = Colors.Hex(_yellow.Active ? 0x000000u : 0xFFFFFFu);
        _integral.Color = _grade.Color = _name.Color = _rank.Color = ink;
        // Golden stars are not seen on gold.
        for (int star = 1; star <= 3; star++) stars.Need($"{star}")!.Get<Image>()!.Color = Colors.Hex(_yellow.Active ? 0x2A1600u : 0xFFFFFFu);
    }
}
