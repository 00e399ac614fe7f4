using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Overdrift.Content;

/// <summary>
/// Makes a whole track from its description: "content/Tracks/NAME/track.xml" gives the scenery, the road that cars feel,
/// waypoints, grid, boards, item places, events and the template "Environment/NAME".
/// </summary>
public static class TrackCompiler
{
    const string Description = "track.xml";

    /// <summary>One step for each track, and two for the props and pictures that all share.</summary>
    internal static IEnumerable<Step> Steps(string tracksFolder)
    {
        yield return new Step("World", [], (target, _) =>
        {
            WorldPictures.Write(Path.Combine(target, "Textures/World"));
            return true;
        });
        yield return new Step("Props", [], (target, _) =>
        {
            WriteProps(target);
            return true;
        });
        if (!Directory.Exists(tracksFolder)) yield break;
        foreach (string folder in Directory.EnumerateDirectories(tracksFolder).Order(StringComparer.Ordinal))
            yield return new Step($"Tracks/{Path.GetFileName(folder)}", [folder], (target, log) => Compile(folder, target, log));
    }

    public static void WriteProps(string target)
    {
        foreach (var (name, material, shape) in ItemShapes.All)
        {
            var mesh = new ShapeBuilder();
            shape(mesh);
            MeshFile.Write(Path.Combine(target, $"Meshes/Item/{name}.mesh"), mesh.Build(material));
        }
        foreach (var prop in PropCatalog.All)
        {
            MeshFile.Write(Path.Combine(target, $"Meshes/{prop.Path}.mesh"), Prop.Build(prop.Near));
            if (prop.Close != null) MeshFile.Write(Path.Combine(target, $"Meshes/{prop.ClosePath}.mesh"), Prop.Build(prop.Close));
            if (prop.Far != null) MeshFile.Write(Path.Combine(target, $"Meshes/{prop.FarPath}.mesh"), Prop.Build(prop.Far));
        }
    }

    /// <summary>False when the description has a mistake; it went to the log with file, line and what was expected.</summary>
    public static bool Compile(string trackFolder, string target, Action<string> log)
    {
        try
        {
            Read(trackFolder).Write(target);
            return true;
        }
        catch (Exception e) when (e is ContentException or XmlException)
        {
            log(e is XmlException ? $"{Path.Combine(trackFolder, Description)}: {e.Message}" : e.Message);
            return false;
        }
    }

    internal static Track Read(string trackFolder)
    {
        string file = Path.Combine(trackFolder, Description);
        if (!File.Exists(file)) throw new ContentException($"{trackFolder}: a track needs a {Description}");
        var document = XDocument.Load(file, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri);
        var recipe = new Recipe(document.Root!);
        var track = new Track(Path.GetFileName(trackFolder), recipe);
        string sounds = Path.Combine(trackFolder, "../../Sounds");
        if (Directory.Exists(sounds) && !File.Exists(Path.Combine(sounds, track.Music + ".ogg"))) throw recipe.Wrong($"music=\"{track.Music}\": there is no such sound");
        return track;
    }
}
