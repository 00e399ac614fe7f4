/*
 * Holds the waiting times and chances that govern how a computer driver uses held items, one row
 * type per item. Each MapColumns names its own columns first and then calls the base, which adds
 * the id and the check interval at the end. Time ranges arrive as text, and ParseCells splits them
 * into a minimum and a maximum through ParseRange, which throws FormatException on fewer than two
 * numbers. Missile, imprisonment, ice and airship inherit all of this from RivalAIData and differ
 * only in type.
 */
namespace Overdrift.Tables;

/// <summary>How long a driver waits with an item that is thrown at rivals: while one is near, while none is, and from then on.</summary>
public class RivalAIData : AIData
{
    public string _hasCarTime = "";
    public float _dontHasCarTime;
    public string _laterHasCarTime = "";

    /// <summary>
    /// Zero until ParseCells runs. "1.5,3" in _hasCarTime gives 1.5 and 3; the later pair comes
    /// from _laterHasCarTime in the same way.
    /// </summary>
    public float _hasCarMinTime;
    public float _hasCarMaxTime;
    public float _laterHasCarMinTime;
    public float _laterHasCarMaxTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _hasCarTime);
        columns.Add(ref _dontHasCarTime);
        columns.Add(ref _laterHasCarTime);
        // Comes last to match the file: the record reads three own columns, then _aiId and
        // _checkCD. Moving this call up would shift each column.
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_hasCarMinTime, _hasCarMaxTime) = ParseRange(_hasCarTime);
        (_laterHasCarMinTime, _laterHasCarMaxTime) = ParseRange(_laterHasCarTime);
    }
}

/// <summary>When a computer driver uses each item he holds: nitro.</summary>
public sealed class ItemNosAIData : AIData
{
    public string _randomTime = "";
    public float _probability;

    /// <summary>
    /// Both ends come from _randomTime; _probability is read as a number and needs no parsing.
    /// </summary>
    public float _minTime;
    public float _maxTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _randomTime);
        columns.Add(ref _probability);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_minTime, _maxTime) = ParseRange(_randomTime);
    }
}

/// <summary>Missile.</summary>
public sealed class ItemMissileAIData : RivalAIData;

/// <summary>Shield.</summary>
public sealed class ItemPotectAIData : AIData
{
    public float _probability;
    /// <summary>
    /// A "min,max" text, while its counterpart _dontHasMissileTime is a single number and is used
    /// as read.
    /// </summary>
    public string _hasMissileTime = "";
    public float _dontHasMissileTime;

    public float _hasMissileMinTime;
    public float _hasMissileMaxTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _probability);
        columns.Add(ref _hasMissileTime);
        columns.Add(ref _dontHasMissileTime);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_hasMissileMinTime, _hasMissileMaxTime) = ParseRange(_hasMissileTime);
    }
}

/// <summary>Imprisonment.</summary>
public sealed class ItemImprisonAIData : RivalAIData;

/// <summary>Shelter.</summary>
public sealed class ItemShelterAIData : AIData
{
    /// <summary>
    /// A single number rather than a range, so this row has no ParseCells of its own.
    /// </summary>
    public float _hasTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _hasTime);
        base.MapColumns(columns);
    }
}

/// <summary>Mine.</summary>
public sealed class ItemLandmineAIData : AIData
{
    public string _hasCarTime = "";
    public float _dontHasCar;

    /// <summary>
    /// The ends of _hasCarTime, set by ParseCells; _dontHasCar has no range and stays as read.
    /// </summary>
    public float _hasCarMinTime;
    public float _hasCarMaxTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _hasCarTime);
        columns.Add(ref _dontHasCar);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_hasCarMinTime, _hasCarMaxTime) = ParseRange(_hasCarTime);
    }
}

/// <summary>Ice on the road.</summary>
public sealed class ItemIceAIData : RivalAIData;

/// <summary>Airship.</summary>
public sealed class ItemAirshipAIData : RivalAIData;

/// <summary>Fake item box.</summary>
public sealed class ItemRandomMitemboxAIData : AIData
{
    public string _hasCarTime = "";
    public float _dontHasCarTime;

    /// <summary>
    /// Set from _hasCarTime only, so a changed text needs another ParseCells before these follow.
    /// </summary>
    public float _hasCarMinTime;
    public float _hasCarMaxTime;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _hasCarTime);
        columns.Add(ref _dontHasCarTime);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_hasCarMinTime, _hasCarMaxTime) = ParseRange(_hasCarTime);
    }
}

/// <summary>Shielded boost.</summary>
public sealed class ItemAccProtectAIData : AIData
{
    public string _time = "";

    public float _minTime;
    public float _maxTime;

    public override void MapColumns(Columns columns)
    {
        // The only column of its own, so a record is _time, _aiId, _checkCD.
        columns.Add(ref _time);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        (_minTime, _maxTime) = ParseRange(_time);
    }
}
