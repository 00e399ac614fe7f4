namespace Overdrift.Tables;

/// <summary>A lesson: its steps, when it starts, when it counts as learnt and when it starts anew.</summary>
public sealed class GuideRow : Row
{
    public int _guideId;
    public string _stepsStr = "", _conditionStr = "", _finishStr = "", _resetStr = "";
    /// <summary>For whom: 0 everybody, 1 beginners, 2 those who know a little.</summary>
    public byte _type;

    /// <summary>Kind and id of each.</summary>
    public List<(int Kind, int Id)> _steps = [];
    public List<UnlockConditions> _condition = [], _reset = [];
    public UnlockConditions _finish = new();

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _guideId);
        columns.Add(ref _stepsStr);
        columns.Add(ref _conditionStr);
        columns.Add(ref _type);
        columns.Add(ref _finishStr);
        columns.Add(ref _resetStr);
    }

    public override void ParseCells()
    {
        _steps = [.. (QVParseUtil.parseStringArray(_stepsStr, ';') ?? []).Select(step =>
            QVParseUtil.parseIntList(step) is [var kind, var id, ..] ? (kind, id) : throw new FormatException($"\"{step}\" is not a kind and an id"))];
        _condition = UnlockConditions.ParseList(_conditionStr);
        _finish = UnlockConditions.ParseList(_finishStr) is [var finish] ? finish : throw new FormatException($"\"{_finishStr}\" is not one condition");
        _reset = UnlockConditions.ParseList(_resetStr);
    }
}
