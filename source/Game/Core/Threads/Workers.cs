namespace Overdrift.Game;

/// <summary>Runs actions on threads of the system's pool, only so many at once.</summary>
sealed class Workers(int maxThreads)
{
    int numThreads;

    public int Running => Volatile.Read(ref numThreads);

    /// <summary>Waits for a free place first. What the action throws costs one line in the log.</summary>
    public void Run(Action action)
    {
        while (Running >= maxThreads) Thread.Sleep(1);
        Interlocked.Increment(ref numThreads);
        System.Threading.ThreadPool.QueueUserWorkItem(_ =>
        {
            try { action(); }
            catch (Exception e) { Log.Warning($"work in the background stopped: {e.GetType().Name}: {e.Message}"); }
            finally { Interlocked.Decrement(ref numThreads); }
        });
    }
}
