using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;
using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Overdrift.Engine;

/// <summary>One weight of the game's font. The file is mapped into memory, so that only the glyphs in use cost anything.</summary>
public sealed unsafe class FontFace
{
    /// <summary>The game's font file holds a face for each country; this one has the forms of simplified Chinese.</summary>
    const int SimplifiedChinese = 2;

    /// <summary>Share of the height by which leaning letters move to the right at their top.</summary>
    public const float Lean = 0.2f;

    static readonly string[] folders =
    [
        Path.Combine(AppContext.BaseDirectory, "fonts"), "/usr/share/fonts/opentype/noto", "/usr/share/fonts/noto-cjk",
        "/usr/share/fonts/google-noto-cjk", "/usr/share/fonts/google-noto-sans-cjk-fonts", "/usr/local/share/fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/System/Library/Fonts",
    ];

    /// <summary>The game's own font, then the one that Windows brings, then those of macOS.</summary>
    static readonly string[]
        regularFiles = ["NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc", "msyh.ttc", "Hiragino Sans GB.ttc", "STHeiti Light.ttc"],
        boldFiles = ["NotoSansCJK-Bold.ttc", "msyhbd.ttc", "Hiragino Sans GB.ttc", "STHeiti Medium.ttc"];

    static readonly Lazy<FontFace> regular = new(() => new(regularFiles)), bold = new(() => new(boldFiles));

    public static FontFace Regular => regular.Value;
    public static FontFace Bold => bold.Value;

    /// <summary>What a player is told when the font is missing; null when all is well.</summary>
    public static string? Problem => Find(boldFiles) != null ? null
        : $"No font with Chinese letters was found. Install the package fonts-noto-cjk, or put NotoSansCJK-Bold.ttc and NotoSansCJK-Regular.ttc into {folders[0]}";

    readonly stbtt_fontinfo info = new();
    readonly Dictionary<int, float> advances = [];
    readonly float perUnit;

    FontFace(string[] files)
    {
        string file = Find(files) ?? throw new FileNotFoundException(Problem);
        var map = MemoryMappedFile.CreateFromFile(file, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        byte* data = null;
        map.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle.AcquirePointer(ref data);
        int start = stbtt_GetFontOffsetForIndex(data, SimplifiedChinese);
        if (start < 0) start = stbtt_GetFontOffsetForIndex(data, 0);   // Windows' own holds fewer faces
        if (start < 0 || stbtt_InitFont(info, data, start) == 0) throw new InvalidDataException($"{file} is no font that can be read");
        perUnit = stbtt_ScaleForMappingEmToPixels(info, 1);
    }

    static string? Find(string[] files) => files.SelectMany(file => folders, (file, folder) => Path.Combine(folder, file)).FirstOrDefault(File.Exists);

    /// <summary>How far a letter moves the pen, as a share of the text's size; 0 for one that the font lacks.</summary>
    public float Advance(int letter)
    {
        if (advances.TryGetValue(letter, out float known)) return known;
        int glyph = stbtt_FindGlyphIndex(info, letter), advance = 0, bearing;
        if (glyph != 0) stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advances[letter] = advance * perUnit;
    }

    /// <summary>
    /// Draws a letter's cover into a new array, row by row; null for one without a picture. Left and top are where
    /// its corner lies seen from the pen, y down. <paramref name="shift"/> is the pen's part of a pixel.
    /// </summary>
    internal byte[]? Draw(int letter, float size, bool lean, float shift, out int left, out int top, out int width, out int height)
    {
        left = top = width = height = 0;
        int glyph = stbtt_FindGlyphIndex(info, letter);
        if (glyph == 0) return null;
        stbtt_vertex* shape = null;
        int count = stbtt_GetGlyphShape(info, glyph, &shape);
        if (count == 0 || shape == null) return null;
        float scale = perUnit * size, minX = float.MaxValue, minY = float.MaxValue, maxX = float.MinValue, maxY = float.MinValue;
        for (int i = 0; i < count; i++)
        {
            ref var v = ref shape[i];
            if (lean)
            {
                v.x += (short)MathF.Round(v.y * Lean);
                v.cx += (short)MathF.Round(v.cy * Lean);
                v.cx1 += (short)MathF.Round(v.cy1 * Lean);
            }
            Include(v.x, v.y);
            if (v.type >= STBTT_vcurve) Include(v.cx, v.cy);
            if (v.type >= STBTT_vcubic) Include(v.cx1, v.cy1);
        }
        left = (int)MathF.Floor(minX * scale + shift);
        top = (int)MathF.Floor(-maxY * scale);
        width = (int)MathF.Ceiling(maxX * scale + shift) - left;
        height = (int)MathF.Ceiling(-minY * scale) - top;
        byte[] pixels = new byte[width * height];
        fixed (byte* target = pixels)
        {
            var bitmap = new stbtt__bitmap { w = width, h = height, stride = width, pixels = target };
            stbtt_Rasterize(&bitmap, 0.35f, shape, count, scale, scale, shift, 0, left, top, 1, null, false);
        }
        stbtt_FreeShape(info, shape);
        return pixels;

        void Include(float x, float y)
        {
            (minX, maxX) = (MathF.Min(minX, x), MathF.Max(maxX, x));
            (minY, maxY) = (MathF.Min(minY, y), MathF.Max(maxY, y));
        }
    }
}
