/*
 * Turns short texts of numbers or colours into values that are sampled by a share. Parse splits
 * the text at spaces; At then blends linearly between the two neighbouring stops. Ramp and
 * Gradient clamp the share first, Between does not.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A number that changes over a life: "0.3 1 1.6" are values at equal distances.</summary>
public sealed class Ramp(params float[] values)
{
    public float At(float share)
    {
        // A single value has no neighbour to blend with: i would become -1 below.
        if (values.Length == 1) return values[0];
        float place = Maths.Clamp01(share) * (values.Length - 1);
        // Keeps i + 1 in range at the end: with three values, share 1 gives place 2, i = 1 and a
        // fraction of 1, so the last value.
        int i = Math.Min((int)place, values.Length - 2);
        return values[i] + (values[i + 1] - values[i]) * (place - i);
    }

    public static Ramp Parse(string text)
        => new(Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), TemplateReader.Number));
}

/// <summary>A colour that changes over a life: "#FFF0 #FF8040 #0000" at equal distances.</summary>
public sealed class Gradient(params Vector4[] colors)
{
    public Vector4 At(float share)
    {
        if (colors.Length == 1) return colors[0];
        float place = Maths.Clamp01(share) * (colors.Length - 1);
        int i = Math.Min((int)place, colors.Length - 2);
        return colors[i] + (colors[i + 1] - colors[i]) * (place - i);
    }

    public static Gradient Parse(string text)
        => new(Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), TemplateReader.Vector4));
}

/// <summary>From – to; "0.5 0.8", or one number for both.</summary>
public readonly record struct Between(float From, float To)
{
    /// <summary>
    /// A share outside 0 to 1 goes past the ends.
    /// </summary>
    public float At(float share) => From + (To - From) * share;
    public static Between operator *(Between span, float factor) => new(span.From * factor, span.To * factor);

    public static Between Parse(string text)
    {
        var parts = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), TemplateReader.Number);
        // With one number, parts[^1] is parts[0]; a blank text throws as well.
        return parts.Length is 1 or 2 ? new(parts[0], parts[^1]) : throw new FormatException("one or two numbers expected");
    }
}
