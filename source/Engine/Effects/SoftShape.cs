namespace Overdrift.Engine;

/// <summary>The soft pictures that particles and trails are made of.</summary>
public enum SoftShape
{
    /// <summary>A bright middle that fades out.</summary>
    Glow,
    /// <summary>Torn cloud.</summary>
    Puff,
    /// <summary>Thin line, fading at both ends.</summary>
    Streak,
    /// <summary>Filled disc with a soft edge.</summary>
    Disc,
    /// <summary>Circle line, for waves on the ground.</summary>
    Ring,
    /// <summary>Four rays.</summary>
    Star,
    /// <summary>Paper, leaves, debris.</summary>
    Flake,
    /// <summary>Even across, soft at the edges: tyre marks and ribbons.</summary>
    Band,
    /// <summary>Even in the middle with a very wide edge: the shade under a car.</summary>
    Shade,
}
