using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>
/// Spends what a player has the way players do: on whatever makes the car fastest for its price. Winners save up for something that is
/// only a few races away, losers want to be faster now.
/// </summary>
public sealed class Shopper
{
    /// <summary>Races that a player saves for something better.</summary>
    public const int Patience = 3;

    static readonly ModType[] boxTypes = [ModType.EMPENNAGE, ModType.AIRPOART, ModType.SPOILER, ModType.AIRMODEL];

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static DaoManager tables => DaoManager.Instance;
    static Wallet wallet => state._userEntity._propMap;
    static CarInfo car => state._mountEntity.getLastCar();

    public static int Rating => (int)rules._mountBiz.garageViewCarInfo(car);

    /// <summary>Of the cars in the garage.</summary>
    public static short Fastest => state._mountEntity._carOwnDic.Keys.MaxBy(id => rules._mountBiz.garageViewCarInfo(withMyParts(id)));

    readonly List<string> bought = [];

    /// <summary>A car, or the next lesson of a driver.</summary>
    public record struct Offer(string Name, int Price, float Gain, Action Take, short? Car = null, byte? Driver = null);

    /// <summary>What was bought, in order.</summary>
    public IReadOnlyList<string> Shop(int goldOfARace, bool isContent)
    {
        bought.Clear();
        int savings = isContent ? Patience * goldOfARace : 0;
        rules._roleBiz.roleStates(0);
        openBoxes();
        if (rules._modBiz.isOwnAllMod()) dressUp();
        drive(Fastest);
        while (Choose(savings) is { } offer && offer.Price <= wallet[PropType.GOLD])
        {
            offer.Take();
            bought.Add(offer.Name);
        }
        return bought;
    }

    /// <summary>The most speed for the gold, of what is within reach. Null: wait for more.</summary>
    public static Offer? Choose(int savings)
    {
        int reach = wallet[PropType.GOLD] + savings;
        var offers = tables._mountDao._playerls.Keys.Select(newCar).Append(lesson(state._roleEntity._roleMap[state._roleEntity._curRoleId])).OfType<Offer>();
        var faster = offers.Where(offer => offer.Gain > 0).ToArray();
        return faster.Length == 0 ? Pastime : faster.Where(offer => offer.Price <= reach).OrderByDescending(offer => offer.Gain / offer.Price).Cast<Offer?>().FirstOrDefault();
    }

    /// <summary>With the fastest car there is, players look after their other drivers.</summary>
    static Offer? Pastime => state._roleEntity._roleMap.Values.Where(role => role._isMan).Select(role => role._isUnLock ? lesson(role) : hire(role)).OfType<Offer>()
        .OrderBy(offer => offer.Price).Cast<Offer?>().FirstOrDefault();

    /// <summary>Only one driver works for gold.</summary>
    static Offer? hire(RoleInfoEntity role)
    {
        if (role._roleId != RoleInfoView.ForGoldOrDiamonds) return null;
        var row = tables._roleDao._roleList[role._roleId];
        return new(row._name, row._goldPrice, 0, () => rules._roleBiz.buyRole(role._roleId), Driver: role._roleId);
    }

    static Offer? lesson(RoleInfoEntity role)
    {
        if (!role._isUnLock || role._roleLevel == RoleInfoEntity.MaxLevel) return null;
        int before = Rating;
        role._roleLevel++;
        int gain = Rating - before;
        role._roleLevel--;
        return new($"{tables._roleDao._roleList[role._roleId]._name} {role._roleLevel + 1}", rules._roleBiz.getUpgradeNeedGold(role._roleId), gain, () => rules._roleBiz.upgradeRole(role._roleId), Driver: role._roleId);
    }

    static Offer? newCar(short id)
    {
        if (rules._mountBiz.isOwnOneCar(id) || tables._mountDao._cars[id]._priceType is not (1 or 3)) return null;
        var other = withMyParts(id);
        return new(rules._mountBiz.getCarName(id), tables._mountDao._cars[id]._price, rules._mountBiz.garageViewCarInfo(other) - Rating, () =>
        {
            rules._mountBiz.buyCar(id);
            drive(id);
        }, Car: id);
    }

    static void drive(short id)
    {
        state._mountEntity._lastUseCar = withMyParts(id);
        _ = Rating;
    }

    /// <summary>A car with so many parts of each kind to choose from.</summary>
    public static CarInfo WithParts(short id, int ofAKind)
    {
        foreach (var type in boxTypes) state._modEntity._ownMod[type] = [.. new short[] { 1, 2, 3 }.Take(ofAKind)];
        return withMyParts(id);
    }

    /// <summary>Parts fit every car.</summary>
    static CarInfo withMyParts(short id)
    {
        var ids = rules._mountBiz.getCarModIds(id);
        (ids._carEmpennage, ids._carAirport, ids._carSpoiler, ids._carAirModel) = (best(0), best(1), best(2), best(3));
        return rules._mountBiz.getCarInfo(id, ids);
    }

    /// <summary>All cars at their best: with the finest parts, all drivers at the highest level, and the one at the wheel whose nitro lasts longest.</summary>
    public static Dictionary<short, CarInfo> CompleteCars()
    {
        HeadlessGame.Start();
        foreach (var role in state._roleEntity._roleMap.Values) (role._isUnLock, role._roleLevel) = (true, RoleInfoEntity.MaxLevel);
        state._roleEntity._curRoleId = state._roleEntity._roleMap.Keys.MaxBy(id =>
        {
            state._roleEntity._curRoleId = id;
            return rules._roleBiz.getNosAccTimeRatio();
        });
        foreach (var type in boxTypes) state._modEntity._ownMod[type] = [1, 2, 3];
        return tables._mountDao._cars.ToDictionary(car => car._mountID, car =>
        {
            var info = withMyParts(car._mountID);
            _ = rules._mountBiz.garageViewCarInfo(info);
            return info;
        });
    }

    static short best(int box) => state._modEntity._ownMod[boxTypes[box]].OrderBy(id => rules._modBiz.getModDataByTypeAndId(boxTypes[box], id)!._nosPerformance).LastOrDefault();

    void openBoxes()
    {
        if (state._modEntity._lotteryData.Count == 0) rules._modBiz.lotteryPool();
        while (!rules._modBiz.isOwnAllMod())
        {
            int number = rules._modBiz.getModByLottery();
            int price = tables._lotteryDao._lotteryDataDir[(short)number];
            if (!rules._modBiz.lotteryBySroll() && (wallet[PropType.MOD] < price || !rules._modBiz.lotteryMod(price))) return;
            var part = state._modEntity._lotteryData[number];
            rules._modBiz.buyModByLettery(part);
            bought.Add(part._text);
        }
    }

    /// <summary>Wheels and paint for the car in use, one at a time.</summary>
    void dressUp()
    {
        var looks = new[] { ModType.WHEEL, ModType.SHELL }.SelectMany(type => rules._modBiz.getModDataByType(type, car._carID));
        var next = looks.FirstOrDefault(part => !rules._modBiz.isOwnOneMod(part._modType, part._modID) && part._price <= wallet[PropType.MOD]);
        if (next != null && rules._modBiz.buyMod(next._modType, next._modID)) bought.Add(next._text);
    }
}
