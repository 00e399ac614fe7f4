/*
 * Calls an action for the entries, keys or values of a dictionary, up to 1000 of them unless the
 * caller sets another limit. The key and value forms wrap their action and go through Foreach,
 * which alone counts; entries beyond the limit are left out without notice.
 */
namespace Overdrift.Game;

/// <summary>Walks over maps that stop after some entries.</summary>
public static class DictionaryEx
{
    const int Most = 1000;

    public static void Foreach<K, V>(this Dictionary<K, V> map, Action<K, V>? action, int maxCount = Most) where K : notnull
    {
        if (action == null || maxCount <= 0) return;
        foreach (var (key, value) in map)
        {
            action(key, value);
            if (--maxCount == 0) return;
        }
    }

    /// <summary>
    /// A null action stays null, so that Foreach can skip it; wrapped, it would fail at the first
    /// entry.
    /// </summary>
    public static void ForeachKey<K, V>(this Dictionary<K, V> map, Action<K>? action, int maxCount = Most) where K : notnull
        => map.Foreach(action == null ? null : (key, _) => action(key), maxCount);

    public static void ForeachValue<K, V>(this Dictionary<K, V> map, Action<V>? action, int maxCount = Most) where K : notnull
        => map.Foreach(action == null ? null : (_, value) => action(value), maxCount);
}
