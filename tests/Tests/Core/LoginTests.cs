/*
 * Follows the player from the intro through loading and login to the lobby, by running the loop
 * and looking at which views and nodes are there. LoginTests begins with the launcher and walks
 * the whole way; AccountTests begins with a loaded game and opens single views of the login. Where
 * a server would speak, the tests send its event, call the view with an answer, or use a local
 * server that stays silent. Many switches are static, so several tests put them back at the end.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>From the first picture to the lobby, without a window.</summary>
public class LoginTests : Fresh
{
    static ViewManager Views => ViewManager.Instance;
    /// <summary>
    /// Null also when the node exists but it or a parent is switched off.
    /// </summary>
    static Node? Shown(string name) => Scenes.Everything().FirstOrDefault(node => node.Name == name && node.ActiveInTree);
    static bool IsOpen(ViewId id) => Views._popUpViewManager.getViewById(id) != null;
    static bool IsInLobby => !IsOpen(ViewId.LOGIN) && LifeCycleManager.Instance._isEnterMain && Shown("CompeteBtn") != null;

    [Fact]
    public void The_intro_ends_by_itself_or_at_any_press_and_the_loader_follows()
    {
        Action[] ways = [() => Input.Press(Key.X), Input.PressPointer, () => Input.Press(PadButton.South), () => Loop.RunSeconds(8.8f)];
        foreach (var way in ways)
        {
            Loop.Reset();
            FreshStart.Run();
            // The mark that the intro has been played lives in the preferences, so they are opened
            // anew for each way.
            Preferences.Open(null);
            Launcher.Start();
            Loop.Run(3);
            // Who asks for the whole screen meanwhile wants to see it there.
            Input.Press(Key.LeftAlt);
            Loop.Run(2);
            Assert.NotNull(Shown("Skip"));
            way();
            // The press itself changes nothing yet; the loader comes with the frames after it. For
            // the last way this also shows that the intro is not over too early.
            Assert.False(IsOpen(ViewId.LOGIN) || PlayerPrefsHelper.GetBool(CGView.CGPlayFinsh));
            Loop.RunSeconds(0.3f);
            Assert.True(IsOpen(ViewId.LOGIN) && Shown("Skip") == null);
            Assert.True(PlayerPrefsHelper.GetBool(CGView.CGPlayFinsh));
            Assert.Empty(Scenes.FindAll<Camera>());
        }
    }

    [Fact]
    public void One_step_follows_the_other_at_its_pace_up_to_the_lobby()
    {
        Launcher.Start(static () => Views.getView(ViewId.LOGIN));
        Loop.Run(2);
        var steps = new List<(string Percent, double After)>();
        double last = Clock.Now;
        // Starts from 1%, so the first change noted is the one to 2%. The frame runs in the loop
        // header, so continue moves time on as well.
        for (string seen = "1%"; !IsInLobby; Loop.Run(1))
        {
            Assert.True(Clock.Now < 30);
            if (Shown("Perc")?.Get<Text>()!.text is not { } percent || percent == seen) continue;
            steps.Add((seen = percent, Clock.Now - last));
            last = Clock.Now;
        }
        // No number may be left out or come twice.
        Assert.Equal(Enumerable.Range(2, steps.Count).Select(i => $"{i}%"), steps.Select(step => step.Percent));
        // The last numbers may not be seen any more, as the login closes when the lobby is ready:
        // 97 changes end at 98%, 99 at 100%.
        Assert.InRange(steps.Count, 97, 99);
        double tables = QualityManager.Instance._cpuLevel == QualityLevel.HIGH ? 0.02 : 0.1;
        // The index counts changes, so 0 is the step to 2% and 3 the one to 5%. A change is only
        // noticed after a whole frame, hence the margin of about two frames.
        foreach (var (index, pause) in new[] { (0, 0.2), (3, 0.2), (4, 0.1), (5, tables), (90, tables) })
            Assert.InRange(steps[index].After, pause - 0.001, pause + 2.1 * Clock.FrameTime);
        Assert.True(EntityManager.Instance._userEntity._isAuth);
        Assert.InRange(EntityManager.Instance._userEntity.uid, 0, 999999);
    }

    [Fact]
    public void Whoever_loses_the_server_waits_at_the_login_and_can_go_on_alone()
    {
        Launcher.StartInLobby();
        Loop.Run(10);
        Assert.True(IsInLobby);
        DebugConfig.s_isConsoleGame = false;
        LifeCycleManager.Instance._isDisconnectNet = true;
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        Loop.Run(60);
        Assert.True(IsOpen(ViewId.LOGIN) && IsOpen(ViewId.AUTH_VIEW));
        // Loading waits for the login, so no percentage is shown meanwhile.
        Assert.Null(Shown("Perc"));
        Shown("Offline")!.Get<Button>()!.Click();
        Loop.Run(30);
        Assert.True(IsInLobby && DebugConfig.s_isConsoleGame);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_room_that_is_kept_opens_after_the_login_and_not_for_a_player_alone(bool logsIn)
    {
        Launcher.StartInLobby();
        Loop.Run(10);
        DebugConfig.s_isConsoleGame = false;
        LifeCycleManager.Instance._isDisconnectNet = true;
        // An earlier race has led back to it.
        (Views._viewId, EntityManager.Instance._roomEntity.passwd) = (ViewId.ROOM_VIEW, "234567");
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        Loop.Run(60);
        if (logsIn)
        {
            LifeCycleManager.Instance._isDisconnectNet = false;
            // Stands for the server's yes; the connection is marked as good again before it.
            EventCenter.Instance.send(ViewId.AUTH_VIEW, AuthView.SUCCEEDED);
        }
        else Shown("Offline")!.Get<Button>()!.Click();
        Loop.Run(60);
        Assert.Equal(logsIn, Views.hasView(ViewId.ROOM_VIEW));
        // Playing offline has already set this, but the way through the login has not.
        DebugConfig.s_isConsoleGame = true;
    }
}

public class AccountTests : LoadedGame
{
    static T Open<T>(ViewId id) where T : BaseView
    {
        ViewManager.Instance.getView(id);
        return (T)(BaseView)ViewManager.Instance._popUpViewManager.getViewById(id)!;
    }

    static bool IsOpen(ViewId id) => ViewManager.Instance._popUpViewManager.getViewById(id) != null;

    [Fact]
    public void The_last_account_is_offered_first_and_each_login_is_remembered()
    {
        // The list runs from the oldest to the newest, while the view offers it the other way
        // round.
        State._userEntity._historyActList = [new() { uname = "one" }, new() { uname = "two" }, new() { uname = "three" }];
        Rules._accountBiz.saveHistoryAccount();
        var view = Open<AuthView>(ViewId.AUTH_VIEW);
        var field = view._viewObj.Need("UserName")!.Get<InputField>()!;
        Assert.Equal(("three", "three|two|one"), (field.text, view._viewObj.Need("Dropdown")!.Get<DropDown>()!.Options));
        // Counts in the order shown, so 1 is the second newest.
        view.selectItem(1);
        Assert.Equal("two", field.text);
        // Nobody answers: the way in stays open.
        view._viewObj.Need("Normal")!.Get<Button>()!.Click();
        Assert.True(view._viewObj.Need("Normal")!.Get<Button>()!.Interactable);
        Assert.False(State._userEntity._isAuth);
        // Read back from the store, which proves that the press saved the account without waiting
        // for an answer. The name is added at the end even though it is already in the list.
        Rules._accountBiz.loadHistoryAccount();
        Assert.Equal(["one", "two", "three", "two"], State._userEntity._historyActList.Select(account => account.uname));
        EventCenter.Instance.send(ViewId.AUTH_VIEW, AuthView.SUCCEEDED);
        Assert.True(State._userEntity._isAuth && !IsOpen(ViewId.AUTH_VIEW));
    }

    /// <summary>The answer may come from anybody: it must not lead logins to an open line.</summary>
    [Theory]
    [InlineData("10.0.0.7", 9000, "https://game.example", "10.0.0.7:9000 https://game.example/api/flashapi.php")]
    [InlineData("", 9000, "", "old:1 https://old")]
    [InlineData("no host", 9000, "http://game.example", "old:1 https://old")]
    [InlineData("10.0.0.7", 70000, "javascript:x", "old:1 https://old")]
    public void The_version_check_names_servers(string ip, int port, string web, string expected)
    {
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port, HttpProtocolId.debug_Url) = ("old", 1, "https://old");
        DebugConfig.s_isConsoleGame = false;
        // No server is needed at this address, as the next line hands the answer to the view
        // itself.
        HttpProtocolId.START_URL = "http://127.0.0.1:1/";
        Open<CheckVersion>(ViewId.CHECK_VERSION).check(new() { ip = ip, port = port, httpurl = web, youkeOn = "1" }, Http.RequestState.Finish);
        // A good answer replaces both addresses and gets the path of the interface added. An empty
        // or malformed host, a port above 65535 and a web address without https leave the old ones
        // in place.
        Assert.Equal(expected, $"{HttpProtocolId.game_Url}:{HttpProtocolId.socket_Port} {HttpProtocolId.debug_Url}");
        // Refused addresses do not stop the player: the login opens all the same.
        Assert.True(State._roomEntity.isYouKe && IsOpen(ViewId.AUTH_VIEW) && !IsOpen(ViewId.CHECK_VERSION));
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port, HttpProtocolId.debug_Url, HttpProtocolId.START_URL) = ("", 0, "", "");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_silent_server_keeps_nobody_from_playing(bool takesCalls)
    {
        using var server = new WebServer();
        server.Answers["/"] = null;
        DebugConfig.s_isConsoleGame = false;
        // One case takes the call and says nothing, the other finds nobody at the address. Both
        // must lead to the login within eleven seconds of game time.
        HttpProtocolId.START_URL = takesCalls ? server.Address : "http://127.0.0.1:1/";
        ViewManager.Instance.getView(ViewId.CHECK_VERSION);
        // The player sees that the game waits, also between two questions.
        for (double end = Clock.Now + 11; !IsOpen(ViewId.AUTH_VIEW); Loop.Run(1)) Assert.True(CommonViewManager.Instance.IsWaiting && Clock.Now < end);
        HttpProtocolId.START_URL = "";
        Assert.False(CommonViewManager.Instance.IsWaiting);
        // Choosing to play offline counts as logged in, without any word from a server.
        EventCenter.Instance.send(ViewId.AUTH_VIEW, AuthView.OFFLINE);
        Assert.True(State._userEntity._isAuth);
    }

    [Fact]
    public void An_error_page_names_no_servers_and_the_question_is_asked_again()
    {
        using var server = new WebServer();
        server.Answers["/"] = null;
        DebugConfig.s_isConsoleGame = false;
        HttpProtocolId.START_URL = server.Address;
        // Finished but without data, as after a page that could not be read.
        Open<CheckVersion>(ViewId.CHECK_VERSION).check(null, Http.RequestState.Finish);
        // The first call comes from opening the view, the second from the empty answer. The server
        // works outside the loop, so this waits for it.
        Patience.Until(() => server.Calls.Length == 2);
        HttpProtocolId.START_URL = "";
    }

    [Theory]
    [InlineData("https://game.example/new", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    public void Only_addresses_of_the_web_are_opened(string address, bool opens)
    {
        var opened = new List<string>();
        // Takes the place of the real browser, so the addresses are only written down.
        Browser.Show = opened.Add;
        ViewManager.Instance.getView(ViewId.DOWNLOAD_VIEW, (EventDataKey.DOWNLOAD_URL, address));
        (ViewManager.Instance._popUpViewManager.getViewById(ViewId.DOWNLOAD_VIEW) as DownloadView)!.onclick();
        // Static, so it would otherwise go on collecting in later tests.
        Browser.Show = null;
        Assert.Equal(opens ? [address] : [], opened);
    }
}
