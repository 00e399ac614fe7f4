namespace Overdrift.Tests;

/// <summary>A game whose loader has run: tables, player state and rules stand.</summary>
public abstract class LoadedGame : Fresh
{
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName, usual = PlayerFiles.Folder;

    protected LoadedGame()
    {
        (PlayerFiles.Folder, Launcher.Saves) = (folder, "player.json");
        HeadlessGame.Load();
    }

    /// <summary>The player comes back: everything is forgotten but what was saved, after <paramref name="meddle"/> had its way with it.</summary>
    protected static void Restart(Action? meddle = null)
    {
        meddle?.Invoke();
        Preferences.Flush();
        Loop.Reset();
        FreshStart.Run();
        HeadlessGame.Load();
    }

    public override void Dispose()
    {
        Preferences.Open(null);
        (PlayerFiles.Folder, Launcher.Saves) = (usual, null);
        Directory.Delete(folder, true);
        base.Dispose();
    }

    protected static EntityManager State => EntityManager.Instance;
    protected static BusinessManager Rules => BusinessManager.Instance;
    protected static DaoManager Tables => DaoManager.Instance;
    protected static Wallet Wallet => State._userEntity._propMap;
}
