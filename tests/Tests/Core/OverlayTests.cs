/*
 * Checks the overlays that Common lays over the game: tips, the waiting message with its touch
 * blocker, and dialogs. Each test calls Common or PopBoxView as game code would, lets time pass
 * with Loop.RunSeconds, and then looks at the node tree by path or at what a touch would hit.
 * Whether an overlay counts as visible is mostly asked of its container node, which several tips
 * or dialogs share.
 */
namespace Overdrift.Tests;

public class OverlayTests : StartedGame
{
    const string Tips = "UIRoot2D/Common/TipViewNode", Waiting = "UIRoot2D/Common/LoadingNode", Dialogs = "UIRoot2D/Common/PopViewNode",
        Blocker = "UIRoot2D/Common/block";

    [Fact]
    public void A_tip_stays_then_fades_then_goes()
    {
        Common.showTip("已获得 1000 金币");
        var text = Node($"{Tips}/TipBoxView/Bg/Content").Get<Text>()!;
        Loop.RunSeconds(1.4f);
        Assert.Equal(1, text.Alpha);
        // 1.4 + 0.85 = 2.25 seconds after the call the text is about half faded; at 3.05 seconds
        // the container is hidden.
        Loop.RunSeconds(0.85f);
        Assert.InRange(text.Alpha, 0.4f, 0.6f);
        // At this point a lone tip leaves nothing to catch a touch.
        Assert.Null(Touches.NodeAt(new(568, 110)));
        Loop.RunSeconds(0.8f);
        Assert.False(IsShown(Tips));
    }

    [Fact]
    public void Several_tips_lie_below_each_other_and_the_last_call_decides_about_touches()
    {
        Common.showTip("one");
        Common.showTip("two", 5);
        // Children are listed in order of creation here, so the older tip has the smaller Y.
        var places = Node(Tips).Children.Select(c => c.LocalPosition.Y).ToList();
        Assert.True(places[0] < places[1]);
        Assert.NotNull(Touches.NodeAt(new(568, 400)));
        Common.createTipViewAutoHide("replaced", false, 2);
        Common.createTipViewAutoHide("stays", false, 2);
        // Four calls leave three tips: a second createTipViewAutoHide takes the place of the
        // first, while tips from showTip stay. The next check makes sure that no two share a
        // height.
        Assert.Equal(3, Node(Tips).Children.Count);
        Assert.Equal(3, Node(Tips).Children.Select(c => c.LocalPosition.Y).Distinct().Count());
        // Just longer than the longest duration asked for, which is 5 seconds.
        Loop.RunSeconds(5.1f);
        Assert.Empty(Node(Tips).Children);
    }

    [Fact]
    public void What_goes_takes_no_other_with_it()
    {
        Common.showTip("short", 2);
        Common.createTipViewAutoHide("long", false, 4);
        Loop.RunSeconds(3);
        // At 3 seconds the tip of 2 seconds is over, but the shared container must stay for the
        // one of 4 seconds.
        Assert.True(IsShown(Tips));
        Loop.RunSeconds(1.1f);
        Assert.False(IsShown(Tips));

        Common.showPopBoxView("one?");
        Common.showPopBoxView("two?");
        Common._popBoxView!.close();
        Assert.Equal("one?", Node($"{Dialogs}/CommonPopView/Bg/Content").Get<Text>()!.text);
        // Closing one dialog must not hide the container while another is open.
        Assert.True(IsShown(Dialogs));
    }

    [Fact]
    public void A_quick_request_only_blocks_a_slow_one_says_so_and_gives_up()
    {
        Common.showWaitViewDelay(true, "读取中");
        // Requests are counted: after two calls with true, the first false leaves the blocker up
        // and the second removes it.
        Common.showWaitViewDelay(true, "second");
        Loop.RunSeconds(1);
        Assert.True(IsShown(Blocker) && !IsShown(Waiting));
        Common.showWaitViewDelay(false, "");
        Assert.True(IsShown(Blocker));
        Common.showWaitViewDelay(false, "");
        Assert.False(IsShown(Blocker));

        Common.showWaitViewDelay(true, "读取中");
        Loop.RunSeconds(2.9f);
        Assert.False(IsShown(Waiting));
        // The message appears between 2.9 and 3.2 seconds after the request; until then touches
        // are merely blocked.
        Loop.RunSeconds(0.3f);
        Assert.Equal("读取中", Node($"{Waiting}/WaitingMessageView/Text").Get<Text>()!.text);
        // About 15 seconds after the request both message and blocker are gone, although nobody
        // has called with false.
        Loop.RunSeconds(12);
        Assert.False(IsShown(Waiting) || IsShown(Blocker));
        // A request made straight after such a time-out brings no blocker.
        Common.showWaitViewDelay(true, "too early");
        Assert.False(IsShown(Blocker));
    }

    [Theory]
    [InlineData("ConfirmBtn", 1)]
    [InlineData("CancelBtn", 0)]
    [InlineData("CloseBtn", 0)]
    public void Every_button_closes_the_dialog_one_confirms(string button, int confirmed)
    {
        int count = 0;
        Common.showPopBoxView("花 36000 金币?");
        Common._popBoxView!.setSureButtonCallback(_ => count++);
        Loop.RunSeconds(0.3f);
        Touches.Click(Node($"{Dialogs}/CommonPopView/Bg/{button}"));
        // No frame runs between click and check, so callback and hiding happen within the click
        // itself. The dialog's node is looked for 0.3 seconds later and must be gone by then.
        Assert.Equal((confirmed, false), (count, IsShown(Dialogs)));
        Loop.RunSeconds(0.3f);
        Assert.Null(Node("UIRoot2D/Common").FindDeep("CommonPopView"));
        // The field still holds the closed dialog, and closing it again must do no harm.
        Common._popBoxView.close();
    }

    [Fact]
    public void A_message_is_confirmed_by_closing_it_too()
    {
        int count = 0;
        var dialog = PopBoxView.create("好消息", PopBoxView.DialogType.SURE);
        // The dialog is created without Common.showPopBoxView, so its container has to be shown by
        // hand.
        Common.setPopViewIsShow(true);
        dialog.setSureButtonCallback(_ => count++);
        Assert.False(IsShown($"{Dialogs}/CommonPopView/Bg/CancelBtn"));
        Touches.Click(Node($"{Dialogs}/CommonPopView/Bg/CloseBtn"));
        // With the SURE type the close button confirms; in the two-button dialog above the same
        // button counts 0.
        Assert.Equal(1, count);
    }

    [Fact]
    public void Developers_can_have_faults_shown()
    {
        LifeCycleManager.Instance.initStep2();
        ExceptionHandler._isHandler = true;
        var faults = new Node("faults").Add<ExceptionHandler>();
        faults._isQuitWhenException = true;
        Log.Strict = false;
        Log.Warning("harmless");
        // Checked before the error is logged, because that opens a dialog in the same container.
        Assert.False(IsShown(Dialogs));
        Log.Error("a wheel came off");
        Assert.Contains("[exception message]:a wheel came off", Node($"{Dialogs}/CommonPopView/Bg/Content").Get<Text>()!.text);
        Assert.True(Loop.QuitAsked);
        // Called by hand, since the test does not destroy the node.
        faults.OnDestory();
    }
}
