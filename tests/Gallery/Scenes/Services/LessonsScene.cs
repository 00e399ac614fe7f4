namespace Overdrift.Gallery;

/// <summary>The game as a new player meets it with the lessons switched on, from the lobby on.</summary>
sealed class LessonsScene : GalleryScene
{
    public override string Topic => Services;

    public override void Build()
    {
        GuideProcess.IsWanted = true;
        FreshStart.Before(static () => GuideProcess.IsWanted = false);
        Launcher.StartInLobby();
    }
}
