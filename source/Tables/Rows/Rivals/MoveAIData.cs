namespace Overdrift.Tables;

/// <summary>Where on the road a computer driver wants to be.</summary>
public sealed class MoveAIData : AIData
{
    public float _dt;
    public float _checkDistance;

    /// <summary>Two whole numbers, rising: the range a chance is drawn from.</summary>
    public string _probabilityStr = "";

    public int[] _probabilityArr = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _dt);
        columns.Add(ref _checkDistance);
        columns.Add(ref _probabilityStr);
        base.MapColumns(columns);
    }

    public override void ParseCells()
    {
        _probabilityArr = QVParseUtil.parseIntArray(_probabilityStr) ?? [];
    }
}

/// <summary>When a computer driver fires nitro.</summary>
public sealed class NosAIData : AIData
{
    public float _canUsePrec;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _canUsePrec);
        base.MapColumns(columns);
    }
}
