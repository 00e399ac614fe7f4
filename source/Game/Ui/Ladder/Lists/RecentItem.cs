/*
 * Fills the texts of one race row. The node is either taken from the pool by the public
 * constructor or handed in by a list item that already made it from Template; setInfo can then be
 * called again for another race.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>A row that tells of one ladder race.</summary>
public sealed class RecentItem
{
    public const string Template = "UI/Prefab/MainScene/Ladder/RecentItem";

    readonly Node _item, _bg;
    readonly Text _roadName, _rankNum, _achieveNum, _carName, _timeNum;

    /// <summary>
    /// Open to the list item, which overwrites this and _scoreNum after setInfo with a rank from 1
    /// and a formatted time.
    /// </summary>
    internal Text _index { get; }
    internal Text _scoreNum { get; }

    public RecentItem() : this(PrefabPool.Instance.getObject(Template)!) { }

    /// <param name="row">Was made of the template already.</param>
    internal RecentItem(Node row)
    {
        (_item, _bg) = (row, row.Need("BG")!);
        (_index, _roadName, _rankNum, _achieveNum) = (find("Index"), find("RoadName"), find("RankNum"), find("AchieveNum"));
        (_scoreNum, _carName, _timeNum) = (find("ScoreNum"), find("CarName"), find("TimeNum"));
    }

    Text find(string name) => _item.Need(name)!.Get<Text>()!;

    public void setParent(Node parent) => UIHelper.setParent(_item, parent);

    public void setInfo(int index, LadderRecord race)
    {
        _index.text = $"{index}";
        _roadName.text = race._trackName;
        _rankNum.text = $"{race._rank}";
        _achieveNum.text = plain(race._getGrade);
        _scoreNum.text = plain(race._time);
        // If several table rows share the _mountID, the last one gives the name.
        if (DaoManager.Instance._mountDao._cars.FindLast(car => car._mountID == race._carId) is { } row) _carName.text = row._text;
        _timeNum.text = race._date;
        _bg.Active = index % 2 == 1;
    }

    /// <summary>
    /// Up to seven significant digits, with a point in any system language: 12.5 gives "12.5" and 3
    /// gives "3".
    /// </summary>
    static string plain(float number) => number.ToString("G7", CultureInfo.InvariantCulture);
}
