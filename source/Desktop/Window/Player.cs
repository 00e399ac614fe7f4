using System.Diagnostics;

namespace Overdrift.Desktop;

/// <summary>Runs the game in its window for a person: 60 frames a second of game time, however fast pictures come.</summary>
sealed class Player(Window window, Renderer renderer, Speaker speaker)
{
    /// <summary>A slow machine shows fewer pictures, never fewer game frames; beyond this many the game itself slows down.</summary>
    const int MostFramesForOnePicture = 4;
    /// <summary>Pictures a second from which on poses between two frames are worth drawing.</summary>
    const float FastScreen = 70;
    /// <summary>A screen of nearly 60 pictures a second gives the beat; following the clock would show a double step now and then.</summary>
    const double Unsteady = 0.002;

    /// <summary>After each picture.</summary>
    public event Action? Shown;

    public void Run()
    {
        Clock.FollowsFrames = false;
        bool fast = Window.FollowScreen(RenderSettings.Current.VerticalSync) && window.PicturesPerSecond > FastScreen;
        long last = Stopwatch.GetTimestamp();
        double due = Clock.FrameTime;
        while (!window.Closed && !Loop.QuitAsked)
        {
            window.ReadEvents();
            if (window.Minimised)
            {
                StayInBackground();
                last = Stopwatch.GetTimestamp();
                continue;
            }
            long now = Stopwatch.GetTimestamp();
            double passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            if (!fast && Math.Abs(passed - Clock.FrameTime) < Unsteady) passed = Clock.FrameTime;
            due = Math.Min(due + passed, MostFramesForOnePicture * Clock.FrameTime);
            last = now;
            bool frame = due >= Clock.FrameTime;
            if (!frame && !fast)
            {
                Rest(Clock.FrameTime - due);
                continue;
            }
            if (frame) due = RunFrames(due);
            if (frame && IsLeftOut(Clock.FrameCount))
            {
                Loop.EndFrame();
                continue;
            }
            if (fast) Loop.Ahead = (float)due;
            long drawing = Stopwatch.GetTimestamp();
            renderer.Draw(Screen.Width, Screen.Height);
            if (frame) Loop.EndFrame();
            window.Show();
            Shown?.Invoke();
            renderer.Adapt(Stopwatch.GetElapsedTime(drawing).TotalSeconds);
        }
        Loop.Quit();
    }

    /// <summary>The game may want fewer pictures than frames on a weak machine.</summary>
    static bool IsLeftOut(long frame) => frame % Math.Max(1, (int)MathF.Round(1 / (Clock.FrameTime * RenderSettings.Current.PicturesPerSecond))) != 0;

    /// <summary>All that are due; the last one is still to be drawn and ended. Returns the time that is left.</summary>
    static double RunFrames(double due)
    {
        while (true)
        {
            Loop.Frame();
            due -= Clock.FrameTime;
            if (due < Clock.FrameTime) return due;
            Loop.EndFrame();
        }
    }

    /// <summary>One frame a real second: whoever is in a session with others stays there.</summary>
    void StayInBackground()
    {
        const double pause = 1;
        Loop.Pause(true);
        speaker.Mute(true);
        double last = Clock.RealNow;
        while (window.Minimised && !window.Closed && !Loop.QuitAsked)
        {
            window.WaitForEvent();
            if (Clock.RealNow - last < pause) continue;
            last = Clock.RealNow;
            Loop.Run(1);
        }
        speaker.Mute(false);
        Loop.Pause(false);
    }

    /// <summary>Sleeping is only exact to about a millisecond: the last bit is spent awake.</summary>
    static void Rest(double seconds)
    {
        const double inexact = 0.0015;
        if (seconds > inexact) Thread.Sleep(TimeSpan.FromSeconds(seconds - inexact));
        else Thread.Yield();
    }
}
