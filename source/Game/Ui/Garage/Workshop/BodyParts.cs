using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The four kinds of parts that boxes bring, in the order of the workshop's pages.</summary>
static class BodyParts
{
    public static readonly ModType[] Pages = [ModType.EMPENNAGE, ModType.AIRPOART, ModType.SPOILER, ModType.AIRMODEL];

    /// <summary>−1 for paints and wheels.</summary>
    public static int PageOf(ModType type) => Array.IndexOf(Pages, type);
}
