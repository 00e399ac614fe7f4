/*
 * Checks the products sold for money or diamonds and the three items of the item shop. Check first
 * reports products that are missing from the table, then passes the rows to CheckProduct, which
 * ties a product to the prop it has to give. Props are read by Parse, which returns null for text
 * in the wrong format, so that bad text fails the same tests as a wrong gift. The items are
 * compared with a fixed list, in which order counts.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Content;

/// <summary>What is for sale, and that it gives what the code takes from it.</summary>
static class ShopRules
{
    /// <summary>The lobby takes this much for a random car, whatever the table says.</summary>
    public const int CarRollPrice = 100;

    public static void Check(Workbook book)
    {
        const string path = "Pay/payInfo_android";
        var products = book.Rows<AndroidPayInfoData>(path);
        book.ExpectUnique(products, nameof(PayInfoData._id), product => product._id);
        // Products are compared by id with the values of the enum, which come sorted by number;
        // [1..] leaves out the first. A new ProductId is therefore reported until the table has a
        // row for it.
        foreach (var missing in Enum.GetValues<ProductId>()[1..].Except(products.Select(product => product._id)))
            book.Report(path, $"{missing} ({(int)missing}) is missing");
        foreach (var product in products) CheckProduct(book, product);

        var items = book.Rows<CommodityInfo>("System/commodity_data");
        PropType[] sold = [PropType.ITEM_GHOST, PropType.ITEM_RAGE, PropType.ITEM_BOSSY];
        // Compares the whole sequence, so an extra item fails just like a missing or swapped one.
        book.Expect(items.Select(item => item.propType).SequenceEqual(sold), "System/commodity_data", "has to sell ghost (21), rage (22) and boss (23), in this order");
        book.ExpectIdsInOrder(items, nameof(CommodityInfo.id), item => item.id);
        foreach (var item in items)
        {
            book.ExpectBothLanguages(item.name, item, nameof(item.name));
            book.ExpectBothLanguages(item.des, item, nameof(item.des));
            book.Expect(item.price > 0, item, nameof(item.price), "has to cost something");
        }
    }

    static void CheckProduct(Workbook book, AndroidPayInfoData product)
    {
        // The arms with >= and <= go by the numbers of the enum: a new id between GOLD_1 and
        // GOLD_3 would have to give gold. Products that end as UNKNOWN skip the test for a single
        // prop; CAR_BJD and the two cards have tests of their own below.
        var gift = product._id switch
        {
            ProductId.CAR_GTR => PropType.CAR_GTR,
            ProductId.CAR_LBG => PropType.CAR_LBG,
            ProductId.CAR_BNFLN => PropType.CAR_BNFLN,
            ProductId.CAR_DZ => PropType.CAR_DZ,
            ProductId.CAR_ROLL => PropType.CAR_SCROLL,
            ProductId.ROLE_SHL => PropType.ROLE_SHL,
            ProductId.ROLE_ZYX => PropType.ROLE_ZYX,
            >= ProductId.GOLD_1 and <= ProductId.GOLD_3 => PropType.GOLD,
            ProductId.MOD_1 or ProductId.MOD_2 => PropType.MOD,
            >= ProductId.DIAMOND_6 and <= ProductId.DIAMOND_30 => PropType.DIAMOND,
            >= ProductId.ROOM_CARD_1 and <= ProductId.ROOM_CARD_3 => PropType.ROOM_CARD,
            _ => PropType.UNKNOWN,
        };
        // Exactly one kind of prop is allowed, so the right gift with a second one beside it fails
        // too.
        if (gift != PropType.UNKNOWN)
            book.Expect(Parse(product._propInfo) is { Count: 1 } props && props.ContainsKey(gift), product, nameof(product._propInfo), $"has to be {(int)gift} ({gift}) and a count, not \"{product._propInfo}\"");
        // Other props may come on top, since GivesGoldAndMod looks for the two keys and not for
        // the count.
        if (product._id == ProductId.CAR_BJD)
            book.Expect(GivesGoldAndMod(product._propInfo), product, nameof(product._propInfo), "comes with gold (1) and mod points (2)");
        // The pattern wants exactly two parts around one '|', and both have to pass on their own.
        if (product._id is ProductId.WEEK_CARD or ProductId.MONTH_CARD)
            book.Expect(product._propInfo.Split('|') is [var once, var daily] && GivesGoldAndMod(once) && GivesGoldAndMod(daily), product, nameof(product._propInfo), "has to be \"at once|every day\", both with gold (1) and mod points (2)");
        if (product._id == ProductId.CAR_ROLL)
            book.Expect(product._diamond == CarRollPrice, product, nameof(product._diamond), $"the lobby takes {CarRollPrice} for it, so that is what it has to say");
        // Cutting off the fraction has to change nothing: 30 passes, 29.9 becomes 29 and fails.
        if (product._id is ProductId.ROLE_SHL or ProductId.ROLE_ZYX)
            book.Expect(product._price == MathF.Truncate(product._price), product, nameof(product._price), "is paid in diamonds: a whole number");
    }

    static bool GivesGoldAndMod(string text) => Parse(text) is { } props && props.ContainsKey(PropType.GOLD) && props.ContainsKey(PropType.MOD);

    /// <summary>Products are read as plain numbers, so names of props do not do here.</summary>
    static Dictionary<PropType, int>? Parse(string text)
    {
        try
        {
            // The cast does not test whether a number is a known prop. Such a number stays in the
            // result and fails later, when the expected key is not found.
            return QVParseUtil.parseDictionary<int, int>(text).ToDictionary(pair => (PropType)pair.Key, pair => pair.Value);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
