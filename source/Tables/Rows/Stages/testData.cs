/*
 * Keeps one test row in private fields and shows it through read-only properties, so once
 * MapColumns has filled it, code outside cannot assign its values.
 */
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Tables;

/// <summary>A made-up stage with which designers try the way from a table to the game.</summary>
public sealed class testData : Row
{
    byte stage;
    string name = "";
    int rating;
    CompetitionType type;
    float number;
    int otherNumber;

    public byte _stageID => stage;
    public string _name => name;
    public int _recommendPR => rating;
    public CompetitionType _competitionType => type;
    public float data => number;
    public int _data2 => otherNumber;

    public override void MapColumns(Columns columns)
    {
        // The fields are named differently from the properties, so each column is given the
        // property's name; the ref must still point to the field, as a property cannot be passed
        // by ref.
        columns.Add(ref stage, nameof(_stageID));
        columns.Add(ref name, nameof(_name));
        columns.Add(ref rating, nameof(_recommendPR));
        columns.Add(ref type, nameof(_competitionType));
        columns.Add(ref number, nameof(data));
        columns.Add(ref otherNumber, nameof(_data2));
    }

    public override string ToString() => FormattableString.Invariant($"{_stageID} {_name}: {_competitionType}, {_recommendPR}, {data}, {_data2}");
}
