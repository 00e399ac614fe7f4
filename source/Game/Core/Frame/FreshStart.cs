namespace Overdrift.Game;

/// <summary>
/// Brings the program's static state back to that of a new process, so that tests and look scripts can start the
/// game more than once. Whoever keeps such state says here how it is forgotten.
/// </summary>
public static class FreshStart
{
    static readonly List<Action> forgets = [];

    /// <summary>Runs once, at the next <see cref="Run"/>.</summary>
    public static void Before(Action forget)
    {
        lock (forgets) forgets.Add(forget);
    }

    public static void Run()
    {
        Action[] all;
        lock (forgets)
        {
            all = [.. forgets];
            forgets.Clear();
        }
        for (int i = all.Length - 1; i >= 0; i--) all[i]();
    }
}
