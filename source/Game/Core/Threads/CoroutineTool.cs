using System.Reflection;

namespace Overdrift.Game;

/// <summary>Routines for code that is no component: they run on the start-up object.</summary>
public static class CoroutineTool
{
    static Component Host => MainLoop.Instance.mono;

    public static Routine startCoroutine(IEnumerator<object?> routine) => Host.StartRoutine(routine);

    /// <summary>Waits in game time first.</summary>
    public static Routine startCoroutine(IEnumerator<object?> routine, float waitTime) => Host.StartRoutine(startLater(routine, waitTime));

    static IEnumerator<object?> startLater(IEnumerator<object?> routine, float waitTime)
    {
        yield return Wait.Seconds(waitTime);
        startCoroutine(routine);
    }

    /// <summary>The start-up object's own routine of this name.</summary>
    public static Routine? startCoroutine(string name)
    {
        var method = Host.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        if (method?.Invoke(Host, null) is IEnumerator<object?> routine) return startCoroutine(routine);
        Log.Error($"there is no routine \"{name}\"");
        return null;
    }

    public static void stopCoroutine(string name) => Routine.StopAll(Host, name);
    public static void stopCoroutine(Routine? routine) => routine?.Stop();
    public static void stopAllCoroutines() => Host.StopRoutines();
}
