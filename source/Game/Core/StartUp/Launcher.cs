namespace Overdrift.Game;

/// <summary>
/// The start-up object's component: starts the game when it is made, then hands it every frame, step and late frame.
/// It lives for the whole run.
/// </summary>
public sealed class Launcher : Component
{
    /// <summary>Where the player's state is kept; null keeps it in memory only.</summary>
    public static string? Saves { get; set; } = "player.json";

    /// <summary>Starts the game: what the first scene holds is this component alone.</summary>
    public static void Start()
    {
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        GameRules.Connect();
        (DataFiles.Read, DataFiles.Write) = (FileUtils.XUnZipQV, PathHelper.OpenWrite);
        (DataFiles.LogError, DataFiles.LogInfo) = (Log.Error, Log.Info);
        SoundData.clear();
        MainScene.ISINIT = false;
        Preferences.Open(Saves);
        foreach (var scene in Enum.GetValues<SceneType>())
            if (scene > SceneType.LAUNCHER) Scenes.Define((int)scene, () => build(scene));
        new Node("Launcher").Add<Launcher>();
    }

    /// <summary>A scene starts with what its template holds, if it has one.</summary>
    static void build(SceneType scene)
    {
        string path = $"Scenes/{scene}";
        if (Assets.Exists($"Templates/{path}.xml")) Assets.Create(path);
    }

    public override void OnCreated()
    {
        GhostDataForDesgin.init();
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
        Moments.UpdateNetwork?.Invoke();
        Moments.UpdateCarPhotos?.Invoke();
        EventCenter.Instance.update(Clock.Delta);
        Moments.UpdateTutorial?.Invoke();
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
