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

    public virtual void Dispose()
    {
        Log.Strict = false;
        Loop.Reset();
        GC.SuppressFinalize(this);
    }
}
