/*
 * Shows one row of driving statistics with its label, value and, for some kinds, gold. The view
 * sets label and kind before init, which adds the row with a value of 0 and lays out the whole
 * list again. refreshStatisticsInfo puts in the real values once the result is shown.
 */
using System.Globalization;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>One thing the player did on the road and, where it earns something, the gold for it.</summary>
sealed class RaceSettleStatisticsInfo
{
    const float Highest = 72;

    Node _info = null!, _goldIcon = null!;
    Text _infoContent = null!;
    CountUp _infoMoney = null!;
    byte _stageId;

    public string _resultStatisticsDes = "";
    public ConditionType _resultStatisticsType;

    public void init(byte stageId, Node list)
    {
        _stageId = stageId;
        _info = UIHelper.addChild(list, "UI/Prefab/RaceScene/RaceSettle/Info")!;
        _infoContent = _info.Need("InfoDes/InfoContent")!.Get<Text>()!;
        _infoMoney = _info.Need("InfoDes/MoneyNum")!.Get<CountUp>()!;
        _goldIcon = _info.Need("InfoDes/GoldIcon")!;
        _info.Need("InfoDes/InfoType")!.Get<Text>()!.text = _resultStatisticsDes + ":";
        _infoContent.text = "0";
        (_goldIcon.Active, _infoMoney.Node.Active) = (false, false);
        arrange(list);
    }

    /// <summary>All rows share the list's height.</summary>
    static void arrange(Node list)
    {
        var room = UiRect.Of(list).DesignSize;
        // Four rows in a height of 400 would get 100 each, are held to 72 and start at 56, so that
        // they stand in the middle. Eight rows get 50 each and start at 0.
        float height = MathF.Min(room.Y / list.Children.Count, Highest), top = (room.Y - height * list.Children.Count) / 2;
        for (int i = 0; i < list.Children.Count; i++) UiRect.Of(list.Children[i]).Place(0, top + i * height, room.X, height);
        // The last row has no line beneath it. Rows come one at a time, so the one that was last
        // before gets its line back.
        list.Children[^1].Need("InfoDes/Line")!.Active = false;
        if (list.Children.Count > 1) list.Children[^2].Need("InfoDes/Line")!.Active = true;
    }

    public void refreshStatisticsInfo(RaceStatistics statistics)
    {
        // A lap time goes through lapTime, because a race without a finished lap holds a value of
        // at least NoLap, which is shown as "--".
        _infoContent.text = _resultStatisticsType == ConditionType.SINGLE_CYCLE_TIME ? lapTime(statistics._singleCycleTime) : statistics.getValue(_resultStatisticsType);
        if (_resultStatisticsType == ConditionType.RANK && !BusinessManager.Instance._raceBiz.Kind.KnocksOut) showLead(statistics);
        if (!isShowMoney()) return;
        (_goldIcon.Active, _infoMoney.Node.Active) = (true, true);
        _infoMoney.Show(BusinessManager.Instance._stageBiz.getStatisticsGlod(_stageId, statistics, _resultStatisticsType));
    }

    void showLead(RaceStatistics statistics)
    {
        const float least = 0.01f;
        // A lead of 0 leaves the text as it is.
        if (statistics.Lead == 0) return;
        // The sign is dropped, as the rank decides between ahead and behind. A gap of 0.004 is
        // raised to 0.01, so it does not read as 0.00.
        string lead = MathF.Max(MathF.Abs(statistics.Lead), least).ToString("0.00", CultureInfo.InvariantCulture);
        _info.Need("InfoDes/Lead")!.Get<Text>()!.text = statistics._finalRank == 1 ? $"领先第二 {lead} 秒" : $"落后第一 {lead} 秒";
    }

    static string lapTime(float seconds) => seconds < RaceStatistics.NoLap ? DateTimeUtil.getSecondToFormatTime(seconds, new()) : "--";

    bool isShowMoney() => _resultStatisticsType is ConditionType.DRIFT_METER or ConditionType.NOS_TIME or ConditionType.COLLISION_TIMES
        or ConditionType.FLY_TIMES or ConditionType.FLY_TIME;
}
