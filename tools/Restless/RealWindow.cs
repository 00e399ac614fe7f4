/*
 * Shows the game in a real window while the player runs. Open makes window and renderer and
 * returns the action that RestlessPlayer calls in each frame; TakePicture needs Open first.
 */
namespace Overdrift.Tools;

/// <summary>The real window, drawn now and then and whenever the game waits for a picture.</summary>
static class RealWindow
{
    const int Seldom = 30;
    static Window window = null!;
    static Renderer renderer = null!;

    public static Action<int> Open(int width, int height)
    {
        window = new(width, height);
        Machine.Graphics = ("", "", "", 0);
        renderer = Host.NewRenderer(Grade.High);
        return static frame =>
        {
            window.ReadEvents();
            // Waiting blur or an undrawn target of a running camera forces a picture; otherwise
            // only every 30th frame is drawn.
            if (!renderer.IsBlurAwaited && !Camera.All.Any(static c => c.Running && c.Target is { Drawn: false }) && frame % Seldom != 0) return;
            renderer.Draw(Screen.Width, Screen.Height);
            window.Show();
        };
    }

    public static void TakePicture(string file)
    {
        renderer.Draw(Screen.Width, Screen.Height);
        Snapshot.Save(file, Screen.Width, Screen.Height);
        window.Show();
    }
}
