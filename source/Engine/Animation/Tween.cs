namespace Overdrift.Engine;

/// <summary>Small movements made by code: counts a value from 0 to 1 over some time and hands it on.</summary>
public static class Tween
{
    /// <summary>Ends with its owner. With <paramref name="unscaled"/> it also moves while game time stands still.</summary>
    public static Routine Run(Component owner, float seconds, Ease ease, Action<float> apply, Action? done = null, float delay = 0, bool unscaled = false)
        => owner.StartRoutine(Steps(seconds, ease, apply, done, delay, unscaled));

    /// <summary>A number that runs to its new value instead of jumping there.</summary>
    public static Routine Count(Component owner, float seconds, int from, int to, Action<int> write, float delay = 0, bool unscaled = false)
        => Run(owner, seconds, Ease.Out, share => write((int)Math.Round(from + (to - (double)from) * share)), delay: delay, unscaled: unscaled);

    static IEnumerator<object?> Steps(float seconds, Ease ease, Action<float> apply, Action? done, float delay, bool unscaled)
    {
        double Time() => unscaled ? Clock.UnscaledNow : Clock.Now;
        double start = Time() + delay;
        while (Time() < start) yield return null;
        while (seconds > 0 && Time() - start < seconds)
        {
            apply(ease.At((float)((Time() - start) / seconds)));
            yield return null;
        }
        apply(1);
        done?.Invoke();
    }
}
