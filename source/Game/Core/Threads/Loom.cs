/*
 * Runs actions on pool threads through Workers and brings follow-up actions back through a queue
 * that one kept component empties in OnFrame. Initialize makes that component on first use, and
 * RunAsync calls it before any work starts, so that a worker queuing a result finds the component
 * there.
 */
namespace Overdrift.Game;

/// <summary>Worker threads for voice clips, and their way back to the main thread.</summary>
public sealed class Loom : Component
{
    public const int maxThreads = 8;

    static readonly Workers workers = new(maxThreads);
    static Loom? _current;
    static bool initialized;

    readonly MainThreadQueue _actions = new();

    public static int numThreads => workers.Running;

    public static Loom Current
    {
        get
        {
            Initialize();
            return _current!;
        }
    }

    /// <summary>Must first run on the main thread.</summary>
    public static void Initialize()
    {
        if (initialized) return;
        initialized = true;
        FreshStart.Before(static () => (_current, initialized) = (null, false));
        var node = new Node("Loom");
        node.Keep();
        _current = node.Add<Loom>();
    }

    /// <summary>
    /// A Loom added by other means registers itself too, so Initialize then makes no second node.
    /// </summary>
    public override void OnCreated() => (_current, initialized) = (this, true);
    public override void OnHidden()
    {
        if (_current == this) _current = null;
    }

    public static void QueueOnMainThread(Action action)
    {
        Log.Info("QueueOnMainThread---1----  ");
        QueueOnMainThread(action, 0);
    }

    /// <summary><paramref name="time"/> counts in game time.</summary>
    public static void QueueOnMainThread(Action action, float time)
    {
        Log.Info("QueueOnMainThread---2----  ");
        Log.Info(time != 0 ? "QueueOnMainThread--3----  " : "QueueOnMainThread--5----  ");
        Log.Info(time != 0 ? "QueueOnMainThread--4----  " : "QueueOnMainThread--6----  ");
        // Zero means the next OnFrame; otherwise the due time is fixed now: 0.5 asked at game time
        // 10 runs in the first frame at 10.5 or later.
        Current._actions.Add(action, time);
    }

    /// <summary>Blocks while eight actions run already.</summary>
    public static Thread? RunAsync(Action action)
    {
        Initialize();
        workers.Run(action);
        return null;
    }

    /// <summary>
    /// Drops only actions queued without delay; delayed ones still run.
    /// </summary>
    public void ClearYinFun() => _actions.Clear();

    public override void OnFrame() => _actions.Run();
}
