using System.Diagnostics;

namespace Overdrift.Engine;

/// <summary>Game time. Frames and steps are fixed, so the same inputs give the same race on every machine.</summary>
public static class Clock
{
    /// <summary>Seconds of one frame; the rules count some things per frame.</summary>
    public const float FrameTime = 1f / 60;

    /// <summary>Seconds of one physics step; the rules count some things per step.</summary>
    public const float StepTime = 0.02f;

    static readonly Stopwatch wall = Stopwatch.StartNew();

    /// <summary>0 stops game time: waits, delays and steps stand still, frames go on.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Game seconds that the running pass stands for: a scaled frame, or one step.</summary>
    public static float Delta { get; internal set; } = FrameTime;

    /// <summary>Seconds of this frame, whatever the scale.</summary>
    public static float UnscaledDelta => FrameTime;

    /// <summary>Game seconds since the start.</summary>
    public static double Now { get; internal set; }

    /// <summary>Seconds of all frames since the start, whatever the scale.</summary>
    public static double UnscaledNow => FrameCount * (double)FrameTime;

    public static long FrameCount { get; internal set; }
    public static long StepCount { get; internal set; }

    /// <summary>Without a window the game's own frames are the only clock there is.</summary>
    public static bool FollowsFrames { get; set; } = true;

    /// <summary>Real seconds since the start, for network rules and cool-downs.</summary>
    public static double RealNow => FollowsFrames ? UnscaledNow : wall.Elapsed.TotalSeconds;

    internal static void Reset() => (Scale, Delta, Now, FrameCount, StepCount) = (1, FrameTime, 0, 0, 0);
}
