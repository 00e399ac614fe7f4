/*
 * Checks the six tables of car parts, then the boxes that give some of them away. The first loop
 * in Check treats the tables alike, apart from shells, which have colours where other parts have
 * an icon. After that the parts of the first four tables are joined into one list, and their
 * places on the box screen and the number of prices are measured against its length.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Content;

/// <summary>Parts and the boxes that hold them.</summary>
static class PartRules
{
    /// <summary>Photos of cars are filed under five bits for each part.</summary>
    const int HighestId = 31;

    /// <summary>
    /// The first four entries are the parts found in boxes, because Check cuts them off by
    /// position; a new table that is not boxed belongs behind them. The type cannot be told from
    /// the path: Car/mod_shovel holds AIRMODEL.
    /// </summary>
    static readonly (string path, ModType type)[] Tables =
    [
        ("Car/mod_empennage", ModType.EMPENNAGE), ("Car/mod_airport", ModType.AIRPOART), ("Car/mod_spoiler", ModType.SPOILER),
        ("Car/mod_shovel", ModType.AIRMODEL), ("Car/mod_wheel", ModType.WHEEL), ("Car/mod_shell", ModType.SHELL),
    ];

    public static void Check(Workbook book)
    {
        foreach (var (path, type) in Tables)
        {
            var parts = book.Rows<ModData>(path);
            book.ExpectUnique(parts, nameof(ModData._modID), part => part._modID);
            foreach (var part in parts)
            {
                book.Expect(part._modType == type, part, nameof(part._modType), $"is {part._modType} in the table of {type}");
                // Five bits hold 0 to 31. Ids start at 1, which leaves room for 31 parts in a
                // table.
                book.Expect(part._modID is >= 1 and <= HighestId, part, nameof(part._modID), $"{part._modID} is not from 1 to {HighestId}");
                book.Expect(part._gamePrefab != "" && part._garagePrefab != "", part, nameof(part._gamePrefab), "a part needs a model for the race and one for the garage");
                if (type == ModType.SHELL)
                    book.Expect(part._colorTwo.Count == 6 && part._colorTwo.TrueForAll(value => value is >= 0 and <= 255), part, nameof(part._iconColorTwo), "has to be two colours: six numbers from 0 to 255");
                else
                    CommonRules.ExpectPicture(book, part, nameof(part._iconName), part._iconName, false);
            }
        }

        var boxed = Tables[..4].SelectMany(table => book.Rows<ModData>(table.path)).ToList();
        book.ExpectUnique(boxed, nameof(ModData._lotteryIndex), part => part._lotteryIndex);
        // Unique numbers between 0 and the count less one leave no place empty: 20 parts have to
        // fill exactly 0 to 19. One more part in a table moves the limit for all four.
        foreach (var part in boxed)
            book.Expect(part._lotteryIndex >= 0 && part._lotteryIndex < boxed.Count, part, nameof(part._lotteryIndex), $"the box screen has places 0 to {boxed.Count - 1}, not {part._lotteryIndex}");
        // Fails when the table is empty or holds nothing but part 3.
        book.Expect(book.Rows<ModData>("Car/mod_empennage").Exists(part => part._modID != 3), "Car/mod_empennage", "the first box gives a part other than 3: there has to be one");
        book.ExpectIdsInOrder(book.Rows<ModData>("Car/mod_airport"), nameof(ModData._modID), part => part._modID, 1);

        var prices = book.Rows<LotteryData>("System/lottery_data");
        book.ExpectIdsInOrder(prices, nameof(LotteryData._index), price => price._index);
        // More prices than boxed parts are fine; fewer are not.
        book.Expect(prices.Count >= boxed.Count, "System/lottery_data", $"there are {boxed.Count} parts in boxes and only {prices.Count} prices");
    }
}
