using System.Globalization;
using System.Text;

namespace Overdrift.Game;

/// <summary>One of the player's last ladder races.</summary>
public sealed class PopRecentRecordItem : ScrollViewItem<PopRecentRecordScroll, LadderRecord, PopRecentRecordItem>
{
    const string NotFinished = "未完成";

    readonly Text _index, _roadName, _rankNum, _achieveNum, _scoreNum, _carName, _timeNum;
    readonly Node _bg;
    readonly StringBuilder str = new();

    public PopRecentRecordItem(PopRecentRecordScroll list) : base(list, list._scrollViewBase, "UI/Prefab/MainScene/Ladder/RecentItem")
    {
        _bg = obj!.Node.Need("BG")!;
        (_index, _roadName, _rankNum, _achieveNum) = (find("Index"), find("RoadName"), find("RankNum"), find("AchieveNum"));
        (_scoreNum, _carName, _timeNum) = (find("ScoreNum"), find("CarName"), find("TimeNum"));
    }

    Text find(string name) => obj!.Node.Need(name)!.Get<Text>()!;

    public override void SetInfor()
    {
        base.SetInfor();
        _index.text = $"{GetByID + 1}";
        _roadName.text = currentInfor._trackName;
        _rankNum.text = $"{currentInfor._rank}";
        _achieveNum.text = currentInfor._getGrade.ToString("G7", CultureInfo.InvariantCulture);
        _scoreNum.text = currentInfor._time > 0 ? DateTimeUtil.getSecondToFormatTime(currentInfor._time, str) : NotFinished;
        if (DaoManager.Instance._mountDao._cars.FindLast(car => car._mountID == currentInfor._carId) is { } row) _carName.text = row._text;
        _timeNum.text = currentInfor._date;
        _bg.Active = GetByID % 2 == 1;
    }
}
