/*
 * Shows one award of the stage as an icon with its amount and extra lines. The view sets _iconType
 * and calls init while the race is still to come, then refreshPropInfo when the result is shown.
 * The total is not added up here: it is the view's _totalGold, which settle has filled before.
 */
namespace Overdrift.Game;

/// <summary>One kind of award: what it is, how much, and what the player's driver and card add to it.</summary>
sealed class RaceSettlePropInfo
{
    /// <summary>Of anything but gold there is one.</summary>
    const int _rewardValue = 1;

    PopRaceSettleView _popRaceSettle = null!;
    Node _icon = null!;
    CountUp _goldMoneyNum = null!;
    byte _stageId;
    /// <summary>
    /// The next free extra line. It only moves forward, so a second refreshPropInfo would write
    /// into further lines instead of over the first ones.
    /// </summary>
    int _indexOfInfor;

    public UserConstant.PropType _iconType;

    public void init(PopRaceSettleView view, byte stageId, Node list)
    {
        (_popRaceSettle, _stageId) = (view, stageId);
        _icon = UIHelper.addChild(list, "UI/Prefab/RaceScene/RaceSettle/Icon")!;
        var row = DaoManager.Instance._propDao._propMap[_iconType];
        _icon.Need("Icon/GoldAbout/Name")!.Get<Text>()!.text = row._name;
        _icon.Need("Icon/Image")!.Get<Image>()!.Sprite = BusinessManager.Instance._userBiz.getSprite(_iconType);
        _goldMoneyNum = _icon.Need("Icon/GoldAbout/MoneyNum")!.Get<CountUp>()!;
        FixedRows.Share(list);
    }

    public void refreshPropInfo(RaceStatistics statistics)
    {
        var (stage, pay) = (BusinessManager.Instance._stageBiz, EntityManager.Instance._payEntity);
        var type = BusinessManager.Instance._raceBiz._competitionType;
        int rank = statistics._finalRank;
        bool isGold = _iconType == UserConstant.PropType.GOLD;
        _goldMoneyNum.Show(isGold ? stage.getResultAwardGold(_stageId, rank, type) : _rewardValue);
        var driving = _icon.Need("Icon/Driving")!;
        driving.Active = isGold;
        if (isGold) driving.Need("MoneyNum")!.Get<CountUp>()!.Show(stage.getTotalStatisticsGold(_stageId, statistics));
        // Without a driver's bonus no line is used up, and the card's line moves to the first
        // place, Infor0.
        if (stage.getRoleAddGold(_stageId, rank, type) is not 0 and var role) addLine("角色", role);
        // Only one card is shown: with both bought, the month card hides the week card.
        if (pay._monthCardEntity._isBuy) addLine("月卡", stage.getMonthCardAddGold(_stageId, rank, type));
        else if (pay._weekCardEntity._isBuy) addLine("周卡", stage.getWeekCardAddGold(_stageId, rank, type));
        _popRaceSettle._totalMoneyNum.Show(_popRaceSettle._totalGold);
    }

    void addLine(string name, int gold)
    {
        var line = _icon.Need($"Icon/Infor{_indexOfInfor++}")!;
        line.Active = true;
        line.Need("Name")!.Get<Text>()!.text = name;
        line.Need("MoneyNum")!.Get<CountUp>()!.Show(gold);
    }
}
