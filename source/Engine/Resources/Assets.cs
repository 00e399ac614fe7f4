using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>
/// Everything the game loads by resource path, from the compiled content folder:
/// "Templates/PATH.xml", "Models/PATH.glb", "Meshes/PATH.mesh", "Meshes/PATH.scene", "Textures/PATH.jpg", "Sounds/PATH.ogg", any other file as it is.
/// What is missing or damaged gives null and one log line.
/// </summary>
public static class Assets
{
    /// <summary>Pixels; larger ones would not fit every graphics card.</summary>
    const int LongestPicture = 4096;
    /// <summary>Seconds from which on a sound is a piece of music.</summary>
    const float Music = 30;

    static readonly Dictionary<(Type, string), object?> loaded = [];
    static readonly Dictionary<Type, Func<string, object?>> loaders = [];

    static Assets()
    {
        LoadWith(LoadTemplate);
        LoadWith(ClipSet.Load);
        LoadWith(Model.Load);
        LoadWith(SoundClip.Load);
        LoadWith(path => Exists($"Meshes/{path}.mesh") ? MeshFile.Read(FileOf($"Meshes/{path}.mesh")) : null);
        LoadWith(path => Exists($"Meshes/{path}.scene") ? SceneryFile.Read(FileOf($"Meshes/{path}.scene")) : null);
        LoadWith(Sprites.ByPath);
        LoadWith(path => Read($"Textures/{path}.jpg") is { } picture ? Texture.Decode(picture, LongestPicture) : null);
    }

    /// <summary>A path without XML of its own may be a model.</summary>
    static Template? LoadTemplate(string path)
    {
        string file = $"Templates/{path}.xml";
        if (!Exists(file)) return Model.LoadTemplate(path);
        var document = XDocument.Load(FileOf(file), LoadOptions.SetLineInfo | LoadOptions.SetBaseUri);
        return new(path, document.Root!);
    }

    /// <summary>The compiled content: beside a published game, or in the build folder of the checkout that it runs from.</summary>
    public static string Folder { get; set; } = FindFolder();

    static string FindFolder()
    {
        string beside = Path.Combine(AppContext.BaseDirectory, "content");
        for (string? at = AppContext.BaseDirectory; at != null && !Directory.Exists(beside); at = Path.GetDirectoryName(at))
            if (Path.Combine(at, "build", "content") is var built && Directory.Exists(built)) return built;
        return beside;
    }

    /// <summary>How a type is loaded from its resource path; a loader returns null when there is no such file.</summary>
    public static void LoadWith<T>(Func<string, T?> loader) where T : class => loaders[typeof(T)] = loader;

    /// <summary>Shared by all who ask for the same path.</summary>
    public static T? Load<T>(string path) where T : class
    {
        bool isKnown = loaded.TryGetValue((typeof(T), path), out object? known);
        if (known is WeakReference large) isKnown = (known = large.Target) != null;
        if (isKnown) return (T?)known;
        if (!loaders.TryGetValue(typeof(T), out var loader)) throw new InvalidOperationException($"nothing loads a {typeof(T).Name}");
        object? asset = null;
        try
        {
            asset = loader(path);
            if (asset == null) Log.Error($"there is no {typeof(T).Name} \"{path}\"");
        }
        catch (Exception e) when (!Log.Strict) { Log.Error($"{typeof(T).Name} \"{path}\" is damaged: {e.Message}"); }
        loaded[(typeof(T), path)] = IsLarge(asset) ? new WeakReference(asset) : asset;
        return (T?)asset;
    }

    /// <summary>Such stay only as long as somebody shows or plays them: ten of them weigh more than all else together.</summary>
    static bool IsLarge(object? asset) => asset is Texture or SoundClip { Seconds: > Music };

    public static bool Exists(string file) => File.Exists(FileOf(file));

    /// <summary>The whole file, or null without a log line.</summary>
    public static byte[]? Read(string file) => Exists(file) ? File.ReadAllBytes(FileOf(file)) : null;

    /// <summary>Resource paths come from content and from peers: none may leave the content folder.</summary>
    public static string FileOf(string file)
    {
        string root = Path.GetFullPath(Folder) + Path.DirectorySeparatorChar, full = Path.GetFullPath(Path.Combine(root, file));
        return full.StartsWith(root, StringComparison.Ordinal) ? full : throw new ArgumentException($"\"{file}\" leaves the content folder");
    }

    /// <summary>Forgets all that was loaded.</summary>
    public static void Clear() => loaded.Clear();

    /// <summary>A new node from the template at this path, named like the template's last part.</summary>
    public static Node? Create(string path, Node? parent = null) => Load<Template>(path)?.Create(parent);
}
