/*
 * Drives the lobby through pointer, keys and gamepad while guided lessons run, then checks both
 * the screen and the lesson state in State._guideEntity. Some tests start from the first-game
 * question, others call Teach, which replaces the open lessons with one made by Step and lets the
 * loop start it. Input takes effect in the frames that follow, so the helpers run the loop before
 * anything is asserted. GuideProcess.IsWanted is shared by all tests: it is switched on before the
 * lobby opens and off again in Dispose.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>Guided lessons over the real lobby: what they light up, how a step ends, and that nothing can leave them hanging.</summary>
public sealed class GuidedLessonTests : LobbyGame
{
    const string Garage = "UIRoot2D/First/MainView/CloseUp", Race = "UIRoot2D/First/MainView/BottonBtn/CompeteBtn";

    // Before the lobby opens: the lessons are read on a first game.
    readonly bool isWanted = GuideProcess.IsWanted = true;

    /// <summary>
    /// The field initializer runs before the base constructor and stores true in both places, so
    /// this writes false.
    /// </summary>
    public override void Dispose()
    {
        GuideProcess.IsWanted = !isWanted;
        base.Dispose();
    }

    static GuideEntity Progress => State._guideEntity;
    static Button ButtonAt(string path) => Scenes.Find(path)!.Get<Button>()!;
    /// <summary>
    /// A button without listeners has a null delegate, which counts as 0.
    /// </summary>
    static int Listeners(Button button) => button.Clicked?.GetInvocationList().Length ?? 0;
    /// <summary>
    /// A guide view that does not exist counts as not dark, just like one that is hidden.
    /// </summary>
    static bool IsDark => Scenes.Find("UIRoot2D/Guide/GuideView") is { ActiveInTree: true };

    /// <summary>
    /// The named buttons are both pressed and lit. _isRepeat runs parallel to _btn, so it gets one
    /// entry for each button.
    /// </summary>
    static GuideData Step(GuideType type, params string[] buttons)
        => new() { _type = type, _btn = [.. buttons], _highLight = [.. buttons], _unenble = [], _isRepeat = [.. buttons.Select(static _ => 1)], _info = "好", _isHasDialogue = true };

    /// <summary>Only this lesson is left, and runs.</summary>
    static void Teach(params GuideData[] steps)
    {
        // The question and the sign-in view may still stand open from entering the lobby and would
        // cover the lesson.
        foreach (var view in (ReadOnlySpan<ViewId>)[ViewId.GUIDECHOOSE, ViewId.SIGNIN]) Views.getViewById(view)?.close();
        State._signInEntity.AskedOn = DateTimeUtil.getTodayNum();
        (Progress._guideType, Progress._unFinishMap) = (GuideEntity.HIGHGUIDE, [new() { _guideId = 1, _guide = [.. steps] }]);
        Loop.RunSeconds(0.5f);
    }

    static PopUpViewManager Views => ViewManager.Instance._popUpViewManager;

    /// <summary>
    /// Press and release come before the next frame, so a single frame sees the whole tap; the four
    /// frames after it let the effect arrive.
    /// </summary>
    static void Tap(Key key)
    {
        Input.Press(key);
        Input.Release(key);
        Loop.Run(4);
    }

    static void TapPad()
    {
        Input.Press(PadButton.South);
        Input.Release(PadButton.South);
        Loop.Run(4);
    }

    [Fact]
    public void A_new_player_is_asked_and_the_choice_stays()
    {
        Assert.True(IsOpen(ViewId.GUIDECHOOSE));
        Press("GuideChoose/Btn/Btn");
        // Nothing is chosen yet, so the confirm button must leave the question open.
        Assert.True(IsOpen(ViewId.GUIDECHOOSE));
        Press("Info/1/CellBtn");
        // The later choice replaces the earlier one: HIGHGUIDE below comes from this second entry.
        Press("Info/2/CellBtn");
        Press("GuideChoose/Btn/Btn");
        Assert.False(IsOpen(ViewId.GUIDECHOOSE));
        Loop.RunSeconds(1);
        Assert.Equal(GuideEntity.HIGHGUIDE, Progress._guideType);
        int running = Progress._curGuide!._guideId;
        // Entering again must neither repeat the question nor change the running lesson, hence the
        // id remembered before it.
        Enter();
        Assert.False(IsOpen(ViewId.GUIDECHOOSE));
        Assert.Equal(running, Progress._curGuide!._guideId);
    }

    /// <summary>
    /// Takes the second answer, taps through the text of the lesson that follows, and signs in for
    /// day 1 through the rules instead of the button, so the lesson around the gift is cut off.
    /// </summary>
    static void LeaveWithFirstGift()
    {
        Press("Info/2/CellBtn");
        Press("GuideChoose/Btn/Btn");
        Loop.RunSeconds(1);
        Tap(Key.Enter);
        Tap(Key.Enter);
        Rules._signInBiz.signIn(1);
    }

    [Fact]
    public void A_lesson_that_was_cut_off_does_not_bar_the_next_days_gift()
    {
        LeaveWithFirstGift();
        // The date moves on before the lobby is entered, so that entering already sees the second
        // day.
        Date = Date.AddDays(1);
        Enter();
        Loop.RunSeconds(1);
        Press("Day2/Btn");
        Assert.True(Rules._signInBiz.isSignedDay(2));
    }

    [Fact]
    public void Whoever_leaves_with_the_first_gift_goes_on_with_the_next_lesson()
    {
        LeaveWithFirstGift();
        Enter();
        Loop.RunSeconds(1);
        Assert.Equal(51, Progress._curGuide?._guideId);
    }

    [Fact]
    public void What_was_done_without_a_lesson_is_not_asked_for()
    {
        LeaveWithFirstGift();
        Rules._modBiz.shuffleBoxes();
        Rules._modBiz.winMod(State._modEntity._lotteryData[0]);
        Enter();
        Assert.Equal([51, 80], ToCome);
        // With stage 1 no longer new, clearArchive drops lesson 80 as well and leaves 51.
        Rules._stageBiz.getStageInfo(1)!._isNew = false;
        Rules._guideBiz.clearArchive();
        Assert.Equal([51], ToCome);
    }

    /// <summary>
    /// The query runs anew at each use and is sorted, so the order in the two lists does not
    /// matter. _curGuide is not looked at: a running lesson shows up just when it stands in one of
    /// the lists.
    /// </summary>
    static IEnumerable<int> ToCome => Progress._unFinishMap.Concat(Progress._waitMap).Select(static guide => guide._guideId).Order();

    [Fact]
    public void No_driving_lesson_stays_behind_for_whoever_leaves_them()
    {
        Press("Info/1/CellBtn");
        Press("GuideChoose/Btn/Btn");
        Patience.Until(static () => GuideProcess.Shown == 1);
        // The text speaks of steering, and whoever has read it steers.
        for (int i = 0; i < 20 && Progress._curGuide != null; i++)
        {
            // The loop gives up after 20 rounds, about ten seconds of game time, so a lesson that
            // never ends fails the next assertion instead of hanging the test.
            Loop.RunSeconds(0.5f);
            Tap(Key.Right);
        }
        Assert.Null(Progress._curGuide);
        Loop.RunSeconds(0.5f);
        // Escape brings up the question whether to leave, and its confirm button leads back to the
        // lobby. The ids below 40 must be gone by then.
        Tap(Key.Escape);
        Press("ConfirmBtn");
        Loop.RunSeconds(3);
        Assert.Equal([40, 50, 60, 70, 80], ToCome);
    }

    [Theory]
    [InlineData("pointer")]
    [InlineData("key")]
    [InlineData("gamepad")]
    public void Only_the_lit_button_can_be_pressed_and_does_its_own_work_too(string by)
    {
        Teach(Step(GuideType.STRONG, Garage), Step(GuideType.DIALOGUE));
        var button = ButtonAt(Garage);
        // Both counts are taken while the step runs, so the second includes the listener the
        // lesson added. That is why with - 1 is expected once the step is over.
        int before = Listeners(ButtonAt(Race)), with = Listeners(button);
        Assert.True(button.Reachable && !ButtonAt(Race).Reachable && IsDark);
        // While it is lit, the button has exactly one copy beside it, named after it with a
        // bracket behind.
        Assert.Single(button.Node.Parent!.Children, static node => node.Name.StartsWith("CloseUp (", StringComparison.Ordinal));
        // The race button is not lit, so pressing it must leave the lesson at step 1.
        Press("BottonBtn/CompeteBtn");
        Assert.Equal(1, Progress._curStepId);
        Action press = by switch { "key" => () => Tap(Key.Space), "gamepad" => TapPad, _ => () => Press("MainView/CloseUp") };
        press();
        // The first key only shows the rest of the text.
        if (by != "pointer") press();
        Assert.Equal((2, with - 1, before), (Progress._curStepId, Listeners(button), Listeners(ButtonAt(Race))));
        Assert.DoesNotContain(button.Node.Parent!.Children, static node => node.Name.StartsWith("CloseUp (", StringComparison.Ordinal));
        Loop.RunSeconds(1);
        // The press ended the step and also reached the button's own listener, which opens the
        // garage.
        Assert.True(IsOpen(ViewId.GARAGE));
        Tap(Key.Enter);
        Tap(Key.Enter);
        Assert.False(IsDark || Progress._curGuide != null);
    }

    [Fact]
    public void The_key_that_answers_a_question_leaves_the_lesson_behind_it()
    {
        Teach(Step(GuideType.DIALOGUE));
        Loop.RunSeconds(0.5f);
        Tap(Key.Escape);
        Loop.RunSeconds(0.5f);
        // Enter acts on the chosen button, so cancel has to be chosen first.
        Focus.Choose(Shown("CancelBtn")!.GetBelow<Button>()!);
        Tap(Key.Enter);
        Loop.RunSeconds(0.5f);
        // The question is gone but the guide still shows: the Enter that answered it was not also
        // taken by the lesson.
        Assert.Equal((false, true), (Shown("CancelBtn") != null, IsDark));
    }

    [Fact]
    public void What_no_step_points_at_goes_back_into_its_screen()
    {
        Teach(Step(GuideType.STRONG, Garage));
        var (lit, left) = (ButtonAt(Garage).Node, ButtonAt(Race).Node);
        // A canvas put on by hand plays the part of one that a finished step left behind.
        left.Add<Canvas>();
        // Both nodes get the same clean-up. The button of the running step must keep its canvas,
        // and the one no step names must lose it.
        foreach (var node in (ReadOnlySpan<Node>)[lit, left]) CoroutineTool.startCoroutine(GuideManager.Instance._process!.destoryCommont(node));
        Loop.Run(2);
        Assert.Equal((true, false), (lit.Get<Canvas>() != null, left.Get<Canvas>() != null));
    }

    [Fact]
    public void Silenced_pictures_catch_touches_again_as_before()
    {
        var step = Step(GuideType.SOFT, Garage);
        step._unenble!.Add("UIRoot2D/First/MainView/BottonBtn");
        var images = Scenes.Find(step._unenble[0])!.GetAll<Image>(inactiveToo: false);
        // One picture surely catches touches before the lesson starts. Afterwards exactly this one
        // may catch again, which rules out simply switching all of them on.
        images[0].Catches = true;
        Teach(step);
        Assert.DoesNotContain(images, static image => image.Catches);
        PressAt(new(560, 40));
        PressAt(new(560, 40));
        Assert.Equal([images[0]], images.Where(static image => image.Catches));
        Assert.False(IsDark);
    }

    [Fact]
    public void A_search_for_what_no_longer_exists_ends()
    {
        // The middle step names a node that does not exist. Its search must give up within the six
        // seconds and end the whole lesson: had the third step been shown, the screen would still
        // be dark.
        Teach(Step(GuideType.DIALOGUE), Step(GuideType.STRONG, "UIRoot2D/First/Gone"), Step(GuideType.DIALOGUE));
        Tap(Key.Enter);
        Tap(Key.Enter);
        Loop.RunSeconds(6);
        Assert.False(IsDark || Rules._guideBiz.isHasGuide());
        Assert.True(ButtonAt(Race).Reachable);
    }

    [Fact]
    public void A_button_that_goes_away_takes_its_lesson_along()
    {
        Teach(Step(GuideType.STRONG, Garage));
        var button = ButtonAt(Garage);
        int with = Listeners(button);
        button.Node.Active = false;
        Loop.RunSeconds(2);
        Assert.False(IsDark || Rules._guideBiz.isHasGuide());
        // The lesson's listener is taken off even though the button is hidden by now.
        Assert.Equal(with - 1, Listeners(button));
    }

    [Fact]
    public void Another_scene_ends_a_step_and_gives_everything_back()
    {
        Teach(Step(GuideType.STRONG, Garage));
        var own = Listeners(ButtonAt(Garage)) - 1;
        Progress._unFinishMap.Clear();
        // The cut-off lesson is kept for later, as hasGuide(1) shows. Without this unmet condition
        // it could start again in the new scene, and its darkness would look like a leftover of
        // the old step.
        Progress._curGuide!._condition.Add(new() { _type = ConditionType.CURLEVEL, _param = [250] });
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        Loop.RunSeconds(1);
        Assert.False(IsDark || Rules._guideBiz.isHasGuide());
        Assert.True(Rules._guideBiz.hasGuide(1));
        Assert.Equal(own, Listeners(ButtonAt(Garage)));
        Assert.True(ButtonAt(Race).Reachable);
    }

    [Fact]
    public void Lessons_start_one_after_another_and_wait_where_they_say_so()
    {
        // A lesson without steps clears the stage before the real list is put in.
        Teach();
        GuideInfo Lesson(int id, params List<UnlockConditions> when) => new() { _guideId = id, _condition = when, _guide = [Step(GuideType.DIALOGUE)] };
        Progress._unFinishMap = [Lesson(1, new UnlockConditions { _type = ConditionType.DeleyTime, _param = [2] }), Lesson(2), Lesson(3)];
        Loop.Run(3);
        // Three frames move all lessons over to _waitMap, but not in the order of the list: 3
        // stands before 2.
        Assert.Equal([1, 3, 2], Progress._waitMap.Select(static guide => guide._guideId));
        Loop.RunSeconds(1.5f);
        Assert.False(IsDark);
        // By the next check 1.5 + 1 seconds have passed, more than the delay of 2, and still
        // nothing shows: the break puts the start off, and the flag is reset by the process. After
        // two more seconds lesson 1 runs.
        GuideProcess.isBreak = true;
        Loop.RunSeconds(1);
        Assert.False(IsDark || GuideProcess.isBreak);
        Loop.RunSeconds(2);
        Assert.True(IsDark);
        Assert.Equal(1, Progress._curGuide!._guideId);
    }

    [Fact]
    public void Text_is_typed_letter_by_letter_in_its_colours()
    {
        // Each letter carries its own pair of tags, so text cut off at any letter has no tag left
        // open.
        Assert.Equal(["a", "<b>x</b>", "<b>y</b>", "c"], GuideView.unitsOf("a<b>xy</b>c"));
        Teach();
        var view = new GuideView();
        var text = Scenes.Find("UIRoot2D/Guide/GuideView/Info")!.Get<Text>()!;
        view.showMask(true, false);
        view.setTipInfo(default, "油门不用管，<color=#FFC21A>车自己</color>会跑");
        Loop.Run(7);
        // The test made this view itself and calls its update by hand. After seven frames three
        // letters are out.
        view.update();
        Assert.Equal("油门不", text.text);
        // A click while typing shows the rest at once, with the colour tag closed in its place.
        view.click();
        Assert.EndsWith("</color>会跑", text.text);
    }
}
