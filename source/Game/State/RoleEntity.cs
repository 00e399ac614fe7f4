namespace Overdrift.Game;

/// <summary>The player's drivers, and the gifts for time spent in the game. Days are numbers such as 20240131, counted on as plain numbers.</summary>
public sealed class RoleEntity
{
    const int Roles = 4, Men = 3, Days = 365;

    public byte _curRoleId { get; set; }
    public int _firstGameDate { get; set; }
    public int _receivedTimes { get; set; }
    public bool _isTodayReceive { get; set; }
    public int _lastRecevedDate { get; set; }
    public int _lastSaveTime { get; set; }
    /// <summary>Seconds in the game by day.</summary>
    public Dictionary<int, int> _onlineTime { get; set; } = [];
    public Dictionary<byte, RoleInfoEntity> _roleMap { get; set; } = [];

    /// <summary>All a new player has, or what a save lacks.</summary>
    public void Complete()
    {
        (_roleMap, _onlineTime) = (_roleMap ?? [], _onlineTime ?? []);
        if (!DateTime.TryParseExact(_firstGameDate.ToString(), "yyyyMMdd", null, default, out _)) _firstGameDate = DateTimeUtil.getTodayNum();
        for (byte id = 0; id < Roles; id++)
            if (_roleMap.GetValueOrDefault(id) == null) _roleMap[id] = new() { _roleId = id, _isMan = id < Men };
        if (_onlineTime.Count == 0)
            for (int day = 0; day < Days; day++) _onlineTime[_firstGameDate + day] = 0;
    }
}

public sealed class RoleInfoEntity
{
    public const byte MaxLevel = 20;

    public byte _roleId { get; set; }
    public byte _roleLevel { get; set; } = 1;
    public bool _isUnLock { get; set; }
    public bool _isMan { get; set; }
}
