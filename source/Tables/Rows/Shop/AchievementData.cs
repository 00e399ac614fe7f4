/*
 * Describes a goal, the numbers that complete it and its reward. MapColumns reads both as text,
 * and ParseCells then fills the list and the dictionary that code can work with.
 */
namespace Overdrift.Tables;

/// <summary>A goal with a reward.</summary>
public sealed class AchievementData : Row
{
    public byte _id;
    public AchievementConstant.AchievementType _type;
    public string _typeDes = "";
    public string _describe = "";

    /// <summary>The task, then its numbers.</summary>
    public string _completeDes = "";

    public string _reward = "";
    public string _icon = "";

    /// <summary>
    /// The first entry is the task and the rest are its numbers, so order matters.
    /// </summary>
    public List<int> _complete = [];
    /// <summary>
    /// Amount per kind of prop, parsed from _reward.
    /// </summary>
    public Dictionary<UserConstant.PropType, int> _rewardDic = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _type);
        columns.Add(ref _typeDes);
        columns.Add(ref _describe);
        columns.Add(ref _completeDes);
        columns.Add(ref _reward);
        columns.Add(ref _icon);
    }

    public override void ParseCells()
    {
        _complete = QVParseUtil.parseIntList(_completeDes);
        _rewardDic = QVParseUtil.parseDictionary<UserConstant.PropType, int>(_reward);
    }
}
