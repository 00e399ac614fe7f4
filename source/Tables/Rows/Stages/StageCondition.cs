/*
 * Turns a stage's condition text into the list that StageData.ParseCells keeps as _passCondition.
 * ParseList splits at semicolons, then at commas, and picks the form of the value by the condition
 * type.
 */
namespace Overdrift.Tables;

/// <summary>What one star of a stage asks for.</summary>
public sealed class StageCondition
{
    public bool _isPassCondition;
    public StageConstant.ConditionType _type;
    public float _value;

    /// <summary>The car grades that do, for a star that asks for a certain car.</summary>
    public float[] _valueArr = [];

    public static List<StageCondition> ParseList(string text)
    {
        var conditions = new List<StageCondition>();
        foreach (var entry in QVParseUtil.parseStringArray(text, ';') ?? [])
        {
            // Parts after the second are ignored; an entry without a comma throws, and
            // TableFile.Read adds the path and record number to the message.
            if (entry.Split(',') is not [var type, var value, ..]) throw new FormatException($"\"{entry}\" is not a condition \"type,value\"");
            var condition = new StageCondition
            {
                _isPassCondition = conditions.Count == 0,
                _type = GenericityUtil.convertType<StageConstant.ConditionType>(type),
            };
            // For this type "3_4" becomes [3, 4] in _valueArr and _value stays 0; other types fill
            // _value and leave the array empty.
            if (condition._type == StageConstant.ConditionType.USE_CAR_STAR)
                condition._valueArr = Array.ConvertAll(value.Split('_'), GenericityUtil.convertType<float>);
            else
                condition._value = GenericityUtil.convertType<float>(value);
            conditions.Add(condition);
        }
        return conditions;
    }
}
