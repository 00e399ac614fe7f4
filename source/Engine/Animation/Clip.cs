using System.Numerics;
using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>
/// One movement of a node tree, written as XML inside an <c>Animator</c> or a clip file:
/// <code>
/// &lt;state name="In" length="0.25" next="Idle"&gt;
///   &lt;move node="Buttons" property="offset" from="0 -40 0" to="0 0 0" ease="Out" start="0.04" /&gt;
///   &lt;move node="Star" property="size" keys="0 2.2; 0.25 1" ease="BackOut" /&gt;
///   &lt;event at="0.2" name="landed" /&gt;
/// &lt;/state&gt;
/// </code>
/// </summary>
public sealed class Clip
{
    public required string Name { get; init; }
    /// <summary>Seconds; 0 shows the end at once.</summary>
    public float Length { get; init; }
    public bool Loop { get; init; }
    /// <summary>The state that follows by itself; without one the clip stays at its end.</summary>
    public string? Next { get; init; }
    public ClipMove[] Moves { get; init; } = [];
    /// <summary>Seconds and name, in order.</summary>
    public (float At, string Name)[] Events { get; init; } = [];

    public static Clip Read(XElement element)
    {
        string Text(string name) => element.Attribute(name)?.Value ?? "";
        var moves = element.Elements("move").Select(ClipMove.Read).ToArray();
        float length = Text("length") is { Length: > 0 } text ? TemplateReader.Number(text) : moves.Select(m => m.End).DefaultIfEmpty(0).Max();
        foreach (var child in element.Elements())
            if (child.Name.LocalName is not ("move" or "event")) throw TemplateReader.Wrong(child, "a state holds move and event elements");
        return new()
        {
            Name = Text("name") is { Length: > 0 } name ? name : throw TemplateReader.Wrong(element, "a state needs a name"),
            Length = length,
            Loop = Text("loop") == "true",
            Next = element.Attribute("next")?.Value,
            Moves = moves,
            Events = [.. element.Elements("event").Select(e => (TemplateReader.Number(e.Attribute("at")!.Value), e.Attribute("name")!.Value)).OrderBy(e => e.Item1)],
        };
    }
}

/// <summary>One property of one node over the time of a clip.</summary>
public sealed class ClipMove
{
    /// <summary>Below the animated node; empty for that node itself.</summary>
    public string Node { get; private init; } = "";

    /// <summary>
    /// <c>offset</c> (metres or canvas units from where the template put it), <c>turn</c> (degrees added), <c>size</c> (times its own scale),
    /// <c>active</c>, or a component's property such as <c>Image.Fill</c>.
    /// </summary>
    public string Property { get; private init; } = "";

    Ease Ease { get; init; }
    (float Time, Vector4 Value)[] Keys { get; init; } = [];

    public float End => Keys[^1].Time;

    public Vector4 At(float time)
    {
        if (time <= Keys[0].Time) return Keys[0].Value;
        for (int i = 1; i < Keys.Length; i++)
        {
            var (a, b) = (Keys[i - 1], Keys[i]);
            if (time < b.Time) return a.Value + (b.Value - a.Value) * Ease.At((time - a.Time) / (b.Time - a.Time));
        }
        return Keys[^1].Value;
    }

    internal static ClipMove Read(XElement element)
    {
        string? Text(string name) => element.Attribute(name)?.Value;
        float Number(string name, float otherwise) => Text(name) is { } text ? TemplateReader.Number(text) : otherwise;
        (float, Vector4)[] keys;
        if (Text("keys") is { } list)
        {
            keys = [.. list.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(key =>
            {
                int space = key.IndexOf(' ');
                if (space < 0) throw TemplateReader.Wrong(element, $"\"{key}\" is no \"time value\"");
                return (TemplateReader.Number(key[..space]), Value(key[space..]));
            })];
        }
        else
        {
            float start = Number("start", 0), end = Number("end", element.Parent?.Attribute("length") is { } all ? TemplateReader.Number(all.Value) : start);
            if (Text("to") is not { } to) throw TemplateReader.Wrong(element, "a move needs keys, or from and to");
            keys = Text("from") is { } from ? [(start, Value(from)), (MathF.Max(end, start), Value(to))] : [(start, Value(to))];
        }
        return new()
        {
            Node = Text("node") ?? "",
            Property = Text("property") ?? throw TemplateReader.Wrong(element, "a move needs a property"),
            Ease = Text("ease") is { } ease ? Enum.Parse<Ease>(ease, ignoreCase: true) : Ease.Linear,
            Keys = keys,
        };
    }

    /// <summary>One to four numbers; a single one stands for all axes.</summary>
    static Vector4 Value(string text)
    {
        if (text.Trim() is "true" or "false") return new(text.Contains('t') ? 1 : 0);
        float[] n = [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(TemplateReader.Number)];
        return n.Length == 1 ? new(n[0]) : new(n[0], n[1], n.Length > 2 ? n[2] : 0, n.Length > 3 ? n[3] : 0);
    }
}
