namespace Overdrift.Game;

/// <summary>One car as the whole game passes it round: model, fitted parts, how it drives, and who sits in it.</summary>
public class CarInfo
{
    public enum CarType { UNKNOWN, PLAYER, NPC, GHOST, NET_OPP }

    /// <summary>Tells the drivers of one race apart; 0 is the player.</summary>
    public int _carUID { get; set; }
    public CarModInfo _carModInfo { get; set; } = new();

    public float _accRatio;
    public float _turnRatio;
    public float _driftRatio;
    public float _collisionRatio;
    public float _scale = 1;

    public float _suspParam { get; set; }
    public short _aiGroupId { get; set; }
    public int _wayNo { get; set; }
    public string? _carSmallMapPic { get; set; }

    public float _maxTurnTime => 3000 / (_operationPerformance + 500);
    public float _minTurnRadius => MathF.Sqrt(_collisionRatio) * 30000 / (_operationPerformance + 3000);

    public short _carID { get; set; }
    public CarModIds _modIds = new();

    public string _nickName = "";
    public int _headId;
    public string? _headUrl;
    public CarType _carType { get; set; }
    public string? _id;
    public int _integral;
    public int _curRoleId;

    /// <summary>Names the cached photo of this look; the front spoiler is too low to be seen on it.</summary>
    public ulong _carCacheImgID => (ulong)((long)_carID | (long)_modIds._carShell << 5 | (long)_modIds._carWheel << 10
        | (long)_modIds._carSpoiler << 15 | (long)_modIds._carEmpennage << 20 | (long)_modIds._carAirport << 25 | (long)_carModInfo._sparePaint << 30);

    public float _maxSpeed { get; set; }
    public float _maxAcc { get; set; }
    public float _nosPerformance { get; set; }
    public float _operationPerformance { get; set; }

    /// <summary>By how much a ladder opponent was made stronger or weaker; the rating looks through it.</summary>
    public float _formanceScale { get; set; } = 1;

    public float _maxSpeedNosBase { get; set; }
    public float _maxAccNosBase { get; set; }
    public float _currentSpeedBase { get; set; }
    public float _nosDuringRatio { get; set; }

    public float _maxSpeedDebug { get; set; }
    public float _maxAccDebug { get; set; }
    public float _nosTimeDebug { get; set; }
    public float _nosPerformanceDebug { get; set; }

    /// <summary>Seconds until the steering is as tight as it gets, at speed v.</summary>
    public float maxTurnTime(float v, float const6, float const1600) => 3000 / (v * const6 * 3.6f + const1600 + 500);

    /// <summary>The tightest circle in metres, at speed v.</summary>
    public float minTurnRadius(float v, float const6, float const1600) =>
        MathF.Sqrt(_collisionRatio) * 30000 / (v * const6 * 3.6f + const1600 + 3000);

    /// <summary>The rating that players compare.</summary>
    public int getPRValue() => (int)(3 * ((double)(_maxSpeed / _formanceScale) * 3.6 / 1.46
        + (double)(_maxAcc / _formanceScale) / 0.189 + (double)(_maxSpeedNosBase / _formanceScale) / 0.0016) - 900);

    public void changeSpeedPref(float perc) => _maxSpeed += _maxSpeed * perc;
    public void changeNosPref(float perc) => scaleNos(1 + perc);
    public void changeAccPref(float perc) => _maxAcc += _maxAcc * perc;
    public void resumeSpeedPref(float perc) => _maxSpeed /= perc + 1;
    public void resumeNosPref(float perc) => scaleNos(1 / (1 + perc));
    public void resumeAccPref(float perc) => _maxAcc /= perc + 1;

    /// <summary>All that nitro does was worked out from its performance.</summary>
    void scaleNos(float by)
    {
        _nosPerformance *= by;
        (_maxSpeedNosBase, _maxAccNosBase, _currentSpeedBase) = (_maxSpeedNosBase * by, _maxAccNosBase * by, _currentSpeedBase * by);
    }

    /// <summary>What a race needs to know; whoever races with the copy works out its nitro anew.</summary>
    public CarInfo cloneSelf() => new()
    {
        _carUID = _carUID,
        _carModInfo = _carModInfo.cloneSelf(),
        _modIds = _modIds.cloneSelf(),
        _accRatio = _accRatio,
        _turnRatio = _turnRatio,
        _driftRatio = _driftRatio,
        _collisionRatio = _collisionRatio,
        _carID = _carID,
        _maxSpeed = _maxSpeed,
        _maxAcc = _maxAcc,
        _nosPerformance = _nosPerformance,
        _operationPerformance = _operationPerformance,
        _suspParam = _suspParam,
        _maxSpeedNosBase = _maxSpeedNosBase,
        _maxAccNosBase = _maxAccNosBase,
        _maxSpeedDebug = _maxSpeedDebug,
        _maxAccDebug = _maxAccDebug,
        _nosTimeDebug = _nosTimeDebug,
        _nosPerformanceDebug = _nosPerformanceDebug,
        _nickName = _nickName,
        _carType = _carType,
        _headId = _headId,
    };
}
