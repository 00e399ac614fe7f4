namespace Overdrift.Game;

/// <summary>The goals of each kind, and how far the player is with them.</summary>
public sealed class AchievementDao
{
    public Dictionary<byte, AchievementData> _clasicalDic { get; } = [];
    public Dictionary<byte, AchievementData> _itemDic { get; } = [];
    public Dictionary<byte, AchievementData> _roleDic { get; } = [];
    public Dictionary<byte, AchievementData> _modDic { get; } = [];
    public Dictionary<byte, AchievementData> _otherDic { get; } = [];

    public void loadDataFromQV()
    {
        load(_clasicalDic, "clasical");
        load(_itemDic, "item");
        load(_roleDic, "role");
        load(_modDic, "mod");
        load(_otherDic, "other");
    }

    static void load(Dictionary<byte, AchievementData> rows, string kind)
    {
        foreach (var row in TableFile.Load<AchievementData>($"System/achievement_{kind}.qv")) rows.Add(row._id, row);
    }

    /// <summary>Every run measures anew.</summary>
    public void loadData() { }
}
