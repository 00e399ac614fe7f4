namespace Overdrift.Game;

/// <summary>Reads where items lie and how likely boxes give them.</summary>
public static class ItemHelp
{
    const string Odds = "Item/props-loot_data.qv";
    const int FewestCars = 2, MostCars = 8, Ranks = 11;

    /// <summary>The items of one track; null without such a file.</summary>
    public static List<ItemData>? readItem(string path)
    {
        if (QVReader.Create("Item/" + path) is not { } reader) return null;
        var items = new List<ItemData>();
        for (int i = 0; i < reader.RecordCount; i++) items.Add(ItemData.create(reader));
        reader.close();
        return items;
    }

    /// <summary>What boxes give in a race of so many cars; null where nothing says so.</summary>
    public static int[][]? OddsFor(int cars) => loadItemProbability()?.ElementAtOrDefault(cars - FewestCars);

    /// <summary>A block for each number of cars from two on: a row for each item that boxes give and one for nothing, with a weight for each place.</summary>
    public static List<int[][]>? loadItemProbability()
    {
        if (SReader.Create(Odds) is not { } reader)
        {
            D.e("读取道具概率表错误，表格未找到");
            return null;
        }
        var blocks = new List<int[][]>();
        for (int cars = FewestCars; cars <= MostCars; cars++) blocks.Add([.. Enumerable.Range(0, ItemKinds.InBoxes.Length + 1).Select(_ => new int[Ranks])]);
        foreach (var row in TableFile.Read(reader, Odds, () => new ItemOddsData()))
        {
            int item = row._itemId == ItemOddsData.Nothing ? ItemKinds.InBoxes.Length : Array.IndexOf(ItemBox._itemTypeList, row._itemId);
            if (row._carCount is < FewestCars or > MostCars || item < 0)
            {
                D.e($"{Odds}: boxes do not give item {row._itemId} in a race of {row._carCount}");
                continue;
            }
            row._weights.CopyTo(blocks[row._carCount - FewestCars][item], 0);
        }
        return blocks;
    }
}
