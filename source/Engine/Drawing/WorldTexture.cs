namespace Overdrift.Engine;

/// <summary>
/// The pictures that all scenery shares, in the order of <see cref="Vertex.Material"/>'s lowest byte.
/// Each lies at "Textures/World/NAME.png", 512 × 512, and repeats; colours multiply with the vertex's.
/// </summary>
public enum WorldTexture
{
    /// <summary>White.</summary>
    Plain,
    /// <summary>Across the road from u 0 to 1 with edge lines, a broken middle line and a driven-in line; v 1 = 13 m.</summary>
    Asphalt,
    /// <summary>Soft spots for grass, sand, snow and leaves; 1 = 5 to 11 m.</summary>
    Ground,
    /// <summary>Red and white; v 1 = 3 m.</summary>
    Kerb,
    /// <summary>Wall panels: u from the ground up, v 1 = 6 m.</summary>
    Barrier,
    /// <summary>Four sponsors, one above the other, each a quarter of v high and 6 : 1.5 wide.</summary>
    Boards,
    /// <summary>People in seats; four rows.</summary>
    Crowd,
    /// <summary>Four banners, one above the other: the race's name, last lap, finish, start; each a quarter of v high and 14 : 2 wide.</summary>
    Banner,
    /// <summary>Facade with windows, some lit; 8 × 8 windows.</summary>
    Windows,
    /// <summary>Layered stone.</summary>
    Rock,
    /// <summary>Planks along u.</summary>
    Planks,
    /// <summary>Arrow signs pointing to +u, four in a row.</summary>
    Chevrons,
    /// <summary>Paving stones in rows; 1 = 6 m.</summary>
    Cobbles,
}
