namespace Overdrift.Game;

/// <summary>The cars there are, and the player's garage.</summary>
public sealed class MountDao
{
    public const string KEY_MOUNT_OWNCARS = "OwnCars", KEY_MOUNT_LASTCAR = "LastCar", KET_MOUNT_INFO = "MountInfo";

    /// <summary>The car that every player starts with.</summary>
    const short FirstCar = 0;

    public string _path = "Car/mount_data.qv";

    /// <summary>Car n stands at position n.</summary>
    public List<MountData> _cars { get; private set; } = [];
    public Dictionary<short, MountData> _playerls { get; private set; } = [];
    public List<MountData> _ghostls { get; private set; } = [];
    public List<PVPCarData> _pvpCarList { get; } = [];

    /// <summary>
    /// What the save says of cars that today's tables do not know or cannot fit so, beside what the game made of it. It stays in
    /// the save until the player changes that car: with whole tables everything is there again.
    /// </summary>
    readonly Dictionary<short, (CarModIds saved, CarModIds? mended)> unknown = [];

    static MountEntity garage => EntityManager.Instance._mountEntity;
    static MountBiz rules => BusinessManager.Instance._mountBiz;

    public void loadPVPCarData() => _pvpCarList.AddRange(TableFile.Load<PVPCarData>("Car/mount_pvp.qv"));

    public void loadDataFromQv()
    {
        _cars = TableFile.Load<MountData>(_path);
        _playerls = _cars.FindAll(car => car._cartype == (byte)CarInfo.CarType.PLAYER).ToDictionary(car => car._mountID);
        _ghostls = _cars.FindAll(car => car._cartype == (byte)CarInfo.CarType.GHOST);
    }

    public void loadData()
    {
        if (!DaoManager.Instance._userDao.isKnownPlayer())
        {
            loadDefaultMountData();
            return;
        }
        loadOwnCars();
        loadLastCar();
        loadMountInfo();
        mend();
    }

    public void loadOwnCars() => garage._carOwnDic = PlayerPrefsHelper.Get<Dictionary<short, CarModIds>>(KEY_MOUNT_OWNCARS) ?? [];
    public void loadLastCar() => garage._lastUseCar = PlayerPrefsHelper.Get<CarInfo>(KEY_MOUNT_LASTCAR);
    public void loadMountInfo() => garage._mountInfoDic = PlayerPrefsHelper.Get<Dictionary<short, MountInfo>>(KET_MOUNT_INFO) ?? [];

    public void saveOwnCars()
    {
        var cars = new Dictionary<short, CarModIds>(garage._carOwnDic);
        foreach (var (id, (saved, mended)) in unknown)
        {
            var now = cars.GetValueOrDefault(id);
            if (now == null || mended != null && ModBiz.areSame(now, mended)) cars[id] = saved;
        }
        PlayerPrefsHelper.Save(KEY_MOUNT_OWNCARS, cars);
    }

    public void saveLastCar() => PlayerPrefsHelper.Save(KEY_MOUNT_LASTCAR, garage._lastUseCar);
    public void saveMountInfo() => PlayerPrefsHelper.Save(KET_MOUNT_INFO, garage._mountInfoDic);

    /// <summary>
    /// A garage that can be driven from, whatever the save holds: no cars that the game does not know, the first car and the
    /// one last driven always there, each with parts that exist, and the car in use as fast as today's tables make it.
    /// </summary>
    void mend()
    {
        var own = garage._carOwnDic;
        unknown.Clear();
        foreach (short id in own.Keys.Where(id => !_playerls.ContainsKey(id)).ToArray())
            if (own.Remove(id, out var saved)) unknown[id] = (saved ?? new(), null);
        own.TryAdd(FirstCar, rules.getCarModIds(FirstCar));
        var last = garage._lastUseCar;
        if (last != null && _playerls.ContainsKey(last._carID)) own.TryAdd(last._carID, last._modIds);
        else
        {
            if (last != null) unknown.TryAdd(last._carID, (last._modIds, null));
            last = rules.getCarInfoByID(own.Keys.Max());
        }

        foreach (short id in own.Keys.ToArray())
        {
            var saved = own[id]?.cloneSelf();
            own[id] = rules.withKnownParts(id, own[id]);
            if (saved != null && !ModBiz.areSame(saved, own[id])) unknown[id] = (saved, own[id].cloneSelf());
            rules.ownDefaultParts(id);
        }
        last._modIds = own[last._carID].cloneSelf();
        last._carModInfo = BusinessManager.Instance._modBiz.getCarModInfoByIds(last._modIds, last._carID);
        foreach (short id in _playerls.Keys)
            if (garage._mountInfoDic.GetValueOrDefault(id) == null) garage._mountInfoDic[id] = new() { _carId = id };
        rules.getCarPerformanceByMod(last);
        garage._lastUseCar = last;
        EntityManager.Instance._userEntity._PRValue = last.getPRValue();
    }

    /// <summary>The garage of a new player: one car.</summary>
    public void loadDefaultMountData()
    {
        unknown.Clear();
        var first = rules.getCarInfoByID(FirstCar).cloneSelf();
        garage._lastUseCar = first.cloneSelf();
        rules.getCarPerformanceByMod(garage._lastUseCar);
        saveLastCar();

        garage._carOwnDic = new() { [FirstCar] = rules.getCarModIds(FirstCar) };
        if (DebugConfig.s_isDebugMode)
        {
            foreach (short id in _playerls.Keys)
            {
                if (id == FirstCar) continue;
                garage._carOwnDic[id] = rules.getCarModIds(id);
                rules.ownDefaultParts(id);
            }
        }
        saveOwnCars();
        rules.ownDefaultParts(FirstCar);

        garage._mountInfoDic = _playerls.Keys.ToDictionary(id => id, id => new MountInfo { _carId = id });
        saveMountInfo();
        EntityManager.Instance._userEntity._PRValue = garage._lastUseCar.getPRValue();
        DaoManager.Instance._userDao.savePR();
    }
}
