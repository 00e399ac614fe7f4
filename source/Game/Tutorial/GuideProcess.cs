namespace Overdrift.Game;

/// <summary>Runs the guided steps of the tutorial.</summary>
public sealed class GuideProcess
{
    /// <summary>The guided steps are on.</summary>
    public static bool IS_HAS_GUIDE = true;
}
