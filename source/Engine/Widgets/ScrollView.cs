using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Moves a content that is larger than its window: by drag with a swing that runs out, by wheel, by its bars.
/// The window is the content's parent; give that one a mask.
/// </summary>
public sealed class ScrollView : Control
{
    /// <summary>Share of its speed that a let-go list keeps after one second.</summary>
    const float Keep = 0.12f;
    const float Stop = 8, WheelStep = 90, PullBack = 0.18f;
    /// <summary>Share of the rest that one frame covers on the way to a place, and when it is there.</summary>
    const float GlideShare = 0.25f, There = 0.5f;

    /// <summary>Path of the node that is moved.</summary>
    public string Content { get; set; } = "Content";
    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;
    /// <summary>Paths of the scrollbars; they may be missing.</summary>
    public string HorizontalBar { get; set; } = "HorizontalBar";
    public string VerticalBar { get; set; } = "VerticalBar";

    /// <summary>The content moved; its place between 0 and 1 on both axes, as the bars show it.</summary>
    public Action<Vector2>? Changed;

    UiRect? content;
    Scrollbar? acrossBar, downBar;
    Vector2 speed, glide, lastPosition;
    bool held;

    /// <summary>The moved rectangle.</summary>
    public UiRect ContentRect => content ??= UiRect.Of(Node.Need(Content) ?? Node);
    UiRect Window => ContentRect.Node.Parent?.Get<UiRect>() ?? Rect;

    /// <summary>The content's place from its anchors; 0 0 at the beginning.</summary>
    public Vector2 Position
    {
        get => ContentRect.Offset;
        set
        {
            speed = glide = default;
            ContentRect.Offset = value;
            Tell();
        }
    }

    /// <summary>0 to 1 on both axes, the beginning being left (0) and top (1).</summary>
    public Vector2 Place
    {
        get
        {
            var (low, high) = Room;
            return new(high.X > low.X ? Maths.Clamp01((high.X - Corner.X) / (high.X - low.X)) : 0,
                high.Y > low.Y ? 1 - Maths.Clamp01((Corner.Y - low.Y) / (high.Y - low.Y)) : 1);
        }
    }

    public ScrollView() => Upright = true;

    public override void OnStart()
    {
        acrossBar = Node.Find(HorizontalBar)?.Get<Scrollbar>();
        downBar = Node.Find(VerticalBar)?.Get<Scrollbar>();
        if (acrossBar != null) acrossBar.Changed += at => MoveTo(at, null);
        if (downBar != null) downBar.Changed += at => MoveTo(null, at);
        lastPosition = Position;
    }

    /// <summary>The content's upper left corner in its window.</summary>
    Vector2 Corner
    {
        get
        {
            var node = ContentRect.Node.LocalPosition;
            return new(node.X + ContentRect.Low.X, node.Y + ContentRect.High.Y);
        }
    }

    /// <summary>Where that corner may lie: beginning and end of the way on each axis.</summary>
    (Vector2 Low, Vector2 High) Room
    {
        get
        {
            var window = Window;
            var spare = Vector2.Max(ContentRect.Size - window.Size, default);
            return (new(window.Low.X - spare.X, window.High.Y), new(window.Low.X, window.High.Y + spare.Y));
        }
    }

    void MoveTo(float? across, float? down)
    {
        var (low, high) = Room;
        Position += new Vector2(across is { } x ? high.X - (high.X - low.X) * x - Corner.X : 0,
            down is { } y ? low.Y + (high.Y - low.Y) * (1 - y) - Corner.Y : 0);
    }

    /// <summary>How far the content must go to lie within its room again.</summary>
    Vector2 Excess
    {
        get
        {
            var (low, high) = Room;
            var wanted = Vector2.Clamp(Corner, low, high) - Corner;
            return new(Horizontal ? wanted.X : 0, Vertical ? wanted.Y : 0);
        }
    }

    // ---- Going to a place -------------------------------------------------------------------------------------------

    /// <summary>On its way, after the wheel was turned or keys chose something.</summary>
    internal bool Glides => glide != default;

    /// <summary>There is more than its window shows.</summary>
    internal bool IsLonger => Free(Room.High - Room.Low) != default;

    /// <summary>It moves that way, as seen by a player who presses an arrow: y up.</summary>
    internal bool Moves(Vector2 way) => way.X != 0 && Horizontal || way.Y != 0 && Vertical;

    /// <summary>Goes on by this much, but never beyond its end; false when it is there.</summary>
    internal bool GlideBy(Vector2 way)
    {
        var (low, high) = Room;
        glide = Free(Vector2.Clamp(Corner + way, low, high) - Corner);
        speed = default;
        if (glide.LengthSquared() < There * There) glide = default;
        return Glides;
    }

    /// <summary>Brings a part of the content wholly into the window.</summary>
    internal void Reveal(UiRect part)
    {
        const float air = 6;
        var window = Window;
        Vector2 low = On(window, part, part.Low), high = On(window, part, part.High);
        GlideBy(Vector2.Max(window.Low + new Vector2(air) - low, default) + Vector2.Min(window.High - new Vector2(air) - high, default));

        static Vector2 On(UiRect window, UiRect part, Vector2 point)
        {
            var there = window.Node.ToLocal(part.Node.ToWorld(new(point, 0)));
            return new(there.X, there.Y);
        }
    }

    /// <summary>What is seen of the content is cut off here.</summary>
    internal UiRect Frame => Window;

    // ---- Touches ----------------------------------------------------------------------------------------------------

    public override bool Wants(TouchKind kind) => kind is TouchKind.BeginDrag or TouchKind.Drag or TouchKind.EndDrag or TouchKind.Scroll or TouchKind.MayDrag;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        switch (kind)
        {
            case TouchKind.MayDrag: speed = glide = default; break;
            case TouchKind.BeginDrag: held = true; break;
            case TouchKind.EndDrag: held = false; break;
            case TouchKind.Drag:
                var way = Free(Canvas.ToLocal(Node, touch.Position) - Canvas.ToLocal(Node, touch.Position - touch.Delta));
                var beyond = Excess;
                // Past its end it follows half as far.
                if (way.X * beyond.X < 0) way.X /= 2;
                if (way.Y * beyond.Y < 0) way.Y /= 2;
                ContentRect.Offset += way;
                speed = Vector2.Lerp(speed, way / Clock.FrameTime, 0.5f);
                break;
            case TouchKind.Scroll:
                var turn = Vertical ? new Vector2(-touch.Wheel.X, -touch.Wheel.Y) : new(touch.Wheel.Y - touch.Wheel.X, 0);
                GlideBy(glide + turn * WheelStep);
                break;
        }
    }

    Vector2 Free(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    public override void OnLateFrame()
    {
        if (!held)
        {
            var back = Excess;
            if (back.LengthSquared() > 0.01f)
            {
                ContentRect.Offset += back.Length() < 0.5f ? back : back * PullBack;
                speed *= 0.7f;
            }
            if (Glides)
            {
                var step = glide.LengthSquared() < There * There ? glide : glide * GlideShare;
                ContentRect.Offset += step;
                glide -= step;
            }
            else if (speed.LengthSquared() > Stop * Stop)
            {
                ContentRect.Offset += speed * Clock.FrameTime;
                speed *= MathF.Pow(Keep, Clock.FrameTime);
            }
            else speed = default;
        }
        else speed *= 0.9f;   // a finger that rests throws nothing
        Tell();
    }

    void Tell()
    {
        var (place, window) = (Place, Window.Size);
        acrossBar?.Follow(place.X, ContentRect.Width > 0 ? window.X / ContentRect.Width : 1);
        downBar?.Follow(place.Y, ContentRect.Height > 0 ? window.Y / ContentRect.Height : 1);
        if (Position == lastPosition) return;
        lastPosition = Position;
        Changed?.Invoke(place);
    }
}
