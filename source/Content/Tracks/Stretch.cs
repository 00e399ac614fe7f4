namespace Overdrift.Content;

/// <summary>What a road is made of. Cars drive the same on all of them.</summary>
enum Paving { Asphalt, Cobbles, Planks, Ice, Sand }

/// <summary>A part of the lap that is not like the rest: a narrow lane, a wide boulevard, a tunnel, another surface, a bend that leans so far that cars cling to it.</summary>
sealed class Stretch
{
    /// <summary>Widths change over so many metres.</summary>
    public const float Ease = 34;
    const float Narrowest = 9, Widest = 22, SteepestLean = 24;

    public Recipe Source { get; }
    public float From { get; }
    public float To { get; }
    public float? Half { get; }
    public Paving Road { get; }
    public bool Paved { get; }
    public bool Tunnel { get; }
    /// <summary>Degrees into the bend; down is then where the road is.</summary>
    public float Lean { get; }

    /// <summary>The road parts round an island: two ways, and cars choose.</summary>
    public bool Fork { get; }

    /// <summary>From the road's middle to that of either way, and from there to its walls.</summary>
    public const float Apart = 15, WayHalf = 10.5f;
    const float Parts = 62, ShortestFork = 180;

    /// <summary>How far the ways have parted here, of 1.</summary>
    public float Parted(float distance) => Noise.Step(0, Parts, MathF.Min(distance - From, To - distance));

    public Stretch(Recipe recipe)
    {
        Source = recipe;
        (From, To) = (recipe.Number("from"), recipe.Number("to"));
        if (recipe.Has("half")) Half = recipe.Number("half");
        Road = recipe.Choice("road", Paving.Asphalt);
        Tunnel = recipe.Says("tunnel");
        // No grass or snow gets in there.
        Paved = recipe.Says("paved", Tunnel || Half < 12);
        Lean = recipe.Number("lean", 0);
        Fork = recipe.Says("fork");
        recipe.Done();
        if (To - From < Ease * 2) throw recipe.Wrong($"a stretch is {Ease * 2} m long or longer");
        if (Half is < Narrowest or > Widest) throw recipe.Wrong($"half=\"{Half}\": {Narrowest} to {Widest} m fit from the middle to the walls");
        if (Fork && (Half != null || Tunnel || Lean > 0 || Road == Paving.Asphalt)) throw recipe.Wrong("a fork has its own widths and no edge lines: give it a road of cobbles, sand, ice or planks and nothing else");
        if (Fork && To - From < ShortestFork) throw recipe.Wrong($"a fork needs {ShortestFork} m");
        if (Lean is < 0 or > SteepestLean) throw recipe.Wrong($"lean=\"{Lean}\": 0 to {SteepestLean} degrees expected");
    }
}
