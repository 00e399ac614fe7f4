/*
 * Wraps the XML elements of a track description and turns their attributes into typed values, with
 * errors that name file and line. Readers such as Number, Pair and Choice note each name they are
 * asked for, whether it is present or not. Done compares the element's attributes with those
 * names, so a caller has to read everything first and call it last, on the same Recipe object.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Overdrift.Content;

/// <summary>A mistake in a file that people edit: where it is and what was expected.</summary>
sealed class ContentException(string message) : Exception(message)
{
    /// <summary>
    /// The cast is needed because XObject implements the line interface explicitly.
    /// </summary>
    public ContentException(XObject at, string message) : this($"{FileOf(at)}:{((IXmlLineInfo)at).LineNumber}: {message}") { }

    /// <summary>
    /// The document knows its address only if it was loaded with its base URI kept; otherwise a
    /// plain name stands in.
    /// </summary>
    static string FileOf(XObject at) => at.Document?.BaseUri is { Length: > 0 } uri ? new Uri(uri).LocalPath : "track.xml";
}

/// <summary>An element of a track's description, read with strict expectations: a missing or unknown word is a mistake.</summary>
sealed class Recipe(XElement element)
{
    /// <summary>
    /// Belongs to this object and not to the element: Part and All wrap anew, so a second Recipe of
    /// the same element starts with nothing asked.
    /// </summary>
    readonly HashSet<string> asked = [];

    public string Kind => element.Name.LocalName;
    public IEnumerable<Recipe> Parts => element.Elements().Select(e => new Recipe(e));
    public IEnumerable<Recipe> All(string kind) => element.Elements(kind).Select(e => new Recipe(e));
    public Recipe? Part(string kind) => element.Element(kind) is { } part ? new Recipe(part) : null;
    public Recipe Need(string kind) => Part(kind) ?? throw Wrong($"<{Kind}> needs a <{kind}>");

    public ContentException Wrong(string message) => new(element, message);

    public IEnumerable<string> Names => element.Attributes().Select(a => a.Name.LocalName);
    public bool Has(string name) => element.Attribute(name) != null;

    public string Text(string name, string? otherwise = null)
    {
        // Noted before the lookup, so that optional attributes also show up in the list that Done
        // prints.
        asked.Add(name);
        // Only a missing attribute falls back to the default; one that is present but empty is
        // returned as "".
        return element.Attribute(name)?.Value ?? otherwise ?? throw Wrong($"<{Kind}> needs {name}=\"…\"");
    }

    public float Number(string name, float? otherwise = null)
    {
        // Text is not called on this path, so the name has to be noted here.
        if (otherwise is { } value && !Has(name)) { asked.Add(name); return value; }
        return Parse(name, Text(name));
    }

    /// <summary>
    /// The cast cuts the fraction off: "2.9" gives 2.
    /// </summary>
    public int Count(string name, int? otherwise = null) => (int)Number(name, otherwise);

    public Vector2 Pair(string name, Vector2? otherwise = null)
    {
        if (otherwise is { } value && !Has(name)) { asked.Add(name); return value; }
        // Several blanks count as one, so "3  4" is still a pair.
        var parts = Text(name).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != 2) throw Wrong($"{name}=\"{Text(name)}\": two numbers expected");
        return new(Parse(name, parts[0]), Parse(name, parts[1]));
    }

    public Vector3 Color(string name, uint otherwise)
    {
        if (!Has(name)) { asked.Add(name); return Paint.Rgb(otherwise); }
        return ParseColor(name, Text(name));
    }

    /// <summary>Any number of them, with blanks between.</summary>
    public Vector3[] Colors(string name) => [.. Text(name, "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => ParseColor(name, text))];

    /// <summary>
    /// The default goes in as a word and takes the same path as a written one. Case counts: "Yes"
    /// is refused.
    /// </summary>
    public bool Says(string name, bool otherwise = false) => Text(name, otherwise ? "yes" : "no") switch
    {
        "yes" => true,
        "no" => false,
        var text => throw Wrong($"{name}=\"{text}\": yes or no expected"),
    };

    public T Choice<T>(string name, T otherwise) where T : struct, Enum
    {
        asked.Add(name);
        if (!Has(name)) return otherwise;
        // The true lets case vary, so a name may be written in small letters.
        return Enum.TryParse<T>(Text(name), true, out var value) ? value
            : throw Wrong($"{name}=\"{Text(name)}\": one of {string.Join(", ", Enum.GetNames<T>())} expected");
    }

    /// <summary>Called once all was read: what nobody asked for is a slip of the pen.</summary>
    public void Done()
    {
        // Throws at the first unknown attribute, with that attribute's own line. Child elements
        // are not looked at.
        foreach (var attribute in element.Attributes())
            if (!asked.Contains(attribute.Name.LocalName))
                throw new ContentException(attribute, $"<{Kind}> has no {attribute.Name}; it takes {string.Join(", ", asked.Order())}");
    }

    /// <summary>
    /// The sign in front is optional: "#6FB53C" and "6FB53C" both give 0x6FB53C.
    /// </summary>
    Vector3 ParseColor(string name, string text) =>
        uint.TryParse(text.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint rgb) ? Paint.Rgb(rgb)
            : throw Wrong($"{name}=\"{text}\": a colour like 6FB53C expected");

    /// <summary>
    /// The invariant culture makes "1.5" read alike on every machine, while "1,5" is refused.
    /// </summary>
    float Parse(string name, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value
            : throw Wrong($"{name}=\"{text}\": a number expected");
}
