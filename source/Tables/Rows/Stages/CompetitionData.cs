namespace Overdrift.Tables;

/// <summary>What every race has: rivals, track, laps and grid. Each competition type adds its own.</summary>
public class CompetitionData : Row
{
    public byte _id;

    /// <summary>Positions in the table of computer cars.</summary>
    public string _npcArrStr = "";

    public byte _mapId;
    public byte _lap;

    /// <summary>The start grid of the track.</summary>
    public string _carPosition = "";

    public short[] _npcArr = [];

    /// <summary>For a race that differs from its row.</summary>
    public CompetitionData Copy() => (CompetitionData)MemberwiseClone();

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _npcArrStr);
        columns.Add(ref _mapId);
        columns.Add(ref _lap);
        columns.Add(ref _carPosition);
    }

    public override void ParseCells()
    {
        _npcArr = QVParseUtil.parseShortArray(_npcArrStr) ?? [];
    }
}

/// <summary>First over the line wins.</summary>
public sealed class ClasicalCompetitionData : CompetitionData;

/// <summary>Alone against the clock; every collision costs time.</summary>
public sealed class TimeCompetitionData : CompetitionData
{
    public float _totalTime;

    /// <summary>Collisions closer than this count once.</summary>
    public float _collIntervalTime;

    /// <summary>Seconds added for a collision.</summary>
    public float _reduceTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _totalTime);
        columns.Add(ref _collIntervalTime);
        columns.Add(ref _reduceTime);
        base.MapColumns(columns);
    }
}

/// <summary>At every given moment the last car is out.</summary>
public sealed class KnockoutCompetitionData : CompetitionData
{
    public string _weedoutTimeStr = "";

    public float[] _weedoutTimeArr = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _weedoutTimeStr);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        base.ParseCells();
        _weedoutTimeArr = QVParseUtil.parseFloatArray(_weedoutTimeStr) ?? [];
    }
}

/// <summary>Catch the one rival ahead.</summary>
public sealed class PursuitCompetitionData : CompetitionData
{
    public float _speedAdd;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _speedAdd);
        base.MapColumns(columns);
    }
}

/// <summary>A race with items on the road.</summary>
public sealed class ItemCompetitionData : CompetitionData
{
    /// <summary>The file below "Item/" that places them.</summary>
    public string _itemGroupId = "";

    public int _line;

    /// <summary>Seconds to finish after the winner has.</summary>
    public float _countDown;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _itemGroupId);
        columns.Add(ref _line);
        columns.Add(ref _countDown);
        base.MapColumns(columns);
    }
}

/// <summary>A driving test against an examiner's recorded lap.</summary>
public sealed class LicenseCompetitionData : CompetitionData
{
    public string _ghostFile = "";
    public float _raceTime;
    public float _endDistanceB;
    public float _endDistanceA;
    public float _breakAotoDriveTime;
    public float _speed;
    public float _ghostPos;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _ghostFile);
        columns.Add(ref _raceTime);
        columns.Add(ref _endDistanceB);
        columns.Add(ref _endDistanceA);
        columns.Add(ref _breakAotoDriveTime);
        columns.Add(ref _speed);
        columns.Add(ref _ghostPos);
        base.MapColumns(columns);
    }
}

/// <summary>A race between players whose cars steer themselves. It has no rivals of its own.</summary>
public sealed class PVPAutoDriveCompetitionData : CompetitionData
{
    public override void ParseCells() { }
}
