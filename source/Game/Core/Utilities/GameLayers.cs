using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using static Overdrift.Game.LayerManager;

namespace Overdrift.Game;

/// <summary>The game's layers and who bumps into whom.</summary>
public static class GameLayers
{
    const string Default = "Default", Interface = "UI", Sky = "Sky", Effect = "Effect";

    static readonly string[] names =
    [
        Default, Interface, NAME_ROAD_NORMAL, NAME_JUMP_BOARD, NAME_WALL, NAME_CAR, NAME_ITEM, NAME_NO_PHYAICS, NAME_ACCBOARD, NAME_WORLD,
        NAME_PHOTO, NAME_SHOWCAR, NAME_FINISH_CAR, Sky, Effect, NAME_CAR_MIRROR,
    ];

    /// <summary>On show only: nothing bumps into these.</summary>
    static readonly string[] untouchable = [Interface, NAME_PHOTO, NAME_SHOWCAR, NAME_FINISH_CAR, Sky, Effect, NAME_CAR_MIRROR];

    /// <summary>What comes and goes, and so is in no car's reflections.</summary>
    public static int Passing => Layers.Mask(Interface, NAME_CAR, NAME_ITEM, NAME_PHOTO, NAME_SHOWCAR, NAME_FINISH_CAR, Effect, NAME_CAR_MIRROR);

    /// <summary>Before anything of the game runs: its templates and races name layers from the first line on.</summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Nobody has to think of it, be it a test, a tool or the game")]
    internal static void Define() => Layers.Define(names, static (one, other) =>
        // What is stunned or a ghost passes through everything but walls.
        !untouchable.Contains(one) && (one != NAME_NO_PHYAICS || other == NAME_WALL));
}
