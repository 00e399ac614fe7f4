namespace Overdrift.Tools;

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

    /// <summary>The game, started and loaded.</summary>
    public static void Load()
    {
        Launcher.StartLoaded();
        Loop.Run(2);
    }
}
