using System.IO.Compression;
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// All sprites there are, by the name of their drawing or by atlas path and name. Atlases are only lists of other names:
/// every drawing lies on a page once and is found in each atlas by its own name too.
/// </summary>
public static class Sprites
{
    /// <summary>Compiled by the content program; see <see cref="WritePage"/> for the pages.</summary>
    public const string Index = "Sprites/index.txt";

    static readonly Dictionary<string, Sprite> drawings = [];
    static readonly Dictionary<string, Dictionary<string, Sprite>> atlases = [];
    static readonly List<SpritePage> pages = [];
    static string? loadedFrom;

    /// <summary>The drawing of this name, "btn-1"; null and a log line when there is none.</summary>
    public static Sprite? Find(string drawing)
    {
        Load();
        if (drawings.TryGetValue(drawing, out var sprite)) return sprite;
        Log.Error($"there is no sprite \"{drawing}\"");
        return null;
    }

    /// <summary>The sprite that an atlas calls so, with or without the ending of a picture file.</summary>
    public static Sprite? Find(string atlas, string name)
    {
        if (TryFind(atlas, name) is { } sprite) return sprite;
        Log.Error($"atlas \"{atlas}\" has no sprite \"{name}\"");
        return null;
    }

    public static Sprite? TryFind(string drawing)
    {
        Load();
        return drawings.GetValueOrDefault(drawing);
    }

    public static Sprite? TryFind(string atlas, string name)
    {
        Load();
        if (!atlases.TryGetValue(atlas.TrimEnd('/'), out var names)) return null;
        if (Path.GetExtension(name) is ".png" or ".jpg") name = name[..^4];
        return names.GetValueOrDefault(name) ?? drawings.GetValueOrDefault(name);
    }

    /// <summary>The sprites that an atlas lists, in order; empty for one that does not exist.</summary>
    public static IReadOnlyCollection<Sprite> Atlas(string atlas)
    {
        Load();
        return atlases.TryGetValue(atlas, out var names) ? names.Values : [];
    }

    public static IReadOnlyList<SpritePage> Pages => pages;

    public static IReadOnlyCollection<Sprite> All { get { Load(); return drawings.Values; } }

    /// <summary>In templates: "btn-1", or "ATLAS/PATH/name" as the game's code asks for it.</summary>
    internal static Sprite? Parse(string text) => text.Length == 0 ? null : ByPath(text) ?? Find(text);

    /// <summary>A sprite by its atlas and name in one path.</summary>
    internal static Sprite? ByPath(string path)
        => path.LastIndexOf('/') is > 0 and var slash ? TryFind(path[..slash], path[(slash + 1)..]) : TryFind(path);

    static void Load()
    {
        if (loadedFrom == Assets.Folder) return;
        loadedFrom = Assets.Folder;
        drawings.Clear();
        atlases.Clear();
        pages.Clear();
        if (!Assets.Exists(Index))
        {
            Log.Error($"{Assets.FileOf(Index)} is missing: compile the content first");
            return;
        }
        Dictionary<string, Sprite>? atlas = null;
        foreach (string line in File.ReadLines(Assets.FileOf(Index)))
        {
            string[] part = line.Split('\t');
            switch (part[0])
            {
                case "page": pages.Add(new SpritePage(part[1], int.Parse(part[2]), int.Parse(part[3]))); break;
                case "sprite":
                    var page = pages[int.Parse(part[2])];
                    Vector4 on = TemplateReader.Vector4(part[3]), per = new(page.Width, page.Height, page.Width, page.Height);
                    var size = TemplateReader.Vector2(part[4]);
                    drawings[part[1]] = new()
                    {
                        Name = part[1], Drawing = part[1], Page = page, Width = size.X, Height = size.Y,
                        Uv = new Vector4(on.X, on.Y, on.X + on.Z, on.Y + on.W) / per, Slices = TemplateReader.Vector4(part[5]), Leans = part[6] == "leans", Below = TemplateReader.Number(part[7]),
                    };
                    break;
                case "atlas": atlases[part[1]] = atlas = []; break;
                case "name": atlas![part[1]] = drawings[part[2]] with { Name = part[1] }; break;
            }
        }
    }

    /// <summary>Unpacks all pages in the background, for a window that is about to open.</summary>
    public static void ReadAhead()
    {
        Load();
        foreach (var page in pages) page.ReadAhead();
    }

    public static void WritePage(Stream into, ReadOnlySpan<byte> pixels)
    {
        using var packed = new ZLibStream(into, CompressionLevel.Optimal);
        packed.Write(pixels);
    }

    internal static byte[] ReadPage(string file, int length)
    {
        using var packed = new ZLibStream(File.OpenRead(Assets.FileOf(file)), CompressionMode.Decompress);
        byte[] pixels = new byte[length];
        packed.ReadExactly(pixels);
        return pixels;
    }
}

/// <summary>One page of sprites. Its pixels, colours already multiplied by their cover, are read when it is first drawn.</summary>
public sealed class SpritePage(string file, int width, int height) : Texture(width, height)
{
    /// <summary>Half sizes that stay free of neighbours.</summary>
    public const int Halvings = 2;

    Task<byte[]>? reading;

    /// <summary>Its pixels are there: reading takes no time.</summary>
    public bool IsAtHand => reading is { IsCompletedSuccessfully: true };

    internal void ReadAhead() => reading ??= Task.Run(ReadFile);

    public byte[] Read()
    {
        byte[] pixels = reading?.Result ?? ReadFile();
        reading = null;
        return pixels;
    }

    /// <summary>A damaged page is clear: its buttons still work.</summary>
    byte[] ReadFile()
    {
        try { return Sprites.ReadPage(file, Width * Height * 4); }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Warning($"{file} is damaged: {e.Message}");
            return new byte[Width * Height * 4];
        }
    }
}
