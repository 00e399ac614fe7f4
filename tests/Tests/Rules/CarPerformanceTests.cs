/*
 * Measures one car through the different rating methods of MountBiz and compares eight values with
 * numbers worked out by hand. The constructor gives the car round figures and clears the bonuses
 * of part 1 and of all driver steps, so a bare car shows its own values. A case then adds one
 * influence through Improve, Train, HireAllMen or Tune, or calls another rating method through
 * Other. The changes go into the shared tables and State, so they must be made before the
 * measuring call.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Tests;

/// <summary>What each kind of race makes of one and the same car.</summary>
public sealed class CarPerformanceTests : LoadedGame
{
    const short Car = 0, Part = 1;
    /// <summary>
    /// These figures differ from those of the car, so a result shows which of the two it was taken
    /// from.
    /// </summary>
    static readonly NpcCarData rival = new()
    {
        _maxSpeed = 60, _maxAcc = 30, _nosPerformance = 0.4f, _operationPerformance = 90, _accRatio = 5, _turnRatio = 6, _driftRatio = 7, _collisionRatio = 8,
    };

    public CarPerformanceTests()
    {
        var car = Tables._mountDao._cars[Car];
        (car._maxSpeed, car._maxAcc, car._nosPerformance, car._operationPerformance) = (50, 20, 0.5f, 100);
        (car._maxSpeedRate, car._maxAccRate, car._currentSpeedRate, car._nosDuring, car._suspParam) = (0.3f, 0.2f, 0.1f, 2, 9);
        (car._accRatio, car._turnRatio, car._driftRatio, car._collideRatio) = (1, 2, 3, 4);
        foreach (var type in Enum.GetValues<ModType>())
        {
            // Kinds of part without a table are passed over.
            if (Tables._modDao.Table(type) is not { } parts) continue;
            (parts[Part]._maxSpeed, parts[Part]._maxAcc, parts[Part]._nosPerformance, parts[Part]._operationPerformance) = (0, 0, 0, 0);
        }
        // Here the bonuses are text, except handling, so zero has to be written as "0".
        foreach (var step in Tables._roleDao._roleUpgradeMap.Values)
            (step._maxSpeed, step._maxAcc, step._nosPerformance, step._operationPerformance) = ("0", "0", "0", 0);
    }

    /// <summary>
    /// The shell and wheel are part 1, whose bonuses are cleared, so they add nothing. The 77 is a
    /// marker: it shows through in the "rival of its car" case, where the rating leaves this field
    /// alone, and is overwritten in the others that start from here.
    /// </summary>
    static CarInfo Fitted(short spoiler = 0) => new()
    {
        _carID = Car, _currentSpeedBase = 77,
        _modIds = { _carShell = Part, _carWheel = Part, _carSpoiler = spoiler },
    };

    /// <summary>
    /// Runs the change before the car is rated, since the rating reads the tables and State at that
    /// moment.
    /// </summary>
    static CarInfo Player(Action? change = null, short spoiler = 0)
    {
        change?.Invoke();
        var car = Fitted(spoiler);
        Rules._mountBiz.getCarPerformanceByMod(car);
        return car;
    }

    static CarInfo Other(Action<MountBiz, CarInfo> measure)
    {
        var car = Fitted();
        measure(Rules._mountBiz, car);
        return car;
    }

    /// <summary>
    /// Gives +10% speed, +20% acceleration and +50% nitro: 50 becomes 55, 20 becomes 24 and nitro
    /// goes from 1 to 1.5. The nitro bonus also scales its three base values, such as 0.2 to 0.3.
    /// </summary>
    static void Improve()
    {
        var part = Tables._modDao._spoilerDic[Part];
        (part._maxSpeed, part._maxAcc, part._nosPerformance, part._operationPerformance) = (0.1f, 0.2f, 0.5f, 10);
    }

    /// <summary>
    /// The row that counts is one step below the level: level 2 uses "0_1". The ladder case trains
    /// "0_4" and passes level 5 itself, so the level 2 stored here must not be the one used there.
    /// </summary>
    static void Train(string step, byte level = 2)
    {
        (State._roleEntity._roleMap[0]._isUnLock, State._roleEntity._roleMap[0]._roleLevel) = (true, level);
        var row = Tables._roleDao._roleUpgradeMap[step];
        (row._maxSpeed, row._maxAcc, row._nosPerformance, row._operationPerformance) = ("0.1", "0.2", "0.5", 10);
    }

    /// <summary>
    /// Only the expected threshold gets the usual bonus. The other two hold 9s, so reading the
    /// wrong text would give a speed of 50 x 10 = 500 and not 55.
    /// </summary>
    static void HireAllMen(byte level, short text)
    {
        for (byte id = 0; id < 3; id++) (State._roleEntity._roleMap[id]._isUnLock, State._roleEntity._roleMap[id]._roleLevel) = (true, level);
        foreach (short each in new[] { CommonDao.ROLE_ALL_VALUE, CommonDao.ROLE_ALL_11_VALUE, CommonDao.ROLE_ALL_16_VALUE })
            Tables._commonDao._commonDic[each] = each == text ? "0.1,0.2,0.5,10" : "9,9,9,9";
    }

    /// <summary>
    /// Tuning takes as much as it gives: speed +0.1 turns 50 into 55 but acceleration 20 into 18,
    /// and nitro +0.5 halves its duration from 2 to 1.
    /// </summary>
    static void Tune(float speed, float nos) => State._mountEntity._mountInfoDic[Car] = new() { _speedDebug = speed, _nosDebug = nos };

    /// <summary>Speed, acceleration, nitro, handling; nitro's acceleration, speed and base; its duration.</summary>
    public static TheoryData<string, Func<CarInfo>, float[]> Cases => new()
    {
        { "bare", () => Player(), [50, 20, 1, 100, 0.2f, 0.3f, 0.1f, 2] },
        { "part", () => Player(Improve, Part), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 2] },
        { "driver", () => Player(() => Train("0_1")), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 2] },
        { "driver not hired", () => Player(() => { Train("0_1"); State._roleEntity._roleMap[0]._isUnLock = false; }), [50, 20, 1, 100, 0.2f, 0.3f, 0.1f, 2] },
        { "all men", () => Player(() => HireAllMen(1, CommonDao.ROLE_ALL_VALUE)), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 2] },
        { "all men at 11", () => Player(() => HireAllMen(11, CommonDao.ROLE_ALL_11_VALUE)), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 2] },
        { "all men at 16", () => Player(() => HireAllMen(16, CommonDao.ROLE_ALL_16_VALUE)), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 2] },
        { "tuned", () => Player(() => Tune(0.1f, 0.5f)), [55, 18, 1.5f, 100, 0.3f, 0.45f, 0.15f, 1] },
        { "another car's record", () => Other((biz, car) => { (car._maxSpeedDebug, car._nosPerformanceDebug, car._nosTimeDebug) = (0.1f, 0.5f, -0.5f); biz.getCarPerformanceByMod(car); }), [50, 20, 1, 100, 0.2f, 0.3f, 0.1f, 2] },
        { "ladder", () => Other((biz, car) => { Train("0_4"); car._nosTimeDebug = 0.5f; biz.getCarPerformanceForRank(car, new() { [0] = 5 }); }), [55, 24, 1.5f, 110, 0.3f, 0.45f, 0.15f, 3] },
        { "ladder, driver unknown", () => Other((biz, car) => { car._curRoleId = 3; biz.getCarPerformanceForRank(car, new() { [0] = 5 }); }), [50, 20, 1, 100, 0.2f, 0.3f, 0.1f, 2] },
        { "rival", () => Other((biz, car) => biz.getNPCCarPerformanceByMod(car, rival)), [60, 30, 0.4f, 90, 0.4f, 0.4f, 0.4f, 1] },
        { "rival of its car", () => Other((biz, car) => biz.getNPCCarPerformanceByMod(car, new Dictionary<int, int>())), [50, 20, 1.5f, 100, 0.2f, 0.3f, 77, 1] },
        { "ghost design", () => Other((biz, car) => { GhostData4Des._acc = 0.5f; biz.getCarPerformanceInit(car); }), [50, 30, 1.5f, 100, 0.3f, 0.45f, 0.15f, 1] },
        { "test race", () => Other((biz, car) => biz.getCarPerformancePVPTest(car)), [50, 20, 0.5f, 100, 0.1f, 0.15f, 0.05f, 2] },
        { "from the works", () => Rules._mountBiz.getCarInfoByID(Car), [50, 20, 0.5f, 100, 0.2f, 0.3f, 0.1f, 2] },
    };

    /// <summary>
    /// The cases hold delegates, which cannot be serialised for discovery, hence the flag. They
    /// also delay the measuring until the constructor has prepared the tables.
    /// </summary>
    [Theory, MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void Each_race_rates_the_car_its_own_way(string race, Func<CarInfo> measure, float[] expected)
    {
        var car = measure();
        float[] found =
        [
            car._maxSpeed, car._maxAcc, car._nosPerformance, car._operationPerformance,
            car._maxAccNosBase, car._maxSpeedNosBase, car._currentSpeedBase, car._nosDuringRatio,
        ];
        for (int i = 0; i < expected.Length; i++) Assert.True(MathF.Abs(found[i] - expected[i]) < 1e-4f, $"{race}: value {i} is {found[i]}, not {expected[i]}");
        // Grip and collision values come from the rival's data in the "rival" case alone; the
        // other cases keep the car's own 1 and 4.
        Assert.Equal(race == "rival" ? (5f, 8f) : (1f, 4f), (car._accRatio, car._collisionRatio));
    }
}
