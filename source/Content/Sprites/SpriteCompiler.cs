using System.Globalization;
using SkiaSharp;
using Svg.Skia;

namespace Overdrift.Content;

/// <summary>
/// Draws every SVG below a folder at twice its size and packs them onto a few pages. A drawing may carry
/// <c>data-slices="left top right bottom"</c>, the borders that keep their size;
/// <c>data-leans</c>, when only its width may be stretched; <c>data-below</c>, how far its shade reaches below its rectangle. "atlases.txt" beside them says under which
/// names the game asks for them. Files that begin with "_" are only there to draw others from.
/// </summary>
public static class SpriteCompiler
{
    const int PerUnit = 2, PageSize = 4096;
    /// <summary>Higher ones, in pixels, are pictures that few screens show: they lie on pages of their own, so that a usual screen needs one page.</summary>
    const int Picture = 264;
    /// <summary>Room round each sprite: its own edge goes on into one half of it, and half and quarter sizes of the page mix no neighbours in.</summary>
    const int Gap = 2 << SpritePage.Halvings;

    sealed record Drawing(string Name, string File, SKSvg Svg, float Width, float Height, string Slices, bool Leans, float Below)
    {
        public int PixelWidth => (int)MathF.Ceiling(Width * PerUnit);
        public int PixelHeight => (int)MathF.Ceiling(Height * PerUnit);
        public int Page, X, Y;
    }

    /// <summary>False when something was wrong; what, in which file and line, went to the log and nothing was written.</summary>
    /// <param name="trackFolder">Where the tracks are whose maps belong to the sprites.</param>
    public static bool Compile(string spriteFolder, string outputFolder, Action<string> log, string trackFolder = "")
    {
        int mistakes = 0;
        void Wrong(string what)
        {
            mistakes++;
            log(what);
        }

        string[] files = [.. Directory.EnumerateFiles(spriteFolder, "*.svg", SearchOption.AllDirectories).Where(f => Path.GetFileName(f)[0] != '_')];
        Array.Sort(files, StringComparer.Ordinal);
        var read = new Drawing?[files.Length];
        Parallel.For(0, files.Length, new ParallelOptions { MaxDegreeOfParallelism = 3 }, i => read[i] = Read(Path.GetFileNameWithoutExtension(files[i]), files[i], File.ReadAllText(files[i]), Wrong));
        var drawings = read.OfType<Drawing>().ToList();
        string words = Path.Combine(spriteFolder, "Words");
        foreach (var (name, svg) in WordSprites.Draw(words, Wrong))
            if (Read(name, Path.Combine(words, "words.txt"), svg, Wrong) is { } word) drawings.Add(word);
        foreach (var twins in drawings.GroupBy(d => d.Name).Where(g => g.Count() > 1))
            Wrong($"{twins.Last().File}: there is already a sprite \"{twins.Key}\" in {twins.First().File}");
        foreach (var (name, svg) in MapSprites.Draw(trackFolder))
            if (Read(name, trackFolder, svg, Wrong) is { } map) drawings.Add(map);

        var atlases = AtlasList.Read(Path.Combine(spriteFolder, "atlases.txt"), drawings.Select(d => d.Name).ToHashSet(), Wrong);
        if (mistakes > 0) return false;

        int pages = Pack(drawings);
        string target = Path.Combine(outputFolder, "Sprites");
        Directory.CreateDirectory(target);
        using var index = new StringWriter(CultureInfo.InvariantCulture) { NewLine = "\n" };
        for (int page = 0; page < pages; page++)
        {
            int height = DrawPage(drawings.Where(d => d.Page == page), Path.Combine(target, $"page-{page}"));
            index.WriteLine($"page\tSprites/page-{page}\t{PageSize}\t{height}");
        }
        foreach (var d in drawings)
            index.WriteLine($"sprite\t{d.Name}\t{d.Page}\t{d.X} {d.Y} {d.Width * PerUnit} {d.Height * PerUnit}\t{d.Width} {d.Height}\t{d.Slices}\t{(d.Leans ? "leans" : "")}\t{d.Below}");
        foreach (var (atlas, names) in atlases)
        {
            index.WriteLine($"atlas\t{atlas}");
            foreach (var (name, drawing) in names) index.WriteLine($"name\t{name}\t{drawing}");
        }
        File.WriteAllText(Path.Combine(target, "index.txt"), index.ToString());
        return true;
    }

    static Drawing? Read(string name, string file, string text, Action<string> wrong)
    {
        void Wrong(string what) { lock (wrong) wrong($"{file}: {what}"); }
        try
        {
            var root = System.Xml.Linq.XDocument.Parse(text).Root!;
            float Side(string name) => float.Parse(root.Attribute(name)?.Value ?? throw new FormatException($"the svg element needs a {name}"), CultureInfo.InvariantCulture);
            var (width, height) = (Side("width"), Side("height"));
            string slices = root.Attribute("data-slices")?.Value ?? "0 0 0 0";
            float[] border = [.. slices.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
            if (border.Length != 4) throw new FormatException("data-slices takes four numbers: left, top, right, bottom");
            if (border[0] + border[2] > width || border[1] + border[3] > height) throw new FormatException($"the slices are larger than the drawing, {width} × {height}");
            if (width * PerUnit > PageSize - 2 * Gap || height * PerUnit > PageSize - 2 * Gap) throw new FormatException($"{width} × {height} does not fit on a page");
            var svg = new SKSvg();
            if (svg.FromSvg(text) == null) throw new FormatException("this is no drawing");
            return new(name, file, svg, width, height, slices, root.Attribute("data-leans") != null,
                float.Parse(root.Attribute("data-below")?.Value ?? "0", CultureInfo.InvariantCulture));
        }
        catch (Exception e) when (e is FormatException or System.Xml.XmlException) { Wrong(e.Message); }
        return null;
    }

    /// <summary>Shelf by shelf, the highest first.</summary>
    static int Pack(List<Drawing> drawings)
    {
        int page = 0, x = Gap, y = Gap, shelf = 0;
        bool pictures = true;
        foreach (var d in drawings.OrderByDescending(d => d.PixelHeight).ThenBy(d => d.Name, StringComparer.Ordinal))
        {
            if (pictures && d.PixelHeight <= Picture)
            {
                pictures = false;
                if (x > Gap) (page, x, y, shelf) = (page + 1, Gap, Gap, 0);
            }
            if (x + d.PixelWidth + Gap > PageSize) (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            if (y + d.PixelHeight + Gap > PageSize) (page, x, y, shelf) = (page + 1, Gap, Gap, 0);
            (d.Page, d.X, d.Y) = (page, x, y);
            x = Align(x + d.PixelWidth + Gap);
            shelf = Math.Max(shelf, Align(d.PixelHeight));
        }
        return page + 1;
    }

    static int Align(int pixels) => (pixels + Gap - 1) / Gap * Gap;

    static int DrawPage(IEnumerable<Drawing> drawings, string file)
    {
        var all = drawings.ToArray();
        int height = Math.Min(PageSize, Align(all.Max(d => d.Y + d.PixelHeight) + Gap));
        using var bitmap = new SKBitmap(PageSize, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            foreach (var d in all)
            {
                canvas.Save();
                canvas.ClipRect(new SKRect(d.X, d.Y, d.X + d.PixelWidth, d.Y + d.PixelHeight));
                canvas.Translate(d.X, d.Y);
                canvas.Scale(PerUnit);
                canvas.DrawPicture(d.Svg.Picture);
                canvas.Restore();
            }
        }
        foreach (var d in all) ContinueEdges(bitmap, d);
        using var output = File.Create(file);
        Sprites.WritePage(output, bitmap.GetPixelSpan());
        return height;
    }

    /// <summary>A picture that reaches a side of its frame goes on there, so that its edge does not fade when it is enlarged.</summary>
    static void ContinueEdges(SKBitmap bitmap, Drawing d)
    {
        int right = d.X + d.PixelWidth - 1, bottom = d.Y + d.PixelHeight - 1;
        if (IsFilled(d.PixelHeight, i => bitmap.GetPixel(d.X, d.Y + i))) Repeat(d.PixelHeight, (i, far) => (d.X, d.Y + i, d.X - far, d.Y + i));
        if (IsFilled(d.PixelHeight, i => bitmap.GetPixel(right, d.Y + i))) Repeat(d.PixelHeight, (i, far) => (right, d.Y + i, right + far, d.Y + i));
        if (IsFilled(d.PixelWidth, i => bitmap.GetPixel(d.X + i, d.Y))) Repeat(d.PixelWidth, (i, far) => (d.X + i, d.Y, d.X + i, d.Y - far));
        if (IsFilled(d.PixelWidth, i => bitmap.GetPixel(d.X + i, bottom))) Repeat(d.PixelWidth, (i, far) => (d.X + i, bottom, d.X + i, bottom + far));

        void Repeat(int length, Func<int, int, (int X, int Y, int ToX, int ToY)> pair)
        {
            for (int i = 0; i < length; i++)
                for (int far = 1; far <= Gap / 2; far++)
                {
                    var (x, y, toX, toY) = pair(i, far);
                    bitmap.SetPixel(toX, toY, bitmap.GetPixel(x, y));
                }
        }
    }

    /// <summary>Nearly all of a side is covered.</summary>
    static bool IsFilled(int length, Func<int, SKColor> pixel)
    {
        int covered = 0;
        for (int i = 0; i < length; i++)
            if (pixel(i).Alpha > 0) covered++;
        return covered >= length * 0.95f;
    }
}
