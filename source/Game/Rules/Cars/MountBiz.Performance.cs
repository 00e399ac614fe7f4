using System.Globalization;
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>How a car drives: what its works, its parts, its driver and its tuning make of it.</summary>
public sealed partial class MountBiz
{
    /// <summary>The abilities as the car table has them.</summary>
    public static void setBase(CarInfo info, MountData car)
    {
        (info._maxSpeed, info._maxAcc) = (car._maxSpeed, car._maxAcc);
        (info._nosPerformance, info._operationPerformance) = (car._nosPerformance, car._operationPerformance);
        setHandling(info, car);
        setNitro(info, car, 1);
        (info._suspParam, info._nosDuringRatio) = (car._suspParam, car._nosDuring);
    }

    static void setHandling(CarInfo info, MountData car)
        => (info._accRatio, info._turnRatio, info._driftRatio, info._collisionRatio) = (car._accRatio, car._turnRatio, car._driftRatio, car._collideRatio);

    static void setNitro(CarInfo info, MountData car, float strength)
    {
        info._maxAccNosBase = car._maxAccRate * strength;
        info._maxSpeedNosBase = car._maxSpeedRate * strength;
        info._currentSpeedBase = car._currentSpeedRate * strength;
    }

    /// <summary>The player's car.</summary>
    public void getCarPerformanceByMod(CarInfo info)
    {
        var roles = BusinessManager.Instance._roleBiz;
        float[] set = roles.isLimitcombination16() ? roles.getLimitPrefAdd_lv16()
            : roles.isLimitcombination11() ? roles.getLimitPrefAdd_lv11()
            : roles.isLimitcombination() ? roles.getLimitPrefAdd() : [0, 0, 0, 0];
        var tuning = garage._mountInfoDic.GetValueOrDefault(info._carID);
        // The same record may have been another car a moment ago.
        (info._maxSpeedDebug, info._nosPerformanceDebug) = (tuning?._speedDebug ?? 0, tuning?._nosDebug ?? 0);
        (info._maxAccDebug, info._nosTimeDebug) = (-info._maxSpeedDebug, -info._nosPerformanceDebug);
        setEquipped(info, roles.getCurrentRolePerformance(), set);
        info._suspParam = getCarDataById(info._carID)._suspParam;
    }

    /// <summary>A ladder opponent's car. A driver that his levels do not name drives like a beginner.</summary>
    public void getCarPerformanceForRank(CarInfo info, Dictionary<int, int> roleMap)
    {
        var roles = BusinessManager.Instance._roleBiz;
        float[] set = roles.isLimitcombination16(roleMap) ? roles.getLimitPrefAdd_lv16()
            : roles.isLimitcombination11(roleMap) ? roles.getLimitPrefAdd_lv11()
            : roleMap.Count == DaoManager.Instance._roleDao._roleList.Count ? roles.getLimitPrefAdd() : [0, 0, 0, 0];
        var role = roles.getRolePerformance((byte)info._curRoleId, (byte)roleMap.GetValueOrDefault(info._curRoleId));
        setEquipped(info, role, set);
    }

    /// <summary>Tuning for speed costs acceleration, tuning for a stronger nitro makes it shorter.</summary>
    static void setEquipped(CarInfo info, RoleUpgradeData? role, float[] set)
    {
        var car = cars._cars[info._carID];
        Span<float> sum = stackalloc float[4];
        foreach (var (type, id) in info._modIds.All())
        {
            foreach (var (key, value) in parts.getModPerfoprmance(type, id)) sum[key - 1] += value;
        }

        info._maxSpeed = car._maxSpeed * (sum[0] + 1 + number(role?._maxSpeed) + set[0]) * (1 + info._maxSpeedDebug);
        info._maxAcc = car._maxAcc * (sum[1] + 1 + number(role?._maxAcc) + set[1]) * (1 - info._maxSpeedDebug);
        info._nosPerformance = (sum[2] + 1 + number(role?._nosPerformance) + set[2]) * (1 + info._nosPerformanceDebug);
        info._operationPerformance = car._operationPerformance + sum[3] + (role?._operationPerformance ?? 0) + set[3];
        setHandling(info, car);
        setNitro(info, car, info._nosPerformance);
        if (info._nosPerformanceDebug != 0) info._nosTimeDebug = -info._nosPerformanceDebug;
        info._nosDuringRatio = car._nosDuring * BusinessManager.Instance._roleBiz.getNosAccTimeRatio() * (1 + info._nosTimeDebug);
    }

    static float number(string? text) => text == null ? 0 : float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>The rating of the player's car, for comparing parts.</summary>
    public float garageViewCarInfo(CarInfo info)
    {
        getCarPerformanceByMod(info);
        return info.getPRValue();
    }

    /// <summary>A computer driver's car: its line in the table of rivals says how strong it is, whatever car it is.</summary>
    public void getNPCCarPerformanceByMod(CarInfo info, NpcCarData cardata)
    {
        (info._maxSpeed, info._maxAcc) = (cardata._maxSpeed, cardata._maxAcc);
        (info._nosPerformance, info._operationPerformance) = (cardata._nosPerformance, cardata._operationPerformance);
        (info._accRatio, info._turnRatio) = (cardata._accRatio, cardata._turnRatio);
        (info._driftRatio, info._collisionRatio) = (cardata._driftRatio, cardata._collisionRatio);
        info._maxAccNosBase = info._maxSpeedNosBase = info._currentSpeedBase = info._nosPerformance;
        (info._suspParam, info._nosDuringRatio) = (getCarDataById(info._carID)._suspParam, 1);
    }

    /// <summary>A computer driver in a car as it leaves the works.</summary>
    public void getNPCCarPerformanceByMod(CarInfo info, Dictionary<int, int> roleMap)
    {
        var (car, speedBase) = (getCarDataById(info._carID), info._currentSpeedBase);
        setBase(info, car);
        info._nosPerformance = car._nosPerformance + 1;
        (info._currentSpeedBase, info._nosDuringRatio) = (speedBase, 1);
    }

    /// <summary>The car that designers record ghosts with.</summary>
    public void getCarPerformanceInit(CarInfo info)
    {
        var car = getCarDataById(info._carID);
        info._maxSpeed = car._maxSpeed * (1 + GhostData4Des._maxSpeed);
        info._maxAcc = car._maxAcc * (1 + GhostData4Des._acc);
        info._nosPerformance = car._nosPerformance * (1 + GhostData4Des._nos) + 1;
        info._operationPerformance = car._operationPerformance * (1 + GhostData4Des._opera);
        setHandling(info, car);
        setNitro(info, car, info._nosPerformance);
        (info._suspParam, info._nosDuringRatio) = (car._suspParam, 1);
    }

    /// <summary>Test races, in which all drive the same.</summary>
    public void getCarPerformancePVPTest(CarInfo info)
    {
        var car = getCarDataById(info._carID);
        setBase(info, car);
        setNitro(info, car, car._nosPerformance);
    }
}
