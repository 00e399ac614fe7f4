namespace Overdrift.Tables;

/// <summary>One thing to hold before a function opens or a lesson starts.</summary>
public sealed class UnlockConditions
{
    public ConditionType _type;
    public List<int> _param = [];

    /// <summary>"type,param,param;type,param"</summary>
    public static List<UnlockConditions> ParseList(string text) =>
        [.. (QVParseUtil.parseStringArray(text, ';') ?? []).Select(Parse)];

    static UnlockConditions Parse(string text)
    {
        var parts = QVParseUtil.parseStringList(text);
        if (parts.Count == 0) throw new FormatException("a condition is empty");
        return new()
        {
            _type = GenericityUtil.convertType<ConditionType>(parts[0]),
            _param = parts.ConvertAll(GenericityUtil.convertType<int>)[1..],
        };
    }
}

/// <summary>A part of the game that opens when its conditions hold. The player's state keeps these rows.</summary>
public sealed class FunctionData
{
    public Function _function;

    /// <summary>True once open.</summary>
    public bool _isLock;

    public List<UnlockConditions> _conditions = [];
    public List<UnlockConditions> _finish = [];
}

/// <summary>A line of the table that new players start from.</summary>
public sealed class FunctionRow : Row
{
    public int _function;
    public string _conditions = "";

    public FunctionData _data = new();

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _function);
        columns.Add(ref _conditions);
    }

    public override void ParseCells() => _data = new()
    {
        _function = (Function)_function,
        _conditions = UnlockConditions.ParseList(_conditions),
    };
}
