namespace Overdrift.Engine;

/// <summary>Names of the 32 layers, in one place for cameras, collision and templates.</summary>
public static class Layers
{
    static readonly string[] names =
    [
        "Default", "UI", "Road", "JumpBoard", "Wall", "Car", "Item", "NoPhysics", "AccBoard", "World",
        "PhotoCar", "ShowCar", "FinishCar", "Sky", "Effect",
    ];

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
