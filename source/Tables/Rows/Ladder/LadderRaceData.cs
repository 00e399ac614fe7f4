/*
 * Ties spans of ladder scores to tracks and to groups of computer drivers. In both rows MapColumns
 * reads the cells in file order, and ParseCells then splits the range text into two numbers, which
 * stay zero until it has run. A range that yields fewer than two numbers throws FormatException,
 * and numbers past the second are ignored.
 */
namespace Overdrift.Tables;

/// <summary>A track of the ladder and the scores that meet on it.</summary>
public sealed class LadderRaceData : Row
{
    public byte _id;
    public StageConstant.CompetitionType _competitionType;
    public byte _competitionId;
    public string _name = "";
    public string _levelIcon = "";
    public string _length = "";
    public string _minAndMax = "";

    /// <summary>
    /// Cut from _minAndMax by ParseCells, not columns: "0,1200" gives 0 and 1200.
    /// </summary>
    public int min;
    public int max;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _competitionType);
        columns.Add(ref _competitionId);
        columns.Add(ref _name);
        columns.Add(ref _levelIcon);
        columns.Add(ref _length);
        columns.Add(ref _minAndMax);
    }

    public override void ParseCells()
    {
        (min, max) = QVParseUtil.parseIntArray(_minAndMax) is [var low, var high, ..] ? (low, high) : throw new FormatException($"\"{_minAndMax}\" is not a range \"min,max\"");
    }
}

/// <summary>The computer drivers that a score meets.</summary>
public sealed class LadderAIData : Row
{
    public short _id;
    public string _range = "";
    public string _ai = "";

    public float _min;
    public float _max;
    public int[] _aiGroup = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _range);
        columns.Add(ref _ai);
    }

    public override void ParseCells()
    {
        (_min, _max) = QVParseUtil.parseIntArray(_range) is [var low, var high, ..] ? (low, high) : throw new FormatException($"\"{_range}\" is not a range \"min,max\"");
        // Unlike the range, a null list is accepted and becomes an empty array, so readers can
        // loop without a null check.
        _aiGroup = QVParseUtil.parseIntArray(_ai) ?? [];
    }
}
