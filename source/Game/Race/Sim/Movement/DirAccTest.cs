namespace Overdrift.Game;

/// <summary>The show that a good drift ends with: its delay and length, and the drift that earns it.</summary>
public static class DirAccTest
{
    public static float _waitTime = 0.18f;
    public static float _accAdd = 0.25f;
    public static float _during = 0.5f;
    public static float _dirDuring = 0.75f;
}
