namespace Overdrift.Game;

/// <summary>How far the player has come. Stage n stands at position n − 1.</summary>
public sealed class StageEntity
{
    public List<StageInfoEntity> _stageInfoList { get; set; } = [];

    /// <summary>As many stages as there are, the first one open: all of a new player's, or those that a save lacks.</summary>
    public void Complete(int count)
    {
        var known = _stageInfoList ?? [];
        _stageInfoList = [.. Enumerable.Range(1, count).Select(id => known.Find(stage => stage?._stageId == id) ?? new() { _stageId = (byte)id })];
        foreach (var stage in _stageInfoList)
        {
            stage._gainStarMap ??= [];
            for (byte star = 0; star < StageInfoEntity.Stars; star++) stage._gainStarMap.TryAdd(star, false);
        }
        if (_stageInfoList is [{ _isUnlock: false } first, ..]) first._isUnlock = first._isNew = true;
    }
}

public sealed class StageInfoEntity
{
    public const int Stars = 3;

    public byte _stageId { get; set; }
    public bool _isUnlock { get; set; }
    /// <summary>A star once gained stays. Star 0 passes the stage.</summary>
    public Dictionary<byte, bool> _gainStarMap { get; set; } = [];
    /// <summary>Open and not raced yet.</summary>
    public bool _isNew { get; set; }
}
