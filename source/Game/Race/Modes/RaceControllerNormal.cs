/*
 * Ends an item race in two stages, arrival and result. recordFinished gives a car its time once
 * its laps are driven, and the first arrival opens a window in which the others can still get one.
 * When all cars are home, the shown numbers run out or the player leaves, endGame closes the race.
 * It counts the race if arrive has not done so, and tellResult builds the standing and stores its
 * delivery in settle, which closeGame can invoke early.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>
/// Races with items on the road. Once the first car has finished, the others have a few seconds left; whoever is still
/// on the road then has no time.
/// </summary>
public sealed class RaceControllerNormal : RaceControllerPVE
{
    const int CountFrom = 10;
    const float Tick = 1, Result = 2;

    /// <summary>
    /// Seconds after the first arrival in which a car can still get a time. The numbers on the
    /// screen are counted apart, in _cuntDownMum.
    /// </summary>
    float _countDown = CountFrom;
    /// <summary>The first car has finished.</summary>
    bool _beginCountDown;
    float _countDownTime, _time;
    string _itemGroupId = "";
    /// <summary>The next number to show.</summary>
    int _cuntDownMum = CountFrom;
    /// <summary>Cars that have finished.</summary>
    int _value;
    /// <summary>Takes the result to the ladder, which hears it once; there from the moment in which the race is decided.</summary>
    Action? settle;
    /// <summary>What the ladder has paid on the line.</summary>
    LadderSettleRespMsg? paid;

    public override bool initRace()
    {
        if (_raceData?._competitionData is ItemCompetitionData row) (_itemGroupId, _countDown) = (row._itemGroupId, row._countDown);
        return base.initRace();
    }

    /// <summary>Everyone starts anywhere.</summary>
    public override bool initCarsPos()
    {
        var places = gridPlaces();
        if (!_cars.Contains(_player!)) _cars.Add(_player!);
        SortPR(_cars);
        foreach (var car in _cars)
        {
            // A drawn place is taken off the list, so no two cars share one and there must be at
            // least as many places as cars.
            int drawn = RandomUtil.getRandomInteger(0, places.Count);
            car.initPos(startLine, places[drawn].Position);
            places.RemoveAt(drawn);
        }
        _totalCar = _cars.Count;
        return true;
    }

    /// <summary>The weakest car first.</summary>
    public void SortPR(List<CarBase> cars)
    {
        // ToArray has to come before Clear: the ordering is lazy and would otherwise read the
        // emptied list. Cars of equal value keep their order.
        var sorted = cars.OrderBy(car => car.getCarInfo().getPRValue()).ToArray();
        cars.Clear();
        cars.AddRange(sorted);
    }

    public override bool initItem()
    {
        var items = ItemHelp.readItem(_itemGroupId);
        if (items == null) D.e($"no items lie on this track: there is no \"{_itemGroupId}\"");
        // The odds are static: when there are none for this number of cars, the former ones stay.
        if (ItemHelp.OddsFor(_cars.Count) is { } odds) ItemBox.s_PROB_LIST = odds;
        // Has to precede createItems, which picks its items from this pool.
        ItemPool.Instance.init(this);
        createItems(items);
        return base.initItem();
    }

    // ---- Finishing --------------------------------------------------------------------------------------------------

    protected override void checkDecided()
    {
        if (!_beginCountDown || _eclipseTime - _countDownTime < _countDown) recordFinished();
        if (_beginCountDown && _value == _cars.Count) endGame(false);
    }

    void recordFinished()
    {
        foreach (var car in _cars)
        {
            // IsHome keeps a car that has its time from being counted into _value again on the
            // next step.
            if (car.IsHome || car.getLap() < _targetLap) continue;
            if (!_beginCountDown) (_beginCountDown, _countDownTime) = (true, _eclipseTime);
            car._finishTime = _eclipseTime;
            car.getMoveComp()?.setStall(true);
            _value++;
            if (car == _player) arrive();
        }
    }

    void arrive()
    {
        tellComplete(1);
        countTry(LogEntity.FinishedItemRaces);
        countRace();
        // The player's _finishTime is already set here, so the standing carries it, while its
        // _paid is still null. Without a connection paid stays null.
        if (!biz.Kind.IsStage) paid = NetworkManager.Instance._tcp?._ladderHandler.arrive(standing(false));
    }

    public override void update(float dt)
    {
        base.update(dt);
        if (_beginCountDown && _isGameEnd == 0 && (_time += dt) > Tick) showCountDown();
        checkExitGame();
    }

    void showCountDown()
    {
        _time = 0;
        // 10 is shown about 1 s after the first arrival, 1 after 10 s, and the race ends at about
        // 11 s. With the default window of 10 s, a car arriving in that last second gets no time.
        if (_cuntDownMum < 1)
        {
            endGame(false);
            checkGameEnd();
            return;
        }
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.CUTDOWN_NORMAL, (EventDataKey.RACE_CUTDOWN_NORMAL, _cuntDownMum));
        // The number is lowered inside this call's argument; dropping the log line would stop the
        // count-down.
        D.i("道具赛倒计时," + _cuntDownMum--);
    }

    void checkExitGame()
    {
        if (_view is not { _isExitGame: true } || _isGameEnd != 0) return;
        // Whoever is home already leaves with his place.
        endGame(!_player!.IsHome);
        _view._isExitGame = false;
        checkGameEnd();
    }

    public override void closeGame()
    {
        if (_isGameEnd == 0)
        {
            if (_player is not { IsHome: true }) return;
            endGame(false);
            checkGameEnd();
        }
        // Runs now, without the delay, since what After still holds is lost when the race is left.
        // Null as long as no result exists.
        settle?.Invoke();
    }

    // ---- Result -----------------------------------------------------------------------------------------------------

    public void endGame(bool isExit)
    {
        (_isGameEnd, _beginCountDown) = (1, false);
        // For a player who is home, arrive has already counted it.
        if (!_player!.IsHome) countRace();
        statisticsInfo();
        tellResult(isExit);
        EntityManager.Instance._ladderEntity._curId = UserConstant.PropType.UNKNOWN;
    }

    /// <summary>Once: on the line, or at the end for whoever has not reached it.</summary>
    void countRace()
    {
        var totals = EntityManager.Instance._statisticsEntity;
        totals._itemRaceNum++;
        // Who leaves in front has not won.
        if (_player!.getRank() == 1 && _player.IsHome) totals._itemRankFirst++;
        else if (_player.getRank() == _cars.Count) totals._itemRankLast++;
        save(TaskType.KEY_JoinItem, TaskType.KEY_ItemNumOne, TaskType.KEY_ItemNumLast, TaskType.KEY_ItemPickItemBox, TaskType.KEY_ItemAttack);
    }

    void tellResult(bool isExit)
    {
        var result = standing(isExit);
        if (result._rank[0]._time > 0 && !_player!.IsHome) countTry(LogEntity.FinishedItemRaces);

        settle = () => EventCenter.Instance.send(ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE, (Bundle.defaultKey, result));
        if (isExit)
        {
            EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_HIDE_VIEW);
            settle();
            return;
        }
        if (!_player!.IsHome) tellComplete(0);
        if (biz.Kind.IsStage) showResult(Result);
        else
        {
            hideHud();
            After(Result, settle);
        }
    }

    ItemEndData standing(bool isExit)
    {
        var result = new ItemEndData { _isBreak = isExit, _stageId = _raceData!._stageId, _paid = paid };
        // A player who leaves is put last whatever his place: third of eight is listed eighth.
        foreach (var car in _cars)
            if (!isExit || car != _player) result._rank.Add(row(car));
        if (isExit) result._rank.Add(row(_player!));
        return result;
    }

    static PlayRankInfo row(CarBase car)
    {
        var info = car.getCarInfo();
        return new() { _time = car._finishTime, _name = info._nickName, _integral = info._integral, _id = info._id, _carId = info._carID };
    }
}
