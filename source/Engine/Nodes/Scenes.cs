namespace Overdrift.Engine;

/// <summary>The scenes by number. Loading one takes effect at the start of the next frame.</summary>
public static class Scenes
{
    static readonly Dictionary<int, Action> builders = [];
    static int? asked;

    /// <summary>Top of the current scene.</summary>
    public static Node Root { get; } = Node.CreateRoot("Scene");

    /// <summary>Top of what survives scene changes.</summary>
    public static Node Kept { get; } = Node.CreateRoot("Kept");

    public static int Current { get; private set; }

    /// <summary>Raised when a new scene stands, before its first frame pass.</summary>
    public static event Action<int>? Loaded;

    /// <summary>What builds scene number <paramref name="index"/>; it runs when the old scene is gone.</summary>
    public static void Define(int index, Action build) => builders[index] = build;

    public static void Load(int index)
    {
        if (!builders.ContainsKey(index)) Log.Error($"there is no scene {index}");
        else asked = index;
    }

    /// <summary>True when a new scene stands.</summary>
    internal static bool SwitchIfAsked()
    {
        if (asked is not { } index) return false;
        asked = null;
        Clear(Root);
        Current = index;
        Loop.Guard($"scene {index}", builders[index]);
        Loaded?.Invoke(index);
        return true;
    }

    /// <summary>The last node goes first; its end may take others with it.</summary>
    static void Clear(Node top)
    {
        foreach (var node in top.Children.Reverse().ToArray()) node.Destroy();
    }

    /// <summary>By exact path from the top, "UIRoot2D/First/GarageView"; kept nodes first.</summary>
    public static Node? Find(string path) => Kept.Find(path) ?? Root.Find(path);

    /// <summary>The first node of this name anywhere.</summary>
    public static Node? FindDeep(string name) => Kept.FindDeep(name) ?? Root.FindDeep(name);

    /// <summary>Every active T in the loaded scenes.</summary>
    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        Kept.GetAll(found, inactiveToo: false);
        Root.GetAll(found, inactiveToo: false);
        return found;
    }

    public static IEnumerable<Node> Everything() => Kept.Walk().Concat(Root.Walk());

    internal static void Reset()
    {
        Clear(Root);
        Clear(Kept);
        builders.Clear();
        (asked, Current) = (null, 0);
    }
}
