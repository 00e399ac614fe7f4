/*
 * Writes a car as one line of text and reads such a line back into a car that can race. Both
 * writers, for the player's last car and for a random one, end in write, which fixes the order of
 * the fields. Reading goes through string2LadderPlayer, which checks the form of the text, and
 * getBaseCarinfo then checks driver and parts against the tables. A text that fails a check
 * throws, and callers have to be ready for that.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>
/// The text by which players see each other's cars: driver and level, all drivers with their levels, car, six parts and
/// four tuning values, with semicolons between them.
/// </summary>
public sealed partial class LadderProtocolBiz
{
    const int Fields = 14;

    static ModBiz parts => BusinessManager.Instance._modBiz;
    static MountBiz cars => BusinessManager.Instance._mountBiz;

    /// <summary>The player's own.</summary>
    public string ladderPlayer2String()
    {
        var roles = EntityManager.Instance._roleEntity;
        var car = EntityManager.Instance._mountEntity.getLastCar();
        // A car without an entry gets a fresh one, and its values are written. Speed and
        // acceleration share one value, and so do both nitro fields.
        var tuning = EntityManager.Instance._mountEntity._mountInfoDic.GetValueOrDefault(car._carID) ?? new();
        return write(roles._curRoleId, roles._roleMap[roles._curRoleId]._roleLevel,
            roles._roleMap.Where(role => role.Value._isUnLock).Select(role => (role.Key, role.Value._roleLevel)),
            car, tuning._speedDebug, tuning._speedDebug, tuning._nosDebug, tuning._nosDebug);
    }

    /// <summary>A stranger's.</summary>
    public string getRandomCarString()
    {
        const int levels = 20;
        byte level = (byte)RandomUtil.getRandomInteger(0, levels);
        // The upper bound is not drawn, so the list holds driver 1, or drivers 1 and 2, with
        // levels from 1 to 19.
        var roles = Enumerable.Range(1, RandomUtil.getRandomInteger(1, 3)).Select(id => ((byte)id, (byte)RandomUtil.getRandomInteger(1, levels)));
        var car = cars.randGetCar();
        return write(1, level, roles, car, car._maxSpeedDebug, car._maxAccDebug, car._nosTimeDebug, car._nosPerformanceDebug);
    }

    /// <summary>
    /// Three driver fields, the car, six parts and four tuning values make the 14 of Fields.
    /// string2LadderPlayer reads them by position, so a change of order or number has to be made in
    /// both. The invariant culture keeps the decimal point the same in every language.
    /// </summary>
    static string write(byte role, byte level, IEnumerable<(byte id, byte level)> roles, CarInfo car, params float[] tuning)
    {
        var ids = car._modIds;
        return string.Join(';', [
            role, level, string.Join(',', roles.Select(role => $"{role.id},{role.level}")),
            car._carID, ids._carShell, ids._carWheel, ids._carSpoiler, ids._carEmpennage, ids._carAirport, ids._carAirModel,
            .. tuning.Select(value => value.ToString("G7", CultureInfo.InvariantCulture)),
        ]);
    }

    /// <summary>Throws a <see cref="FormatException"/> for a text that isn't one.</summary>
    public LadderPlayerData string2LadderPlayer(string data)
    {
        string[] fields = data.Split(';');
        // Only too few fields are refused; any beyond the fourteenth are ignored.
        if (fields.Length < Fields) throw new FormatException($"\"{data}\" is no car: it has {fields.Length} fields");
        short Id(int field) => GenericityUtil.convertType<short>(fields[field]);
        // Both bounds are excluded: 0.99 passes, while 1 and -1 throw. NaN fails the comparison
        // too.
        float Tuning(int field) => GenericityUtil.convertType<float>(fields[field]) is > -1 and < 1 and var value
            ? value : throw new FormatException($"nobody can tune a car by {fields[field]}");
        var player = new LadderPlayerData
        {
            _roleId = GenericityUtil.convertType<byte>(fields[0]),
            _roleLevel = GenericityUtil.convertType<byte>(fields[1]),
            _carId = Id(3),
            _carShell = Id(4),
            _carWheel = Id(5),
            _carSpoiler = Id(6),
            _carEmpennage = Id(7),
            _carAirport = Id(8),
            _carAirModel = Id(9),
            _maxSpeedDebug = Tuning(10),
            _maxAccDebug = Tuning(11),
            _nosTimeDebug = Tuning(12),
            _nosPerformanceDebug = Tuning(13),
        };
        int[] levels = QVParseUtil.parseIntArray(fields[2]) ?? [];
        if (levels.Length % 2 != 0) throw new FormatException($"\"{fields[2]}\" lacks a driver's level");
        // Ids and levels alternate: "1,5,2,7" gives driver 1 level 5 and driver 2 level 7. If an
        // id comes twice, the later level stays.
        for (int i = 0; i < levels.Length; i += 2) player._roleMap[levels[i]] = levels[i + 1];
        return player;
    }

    /// <summary>The drivers' levels. Without any driver the first one counts, as a beginner.</summary>
    public Dictionary<int, int> getRole(string data) => string2LadderPlayer(data)._roleMap is { Count: > 0 } levels ? levels : new() { [0] = 0 };

    /// <summary>The car that such a text describes. It throws for one that nobody can have.</summary>
    public CarInfo getBaseCarinfo(string carStatus)
    {
        var player = string2LadderPlayer(carStatus);
        // Ids count from 0, so one equal to the number of drivers is already too high.
        if (player._roleId >= DaoManager.Instance._roleDao._roleList.Count) throw new FormatException($"there is no driver {player._roleId}");
        var ids = new CarModIds
        {
            _carShell = player._carShell,
            _carWheel = player._carWheel,
            _carSpoiler = player._carSpoiler,
            _carEmpennage = player._carEmpennage,
            _carAirport = player._carAirport,
            _carAirModel = player._carAirModel,
        };
        // Id 0 passes unchecked, as a place without a part to test. The others must fit this very
        // car before their details are looked up below.
        foreach (var (type, id) in ids.All())
            if (id != 0 && !parts.modIsCanUseByCar(player._carId, type, id)) throw new FormatException($"car {player._carId} takes no {type} {id}");
        return new()
        {
            _carID = player._carId,
            _curRoleId = player._roleId,
            _modIds = ids,
            _carModInfo = parts.getCarModInfoByIds(ids, player._carId),
            _maxSpeedDebug = player._maxSpeedDebug,
            _maxAccDebug = player._maxAccDebug,
            _nosTimeDebug = player._nosTimeDebug,
            _nosPerformanceDebug = player._nosPerformanceDebug,
        };
    }
}
