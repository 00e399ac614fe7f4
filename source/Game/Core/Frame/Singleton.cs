namespace Overdrift.Game;

/// <summary>A manager that exists once, from its first use to the end of the run. Main thread only.</summary>
public abstract class Singleton<T> where T : class, new()
{
    static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance != null) return _instance;
            FreshStart.Before(static () => _instance = null);
            return _instance = new();
        }
    }
}
