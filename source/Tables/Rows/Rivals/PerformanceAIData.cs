namespace Overdrift.Tables;

/// <summary>Makes a computer car faster or slower for a while.</summary>
public class PRAIData : AIData
{
    /// <summary>Seconds it lasts.</summary>
    public float _dt;

    /// <summary>0.1 is a tenth more, -0.1 a tenth less.</summary>
    public float _speedPrefPrec;

    public float _nosPrefPrec;
    public float _accPrefPrec;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _dt);
        columns.Add(ref _speedPrefPrec);
        columns.Add(ref _nosPrefPrec);
        columns.Add(ref _accPrefPrec);
        base.MapColumns(columns);
    }
}

/// <summary>The same, depending on the gap to the player and on how far is left.</summary>
public sealed class HPRAIData : PRAIData
{
    public float _AIGapDistance;
    public float _playerRemainDistance;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _AIGapDistance);
        columns.Add(ref _playerRemainDistance);
        base.MapColumns(columns);
    }
}

/// <summary>The same, depending on the gap to the player.</summary>
public sealed class LPRAIData : PRAIData
{
    public float _AIGapDistance;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _AIGapDistance);
        base.MapColumns(columns);
    }
}
