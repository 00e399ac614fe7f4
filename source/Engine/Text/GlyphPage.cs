namespace Overdrift.Engine;

/// <summary>Where a letter's picture lies on the page, and how it sits at the pen: pixels, y down.</summary>
public readonly record struct Glyph(short X, short Y, short Width, short Height, short Left, short Top);

/// <summary>
/// All letters in use, drawn once for each size in pixels, so that text is sharp at every window size.
/// When the page is full it starts afresh and <see cref="Version"/> tells texts to ask again.
/// </summary>
public static class GlyphPage
{
    public const int Size = 2048;

    /// <summary>Pens stop at quarters of a pixel.</summary>
    const int Stops = 4;
    /// <summary>Above this size in pixels whole pixels are fine enough.</summary>
    const int FineBelow = 40;
    const int Gap = 1;

    static readonly Dictionary<ulong, Glyph> glyphs = [];
    static int x = Gap, y = Gap, shelf;
    static (int Top, int Bottom) changed = (int.MaxValue, 0);

    /// <summary>Cover of each pixel.</summary>
    public static byte[] Pixels { get; } = new byte[Size * Size];
    public static int Version { get; private set; }

    /// <summary>Rows that were drawn since the last question.</summary>
    public static bool TakeChanged(out int top, out int bottom)
    {
        (top, bottom) = changed;
        changed = (int.MaxValue, 0);
        return top < bottom;
    }

    /// <summary>
    /// A letter with its pen at <paramref name="pen"/> pixels; the pen moves to where the picture was drawn for.
    /// <paramref name="swell"/> is how many pixels it is fatter than the letter, for outlines.
    /// </summary>
    public static Glyph Get(int letter, int size, bool bold, bool lean, float swell, ref float pen)
    {
        float whole = MathF.Floor(pen);
        int stop = size >= FineBelow ? 0 : (int)((pen - whole) * Stops + 0.5f);
        if (size >= FineBelow) whole = MathF.Round(pen);
        if (stop == Stops) (stop, whole) = (0, whole + 1);
        pen = whole;
        int fat = Math.Min((int)(swell * 4 + 0.5f), 127);
        ulong key = (uint)letter | (ulong)(uint)size << 21 | (ulong)(uint)stop << 33 | (ulong)(uint)fat << 36 | (bold ? 1ul : 0) << 44 | (lean ? 1ul : 0) << 45;
        if (glyphs.TryGetValue(key, out var known)) return known;
        var face = bold ? FontFace.Bold : FontFace.Regular;
        byte[]? drawn = face.Draw(letter, size, lean, stop / (float)Stops, out int left, out int top, out int width, out int height);
        if (drawn != null && fat > 0) drawn = Swell(drawn, fat / 4f, ref left, ref top, ref width, ref height);
        return glyphs[key] = drawn == null ? default : Put(drawn, left, top, width, height);
    }

    static Glyph Put(byte[] drawn, int left, int top, int width, int height)
    {
        if (x + width + Gap > Size) (x, y, shelf) = (Gap, y + shelf + Gap, 0);
        if (y + height + Gap > Size)
        {
            Clear();
            if (height + 2 * Gap > Size || width + 2 * Gap > Size) return default;
        }
        for (int row = 0; row < height; row++) drawn.AsSpan(row * width, width).CopyTo(Pixels.AsSpan((y + row) * Size + x));
        changed = (Math.Min(changed.Top, y), Math.Max(changed.Bottom, y + height));
        var glyph = new Glyph((short)x, (short)y, (short)width, (short)height, (short)left, (short)top);
        x += width + Gap;
        shelf = Math.Max(shelf, height);
        return glyph;
    }

    static void Clear()
    {
        glyphs.Clear();
        Array.Clear(Pixels);
        (x, y, shelf) = (Gap, Gap, 0);
        changed = (0, Size);
        Version++;
    }

    /// <summary>Every pixel takes the greatest cover within the radius, softly at its rim.</summary>
    static byte[] Swell(byte[] from, float radius, ref int left, ref int top, ref int width, ref int height)
    {
        int reach = (int)MathF.Ceiling(radius), wide = width + 2 * reach, high = height + 2 * reach;
        byte[] swollen = new byte[wide * high];
        for (int dy = -reach; dy <= reach; dy++)
            for (int dx = -reach; dx <= reach; dx++)
            {
                float share = Maths.Clamp01(radius + 0.5f - MathF.Sqrt(dx * dx + dy * dy));
                if (share <= 0) continue;
                for (int row = 0; row < height; row++)
                {
                    int to = (row + reach + dy) * wide + reach + dx, at = row * width;
                    for (int column = 0; column < width; column++)
                    {
                        byte cover = (byte)(from[at + column] * share);
                        if (cover > swollen[to + column]) swollen[to + column] = cover;
                    }
                }
            }
        (left, top, width, height) = (left - reach, top - reach, wide, high);
        return swollen;
    }
}
