namespace Overdrift.Game;

/// <summary>Runs the guided steps of the tutorial.</summary>
public sealed class GuideProcess
{
    /// <summary>The guided steps are on.</summary>
    public static bool IS_HAS_GUIDE = true;

    /// <summary>The player left a race that belongs to a lesson, or drives it again.</summary>
    public static bool isBreak, isRestart;
}
