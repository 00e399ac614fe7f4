/*
 * Measures the player against a time limit, on a clock that collisions push forward. checkDecided
 * starts the count-down ten seconds before the limit and ends the race as won when the laps are
 * done; update shows the falling numbers and ends it as lost at zero. Both go through endGame,
 * which sets timeOut for canWin and statisticsInfo. The ghost, if there is one, stands outside
 * _cars, so it is registered, placed and driven here separately.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>Alone against the clock, with a ghost to measure oneself by. Every collision costs time; the last ten seconds are counted down.</summary>
public sealed class RaceControllerNormalTimeMatch : RaceControllerPVE
{
    const int LastSeconds = 10;
    const float ResultOfTimeOut = 2;

    float _totalTime = 180, _collIntervalTime = 3, _reduceTime = 0.1f;
    int _preCollosion;
    bool _isBeginCutDown, timeOut;
    /// <summary>The number shown last.</summary>
    int index;

    /// <summary>
    /// With the default 0.1 s a collision, 170 s and 20 collisions read 172 s.
    /// </summary>
    float clock => _eclipseTime + _reduceTime * _player!.getStatistics()!._collisionTimes;

    protected override bool canWin => !timeOut;

    public override bool initRace()
    {
        if (_raceData?._competitionData is TimeCompetitionData row)
            (_totalTime, _collIntervalTime, _reduceTime) = (row._totalTime, row._collIntervalTime, row._reduceTime);
        return base.initRace();
    }

    public override bool initCar()
    {
        var player = addPlayer();
        player.setColltervalTime(_collIntervalTime);
        player._enableGhostRecord = true;
        if (_raceData?._competitionData is TimeCompetitionData row) _ghost = TrialGhost.Join(this, _raceData._stageId, row);
        // removeAllCars also goes through this dictionary, so the ghost is destroyed with the race
        // though it is not in _cars.
        if (_ghost != null) _carinsIdDic[_ghost._instanceID] = _ghost;
        return true;
    }

    /// <summary>The ghost is no rival: it has no place and stands in no list.</summary>
    public override bool initCarsPos()
    {
        base.initCarsPos();
        // Comes after the base call, because it copies the place that the player has been given
        // there.
        _ghost?.initPos(startLine, _player!.getTarget()!.Position);
        return true;
    }

    /// <summary>An arrow stands over it.</summary>
    public override bool initView()
    {
        if (!base.initView()) return false;
        if (_ghost != null) _view!.setCarList([_ghost.getStaticPart()?.Find(CarHelper.EFFECT_HEADICON)], []);
        return true;
    }

    public override void updateCar(float dt)
    {
        base.updateCar(dt);
        _ghost?.fixedUpdate(dt);
    }

    public override void updateView(float dt)
    {
        base.updateView(dt);
        if (_ghost != null && _isGameEnd == 0) _view!.setDistance(_player!.getTotalRemainDistance() - _ghost.getTotalRemainDistance());
        int hits = _player!.getStatistics()!._collisionTimes;
        // Compares with the count last seen, so several hits between two calls show as one
        // collision.
        if (hits == _preCollosion) return;
        _preCollosion = hits;
        _view!.setIsCollision(true);
    }

    protected override void checkDecided()
    {
        if (!_isBeginCutDown && _totalTime <= clock + LastSeconds)
        {
            _isBeginCutDown = true;
            show(LastSeconds);
        }
        if (_player!.getLap() >= _targetLap) endGame(true);
    }

    /// <summary>A collision may skip numbers, never the end.</summary>
    public override void update(float dt)
    {
        base.update(dt);
        if (_isGameEnd != 0 || !_isBeginCutDown) return;
        // 8.5 s left show as 9. A jump past the limit is clamped to 0, so the end is still
        // reached. index has a shown number by now, because checkDecided calls show when it sets
        // the flag.
        int left = Math.Clamp((int)MathF.Ceiling(_totalTime - clock), 0, LastSeconds);
        if (left == index) return;
        show(left);
        if (left > 0) return;
        endGame(false);
        checkGameEnd();
    }

    void show(int number)
    {
        index = number;
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.CUTDOWN_NORMAL, (EventDataKey.RACE_CUTDOWN_NORMAL, number));
    }

    void endGame(bool isWin)
    {
        (_isGameEnd, _isBeginCutDown, timeOut) = (1, false, !isWin);
        // timeOut has to be set before this call, for the override below reads it.
        statisticsInfo();
        if (isWin)
        {
            fade(true);
            TrialGhost.KeepBest(this, _raceData!._stageId);
        }
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_SHOW_RESULT_OF_PLAYER, (EventDataKey.RACE_IS_RUNNING_OVER, isWin));
        showResult(isWin ? s_winDealySettle : ResultOfTimeOut);
    }

    /// <summary>Alone one is always first, but whoever ran out of time has no place.</summary>
    public override void statisticsInfo()
    {
        base.statisticsInfo();
        // Comes after the base call; with the player alone in _cars the value is 2.
        if (timeOut) _player!.getStatistics()!.addValue(ConditionType.RANK, _cars.Count + 1);
    }
}
