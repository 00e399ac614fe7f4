using System.Globalization;
using System.Numerics;

namespace Overdrift.Engine;

public enum TextAlign { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// Writes in its rectangle with the game's one font. Sizes are canvas units; letters are drawn at the window's own pixels.
/// What may stand in the text besides letters: see <see cref="TextLayout"/>.
/// </summary>
public partial class Text : Tinted, ITouched
{
    /// <summary>From the baseline to the middle of a letter, as a share of the size.</summary>
    const float Middle = 0.37f;
    const float UsualLine = 1.35f;
    /// <summary>Letters that are smaller than this can't be read.</summary>
    const float Legible = 13;

    readonly TextLayout layout = new();
    string shown = "";
    bool laidOut;
    Vector2 laidOutFor;
    float shrunk = 1;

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
    /// <summary>The same, but what would get too small to read ends with "…": for names that players choose, never for figures.</summary>
    public bool Shorten { get; set => Change(ref field, value); }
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

    /// <summary>Width of the icon's drawing as a share of its height.</summary>
    float IconShape => Sprites.Find(Icon) is { } icon ? icon.Width / icon.Height : 1;
    /// <summary>Of the blank behind the icon.</summary>
    float Gap => MathF.Max(IconSize, Size) * 0.7f;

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
        string whole = Icon.Length == 0 ? shown : string.Create(CultureInfo.InvariantCulture, $"<quad name={Icon} size={IconSize} width={IconShape} /><size={Gap}> </size>{shown}");
        layout.Read(whole, Size, Bold, Markup);
        float lineHeight = LineHeight > 0 ? LineHeight : Size * UsualLine;
        layout.Arrange(Wrap ? room.X : 0, Spacing, lineHeight);
        float longest = room.X * MathF.Max(1, Size / Legible);
        if (Shorten && layout.Width > longest && room.X > 0) layout.Shorten(longest, Spacing, lineHeight);
        if ((Shrink || Shorten) && layout.Width > room.X && room.X > 0) shrunk = room.X / layout.Width;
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
