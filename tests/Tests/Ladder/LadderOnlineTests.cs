/*
 * Runs the ladder against a hosted server and checks that scores reach other players and stay
 * apart from those earned offline. Answers arrive in their own time, so each helper first puts a
 * field of State into a known condition, sends its request and waits with Until for the field to
 * change. Enter has to come before WinMatch, and Best reads the list from the screen.
 */
using Overdrift.GameServer;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>The ladder's screens with a server behind them.</summary>
public sealed class LadderOnlineTests : HostedGame
{
    static void Enter(string name)
    {
        LogIn(name);
        // Emptied first, so that a value left by the previous player cannot pass for the new
        // answer.
        State._ladderEntity._seasonId = "";
        Session._ladderHandler.seasonInfo();
        Until(() => State._ladderEntity._seasonId != "");
    }

    /// <summary>
    /// Finds a match, then settles it with the player as the only one ranked. A win adds 30 points,
    /// so two make Bob's 60.
    /// </summary>
    static void WinMatch()
    {
        State._ladderEntity._fast = "";
        int before = State._ladderEntity._integral;
        Session._ladderHandler.matchOpponent();
        Until(() => State._ladderEntity._fast != "");
        Session._ladderHandler.settleAccounts(new() { _rank = { new() { _id = $"{State._userEntity.uid}", _time = 80 } } });
        Until(() => State._ladderEntity._integral > before);
    }

    [Fact]
    public void Two_players_see_each_other_on_the_list()
    {
        Enter("Ann");
        WinMatch();
        Enter("Bob");
        WinMatch();
        WinMatch();
        Assert.Equal(["Bob 60", "Ann 30"], Best());
        Enter("Ann");
        Assert.Equal(["Bob 60", "Ann 30"], Best());
    }

    [Fact]
    public void An_evening_with_friends_costs_no_place_on_the_ladder_alone()
    {
        DebugConfig.s_isConsoleGame = true;
        State._ladderEntity._integral = 900;
        Tables._ladderDao.saveData();
        Restart();
        Enter("Ann");
        WinMatch();
        Assert.Equal(30, State._ladderEntity._integral);
        ViewManager.Instance.getView(ViewId.AUTH_VIEW);
        EventCenter.Instance.send(ViewId.AUTH_VIEW, AuthView.OFFLINE);
        // The 900 saved on this machine return when the player goes offline; the 30 won online are
        // back after the next restart.
        Assert.Equal(900, State._ladderEntity._integral);
        Restart();
        Assert.Equal(30, State._ladderEntity._integral);
    }

    /// <summary>As the screen shows them.</summary>
    static string[] Best()
    {
        var state = State._ladderEntity;
        state._topListList = [];
        ViewManager.Instance.getView(ViewId.LADDER_TOP);
        Until(() => state._topListList.Count > 0);
        Loop.RunSeconds(0.5f);
        var rows = ViewManager.Instance._UIRoot2D.Find("Pop/RankingList/RankingList/ScrollView/ScrollRect/Content/Content")!;
        // Rows are sorted by height, highest first, as the order of the child nodes need not be
        // the order seen.
        string[] shown = [.. rows.Children.OrderByDescending(row => row.LocalPosition.Y).Select(row => $"{row.Need("Name")!.Get<Text>()!.text} {row.Need("Internal")!.Get<Text>()!.text}")];
        EventCenter.Instance.send(ViewId.LADDER_TOP, ViewEventConstant.TOP_COLSE);
        Loop.RunSeconds(0.5f);
        return shown;
    }
}
