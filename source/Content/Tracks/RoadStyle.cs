/*
 * Turns a track's style recipe into readonly colours, wall kinds and textures, read once in the
 * constructor. Track builds it, then hands it to the road mesh and to the looks of the jumps.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>How a track's roadside looks.</summary>
sealed class RoadStyle
{
    public readonly Vector3 Asphalt, Shoulder, VergeOne, VergeTwo, RunOffOne, RunOffTwo, Barrier, BarrierTop, Deck, KerbTint;
    public readonly WorldTexture Kerb;
    public readonly WallKind Wall;
    /// <summary>What stands on the outside of tight bends, in two colours by turns.</summary>
    public readonly WallKind BendWall;
    public readonly Vector3 BendOne, BendTwo;
    /// <summary>What wheels meet beside the road.</summary>
    public readonly VergeKind Ground;

    public RoadStyle(Recipe recipe)
    {
        Asphalt = recipe.Color("asphalt", 0xFFFFFF);
        Shoulder = recipe.Color("shoulder", 0x8D8A88);
        VergeOne = recipe.Color("verge", 0x6FB53C);
        VergeTwo = recipe.Color("verge2", 0x8CCB48);
        RunOffOne = recipe.Color("runoff", 0x3F8FD0);
        RunOffTwo = recipe.Color("runoff2", 0x62A8DC);
        Barrier = recipe.Color("barrier", 0xFFFFFF);
        BarrierTop = recipe.Color("top", 0xF2F2F2);
        Deck = recipe.Color("deck", 0xC9CED6);
        Wall = recipe.Choice("wall", WallKind.Concrete);
        // Falls back to the wall read just above, so the order matters: read earlier, Wall would
        // still be the enum's zero value, not the track's choice.
        BendWall = recipe.Choice("bends", Wall);
        BendOne = recipe.Color("bend", 0xF4F4F0);
        BendTwo = recipe.Color("bend2", 0xE8402F);
        Kerb = recipe.Choice("kerb", WorldTexture.Kerb);
        KerbTint = recipe.Color("kerbTint", 0xFFFFFF);
        Ground = recipe.Choice("ground", VergeKind.Grass);
        // Comes after the last read, as with the other recipes; a new key belongs above it.
        recipe.Done();
    }
}
