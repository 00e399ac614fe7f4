using System.Numerics;

namespace Overdrift.Game;

/// <summary>The glow of a shown car's lamps: full for who looks straight into them, gone from the side.</summary>
static class LampGlow
{
    public const string Front = "AlphaForward", Back = "AlphaBack";
    /// <summary>From here on it grows, as far again.</summary>
    const float Aside = 90;

    /// <summary>Notes the car's glows with their full strength, which those noted before keep: a faded one would fade again.</summary>
    public static void Collect(Node? car, string side, Dictionary<Particles, float> into, Dictionary<Particles, float> full)
    {
        into.Clear();
        if (car?.FindDeep(side) is not { } lamps) return;
        foreach (var glow in lamps.GetAll<Particles>())
        {
            full.TryAdd(glow, glow.Color.At(0).W);
            into[glow] = full[glow];
        }
    }

    /// <param name="shines">Where the lamps shine.</param>
    /// <param name="looks">Where the eye looks.</param>
    public static void Fade(Dictionary<Particles, float> glows, Vector3 shines, Vector3 looks)
    {
        if (glows.Count == 0) return;
        float share = Math.Clamp(Maths.Angle(shines, looks) - Aside, 0, Aside) / Aside;
        foreach (var (glow, full) in glows) glow.Color = new(glow.Color.At(0) with { W = full * share });
    }
}
