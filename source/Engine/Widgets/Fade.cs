namespace Overdrift.Engine;

public static class Fade
{
    /// <summary>Brings a whole tree to a cover, 0 to 1, after a delay; 0 seconds: at once.</summary>
    public static void FadeTo(this Node node, float alpha, float seconds, float delay = 0, Action? done = null)
    {
        var group = node.GetOrAdd<Group>();
        group.StopRoutines();
        if (seconds <= 0 && delay <= 0)
        {
            group.Alpha = alpha;
            done?.Invoke();
            return;
        }
        float from = group.Alpha;
        Tween.Run(group, seconds, Ease.Linear, share => group.Alpha = from + (alpha - from) * share, done, delay);
    }
}
