/*
 * Turns a player's number into a square PNG by letting it seed two colours and then a mirrored
 * pattern, so the order of the random draws decides how each face looks.
 */
using Overdrift.Engine;

namespace Overdrift.GameServer;

/// <summary>A picture for each player: a pattern in a colour of their own.</summary>
static class Faces
{
    public const string Path = "face/";
    const int Cells = 5, Cell = 24, Margin = 4, Side = Cells * Cell + 2 * Margin;

    public static byte[] Draw(uint uid)
    {
        var random = new Random((int)uid);
        var (paint, ground) = (Colour(random, 150), Colour(random, 30));
        var filled = new bool[Cells, Cells];
        for (int x = 0; x <= Cells / 2; x++)
            for (int y = 0; y < Cells; y++) filled[x, y] = filled[Cells - 1 - x, y] = random.Next(2) == 0;
        var pixels = new byte[Side * Side * 4];
        for (int i = 0; i < Side * Side; i++)
        {
            // Pixel 124 gives (124 - 4) / 24 = 5, past the last cell, hence the bounds below.
            int x = (i % Side - Margin) / Cell, y = (i / Side - Margin) / Cell;
            (x < Cells && y < Cells && filled[x, y] ? paint : ground).CopyTo(pixels, i * 4);
        }
        return new Texture(Side, Side, pixels).ToPng();
    }

    /// <summary>
    /// The upper end is excluded: 150 gives 150 to 249, 30 gives 30 to 129.
    /// </summary>
    static byte[] Colour(Random random, int darkest) => [(byte)random.Next(darkest, darkest + 100), (byte)random.Next(darkest, darkest + 100), (byte)random.Next(darkest, darkest + 100), 255];
}
