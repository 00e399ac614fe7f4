using System.Security.Cryptography;

namespace Overdrift.Engine;

/// <summary>
/// The checksum of every compiled file, so that a damaged one is named before anybody plays instead of failing somewhere
/// in the game. The list can also be read by sha256sum.
/// </summary>
public static class Checksums
{
    public const string List = "checksums.txt";
    /// <summary>Without these the game is quieter or plainer, but whole.</summary>
    static readonly string[] ornaments = ["Sounds/", "Textures/"];

    public static void Write(string folder)
    {
        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
            .Where(file => file[0] != '.' && file != List).Order(StringComparer.Ordinal);
        File.WriteAllText(Path.Combine(folder, List), string.Concat(files.AsParallel().AsOrdered().Select(file => $"{Sum(folder, file)}  {file}\n")));
    }

    /// <summary>Listed files that are missing or not as they were made. None when the folder has no list.</summary>
    public static string[] FindDamaged(string folder)
    {
        string list = Path.Combine(folder, List);
        if (!File.Exists(list)) return [];
        return [.. File.ReadAllLines(list).AsParallel().AsOrdered()
            .Select(static line => line.Split("  ", 2)).Where(part => part.Length != 2 || Sum(folder, part[1]) != part[0]).Select(static part => part[^1])];
    }

    public static bool IsNeeded(string file) => !ornaments.Any(place => file.StartsWith(place, StringComparison.Ordinal));

    static string Sum(string folder, string file)
    {
        try
        {
            using var stream = File.OpenRead(Path.Combine(folder, file));
            return Convert.ToHexStringLower(SHA256.HashData(stream));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { return ""; }
    }
}
