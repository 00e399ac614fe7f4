namespace Overdrift.Gallery;

/// <summary>The real game with tables, saved player and rules, as its loader leaves it.</summary>
public static class Career
{
    /// <summary>Starts the game, and goes on when its first scene stands.</summary>
    public static void Start(Action then)
    {
        void enter(int scene)
        {
            Scenes.Loaded -= enter;
            Load();
            then();
        }
        Launcher.Start();
        Scenes.Loaded += enter;
    }

    public static void Load()
    {
        var life = LifeCycleManager.Instance;
        life.initStep1();
        DaoManager.Instance._deviceDao.loadDeviceData();
        life.initStep2();
        EntityManager.Instance._userEntity.load();
        for (int step = DaoManager.FirstStep; step <= DaoManager.LastStep; step++) DaoManager.Instance.loadData(step);
        life.initStep3();
        life.initStep4();
        LogEntity.load();
        NetworkManager.Instance.init();
    }
}
