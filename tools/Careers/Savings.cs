using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>
/// What a player's savings can buy beside the next faster car, thing by thing and at the real prices. Each call buys all that it can
/// and names it.
/// </summary>
static class Savings
{
    /// <summary>From first to last: the fastest car costs more diamonds than all other things together.</summary>
    static readonly PayConstant.ProductId[] wishes = [PayConstant.ProductId.CAR_BJD, PayConstant.ProductId.CAR_ROLL];

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static DaoManager tables => DaoManager.Instance;
    static Wallet wallet => state._userEntity._propMap;

    /// <summary>Boxes of parts, as long as tickets and mod points last.</summary>
    public static IEnumerable<string> OpenBoxes()
    {
        rules._modBiz.shuffleBoxes();
        while (wallet[PropType.EXTRACT_SCROLL] > 0 || rules._modBiz.buyBox())
        {
            if (rules._modBiz.openBox() is not { } part) yield break;
            yield return part._text;
        }
    }

    /// <summary>Drivers, and lessons for all who are hired, the cheapest first.</summary>
    public static IEnumerable<string> TeachDrivers()
    {
        while (true)
        {
            var lessons = state._roleEntity._roleMap.Values.Where(role => role._isMan || role._isUnLock).Where(role => !role._isUnLock || role._roleLevel < RoleInfoEntity.MaxLevel)
                .Select(role => (role, price: role._isUnLock ? rules._roleBiz.getUpgradeNeedGold(role._roleId) : tables._roleDao._roleList[role._roleId]._goldPrice)).ToArray();
            if (lessons.Length == 0) yield break;
            var (pupil, price) = lessons.MinBy(lesson => lesson.price);
            if (price > wallet[PropType.GOLD]) yield break;
            if (pupil._isUnLock) rules._roleBiz.upgradeRole(pupil._roleId);
            else rules._roleBiz.buyRole(pupil._roleId);
            yield return $"{tables._roleDao._roleList[pupil._roleId]._name} {pupil._roleLevel}";
        }
    }

    /// <summary>Cars for gold, the cheapest first.</summary>
    public static IEnumerable<string> BuyCars()
    {
        foreach (var car in tables._mountDao._playerls.Values.Where(car => car._price > 0).OrderBy(car => car._price))
            if (!rules._mountBiz.isOwnOneCar(car._mountID) && rules._mountBiz.buyCar(car._mountID)) yield return rules._mountBiz.getCarName(car._mountID);
    }

    /// <summary>Diamonds are saved for one wish after the other.</summary>
    public static IEnumerable<string> SpendDiamonds()
    {
        foreach (var wish in wishes)
        {
            if (wish == PayConstant.ProductId.CAR_ROLL ? !rules._payBiz.isCanLotteryCar() : rules._payBiz.isOwnCar(wish)) continue;
            if (!rules._payBiz.payWithDiamonds(wish)) yield break;
            Loop.Run(1);
            if (wallet[PropType.CAR_SCROLL] > 0) rules._payBiz.lotteryCar();
            yield return rules._payBiz.getProductName(wish);
        }
    }

    /// <summary>Paint and wheels for every car in the garage.</summary>
    public static IEnumerable<string> DressCars()
    {
        foreach (short car in state._mountEntity._carOwnDic.Keys.ToArray())
            foreach (var part in new[] { ModType.SHELL, ModType.WHEEL }.SelectMany(type => rules._modBiz.getModDataByType(type, car)).OrderBy(part => part._price))
                if (!rules._modBiz.isOwnOneMod(part._modType, part._modID) && part._price <= wallet[PropType.MOD] && rules._modBiz.buyMod(part._modType, part._modID)) yield return part._text;
    }

    /// <summary>The day's gift for who has driven long enough; the last one is the fourth driver.</summary>
    public static bool TakeDailyGift()
    {
        if (rules._roleBiz.isOwnRole4() || !rules._roleBiz.isCanReceiveToday()) return false;
        rules._roleBiz.receiveRole4Gift();
        return true;
    }
}
