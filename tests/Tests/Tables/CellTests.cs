/*
 * Checks how QVParseUtil turns the text of a table cell into maps, lists, arrays, vectors and
 * curve keys, what it refuses, and how StageData.ParseCells builds a stage's conditions and
 * descriptions from such cells.
 */
using System.Numerics;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public class CellTests
{
    [Fact]
    public void Cells_read_as_lists_maps_and_vectors()
    {
        // A key may be an enum's number or its name.
        Assert.Equal(new() { [PropType.DIAMOND] = 100, [PropType.GOLD] = 5 }, QVParseUtil.parseDictionary<PropType, int>("26,100;GOLD,5"));
        Assert.Equal(new() { [3] = "a", [4] = "" }, QVParseUtil.parseSVDictionary<short>("3,a;4"));
        Assert.Equal(["1", "", "2"], QVParseUtil.parseStringArray("1,,2")!);
        Assert.Equal([StageConstant.ConditionType.RANK, StageConstant.ConditionType.DRIFT_METER], QVParseUtil.parseArray<StageConstant.ConditionType>("RANK,2")!);
        Assert.Equal(new Vector3(1, 2.5f, -3), QVParseUtil.parseVector3("1,2.5,-3,4"));
        Assert.Equal(new(1, 2, 0.5f, -0.5f, 0), QVParseUtil.parseAnimationCurve("0,0,0,1,0;1,2,0.5,-0.5,0")![1]);
        // An empty cell gives an empty map or list but a null array, so whoever parses an array
        // has to check.
        Assert.Empty(QVParseUtil.parseDictionary<PropType, int>(""));
        Assert.Empty(QVParseUtil.parseIntList(""));
        Assert.Null(QVParseUtil.parseIntArray(""));
        Assert.Equal(default, QVParseUtil.parseVector3(""));
    }

    /// <summary>
    /// Refused are an open end, a key given twice, a missing value, a word for a number, an unknown
    /// name and a space.
    /// </summary>
    [Theory]
    [InlineData("1,2;")]
    [InlineData("1,2;1,3")]
    [InlineData("1")]
    [InlineData("1,two")]
    [InlineData("SILVER,2")]
    [InlineData("1, 2")]
    public void A_malformed_map_is_refused(string cell) =>
        Assert.Throws<FormatException>(() => QVParseUtil.parseDictionary<PropType, int>(cell));

    [Fact]
    public void A_stage_knows_its_stars_in_both_languages()
    {
        var stage = new StageData { _passConditionStr = "1,3;2,200;6,3_4", _conditionDesStr = "甲;A,乙;B,丙;C" };
        stage.ParseCells();
        Assert.Equal([true, false, false], stage._passCondition.Select(condition => condition._isPassCondition));
        Assert.Equal([3f, 200f, 0f], stage._passCondition.Select(condition => condition._value));
        // The underscore splits 3_4 into _valueArr, and _value stays 0.
        Assert.Equal([3f, 4f], stage._passCondition[2]._valueArr);
        Assert.Equal(["甲", "乙", "丙"], stage._cnconditionDesArr);
        Assert.Equal(["A", "B", "C"], stage._enconditionDesArr);
    }
}
