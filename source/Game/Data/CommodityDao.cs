namespace Overdrift.Game;

/// <summary>The special items sold before a ladder race.</summary>
public sealed class CommodityDao
{
    public Dictionary<short, CommodityInfo> CommodityDic { get; private set; } = [];

    public void loadData() => CommodityDic = TableFile.Load<CommodityInfo>("System/commodity_data.qv").ToDictionary(row => row.id);
}
