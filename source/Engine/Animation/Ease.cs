namespace Overdrift.Engine;

/// <summary>How a movement spends its time.</summary>
public enum Ease { Linear, In, Out, InOut, BackOut, Step }

public static class Easing
{
    /// <summary>How far past its end a BackOut swings.</summary>
    const float Overshoot = 1.70158f;

    /// <summary>Share of the way at a share of the time, both 0 to 1.</summary>
    public static float At(this Ease ease, float t)
    {
        float rest = 1 - t;
        return ease switch
        {
            Ease.In => t * t * t,
            Ease.Out => 1 - rest * rest * rest,
            Ease.InOut => t < 0.5f ? 4 * t * t * t : 1 - 4 * rest * rest * rest,
            Ease.BackOut => 1 - rest * rest * ((Overshoot + 1) * rest - Overshoot),
            Ease.Step => t < 1 ? 0 : 1,
            _ => t,
        };
    }
}
