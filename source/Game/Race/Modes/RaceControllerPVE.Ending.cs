using static Overdrift.Game.ViewConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>The end of a race: counted, judged and announced exactly once, whichever way it was decided.</summary>
public abstract partial class RaceControllerPVE
{
    const float CarsGoOnFor = 1.5f, HudHidesAfter = 1;
    /// <summary>Metres a second: nobody is given minutes for having just been hit.</summary>
    const float Crawling = 10;

    /// <summary>Each kind of race says here, or in its frames, when it is decided.</summary>
    protected virtual void checkDecided() { }

    /// <summary>True once: when the race was decided and this call has ended it.</summary>
    public override bool checkGameEnd()
    {
        if (_isGameEnd == 0) checkDecided();
        if (_isGameEnd != 1 || _isEnding) return false;
        _isEnding = true;
        judge();
        countForCareer();
        SetState(GAMESTATE.ENDING);
        tellAchievements();
        After(CarsGoOnFor, gameEnd);
        stopCars();
        BusinessManager.Instance._guideBiz.endGame(biz._stageId, biz._isWin);
        writeLog();
        removeHideCar();
        return true;
    }

    /// <summary>Stars, the next stage, and whether the race is won. Tests, lessons and the ladder are judged by their own kind of race.</summary>
    void judge()
    {
        if (!biz.Kind.IsStage) return;
        biz._isWin = canWin && stages.getCurStarArr(_player!.getStatistics()!, biz._stageId)[0];
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_IN_BG);
        AudioManager.Instance.play(biz._isWin ? AudioManager.SOUND_WIN_SETTLE : AudioManager.SOUND_FAIL_SETTLE);
    }

    /// <summary>False when the race itself was lost, whatever its stars say.</summary>
    protected virtual bool canWin => true;

    void stopCars()
    {
        _player!.stopFilter(EffectType.NosRadialBlur);
        _player.stopFilter(EffectType.CollisionEffect);
        foreach (var car in _cars) car.getMoveComp()?.setStall(true);
    }

    /// <summary>The cars stand still, the world goes on. None may stand unseen that was blinking.</summary>
    public void gameEnd()
    {
        foreach (var car in _cars) car.findBuff(BuffBase.BUFF_RESET)?.disable();
        pause(true);
    }

    /// <summary>From now on the player's car is seen whichever way one looks.</summary>
    public void removeHideCar() => NotificationCenter.getInstance().unregNotify(Event.SHOW_CAR, _player!.hideCar);

    /// <summary>The last values of the player's statistics, once the race is decided.</summary>
    public virtual void statisticsInfo()
    {
        if (_player!.getStatistics() is not { } seen) return;
        seen.addValue(ConditionType.RANK, _player.getRank());
        seen.addValue(ConditionType.LIMIT_TIME, _eclipseTime);
        seen.addValue(ConditionType.IN3_NOT_OUT3, 0);
        if (_player.getRank() == 1 && _cars.Count > 1)
            seen._beyondSecond = MathF.Abs(_player.getTotalRemainDistance() - _cars[1].getTotalRemainDistance());
        seen.Lead = leadOfPlayer();
    }

    /// <summary>As long as the one behind still needs to get there.</summary>
    float leadOfPlayer()
    {
        if (_cars.Count < 2) return 0;
        var rival = _cars[_player!.getRank() == 1 ? 1 : 0];
        float metres = rival.getTotalRemainDistance() - _player.getTotalRemainDistance();
        float speed = (metres > 0 ? rival : _player).getMoveComp()?.getSpeed() ?? 0;
        return metres / MathF.Max(speed, Crawling);
    }

    // ---- What the screens are told ----------------------------------------------------------------------------------

    /// <summary>Once the player has driven all laps, the race fades to the car's finest moment, then comes the result.</summary>
    protected void finishByLaps()
    {
        if (_player!.getLap() < _targetLap) return;
        bool first = _player.getRank() == 1;
        D.i(first ? "玩家赢了" : "玩家输了");
        _isGameEnd = 1;
        statisticsInfo();
        fade(first);
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_SHOW_RESULT_OF_PLAYER, (EventDataKey.RACE_IS_RUNNING_OVER, true));
        showResult(first ? s_winDealySettle : s_failDealySettle);
    }

    /// <param name="finished">1 when the player is home, 0 when his time is up.</param>
    protected static void tellComplete(int finished) => EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_COMPLETE, (EventDataKey.RACE_COMPETE, finished));

    protected void fade(bool won)
        => EventCenter.Instance.send(ViewId.FINISH_BLACK, ViewEventConstant.FINSH_BLACK_SHOW, (EventDataKey.RACE_SCENELOADER, _sceneLoader), (EventDataKey.RACE_IS_WIN, won));

    protected static void goHome() => SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);

    protected void hideHud() => After(HudHidesAfter, () => EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_HIDE_VIEW));

    protected void showResult(float delay)
    {
        hideHud();
        After(delay, () => EventCenter.Instance.send(ViewId.RACESETTLE, ViewEventConstant.END_GAME, (EventDataKey.RACE_STATISTICS, _player!.getStatistics())));
    }
}
