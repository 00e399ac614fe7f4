namespace Overdrift.Game;

/// <summary>
/// Servers number what they pay each player, and at each login they hear the last number that came: whatever was lost on its
/// way comes again. Saved together with what was paid, so that each prize is booked once, whatever happens meanwhile.
/// </summary>
static class Receipts
{
    const string Key = "Receipts";
    const int NumberBits = 32;
    /// <summary>All of them have to fit into the login.</summary>
    const int MostBooks = 1000;

    /// <summary>The last number in each server's book of a player.</summary>
    static Dictionary<uint, uint> booked => PlayerPrefsHelper.Get<Dictionary<uint, uint>>(Key) ?? [];

    /// <summary>For the login. The 0 says that this game can be paid again.</summary>
    public static IEnumerable<ulong> Last => booked.Select(static last => (ulong)last.Key << NumberBits | last.Value).Prepend(0ul);

    /// <summary>False for a prize that the player has.</summary>
    public static bool Book(ulong receipt)
    {
        var (book, number, known) = ((uint)(receipt >> NumberBits), (uint)receipt, booked);
        if (number <= known.GetValueOrDefault(book)) return false;
        // A server that opens ever new ones pushes out its own.
        if (known.Count >= MostBooks && !known.ContainsKey(book)) known.Remove(known.Keys.Last());
        known[book] = number;
        return PlayerPrefsHelper.Save(Key, known);
    }
}

/// <summary>What a server pays. Old servers give no receipt.</summary>
public interface IPrize
{
    ulong receipt { get; }
}
