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
    /// <summary>Rough blocks in courses, flat stones on top; u from the ground up, v 1 = 6 m.</summary>
    Stone,
    /// <summary>A steel rail from its lower to its upper edge; v 1 = 4 m, from bolt to bolt.</summary>
    Rail,
    /// <summary>Bare concrete with reflectors; u from the ground up, v 1 = 6 m.</summary>
    Panels,
    /// <summary>Three white tyres high; v 1 = 4 m.</summary>
    Tyres,
    /// <summary>Two bales high; v 1 = 6 m.</summary>
    Hay,
    /// <summary>White pickets before a hedge; u from the ground up, v 1 = 6 m.</summary>
    Pickets,
    /// <summary>Like <see cref="Kerb"/>, blue and white.</summary>
    KerbBlue,
    /// <summary>Like <see cref="Kerb"/>, dark and white.</summary>
    KerbDark,
    /// <summary>Short grass in tufts; 1 = 4 m.</summary>
    Turf,
    /// <summary>Layers of red stone from below up; v 1 = 24 m of height.</summary>
    Strata,
    /// <summary>Paint on asphalt beside a bend, from the kerb (u 0) to the wall; v 1 = 12 m.</summary>
    RunOff,
    /// <summary>Plastered houses: an upper floor above a ground floor, and both again by lamplight; u 1 = 6 m, a floor 2.5 m.</summary>
    Plaster,
    /// <summary>The same for houses of wood.</summary>
    Timber,
    /// <summary>The same for houses of paper, and for those of clay.</summary>
    FarHomes,
    /// <summary>Four rows of lit shops; u 1 = 12 m, each row 2.5 m high.</summary>
    Shops,
    /// <summary>A frozen lake with cracks and blown snow; 1 = 17 m.</summary>
    Ice,
    /// <summary>Four more sponsors, like <see cref="Boards"/>.</summary>
    MoreBoards,
    /// <summary>Three boards side by side: 50, 100 and 150 m to the next bend; each 1.5 : 2.3 wide.</summary>
    Countdown,
    /// <summary>The first four sponsors' names in worn paint on asphalt, two by two; each 7 m wide and 8 m long.</summary>
    RoadNames,
}
