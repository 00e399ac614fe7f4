/*
 * Knocks out the last car at set moments of the race clock. update waits until the next moment is
 * five seconds away, then has cutDownNum send 5 to 1, one number a second, and call removeCar on
 * the tick after. A removal shortens _cars, and nextKnockOut derives the next moment from that
 * length. The victim is the end of _cars, so updateRank must keep the list sorted. The race ends
 * when the player is out or one car is left.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>At given moments the last car is out, five seconds after it was warned. Whoever is left wins.</summary>
public sealed class RaceControllerElimination : RaceControllerPVE
{
    const int Warning = 5, PlayerIsOut = -1;
    const float Tick = 1, Result = 2;

    float[] _intervalTimes = [15, 20, 25, 30, 35, 40, 45, 50, 55];
    /// <summary>The last car is being warned.</summary>
    bool _isWeedouting;
    int _cuntDownMun = Warning;
    float _temTime;

    public override bool initRace()
    {
        if (_raceData?._competitionData is KnockoutCompetitionData { _weedoutTimeArr: { Length: > 0 } times }) _intervalTimes = times;
        return base.initRace();
    }

    public override void update(float dt)
    {
        base.update(dt);
        if (_isGameEnd != 0 || getPauseState() != 0) return;
        if (_isWeedouting && (_temTime += dt) >= Tick)
        {
            _temTime = 0;
            cutDownNum();
        }
        // With the default times the first warning begins at 10 s and the car goes at about 15 s.
        // _isGameEnd is asked again because cutDownNum may just have finished the race.
        if (_isGameEnd != 0 || _isWeedouting || nextKnockOut() - _eclipseTime > Warning) return;
        (_isWeedouting, _temTime) = (true, 0);
        cutDownNum();
    }

    /// <summary>Beyond the table's last moment the gaps go on as before.</summary>
    float nextKnockOut()
    {
        int gone = _totalCar - _cars.Count, more = gone - _intervalTimes.Length + 1;
        if (more <= 0) return _intervalTimes[gone];
        // With nine times and nine cars gone, more is 1 and the result 55 + 1 * 5 = 60. The gap
        // counts as at least 5 s, the length of a warning.
        float gap = _intervalTimes is [.., var last, var final] ? final - last : Warning;
        return _intervalTimes[^1] + more * MathF.Max(gap, Warning);
    }

    void cutDownNum()
    {
        if (_cuntDownMun == 0)
        {
            (_isWeedouting, _cuntDownMun) = (false, Warning);
            removeCar();
            return;
        }
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.CUTDOWN_ELIMINATION, (EventDataKey.RACE_CUTDOWN, _cuntDownMun--));
    }

    void removeCar()
    {
        if (_cars.Count <= 1) return;
        var last = _cars[^1];
        if (last == _player)
        {
            D.i("玩家被淘汰了");
            EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.CUTDOWN_ELIMINATION, (EventDataKey.RACE_CUTDOWN, PlayerIsOut));
            finish();
            return;
        }
        NotificationCenter.getInstance().postMessage(Event.SMALLMAP_REMOVECAR, last._instanceID);
        _cars.Remove(last);
        if (last.getTarget() is { } gone) gone.Active = false;
        if (_cars.Count > 1)
        {
            // The place of the car just removed: of 8 cars 7 are left, so 8 is sent.
            EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.ELIMINATION_RANK, (EventDataKey.RACE_ELIMINATION_RANK, _cars.Count + 1));
            return;
        }
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_KNOCKOUT_SHOW_VICTORY, (EventDataKey.RACE_KNOCKOUT_SHOW_VICTORY, true));
        finish();
    }

    void finish()
    {
        (_isGameEnd, _isWeedouting) = (1, false);
        statisticsInfo();
        showResult(Result);
        foreach (var car in _cars) car.getMoveComp()?.setStall(true);
    }

    /// <summary>Who overtakes while the last car is being warned has earned it.</summary>
    public override void updateRank()
    {
        // Taken before sorting, to compare the old place with the new one. A rise of several
        // places in one call counts once.
        int before = _player!.getRank();
        _cars.Sort();
        numberPlaces();
        if (_player.getStatistics() is not { } seen) return;
        if (before <= Podium && seen._eclipse_time >= EntersTop3After) seen._isEnterTop3 = true;
        if (before > Podium && seen._eclipse_time >= LeavesTop3After && seen._isEnterTop3) seen._isExitTop3 = true;
        if (_isWeedouting && _player.getRank() < before) seen._beyondCount++;
    }
}
