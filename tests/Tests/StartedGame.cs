namespace Overdrift.Tests;

/// <summary>The started game: roots, managers and overlays stand, the main scene is entered.</summary>
public abstract class StartedGame : Fresh
{
    protected StartedGame()
    {
        ViewClasses.Add(typeof(StartedGame).Assembly);
        Launcher.Start(static () => { });
        Loop.Run(2);
    }

    protected static ViewManager Views => ViewManager.Instance;
    protected static CommonViewManager Common => CommonViewManager.Instance;

    protected static Node Node(string path) => Scenes.Find(path) ?? throw new InvalidOperationException($"there is no {path}");
    protected static bool IsShown(string path) => Scenes.Find(path) is { ActiveInTree: true };
}
