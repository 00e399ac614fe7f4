/*
 * Shows the goals in tabs and reacts when a reward is received. init binds the prefab, gives each
 * tab the list page with its number and creates the list; onUpdate keeps the arrow in step with
 * the scroll position. When ACHIEVEMENT_RECEIVE arrives, onReceive opens the award window with the
 * goal's rewards from the table and refreshes the list.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>All goals, how far the player is with them, and the rewards that wait.</summary>
[View(ViewId.ACHIEVEMENT)]
public sealed class AchievementView : PopUpBaseView
{
    /// <summary>A tab's value is its page in the list.</summary>
    enum btnType { all, clastic, item, role, mod, other }

    /// <summary>
    /// Indexed by btnType, so the order must match that enum.
    /// </summary>
    static readonly string[] names = ["Total", "Clastic", "Item", "Role", "Mod", "Other"];

    AchievementScroll _achievementScroll = null!;
    Node _arrow = null!;

    static EventCenter events => EventCenter.Instance;
    static PopUpViewManager popUps => ViewManager.Instance._popUpViewManager;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/AchievemenView");
        listen("bg/TotalBg/CloseBtn", closeBtnOnClick);
        // The lambda reads _achievementScroll when a page is chosen; the field is null until the
        // end of init, so no page may be chosen before.
        var tabs = new Tabs<btnType>(btnType.all, page => _achievementScroll.getScrollViewBase().setPage((int)page));
        foreach (var page in Enum.GetValues<btnType>()) tabs.Add(page, find<Button>($"bg/TotalBg/{names[(int)page]}"));
        _arrow = _viewObj.Need("bg/TotalBg/Arrow")!;
        _achievementScroll = new(_viewObj.Need("bg/AchievementNode")!);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        bool isMore = _achievementScroll.getScrollViewBase()._vertical.Value != 0;
        if (_arrow.Active != isMore) _arrow.Active = isMore;
    }

    // ---- Rewards ------------------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType != ViewEventConstant.ACHIEVEMENT_RECEIVE) return;
        var kind = (AchievementType)e._bundleData.GetInt(EventDataKey.ACHIEVEMENT_TYPE);
        showReward(DaoManager.Instance._achievementDao.Rows(kind)[(byte)e._bundleData.GetInt(EventDataKey.ACHIEVEMENT_ID)]._rewardDic);
        _achievementScroll.refresh();
    }

    static void showReward(Dictionary<UserConstant.PropType, int> reward)
    {
        // An award window still open is closed first, so the new reward gets a window of its own.
        closeAwards();
        ViewManager.Instance.getView(ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, reward), (EventDataKey.IS_MOD, false), (EventDataKey.IS_ACHIEVEMENT, true));
        // The garage is told only when it is the current first view and the reward holds CLIP.
        if (reward.ContainsKey(UserConstant.PropType.CLIP) && ViewManager.Instance._firstViewManager._curView?._viewID == ViewId.GARAGE)
            events.send(ViewId.GARAGE, ViewEventConstant.GARAGE_REFRESH_CARCHIP);
    }

    static void closeAwards()
    {
        while (popUps.getViewById(ViewId.GAIN_PROP_AWARD) is { } award) award.close();
    }

    void closeBtnOnClick()
    {
        closeAwards();
        ModelsBehind.Show();
        close();
    }
}
