namespace Overdrift.Game;

/// <summary>Brings actions from any thread to the main thread, and work from the main thread to others.</summary>
public sealed class ThreadPool : MonoSingleton<ThreadPool>
{
    public const int maxThreads = 8;

    static readonly Workers workers = new(maxThreads);
    static ThreadPool? _current;

    readonly MainThreadQueue _actions = new(), _lateActions = new();

    public static int numThreads => workers.Running;
    public static ThreadPool? Current => _current;

    /// <summary>From now on actions are accepted; before, they are dropped.</summary>
    public void init() => _current = this;

    public override void OnStart() => _current = this;
    public override void OnHidden()
    {
        if (_current == this) _current = null;
    }

    public static void runOnRenderThread(Action action) => runOnRenderThread(action, 0);

    /// <summary><paramref name="time"/> counts in game time.</summary>
    public static void runOnRenderThread(Action action, float time) => _current?._actions.Add(action, time);

    public static void runOnRenderThreadLate(Action action) => _current?._lateActions.Add(action);

    /// <summary>Blocks while eight actions run already.</summary>
    public static Thread? RunAsync(Action action)
    {
        workers.Run(action);
        return null;
    }

    public override void OnFrame() => _actions.Run();
    public override void OnLateFrame() => _lateActions.Run();
}
