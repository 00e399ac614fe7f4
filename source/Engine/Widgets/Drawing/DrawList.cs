using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// The whole interface as one run of quads, made anew for each picture out of what the widgets keep.
/// Widgets add quads in their node's own units; place, cover, greyness and masks come from what lies above them.
/// </summary>
public sealed class DrawList
{
    UiVertex[] vertices = new UiVertex[4 * 1024];
    UiBatch[] batches = new UiBatch[32];
    int quads, batchCount;
    bool clipChanged;
    UiClip clip;

    public ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, quads * 4);
    public ReadOnlySpan<UiBatch> Batches => batches.AsSpan(0, batchCount);

    /// <summary>From the present node's units to pixels; divide by w.</summary>
    public Matrix4x4 Place { get; private set; }

    public float Cover => state.Cover;
    public bool Grey { get => state.Grey; internal set => state.Grey = value; }

    /// <summary>The control that the present node belongs to cannot be used.</summary>
    internal bool Disabled => state.Disabled;

    /// <summary>In place of the own colour of texts, as in a disabled button.</summary>
    internal Vector4? TextColor => state.TextColor;

    /// <summary>What comes to a node from above.</summary>
    struct State
    {
        public float Cover;
        public bool Grey, Silent, Disabled;
        public Vector4? TextColor;
    }

    State state;

    internal uint Look(UiInk ink) => (uint)ink | (Grey ? 0xFF00u : 0);

    /// <summary>Draws every canvas, the lowest first.</summary>
    public void Build()
    {
        (quads, batchCount) = (0, 0);
        clip = new(new(0, 0, Screen.Width, Screen.Height), null, default, default);
        clipChanged = true;
        for (int i = 0; i < Canvas.All.Count; i++)
        {
            var canvas = Canvas.All[i];
            if (!canvas.Enabled || !canvas.Node.ActiveInTree || canvas.ToPixels() is not { } view) continue;
            state = new() { Cover = CoverAbove(canvas.Node) };
            if (Cover > 0) Draw(canvas.Node, view, top: true);
        }
        // A press may have closed the screen that it stood on in this very frame.
        if (Focus.Current is { } control && control.IsAlive()) DrawFrame(control);
    }

    /// <summary>Round the control that keys have chosen.</summary>
    void DrawFrame(Control control)
    {
        const float room = 5;
        if (control.Node.GetAbove<Canvas>()?.ToPixels() is not { } view || Sprites.TryFind(control.Upright ? "focus-box" : "focus") is not { } sprite) return;
        if (Focus.ListOf(control) is { } list)
        {
            Place = list.Frame.Node.Matrix * view;
            Narrow(list.Frame.Low - new Vector2(room), list.Frame.High + new Vector2(room), null);
        }
        Place = control.Node.Matrix * view;
        state = new() { Cover = 0.85f + 0.15f * MathF.Sin((float)Clock.UnscaledNow * 6) };
        Image.Sliced(this, sprite, control.Rect.Low - new Vector2(room), control.Rect.High + new Vector2(room), Vector4.One);
    }

    static float CoverAbove(Node node)
    {
        float cover = 1;
        for (var above = node.Parent; above != null; above = above.Parent)
            if (above.Get<Group>() is { Enabled: true } group) cover *= group.Alpha;
        return cover;
    }

    void Draw(Node node, in Matrix4x4 view, bool top = false)
    {
        if (!node.Active) return;
        if (!top && node.Get<Canvas>() is { Enabled: true }) return;
        var (above, outer, pressed) = (state, clip, Vector2.Zero);
        var inner = view;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.Enabled) continue;
            switch (component)
            {
                case Group group:
                    state.Cover *= group.Alpha;
                    state.Grey |= group.Grey;
                    state.Silent |= !group.Interactable;
                    break;
                case Control control:
                    state.Disabled = state.Silent || !control.Interactable;
                    control.ShowState(!state.Disabled);
                    if (control.Motion is { } motion) inner = About(node.Matrix * view, motion, view);
                    pressed = control.ContentOffset;
                    state.TextColor = control.TextColor ?? state.TextColor;
                    break;
            }
        }
        if (Cover > 0.002f)
        {
            Place = node.Matrix * inner;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not Widget { Enabled: true } widget) continue;
                if (widget is Mask mask) mask.Begin(this);
                else widget.Draw(this);
            }
            if (pressed != default) inner = About(Place, new(pressed, 1), inner);
            var children = node.Children;
            for (int i = 0; i < children.Count; i++) Draw(children[i], inner);
        }
        state = above;
        if (clip != outer) SetClip(outer);
    }

    /// <summary>Moves and scales what is drawn about the node's middle, without touching the node.</summary>
    static Matrix4x4 About(in Matrix4x4 place, in Motion motion, in Matrix4x4 view)
    {
        var middle = Vector4.Transform(new Vector4(0, 0, 0, 1), place);
        var (x, y) = (middle.X / middle.W, middle.Y / middle.W);
        float scale = motion.Scale, unit = Canvas.Scale;
        var change = Matrix4x4.Identity;
        (change.M11, change.M22) = (scale, scale);
        (change.M41, change.M42) = (x * (1 - scale) + motion.Offset.X * unit, y * (1 - scale) - motion.Offset.Y * unit);
        return view * change;
    }

    /// <summary>All that follows below this node is seen only within the rectangle, and only where the mask sprite covers.</summary>
    internal void Narrow(Vector2 low, Vector2 high, Sprite? mask)
    {
        Vector2 a = Project(low), b = Project(new(high.X, low.Y)), c = Project(high), d = Project(new(low.X, high.Y));
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        var box = new Vector4(MathF.Max(clip.Box.X, min.X), MathF.Max(clip.Box.Y, min.Y), MathF.Min(clip.Box.Z, max.X), MathF.Min(clip.Box.W, max.Y));
        if (mask == null)
        {
            SetClip(clip with { Box = box });
            return;
        }
        // Right and down along the mask, as seen from its top left corner.
        Vector2 right = c - d, down = a - d;
        float det = right.X * down.Y - right.Y * down.X;
        if (MathF.Abs(det) < 1e-6f) det = 1e-6f;
        Vector3 u = new(down.Y / det, -down.X / det, 0), v = new(-right.Y / det, right.X / det, 0);
        u.Z = -(u.X * d.X + u.Y * d.Y);
        v.Z = -(v.X * d.X + v.Y * d.Y);
        SetClip(new(box, mask, u, v));
    }

    void SetClip(in UiClip next)
    {
        clip = next;
        clipChanged = true;
    }

    public Vector2 Project(Vector2 point)
    {
        var v = Vector4.Transform(new Vector4(point, 0, 1), Place);
        return new Vector2(v.X, v.Y) / v.W;
    }

    /// <summary>A rectangle in the node's units; <paramref name="uv"/> is left, top, right, bottom.</summary>
    public void Quad(Vector2 low, Vector2 high, Vector4 uv, Vector4 color, Texture? texture, UiInk ink)
        => Quad(new(low.X, high.Y), high, new(high.X, low.Y), low, uv, color, color, texture, ink);

    /// <summary>Four corners, clockwise from the top left, with a colour for the upper and one for the lower two.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 uv, Vector4 upper, Vector4 lower, Texture? texture, UiInk ink)
    {
        var corners = Add(texture);
        if (corners.IsEmpty) return;
        uint look = Look(ink), top = Pack(upper, Cover), bottom = Pack(lower, Cover);
        corners[0] = new() { Position = Project(a), Uv = new(uv.X, uv.Y), Color = top, Look = look };
        corners[1] = new() { Position = Project(b), Uv = new(uv.Z, uv.Y), Color = top, Look = look };
        corners[2] = new() { Position = Project(c), Uv = new(uv.Z, uv.W), Color = bottom, Look = look };
        corners[3] = new() { Position = Project(d), Uv = new(uv.X, uv.W), Color = bottom, Look = look };
    }

    /// <summary>Four corners to fill in; nothing when the place lies behind the eye or outside of all masks.</summary>
    public Span<UiVertex> Add(Texture? texture)
    {
        if (clip.Box.X >= clip.Box.Z || clip.Box.Y >= clip.Box.W || Place.M44 <= 0) return default;
        ref var last = ref batches[Math.Max(batchCount - 1, 0)];
        bool fits = batchCount > 0 && !(clipChanged && last.Clip != clip) && (texture == null || last.Texture == null || last.Texture == texture);
        if (!fits)
        {
            if (batchCount == batches.Length) Array.Resize(ref batches, batchCount * 2);
            last = ref batches[batchCount++];
            last = new() { FirstQuad = quads, Clip = clip };
        }
        clipChanged = false;
        last.Texture ??= texture;
        last.Quads++;
        if (quads * 4 == vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quads++ * 4, 4);
    }

    /// <summary>Colour times cover, red in the lowest byte.</summary>
    public static uint Pack(Vector4 color, float cover)
    {
        float a = Maths.Clamp01(color.W * cover);
        return (uint)(Maths.Clamp01(color.X) * a * 255 + 0.5f) | (uint)(Maths.Clamp01(color.Y) * a * 255 + 0.5f) << 8
            | (uint)(Maths.Clamp01(color.Z) * a * 255 + 0.5f) << 16 | (uint)(a * 255 + 0.5f) << 24;
    }
}

/// <summary>How a control answers a touch: what is drawn moves and grows, the node stays where it is.</summary>
public readonly record struct Motion(Vector2 Offset, float Scale);
