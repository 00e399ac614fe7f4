/*
 * Shows the player's recent races in a pop-up. init only builds the list, while the lobby asks the
 * server for the races; a RECENT_REFRESH event then redraws the list from the entity and shows the
 * None node if it holds no race.
 */
namespace Overdrift.Game;

/// <summary>The player's last ladder races.</summary>
[View(ViewConstant.ViewId.LADDER_RECENT)]
public sealed class PopRecentRecord() : LadderPopUp(ViewEventConstant.RECENT_COLSE)
{
    PopRecentRecordScroll _popRecentRecordScroll = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Ladder/ReacentRecord", "ReacentRecord/Close/CloseBtn");
        _popRecentRecordScroll = new(_viewObj.Need("ReacentRecord/ScrollView")!);
        hint("ReacentRecord/Down", _popRecentRecordScroll._scrollViewBase._vertical);
    }

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (e._eventType != ViewEventConstant.RECENT_REFRESH || !_viewObj.IsAlive()) return;
        _popRecentRecordScroll._scrollViewBase.InitRefresh();
        // Until the answer is there nobody knows.
        _viewObj.Need("ReacentRecord/None")!.Active = EntityManager.Instance._ladderEntity._recount.Count == 0;
    }
}
