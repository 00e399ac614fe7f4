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
