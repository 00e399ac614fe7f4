/*
 * Answers what the player's drivers contribute, from the role entity for levels and ownership and
 * from the tables for values. Performance rows are looked up by driver and level, skills depend on
 * the chosen driver, and the combination methods compare how many men have reached a level with
 * how many there are. Skill values fall back to what changes nothing: 0 for gold, which is added
 * to a ratio, and 1 for nitro. Only gainRole changes anything, and it saves at once.
 */
namespace Overdrift.Game;

/// <summary>Drivers: hiring them, and what they do for a car.</summary>
public sealed class RoleBiz : LoopBaseObject
{
    /// <summary>
    /// Ids count from zero, so id 3 is the driver that the method names call 4.
    /// </summary>
    const byte GiftRole = 3, SkillLevel = 10;
    const int Men = 3;

    static RoleEntity state => EntityManager.Instance._roleEntity;
    static RoleDao store => DaoManager.Instance._roleDao;
    static CommonDao texts => DaoManager.Instance._commonDao;

    public void gainRole(byte roleId)
    {
        state._roleMap[roleId]._isUnLock = true;
        store.saveData();
    }

    public bool isOwnRole4() => state._roleMap[GiftRole]._isUnLock;
    /// <summary>
    /// Holds from level 10 itself, while the gold and nitro skills need a level above 10.
    /// </summary>
    public bool isRole4Skill() => state._roleMap[GiftRole]._roleLevel >= SkillLevel;

    /// <summary>Null while the player drives without a driver of his own.</summary>
    public RoleUpgradeData? getCurrentRolePerformance() => state._roleMap[state._curRoleId]._isUnLock ? getRolePerformance(state._curRoleId) : null;
    public RoleUpgradeData? getRolePerformance(byte roleId) => getRolePerformance(roleId, state._roleMap[roleId]._roleLevel);
    /// <summary>
    /// Rows count levels from zero: driver 2 at level 5 reads "2_4". Levels 0 and 1 share row 0,
    /// and a missing row gives null.
    /// </summary>
    public RoleUpgradeData? getRolePerformance(byte roleId, byte roleLevel)
        => store._roleUpgradeMap.GetValueOrDefault($"{roleId}_{Math.Max(roleLevel - 1, 0)}");

    /// <summary>What the first driver adds to the gold of races once he has learnt it.</summary>
    public float getGoldRatio()
        => state._curRoleId == 0 && state._roleMap[0] is { _isUnLock: true, _roleLevel: > SkillLevel } ? texts.Number(CommonDao.ROLE_1_SKILL_VALUE) : 0;

    /// <summary>How much longer nitro lasts with the second driver.</summary>
    public float getNosAccTimeRatio()
        => state._curRoleId == 1 && state._roleMap[1] is { _isUnLock: true, _roleLevel: > SkillLevel } ? texts.Number(CommonDao.ROLE_2_SKILL_VALUE) : 1;

    public int getManCount() => state._roleMap.Values.Count(role => role._isMan);
    public int isAllRoleLevel(int level) => state._roleMap.Values.Count(role => role._isMan && role._roleLevel >= level);
    /// <summary>
    /// For levels handed in from elsewhere. Such a map does not say who is a man, so ids below 3
    /// count: levels 11, 12 and 10 give 2 for level 11.
    /// </summary>
    public int isAllRoleLevel(int level, Dictionary<int, int> roleMap) => roleMap.Count(role => role.Key < Men && role.Value >= level);
    public bool isLimitcombination11() => isAllRoleLevel(11) == getManCount();
    public bool isLimitcombination16() => isAllRoleLevel(16) == getManCount();
    public bool isLimitcombination11(Dictionary<int, int> roleMap) => isAllRoleLevel(11, roleMap) == getManCount();
    public bool isLimitcombination16(Dictionary<int, int> roleMap) => isAllRoleLevel(16, roleMap) == getManCount();
    public bool isLimitcombination() => state._roleMap.Values.Count(role => role is { _isMan: true, _isUnLock: true }) == Men;

    public float[] getLimitPrefAdd() => texts.Numbers(CommonDao.ROLE_ALL_VALUE);
    public float[] getLimitPrefAdd_lv11() => texts.Numbers(CommonDao.ROLE_ALL_11_VALUE);
    public float[] getLimitPrefAdd_lv16() => texts.Numbers(CommonDao.ROLE_ALL_16_VALUE);
}
