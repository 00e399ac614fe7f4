using System.Globalization;
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One 16-bit unit of a text after its markup was read; invisible ones have no letter.</summary>
public struct TextCell
{
    /// <summary>0 for markup, spaces' own letter for spaces.</summary>
    public int Letter;
    public float Size, Advance;
    public Vector4 Color;
    public bool HasColor, Bold;
    /// <summary>Name of the link or of the picture that it belongs to.</summary>
    public string? Link, Picture;
    /// <summary>Pen and baseline from the left end of the text's first line, y up.</summary>
    public Vector2 Pen;
}

/// <summary>
/// Reads markup and breaks lines, in canvas units: &lt;color=…&gt;, &lt;size=…&gt;, &lt;b&gt;, &lt;a=NAME&gt; with their ends,
/// and &lt;quad name=… size=… width=… /&gt; for a picture among the letters. Chinese breaks anywhere but before its closing signs.
/// </summary>
public sealed class TextLayout
{
    public readonly record struct Line(int Start, int End, float Width, float Size);

    const string neverFirst = "，。、；：？！）》」』】〉”’…—～,.;:?!)]}%", neverLast = "（《「『【〈“‘([{";

    /// <summary>Texts also come from other players: nothing in them fills the screen.</summary>
    const float SmallestSize = 1, LargestSize = 200;

    readonly List<TextCell> cells = [];
    readonly List<Line> lines = [];
    readonly Stack<Vector4> colors = [];
    readonly Stack<float> sizes = [];
    float baseSize;

    public IReadOnlyList<Line> Lines => lines;
    public Span<TextCell> Cells => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(cells);
    public float Width { get; private set; }

    public void Read(string text, float size, bool bold, bool markup)
    {
        baseSize = size;
        cells.Clear();
        colors.Clear();
        sizes.Clear();
        bool plainBold = bold;
        string? link = null;
        for (int i = 0; i < text.Length; i++)
        {
            if (markup && text[i] == '<' && text.IndexOf('>', i) is > 0 and var end && Tag(text.AsSpan(i + 1, end - i - 1)) is { } picture)
            {
                cells.Add(picture);
                for (; i < end; i++) cells.Add(default);
                continue;
            }
            int letter = text[i];
            bool pair = char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            if (pair) letter = char.ConvertToUtf32(text[i], text[i + 1]);
            float now = sizes.TryPeek(out float set) ? set : size;
            var face = bold ? FontFace.Bold : FontFace.Regular;
            cells.Add(new()
            {
                Letter = letter, Size = now, Advance = letter is '\n' or '\r' ? 0 : face.Advance(letter) * now, Bold = bold, Link = link,
                HasColor = colors.Count > 0, Color = colors.TryPeek(out var color) ? color : default,
            });
            if (!pair) continue;
            cells.Add(default);
            i++;
        }

        // Null for what is no markup: it is shown as it stands.
        TextCell? Tag(ReadOnlySpan<char> tag)
        {
            int sign = tag.IndexOfAny('=', ' ');
            var name = sign < 0 ? tag : tag[..sign];
            var value = sign < 0 ? default : tag[(sign + 1)..].Trim('"');
            switch (name)
            {
                case "color" when Colors.TryParse(value, out var color): colors.Push(color); break;
                case "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float wanted): sizes.Push(Bound(wanted)); break;
                case "/color": colors.TryPop(out _); break;
                case "/size": sizes.TryPop(out _); break;
                case "b": bold = true; break;
                case "/b": bold = plainBold; break;
                case "i" or "/i": break;
                case "a": link = value.ToString(); break;
                case "/a": link = null; break;
                case "quad": return Picture(value.TrimEnd('/'), size, link);
                default: return null;
            }
            return new TextCell();
        }
    }

    static float Bound(float size) => float.IsNaN(size) ? SmallestSize : Math.Clamp(size, SmallestSize, LargestSize);

    static TextCell Picture(ReadOnlySpan<char> values, float size, string? link)
    {
        string name = "";
        ReadOnlySpan<char> high = default, wide = default;
        foreach (var range in values.Split(' '))
        {
            var part = values[range];
            int sign = part.IndexOf('=');
            if (sign < 0) continue;
            var value = part[(sign + 1)..];
            if (part.StartsWith("name")) name = value.ToString();
            else if (part.StartsWith("size")) high = value;
            else if (part.StartsWith("width")) wide = value;
        }
        var room = PictureSize(high, wide, size);
        return new() { Picture = name, Size = room.Y, Advance = room.X, Link = link };
    }

    /// <summary>Of a picture in a text: its height, and its width as a share of that. Both may be given in percent of the usual.</summary>
    public static Vector2 PictureSize(ReadOnlySpan<char> size, ReadOnlySpan<char> width, float textSize)
    {
        float high = Bound(Read(size, textSize, textSize));
        return new(Math.Clamp(Read(width, 1, 1) * high, 0, LargestSize), high);

        static float Read(ReadOnlySpan<char> text, float usual, float whole)
        {
            bool isShare = text.EndsWith("%");
            if (!float.TryParse(text.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) || !float.IsFinite(number)) return usual;
            return isShare ? number / 100 * whole : number;
        }
    }

    /// <summary>Breaks where the width is used up (0: only where the text says so) and gives every unit its pen, the first baseline at 0.</summary>
    public void Arrange(float width, float spacing, float lineHeight)
    {
        lines.Clear();
        Width = 0;
        int start = 0, mayBreak = 0;
        float pen = 0;
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            if (cell.Letter == '\n')
            {
                End(i);
                (start, mayBreak, pen) = (i + 1, i + 1, 0);
                continue;
            }
            if (cell.Advance <= 0) continue;
            if (i > start && BreaksBefore(i)) mayBreak = i;
            if (width > 0 && cell.Letter != ' ' && pen + cell.Advance > width + 0.01f && i > start)
            {
                int at = mayBreak > start ? mayBreak : i;
                End(at);
                (start, mayBreak, pen, i) = (at, at, 0, at - 1);
                continue;
            }
            pen += cell.Advance + spacing;
        }
        End(cells.Count);

        void End(int end)
        {
            float x = 0, used = 0, size = 0;
            for (int i = start; i < end; i++)
            {
                ref var cell = ref Cells[i];
                cell.Pen = new(x, -lines.Count * lineHeight);
                if (cell.Advance <= 0) continue;
                x += cell.Advance + spacing;
                if (cell.Letter > ' ' || size == 0) size = MathF.Max(size, cell.Letter > 0 ? cell.Size : 0);
                if (cell.Letter != ' ') used = x - spacing;
            }
            lines.Add(new(start, end, used, size > 0 ? size : baseSize));
            Width = MathF.Max(Width, used);
        }
    }

    /// <summary>Leaves out the end of a single line that is wider than this, and says so by "…".</summary>
    public void Shorten(float width, float spacing, float lineHeight)
    {
        const char dots = '…';
        float pen = 0;
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            if (cell.Advance <= 0) continue;
            float end = (cell.Bold ? FontFace.Bold : FontFace.Regular).Advance(dots) * cell.Size;
            pen += cell.Advance + spacing;
            if (pen + end <= width) continue;
            cells.RemoveRange(i, cells.Count - i);
            cells.Add(cell with { Letter = dots, Advance = end });
            break;
        }
        Arrange(0, spacing, lineHeight);
    }

    bool BreaksBefore(int at)
    {
        int before = at - 1;
        while (before > 0 && cells[before].Advance <= 0) before--;
        int last = cells[before].Letter, next = cells[at].Letter;
        if (next is > 0 and < 0x10000 && neverFirst.Contains((char)next) || last is > 0 and < 0x10000 && neverLast.Contains((char)last)) return false;
        return last is ' ' or '-' || next != ' ' && (IsWide(last) || IsWide(next));
    }

    /// <summary>Chinese letters and pictures stand for themselves; Latin ones belong to a word.</summary>
    static bool IsWide(int letter) => letter is 0 or >= 0x2E80;
}
