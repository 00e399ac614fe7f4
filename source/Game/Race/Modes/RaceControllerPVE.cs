/*
 * Runs the race once it is loaded. update handles the count-down, the input and the cars' frame
 * work; fixedUpdate moves the cars, ranks them, refreshes banners, items, HUD and camera, and
 * finally asks checkGameEnd. Both work on _cars, whose order updateRank turns into places. Once
 * _isGameEnd is set, input and HUD updates stop, but the cars are still updated until the race is
 * paused.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A race of the player against computer drivers, or alone. The kinds of race below say when it is over.</summary>
public abstract partial class RaceControllerPVE : RaceControllerBase
{
    /// <summary>Until then the cars only leave the grid.</summary>
    const float MarkersFrom = 5;
    /// <summary>The banner over the line is changed while the player is this far from it.</summary>
    const float BannerNear = 100, BannerFar = 400, BannerHeight = 5;
    protected const int Podium = 3;
    protected const float EntersTop3After = 5, LeavesTop3After = 10;

    protected CarGhost? _ghost;
    int _currentLap;
    /// <summary>
    /// _lapTime is the best lap so far, _timeNode the race time at which the current lap began.
    /// </summary>
    float _lapTime, _timeNode;
    protected int _totalCar;
    /// <summary>The player is far enough up the ladder to carry a special item.</summary>
    public bool isHasSpecialItem;
    readonly List<CarInfo> carInfoList = [];
    /// <summary>The end sequence has run.</summary>
    protected bool _isEnding;

    // ---- Frames -----------------------------------------------------------------------------------------------------

    public override void update(float dt)
    {
        base.update(dt);
        _view?.OnUpdate();
        countDown(dt);
        checkInput();
        // Read only after checkInput, which may just have paused or resumed the race.
        if (getPauseState() != 0) return;
        for (int i = 0, count = _cars.Count; i < count; i++) _cars[i].update(dt);
    }

    public virtual void checkInput()
    {
        if (_isGameEnd > 0 || _view == null) return;
        _view.setTotal(_cars.Count);
        // Nobody steers in a window that is minimised. Others wait for nobody.
        bool stands = _view._isPause || LifeCycleManager.Instance._isInBackground && _raceData is { Kind: { IsRanked: false, IsOnline: false } };
        // Acts only on a change, so pause and resume are not called again in each frame.
        if (stands && getPauseState() == 0) pause(false);
        else if (!stands && getPauseState() != 0) resume();
        if (getPauseState() != 0) return;

        _player!.inputTurn(_view._carDir);
        _player.inputBrake(_view._isDirt);
        _player.inputAcc(_view.isAcc);
        _view.itemMap = _player.getItemMap();
        // Slot 0 is a real slot; a negative id means that no item was chosen.
        if (_view.useItemId is >= 0 and int slot) _player.useItem(slot);
        if (isHasSpecialItem) checkSpecialItem();
    }

    void checkSpecialItem()
    {
        if (_view!.isUseSpecialItem || Input.WasPressed(Key.Y)) _player!.useSpecialItem();
        // Set after the use above, so the HUD shows what is left; −1 stands for no item.
        _view.specialItemId = _player!._specialItem?.getID() ?? -1;
    }

    // ---- Physics steps ----------------------------------------------------------------------------------------------

    public override void fixedUpdate(float dt)
    {
        updateCar(dt);
        // Ranks follow the movement of this step, so that the HUD and the decision in checkGameEnd
        // below see the new places.
        updateRank();
        if (_eclipseTime > MarkersFrom) updateLapFinish();
        updateItem(dt);
        if (_view != null) updateView(dt);
        updateCamera(dt);
        followTourMark();
        (biz._curWayId, biz._curWayIndex) = (_player!.getCurrentWP()._wayID, _player.getCurrentWP()._index);
        checkGameEnd();
    }

    public virtual void updateCar(float dt)
    {
        if (getPauseState() != 0) return;
        for (int i = 0; i < _cars.Count; i++) _cars[i].fixedUpdate(dt);
    }

    public virtual void updateCamera(float dt)
    {
        // Only the RACE_PAUSE bit holds the camera, whereas updateCar stops at any pause state.
        if ((getPauseState() & RACE_PAUSE) == 0) _camera?.fixedUpdate(dt);
    }

    // ---- Places -----------------------------------------------------------------------------------------------------

    public virtual void updateRank()
    {
        // Taken before sorting, since numberPlaces overwrites it. Going from 4 to 3 after 5
        // seconds counts as entering; going from 3 to 4 counts as leaving only after 10 seconds
        // and an earlier entry.
        int before = _player!.getRank();
        Sort(_cars);
        numberPlaces();
        if (_player.getStatistics() is not { } seen) return;
        int now = _player.getRank();
        if (before > Podium && now <= Podium && seen._eclipse_time >= EntersTop3After) seen._isEnterTop3 = true;
        if (before <= Podium && now > Podium && seen._eclipse_time >= LeavesTop3After && seen._isEnterTop3) seen._isExitTop3 = true;
    }

    protected void numberPlaces()
    {
        for (int i = 0; i < _cars.Count; i++) _cars[i].setRank((short)(i + 1));
    }

    /// <summary>One pass towards the order of the distances left; a few steps complete it. Whoever has finished keeps their place.</summary>
    public void Sort(List<CarBase> cars)
    {
        for (int i = 0; i < cars.Count; i++)
        {
            if (cars[i].IsHome) continue;
            // Stays the distance of the car that first stood at i, even after a swap. With 30, 10
            // and 20 left, one pass gives 20, 10, 30 and the next 10, 20, 30. Equal distances do
            // not swap.
            float left = leftToDrive(cars[i]);
            for (int j = i + 1; j < cars.Count; j++)
                if (left > leftToDrive(cars[j])) (cars[i], cars[j]) = (cars[j], cars[i]);
        }
    }

    /// <summary>
    /// With a target of 3, relative lap 1, 200 to the end and a track of 1000, this is 200 + 2 ×
    /// 1000 = 2200.
    /// </summary>
    float leftToDrive(CarBase car) => car._track!._minLengthToEnd + (_targetLap - car.getRelLap()) * car._track._totalLength;

    // ---- Laps -------------------------------------------------------------------------------------------------------

    public virtual void updateLapFinish()
    {
        if (_sceneLoader?._lap_root == null) return;
        if (_player!.getCurrentWP()._lengthToWayEnd is not (> BannerNear and < BannerFar)) return;
        // With a target of 3, relative lap 0 gives 2 and hides both banners, 1 gives 3 and shows
        // the last-lap banner, and 2 gives 4, which becomes 0, the finish.
        int coming = _player.getRelLap() + 2;
        setLapFinish(coming > _targetLap ? 0 : coming);
    }

    /// <summary>Hangs the banner of the coming lap over the line: the last one has its own, and 0 is the finish.</summary>
    public virtual void setLapFinish(int lap)
    {
        show(_sceneLoader!._lap_root, lap == _targetLap);
        show(_sceneLoader._finish_obj, lap == 0);
    }

    void show(Node? banner, bool shown)
    {
        if (!banner.IsAlive()) return;
        banner.Active = shown;
        if (!shown) return;
        banner.Position = startLine._position + Vector3.UnitY * BannerHeight;
        // Turned against the waypoint's direction, to face the cars that come towards the line.
        banner.Forward = -startLine._forward;
    }

    // ---- HUD --------------------------------------------------------------------------------------------------------

    public virtual void updateView(float dt)
    {
        // This return ends only the base method; an override has to check _isGameEnd itself.
        if (_isGameEnd != 0) return;
        updateViewRankInfo();
        if (getPauseState() == 0) showDriving();
        countLap();
    }

    public virtual void updateViewRankInfo()
    {
        carInfoList.Clear();
        for (int i = 0; i < _cars.Count; i++) carInfoList.Add(_cars[i].getCarInfo());
        _view!.setRankNameList(carInfoList);
    }

    void showDriving()
    {
        _view!.setCircle(_player!.getLap());
        _view.setNOSBar(_player.getNOS());
        _view.setSpeed(_player.getMoveComp()!.getFactionSpeed());
        _view.setRank(_player.getRank());
        _view.setTime(_eclipseTime);
        // The HUD's wish for a reset is asked for here, so it is not read while the race is
        // paused.
        if (_view.resetDir()) _player.reset();
    }

    void countLap()
    {
        if (_player!.getLap() == _currentLap) return;
        float time = _eclipseTime - _timeNode;
        _timeNode = _eclipseTime;
        // The first time has nothing to be compared with, and a minimum with the initial 0 would
        // stay 0. Laps changing at 30 and 55 seconds give 30, then 25.
        _lapTime = _currentLap == 0 ? time : MathF.Min(time, _lapTime);
        _currentLap = _player.getLap();
        _player.getStatistics()?.addValue(StageConstant.ConditionType.SINGLE_CYCLE_TIME, _lapTime);
        _view!.setFastestap(_lapTime);
    }

    public override void destroy()
    {
        base.destroy();
        _view?.destroy();
        _view = null;
    }
}
