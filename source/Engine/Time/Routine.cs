/*
 * Keeps iterators in one shared list, in the order they were started. Start runs one up to its
 * first yield; later RunFrame resumes it once what it yielded is ready, while RunStep and
 * RunEndOfFrame resume those that wait for their mark. Stopping only sets Done; RunFrame removes
 * such routines after its pass.
 */
namespace Overdrift.Engine;

/// <summary>
/// Work that runs across frames and dies with the component it was started on.
/// The first part runs at once, inside <see cref="Start"/>. An exception ends this routine only.
/// </summary>
public sealed class Routine
{
    static readonly List<Routine> running = [];

    readonly Component owner;
    readonly IEnumerator<object?> steps;
    object? waitsFor;
    /// <summary>
    /// Frame in which the latest part began, not the first: Advance renews it before each part.
    /// </summary>
    long startedIn;

    Routine(Component owner, IEnumerator<object?> steps) => (this.owner, this.steps) = (owner, steps);

    public bool Done { get; private set; }

    public static Routine Start(Component owner, IEnumerator<object?> steps)
    {
        var routine = new Routine(owner, steps);
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    public void Stop() => Done = true;

    public static void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].owner == owner) running[i].Stop();
    }

    /// <summary>Stops those that the method of this name made.</summary>
    public static void StopAll(Component owner, string method)
    {
        // C# names an iterator's class after its method in angle brackets; the closing one keeps
        // "Run" from matching "RunAll".
        for (int i = 0; i < running.Count; i++)
            if (running[i].owner == owner && running[i].steps.GetType().Name.StartsWith($"<{method}>", StringComparison.Ordinal)) running[i].Stop();
    }

    void Advance()
    {
        startedIn = Clock.FrameCount;
        try
        {
            if (steps.MoveNext()) waitsFor = steps.Current;
            else Done = true;
        }
        catch (Exception e)
        {
            Done = true;
            Log.Exception(owner.Node.Path, e);
        }
    }

    /// <summary>
    /// Marks are never ready here, as only Release resumes them; an object of an unknown kind waits
    /// like null, until a later frame.
    /// </summary>
    bool Ready => waitsFor switch
    {
        Wait.For wait => Clock.Now >= wait.End && Clock.FrameCount > startedIn,
        Wait.Condition condition => condition.Done,
        Routine other => other.Done,
        null => Clock.FrameCount > startedIn,
        _ => waitsFor is not Wait && Clock.FrameCount > startedIn,
    };

    internal static void RunFrame()
    {
        // Routines started during the pass land beyond this count; Start has already run their
        // first part.
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var routine = running[i];
            if (routine.Done) continue;
            bool ready;
            try { ready = routine.Ready; }
            catch (Exception e) { Log.Exception(routine.owner.Node.Path, e); routine.Done = true; continue; }
            if (ready) routine.Advance();
        }
        running.RemoveAll(static r => r.Done || !r.owner.IsAlive());
    }

    internal static void RunStep() => Release(Wait.NextStep);
    internal static void RunEndOfFrame() => Release(Wait.EndOfFrame);

    static void Release(Wait mark)
    {
        // Each is visited once, so one that yields the same mark again waits for the next release.
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (!running[i].Done && running[i].waitsFor == mark) running[i].Advance();
    }

    internal static void Reset() => running.Clear();
}
