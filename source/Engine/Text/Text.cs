using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Overdrift.Engine;

public enum TextAlign { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// Writes in its rectangle with the game's one font. Sizes are canvas units; letters are drawn at the window's own pixels.
/// What may stand in the text besides letters: see <see cref="TextLayout"/>.
/// </summary>
public class Text : Tinted, ITouched
{
    /// <summary>From the baseline to the middle of a letter, as a share of the size.</summary>
    const float Middle = 0.37f;
    const float UsualLine = 1.35f;
    /// <summary>Letters higher than this many pixels are enlarged from here.</summary>
    const float MostPixels = 160;
    /// <summary>Letters are drawn again when the size on screen rests; on the way there the old ones are scaled, up to this much.</summary>
    const float MostStretch = 1.6f;

    readonly record struct Drawn(Vector2 A, Vector2 B, Vector2 C, Vector2 D, Vector4 Uv, Vector4 Upper, Vector4 Lower, bool Tinted, Texture? Page);

    readonly TextLayout layout = new();
    readonly TextMesh mesh = new();
    readonly List<Drawn> drawn = [];
    string shown = "";
    bool laidOut;
    Vector2 laidOutFor;
    float pixels, lastPixels, shrunk = 1;
    int glyphVersion = -1;

    /// <summary>What it says; lower-case because a member may not be called like its class.</summary>
    public string text { get => shown; set { if (shown != value) { shown = value ?? ""; MarkChanged(); } } }

    public float Size { get; set => Change(ref field, value); } = 20;
    public bool Bold { get; set => Change(ref field, value); } = true;
    /// <summary>Leans like all that races: titles, buttons and values.</summary>
    public bool Lean { get; set => Change(ref field, value); }
    public TextAlign Align { get; set => Change(ref field, value); } = TextAlign.Center;
    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap { get; set => Change(ref field, value); }
    /// <summary>Gets smaller where it would be wider than its rectangle.</summary>
    public bool Shrink { get; set => Change(ref field, value); }
    /// <summary>Off: shown letter by letter as it stands, as what a player typed must be.</summary>
    public bool Markup { get; set => Change(ref field, value); } = true;
    public float Spacing { get; set => Change(ref field, value); }
    /// <summary>From line to line; 0 for what suits the size.</summary>
    public float LineHeight { get; set => Change(ref field, value); }

    /// <summary>Colour at the foot of the letters where it differs from that at their top.</summary>
    public Vector4? LowerColor { get; set => Change(ref field, value); }
    /// <summary>How far below the text its shade lies; 0 for none.</summary>
    public float Shadow { get; set => Change(ref field, value); }
    public Vector4 ShadowColor { get; set => Change(ref field, value); } = Colors.Hex(0x0B1026, 0.85f);
    public float Outline { get; set => Change(ref field, value); }
    public Vector4 OutlineColor { get; set => Change(ref field, value); } = Colors.Hex(0x0B1026);

    /// <summary>Drawing of a picture that stands before the text and is centred with it, as on buttons.</summary>
    public string Icon { get; set => Change(ref field, value); } = "";
    public float IconSize { get; set => Change(ref field, value); } = 26;

    /// <summary>Where pictures in the text are looked up; empty: by the name of their drawing.</summary>
    public string Pictures { get; set => Change(ref field, value); } = "";

    /// <summary>Laid over the pictures in the text: white ones take it wholly, as on a yellow button.</summary>
    public Vector4 PictureColor { get; set => Change(ref field, value); } = Vector4.One;

    /// <summary>A link was clicked; its name is given.</summary>
    public event Action<string>? LinkClicked;

    public float MeasuredWidth { get { LayOut(); return layout.Width * shrunk; } }
    public float MeasuredHeight { get { LayOut(); return layout.Lines.Count * Line; } }

    public TextLayout Layout { get { LayOut(); return layout; } }

    /// <summary>The letters as they were last built, after all effects.</summary>
    public TextMesh Mesh => mesh;

    float Line => (LineHeight > 0 ? LineHeight : Size * UsualLine) * shrunk;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    /// <summary>What others wrote, ready to stand in a text with markup: none of its signs has an effect.</summary>
    public static string Plain(string? written) => written?.Replace('<', '＜') ?? "";

    /// <summary>Text, look or place changed: it is laid out again before it is next drawn or measured.</summary>
    public virtual void MarkChanged()
    {
        laidOut = false;
        glyphVersion = -1;
    }

    void LayOut()
    {
        var room = Node != null ? Rect.Size : default;
        if (laidOut && laidOutFor == room) return;
        (laidOut, laidOutFor, glyphVersion, shrunk) = (true, room, -1, 1);
        string whole = Icon.Length == 0 ? shown : string.Create(CultureInfo.InvariantCulture, $"<quad name={Icon} size={IconSize} /><size={IconSize * 0.7f}> </size>{shown}");
        layout.Read(whole, Size, Bold, Markup);
        layout.Arrange(Wrap ? room.X : 0, Spacing, LineHeight > 0 ? LineHeight : Size * UsualLine);
        if (Shrink && layout.Width > room.X && room.X > 0) shrunk = room.X / layout.Width;
    }

    /// <summary>The pen of the first line's left end in the node's units; each line then finds its own place.</summary>
    float LineLeft(in TextLayout.Line line) => ((int)Align % 3) switch
    {
        0 => Rect.Low.X,
        1 => (Rect.Low.X + Rect.High.X - line.Width * shrunk) / 2,
        _ => Rect.High.X - line.Width * shrunk,
    };

    float FirstMiddle => ((int)Align / 3) switch
    {
        0 => Rect.High.Y - Line / 2,
        1 => (Rect.Low.Y + Rect.High.Y + (layout.Lines.Count - 1) * Line) / 2,
        _ => Rect.Low.Y + (layout.Lines.Count - 0.5f) * Line,
    };

    /// <summary>Where a unit of the text begins: its pen on the baseline, in the node's units.</summary>
    public Vector2 PenAt(int index)
    {
        LayOut();
        var lines = layout.Lines;
        int row = 0;
        while (row < lines.Count - 1 && index >= lines[row + 1].Start) row++;
        var line = lines[row];
        float x = index < line.End ? layout.Cells[index].Pen.X
            : line.End > line.Start ? layout.Cells[line.End - 1].Pen.X + layout.Cells[line.End - 1].Advance : 0;
        return new(LineLeft(line) + x * shrunk, FirstMiddle - row * Line - Middle * line.Size * shrunk);
    }

    // ---- Letters ------------------------------------------------------------------------------------------------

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

    // ---- Links --------------------------------------------------------------------------------------------------

    /// <summary>Name of the link at a point in the node's units.</summary>
    public string? LinkAt(Vector2 point)
    {
        LayOut();
        foreach (var line in layout.Lines)
            for (int i = line.Start; i < line.End; i++)
            {
                var cell = layout.Cells[i];
                if (cell.Link == null || cell.Advance <= 0) continue;
                var pen = PenAt(i);
                if (point.X >= pen.X && point.X <= pen.X + cell.Advance * shrunk && point.Y >= pen.Y - cell.Size * 0.2f && point.Y <= pen.Y + cell.Size) return cell.Link;
            }
        return null;
    }

    public virtual bool Wants(TouchKind kind) => kind == TouchKind.Click && LinkClicked != null;

    public virtual void OnTouch(TouchKind kind, PointerEvent touch)
    {
        if (kind == TouchKind.Click && LinkAt(Canvas.ToLocal(Node, touch.Position)) is { } link) LinkClicked?.Invoke(link);
    }
}
