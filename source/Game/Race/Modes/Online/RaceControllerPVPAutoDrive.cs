/*
 * Builds the cars of a room, runs the race frame by frame and winds it up. initCar makes the
 * player's car and one for each other player, initCarsPos puts them on the grid or back where the
 * player was last seen, and update, updateView and checkInput then run the count-down, the
 * distance shown and the quick-time bar. _isGameEnd ties the end together: 0 while the player
 * drives, 1 when the end has been reached, 2 once playerEndGame has dealt with it.
 */
using System.Numerics;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>
/// The race of a room. Every player's car drives itself, here and on the others' machines; the players' part is the
/// quick-time bar. Places, count-down and result come from the server.
/// </summary>
public sealed partial class RaceControllerPVPAutoDrive : RaceControllerPVP
{
    const int Lanes = 4, QteAttempts = 3;
    /// <summary>
    /// The four lanes lie at -7.5, -2.5, 2.5 and 7.5. A car whose _wayNo is 6 gets lane 6 % 4 = 2
    /// and so stands at -7.5 + 5 * 2 = 2.5.
    /// </summary>
    const float LaneWidth = 5, FirstLane = -7.5f, BehindLine = 5, Second = 1;

    readonly float _qteTime = GhostData4Des._qteTime;
    /// <summary>Cars of the other players, by their players' ids.</summary>
    public readonly Dictionary<int, CarNetOpp> _netOppDict = [];
    /// <summary>
    /// The same car as _player, kept under its own type so that the server's orders can reach
    /// executeAI.
    /// </summary>
    public CarNetPlayer? _netPlayer { get; private set; }
    readonly Dictionary<int, RaceState> _playerStateDict = [];
    /// <summary>
    /// The newest row of each player, by id. It is filled from the server's broadcasts and read by
    /// updateDistance.
    /// </summary>
    readonly Dictionary<int, RankInfo> _rankInfoDict = [];
    /// <summary>
    /// The number shown next. It begins at 10 and loses one whenever _time has passed Second.
    /// </summary>
    int _cuntDownMum = (int)FinishWithin;
    float _time;
    bool isQTE;

    static void Tell(ViewId view, int type, params ReadOnlySpan<(string Key, object? Value)> values) => EventCenter.Instance.send(view, type, values);

    // ---- Loading ------------------------------------------------------------------------------------------------------

    public override bool initCar()
    {
        var race = _pvpData ?? throw new RaceException("this race has no other players");
        // _player must be set before join, which compares each car with it to tell the player's
        // from the others.
        _player = _netPlayer = new(race._playerInfo, this) { _ID = (int)race._uid };
        join(_netPlayer);
        foreach (var other in race._otherPlayerData)
        {
            var car = new CarNetOpp(other._carInfo, this) { _ID = (int)(uint)other._uid };
            if (!_netOppDict.TryAdd(car._ID, car)) throw new RaceException("two players have the same number");
            join(car);
        }
        waitStart();
        return true;
    }

    void join(CarPlayer car)
    {
        car.getCarInfo()._carType = car == _player ? CarInfo.CarType.PLAYER : CarInfo.CarType.NPC;
        car.init();
        _carinsIdDic[car._ID] = car;
        _cars.Add(car);
    }

    public override bool initCarsPos()
    {
        // A lane that does not exist would leave its car at the track's beginning, in another one.
        foreach (var car in _cars) car.locate(startLine, -BehindLine, FirstLane + LaneWidth * (Math.Abs(car.getCarInfo()._wayNo) % Lanes));
        _totalCar = _cars.Count;
        // This comes after the grid, so that the place where the player was last seen overrides
        // the one at the start.
        if (_pvpData!._lastSeen is { } seen) goOnFrom(seen);
        return true;
    }

    /// <summary>Back in a running race: at once, and where the car was last seen.</summary>
    void goOnFrom(RaceDriveInfo seen)
    {
        // Set before the place is looked at, so that it holds even when the place turns out to be
        // unusable.
        _isCountDown = true;
        // One coordinate that is NaN or infinite makes the squared length so too, hence a single
        // test covers all three. The car then keeps its place on the grid.
        var place = new Vector3(seen.positionX, seen.positionY, seen.positionZ);
        if (!float.IsFinite(place.LengthSquared())) return;
        _player!.initPos(nearestWP(place), place);
        // Held to the last lap at most, because checkGameEnd takes _targetLap laps as the finish.
        // With one lap to drive, a seen lap of 3 becomes 0.
        _player._lap = (int)Math.Min(seen.lap, (uint)_targetLap - 1);
    }

    /// <summary>No items lie on the road.</summary>
    public override bool initItem() => true;

    public override void onLoadingFinish() => NetworkManager.Instance._tcp?._raceHandler.sendRoomLoadNotifyRequest(100);

    /// <summary>
    /// The base class registers and unregisters handleMessage by this list. An id that gets a case
    /// there must be added here too, or it is not heard.
    /// </summary>
    protected override int[] News =>
        [.. base.News, Event.NET_SYNDATA, Event.NET_RACE_BEGIN, Event.NET_RACE_END, Event.NET_RANK_CHANGE, Event.NET_PLAYER_STATE, Event.NET_AI, Event.NET_RESUME_RACE, Event.NET_PAUSE_RACE];

    public override void removeAllCars()
    {
        // These are the same cars that the base keeps, so samples and distances must no longer
        // find them.
        _netOppDict.Clear();
        base.removeAllCars();
    }

    // ---- Frames -------------------------------------------------------------------------------------------------------

    public override void update(float dt)
    {
        base.update(dt);
        updateCountDown(dt);
        updateDistance();
    }

    void updateCountDown(float dt)
    {
        // Time is added only while the count-down runs and the race is not over, since the earlier
        // tests cut the sum short.
        if (!_finishCountDown || _isGameEnd != 0 || (_time += dt) <= Second) return;
        _time = 0;
        // After 0 has been shown the next step gives -1, which ends the count-down without showing
        // it.
        if (--_cuntDownMum < 0) _finishCountDown = false;
        else showCountDown();
    }

    void showCountDown() => Tell(ViewId.RACE, ViewEventConstant.CUTDOWN_NORMAL, (EventDataKey.RACE_CUTDOWN_NORMAL, _cuntDownMum));

    /// <summary>To the first car or, for the leader, to the second.</summary>
    void updateDistance()
    {
        if (_player == null || _view == null) return;
        // Places count from 0: the leader looks for the row with 1, everybody else for the one
        // with 0. When no such row or car is known, the last distance stays.
        int wanted = _player.getRank() == 0 ? 1 : 0;
        foreach (var (uid, row) in _rankInfoDict)
        {
            if (row.rank != wanted || !_netOppDict.TryGetValue(uid, out var car)) continue;
            _view._pvpDistance = MathF.Abs(_player.getRemainDistance() - car._remainDis);
            return;
        }
    }

    /// <summary>The server numbers the places.</summary>
    public override void updateRank() { }

    // ---- The quick-time bar -------------------------------------------------------------------------------------------

    public override void updateView(float dt)
    {
        base.updateView(dt);
        if (_view!._qteTimes >= QteAttempts) return;
        // Compares the share of the whole race still ahead with 1 - _qteTime. Were _qteTime 0.25,
        // the bar would open once no more than 0.75 is left. isQTE keeps the next frames from
        // opening it again and moving its begin time.
        if (!isQTE && _player!.getTotalRemainDistance() / (_player._track!._totalLength * _targetLap) <= 1 - _qteTime)
        {
            biz._qteBeginTime = _eclipseTime;
            isQTE = true;
            _view.IsQTE(true);
        }
        if (!_player!._isQTEFinish) return;
        _view.IsQTE(true);
        // Taken back at once, so that each finished attempt opens the bar again and is told to the
        // view a single time.
        _player._isQTEFinish = false;
        Tell(ViewId.RACE, ViewEventConstant.RACE_QTEBUFF_FINISH);
    }

    public override void checkInput()
    {
        base.checkInput();
        if (_view is not { _qteEffectTime: not 0 }) return;
        _player!.addQteBuff(_view._qteEffectTime);
        // The view leaves its effect here for one frame. Without the zero the same buff would be
        // added at every check.
        _view._qteEffectTime = 0;
    }

    // ---- The end ------------------------------------------------------------------------------------------------------

    /// <summary>The player is home. The race goes on until the server has its result.</summary>
    public override bool checkGameEnd()
    {
        // The answer is true only in the call that brings the player home: playerEndGame has
        // turned 1 into 2 by then, and later calls stop here.
        if (_isGameEnd != 0) return false;
        if (_player!.getLap() >= _targetLap)
        {
            (_player._finishTime, _isGameEnd) = (_eclipseTime, 1);
            tellComplete(1);
        }
        playerEndGame();
        return _isGameEnd > 0;
    }

    void playerEndGame()
    {
        // Reached from checkGameEnd and from the server's result. The step from 1 to 2 keeps a
        // repeated call from stopping the car and counting the statistics again.
        if (_isGameEnd != 1) return;
        _isGameEnd = 2;
        _player!.inputTurn(0);
        _player.inputBrake(false);
        _player.getMoveComp()?.stop();
        _view?.setSpeed(0);
        statisticsInfo();
        Tell(ViewId.RACE, ViewEventConstant.RACE_ROOM_PLAYER_TO_THE_END);
    }
}
