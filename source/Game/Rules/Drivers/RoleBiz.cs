namespace Overdrift.Game;

/// <summary>Drivers: hiring, choosing and training them. The player's licence limits how far.</summary>
public sealed partial class RoleBiz : LoopBaseObject
{
    const byte GiftRole = 3;

    static RoleEntity state => EntityManager.Instance._roleEntity;
    static RoleDao store => DaoManager.Instance._roleDao;
    static CommonDao texts => DaoManager.Instance._commonDao;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;
    static Dictionary<byte, LicenseData> licenses => DaoManager.Instance._licenseDao._licenseMap;
    static byte license => EntityManager.Instance._userEntity._licenseLevel;
    static IEnumerable<RoleInfoEntity> roles => state._roleMap.Values;
    static IEnumerable<RoleInfoEntity> men => roles.Where(role => role._isMan);

    // ---- Hiring and choosing

    /// <summary>False, and nothing taken, when the player has too little gold. Nobody is hired twice.</summary>
    public bool buyRole(byte roleId)
    {
        if (state._roleMap[roleId]._isUnLock) return true;
        int price = store._roleList[roleId]._goldPrice;
        if (wallet[UserConstant.PropType.GOLD] < price) return false;
        BusinessManager.Instance._userBiz.useGoldMoney(price);
        gainRole(roleId);
        return true;
    }

    public void gainRole(byte roleId)
    {
        state._roleMap[roleId]._isUnLock = true;
        store.saveData();
        BusinessManager.Instance._achievementBiz.checkRole();
    }

    public void chooseRole(byte roleId)
    {
        if (state._curRoleId == roleId) return;
        state._curRoleId = roleId;
        store.saveData();
    }

    /// <summary>The first driver comes for nothing, and drives until the player chooses another.</summary>
    public void welcomeFirstDriver()
    {
        if (state._roleMap[0]._isUnLock) return;
        state._roleMap[0]._isUnLock = true;
        store.saveData();
    }

    /// <summary>A <see cref="RoleConstant"/>.</summary>
    public int roleStates(byte roleId)
    {
        if (roleId == 0) welcomeFirstDriver();
        if (!state._roleMap[roleId]._isUnLock) return RoleConstant.IS_UNBUYED;
        return state._curRoleId == roleId ? RoleConstant.IS_CHOOSED : RoleConstant.IS_UNCHOOSED;
    }

    public bool isOwnRole4() => state._roleMap[GiftRole]._isUnLock;
    public bool isMan(byte roleId) => store._roleList[roleId]._isMan;
    public int getCurRoleLevel() => state._roleMap[state._curRoleId]._roleLevel;
    public int getOwnRoleCount() => roles.Count(role => role._isUnLock);
    public string getCurrentRoleName() => store._roleList.FindLast(role => role._roleId == state._curRoleId)?._name ?? "";

    // ---- Training

    public int getUpgradeNeedGold(byte roleId) => store._roleUpgradeMap[$"{roleId}_{state._roleMap[roleId]._roleLevel}"]._money;
    public bool isCanUpgradeByMoney(byte roleId) => wallet[UserConstant.PropType.GOLD] >= getUpgradeNeedGold(roleId);

    /// <summary>The screen of drivers stops at the top level.</summary>
    public void upgradeRole(byte roleId)
    {
        int price = getUpgradeNeedGold(roleId);
        if (wallet[UserConstant.PropType.GOLD] < price) return;
        state._roleMap[roleId]._roleLevel++;
        wallet[UserConstant.PropType.GOLD] -= price;
        store.saveData();
    }

    /// <summary>As far as the player's licence allows.</summary>
    public bool isMaxLevel(byte roleId)
        => state._roleMap[roleId]._roleLevel == (license == 0 ? licenses[1]._challegeNeedLevel : licenses[license]._unlockRoleLevel);

    public int getMaxRoleLevel() => roles.Max(role => role._roleLevel);
    public int getRoleMaxLevelCount() => men.Count(role => role._isUnLock && isMaxLevel(role._roleId));
    public int getRoleUpdateOneLevel(int level) => men.Count(role => role._isUnLock && role._roleLevel >= level);

    // ---- Licence tests

    public bool isCanChallengeByLevel(byte level) => roles.Any(role => role._isUnLock && role._roleLevel >= licenses[level]._challegeNeedLevel);
    public bool isChallengedLevel(int level) => license >= level;
    /// <summary>The tests are taken one after another: this one is the next, or past.</summary>
    public bool isLicenseInTurn(byte level) => level <= license + 1;
    /// <summary>The first one not passed; the last one when all are.</summary>
    public byte getNextLicense() => (byte)Math.Min(license + 1, licenses.Count);
}
