namespace Overdrift.Game;

/// <summary>
/// A manager that is a component and exists once: the one found in the scenes, or one made on a node of its own
/// below the shared parent, where it survives scene changes.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static readonly object _lock = new();
    static T? _instance;
    static bool applicationIsQuitting;

    public static T Instance
    {
        get
        {
            if (applicationIsQuitting)
            {
                Log.Warning($"[Singleton] Instance '{typeof(T)}' already destroyed on application quit. Won't create again - returning null.");
                return null!;
            }
            lock (_lock) return _instance.IsAlive() ? _instance : _instance = findOrCreate();
        }
    }

    static T findOrCreate()
    {
        FreshStart.Before(static () => (_instance, applicationIsQuitting) = (null, false));
        var found = Scenes.FindAll<T>();
        if (found.Count > 1)
            Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the scene might fix it.");
        else if (found.Count == 1)
            Log.Info($"[Singleton] Using instance already created: {found[0].Node.Name}");
        if (found.Count > 0) return found[0];

        var node = new Node($"(Singleton) {typeof(T)}", typeof(T) == typeof(SingletonParent) ? null : SingletonParent.Instance.Node);
        if (typeof(T) == typeof(SingletonParent)) node.Keep();
        return node.Add<T>();
    }

    /// <summary>From now on there is none, and none is made again.</summary>
    public virtual void onDestory() => applicationIsQuitting = true;

    public static void destroySingleton()
    {
        if (Instance is not { } instance) return;
        Log.Info($"DestroySinglton{instance.Node.Name}");
        instance.Node.Destroy();
        (applicationIsQuitting, _instance) = (true, null);
    }
}

/// <summary>Its node is the parent of all managers that <see cref="MonoSingleton{T}"/> makes.</summary>
public sealed class SingletonParent : MonoSingleton<SingletonParent>;
