/*
 * Checks how views open, close, hear events and give way to scenes, and how the UI helpers place
 * parts, digits and callbacks. Most view tests open the probe views by id through Views and then
 * compare Probes.Log or the nodes under UIRoot2D. Delays, the end of a subscription and scene
 * changes take effect only as frames run, so the calls to Loop between the steps decide what each
 * check sees.
 */
namespace Overdrift.Tests;

public class ViewTests : StartedGame
{
    /// <summary>
    /// The test framework constructs the class anew for each test, so each one starts with an empty
    /// log.
    /// </summary>
    public ViewTests() => Probes.Log.Clear();

    [Fact]
    public void A_full_view_replaces_the_one_before()
    {
        Views.getView(Probes.Full);
        Views.getView(Probes.OtherFull);
        Views.getView((ViewConstant.ViewId)106);
        // finish belongs to opening and follows init; only close marks the end. The request for
        // 106 adds no line, so the view already open stays.
        Assert.Equal(["190 init", "190 finish", "190 close", "191 init", "191 finish"], Probes.Log);
        Assert.Single(Node("UIRoot2D/First").Children);
        Assert.True(Views.hasView(Probes.OtherFull) && !Views.hasView(Probes.Full));
    }

    [Fact]
    public void Each_id_has_its_layer()
    {
        Views.getView(Probes.Pop);
        Views.getView(Probes.Bare);
        Assert.Same(Node("UIRoot2D/Pop"), Views._popUpViewManager._popUp2DViewList[0]._viewObj.Parent);
        Assert.Same(Node("UIRoot2D"), Views._popUpViewManager._popUp2DViewList[1]._viewObj.Parent);
        // None of these ids opens a pop-up, and none may throw; the count below stays at 2.
        foreach (int id in new[] { 0, 318, 1000 }) Views.getView((ViewConstant.ViewId)id);
        Assert.Equal(2, Views._popUpViewManager._popUp2DViewList.Count);
    }

    [Fact]
    public void A_delayed_view_blocks_touches_and_comes_in_game_time()
    {
        var bundle = new Bundle();
        bundle.PutFloat(ViewManager.DELAY_TIME, 0);
        Views.getView(Probes.Full, bundle);
        Assert.True(IsShown("UIRoot2D/Mask") && Views._isAni);
        // Even a delay of 0 leaves a wait: nothing is there after 0.4 seconds, and the view has
        // come by 0.6.
        Loop.RunSeconds(0.4f);
        Assert.Empty(Probes.Log);
        Loop.RunSeconds(0.2f);
        Assert.Equal("190 init", Probes.Log[0]);
        Assert.False(IsShown("UIRoot2D/Mask") || Views._isAni);
        Assert.Same(bundle, Views._firstViewManager._curView!._bundleData);
    }

    [Fact]
    public void A_closed_view_hears_its_events_until_the_frame_ends()
    {
        Views.getView(Probes.Pop);
        // The same id may be open twice as a pop-up. Both copies hear each event, which is why the
        // log holds its lines in pairs.
        Views.getView(Probes.Pop);
        var first = Views._popUpViewManager.getViewById(Probes.Pop)!;
        EventCenter.Instance.send(new(Probes.Pop, 1));
        first.close();
        // Closing twice must neither throw nor take the other copy along.
        first.close();
        Assert.False(first._viewObj.IsAlive());
        Assert.True(Views.hasView(Probes.Pop));
        // The node of the closed view is gone at once, but its subscription lasts until the frame
        // ends: event 2 is heard twice, event 3 once.
        EventCenter.Instance.send(new(Probes.Pop, 2));
        Loop.Run(1);
        EventCenter.Instance.send(new(Probes.Pop, 3));
        Assert.Equal(["heard 1", "heard 1", "heard 2", "heard 2", "heard 3"], Probes.Log);
    }

    [Fact]
    public void Leaving_a_scene_closes_everything()
    {
        Views.getView(Probes.Full);
        Views.getView(Probes.Pop);
        Views.getView(Probes.Pop);
        // The scene change only begins here: progress stays 0 and clicks are blocked until the
        // frames below have run.
        SceneManager.GetInstance().LoadScene(SceneType.EMPTYSCENE);
        Assert.Equal((0f, false, true), (SceneManager.Instance.LoadSceneProgress, SceneManager.Instance.UICanClick, SceneManager.Instance.IsLoadingScene));
        Loop.Run(2);
        Assert.Equal((1f, true, false), (SceneManager.Instance.LoadSceneProgress, SceneManager.Instance.UICanClick, SceneManager.Instance.IsLoadingScene));
        Assert.Empty(Views._popUpViewManager._popUp2DViewList);
        Assert.Empty(Node("UIRoot2D/First").Children);
        Assert.Equal((null, ScenceType.Empty), (LogicSceneManager.Instance._curScene, LogicSceneManager.Instance._type));
        // A view must still open after the change without throwing.
        Views.getView(Probes.Full);
    }

    [Fact]
    public void Of_scenes_asked_for_at_once_only_the_last_is_entered()
    {
        var (scenes, told) = (SceneManager.GetInstance(), new List<string>());
        scenes.setDelegate(type =>
        {
            told.Add($"enter {type}");
            // Asks for another scene from inside the enter callback, the hardest moment for the
            // loading state.
            if (type == SceneType.LOADSCENE) scenes.LoadScene(SceneType.EMPTYSCENE);
        }, type => told.Add($"leave for {type}"));
        foreach (var type in new[] { SceneType.MAINSCENE, SceneType.MAINSCENE, SceneType.LOADSCENE }) scenes.LoadScene(type);
        Loop.Run(1);
        // One frame enters LOADSCENE, but the request made there has already begun the next load.
        Assert.True(scenes.IsLoadingScene && !scenes.UICanClick);
        Loop.Run(2);
        // Three requests in one frame give one leaving, told with the first scene asked for, and
        // one entering, for the last.
        Assert.Equal(["leave for MAINSCENE", "enter LOADSCENE", "leave for EMPTYSCENE", "enter EMPTYSCENE"], told);
        Assert.False(scenes.IsLoadingScene);
    }

    [Fact]
    public void A_part_of_a_screen_lies_where_it_is_put_or_stands_by_itself()
    {
        const string row = "UI/Prefab/RaceScene/RaceSettle/Info";
        var list = new Node("list", Node("UIRoot2D/First")) { Layer = 3 };
        // The new part takes over its parent's layer, 3.
        var part = UIHelper.addChild(list, row)!;
        Assert.Equal((list, 3), (part.Parent, part.Layer));
        Assert.Equal("Info", UIHelper.addChild(null, row)!.Name);
    }

    [Fact]
    public void Only_a_race_has_its_results_read_ahead()
    {
        const string results = "UI/Prefab/RaceScene/RaceSettle/RaceSettle";
        PrefabPool.Instance.loadPrefabByScene(SceneType.MAINSCENE);
        // removePrefab tells whether the prefab was held, and so shows whether the scene read it
        // ahead.
        Assert.False(PrefabPool.Instance.removePrefab(results));
        PrefabPool.Instance.loadPrefabByScene(SceneType.RACESCENE);
        Assert.True(PrefabPool.Instance.removePrefab(results));
    }

    [Fact]
    public void Digits_stand_flush_with_either_end()
    {
        var parent = new Node("number");
        var images = Enumerable.Range(0, 4).Select(i => new Node($"{i}", parent).Add(new Image())).ToList();
        var digits = Enumerable.Range(0, 10).Select(i => Sprites.Find($"num-{i}")!).ToList();
        // Image 0 holds the last place of the number, so the list is read backwards. A hidden
        // image shows as a dot, a visible one as the last character of its sprite's name.
        string Shown() => string.Concat(images.AsEnumerable().Reverse().Select(i => i.Node.Active ? i.Sprite!.Name[^1] : '.'));
        foreach (var (number, left, right) in new[] { (7, "7...", "...7"), (0, "0...", "...0"), (123, "123.", ".123"), (4070, "4070", "4070") })
        {
            UIHelper.PrintUILabelLeft(number, images, digits);
            Assert.Equal(left, Shown());
            UIPrintTool.PrintFromRight(number, images, digits);
            Assert.Equal(right, Shown());
        }
        // Five digits do not fit four images: the leading 1 is lost.
        UIPrintTool.PrintFromRight(12345, images, digits);
        Assert.Equal("2345", Shown());
    }

    [Fact]
    public void Callbacks_for_pointers_run_in_the_order_of_their_binding()
    {
        var button = new Node("button", Node("UIRoot2D/First")).Add(new Button());
        var heard = new List<string>();
        Assert.True(UIHelper.bindEvent(button, 2, _ => heard.Add("one")) && UIHelper.bindEvent(button, 2, _ => heard.Add("two")));
        Assert.False(UIHelper.bindEvent(button, 9, _ => { }));
        UIHelper.BindButtonEvent(button, 4, _ => heard.Add("generic"));
        UIHelper.BindButtonEvent(button, 4, _ => heard.Add("again"));
        UIHelper.addListener(button, () => heard.Add("clicked"));
        // Bindings do not add an entry each; a repeated one joins what is already there.
        Assert.Equal(1, button.Node.Get<EventTrigger>()!.EntryCount);
        Touches.Click(button.Node);
        // The order of binding counts only within one kind: "clicked" was bound last but is heard
        // before both callbacks for event 4.
        Assert.Equal(["one", "two", "clicked", "generic", "again"], heard);
        Assert.Equal(0, UIHelper.getTextWidth("", 20));
        // Two full-width characters at size 20 take about 40; the lower bound leaves room for
        // differences between fonts.
        Assert.True(UIHelper.getTextWidth("速度", 20) > 30);
    }
}
