namespace Overdrift.Gallery;

/// <summary>The lobby as developers see it: requests to the servers, the platform's services, races in the local network.</summary>
sealed class ToolsScene : GalleryScene
{
    public override string Topic => Services;

    public override void Build()
    {
        DebugConfig.ShowsTools = true;
        FreshStart.Before(static () => DebugConfig.ShowsTools = false);
        Launcher.StartInLobby();
    }
}
