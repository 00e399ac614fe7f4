namespace Overdrift.Game;

/// <summary>Reads where items lie and how likely boxes give them.</summary>
public static class ItemHelp
{
    const string Odds = "Item/props-loot_data.qv";
    const int FewestCars = 2, MostCars = 8, FirstItem = 2, Items = 11, Ranks = 11;

    /// <summary>The items of one track; null without such a file.</summary>
    public static List<ItemData>? readItem(string path)
    {
        if (QVReader.Create("Item/" + path) is not { } reader) return null;
        var items = new List<ItemData>();
        for (int i = 0; i < reader.RecordCount; i++) items.Add(ItemData.create(reader));
        reader.close();
        return items;
    }

    /// <summary>A block for each number of cars from two on, a row for each item from <see cref="ItemBase.ITEM_NOS"/> on, a weight for each place.</summary>
    public static List<int[][]>? loadItemProbability()
    {
        if (SReader.Create(Odds) is not { } reader)
        {
            D.e("读取道具概率表错误，表格未找到");
            return null;
        }
        var blocks = new List<int[][]>();
        for (int cars = FewestCars; cars <= MostCars; cars++) blocks.Add([.. Enumerable.Range(0, Items).Select(_ => new int[Ranks])]);
        foreach (var row in TableFile.Read(reader, Odds, () => new ItemOddsData()))
        {
            int item = row._itemId - FirstItem;
            if (row._carCount is < FewestCars or > MostCars || item is < 0 or >= Items) continue;
            row._weights.CopyTo(blocks[row._carCount - FewestCars][item], 0);
        }
        return blocks;
    }
}
