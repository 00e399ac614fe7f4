using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using static Overdrift.Game.LayerManager;

namespace Overdrift.Game;

/// <summary>
/// All layers, a row each, and who bumps into whom. A new one comes last, and needs no more than its row: templates,
/// <see cref="Layers.Number"/> and <see cref="Layers.Mask"/> know it by its name. Only what wheels are to stand on
/// belongs in <see cref="MASK_ALL_ROAD"/> too.
/// </summary>
public static class GameLayers
{
    /// <param name="IsSolid">Things bump into it; all others are only seen.</param>
    /// <param name="Passes">See <see cref="Passing"/>.</param>
    readonly record struct GameLayer(string Name, bool IsSolid = false, bool Passes = false);

    static readonly GameLayer[] all =
    [
        new("Default", IsSolid: true),
        new("UI", Passes: true),
        new(NAME_ROAD_NORMAL, IsSolid: true),
        new(NAME_JUMP_BOARD, IsSolid: true),
        new(NAME_WALL, IsSolid: true),
        new(NAME_CAR, IsSolid: true, Passes: true),
        new(NAME_ITEM, IsSolid: true, Passes: true),
        new(NAME_NO_PHYAICS, IsSolid: true),
        new(NAME_ACCBOARD, IsSolid: true),
        new(NAME_WORLD, IsSolid: true),
        new(NAME_PHOTO, Passes: true),
        new(NAME_SHOWCAR, Passes: true),
        new(NAME_FINISH_CAR, Passes: true),
        new("Sky"),
        new("Effect", Passes: true),
        new(NAME_CAR_MIRROR, Passes: true),
    ];

    /// <summary>What comes and goes, and so is in no car's reflections.</summary>
    public static int Passing => Layers.Mask([.. from layer in all where layer.Passes select layer.Name]);

    /// <summary>Before anything of the game runs: its templates and races name layers from the first line on.</summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Nobody has to think of it, be it a test, a tool or the game")]
    internal static void Define() => Layers.Define([.. all.Select(layer => layer.Name)], static (one, other) =>
        // What is stunned or a ghost passes through everything but walls.
        all.First(layer => layer.Name == one).IsSolid && (one != NAME_NO_PHYAICS || other == NAME_WALL));
}
