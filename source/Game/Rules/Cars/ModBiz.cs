using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Parts for cars: finding them, what they do, buying shells and wheels, and owning all kinds.</summary>
public sealed partial class ModBiz
{
    static ModDao tables => DaoManager.Instance._modDao;
    static ModEntity state => EntityManager.Instance._modEntity;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    // ---- Finding

    /// <summary>Null for a type that there is not, and for 0: no part.</summary>
    public ModData? getModDataByTypeAndId(ModType type, short modId) => tables.Table(type)?.GetValueOrDefault(modId);

    public ModData? getWheelDataById(short id) => need(ModType.WHEEL, id);
    public ModData? getSpoilerDataById(short id) => need(ModType.SPOILER, id);
    public ModData? getshellDataById(short id) => need(ModType.SHELL, id);
    public ModData? getEmpennageDataById(short id) => need(ModType.EMPENNAGE, id);
    public ModData? getAirPortDataById(short id) => need(ModType.AIRPOART, id);
    public ModData? getAirModelDataById(short id) => need(ModType.AIRMODEL, id);

    static ModData? need(ModType type, short id)
    {
        if (id == 0 || tables.Table(type) is not { } rows) return null;
        return rows.GetValueOrDefault(id) ?? throw new KeyNotFoundException($"there is no {type} {id}");
    }

    /// <summary>The parts that a car takes in one place.</summary>
    public List<ModData> getModDataByType(ModType type, short carId)
        => partsFor(DaoManager.Instance._mountDao._playerls[carId], type).ConvertAll(id => getModDataByTypeAndId(type, id)).OfType<ModData>().ToList();

    public bool modIsCanUseByCar(short carId, ModType type, short modId)
        => partsFor(DaoManager.Instance._mountDao._playerls[carId], type).Contains(modId);

    static List<short> partsFor(MountData car, ModType type) => type switch
    {
        ModType.SHELL => car._shellList,
        ModType.WHEEL => car._wheelList,
        ModType.SPOILER => car._spoilerList,
        ModType.EMPENNAGE => car._empennageList,
        ModType.AIRPOART => car._airportList,
        ModType.AIRMODEL => car._airModelList,
        _ => [],
    };

    /// <summary>Shells or wheels by their ids.</summary>
    public List<ModData?> getModDataList(List<short> list, ModType type) => list.ConvertAll(id => type == ModType.SHELL ? getshellDataById(id) : getWheelDataById(id));

    /// <summary>All parts that come from boxes, by their place on the boxes' screen.</summary>
    public Dictionary<short, ModData> getAllModData()
        => new[] { tables._airModelDic, tables._airportDic, tables._spoilerDic, tables._empennageDic }.SelectMany(rows => rows.Values).ToDictionary(row => row._lotteryIndex);

    public string getDes(ModType type) => type switch
    {
        ModType.EMPENNAGE => "尾翼",
        ModType.AIRPOART => "车顶进气口",
        ModType.WHEEL => "车轮",
        ModType.SPOILER => "扰流板",
        ModType.SHELL => "车漆",
        ModType.AIRMODEL => "空气组件",
        _ => "",
    };

    public string getCarProductIcon(short carId) => DaoManager.Instance._mountDao._cars.Single(car => car._mountID == carId)._productIcon;

    /// <summary>What a part adds: 1 speed, 2 acceleration, 3 nitro, 4 handling.</summary>
    public Dictionary<short, float> getModPerfoprmance(ModType type, short id) => need(type, id) is { } part
        ? new() { [1] = part._maxSpeed, [2] = part._maxAcc, [3] = part._nosPerformance, [4] = part._operationPerformance }
        : new() { [1] = 0, [2] = 0, [3] = 0, [4] = 0 };

    /// <summary>The models of a car's parts. Shell and wheels are always there.</summary>
    public CarModInfo getCarModInfoByIds(CarModIds ids, short carId)
    {
        var info = new CarModInfo();
        if (need(ModType.AIRPOART, ids._carAirport) is { } intake)
            (info._carAirport, info._carAirportH) = (intake._gamePrefabDic[carId], intake._garagePrefabDic[carId]);
        if (need(ModType.AIRMODEL, ids._carAirModel) is { } front)
            (info._carAirModel, info._carAirModelH) = (front._gamePrefabDic[carId], front._garagePrefabDic[carId]);
        if (need(ModType.EMPENNAGE, ids._carEmpennage) is { } wing)
            (info._carEmpennage, info._carEmpennageH) = (wing._gamePrefabDic[carId], wing._garagePrefabDic[carId]);
        if (need(ModType.SPOILER, ids._carSpoiler) is { } spoiler)
            (info._carSpoiler, info._carSpoilerH) = (spoiler._gamePrefabDic[carId], spoiler._garagePrefabDic[carId]);
        var (shell, wheel) = (tables._shellDic[ids._carShell], tables._wheelDic[ids._carWheel]);
        (info._carShell, info._carShellH) = (shell._gamePrefab, shell._garagePrefab);
        (info._carWheel, info._carWheelH) = (wheel._gamePrefab, wheel._garagePrefab);
        return info;
    }

    // ---- Owning

    public bool isOwnOneMod(ModType type, short modId) => owned(type).Contains(modId);
    /// <summary>All but wheels and shells.</summary>
    public int getModCount() => state._ownMod.Where(own => own.Key is not (ModType.WHEEL or ModType.SHELL)).Sum(own => own.Value.Count);
    /// <summary>Parts won from boxes; also the number of the next box.</summary>
    public int getModByLottery() => boxTypes.Sum(type => owned(type).Count);
    /// <summary>Complete sets of the four kinds.</summary>
    public int getModPets() => boxTypes.Min(type => owned(type).Count);
    public bool isOwnAllMod() => getModByLottery() == tables.BoxParts.Count();

    public bool modIdsIsqEqual(CarModIds ids1, CarModIds ids2) => areSame(ids1, ids2);
    internal static bool areSame(CarModIds ids1, CarModIds ids2) => ids1._carShell == ids2._carShell && ids1.isEqual(ids2);

    static List<short> owned(ModType type) => state._ownMod.GetValueOrDefault(type) ?? [];

    public void saveMod(ModType type, short modId)
    {
        if (!state._ownMod.TryGetValue(type, out var ids)) state._ownMod[type] = ids = [];
        ids.Add(modId);
        tables.saveData();
    }

    public void equipMod(ModType type, short modId)
    {
        state._curMod[type] = modId;
        tables.saveData();
    }

    // ---- Buying shells and wheels

    /// <summary>Takes the price; <see cref="buyModCallBack"/> brings the part. False, and nothing taken, when the player has too little.</summary>
    public bool buyMod(ModType modtype, short modId, BuyType buyType) => buyType switch
    {
        BuyType.WHEEL_SCROLL when modtype == ModType.WHEEL => pay(modtype, modId, PropType.WHEEL_SCROLL, 1),
        BuyType.MOD => pay(modtype, modId, PropType.MOD, priceOf(modtype, modId)),
        _ => false,
    };

    /// <summary>What the player has is paid: a second press costs nothing.</summary>
    bool pay(ModType type, short id, PropType currency, int price) => isOwnOneMod(type, id) || OpenPayments.Instance.Take(PaymentOf(type, id), currency, price);

    internal static string PaymentOf(ModType type, short id) => $"{type} {id}";

    /// <summary>In mod points. The fourth driver paints cheaper once she has learnt it.</summary>
    public int priceOf(ModType type, short id)
    {
        float price = need(type, id)!._price;
        var roles = BusinessManager.Instance._roleBiz;
        if (type == ModType.SHELL && roles.isOwnRole4() && roles.isRole4Skill()) price *= DaoManager.Instance._commonDao.Number(CommonDao.ROLE_4_SKILL_VALUE);
        return (int)price;
    }

    public void buyModCallBack(ModType type, short modId)
    {
        bool isOwned = isOwnOneMod(type, modId);
        OpenPayments.Instance.Settle(PaymentOf(type, modId), isOwned);
        if (!isOwned) saveMod(type, modId);
        BusinessManager.Instance._achievementBiz.checkAll();
    }

    /// <summary>Pays in mod points and takes the part at once.</summary>
    public bool buyMod(ModType type, short modId)
    {
        if (buyMod(type, modId, BuyType.MOD))
        {
            buyModCallBack(type, modId);
            return true;
        }
        CommonViewManager.Instance.showTip(CommonDao.MOD_MONEY_NOT);
        return false;
    }

    public bool buyWheelModByScroll(short id)
    {
        if (!pay(PropType.WHEEL_SCROLL, 1)) return false;
        saveMod(ModType.WHEEL, id);
        return true;
    }

    static bool pay(PropType currency, int price)
    {
        if (wallet[currency] < price) return false;
        wallet[currency] -= price;
        return true;
    }

    // ---- What the race log says of the player's parts

    /// <summary>"尾翼:1,2;车轮:3;"</summary>
    public string getOwnMod()
        => string.Concat(state._ownMod.Where(own => own.Value.Count > 0).Select(own => $"{getDes(own.Key)}:{string.Join(',', own.Value)};"));

    public string getCurMod()
        => string.Concat(EntityManager.Instance._mountEntity.getLastCar()._modIds.All().Select(part => $"{getDes(part.type)}:{part.id};"));
}
