/*
 * Sends the end of a ladder race to its result screen and reads there what the player is shown,
 * and in the wallet what he is paid. End builds a result of two rows, a rival with 71.5 s and the
 * player under his own uid, and sends it as an event. Each test first initialises the network and
 * fetches the view, then lets the loop run before it reads the screen.
 */
namespace Overdrift.Tests;

public class LadderResultTests : LoadedGame
{
    static Node Screen => ViewManager.Instance._UIRoot2D.Find("Pop/ItemSettle")!;
    static string Text(string path) => Screen.Need(path)!.Get<Text>()!.text;

    static void End(bool left) => End(left, left ? -1 : 72);

    /// <summary>
    /// A time of -1 stands for not having arrived; 72 is half a second behind the rival.
    /// </summary>
    static void End(bool left, float time)
    {
        var result = new ItemEndData { _isBreak = left, _stageId = 1 };
        result._rank.Add(new() { _name = "A", _time = 71.5f, _id = "77" });
        result._rank.Add(new() { _name = "Me", _time = time, _id = State._userEntity.uid.ToString() });
        var bundle = new Bundle();
        bundle.PutObject(result);
        EventCenter.Instance.send(new(ViewConstant.ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE, bundle));
    }

    /// <summary>The race may report its end again, as when the player leaves in its last second.</summary>
    [Theory]
    [InlineData(false, "x1000(+100)", "x101", "积分<color=#ffaa00ff>0（+100）</color>", 1100)]
    [InlineData(true, "x0(0)", "x0", "积分<color=#ffaa00ff>0（+0）</color>", 0)]
    public void The_ladder_pays_once(bool left, string gold, string parts, string score, int paid)
    {
        NetworkManager.Instance.init();
        ViewManager.Instance.getView(ViewConstant.ViewId.ITEM_SETTLE);
        Assert.False(Screen.Active);
        End(left);
        // The second report says that the player left, yet figures and payment must stay those of
        // the first.
        End(true);
        Loop.Run(30);
        // After thirty steps a click is logged but loads nothing yet; sixty steps later the same
        // click does.
        Assert.Single(Logged(Screen.Need("Btn")!.Get<Button>()!.Click), line => line.StartsWith("jump to main scene", StringComparison.Ordinal));
        Assert.False(SceneManager.Instance.IsLoadingScene);
        Loop.Run(60);
        // The gold of a finisher is 1000 and 100 on top, together the 1100 in the wallet.
        Assert.Equal((gold, parts, score), (Text("Glod/Num"), Text("Refit/Num"), Text("intergral")));
        Assert.Equal(paid, Wallet[UserConstant.PropType.GOLD]);
        Assert.Equal(left, Screen.Need("Top/Defeat")!.Active);
        Assert.True(Screen.Need("Rank/RankItem2/Player")!.ActiveInTree);
        Screen.Need("Btn")!.Get<Button>()!.Click();
        Assert.True(SceneManager.Instance.IsLoadingScene);
    }

    [Theory]
    [InlineData(72, "word-finish"), InlineData(-1, "word-fail")]
    public void Whoever_was_too_late_for_the_line_reads_it_over_the_points_too(float time, string word)
    {
        NetworkManager.Instance.init();
        ViewManager.Instance.getView(ViewConstant.ViewId.ITEM_SETTLE);
        End(false, time);
        Loop.Run(60);
        var heading = Screen.Need("Top/Victory")!;
        // Neither player has left, so the same heading shows for both and only its picture
        // differs.
        Assert.Equal((true, word), (heading.Active, heading.Get<Image>()!.Sprite!.Drawing));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_silent_server_makes_nobody_lose_who_has_arrived(bool left)
    {
        NetworkManager.Instance.init();
        ViewManager.Instance.getView(ViewConstant.ViewId.ITEM_SETTLE);
        DebugConfig.s_isConsoleGame = false;
        End(left);
        // After eleven seconds without an answer the screen has to go by the result it was sent.
        Loop.RunSeconds(11);
        Assert.Equal((!left, left), (Screen.Need("Top/Victory")!.Active, Screen.Need("Top/Defeat")!.Active));
    }
}
