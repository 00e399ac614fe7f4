using System.Numerics;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>All goals, how far the player is with them, and the rewards that wait.</summary>
[View(ViewId.ACHIEVEMENT)]
public sealed class AchievementView : PopUpBaseView
{
    /// <summary>A tab's value is its page in the list.</summary>
    enum btnType { all, clastic, item, role, mod, other }

    static readonly string[] names = ["Total", "Clastic", "Item", "Role", "Mod", "Other"];
    static readonly Vector4 black = Colors.Hex(0x000000);

    AchievementScroll _achievementScroll = null!;
    Node _arrow = null!;
    btnType _btnType;

    static EventCenter events => EventCenter.Instance;
    static PopUpViewManager popUps => ViewManager.Instance._popUpViewManager;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/AchievemenView");
        listen("bg/TotalBg/CloseBtn", closeBtnOnClick);
        foreach (var tab in Enum.GetValues<btnType>())
        {
            listen(pathOf(tab), () => tabOnClick(tab));
            showTab(tab, isOpen: tab == _btnType);
        }
        _arrow = _viewObj.Need("bg/TotalBg/Arrow")!;
        _achievementScroll = new(_viewObj.Need("bg/AchievementNode")!);
    }

    // ---- Tabs ---------------------------------------------------------------------------------------------------------

    static string pathOf(btnType tab) => $"bg/TotalBg/{names[(int)tab]}";

    void tabOnClick(btnType tab)
    {
        if (tab == _btnType) return;
        _achievementScroll.List.setPage((int)tab);
        showTab(_btnType, isOpen: false);
        showTab(tab, isOpen: true);
        _btnType = tab;
    }

    /// <summary>The open one has no picture of its own: it shows the bright ground.</summary>
    void showTab(btnType tab, bool isOpen)
    {
        find<Image>(pathOf(tab)).Enabled = !isOpen;
        find<Text>($"{pathOf(tab)}/Text").Color = isOpen ? Vector4.One : black;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        bool isMore = _achievementScroll.List._vertical.Value != 0;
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
        closeAwards();
        ViewManager.Instance.getView(ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, reward), (EventDataKey.IS_MOD, false), ("isAchievemetn", true));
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
