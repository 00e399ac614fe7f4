namespace Overdrift.Tables;

/// <summary>A ready-made car for races between players.</summary>
public sealed class PVPCarData : Row
{
    public short _pvpId;
    public short _carId;

    /// <summary>Shell, wheel, spoiler, empennage, air intake, front spoiler.</summary>
    public string _mods = "";

    public string _carSmallMapPic = "";
    public string _carPicName = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _pvpId);
        columns.Add(ref _carId);
        columns.Add(ref _mods);
        columns.Add(ref _carSmallMapPic);
        columns.Add(ref _carPicName);
    }
}

/// <summary>What a car to own is besides its driving: the thing in the wallet that stands for it, how it can be won, how it sounds.</summary>
public sealed class OwnCarData : Row
{
    public short _carId;
    public UserConstant.PropType _thing;

    /// <summary>A ticket can draw it.</summary>
    public bool _inLottery;

    /// <summary>The engine's recordings: four, eight, twelve or electric.</summary>
    public string _engine = "";

    /// <summary>How high it sounds; 1 as it was recorded.</summary>
    public float _enginePitch;

    /// <summary>1, 4, 5 or 6.</summary>
    public byte _gears;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _carId);
        columns.Add(ref _thing);
        columns.Add(ref _inLottery);
        columns.Add(ref _engine);
        columns.Add(ref _enginePitch);
        columns.Add(ref _gears);
    }
}

/// <summary>How strong a computer driver's car is and which group of habits drives it.</summary>
public sealed class NpcCarData : Row
{
    public short _carId;
    public short _aiGroupId;
    public float _accRatio;
    public float _turnRatio;
    public float _driftRatio;
    public float _collisionRatio;
    public float _maxSpeed;
    public float _maxAcc;
    public float _nosPerformance;
    public float _operationPerformance;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _carId);
        columns.Add(ref _aiGroupId);
        columns.Add(ref _accRatio);
        columns.Add(ref _turnRatio);
        columns.Add(ref _driftRatio);
        columns.Add(ref _collisionRatio);
        columns.Add(ref _maxSpeed);
        columns.Add(ref _maxAcc);
        columns.Add(ref _nosPerformance);
        columns.Add(ref _operationPerformance);
    }
}
