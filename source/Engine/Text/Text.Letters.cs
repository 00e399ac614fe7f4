using System.Numerics;
using System.Runtime.InteropServices;

namespace Overdrift.Engine;

/// <summary>How a text that is laid out gets onto the screen: letter by letter, each a quad with its place on the page of glyphs.</summary>
public partial class Text
{
    /// <summary>Letters higher than this many pixels are enlarged from here.</summary>
    const float MostPixels = 160;
    /// <summary>Letters are drawn again when the size on screen rests; on the way there the old ones are scaled, up to this much.</summary>
    const float MostStretch = 1.6f;

    readonly record struct Drawn(Vector2 A, Vector2 B, Vector2 C, Vector2 D, Vector4 Uv, Vector4 Upper, Vector4 Lower, bool Tinted, Texture? Page);

    readonly TextMesh mesh = new();
    readonly List<Drawn> drawn = [];
    float pixels, lastPixels;
    /// <summary>Of the page that holds the letters; −1 when they have to be built anew.</summary>
    int glyphVersion = -1;

    public override void Draw(DrawList list)
    {
        if (shown.Length + Icon.Length == 0) return;
        LayOut();
        var place = list.Place;
        float now = new Vector2(place.M12, place.M22).Length() / place.M44;
        if (now < 1e-4f || !float.IsFinite(now)) return;
        bool rests = MathF.Abs(now - lastPixels) < now * 1e-3f, stretched = now > pixels * MostStretch || now < pixels / MostStretch;
        lastPixels = now;
        if (MathF.Abs(now - pixels) > now * 1e-3f && (rests || stretched)) (pixels, glyphVersion) = (now, -1);
        if (glyphVersion != GlyphPage.Version) Build();

        // Letters that stand straight begin on whole pixels.
        var nudge = Vector2.Zero;
        if (MathF.Abs(now - pixels) <= now * 1e-3f && MathF.Abs(place.M12) + MathF.Abs(place.M21) < 1e-4f && place.M14 == 0 && place.M24 == 0)
        {
            var origin = new Vector2(place.M41, place.M42) / place.M44;
            nudge = new(MathF.Round(origin.X) - origin.X, MathF.Round(origin.Y) - origin.Y);
        }
        bool grey = list.Grey;
        list.Grey |= Grey;
        var own = list.TextColor ?? Color;
        float cover = list.Cover * own.W;
        own.W = 1;
        var letters = CollectionsMarshal.AsSpan(drawn);
        for (int i = 0; i < letters.Length; i++)
        {
            ref var quad = ref letters[i];
            var corners = list.Add(quad.Page);
            if (corners.IsEmpty) break;
            uint look = list.Look(quad.Page == null ? UiInk.Glyph : UiInk.Sprite);
            var tint = quad.Tinted ? own : Vector4.One;
            uint upper = DrawList.Pack(quad.Upper * tint, cover), lower = quad.Lower == quad.Upper ? upper : DrawList.Pack(quad.Lower * tint, cover);
            corners[0] = new() { Position = list.Project(quad.A) + nudge, Uv = new(quad.Uv.X, quad.Uv.Y), Color = upper, Look = look };
            corners[1] = new() { Position = list.Project(quad.B) + nudge, Uv = new(quad.Uv.Z, quad.Uv.Y), Color = upper, Look = look };
            corners[2] = new() { Position = list.Project(quad.C) + nudge, Uv = new(quad.Uv.Z, quad.Uv.W), Color = lower, Look = look };
            corners[3] = new() { Position = list.Project(quad.D) + nudge, Uv = new(quad.Uv.X, quad.Uv.W), Color = lower, Look = look };
        }
        list.Grey = grey;
    }

    /// <summary>Turns the laid out text into quads of letters, at the pixels of one unit that hold now.</summary>
    void Build()
    {
        // A full page starts afresh in the middle of a text: then all its letters are asked for again.
        do
        {
            glyphVersion = GlyphPage.Version;
            drawn.Clear();
            if (Outline > 0) AddLetters(Outline, OutlineColor, Vector2.Zero);
            if (Shadow > 0) AddLetters(Outline, ShadowColor, new(0, -Shadow), first: true);
            AddLetters(0, null, Vector2.Zero);
        } while (glyphVersion != GlyphPage.Version);
        AddPictures();
    }

    void AddLetters(float swell, Vector4? color, Vector2 offset, bool first = false)
    {
        FillMesh(mesh, swell);
        bool changed = false, colored = false;
        for (int i = 0; i < Node.Components.Count; i++)
        {
            if (Node.Components[i] is not ITextEffect effect) continue;
            effect.ModifyMesh(mesh);
            changed = true;
            colored |= effect.GivesColors;
        }
        if (color == null) OnMeshBuilt(mesh);
        var corners = mesh.Vertices;
        int step = changed && mesh.Triangles.Count == corners.Count ? 6 : 4, before = drawn.Count, at = 0;
        var cells = layout.Cells;
        for (int i = 0, index = 0; i + step <= corners.Count; i += step, index++)
        {
            // Three corners a triangle: the fourth of the quad is the second triangle's middle one.
            var (a, b, c, d) = (corners[i], corners[i + 1], corners[i + 2], corners[i + (step == 6 ? 4 : 3)]);
            if (a.Uv0 == c.Uv0) continue;
            bool tinted = color == null && !colored && !(index < cells.Length && cells[index].HasColor);
            var quad = new Drawn(Flat(a) + offset, Flat(b) + offset, Flat(c) + offset, Flat(d) + offset, new(a.Uv0, c.Uv0.X, c.Uv0.Y),
                color ?? Unpack(a.Color), color ?? Unpack(d.Color), tinted, null);
            if (a.Tangent != default)
            {
                if (color == null) drawn.Insert(before++, GlowOf(quad, a, cells[Math.Min(index, cells.Length - 1)]));
                quad = Ungrown(quad, a);
            }
            if (first) drawn.Insert(at++, quad);
            else drawn.Add(quad);
        }

        static Vector2 Flat(in TextVertex v) => new(v.Position.X, v.Position.Y);
    }

    /// <summary>
    /// An effect that wants a glow enlarges the quad and leaves the letter's own place on the page in the tangent, the glow's colour in
    /// the normal and its cover in z: this is the glow. It lies behind all letters.
    /// </summary>
    Drawn GlowOf(in Drawn grown, in TextVertex corner, in TextCell cell)
    {
        Vector2 middle = (grown.A + grown.C) / 2, half = (grown.B - grown.D) / 2, inner = half * ShareOf(grown, corner.Tangent);
        float pen = 0;
        var glyph = GlyphPage.Get(cell.Letter, (int)MathF.Round(cell.Size * shrunk * pixels), cell.Bold, Lean, (half.X - inner.X) * pixels, ref pen);
        var reach = new Vector2(glyph.Width, glyph.Height) / pixels / 2;
        var color = new Vector4(corner.Normal, corner.Position.Z);
        return Box(middle - reach, middle + reach, new Vector4(glyph.X, glyph.Y, glyph.X + glyph.Width, glyph.Y + glyph.Height) / GlyphPage.Size, color, color, false);
    }

    /// <summary>And this is the letter.</summary>
    static Drawn Ungrown(in Drawn grown, in TextVertex corner)
    {
        Vector2 middle = (grown.A + grown.C) / 2, inner = (grown.B - grown.D) / 2 * ShareOf(grown, corner.Tangent);
        return Box(middle - inner, middle + inner, corner.Tangent, grown.Upper, grown.Lower, grown.Tinted);
    }

    static Vector2 ShareOf(in Drawn grown, Vector4 own) => new Vector2(own.Z - own.X, own.W - own.Y) / Vector2.Abs(new(grown.Uv.Z - grown.Uv.X, grown.Uv.W - grown.Uv.Y));

    static Drawn Box(Vector2 low, Vector2 high, Vector4 uv, Vector4 upper, Vector4 lower, bool tinted, Texture? page = null)
        => new(new(low.X, high.Y), high, new(high.X, low.Y), low, uv, upper, lower, tinted, page);

    /// <summary>One quad for each unit of the text, in the node's units.</summary>
    protected virtual void FillMesh(TextMesh into, float swell)
    {
        into.Clear();
        var cells = layout.Cells;
        for (int row = 0; row < layout.Lines.Count; row++)
        {
            var line = layout.Lines[row];
            float left = LineLeft(line), middle = FirstMiddle - row * Line;
            // Up to the next line: the unit that broke this one belongs to it, a letter that began the next does not.
            int end = row + 1 < layout.Lines.Count ? layout.Lines[row + 1].Start : cells.Length;
            for (int i = line.Start; i < end; i++) AddCell(into, cells[i], left, middle, line.Size, swell);
        }
    }

    void AddCell(TextMesh into, in TextCell cell, float left, float middle, float lineSize, float swell)
    {
        float pen = left + cell.Pen.X * shrunk, baseline = middle - Middle * lineSize * shrunk;
        var upper = cell.HasColor ? cell.Color : Vector4.One;
        uint top = PackPlain(upper), bottom = LowerColor is { } other && !cell.HasColor ? PackPlain(other) : top;
        Vector2 low = new(pen, baseline), high = low;
        Vector4 uv = default;
        if (cell.Picture != null) high += new Vector2(cell.Advance, cell.Size) * shrunk;
        else if (cell.Letter > ' ')
        {
            float size = cell.Size * shrunk * pixels, drawnSize = MathF.Max(1, MathF.Round(MathF.Min(size, MostPixels)));
            // Enlarged letters keep their own grid.
            float grid = size > MostPixels ? pixels * drawnSize / size : pixels, penPixels = pen * grid;
            var glyph = GlyphPage.Get(cell.Letter, (int)drawnSize, cell.Bold, Lean, swell * grid, ref penPixels);
            float x = penPixels + glyph.Left, y = MathF.Round(baseline * grid) - glyph.Top;
            low = new Vector2(x, y - glyph.Height) / grid;
            high = new Vector2(x + glyph.Width, y) / grid;
            uv = new Vector4(glyph.X, glyph.Y, glyph.X + glyph.Width, glyph.Y + glyph.Height) / GlyphPage.Size;
        }
        into.AddQuad(new() { Position = new(low.X, high.Y, 0), Color = top, Uv0 = new(uv.X, uv.Y) },
            new() { Position = new(high, 0), Color = top, Uv0 = new(uv.Z, uv.Y) },
            new() { Position = new(high.X, low.Y, 0), Color = bottom, Uv0 = new(uv.Z, uv.W) },
            new() { Position = new(low, 0), Color = bottom, Uv0 = new(uv.X, uv.W) });
    }

    /// <summary>The letters stand, effects included.</summary>
    protected virtual void OnMeshBuilt(TextMesh built) { }

    /// <summary>A picture among the letters stands in the middle of its line: here is its lower left corner, in the node's units.</summary>
    protected Vector2 PictureAt(int index)
    {
        int row = 0;
        while (row < layout.Lines.Count - 1 && index >= layout.Lines[row + 1].Start) row++;
        return PictureIn(row, layout.Cells[index]);
    }

    Vector2 PictureIn(int row, in TextCell cell)
        => new(LineLeft(layout.Lines[row]) + cell.Pen.X * shrunk, FirstMiddle - row * Line - cell.Size * shrunk / 2);

    protected virtual void AddPictures()
    {
        var cells = layout.Cells;
        for (int row = 0; row < layout.Lines.Count; row++)
        {
            var line = layout.Lines[row];
            for (int i = line.Start; i < line.End; i++)
            {
                if (cells[i].Picture is not { } name) continue;
                var sprite = Pictures.Length > 0 ? Sprites.Find(Pictures, name) : Sprites.Find(name);
                if (sprite == null) continue;
                var size = new Vector2(cells[i].Advance, cells[i].Size) * shrunk;
                var low = PictureIn(row, cells[i]);
                drawn.Add(Box(low, low + size, sprite.Uv, PictureColor, PictureColor, false, sprite.Page));
            }
        }
    }

    static uint PackPlain(Vector4 c) => DrawList.Pack(c with { W = 1 }, 1) & 0xFFFFFF | (uint)(Maths.Clamp01(c.W) * 255) << 24;
    static Vector4 Unpack(uint c) => new((c & 255) / 255f, (c >> 8 & 255) / 255f, (c >> 16 & 255) / 255f, (c >> 24) / 255f);
}
