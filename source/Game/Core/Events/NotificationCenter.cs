namespace Overdrift.Game;

/// <summary>
/// Notifications by number, to listeners in the order of their registration until one answers true; and a mailbox
/// that hands objects on, once, across scene changes. The ids of both are <see cref="Event"/>'s.
/// </summary>
public sealed class NotificationCenter
{
    /// <summary>True ends the delivery.</summary>
    public delegate bool func_notify(int id, object? payload);

    /// <summary>Some ids are posted again and again and never taken: of each only this many are kept.</summary>
    const int MostOfOneId = 64;

    static NotificationCenter? instance;

    readonly object m_lock = new();
    readonly Dictionary<int, List<func_notify>> m_notify_map = [];
    readonly List<(int Id, object? Content)> m_post_list = [];
    readonly List<(int Id, func_notify Listener)> refused = [];
    int deliveries;

    bool remove_lock => deliveries > 0;

    public static NotificationCenter getInstance()
    {
        if (instance == null) FreshStart.Before(static () => instance = null);
        return instance ??= new();
    }

    public bool regNotify(int id, func_notify listener)
    {
        lock (m_lock)
        {
            if (!m_notify_map.TryGetValue(id, out var listeners)) m_notify_map[id] = listeners = [];
            // Registered anew during the delivery in which it asked to leave: it stays.
            refused.RemoveAll(entry => entry == (id, listener));
            if (listeners.Contains(listener)) return false;
            listeners.Add(listener);
            return true;
        }
    }

    /// <summary>Refused during a delivery, and then done right after it.</summary>
    public bool unregNotify(int id, func_notify listener)
    {
        lock (m_lock)
        {
            if (remove_lock)
            {
                refused.Add((id, listener));
                Log.Error("NotificationCenter.unregNotify,消息队列已锁，不允许删除");
                return false;
            }
            return remove(id, listener);
        }
    }

    bool remove(int id, func_notify listener)
    {
        if (!m_notify_map.TryGetValue(id, out var listeners)) return false;
        bool removed = listeners.Remove(listener);
        if (listeners.Count == 0) m_notify_map.Remove(id);
        return removed;
    }

    /// <summary>True when anybody listens to this id. A listener's exception reaches the caller.</summary>
    public bool notify(int id, object? payload)
    {
        lock (m_lock)
        {
            if (!m_notify_map.TryGetValue(id, out var listeners)) return false;
            int count = listeners.Count;
            deliveries++;
            try
            {
                for (int i = 0; i < count; i++)
                    if (listeners[i](id, payload)) break;
            }
            finally
            {
                if (--deliveries == 0) removeRefused();
            }
            return true;
        }
    }

    void removeRefused()
    {
        foreach (var (id, listener) in refused) remove(id, listener);
        refused.Clear();
    }

    public void postMessage(int id, object? o)
    {
        if (m_post_list.Count(entry => entry.Id == id) >= MostOfOneId) recvMessage(id);
        m_post_list.Add((id, o));
    }

    /// <summary>Takes the oldest entry of this id; null when there is none.</summary>
    public object? recvMessage(int id)
    {
        for (int i = 0; i < m_post_list.Count; i++)
        {
            if (m_post_list[i].Id != id) continue;
            object? content = m_post_list[i].Content;
            m_post_list.RemoveAt(i);
            return content;
        }
        return null;
    }

    public void clear()
    {
        m_notify_map.Clear();
        m_post_list.Clear();
    }

    public void destroy()
    {
        clear();
        instance = null;
    }
}
