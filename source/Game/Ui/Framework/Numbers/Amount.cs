using System.Globalization;

namespace Overdrift.Game;

/// <summary>How screens write money and goods. The sign of a price's currency is its text's icon: so both stand together in the middle.</summary>
static class Amount
{
    /// <summary>"18,000"</summary>
    public static string Of(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>"x18,000"</summary>
    public static string Times(int amount) => "x" + Of(amount);
}
