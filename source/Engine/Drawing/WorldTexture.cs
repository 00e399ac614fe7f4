namespace Overdrift.Engine;

/// <summary>
/// Layers of the one texture array that all scenery shares: a vertex names its layer in the lowest byte of its material.
/// The pictures are "Textures/World/NAME.png", 512 × 512 and repeating.
/// </summary>
public enum WorldTexture
{
    White, Asphalt, Ground, Kerb, Barrier, Boards, Crowd, Gantry, Windows, Signs,
}
