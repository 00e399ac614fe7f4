/*
 * Plays the goals screen as a player would: opens it, clicks, and compares its texts, the goals'
 * states and the wallet. Open has to come before Tab, Row and Says, which look inside the open
 * view. View and Goal are looked up anew on each use, so they stay right after a close or a
 * Restart.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The list of goals, from the first step to the reward that is paid once.</summary>
public sealed class GoalScreenTests : LoadedGame
{
    static AchievementMessageHandler Server => NetworkManager.Instance._tcp!._achievementHandle;
    static PopUpBaseView? View => ViewManager.Instance._popUpViewManager.getViewById(ViewId.ACHIEVEMENT);
    /// <summary>
    /// Counts places in the list from 0, not goal ids.
    /// </summary>
    static Node Row(int index) => View!._viewObj.Need($"bg/AchievementNode/ScrollRect/Content/Content/List_{index}/bg")!;
    static string Says(int row, string path) => Row(row).Need(path)!.Get<Text>()!.text;

    static void Open()
    {
        Server.sendAchievementEnterViewReq(0);
        ViewManager.Instance.getView(ViewId.ACHIEVEMENT);
        Loop.RunSeconds(0.5f);
    }

    static void Press(Node node)
    {
        Touches.Click(node);
        Loop.Run(3);
    }

    static void Tab(string name) => Press(View!._viewObj.Need($"bg/TotalBg/{name}")!);

    [Fact]
    public void A_goal_shows_its_progress_pays_once_and_stays_paid()
    {
        State._statisticsEntity._itemAttackNum = 4;
        Open();
        Tab("Item");
        // Goal 6 is looked for at its place in the table here; once it is reached, the test finds
        // it in row 0.
        int row = Tables._achievementDao._itemDic.Keys.ToList().IndexOf(6);
        Assert.Equal(("未完成", "进度:<color=#ffba00>【4/5】</color>"), (Says(row, "Button/Text"), Says(row, "plan")));
        // Pressing the button of an unfinished goal must change nothing.
        Press(Row(row).Need("Button")!);
        Assert.Equal(AchievementConstant.State.UNFINISH, Goal._state);

        State._statisticsEntity._itemAttackNum = 5;
        View!.close();
        Open();
        Assert.True(Rules._achievementBiz.checkIsFinishAchievement());
        int gold = Wallet[PropType.GOLD];
        var button = Row(0).Need("Button")!;
        Press(button);
        // Asks a second time for the reward just claimed. A rise of 1000 instead of 500 would mean
        // it was paid twice.
        Server.seneAchievementReceiveReq(6, (int)AchievementType.ITEM);
        Assert.Equal(500, Wallet[PropType.GOLD] - gold);
        Assert.True(ViewManager.Instance.hasView(ViewId.GAIN_PROP_AWARD));
        Assert.False(Rules._achievementBiz.checkIsFinishAchievement());
        Assert.Equal("未完成", Says(0, "Button/Text"));

        Restart();
        // The count is full again after the restart, yet the goal must stay paid and the gold
        // unchanged.
        State._statisticsEntity._itemAttackNum = 5;
        Open();
        Assert.Equal((AchievementConstant.State.FINISH, gold + 500), (Goal._state, Wallet[PropType.GOLD]));
    }

    [Fact]
    public void A_goal_that_was_reached_last_evening_stands_there_in_full()
    {
        // Only the state is set, not the count of attacks, and the screen must still read 5/5.
        Goal._state = AchievementConstant.State.DRAW;
        Open();
        Tab("Item");
        Assert.Equal(("领取", "进度:<color=#ffba00>【5/5】</color>"), (Says(0, "Button/Text"), Says(0, "plan")));
    }

    static AchievementInfoEntity Goal => State._achievementEntity._itemMap[6];

    [Fact]
    public void A_reward_that_comes_when_its_card_or_the_whole_screen_is_gone_is_paid()
    {
        foreach (var goal in State._achievementEntity._otherMap.Values) goal._state = AchievementConstant.State.DRAW;
        int diamonds = Wallet[PropType.DIAMOND];
        Open();
        Tab("Clastic");
        Server.seneAchievementReceiveReq(6, (int)AchievementType.OTHER);
        // Closed with no frame run since the first request; the second is sent when the screen is
        // gone. The wallet must gain both rewards.
        View!.close();
        Loop.Run(3);
        Server.seneAchievementReceiveReq(5, (int)AchievementType.OTHER);
        var rows = Tables._achievementDao._otherDic;
        Assert.Equal(rows[5]._rewardDic[PropType.DIAMOND] + rows[6]._rewardDic[PropType.DIAMOND], Wallet[PropType.DIAMOND] - diamonds);
    }
}
