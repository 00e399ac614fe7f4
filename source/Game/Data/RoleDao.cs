namespace Overdrift.Game;

/// <summary>The drivers, what each level of them costs and gives, and which of them the player has.</summary>
public sealed class RoleDao
{
    public const string KEY_ROLE = "RoleEntity";

    /// <summary>A driver stands at the position of its id.</summary>
    public List<RoleData> _roleList { get; } = [];
    /// <summary>By "driver_step".</summary>
    public Dictionary<string, RoleUpgradeData> _roleUpgradeMap { get; } = [];

    public void loadRoleData() => _roleList.AddRange(TableFile.Load<RoleData>("System/role_data.qv"));

    public void loadRoleUpgradeData()
    {
        foreach (var row in TableFile.Load<RoleUpgradeData>("System/role_upgrade.qv")) _roleUpgradeMap.Add($"{row._roleId}_{row._level}", row);
    }

    /// <summary>Time spent outside the game does not count as time in it.</summary>
    public void loadData()
    {
        var role = PlayerPrefsHelper.Get<RoleEntity>(KEY_ROLE) ?? new();
        role.Complete();
        role._lastSaveTime = (int)DateTimeUtil.GetTimestampSecond();
        if (role._lastRecevedDate != DateTimeUtil.getTodayNum()) role._isTodayReceive = false;
        EntityManager.Instance._roleEntity = role;
        saveData();
    }

    public void saveData() => PlayerPrefsHelper.Save(KEY_ROLE, EntityManager.Instance._roleEntity);
}
