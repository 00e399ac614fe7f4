namespace Overdrift.Tables;

/// <summary>The habits that make one kind of computer driver.</summary>
public sealed class AIGroupData : Row
{
    public short _aiGroupId;
    public string _aiListStr = "";

    /// <summary>A habit, and the position of its numbers in that habit's table.</summary>
    public Dictionary<AIConstant.AIType, short> _aiList = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _aiGroupId);
        columns.Add(ref _aiListStr);
    }

    public override void ParseCells()
    {
        _aiList = QVParseUtil.parseDictionary<AIConstant.AIType, short>(_aiListStr);
    }
}
