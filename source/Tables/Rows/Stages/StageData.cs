namespace Overdrift.Tables;

/// <summary>A stage of the career: which race it is, what its three stars ask for and what it pays.</summary>
public sealed class StageData : Row
{
    /// <summary>1 for the first line, 2 for the second …</summary>
    public byte _stageID;

    public StageConstant.CompetitionType _competitionType;

    /// <summary>Position in the list of its competition type, from 0.</summary>
    public byte _competitionId;

    public string _name = "";
    public string _typeName = "";
    public int _recommendPR;
    public string _levelIcon = "";

    /// <summary>"type,value;type,value;type,value"; the first one passes the stage.</summary>
    public string _passConditionStr = "";

    public string _passAwardStr = "";

    /// <summary>Two numbers that make gold of a place.</summary>
    public string _passArawdParamStr = "";

    /// <summary>"中文;English" for each star.</summary>
    public string _conditionDesStr = "";

    public string _resultStatisticsStr = "";

    /// <summary>Gold for each unit, the most units paid, a base.</summary>
    public string _resultStatisticsParamStr = "";

    public string _resultStatisticsDesStr = "";
    public string _conditionDesStr2 = "";

    public List<StageCondition> _passCondition = [];
    public Dictionary<UserConstant.PropType, int> _passAward = [];
    public float[] _passArawdParamsArr = [];
    public string[] _conditionDesArr = [];
    public string[] _cnconditionDesArr = [];
    public string[] _enconditionDesArr = [];
    public string[] _conditionDesArr2 = [];
    public StageConstant.ConditionType[] _resultStatisticsArr = [];
    public float[] _resultStatisticsParamsArr = [];
    public string[] _resultStatisticsDesArr = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _stageID);
        columns.Add(ref _competitionType);
        columns.Add(ref _competitionId);
        columns.Add(ref _name);
        columns.Add(ref _typeName);
        columns.Add(ref _recommendPR);
        columns.Add(ref _levelIcon);
        columns.Add(ref _passConditionStr);
        columns.Add(ref _passAwardStr);
        columns.Add(ref _passArawdParamStr);
        columns.Add(ref _conditionDesStr);
        columns.Add(ref _resultStatisticsStr);
        columns.Add(ref _resultStatisticsParamStr);
        columns.Add(ref _resultStatisticsDesStr);
        columns.Add(ref _conditionDesStr2);
    }

    public override void ParseCells()
    {
        _passArawdParamsArr = QVParseUtil.parseFloatArray(_passArawdParamStr) ?? [];
        _passAward = QVParseUtil.parseDictionary<UserConstant.PropType, int>(_passAwardStr);
        _conditionDesArr = QVParseUtil.parseStringArray(_conditionDesStr) ?? [];
        _conditionDesArr2 = QVParseUtil.parseStringArray(_conditionDesStr2) ?? [];
        _cnconditionDesArr = Array.ConvertAll(_conditionDesArr, text => text.Split(';')[0]);
        _enconditionDesArr = Array.ConvertAll(_conditionDesArr, text => text.Split(';') is [_, var english, ..] ? english : "");
        _resultStatisticsArr = QVParseUtil.parseArray<StageConstant.ConditionType>(_resultStatisticsStr) ?? [];
        _resultStatisticsDesArr = QVParseUtil.parseStringArray(_resultStatisticsDesStr) ?? [];
        _resultStatisticsParamsArr = QVParseUtil.parseFloatArray(_resultStatisticsParamStr) ?? [];
        _passCondition = StageCondition.ParseList(_passConditionStr);
    }
}
