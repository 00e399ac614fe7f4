namespace Overdrift.Gallery;

/// <summary>The game behind its loading screen, without a window: tables, player state and rules stand.</summary>
public static class HeadlessGame
{
    /// <summary>Everything of an earlier game is forgotten; this one keeps its state in memory only.</summary>
    public static void Start()
    {
        Loop.Reset();
        FreshStart.Run();
        Launcher.Saves = null;
        Load();
    }

    /// <summary>What the loading screen does, in its order.</summary>
    public static void Load()
    {
        Launcher.Start();
        Loop.Run(2);
        var (tables, state) = (DaoManager.Instance, LifeCycleManager.Instance);
        state.initStep1();
        tables._deviceDao.loadDeviceData();
        state.initStep2();
        EntityManager.Instance._userEntity.load();
        for (int step = DaoManager.FirstStep; step <= DaoManager.LastStep; step++) tables.loadData(step);
        LogEntity.load();
        state.initStep4();
    }
}
