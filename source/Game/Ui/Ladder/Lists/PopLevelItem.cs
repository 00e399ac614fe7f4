namespace Overdrift.Game;

/// <summary>A tier of three stars, a line each; the top one has a single line and a crown.</summary>
public sealed class PopLevelItem : ScrollViewItem<PopLevelScroll, LadderRuleData, PopLevelItem>
{
    const int Lines = 3, TopLine = 2;

    readonly Node _bg;

    public PopLevelItem(PopLevelScroll list) : base(list, list._scrollViewBase, "UI/Prefab/MainScene/Ladder/LevelType1") => _bg = obj!.Node.Need("BG")!;

    public override void SetInfor()
    {
        base.SetInfor();
        var (row, grades) = (obj!.Node, currentInfor._smallMap);
        row.Need("IconImg")!.Get<Image>()!.Sprite = PrefabPool.Instance.getPrefab<Sprite>("UI/Texture/MainScene/Ladder/" + currentInfor._tex);
        row.Need("Name")!.Get<Text>()!.text = nameOf(grades);
        _bg.Active = GetByID % 2 == 1;
        bool isTop = grades.Count == 1;
        if (!isTop && grades.Count != Lines) return;
        for (int line = 1; line <= Lines; line++)
        {
            var node = row.Need($"Num{line}")!;
            // A row that another tier had before must show its stars again.
            node.Need("Star")!.Active = !isTop || line == TopLine;
            node.Need("Intergral")!.Get<Text>()!.text = !isTop ? $"{grades[line - 1]._min} — {grades[line - 1]._max}" : line == TopLine ? $"{grades[0]._min}+" : "";
            node.Need("BG")!.Active = (GetByID + line - 1) % 2 == 0;
        }
        (row.Need("Num2/Star/2")!.Active, row.Need("Num2/Star/4")!.Active) = (!isTop, isTop);
    }

    /// <summary>What the names of all its grades begin with: their stars stand beside it.</summary>
    static string nameOf(List<SmallGradeData> grades)
    {
        string first = grades[0]._des;
        int shared = first.TakeWhile((sign, i) => grades.TrueForAll(grade => grade._des.ElementAtOrDefault(i) == sign)).Count();
        return shared > 0 ? first[..shared] : first;
    }
}
