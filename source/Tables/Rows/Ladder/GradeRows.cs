namespace Overdrift.Tables;

/// <summary>A step of the ladder, shown as stars. The last four are the chances that a rival of this grade holds a special item.</summary>
public sealed class SmallGradeData : Row, IComparable<SmallGradeData>
{
    public short _grade;
    public short _min;

    /// <summary>-1 for the top grade.</summary>
    public short _max;

    public string _des = "";
    public float _goldCoefficient;
    public float _refitCoefficient;

    /// <summary>The most points one race can move.</summary>
    public float _k;

    public int _rage;
    public int _ghost;
    public int _bossy;
    public int _none;

    public int CompareTo(SmallGradeData? other) => _min.CompareTo(other?._min ?? short.MinValue);

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _grade);
        columns.Add(ref _min);
        columns.Add(ref _max);
        columns.Add(ref _des);
        columns.Add(ref _goldCoefficient);
        columns.Add(ref _refitCoefficient);
        columns.Add(ref _k);
        columns.Add(ref _rage);
        columns.Add(ref _ghost);
        columns.Add(ref _bossy);
        columns.Add(ref _none);
    }
}

/// <summary>A tier of the ladder with its emblem and awards.</summary>
public sealed class BigGradeData : Row
{
    public short _grade;

    /// <summary>Its small grades, low to high.</summary>
    public string _allGrade = "";

    public string _tex = "";
    public string _firAward = "";
    public string _firAwardDes = "";
    public string _award = "";
    public string _awardDes = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _grade);
        columns.Add(ref _allGrade);
        columns.Add(ref _tex);
        columns.Add(ref _firAward);
        columns.Add(ref _firAwardDes);
        columns.Add(ref _award);
        columns.Add(ref _awardDes);
    }
}

/// <summary>The result expected between two drivers whose scores differ by this much.</summary>
public sealed class ELOData : Row
{
    public int min;
    public int max;
    public float win;
    public float lose;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref min);
        columns.Add(ref max);
        columns.Add(ref win);
        columns.Add(ref lose);
    }
}
