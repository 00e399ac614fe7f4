/*
 * Shows the row of stages in a loaded game and moves it with presses and drags, then reads the
 * result from the places, marks and texts of its nodes. Open unlocks stages before it asks for the
 * view; Click and Drag run the loop after the touch, so that the row has come to rest when Chosen
 * looks at it. One test does without the screen and calls a StageScrollView directly.
 */
using System.Numerics;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>The row of stages: what it opens with, how it moves, and the way onto the road.</summary>
public sealed class StageScreenTests : LoadedGame
{
    const float Slot = 314;

    static Node Screen => ViewManager.Instance._popUpViewManager.getViewById(ViewId.LEVEL)!._viewObj;
    static Node Card(int index) => Screen.Need($"Bg/Mask/ScrollView/Stage_{index}")!;
    static bool Shows(int index, string mark) => Card(index).Need(mark)!.Active;

    /// <summary>The one in the middle, when its frame and the place of its neighbours say the same.</summary>
    static int Chosen
    {
        get
        {
            // Single throws when no card or more than one has the frame.
            int chosen = Enumerable.Range(0, DebugConfig.s_maxStageCount).Single(index => Shows(index, "StageFrame"));
            Assert.Equal(550, Card(chosen).LocalPosition.X, 1f);
            // The panel must describe the same stage as the frame. The text compared is the
            // Chinese one, so this property only holds while that language is set.
            Assert.Equal(Tables._stageDao._stageList[chosen]._cnconditionDesArr[0], Screen.Need("Bg/CurChooseViewInfo/About/Condition/Num")!.Get<Text>()!.text);
            return chosen;
        }
    }

    static void Open(int unlocked = 1)
    {
        for (int i = 0; i < unlocked; i++) State._stageEntity._stageInfoList[i]._isUnlock = true;
        ViewManager.Instance.getView(ViewId.LEVEL);
        Loop.RunSeconds(1);
    }

    static void Click(string path, float seconds = 0.5f)
    {
        Touches.Click(Screen.Need(path)!);
        Loop.RunSeconds(seconds);
    }

    static void Drag(float x)
    {
        // The drag starts on the card in the middle and covers x in ten moves of a frame each, so
        // 30 becomes 3 a frame. A positive x pulls the row to the right and brings in a lower
        // index.
        var from = Canvas.ToScreen(Card(Chosen), default);
        Input.MovePointer(from);
        Input.PressPointer();
        Loop.Run(1);
        for (int i = 1; i <= 10; i++)
        {
            Input.MovePointer(from + new Vector2(x * i / 10, 0));
            Loop.Run(1);
        }
        Input.ReleasePointer();
        Loop.RunSeconds(0.5f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(24)]
    public void It_opens_with_the_newest_stage(int unlocked)
    {
        Open(unlocked);
        Assert.Equal(unlocked - 1, Chosen);
        Assert.Equal((unlocked > 1, unlocked < 24), (Screen.Need("Bg/Left")!.Active, Screen.Need("Bg/Right")!.Active));
        if (unlocked < 24) Assert.Equal(Slot, Card(unlocked).LocalPosition.X - Card(unlocked - 1).LocalPosition.X, 1f);
    }

    [Fact]
    public void Arrows_neighbours_and_fingers_move_it_a_slot_at_a_time()
    {
        Open(6);
        // The second press comes while the first move is still under way and must not count: from
        // index 5 the row ends at 4, not at 3.
        Click("Bg/Left", 0.05f);
        Click("Bg/Left");
        Assert.Equal(4, Chosen);
        Click("Bg/Mask/ScrollView/Stage_5/StageCont/Btn");
        Assert.Equal(5, Chosen);
        Click("Bg/Mask/ScrollView/Stage_5/StageCont/Btn");
        Assert.Equal(5, Chosen);
        // Less than a tenth of a slot is dragged, yet the row goes on to the next card.
        Drag(30);
        Assert.Equal(4, Chosen);
        Drag(-30);
        Assert.Equal(5, Chosen);
    }

    [Fact]
    public void The_ends_of_the_row_never_pass_the_middle_and_its_arrows_go_on_working()
    {
        Open(2);
        Drag(500);
        Assert.Equal(0, Chosen);
        Drag(200);
        Assert.Equal(0, Chosen);
        Click("Bg/Right");
        Assert.Equal(1, Chosen);
        // From index 1 it takes 22 moves to reach the last card; the spare drags pull at the end
        // of the row.
        for (int i = 0; i < 24; i++) Drag(-400);
        Assert.Equal(23, Chosen);
        Click("Bg/Left");
        Assert.Equal(22, Chosen);
    }

    [Fact]
    public void A_stage_that_is_asked_for_is_there_at_once()
    {
        Open();
        var arrow = Screen.Need("Bg/Left")!.Get<Button>()!;
        var row = new StageScrollView(new Node("Cards"), arrow, arrow);
        List<StageBtn> chosen = [];
        row.MoveEnd += chosen.Add;
        row.begin(5);
        row.leftMove(2);
        row.rightMove(9);
        row.move2Item(chosen[0]);
        // Seven to the left of card 5 would be -2, so the row stops at 0.
        row.leftMove(7);
        Assert.Equal([5, 3, 12, 5, 0], chosen.Select(static card => card._idx));
        Assert.True(row.getApa(chosen[0].v) < row.getApa(chosen[^1].v));
    }

    [Fact]
    public void Cards_say_what_is_new_won_and_locked()
    {
        var stages = State._stageEntity._stageInfoList;
        (stages[0]._gainStarMap[0], stages[0]._gainStarMap[2], stages[0]._isNew) = (true, true, false);
        (stages[1]._isNew, stages[1]._gainStarMap[0]) = (true, true);
        Open(2);
        Assert.Equal((true, false, false), (Shows(0, "Ok"), Shows(0, "AllNew"), Shows(0, "NoOk")));
        Assert.Equal((false, true, false), (Shows(1, "Ok"), Shows(1, "AllNew"), Shows(1, "NoOk")));
        Assert.Equal((false, false, true), (Shows(2, "Ok"), Shows(2, "AllNew"), Shows(2, "NoOk")));
        // A card counts its stars and lights them from the left, so stars 0 and 2 show as the
        // first two. The panel below tells which ones were won.
        Assert.Equal((true, true, false), (Shows(0, "StageCont/StarBg0/Star0"), Shows(0, "StageCont/StarBg1/Star1"), Shows(0, "StageCont/StarBg2/Star2")));
        Click("Bg/Left");
        Assert.Equal((true, false, true), (Won(0), Won(1), Won(2)));

        static bool Won(int star) => Screen.Need($"Bg/CurChooseViewInfo/About/Done{star}")!.Active;
    }

    [Fact]
    public void Only_an_open_stage_can_be_raced_and_its_conditions_follow_the_language()
    {
        Open(2);
        Click("Bg/Right");
        Touches.Click(Screen.Need("Bg/GoBtn")!);
        Assert.Null(NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA));
        DebugConfig.language = SettingConstant.LanguageType.ENGLISH;
        // The view is already open, so it is told to write its texts again in the new language.
        EventCenter.Instance.send(ViewId.LEVEL, ViewEventConstant.REFRESH_LEVEL);
        Assert.Equal(Tables._stageDao._stageList[2]._enconditionDesArr[1], Screen.Need("Bg/CurChooseViewInfo/About/Achieve/Num")!.Get<Text>()!.text);
        DebugConfig.language = SettingConstant.LanguageType.CHINESE;
        Click("Bg/Left");
        Touches.Click(Screen.Need("Bg/GoBtn")!);
        // Stage ids count from 1 and cards from 0, so card 1 races stage 2.
        Assert.Equal(2, Assert.IsType<RaceDataPVE>(NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA))._stageId);
    }
}
