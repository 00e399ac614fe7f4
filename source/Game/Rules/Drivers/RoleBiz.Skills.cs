namespace Overdrift.Game;

/// <summary>What drivers do for a car and for the player: each from his level, some by what they can, and the men together when they are complete.</summary>
public sealed partial class RoleBiz
{
    /// <summary>From this level on a driver can do something special; the fourth learns it a little earlier.</summary>
    public const int SkillLevel = 11, PaintSkillLevel = 10;
    const int Men = 3;

    /// <summary>Null while the player drives without a driver of his own.</summary>
    public RoleUpgradeData? getCurrentRolePerformance() => state._roleMap[state._curRoleId]._isUnLock ? getRolePerformance(state._curRoleId) : null;
    public RoleUpgradeData? getRolePerformance(byte roleId) => getRolePerformance(roleId, state._roleMap[roleId]._roleLevel);
    public RoleUpgradeData? getRolePerformance(byte roleId, byte roleLevel)
        => store._roleUpgradeMap.GetValueOrDefault($"{roleId}_{Math.Max(roleLevel - 1, 0)}");

    // ---- What each can

    /// <summary>What the first driver adds to the gold of races.</summary>
    public float getGoldRatio() => isSkilled(0) ? texts.Number(CommonDao.ROLE_1_SKILL_VALUE) : 0;
    /// <summary>How much longer nitro lasts with the second.</summary>
    public float getNosAccTimeRatio() => isSkilled(1) ? texts.Number(CommonDao.ROLE_2_SKILL_VALUE) : 1;
    /// <summary>How much of an item's harm the third lets through.</summary>
    public float getItemDebuffSubRatio() => isSkilled(2) ? texts.Number(CommonDao.ROLE_3_SKILL_VALUE) : 1;
    /// <summary>The fourth haggles over paint, at the wheel or not.</summary>
    public bool isRole4Skill() => state._roleMap[GiftRole]._roleLevel >= PaintSkillLevel;

    static bool isSkilled(byte roleId) => state._curRoleId == roleId && state._roleMap[roleId] is { _isUnLock: true, _roleLevel: >= SkillLevel };

    // ---- All men together. Levels count whether a driver is hired or not.

    public int getManCount() => men.Count();
    public int isAllRoleLevel(int level) => men.Count(role => role._roleLevel >= level);
    public bool isLimitcombination11() => isAllRoleLevel(11) == getManCount();
    public bool isLimitcombination16() => isAllRoleLevel(16) == getManCount();

    /// <summary>The same for another player's drivers, given as levels by id.</summary>
    public int isAllRoleLevel(int level, Dictionary<int, int> roleMap) => roleMap.Count(role => role.Key < Men && role.Value >= level);
    public bool isLimitcombination11(Dictionary<int, int> roleMap) => isAllRoleLevel(11, roleMap) == getManCount();
    public bool isLimitcombination16(Dictionary<int, int> roleMap) => isAllRoleLevel(16, roleMap) == getManCount();

    public bool isLimitcombination() => men.Count(role => role._isUnLock) == Men;
    public bool isAllRoleMax_Man() => men.All(role => role is { _isUnLock: true, _roleLevel: RoleInfoEntity.MaxLevel });

    /// <summary>Added to speed, acceleration, nitro and handling.</summary>
    public float[] getLimitPrefAdd() => texts.Numbers(CommonDao.ROLE_ALL_VALUE);
    public float[] getLimitPrefAdd_lv11() => texts.Numbers(CommonDao.ROLE_ALL_11_VALUE);
    public float[] getLimitPrefAdd_lv16() => texts.Numbers(CommonDao.ROLE_ALL_16_VALUE);
}
