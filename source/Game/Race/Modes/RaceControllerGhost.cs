namespace Overdrift.Game;

/// <summary>Designers record the drive of an examiner: alone, from a given place and speed, until the test's time is up.</summary>
public sealed class RaceControllerGhost : RaceControllerPVE
{
    const float LeavesAfter = 5;

    float _initSpeed, _pos;

    /// <summary>With the speed and place that designers have set.</summary>
    public static RaceControllerGhost forDesigners()
    {
        var recorder = new RaceControllerGhost();
        recorder.setInitSpeed(GhostDataForDesgin._speed);
        recorder.setPos(GhostDataForDesgin._initPos);
        return recorder;
    }

    public void setInitSpeed(float speed) => _initSpeed = speed;
    public void setPos(float pos) => _pos = pos;

    public override bool initCar()
    {
        addPlayer()._enableGhostRecord = true;
        return true;
    }

    public override bool initCarsPos()
    {
        _cars.Add(_player!);
        _player!.locate(startLine, _pos, 0);
        _player.getMoveComp()!.setSpeed(_initSpeed);
        _totalCar = 1;
        return true;
    }

    protected override void checkDecided()
    {
        if (_raceData?._competitionData is not LicenseCompetitionData row || _eclipseTime <= row._raceTime) return;
        ghostDataDeal();
        _isGameEnd = 1;
        statisticsInfo();
        After(LeavesAfter, goHome);
    }

    /// <summary>Writes the drive where the posted path says, or where all designers' drives go.</summary>
    public void ghostDataDeal()
    {
        var drive = _player!.getGhostRecord();
        _player._enableGhostRecord = false;
        string path = NotificationCenter.getInstance().recvMessage(Event.POST_GHOST_PATH) as string ?? GhostData4Des._path;
        if (drive == null || QVWriter.Create(PathHelper.GetFilePath(path)) is not { } writer) return;
        drive.Save(writer);
        writer.close();
        D.i("写入幽灵数据: player:" + drive._totalTime);
    }
}
