using System.Text;

namespace Overdrift.Game;

/// <summary>One of the player's last ladder races, counted from 1 and with its time as a clock shows it.</summary>
public sealed class PopRecentRecordItem : ScrollViewItem<PopRecentRecordScroll, LadderRecord, PopRecentRecordItem>
{
    const string NotFinished = "未完成";

    readonly RecentItem row;
    readonly StringBuilder str = new();

    public PopRecentRecordItem(PopRecentRecordScroll list) : base(list, list._scrollViewBase, RecentItem.Template) => row = new(obj!.Node);

    public override void SetInfor()
    {
        base.SetInfor();
        row.setInfo(GetByID, currentInfor);
        row._index.text = $"{GetByID + 1}";
        row._scoreNum.text = currentInfor._time > 0 ? DateTimeUtil.getSecondToFormatTime(currentInfor._time, str) : NotFinished;
    }
}
