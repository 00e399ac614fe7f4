namespace Overdrift.Game;

/// <summary>Something above the road that a driver hears himself pass: a bridge, a gantry, or a piece of tunnel.</summary>
public sealed class Roof : Component
{
    /// <summary>With walls down to the road: all noise comes back from them.</summary>
    public bool IsTunnel { get; set; }
}
