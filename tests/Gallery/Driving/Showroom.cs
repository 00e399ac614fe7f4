/*
 * Loads the tables of tracks, cars and parts, and builds cars from them with factory parts. Open
 * has to run before New, which looks up its parts in the lists that Open fills.
 */
namespace Overdrift.Gallery;

/// <summary>Every car as it comes from the works, and every track, without a player's career.</summary>
public static class Showroom
{
    public static List<MapData> Tracks { get; private set; } = [];
    public static List<MountData> Cars { get; private set; } = [];
    static List<ModData> shells = [], wheels = [];

    public static void Open()
    {
        TemplateReader.AddComponents(typeof(CarBase).Assembly);
        (DataFiles.Read, DataFiles.LogError) = (Assets.Read, Log.Error);
        RaceCareer.Current = new();
        QualityManager.Instance.genDefaultLevel(new DeviceInfoDesktopImpl(), TableFile.Load<DeviceData>("Device/device_quality_data.qv"));
        // The tables are read once and kept in static lists; the setup above is repeated at each
        // call.
        if (Cars.Count > 0) return;
        Tracks = TableFile.Load<MapData>("Stage/map_data.qv");
        Cars = TableFile.Load<MountData>("Car/mount_data.qv");
        shells = TableFile.Load<ModData>("Car/mod_shell.qv");
        wheels = TableFile.Load<ModData>("Car/mod_wheel.qv");
    }

    public static CarInfo New(MountData car)
    {
        var info = new CarInfo
        {
            _carID = car._mountID, _carType = CarInfo.CarType.PLAYER,
            _carModInfo = new() { _carShell = Part(shells, car._shellList), _carWheel = Part(wheels, car._wheelList) },
        };
        MountBiz.setBase(info, car);
        return info;
    }

    /// <summary>
    /// Takes the first part that the car lists as fitting. An empty list or an id without a row
    /// throws an exception.
    /// </summary>
    static string Part(List<ModData> parts, List<short> fitting) => parts.First(part => part._modID == fitting[0])._gamePrefab;
}
