/*
 * Turns each line of a word list into a named SVG text, which SpriteCompiler reads like any
 * drawing. Draw yields them one by one and reports bad lines while it is enumerated. A word whose
 * letters all have strokes goes through FromStrokes, any other through FromFont; both lean the
 * result and let Svg frame it.
 */
using System.Globalization;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Overdrift.Content;

/// <summary>Draws the words of "words.txt" with the strokes of "_alphabet.svg" beside it, leaning like all that races.</summary>
static class WordSprites
{
    const float StrokeWidth = 10.5f, LetterGap = 16.5f, LetterWidth = 28, Blank = 5.5f;

    /// <summary>
    /// The pen moves on by this width plus LetterGap: 16.5 after an I, 43.5 after an E, 22 after a
    /// blank and 44.5 after a letter not listed.
    /// </summary>
    static readonly Dictionary<char, float> widths = new()
    {
        ['I'] = 0, ['!'] = 0, ['J'] = 24, ['L'] = 26, ['F'] = 26, ['E'] = 27, ['M'] = 36, ['W'] = 42, [' '] = Blank,
    };

    public static IEnumerable<(string Name, string Svg)> Draw(string folder, Action<string> wrong)
    {
        string file = Path.Combine(folder, "words.txt");
        if (!File.Exists(file)) yield break;
        XNamespace ns = "http://www.w3.org/2000/svg";
        // Keyed by the first letter of the id in upper case; two ids that share it make
        // ToDictionary throw.
        var strokes = XDocument.Load(Path.Combine(folder, "_alphabet.svg")).Descendants(ns + "path")
            .ToDictionary(p => p.Attribute("id")!.Value.ToUpperInvariant()[0], p => p.Attribute("d")!.Value);
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            if (line.Length == 0 || line[0] == '#') continue;
            // Two blanks part the fields so that a word may hold single ones.
            string[] parts = line.Split("  ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (parts.Length is < 2 or > 3)
            {
                wrong($"{file}:{number}: a sprite's name, its word and perhaps a colour stand here, two blanks apart");
                continue;
            }
            string word = parts[1], color = parts.Length == 3 ? parts[2] : "";
            // One letter without strokes, a small one included, sends the whole word to the font,
            // where its colour is not used.
            bool own = word.All(letter => letter == ' ' || strokes.ContainsKey(letter));
            yield return (parts[0], own ? FromStrokes(word, strokes, color) : FromFont(word));
        }
    }

    static string FromStrokes(string word, Dictionary<char, string> strokes, string color)
    {
        var letters = new StringBuilder();
        float pen = StrokeWidth / 2;
        foreach (char letter in word)
        {
            if (letter != ' ') letters.Append(CultureInfo.InvariantCulture, $"<path d=\"{strokes[letter]}\" transform=\"translate({pen} 0)\"/>");
            pen += widths.GetValueOrDefault(letter, LetterWidth) + LetterGap;
        }
        // The clip lies inside the group's transform, so it is moved and leans with the letters.
        // Its id comes from the top edge: two layers in one SVG need different tops.
        string Layer(string translate, string paint, float stroke, float top, float bottom) => $"""
            <g transform="translate({translate}) skewX(-11.31)" fill="none" stroke="{paint}" stroke-width="{stroke}" stroke-linejoin="{(paint == "#0B1026" ? "round" : "miter")}" clip-path="url(#c{top})">{letters}</g>
            <clipPath id="c{top}"><path d="M-40 {top}h1900v{bottom - top}h-1900z"/></clipPath>
            """;
        const float flushTop = -5.2f, flushBottom = 49.3f;
        // The dark layer comes first to lie underneath; its stroke, 7 wider, leaves a rim of 3.5
        // on each side.
        if (color.Length > 0)
            return Svg(MathF.Ceiling(pen - LetterGap + 27), 62, 62,
                Layer("14 9", "#0B1026", 17.5f, -9, 53) + Layer("14 8", color, StrokeWidth, flushTop, flushBottom));
        // The gap after the last letter is taken off. Two letters of width 28 leave the pen at
        // 94.25, which gives a width of 99.
        return Svg(MathF.Ceiling(pen - LetterGap + 20.6f), 56, 48, Layer("11 6", "#fff", StrokeWidth, flushTop, flushBottom));
    }

    static string FromFont(string word)
    {
        const float size = 44, baseline = 40;
        using var face = Lettering.Face(SKFontStyle.Bold);
        using var font = new SKFont(face, size);
        using var path = font.GetTextPath(word, new SKPoint(0, baseline));
        // The lean moves a point left by a fifth of its y, 8 at the baseline of 40; the shift by 9
        // brings it back into the frame.
        return Svg(MathF.Ceiling(font.MeasureText(word) + 12), 48, 48, $"""<path d="{path.ToSvgPathData()}" fill="#fff" transform="translate(9 0) skewX(-11.31)"/>""");
    }

    /// <summary>
    /// Scales to the shown height and keeps the proportions: 99 by 56 shown at 48 is 85 wide.
    /// </summary>
    static string Svg(float width, float height, float shown, string body) => string.Create(CultureInfo.InvariantCulture,
        $"""<svg xmlns="http://www.w3.org/2000/svg" width="{MathF.Round(width * shown / height)}" height="{shown}" viewBox="0 0 {width} {height}">{body}</svg>""");
}
