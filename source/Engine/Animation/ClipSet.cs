/*
 * Builds a lookup of clips by name from the state children of one XML element, which Load takes
 * from a clip file's root; the first foreign or repeated child throws, so no partial set gets out.
 */
using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>The states that an <see cref="Animator"/> can play; one file may serve many: "Templates/PATH.clips".</summary>
public sealed class ClipSet
{
    readonly Dictionary<string, Clip> clips = [];

    public static readonly ClipSet Empty = new();

    /// <summary>The state shown first; empty for none.</summary>
    public string First { get; private set; } = "";

    internal IEnumerable<Clip> All => clips.Values;

    /// <summary>
    /// Case matters; an unknown name gives null, which Animator.Play logs.
    /// </summary>
    public Clip? Find(string name) => clips.GetValueOrDefault(name);

    public static ClipSet Read(XElement element)
    {
        // Not checked against the states: a wrong name shows only when Animator.OnStart plays it.
        var set = new ClipSet { First = element.Attribute("first")?.Value ?? "" };
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName != "state") throw TemplateReader.Wrong(child, "only state elements stand here");
            var clip = Clip.Read(child);
            if (!set.clips.TryAdd(clip.Name, clip)) throw TemplateReader.Wrong(child, $"there are two states \"{clip.Name}\"");
        }
        return set;
    }

    internal static ClipSet? Load(string path)
    {
        string file = $"Templates/{path}.clips";
        if (!Assets.Exists(file)) return null;
        // The options keep line numbers and the file's URI on the elements for error reports.
        return Read(XDocument.Load(Assets.FileOf(file), LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!);
    }
}
