namespace Overdrift.Game;

/// <summary>Actions that any thread leaves for the main thread: for its next frame, or for a moment of game time.</summary>
sealed class MainThreadQueue
{
    readonly object _actions = new(), _delayed = new();
    List<Action> waiting = [], _currentActions = [];
    readonly List<(double Time, Action Action)> later = [], _currentDelayed = [];

    public void Add(Action action)
    {
        lock (_actions) waiting.Add(action);
    }

    public void Add(Action action, float seconds)
    {
        if (seconds == 0) Add(action);
        else lock (_delayed) later.Add((Clock.Now + seconds, action));
    }

    public void Clear()
    {
        lock (_actions) waiting.Clear();
    }

    /// <summary>What is added meanwhile waits for the next call; an action that fails costs no other.</summary>
    public void Run()
    {
        lock (_actions) (waiting, _currentActions) = (_currentActions, waiting);
        foreach (var action in _currentActions) Loop.Guard("main-thread action", action);
        _currentActions.Clear();

        lock (_delayed)
        {
            foreach (var item in later)
                if (item.Time <= Clock.Now) _currentDelayed.Add(item);
            if (_currentDelayed.Count > 0) later.RemoveAll(_currentDelayed.Contains);
        }
        foreach (var (_, action) in _currentDelayed) Loop.Guard("main-thread action", action);
        _currentDelayed.Clear();
    }
}
