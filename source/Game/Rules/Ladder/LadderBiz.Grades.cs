namespace Overdrift.Game;

/// <summary>Tiers of the ladder, and the grades in them that are shown as stars.</summary>
public sealed partial class LadderBiz
{
    static bool holds(SmallGradeData grade, int x) => grade._min <= x && (x <= grade._max || grade._max < 0);
    static bool isWithin(SmallGradeData grade, int x) => grade._min <= x && x <= grade._max;

    /// <summary>Counted from 1; 0 below all grades.</summary>
    public int getGrade(int x)
    {
        for (int key = 0; key < tables._smallMap.Count; key++)
        {
            var grade = tables._smallMap[key];
            if (grade._min <= x && (x <= grade._max || grade._max < grade._min)) return key + 1;
        }
        return 0;
    }

    public SmallGradeData? getSmall(int x) => grades.FirstOrDefault(grade => holds(grade, x));
    public SmallGradeData? getSmallMap(int x) => grades.LastOrDefault(grade => holds(grade, x));
    static IEnumerable<SmallGradeData> grades => Enumerable.Range(0, tables._smallMap.Count).Select(key => tables._smallMap[key]);

    public string getGradeDesByInternal(int x) => getSmallMap(x)?._des ?? "";
    public string getGradeDes(int grade) => tables._smallMap[grade]._des;
    public float getGoldCoefficient(int x) => getSmall(x)?._goldCoefficient ?? 1;
    public float getRefitCoefficient(int x) => getSmall(x)?._refitCoefficient ?? 1;

    /// <summary>The tier of a score. The top one has a single grade, open upwards.</summary>
    public LadderRuleData? getLevelData(int x)
        => tables._ladderRuleMap.Find(tier => tier._smallMap.Exists(grade => isWithin(grade, x)) || (tier._smallMap is [var only] && only._min <= x));

    /// <summary>Stars within the tier: none at the top, −1 below all tiers.</summary>
    public int getStar(int x)
    {
        foreach (var tier in tables._ladderRuleMap)
        {
            int place = tier._smallMap.FindIndex(grade => isWithin(grade, x));
            if (place >= 0) return place + 1;
            if (tier._smallMap is [var only] && only._max <= x) return 0;
        }
        return -1;
    }

    /// <summary>The same for a grade.</summary>
    public int getNum(SmallGradeData grade)
    {
        foreach (var tier in tables._ladderRuleMap)
        {
            int place = tier._smallMap.FindIndex(other => other._min == grade._min);
            if (place >= 0) return grade._max < 0 ? 0 : place + 1;
        }
        return tables._ladderRuleMap is [.., var last] ? last._smallMap.Count : 0;
    }

    /// <summary>The grades that a score passes on its way, low to high.</summary>
    public List<SmallGradeData> getData(int start, int end)
        => [.. tables._smallMap.Values.Where(grade => end > start ? start < grade._min && grade._min <= end : grade._min <= start && grade._max >= end).Order()];
}
