/*
 * Describes ranks: the scores each covers and what reaching it first pays. MapColumns reads the
 * text cells, then ParseCells turns them into numbers. The two rows differ in strictness: a rank
 * accepts a single score, while an award needs both amounts or throws FormatException.
 */
namespace Overdrift.Tables;

/// <summary>A line of the ranking list: an emblem and the scores it covers.</summary>
public sealed class RankingData : Row
{
    public short _id;
    public string _pictureName = "";
    public byte _grade;
    public string _scores = "";

    public int _minScore;
    public int _maxScore;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _pictureName);
        columns.Add(ref _grade);
        columns.Add(ref _scores);
    }

    public override void ParseCells()
    {
        var scores = QVParseUtil.parseIntArray(_scores) ?? throw new FormatException("a rank covers no scores");
        _minScore = scores[0];
        // A lone number is accepted: "3000" gives a minimum of 3000 and a maximum of 0, so 0 here
        // can mean that no second score was given.
        _maxScore = scores.Length > 1 ? scores[1] : 0;
    }
}

/// <summary>What a rank pays the first time.</summary>
public sealed class AwardData : Row
{
    public short _id;
    public string _pictureName = "";
    public string _awards = "";
    public string _awardDes = "";

    public int _firstGoldAward;
    public int _firstAppAward;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _pictureName);
        columns.Add(ref _awards);
        columns.Add(ref _awardDes);
    }

    public override void ParseCells()
    {
        (_firstGoldAward, _firstAppAward) = QVParseUtil.parseIntArray(_awards) is [var gold, var app, ..] ? (gold, app) : throw new FormatException($"\"{_awards}\" is not \"gold,mod points\"");
    }
}
