namespace Overdrift.Desktop;

/// <summary>What can be started by name: the game itself, and in the gallery each of its scenes.</summary>
public sealed class NamedScenes
{
    /// <summary>The game from its intro on; and the same game, loaded at once, from its lobby on.</summary>
    public const string Game = "Game", Lobby = "Start";

    readonly SortedDictionary<string, Action> starts = new(StringComparer.OrdinalIgnoreCase);

    public NamedScenes()
    {
        Add(Game, () => Launcher.Start());
        Add(Lobby, Launcher.StartInLobby);
    }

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
