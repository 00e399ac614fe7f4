namespace Overdrift.Game;

/// <summary>The boost that a good drift ends with: its delay and length, the drift that earns it, and how strong it is.</summary>
public static class DirAccTest
{
    public static float _waitTime = 0.18f;
    public static float _accAdd = 0.25f;
    public static float _during = 1;
    public static float _dirDuring = 0.75f;
    /// <summary>A drift costs about a fifth of the speed; this much comes back at once.</summary>
    public const float Kick = 0.3f;
}
