/*
 * Looks up layers by name once and keeps their numbers and masks in static properties. GameLayers
 * defines its rows from the same name constants in a module initializer, so they exist by the time
 * init asks Layers for them. Call init before reading any of the properties it fills; FLAG_INIT
 * tells whether that has happened.
 */
namespace Overdrift.Game;

/// <summary>Numbers and masks of the <see cref="GameLayers"/> that the race asks for. All are 0 until <see cref="init"/>.</summary>
public static class LayerManager
{
    /// <summary>
    /// GameLayers builds its rows from these, so a changed text reaches both sides at once, but
    /// templates that name the layer have to follow.
    /// </summary>
    public const string
        NAME_ROAD_NORMAL = "Road", NAME_JUMP_BOARD = "JumpBoard", NAME_WALL = "Wall", NAME_CAR = "Car", NAME_ITEM = "Item",
        NAME_NO_PHYAICS = "NoPhysics", NAME_ACCBOARD = "AccBoard", NAME_WORLD = "World", NAME_PHOTO = "PhotoCar",
        NAME_SHOWCAR = "ShowCar", NAME_FINISH_CAR = "FinishCar", NAME_CAR_MIRROR = "CarMirror";

    public static int LAYER_ROAD_NORMAL { get; private set; }
    public static int LAYER_JUMP_BOARD { get; private set; }
    public static int LAYER_WALL { get; private set; }
    public static int LAYER_CAR { get; private set; }
    public static int LAYER_ITEM { get; private set; }
    public static int LAYER_NO_PHYSICS { get; private set; }
    public static int LAYER_ACCBOARD { get; private set; }
    public static int LAYER_WORLD { get; private set; }
    public static int LAYER_PHOTO { get; private set; }
    public static int LAYER_SHOWCAR { get; private set; }
    public static int LAYER_FINISH_CAR { get; private set; }
    /// <summary>
    /// The one number that init leaves alone: it stays 0 until other code sets it.
    /// </summary>
    public static int LAYER_MAP { get; set; }

    public static int MASK_ROAD_NORMAL { get; private set; }
    public static int MASK_JUMP_BOARD { get; private set; }
    public static int MASK_WALL { get; private set; }
    public static int MASK_CAR { get; private set; }
    public static int MASK_ITEM { get; private set; }
    public static int MASK_NO_PHYSICS { get; private set; }
    public static int MASK_ACCBOARD { get; private set; }
    public static int MASK_WORLD { get; private set; }
    public static int MASK_PHOTO { get; private set; }
    public static int MASK_SHOWCAR { get; private set; }
    public static int MASK_FINISH_CAR { get; private set; }

    /// <summary>What wheels stand on: road and jump boards.</summary>
    public static int MASK_ALL_ROAD { get; private set; }
    /// <summary>
    /// Holds the road only, without the jump boards that MASK_ALL_ROAD includes.
    /// </summary>
    public static int MASK_ALL_ROAD_REVERSE { get; private set; }

    public static bool FLAG_INIT { get; private set; }

    public static void init()
    {
        // Later calls end here, so layers defined after the first one are not looked up again.
        if (FLAG_INIT) return;
        (LAYER_ROAD_NORMAL, MASK_ROAD_NORMAL) = layer(NAME_ROAD_NORMAL);
        (LAYER_WALL, MASK_WALL) = layer(NAME_WALL);
        (LAYER_CAR, MASK_CAR) = layer(NAME_CAR);
        (LAYER_SHOWCAR, MASK_SHOWCAR) = layer(NAME_SHOWCAR);
        (LAYER_ITEM, MASK_ITEM) = layer(NAME_ITEM);
        (LAYER_NO_PHYSICS, MASK_NO_PHYSICS) = layer(NAME_NO_PHYAICS);
        (LAYER_ACCBOARD, MASK_ACCBOARD) = layer(NAME_ACCBOARD);
        (LAYER_WORLD, MASK_WORLD) = layer(NAME_WORLD);
        (LAYER_PHOTO, MASK_PHOTO) = layer(NAME_PHOTO);
        (LAYER_FINISH_CAR, MASK_FINISH_CAR) = layer(NAME_FINISH_CAR);
        (LAYER_JUMP_BOARD, MASK_JUMP_BOARD) = layer(NAME_JUMP_BOARD);
        // Has to come after both lookups: a mask that is still 0 would drop out of the sum
        // unnoticed.
        MASK_ALL_ROAD = MASK_ROAD_NORMAL | MASK_JUMP_BOARD;
        MASK_ALL_ROAD_REVERSE = MASK_ROAD_NORMAL;
        // Set last: if a lookup throws, the flag stays false and the next call does all of them
        // again.
        FLAG_INIT = true;
    }

    /// <summary>
    /// Both values come from one name, so a pair cannot mix two layers.
    /// </summary>
    static (int Number, int Mask) layer(string name) => (Layers.Find(name), Layers.Mask(name));
}
