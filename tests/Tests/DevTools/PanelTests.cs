/*
 * Clicks through the developers' panel and checks that its made-up answers change the game's state
 * as answers from a server would. The constructor opens the TEST view and keeps its node; Press
 * then finds a button by the number in its name. Results are read from Rules, State, the log or
 * the panel's own text.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>The developers' panel for the network, in a game that plays alone.</summary>
public sealed class PanelTests : LoadedGame
{
    readonly Node panel;

    public PanelTests()
    {
        ViewManager.Instance.getView(ViewId.TEST);
        panel = ViewManager.Instance._UIRoot2D.Need("TestView")!;
    }

    void Press(int button) => panel.Need($"Button ({button})")!.Get<Button>()!.Click();

    [Fact]
    public void Answers_that_no_server_gave_count_like_real_ones()
    {
        Press(19);
        Assert.Equal(5, Rules._ladderProtocalBiz._marqueeQueue.Count);
        Press(20);
        var award = Assert.Single(State._ladderEntity._reward!._awardInfo);
        Assert.Equal((1800, 1000, 300, 500), (award.start, award.end, award._awardMap[UserConstant.PropType.GOLD], award._awardMap[(UserConstant.PropType)2]));
        int cars = State._mountEntity._carOwnDic.Count;
        Press(21);
        Assert.Equal(cars + 1, State._mountEntity._carOwnDic.Count);
    }

    [Fact]
    public void A_race_seems_to_load_in_ten_steps()
    {
        var lines = new List<string>();
        // The event is static, so the handler is taken off in finally; otherwise it would go on
        // collecting after a failure.
        Log.Written += note;
        try
        {
            Press(18);
            Loop.RunSeconds(8);
        }
        finally { Log.Written -= note; }
        Assert.Equal(Enumerable.Range(1, 10).Select(step => $"加载进度：{step * 10}"), lines);

        void note(Log.Level level, string text, string trace)
        {
            // Other log lines may come in between; only those on loading progress are compared,
            // from 10 to 100.
            if (text.StartsWith("加载进度", StringComparison.Ordinal)) lines.Add(text);
        }
    }

    [Fact]
    public void Every_request_can_be_tried_and_the_last_line_stays()
    {
        panel.Need("Button")!.Get<Button>()!.Click();
        foreach (int button in (ReadOnlySpan<int>)[1, 2, 3, 5, 6, 7, 8, 10, 11, 12, 13, 14, 15]) Press(button);
        Loop.RunSeconds(1);
        Assert.Equal(50, State._ladderEntity._topListList.Count);
        TestView.Print("a");
        // The second line replaces the first rather than being added to it.
        TestView.Print("b");
        Assert.Equal("b", panel.Need("Text (1)")!.Get<Text>()!.text);
        panel.Need("CloseBtn/Button (100)")!.Get<Button>()!.Click();
        Loop.RunSeconds(1);
        // Printing with the panel closed must do nothing and not throw.
        TestView.Print("c");
        Assert.Null(ViewManager.Instance._popUpViewManager.getViewById(ViewId.TEST));
    }
}
