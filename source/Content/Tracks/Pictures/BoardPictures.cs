/*
 * Paints the signs a driver reads: two sheets of four sponsors' boards, the sponsors' names on
 * asphalt, and the countdown to a bend. Rows paints ground, bands and sign of each sponsor through
 * a canvas moved to that sponsor's strip, then has WorldPictures.Stamp set the texts in pixels of
 * the whole bitmap. OnRoad and Countdown instead start from WorldPictures.Draw, which is given a
 * function from u and v to a colour. The methods share only constants, the sponsor tables and
 * small colour helpers.
 */
using System.Numerics;
using SkiaSharp;

namespace Overdrift.Content;

/// <summary>What stands beside the road to be read: sponsors, and how far it is to the next bend.</summary>
static class BoardPictures
{
    /// <summary>
    /// Four strips of 128 pixels fill the square of 512, and OnRoad lays the same count out in
    /// quarters. Keep both tables at this length: OnRoad would index past the end of a shorter
    /// first, and a fifth strip in Rows would begin at 512, below the bitmap.
    /// </summary>
    public const int Sponsors = 4;
    const int Wide = 512, High = Wide / Sponsors;

    /// <param name="Line">What it sells, in a few words.</param>
    /// <param name="Sign">The sponsor's own sign as an outline in a square of 24.</param>
    readonly record struct Sponsor(string Name, string Line, uint Ground, uint Band, uint Ink, string Sign);

    static readonly Sponsor[] first =
    [
        new("ZEPHYRO", "竞技轮胎 · 抓住每一个弯", 0xFFC21F, 0xFF8A1F, 0x1A1D26, "M2 6h14l4-3-2 6H1zM5 11h14l4-3-2 6H4zM1 16h12l4-3-2 6H0z"),
        new("LUMORA", "智能车灯 · 夜路也是白天", 0x10204A, 0xF0405A, 0xFFFFFF, "M12 7a5 5 0 1 0 0 10a5 5 0 1 0 0-10zM11 0h2v5h-2zM11 19h2v5h-2zM0 11h5v2H0zM19 11h5v2h-5zM3 4.4L4.4 3 8 6.6 6.6 8zM16 17.4l1.4-1.4L21 19.6 19.6 21zM3 19.6L6.6 16 8 17.4 4.4 21zM16 6.6L19.6 3 21 4.4 17.4 8z"),
        new("KITE COLA", "冰镇汽水 · 起飞的味道", 0xE5362B, 0xFFB03A, 0xFFFFFF, "M13 0l8 9-8 8-8-8zM12 17l2 1-3 2 2 2-4 2 1.5-2.5L9 20z"),
        new("TORQUA", "全合成机油 · 越跑越顺", 0x0B8F92, 0x7CF0D8, 0xFFFFFF, "M12 0c5 7 8 10.5 8 15a8 8 0 0 1-16 0c0-4.5 3-8 8-15zM12 20a5 5 0 0 0 5-5h-2a3 3 0 0 1-3 3z"),
    ];

    static readonly Sponsor[] second =
    [
        new("SANDRIVO", "越野装备 · 没有路就开一条", 0xF4E6CC, 0xE8642C, 0x3A2418, "M0 20L9 5l5 8 3-4 7 11zM17 1a3 3 0 1 0 0 6a3 3 0 1 0 0-6z"),
        new("HALCYRO", "海岛旅行 · 下一站有风", 0x2F7DE0, 0xFFE05A, 0xFFFFFF, "M0 10c5-5 9-4 12 1 3-5 7-6 12-1-5-1-8 1-12 7-4-6-7-8-12-7z"),
        new("GRIVANO", "现磨咖啡 · 提神不绕弯", 0x4A2A1C, 0xE8A24A, 0xFFF0DC, "M3 9h14v3h2a3 3 0 0 1 0 6h-3a6 6 0 0 1-6 4 7 7 0 0 1-7-7zM17 14v2h2a1 1 0 0 0 0-2zM6 1h2v6H6zM11 1h2v6h-2z"),
        new("MIRAPO", "车载导航 · 不走冤枉路", 0x6A35C8, 0x3FE0C0, 0xFFFFFF, "M12 0a9 9 0 0 1 9 9c0 6-5 9-9 15C8 18 3 15 3 9a9 9 0 0 1 9-9zM12 5a4 4 0 1 0 0 8a4 4 0 1 0 0-8z"),
    ];

    public static SKBitmap First() => Rows(first);
    public static SKBitmap Second() => Rows(second);

    static SKBitmap Rows(Sponsor[] sponsors)
    {
        const float sign = 64, margin = 22, names = 104;
        var bitmap = new SKBitmap(Wide, Wide, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < sponsors.Length; i++)
        {
            var (name, line, ground, band, ink, outline) = sponsors[i];
            float top = i * High;
            canvas.Save();
            canvas.ClipRect(new(0, top, Wide, top + High));
            canvas.Translate(0, top);
            // Clear heeds the clip and so fills this strip alone; without ClipRect each sponsor
            // would wipe out the ones before it.
            canvas.Clear(Opaque(ground));
            // Bands that lean as the letters do, and one along the foot for what is sold.
            foreach (var (from, width, strength) in (ReadOnlySpan<(float, float, byte)>)[(330, 60, 30), (410, 26, 50), (452, 90, 70)])
                Lean(canvas, paint, from, width, Opaque(band).WithAlpha(strength));
            paint.Color = Opaque(band);
            canvas.DrawRect(0, High - 34, Wide, 34, paint);
            paint.Color = Opaque(ink);
            using (var path = SKPath.ParseSvgPathData(outline))
            {
                // Even-odd makes an outline inside another a hole, whichever way it was drawn,
                // such as the ring in the map pin.
                path.FillType = SKPathFillType.EvenOdd;
                canvas.Translate(margin, 16);
                // Scaled after the move, so the margin stays in pixels: 24 units become 64, and
                // the sign covers 16 to 80 in height, clear of the foot band that begins at 94.
                canvas.Scale(sign / 24);
                canvas.DrawPath(path, paint);
            }
            canvas.Restore();
            WorldPictures.Stamp(bitmap, name, Opaque(ink), new(names, top + 2, Wide - 6, top + High - 34), 1);
            WorldPictures.Stamp(bitmap, line, Readable(band), new(margin, top + High - 36, Wide - margin, top + High + 2), 1);
        }
        return bitmap;
    }

    static void Lean(SKCanvas canvas, SKPaint paint, float from, float width, SKColor color)
    {
        const float lean = 28;
        paint.Color = color;
        canvas.Save();
        // Skew moves a point left by 28/128 of its depth. A band from 330 thus starts at 358 on
        // the upper edge and reaches 330 at the foot, which is why DrawRect adds lean.
        canvas.Skew(-lean / High, 0);
        canvas.DrawRect(from + lean, 0, width, High, paint);
        canvas.Restore();
    }

    /// <summary>Only the letters are painted; between them one sees the road.</summary>
    public static SKBitmap OnRoad()
    {
        const int half = Wide / 2;
        // Long, for drivers see them from low behind.
        const float squeeze = 0.32f;
        // A black sheet on which the names are stamped white, so that its red channel tells how
        // much paint lies on a pixel. It is disposed on return, so the function given to the
        // second Draw must not outlive that call.
        using var letters = WorldPictures.Draw((_, _) => default);
        for (int i = 0; i < Sponsors; i++)
        {
            int left = i % 2 * half, top = i / 2 * half;
            WorldPictures.Stamp(letters, first[i].Name, SKColors.White, new(left, top, left + half, top + half), squeeze);
        }
        return WorldPictures.Draw((u, v) =>
        {
            // Place within one quarter: u = 0.75 gives x = 0.5. Each name thereby gets the same
            // piece of asphalt beneath it.
            float x = u * 2 % 1, y = v * 2 % 1;
            // The part of the road's picture without lines, as wide as it lies below.
            var road = WorldPictures.Asphalt(0.5f + (x - 0.5f) * 0.5f, 0.4f + y * 0.5f);
            // Despite its name a high value means more paint: the letters cover 0.62 of the road's
            // colour at 0 and 0.92 at 1.
            float worn = Noise.Step(0.3f, 0.5f, WorldPictures.Spots(u, v, 32, 3));
            return Noise.Mix(road, new(0.93f, 0.92f, 0.88f), letters.GetPixel((int)(u * Wide), (int)(v * Wide)).Red / 255f * (0.62f + 0.3f * worn));
        });
    }

    /// <summary>
    /// The tables hold colours without alpha; unless it is set here they would be fully
    /// transparent.
    /// </summary>
    static SKColor Opaque(uint rgb) => new(rgb | 0xFF000000);

    /// <summary>Dark letters on light ground and the other way round.</summary>
    static SKColor Readable(uint ground) => new Paint(ground).Color is var c && c.X * 0.3f + c.Y * 0.6f + c.Z * 0.1f > 0.5f ? new(0x16, 0x1A, 0x26) : SKColors.White;

    /// <summary>Three boards side by side: 50, 100 and 150 metres, with a red bar for each fifty.</summary>
    public static SKBitmap Countdown()
    {
        const int boards = 3;
        const float frame = 0.05f, barsFrom = 0.46f, barEvery = 0.165f, bar = 0.095f, rise = 0.11f;
        Vector3 white = new(0.97f), red = new(0.88f, 0.16f, 0.11f), dark = new(0.10f, 0.12f, 0.18f);
        var bitmap = WorldPictures.Draw((u, v) =>
        {
            int board = (int)(u * boards);
            float x = u * boards - board;
            if (MathF.Min(x, 1 - x) < frame || MathF.Min(v, 1 - v) < frame * 0.65f) return dark;
            // Depth below the slanted line where the bars start, and the depth within the current
            // bar's step. Board 2 allows three steps of 0.165, hence three bars. The remainder is
            // positive above the line too, so the test below > 0 is what keeps red out of the
            // numerals.
            float below = v - barsFrom + rise * (x - 0.5f), across = below - MathF.Floor(below / barEvery) * barEvery;
            return below > 0 && below < barEvery * (board + 1) && across < bar ? red : white;
        });
        // The cast matters: a board is 170.67 pixels wide, and whole-number division would let the
        // numerals drift from the boards.
        float wide = (float)Wide / boards;
        for (int i = 0; i < boards; i++)
            WorldPictures.Stamp(bitmap, $"{50 * (i + 1)}", Opaque(0x161A26), new(wide * i + 8, Wide * 0.05f, wide * (i + 1) - 20, Wide * 0.42f), 0.51f);
        return bitmap;
    }
}
