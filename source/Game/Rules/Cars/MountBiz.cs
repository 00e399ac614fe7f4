using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Cars: finding, buying and owning them, and describing one that is shown or raced.</summary>
public sealed partial class MountBiz
{
    const byte ForGold = 1, ForGoldOrDiamonds = 3, ForChips = 7;

    static MountDao cars => DaoManager.Instance._mountDao;
    static MountEntity garage => EntityManager.Instance._mountEntity;
    static ModBiz parts => BusinessManager.Instance._modBiz;

    public MountData getCarDataById(short carId) => cars._cars[carId];
    public byte getCarQuality(short carId) => getCarDataById(carId)._quality;
    public string getCarName(short carId) => find(carId)?._text ?? "";
    /// <summary>How many exhausts blow nitro.</summary>
    public int getNOSNumByID(long ID) => find(ID)?._nosNum ?? 0;

    static MountData? find(long id) => cars._cars.Find(car => car._mountID == id);
    static MountData need(short id) => find(id) ?? throw new KeyNotFoundException($"there is no car {id}");

    /// <summary>How it is had, its gold price, its diamond price.</summary>
    public List<int> getCarBuyType(short id)
    {
        var car = cars._playerls[id];
        return [car._priceType, car._price, car._priceRMB];
    }

    /// <summary>The parts that a car comes with.</summary>
    public CarModIds getCarModIds(short carId) => defaultParts(cars._playerls[carId]);
    public CarModIds getCarModIDsHeighInitGame(short ID) => defaultParts(need(ID));
    static CarModIds defaultParts(MountData car) => new() { _carShell = car._shellList[0], _carWheel = car._wheelList[0] };

    public CarModInfo getCarModInfoHeighInitGame(short ID) => modelsOf(need(ID), defaultParts(need(ID)));

    public bool isOwnOneCar(short carid) => garage._carOwnDic.ContainsKey(carid);

    /// <summary>True when they differ in the car or any part.</summary>
    public bool compareCarInfo(CarInfo info1, CarInfo info2) => info1._carID != info2._carID || !parts.modIdsIsqEqual(info1._modIds, info2._modIds);

    // ---- Descriptions

    /// <summary>The car as it leaves the works.</summary>
    public CarInfo? carInfo(MountData? data)
    {
        if (data == null) return null;
        var info = new CarInfo { _carID = data._mountID, _modIds = defaultParts(data) };
        info._carModInfo = modelsOf(data, info._modIds);
        info._carModInfo._carAirport = info._carModInfo._carEmpennage = info._carModInfo._carSpoiler = info._carModInfo._carAirModel = "";
        setBase(info, data);
        info._nosDuringRatio *= BusinessManager.Instance._roleBiz.getNosAccTimeRatio();
        return info;
    }

    public CarInfo getCarInfoByID(short ID) => carInfo(need(ID))!;

    public CarInfo getCarInfo(short id, CarModIds ids)
        => new() { _carID = getCarDataById(id)._mountID, _modIds = ids.cloneSelf(), _carModInfo = parts.getCarModInfoByIds(ids, id) };

    /// <summary>Any car but the last, with any parts it takes. How strong it is, the race says.</summary>
    public CarInfo randGetCar()
    {
        var car = getCarDataById((short)RandomUtil.getRandomInteger(0, cars._playerls.Count - 1));
        var ids = new CarModIds
        {
            _carShell = any(car._shellList),
            _carWheel = any(car._wheelList),
            _carSpoiler = any(car._spoilerList),
            _carEmpennage = any(car._empennageList),
            _carAirport = any(car._airportList),
        };
        var models = parts.getCarModInfoByIds(ids, car._mountID);
        (models._carShellH, models._carWheelH) = (null, null);
        return new() { _carID = car._mountID, _modIds = ids, _carModInfo = models };
    }

    static short any(List<short> ids) => ids[RandomUtil.getRandomInteger(0, ids.Count)];

    /// <summary>Paints the car in any of its colours.</summary>
    public void rendCarShell(CarInfo info)
    {
        info._modIds._carShell = any(getCarDataById(info._carID)._shellList);
        var shell = parts.getshellDataById(info._modIds._carShell)!;
        (info._carModInfo._carShell, info._carModInfo._carShellH) = (shell._gamePrefab, shell._garagePrefab);
    }

    /// <summary>A ready-made car for races between players.</summary>
    public CarInfo getPVPCarInfo(int pvpCarId)
    {
        var preset = cars._pvpCarList[pvpCarId];
        short[] mods = QVParseUtil.parseShortArray(preset._mods) ?? [];
        var ids = new CarModIds
        {
            _carShell = mods[0], _carWheel = mods[1], _carSpoiler = mods[2], _carEmpennage = mods[3], _carAirport = mods[4], _carAirModel = mods[5],
        };
        var info = new CarInfo
        {
            _carID = preset._carId,
            _carSmallMapPic = preset._carSmallMapPic,
            _modIds = ids,
            _carModInfo = parts.getCarModInfoByIds(ids, preset._carId),
        };
        setBase(info, getCarDataById(preset._carId));
        return info;
    }

    static CarModInfo modelsOf(MountData car, CarModIds ids) => parts.getCarModInfoByIds(new() { _carShell = ids._carShell, _carWheel = ids._carWheel }, car._mountID);

    // ---- Buying and owning

    /// <summary>The gold is there for a car that beats the player's own, with the same driver in both.</summary>
    public bool canAffordBetterCar()
    {
        int gold = EntityManager.Instance._userEntity._propMap[PropType.GOLD], own = garage.getLastCar().getPRValue();
        return cars._playerls.Values.Any(car => car._priceType is ForGold or ForGoldOrDiamonds && car._price <= gold && !isOwnOneCar(car._mountID) && garageViewCarInfo(carInfo(car)!) > own);
    }

    /// <summary>Takes the price; the car comes with the answer to the request that follows. False, and nothing taken, when the player has too little.</summary>
    public bool buyCar(short carId, BuyType buytype)
    {
        var car = getCarDataById(carId);
        return buytype switch
        {
            BuyType.GOLD => pay(carId, PropType.GOLD, car._price),
            BuyType.DIAMOND => pay(carId, PropType.DIAMOND, car._priceRMB),
            _ => false,
        };
    }

    /// <summary>The same for a car that is had for chips.</summary>
    public bool buyCarForChips(short carId) => getCarDataById(carId) is { _priceType: ForChips } car && pay(carId, PropType.CLIP, car._priceRMB);

    internal static string PaymentOf(short carId) => $"car {carId}";

    /// <summary>What the player has is paid: a second press costs nothing.</summary>
    bool pay(short carId, PropType currency, int price) => isOwnOneCar(carId) || OpenPayments.Instance.Take(PaymentOf(carId), currency, price);

    /// <summary>Pays in gold and takes the car at once.</summary>
    public bool buyCar(short carId)
    {
        if (getCarDataById(carId)._priceType is not (ForGold or ForGoldOrDiamonds) || !buyCar(carId, BuyType.GOLD)) return false;
        carBought(carId);
        return true;
    }

    /// <summary>It is paid, and comes with all that belongs to it, wherever the player is by now.</summary>
    internal void carBought(short carId)
    {
        bool isOwned = isOwnOneCar(carId);
        OpenPayments.Instance.Settle(PaymentOf(carId), isOwned);
        if (isOwned) return;
        gainCar(carId);
        BusinessManager.Instance._userBiz.gainPropAndSave(extrasOf(carId));
    }

    /// <summary>The dearest car brings gold and mod points along, whichever way it is paid.</summary>
    public Dictionary<PropType, int> extrasOf(short carId)
    {
        const short carWithExtras = 7;
        if (carId != carWithExtras) return [];
        var product = BusinessManager.Instance._payBiz.getPIdByCarId(carId);
        return BusinessManager.Instance._userBiz.getPropMap(DaoManager.Instance._payDao._payInfoList.Find(row => row._id == product)!._propInfo);
    }

    /// <summary>Nothing for a car that the player has, or that the game does not know.</summary>
    public void gainCar(short carId)
    {
        if (isOwnOneCar(carId) || !cars._playerls.ContainsKey(carId)) return;
        garage._carOwnDic[carId] = getCarModIds(carId);
        ownDefaultParts(carId);
        cars.saveOwnCars();
    }

    internal void ownDefaultParts(short carId)
    {
        var ids = getCarModIds(carId);
        foreach (var (type, id) in new[] { (ModType.SHELL, ids._carShell), (ModType.WHEEL, ids._carWheel) })
            if (!parts.isOwnOneMod(type, id)) parts.saveMod(type, id);
    }

    /// <summary>Buys the car as a product of the store, for its price in diamonds.</summary>
    public void buyCarOfRMB(short carId)
    {
        var product = BusinessManager.Instance._payBiz.getPIdByCarId(getCarDataById(carId)._mountID);
        BusinessManager.Instance._payBiz.payWithDiamonds(product);
        BusinessManager.Instance._achievementBiz.checkAll();
    }

    public void saveOwnCar(short carId)
    {
        garage._carOwnDic[carId] = new();
        cars.saveOwnCars();
    }

    public void saveLastCar(short carId)
    {
        garage._lastUseCar = new();
        cars.saveLastCar();
    }

    /// <summary>The same parts, without those that this car cannot wear any more.</summary>
    internal CarModIds withKnownParts(short carId, CarModIds? ids)
    {
        var usual = getCarModIds(carId);
        if (ids == null) return usual;
        short Known(ModType type, short id, short otherwise = 0)
            => parts.getModDataByTypeAndId(type, id) != null && parts.modIsCanUseByCar(carId, type, id) ? id : otherwise;
        ids._carShell = Known(ModType.SHELL, ids._carShell, usual._carShell);
        ids._carWheel = Known(ModType.WHEEL, ids._carWheel, usual._carWheel);
        ids._carSpoiler = Known(ModType.SPOILER, ids._carSpoiler);
        ids._carEmpennage = Known(ModType.EMPENNAGE, ids._carEmpennage);
        ids._carAirport = Known(ModType.AIRPOART, ids._carAirport);
        ids._carAirModel = Known(ModType.AIRMODEL, ids._carAirModel);
        return ids;
    }
}
