using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>A lesson: the player drives alone until the place on the track where it ends, or all laps.</summary>
public sealed class RaceControllerTextBook : RaceControllerPVE
{
    const float BehindTheLine = -4, Result = 2, LeavesAfter = 5;

    public override bool initCar()
    {
        addPlayer();
        return true;
    }

    public override bool initCarsPos()
    {
        _cars.Add(_player!);
        _player!.locate(startLine, BehindTheLine, 0);
        _totalCar = 1;
        return true;
    }

    protected override void checkDecided()
    {
        if (_isTextBookEnd || _player!.getLap() >= _targetLap) endGame();
    }

    /// <summary>A guided lesson leads on by itself; without one nobody else would.</summary>
    void leave()
    {
        if (BusinessManager.Instance._guideBiz.isHasGuide()) After(1, leave);
        else goHome();
    }

    void endGame()
    {
        _isGameEnd = 1;
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_SHOW_RESULT_OF_PLAYER, (EventDataKey.RACE_IS_RUNNING_OVER, true));
        showResult(Result);
        biz._isWin = true;
        EntityManager.Instance._guideEntity._unfinish.Remove(biz._stageId);
        After(LeavesAfter, leave);
    }
}
