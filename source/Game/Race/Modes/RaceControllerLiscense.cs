/*
 * Runs a driving test in three phases on one clock. Until _breakAotoDriveTime the car steers
 * itself, then update hands it to the player, and FirstVerdictAfter seconds later checkDecided
 * begins to judge the gap to the recorded drive. decide ends the race, stores the verdict and
 * tells the result view. initRace has to run before initCar and initCarsPos, since they use the
 * recording's path, the speed and the examiner's place that it takes from the race data.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>
/// A driving test: the car drives itself at first, then the player has to get past the examiner, a recorded drive, or be
/// close behind when the time is up.
/// </summary>
public sealed class RaceControllerLiscense : RaceControllerPVE
{
    /// <summary>After taking the wheel the player is left in peace for a while.</summary>
    const float FirstVerdictAfter = 5;
    const float Result = 2;

    /// <summary>
    /// These values hold unless the race data bring a LicenseCompetitionData.
    /// </summary>
    float _raceTime = 120, _endDistanceA = 200, _endDistanceB = 100, _breakAotoDriveTime = 20, _speed = 30, _ghostPos;
    string _ghostPath = "Ghost/record.qv";
    bool _isBreakAutoDrive;

    public override bool initRace()
    {
        if (_raceData?._competitionData is LicenseCompetitionData row)
        {
            (_raceTime, _endDistanceA, _endDistanceB, _breakAotoDriveTime) = (row._raceTime, row._endDistanceA, row._endDistanceB, row._breakAotoDriveTime);
            (_speed, _ghostPath, _ghostPos) = (row._speed, row._ghostFile, row._ghostPos);
        }
        return base.initRace();
    }

    public override bool initCar()
    {
        addPlayer()._isAutoDrive = true;
        initGhost();
        return true;
    }

    void initGhost()
    {
        _player!._enableGhostRecord = true;
        if (QVReader.Create(_ghostPath) is not { } recording) throw new RaceException($"the examiner's drive \"{_ghostPath}\" is missing");
        // Without an opponent in the list the examiner gets a copy of the player's info, so that
        // the head, name and type set below don't change the player's own.
        var info = (_raceData as RaceDataPVE)?._NPCList.FirstOrDefault() ?? _player.getCarInfo().cloneSelf();
        var heads = DaoManager.Instance._userDao._head.SkipLast(1).Where(head => head._id != _player.getCarInfo()._headId).ToArray();
        if (heads.Length > 0) info._headId = heads[RandomUtil.getRandomInteger(0, heads.Length)]._id;
        (info._nickName, info._carType) = (ladder.getRandomName(), CarInfo.CarType.GHOST);
        _ghost = new(info, this, 1);
        _ghost.init();
        _ghost.loadGhostData(recording);
        recording.close();
        // Lets findCarByInstanceID find the examiner too.
        _carinsIdDic[_ghost._instanceID] = _ghost;
    }

    public override bool initCarsPos()
    {
        _cars.AddRange([_player!, _ghost!]);
        _player!.locate(startLine, 0, 0);
        _player.getMoveComp()!.setSpeed(_speed);
        _ghost!.locate(startLine, _ghostPos, 0);
        _totalCar = _cars.Count;
        return true;
    }

    public override void update(float dt)
    {
        base.update(dt);
        // The flag makes the handover happen once; after it update leaves _isAutoDrive alone.
        if (_isBreakAutoDrive || _eclipseTime < _breakAotoDriveTime) return;
        _isBreakAutoDrive = true;
        _player!._isAutoDrive = false;
    }

    /// <summary>Seconds until the player takes the wheel.</summary>
    public float SelfDrivingLeft => _isBreakAutoDrive ? 0 : _breakAotoDriveTime - _eclipseTime;

    /// <summary>Above 0 while the examiner is ahead.</summary>
    float behind => _player!.getTotalRemainDistance() - _ghost!.getTotalRemainDistance();

    public override void updateView(float dt)
    {
        base.updateView(dt);
        _view!.setRemainTime(_raceTime - _eclipseTime);
        if (_isGameEnd == 0) _view.setDistance(behind);
    }

    protected override void checkDecided()
    {
        // With the defaults nothing is judged before 20 + 5 = 25 s.
        if (_eclipseTime < _breakAotoDriveTime + FirstVerdictAfter) return;
        float gap = behind;
        // At 120 s the distance decides: 80 behind passes, 150 behind fails. Before that, being
        // ahead passes at once and more than 200 behind fails at once.
        if (_eclipseTime >= _raceTime) decide(MathF.Abs(gap) < _endDistanceB, overtaken: false);
        else if (gap < 0) decide(true, overtaken: true);
        else if (gap > _endDistanceA) decide(false, overtaken: false);
    }

    void decide(bool passed, bool overtaken)
    {
        _isGameEnd = 1;
        statisticsInfo();
        hideHud();
        (biz._isWin, biz._isLicenseFail) = (passed, !passed);
        if (passed) BusinessManager.Instance._userBiz.upgradeLicense(biz._licenseLevel);
        if (overtaken) tell(ViewEventConstant.END_LICENSE_SHOW_VICTORY_INFOR);
        // Success is told after 2 s of game time, so the message about overtaking comes first;
        // failure is told at once.
        if (passed) After(Result, () => tell(ViewEventConstant.END_LICENSE_VICTORY));
        else tell(ViewEventConstant.END_LICENSE_FAIL);
        _ghost!.getMoveComp()!.setStall(true);
    }

    void tell(int type) => EventCenter.Instance.send(ViewId.LICENSE_SETTEL, type, (EventDataKey.RACE_SCENELOADER, _sceneLoader));
}
