/*
 * Shows the ranking pop-up with a list and a panel for one player. At the end of init the ranking
 * is requested, and the answer comes back as a TOP_LADDER_TOP event, which redraws the list and
 * puts the first player in the panel. A clicked row sends TOP_CARINFO, which puts its own player
 * there instead.
 */
namespace Overdrift.Game;

/// <summary>The best of the ladder, and the driver and car of whoever is chosen among them.</summary>
[View(ViewConstant.ViewId.LADDER_TOP)]
public sealed class PopRankingList() : LadderPopUp(ViewEventConstant.TOP_COLSE)
{
    const string Info = "RankingList/PlayerComInfo/";

    Text _name = null!, _pr = null!;
    Image _car = null!, _head = null!;
    PopRankingListScroll _popRankingListScroll = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Ladder/RankingList", "RankingList/Close/CloseBtn");
        (_name, _pr) = (find<Text>(Info + "Name"), find<Text>(Info + "PR"));
        (_car, _head) = (find<Image>(Info + "PlayerCar/Image"), find<Image>(Info + "Head"));
        listen("RankingList/RefreshBtn", refresh);
        _popRankingListScroll = new(_viewObj.Need("RankingList/ScrollView")!);
        hint("RankingList/Down", _popRankingListScroll._scrollViewBase._vertical);
        // Asked last, when the texts, images and list that the answer fills are all in place.
        refresh();
    }

    static void refresh() => NetworkManager.Instance._tcp!._ladderHandler.topList();

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (!_viewObj.IsAlive()) return;
        if (e._eventType == ViewEventConstant.TOP_CARINFO) setInfo((LadderPlayer)e._bundleData.GetObject()!);
        else if (e._eventType == ViewEventConstant.TOP_LADDER_TOP)
        {
            CommonViewManager.Instance.closeTipView();
            // An empty ranking leaves the panel as it was, but the list is still redrawn below,
            // where place 0 becomes the chosen one.
            if (EntityManager.Instance._ladderEntity._topListList is [var first, ..]) setInfo(first);
            _popRankingListScroll.refresh();
        }
    }

    void setInfo(LadderPlayer player)
    {
        _head.Enabled = true;
        _head.Sprite = DriverHead.Of(player._roleId);
        _name.text = Text.Plain(player._name);
        _pr.text = $"PR {player._carInfo.getPRValue()}";
        CarPhoto.Show(_car, player._carInfo, CameraType.TOP);
    }
}
