namespace Overdrift.Content;

/// <summary>What else the content folder holds, by the names that tables use for it.</summary>
public sealed class ContentNames
{
    public string Folder { get; }

    public ContentNames(string folder)
    {
        Folder = folder;
        Tracks = Directory.EnumerateDirectories(Path.Combine(folder, "Tracks")).Select(track => Path.GetFileName(track)!).ToHashSet();
        Models = [.. Files("Models", "*.glb")];
        Sounds = [.. Files("Sounds", "*.ogg")];
        Sprites = [.. Files("Sprites", "*.svg").Select(file => Path.GetFileName(file)!), .. Words(), .. Icons(), .. Tracks.Select(MapSprites.NameOf)];
    }

    public HashSet<string> Tracks { get; }

    readonly Dictionary<string, Course?> courses = [];

    /// <summary>The way that a track takes; null for one with a mistake.</summary>
    internal Course? CourseOf(string track)
    {
        if (!courses.TryGetValue(track, out var course)) courses[track] = course = MapSprites.CourseIn(Path.Combine(Folder, "Tracks", track));
        return course;
    }

    /// <summary>Such as "Car/EMBRA/wheel/blade".</summary>
    public HashSet<string> Models { get; }

    public HashSet<string> Sounds { get; }
    public HashSet<string> Sprites { get; }

    IEnumerable<string> Files(string kind, string pattern)
    {
        var root = Path.Combine(Folder, kind);
        return Directory.EnumerateFiles(root, pattern, SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'));
    }

    /// <summary>Names that the atlas of the tables' icons gives to drawings.</summary>
    IEnumerable<string> Icons() =>
        File.ReadLines(Path.Combine(Folder, "Sprites/atlases.txt")).SkipWhile(line => line != "UI/Texture/Icon/Icon").Skip(1).TakeWhile(line => line.Contains('=')).Select(line => line.Split('=')[0].Trim());

    /// <summary>Sprites that are only a word have a line each, beginning with their name.</summary>
    IEnumerable<string> Words() =>
        File.ReadLines(Path.Combine(Folder, "Sprites/Words/words.txt")).Select(line => line.Split(' ')[0]).Where(name => name is not ("" or "#"));
}
