namespace Overdrift.Game;

/// <summary>The player's drivers, and the gifts for time spent in the game. Days are numbers such as 20240131.</summary>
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

    /// <summary>All a new player has, or what a save lacks. No driver knows less than nothing or more than everything.</summary>
    public void Complete()
    {
        (_roleMap, _onlineTime) = (_roleMap ?? [], _onlineTime ?? []);
        if (!DateTime.TryParseExact(_firstGameDate.ToString(), "yyyyMMdd", null, default, out _)) _firstGameDate = DateTimeUtil.getTodayNum();
        _roleMap = Enumerable.Range(0, Roles).ToDictionary(id => (byte)id, id => _roleMap.GetValueOrDefault((byte)id) ?? new());
        foreach (var (id, role) in _roleMap)
            (role._roleId, role._isMan, role._roleLevel) = (id, id < Men, Math.Clamp(role._roleLevel, (byte)1, RoleInfoEntity.MaxLevel));
        if (!_roleMap.ContainsKey(_curRoleId)) _curRoleId = 0;
        _receivedTimes = Math.Max(_receivedTimes, 0);
        // Counted on as plain numbers: days that no month has stay at 0.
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
