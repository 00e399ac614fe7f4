using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>The wait for opponents: long enough to be seen, and not for ever.</summary>
public sealed partial class ManyPeopleRankView
{
    const float ShortestWait = 3, LongestWait = 10;

    /// <summary>Seconds since the wait began.</summary>
    float _timer;
    bool _isStartCountDown;
    /// <summary>The race that was found, if one was.</summary>
    RaceDataPVE? _raceDataPVE;

    void onClickMatch()
    {
        if (isLeaving) return;
        if (!state._isHasSupply)
        {
            start();
            return;
        }
        isShowAdd(false);
        ViewManager.Instance.getView(ViewId.SUPPLY);
    }

    void start()
    {
        if (LadderMessageHandler.isReachable)
        {
            requests.matchOpponent();
            (_isStartCountDown, _timer) = (true, 0);
        }
        else notNetworkTip();
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
    }

    /// <summary>The wait is long enough to photograph all cars for the loading screen.</summary>
    void found(RaceDataPVE? race)
    {
        _raceDataPVE = race;
        if (race == null) return;
        foreach (var car in (CarInfo[])[race._playerInfo, .. race._NPCList]) CarImagePool.Instance.getCarImage(car, null, CameraType.Loading);
    }

    void starGameUpdate(float dt)
    {
        if (!_isStartCountDown) return;
        float before = _timer;
        _timer += dt;
        if (before == 0 || (int)before != (int)_timer)
            CommonViewManager.Instance.showWaitView(true, string.Format(DaoManager.Instance._commonDao._commonDic[CommonDao.COUNT_DOWN], (int)(_timer + 1)));
        if (_raceDataPVE is { } race && _timer > ShortestWait)
        {
            endWait();
            startGame(race);
        }
        else if (_timer > LongestWait)
        {
            endWait();
            CommonViewManager.Instance.showTip("服务器没有回应，请稍后再试");
        }
    }

    /// <summary>Also when the player leaves meanwhile: nothing is left on the next screen.</summary>
    void endWait()
    {
        CommonViewManager.Instance.showWaitView(false, "");
        (_isStartCountDown, _raceDataPVE, _timer) = (false, null, 0);
    }

    /// <summary>The loading screen and the race take it from different boxes.</summary>
    static void startGame(RaceDataPVE racedata)
    {
        NotificationCenter.getInstance().postMessage(Event.EVENT_LOADINGINFO, racedata);
        rules._raceBiz.enterRace(racedata);
    }
}
