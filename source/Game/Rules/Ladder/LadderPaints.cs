/*
 * Compares cars by model and shell, leaves the first rival with each pair as it is and gives a
 * spare paint to the later ones, changing their CarInfo objects in place.
 */
namespace Overdrift.Game;

/// <summary>Repaints the rivals who would look like the player or like each other. Whoever has a look of their own keeps it.</summary>
static class LadderPaints
{
    static uint tintOf(CarInfo car) => BusinessManager.Instance._modBiz.getshellDataById(car._modIds._carShell)?._colorTwo is [var red, var green, var blue, ..]
        ? (uint)red << 16 | (uint)green << 8 | (uint)blue : 0;

    public static void TellApart(CarInfo player, List<CarInfo> rivals)
    {
        var looks = new HashSet<(short, short)> { lookOf(player) };
        // Add returns false for a look already in the set, so the player's own look and the first
        // rival of each kind are taken before any repeat.
        var same = rivals.FindAll(rival => !looks.Add(lookOf(rival)));
        List<uint> seen = [tintOf(player), .. rivals.Except(same).Select(tintOf)];
        foreach (var rival in same)
        {
            // A paint counts by its nearest seen tint: distances of 10 and 50 make 10, so a paint
            // with 30 and 35 wins.
            int farthest = Enumerable.Range(0, SparePaint.All.Count).MaxBy(paint => seen.Min(tint => SparePaint.Distance(tint, SparePaint.All[paint].Tint)));
            seen.Add(SparePaint.All[farthest].Tint);
            paint(rival, farthest);
        }
    }

    static (short Car, short Shell) lookOf(CarInfo car) => (car._carID, car._modIds._carShell);

    static void paint(CarInfo car, int paint)
    {
        string shell = car._carModInfo._carShell!;
        string name = SparePaint.NameOf(shell.Split('(')[0], paint);
        (car._carModInfo._carShell, car._carModInfo._carShellH) = (name, name);
        // Stored one higher than its index: paint 0 becomes 1.
        car._carModInfo._sparePaint = (byte)(paint + 1);
    }
}
