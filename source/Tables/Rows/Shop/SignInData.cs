/*
 * Holds the awards of one sign-in day in three groups: money, props and special. MapColumns reads
 * each group as an award text and a description text, and ParseCells turns them into a map of
 * amounts and an array of descriptions. Until it has run, the maps and arrays are empty.
 */
namespace Overdrift.Tables;

/// <summary>What a player gets for coming back on this day.</summary>
public sealed class SignInData : Row
{
    public byte _day;
    public string _moneyAwardsStr = "";
    public string _moenyAwardsDescStr = "";
    public string _propAwardsStr = "";
    public string _propAwardsDescStr = "";
    /// <summary>
    /// ParseCells does not look at this flag: the special texts are parsed on each day.
    /// </summary>
    public bool _isSpecialDay;
    public string _speicalAwardsStr = "";
    public string _speicalAwardsDescStr = "";

    /// <summary>
    /// The maps are keyed by prop type, so they have no positions to match against the description
    /// arrays.
    /// </summary>
    public Dictionary<UserConstant.PropType, int> _moneyAwardsMap = [];
    public Dictionary<UserConstant.PropType, int> _propAwardsMap = [];
    public Dictionary<UserConstant.PropType, int> _speicalAwardsMap = [];
    public string[] _moneyAwardsDescArr = [];
    public string[] _propAwardsDescArr = [];
    public string[] _speicalAwardsDescArr = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _day);
        columns.Add(ref _moneyAwardsStr);
        columns.Add(ref _moenyAwardsDescStr);
        columns.Add(ref _propAwardsStr);
        columns.Add(ref _propAwardsDescStr);
        columns.Add(ref _isSpecialDay);
        columns.Add(ref _speicalAwardsStr);
        columns.Add(ref _speicalAwardsDescStr);
    }

    public override void ParseCells()
    {
        _moneyAwardsMap = QVParseUtil.parseDictionary<UserConstant.PropType, int>(_moneyAwardsStr);
        _propAwardsMap = QVParseUtil.parseDictionary<UserConstant.PropType, int>(_propAwardsStr);
        _speicalAwardsMap = QVParseUtil.parseDictionary<UserConstant.PropType, int>(_speicalAwardsStr);
        // A null result becomes an empty array, so readers can take its length without a null
        // check.
        _moneyAwardsDescArr = QVParseUtil.parseStringArray(_moenyAwardsDescStr) ?? [];
        _propAwardsDescArr = QVParseUtil.parseStringArray(_propAwardsDescStr) ?? [];
        _speicalAwardsDescArr = QVParseUtil.parseStringArray(_speicalAwardsDescStr) ?? [];
    }
}
