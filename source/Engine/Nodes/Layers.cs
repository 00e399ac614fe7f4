namespace Overdrift.Engine;

/// <summary>
/// The 32 layers, by number and name, for cameras, collision and templates. The program that stands on the engine names
/// them once, and says which of them feel each other when things touch.
/// </summary>
public static class Layers
{
    const int Most = 32;

    static string[] names = [];
    /// <summary>For each layer one bit for every one that it meets.</summary>
    static readonly int[] meetings = new int[Most];

    static Layers() => Array.Fill(meetings, -1);

    /// <summary>In the order of their numbers; a new node is on the first.</summary>
    public static void Define(string[] names, Func<string, string, bool> meet)
    {
        if (names.Length > Most) throw new ArgumentException($"there are {Most} layers, not {names.Length}");
        Layers.names = names;
        for (int a = 0; a < names.Length; a++)
        {
            meetings[a] = 0;
            for (int b = 0; b < names.Length; b++)
                if (meet(names[a], names[b]) && meet(names[b], names[a])) meetings[a] |= 1 << b;
        }
    }

    internal static bool Meet(Node one, Node other) => (meetings[one.Layer] >> other.Layer & 1) != 0;

    /// <summary>−1 for a name that is no layer.</summary>
    public static int Find(string name) => Array.IndexOf(names, name);

    public static int Number(string name) => Find(name) is >= 0 and var number ? number : throw new FormatException($"there is no layer \"{name}\"");

    /// <summary>One bit for each name; names that are no layer add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> wanted)
    {
        int mask = 0;
        foreach (string name in wanted)
            if (Find(name) is >= 0 and var number) mask |= 1 << number;
        return mask;
    }
}
