namespace Overdrift.Game;

/// <summary>
/// All that lies between the first picture and the lobby, in steps that each fit into one frame. The login screen walks
/// them one by one; tests and the gallery run at once what needs no screen.
/// </summary>
public static class LoadingSteps
{
    public const int First = 1, FirstTable = 5, LastTable = FirstTable + DaoManager.LastStep - DaoManager.FirstStep;
    /// <summary>Here the login screen asks who plays, and then lets them in.</summary>
    public const int Login = 99, Last = 100;
    /// <summary>From here on photos of the player's cars are taken.</summary>
    public const int Photos = 88;

    const int Rules = 68, FirstAtlas = 70, Log = 87;

    static readonly string[] atlases =
    [
        TextureAtlasManager.PROP_PATH, TextureAtlasManager.ATLAS_LADDER_PATH, TextureAtlasManager.ATLAS_LICENSE_UI_PATH,
        TextureAtlasManager.AILAS_ROLE_UI_PATH, TextureAtlasManager.ATLAS_GARAGE_UI_PATH, TextureAtlasManager.ATLAS_MAIN_UI_ACHIEVEMENT,
        TextureAtlasManager.ATLAS_MAIN_UI_MAIN_VIEW, TextureAtlasManager.ATLAS_GARAGE_DEBUG, TextureAtlasManager.AILAS_ROLE_PHOTO_PATH,
        TextureAtlasManager.ATLAS_LEVEL_PIC,
    ];

    static readonly HashSet<int> done = [];

    static MainScene scene => (MainScene)LogicSceneManager.Instance._curScene!;
    static LifeCycleManager life => LifeCycleManager.Instance;

    /// <summary>Each step is taken once in a run of the game: the tables are there, and the player must not be made anew.</summary>
    public static void Run(int step)
    {
        if (done.Count == 0) FreshStart.Before(done.Clear);
        if (!done.Add(step)) return;
        switch (step)
        {
            case First: life.initStep1(); break;
            case 2: DaoManager.Instance._deviceDao.loadDeviceData(); break;
            case 3: life.initStep2(); break;
            case 4: connect(); break;
            case >= FirstTable and <= LastTable: DaoManager.Instance.loadData(step - FirstTable + DaoManager.FirstStep); break;
            case Rules: life.initStep4(); break;
            case 69: life.enterMain(); break;
            case >= FirstAtlas and < FirstAtlas + 10: TextureAtlasManager.Instance.loadAtlasSprite(atlases[step - FirstAtlas], ""); break;
            case 80: BusinessManager.Instance._guideBiz.clearArchive(); break;
            case 81: NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH); break;
            case 82:
                scene._mainSceneManager = new MainSceneManager();
                MainSceneManager.Current!.setMainScene();
                break;
            case 83:
                MainSceneManager.Current!.init();
                NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
                break;
            case 84:
                BusinessManager.Instance._roleBiz.welcomeFirstDriver();
                BusinessManager.Instance._achievementBiz.checkAll();
                break;
            case 85:
                openHidden(ViewConstant.ViewId.RESOURCE_BAR);
                openHidden(ViewConstant.ViewId.MARQUEE);
                break;
            case 86:
                ViewManager.Instance.getView(ViewConstant.ViewId.MAIN);
                ViewManager.Instance._firstViewManager._curView?.hide();
                break;
            case Log: LogEntity.load(); break;
            case Photos: MainSceneManager.Current!.carImage(); break;
        }
    }

    /// <summary>Tables, player and rules as they are in the lobby; no server is asked and no screen opened.</summary>
    public static void RunWithoutScreens()
    {
        for (int step = First; step <= Rules; step++) Run(step);
        Run(Log);
    }

    static void connect()
    {
        ThreadPool.Instance.init();
        NetworkManager.Instance.init();
        ProtocolControllerManager.Instance.init();
        EntityManager.Instance._userEntity.load();
        life.initStep3();
        PlatformManager.Instance._sdkBridge.loginAuth();
    }

    static void openHidden(ViewConstant.ViewId id)
    {
        ViewManager.Instance.getView(id);
        ViewManager.Instance._popUpViewManager.getViewById(id)?.hide();
    }
}
