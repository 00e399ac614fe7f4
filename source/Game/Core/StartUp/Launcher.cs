namespace Overdrift.Game;

/// <summary>
/// The start-up object's component: starts the game when it is made, then hands it every frame, step and late frame.
/// It lives for the whole run.
/// </summary>
public sealed class Launcher : Component
{
    const string FullScreen = "FullScreen";

    /// <summary>However the player switches, the next start is the same.</summary>
    static Launcher() => Screen.FullChanged += static () => PlayerPrefsHelper.SaveBool(FullScreen, Screen.IsFull);

    /// <summary>Where the player's state is kept; null keeps it in memory only.</summary>
    public static string? Saves { get; set; } = "player.json";

    /// <summary>What is there first when the main scene stands.</summary>
    internal static Action Open { get; private set; } = null!;

    /// <summary>Starts the game: what the first scene holds is this component alone.</summary>
    /// <param name="open">What comes instead of the intro and all that follows it; for tests and the gallery.</param>
    public static void Start(Action? open = null)
    {
        Open = open ?? (static () => ViewManager.Instance.getView(ViewConstant.ViewId.CG));
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        (DataFiles.Read, DataFiles.Write) = (FileUtils.XUnZipQV, PathHelper.OpenWrite);
        (DataFiles.LogError, DataFiles.LogInfo) = (Log.Error, Log.Info);
        SoundData.clear();
        MainScene.ISINIT = false;
        Preferences.Open(Saves);
        Screen.IsFull = PlayerPrefsHelper.GetBool(FullScreen);
        Loudness.Load();
        foreach (var scene in Enum.GetValues<SceneType>())
            if (scene > SceneType.LAUNCHER) Scenes.Define((int)scene, () => build(scene));
        new Node("Launcher").Add<Launcher>();
    }

    /// <summary>The same game without the way in: everything is loaded in one frame, and there is the lobby.</summary>
    public static void StartInLobby() => Start(static () => ViewManager.Instance.getView(ViewConstant.ViewId.LOGIN, (LoginView.AT_ONCE, true)));

    /// <summary>Tables, player and rules stand as in the lobby, and nothing is shown; for tests and the gallery.</summary>
    public static void StartLoaded(Action? then = null) => Start(() =>
    {
        // A race may lead back to the scene, but nothing is loaded twice.
        Open = static () => { };
        LoadingSteps.RunWithoutScreens();
        then?.Invoke();
    });

    /// <summary>A scene starts with what its template holds, if it has one.</summary>
    static void build(SceneType scene)
    {
        string path = $"Scenes/{scene}";
        if (Assets.Exists($"Templates/{path}.xml")) Assets.Create(path);
    }

    public override void OnCreated()
    {
        GhostDataForDesgin.init();
        Node.Add<ExceptionHandler>();
        InitManager();
        Node.Keep();
        LifeCycleManager.Instance.launcheGame();
        initScene();
        NotificationCenter.getInstance().regNotify(Event.ADD_GROUND_GLASS, addGroundGlassFilter);
    }

    /// <summary>Roots and overlays of the screens; from here on routines have a host.</summary>
    public void InitManager()
    {
        ViewManager.Instance.onStart();
        MainLoop.Instance.mono = this;
    }

    public void initScene() => SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);

    /// <summary>Gives every camera that has none its blur, switched off.</summary>
    public bool addGroundGlassFilter(int id, object? payload)
    {
        foreach (var camera in Camera.All)
            if (camera.Running && camera.Node.Get<IGroundGlassFilter>() == null) camera.Node.Add<GroundGlassFilter>().setEnable(false);
        return false;
    }

    public override void OnFrame()
    {
        MainLoop.Instance.gameUpdate();
        NetworkManager.Instance.update();
        CarImagePool.Instance.update();
        EventCenter.Instance.update(Clock.Delta);
        GuideManager.Instance.update();
        CommonViewManager.Instance.update();
        BackKey.update();
    }

    public override void OnStep() => MainLoop.Instance.gameFixedUpdate();
    public override void OnLateFrame() => MainLoop.Instance.gameLateUpdate();

    public override void OnPause(bool isPause)
    {
        if (isPause) LifeCycleManager.Instance.background();
        else LifeCycleManager.Instance.foreground();
    }

    public override void OnQuit() => LifeCycleManager.Instance.onQuit();

    /// <summary>A message of the platform: its type, a semicolon and the record as JSON.</summary>
    public void receiveMsg(string message) => PlatformMessages.Receive(message);
}
