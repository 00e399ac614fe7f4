using System.Diagnostics;

namespace Overdrift.Desktop;

/// <summary>Runs the game in its window for a person: 60 frames a second of game time, however fast pictures come.</summary>
sealed class Player(Window window, Renderer renderer, Speaker speaker)
{
    /// <summary>A slow machine shows fewer pictures, never fewer game frames; beyond this many the game itself slows down.</summary>
    const int MostFramesForOnePicture = 4;

    public void Run()
    {
        Clock.FollowsFrames = false;
        Window.FollowScreen(true);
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
            due = Math.Min(due + Stopwatch.GetElapsedTime(last, now).TotalSeconds, MostFramesForOnePicture * Clock.FrameTime);
            last = now;
            if (due < Clock.FrameTime)
            {
                Rest(Clock.FrameTime - due);
                continue;
            }
            RunFrames(ref due);
        }
        Loop.Quit();
    }

    void RunFrames(ref double due)
    {
        while (true)
        {
            Loop.Frame();
            due -= Clock.FrameTime;
            if (due < Clock.FrameTime) break;
            Loop.EndFrame();
        }
        renderer.Draw(Screen.Width, Screen.Height);
        Loop.EndFrame();
        window.Show();
    }

    void StayInBackground()
    {
        Loop.Pause(true);
        speaker.Mute(true);
        while (window.Minimised && !window.Closed) window.WaitForEvent();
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
