namespace Overdrift.Desktop;

/// <summary>What can be started by name: the game itself, and in the gallery each of its scenes.</summary>
public sealed class Stage
{
    readonly SortedDictionary<string, Action> starts = new(StringComparer.OrdinalIgnoreCase);

    public Stage(Action game) => starts.Add("game", game);

    public IEnumerable<string> Names => starts.Keys;

    public void Add(string name, Action start) => starts.Add(name, start);

    public void Start(string name)
    {
        if (!starts.TryGetValue(name, out var start)) throw new Problem($"There is no scene \"{name}\". There are: {string.Join(", ", Names)}.");
        Clear();
        start();
    }

    /// <summary>As after a fresh start of the program.</summary>
    public void Clear()
    {
        Loop.Reset();
        FreshStart.Run();
    }
}
