using System.Diagnostics;

namespace Overdrift.Desktop;

/// <summary>Runs the game in its window: 60 frames a second of game time, however fast pictures come.</summary>
sealed class Player(Window window, Renderer renderer)
{
    /// <summary>A slow machine shows fewer pictures, never fewer game frames; beyond this many the game itself slows down.</summary>
    const int MostFramesForOnePicture = 4;
    /// <summary>Pictures a second from which on poses between two frames are worth drawing.</summary>
    const float FastScreen = 70;
    /// <summary>A screen of nearly 60 pictures a second gives the beat; following the clock would show a double step now and then.</summary>
    const double Unsteady = 0.002;

    /// <summary>Game time that has passed and is still to be played.</summary>
    double due;
    bool followsScreen;
    /// <summary>Asked each time: the window may be moved to another screen.</summary>
    bool IsScreenFast => followsScreen && window.PicturesPerSecond > FastScreen;

    /// <summary>After each picture, with the seconds that it took.</summary>
    public event Action<double>? Shown;

    /// <summary>For a person, until he leaves.</summary>
    public void Run(Speaker speaker)
    {
        Clock.FollowsFrames = false;
        followsScreen = Window.FollowScreen(RenderSettings.Current.VerticalSync);
        Shown += Adapt;
        long last = Stopwatch.GetTimestamp();
        due = Clock.FrameTime;
        while (!window.Closed && !Loop.QuitAsked)
        {
            window.ReadEvents();
            if (window.Minimised)
            {
                StayInBackground(speaker);
                last = Stopwatch.GetTimestamp();
                continue;
            }
            long now = Stopwatch.GetTimestamp();
            double passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            if (!IsScreenFast && Math.Abs(passed - Clock.FrameTime) < Unsteady) passed = Clock.FrameTime;
            last = now;
            if (!Play(passed)) Rest(Clock.FrameTime - due);
        }
        Loop.Quit();
    }

    /// <summary>A screen of 30 pictures a second lets each of them wait: that makes no machine slow.</summary>
    void Adapt(double seconds)
    {
        float share = window.PicturesPerSecond * Clock.FrameTime;
        renderer.Adapt(share is > 0 and < 1 ? seconds * share : seconds);
    }

    /// <summary>The frames of so much time and a picture of the last one. False when it is too early for any.</summary>
    public bool Play(double seconds)
    {
        due = Math.Min(due + seconds, MostFramesForOnePicture * Clock.FrameTime);
        bool frame = due >= Clock.FrameTime;
        if (!frame && !IsScreenFast) return false;
        if (frame) due = RunFrames(due);
        if (frame && IsLeftOut(Clock.FrameCount))
        {
            Loop.EndFrame();
            return true;
        }
        Loop.Ahead = IsScreenFast ? (float)due : Clock.FrameTime;
        long drawing = Stopwatch.GetTimestamp();
        renderer.Draw(Screen.Width, Screen.Height);
        if (frame) Loop.EndFrame();
        window.Show();
        Shown?.Invoke(Stopwatch.GetElapsedTime(drawing).TotalSeconds);
        return true;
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

    /// <summary>One frame a real second: whoever is in a session with others stays there. But the game and its races are loaded as fast as in sight.</summary>
    void StayInBackground(Speaker speaker)
    {
        const float pause = 1;
        Loop.Pause(true);
        speaker.Mute(true);
        double last = Clock.RealNow;
        while (window.Minimised && !window.Closed && !Loop.QuitAsked)
        {
            window.WaitForEvent();
            if (Clock.RealNow - last < pause) continue;
            last = Clock.RealNow;
            if (LifeCycleManager.Instance.IsLoading) Loop.RunSeconds(pause);
            else Loop.Run(1);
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
