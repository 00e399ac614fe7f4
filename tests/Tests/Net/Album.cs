namespace Overdrift.Tests;

/// <summary>A player's real window, and a picture of it for every second of the game.</summary>
sealed class Album(string folder, string name)
{
    /// <summary>Names the folder for the pictures; players without it need no window.</summary>
    public const string Variable = "OVERDRIFT_PICTURES";

    const int FramesBetween = 60;

    readonly Window window = new(1280, 720);
    readonly Renderer renderer = Host.NewRenderer(Grade.High);
    int frame;

    public void Frame()
    {
        window.ReadEvents();
        Loop.Frame();
        bool isPicture = ++frame % FramesBetween == 0;
        if (isPicture || renderer.IsBlurAwaited || Camera.All.Any(static camera => camera.Running && camera.Target is { Drawn: false })) renderer.Draw(Screen.Width, Screen.Height);
        if (isPicture) Snapshot.Save(Path.Combine(folder, $"{frame / FramesBetween:000}-{name}.png"), Screen.Width, Screen.Height);
        Loop.EndFrame();
    }
}
