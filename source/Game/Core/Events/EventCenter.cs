namespace Overdrift.Game;

/// <summary>Carries <see cref="ViewEvent"/>s to the views that are registered under their id; to nobody when none is.</summary>
public sealed class EventCenter : Singleton<EventCenter>
{
    public delegate void _event(ViewEvent e);

    readonly Dictionary<ViewConstant.ViewId, _event?> _eventDic = [];
    readonly List<ViewEvent> _delayMap = [];

    public bool regEvent(ViewConstant.ViewId id, _event handler)
    {
        _eventDic[id] = _eventDic.GetValueOrDefault(id) + handler;
        return true;
    }

    /// <summary>False only for an id that was never registered.</summary>
    public bool unregEvent(ViewConstant.ViewId id, _event handler)
    {
        if (!_eventDic.TryGetValue(id, out var handlers)) return false;
        _eventDic[id] = handlers - handler;
        return true;
    }

    /// <summary>Delivered before it returns.</summary>
    public void send(ViewEvent? e)
    {
        if (e != null && _eventDic.TryGetValue(e._viewID, out var handlers)) handlers?.Invoke(e);
    }

    public void send(ViewConstant.ViewId view, int type, params ReadOnlySpan<(string Key, object? Value)> values)
        => send(new ViewEvent(view, type, Bundle.Of(values)));

    /// <summary>Sent once this much game time has passed, in a later frame at the earliest.</summary>
    public bool delaySend(ViewEvent e, float delayTime)
    {
        e._delayTime = delayTime;
        return delaySend(e);
    }

    public bool delaySend(ViewEvent e)
    {
        _delayMap.Add(e);
        return false;
    }

    public void update(float dt)
    {
        for (int i = _delayMap.Count - 1; i >= 0; i--)
        {
            var e = _delayMap[i];
            e._delayTime -= dt;
            if (e._delayTime >= 0) continue;
            // A receiver that fails must not get the same event again in every frame to come.
            try { send(e); }
            finally { _delayMap.Remove(e); }
        }
    }
}
