[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Overdrift.Tests;

/// <summary>Base of tests that use the scene tree: each starts with an empty one, and any logged fault fails it.</summary>
public abstract class Fresh : IDisposable
{
    protected Fresh()
    {
        Loop.Reset();
        FreshStart.Run();
        Launcher.Saves = null;
        Preferences.Open(null);
        Log.Strict = true;
    }

    /// <summary>What the log says meanwhile, also from other threads.</summary>
    protected static List<string> Logged(Action action)
    {
        var lines = new List<string>();
        void Note(Log.Level level, string text, string trace) { lock (lines) lines.Add(text); }
        Log.Written += Note;
        try { action(); }
        finally { Log.Written -= Note; }
        lock (lines) return [.. lines];
    }

    public virtual void Dispose()
    {
        Log.Strict = false;
        Loop.Reset();
        GC.SuppressFinalize(this);
    }
}
