using System.Numerics;

namespace Overdrift.Engine;

public enum FillKind { Right, Left, Up, Down, Clockwise, CounterClockwise }

/// <summary>Shows a sprite in its rectangle: stretched, with kept borders, or filled up to a share.</summary>
public sealed class Image : Tinted
{
    Sprite? sprite;

    /// <summary>None: a plain rectangle of its colour.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set { sprite = value; Override = null; }
    }

    /// <summary>Shown in place of the sprite until it is taken away.</summary>
    public Sprite? Override { get; set; }

    /// <summary>What its button wants shown.</summary>
    internal Sprite? State { get; set; }

    public Sprite? Shown => Override ?? State ?? sprite;

    /// <summary>Share that is shown. A sprite with kept borders gets shorter, so that its end keeps its shape; others are cut.</summary>
    public float Fill { get; set; } = 1;
    public FillKind FillFrom { get; set; }

    /// <summary>Keeps the sprite's proportions within the rectangle.</summary>
    public bool Fit { get; set; }

    /// <summary>Fills the rectangle in the sprite's proportions; what is too much is cut off.</summary>
    public bool Cover { get; set; }

    /// <summary>Left and right exchanged.</summary>
    public bool Mirror { get; set; }

    /// <summary>How far below lies its shade, which keeps white signs readable on white walls; 0 for none. Plain pictures only.</summary>
    public float Shadow { get; set; }

    /// <summary>Width of a dark rim round a sign; 0 for none. Plain pictures only.</summary>
    public float Outline { get; set; }

    /// <summary>How suddenly a plain rectangle covers what lies behind, as its alpha rises; 1 evenly, 5 like a blink.</summary>
    public float Blink { get; set; } = 1;

    public void SetNativeSize()
    {
        if (Shown is { } shown) Rect.Size = shown.Size;
    }

    public override void Draw(DrawList list)
    {
        float fill = Maths.Clamp01(Fill);
        if (Color.W <= 0 || fill <= 0) return;
        bool grey = list.Grey;
        list.Grey |= Grey;
        Vector2 low = Rect.Low, high = Rect.High;
        if (Shown is not { } shown) list.Quad(low, high, default, Color with { W = MathF.Pow(Color.W, Blink) }, null, UiInk.Plain);
        else
        {
            if (Fit) FitInto(shown.Size, ref low, ref high);
            low.Y -= shown.Below * (high.Y - low.Y) / (shown.Height - shown.Below);
            var uv = shown.Uv;
            if (shown.Slices != default && FillFrom <= FillKind.Down)
            {
                (low, high) = Shorten(low, high, fill);
                Sliced(list, shown, low, high, Color, Mirror);
            }
            else if (fill >= 1)
            {
                if (Cover) uv = Cut(uv, shown.Size, high - low);
                var below = new Vector2(0, Shadow);
                if (Shadow > 0) Piece(list, shown, low - below, high - below, uv, Colors.Hex(0x0B1026, 0.85f * Color.W));
                if (Outline > 0)
                    foreach (var way in Rim.Ways) Piece(list, shown, low + way * Outline, high + way * Outline, uv, Colors.Hex(0x0B1026, Color.W));
                Piece(list, shown, low, high, uv, Color);
            }
            else if (FillFrom >= FillKind.Clockwise) Round(list, shown, low, high, fill);
            else Cut(list, shown, low, high, fill);
        }
        list.Grey = grey;
    }

    /// <summary>The middle part of a picture that has the proportions of the room.</summary>
    internal static Vector4 Cut(Vector4 uv, Vector2 size, Vector2 room)
    {
        var keep = room / size / MathF.Max(room.X / size.X, room.Y / size.Y);
        var cut = (Vector2.One - keep) / 2 * new Vector2(uv.Z - uv.X, uv.W - uv.Y);
        return uv + new Vector4(cut, -cut.X, -cut.Y);
    }

    static void FitInto(Vector2 size, ref Vector2 low, ref Vector2 high)
    {
        var (middle, room) = ((low + high) / 2, high - low);
        var half = size * MathF.Min(room.X / size.X, room.Y / size.Y) / 2;
        (low, high) = (middle - half, middle + half);
    }

    void Piece(DrawList list, Sprite shown, Vector2 low, Vector2 high, Vector4 uv, Vector4 color)
        => list.Quad(low, high, Mirror ? new(uv.Z, uv.Y, uv.X, uv.W) : uv, color, shown.Page, UiInk.Sprite);

    (Vector2, Vector2) Shorten(Vector2 low, Vector2 high, float fill)
    {
        var size = (high - low) * fill;
        return FillFrom switch
        {
            FillKind.Right => (low, new(low.X + size.X, high.Y)),
            FillKind.Left => (new(high.X - size.X, low.Y), high),
            FillKind.Up => (low, new(high.X, low.Y + size.Y)),
            _ => (new(low.X, high.Y - size.Y), high),
        };
    }

    void Cut(DrawList list, Sprite shown, Vector2 low, Vector2 high, float fill)
    {
        var (cutLow, cutHigh) = Shorten(low, high, fill);
        Vector2 from = (cutLow - low) / (high - low), to = (cutHigh - low) / (high - low);
        var uv = shown.Uv;
        float width = uv.Z - uv.X, height = uv.W - uv.Y;
        if (Mirror) (from.X, to.X) = (1 - to.X, 1 - from.X);
        Piece(list, shown, cutLow, cutHigh, new(uv.X + width * from.X, uv.W - height * to.Y, uv.X + width * to.X, uv.W - height * from.Y), Color);
    }

    /// <summary>Nine pieces, of which the outer ones keep their width or height.</summary>
    internal static void Sliced(DrawList list, Sprite shown, Vector2 low, Vector2 high, Vector4 color, bool mirror = false)
    {
        var size = high - low;
        var slices = shown.Leans ? shown.Slices * size.Y / shown.Height : shown.Slices;
        // Where there is no room for the borders they shrink together.
        float across = MathF.Min(1, size.X / MathF.Max(slices.X + slices.Z, 1)), down = MathF.Min(1, size.Y / MathF.Max(slices.Y + slices.W, 1));
        Span<float> x = [low.X, low.X + slices.X * across, high.X - slices.Z * across, high.X];
        Span<float> y = [high.Y, high.Y - slices.Y * down, low.Y + slices.W * down, low.Y];
        var uv = shown.Uv;
        float perX = (uv.Z - uv.X) / shown.Width, perY = (uv.W - uv.Y) / shown.Height;
        Span<float> u = [uv.X, uv.X + shown.Slices.X * perX, uv.Z - shown.Slices.Z * perX, uv.Z];
        Span<float> v = [uv.Y, uv.Y + shown.Slices.Y * perY, uv.W - shown.Slices.W * perY, uv.W];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                if (x[column + 1] <= x[column] || y[row] <= y[row + 1]) continue;
                float left = x[column], right = x[column + 1];
                var part = new Vector4(u[column], v[row], u[column + 1], v[row + 1]);
                if (mirror) (left, right, part) = (low.X + high.X - right, low.X + high.X - left, new(part.Z, part.Y, part.X, part.W));
                list.Quad(new(left, y[row + 1]), new(right, y[row]), part, color, shown.Page, UiInk.Sprite);
            }
    }

    /// <summary>A fan from the top round the middle, in pieces of an eighth at most.</summary>
    void Round(DrawList list, Sprite shown, Vector2 low, Vector2 high, float fill)
    {
        var (middle, half, uv) = ((low + high) / 2, (high - low) / 2, shown.Uv);
        float way = FillFrom == FillKind.Clockwise ? 1 : -1;
        for (float from = 0; from < fill; from += 0.125f)
        {
            Vector2 a = Edge(from * way), b = Edge(MathF.Min(from + 0.125f, fill) * way);
            var corners = list.Add(shown.Page);
            if (corners.IsEmpty) return;
            Span<Vector2> points = [default, a, b, default];
            for (int i = 0; i < 4; i++)
            {
                var p = points[i];
                corners[i] = new()
                {
                    Position = list.Project(middle + p * half),
                    Uv = new(uv.X + (uv.Z - uv.X) * (p.X + 1) / 2, uv.W - (uv.W - uv.Y) * (p.Y + 1) / 2),
                    Color = DrawList.Pack(Color, list.Cover), Look = list.Look(UiInk.Sprite),
                };
            }
        }

        // The point of a square from −1 to 1 that a hand at this share of a turn points to.
        static Vector2 Edge(float turn)
        {
            var (x, y) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(x, y) / MathF.Max(MathF.Abs(x), MathF.Abs(y));
        }
    }
}
