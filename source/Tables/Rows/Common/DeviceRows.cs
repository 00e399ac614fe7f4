namespace Overdrift.Tables;

/// <summary>What a machine with this processor and graphics chip may draw. Empty names fit every machine.</summary>
public sealed class DeviceData : Row
{
    public short _id;
    public string _cpu = "";
    public string _gpu = "";
    public QualityLevel _level;
    public bool _isOpenFilter;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _cpu);
        columns.Add(ref _gpu);
        columns.Add(ref _level);
        columns.Add(ref _isOpenFilter);
    }
}

/// <summary>Where the mini-map sits on a screen of this shape.</summary>
public sealed class ResolutionData : Row
{
    public int _width;
    public int _height;
    public float _aspectRatio;
    public float _offsetX;
    public float _offsetY;
    public float _smallMapOffsetX;
    public float _smallMapOffsetY;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _width);
        columns.Add(ref _height);
        columns.Add(ref _aspectRatio);
        columns.Add(ref _offsetX);
        columns.Add(ref _offsetY);
        columns.Add(ref _smallMapOffsetX);
        columns.Add(ref _smallMapOffsetY);
    }
}
