using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Now and then a double stripe of light runs over its rectangle, to draw the eye to the next step.</summary>
public sealed class Shine : Tinted
{
    const float Wide = 26, Thin = 10, Gap = 8, Seconds = 0.5f;

    /// <summary>Seconds from one to the next.</summary>
    public float Every { get; set; } = 4;

    public Shine() => Alpha = 0.35f;

    public override void Draw(DrawList list)
    {
        float time = (float)(Clock.UnscaledNow % Every) / Seconds;
        if (time >= 1 || list.Disabled) return;
        // Leaning stripes need room at both ends, so that none sticks out of a leaning button.
        Vector2 low = Rect.Low, high = Rect.High;
        float lean = (high.Y - low.Y) * FontFace.Lean, way = high.X - low.X - lean - Wide - Gap - Thin;
        float left = low.X + way * time, cover = MathF.Min(1, MathF.Min(time, 1 - time) * 6);
        var color = Color with { W = Color.W * cover };
        Stripe(left, Wide);
        Stripe(left + Wide + Gap, Thin);

        void Stripe(float x, float width)
            => list.Quad(new(x + lean, high.Y), new(x + lean + width, high.Y), new(x + width, low.Y), new(x, low.Y), default, color, color, null, UiInk.Plain);
    }
}
