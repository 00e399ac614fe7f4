namespace Overdrift.Content;

/// <summary>What stands along a road. Cars bounce off all of them alike.</summary>
enum WallKind
{
    /// <summary>Painted concrete.</summary>
    Concrete,
    /// <summary>Rough blocks under a cap of flat stones.</summary>
    Stone,
    Planks,
    /// <summary>Steel on posts; one sees the land below it.</summary>
    Rail,
    /// <summary>What the plough pushed aside.</summary>
    Snow,
    /// <summary>Bare panels with a line of light along their top.</summary>
    Neon,
    /// <summary>White pickets before a hedge.</summary>
    Hedge,
    /// <summary>Painted stacks of tyres.</summary>
    Tyres,
    Hay,
}
