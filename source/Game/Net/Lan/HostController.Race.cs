using static Overdrift.Game.MsgCode;

namespace Overdrift.Game;

/// <summary>The running race. Its clock is the host's; times and places follow from what a car's own showed at the line.</summary>
public sealed partial class HostController
{
    /// <summary>Car messages between two tellings of the places. The host's own count too: friends may have fallen silent.</summary>
    const int RankEvery = 120;
    /// <summary>Seconds in which news wait for those of a slow line.</summary>
    const double WaitsForSlow = 0.1;
    /// <summary>Seconds by which a car's clock may differ from the race's.</summary>
    const float ClockTolerance = 1;
    /// <summary>Metres a second that no car drives on average: whoever claims more is believed when the time has come.</summary>
    const float Fastest = 72;
    /// <summary>Metres of any track.</summary>
    const float Shortest = 1000;

    /// <summary>Who drives and has not left, in the order of the lanes.</summary>
    readonly List<ClientData> drivers = [];
    /// <summary>The news of each since they were last told.</summary>
    readonly OrderedDictionary<long, RaceDriveInfo> _raceSyncInfo = [];
    /// <summary>The last news of each, also of those who have left.</summary>
    readonly OrderedDictionary<long, RaceDriveInfo> _racePlayerInfo = [];
    /// <summary>Metres to the finish.</summary>
    readonly OrderedDictionary<long, float> _distanceMap = [];
    /// <summary>When each was first heard, and seconds of those who are home.</summary>
    readonly Dictionary<long, double> started = [];
    readonly Dictionary<long, float> finished = [];

    bool _isRace, _isRaceCountDown, _isResult;
    int _rankUpdateCount;
    /// <summary>When the host's own race clock stood at 0, and its way as it was on the grid.</summary>
    double? zero;
    float wholeWay;
    double lastHeard, lastTold, closes;

    void clearRace()
    {
        foreach (var driver in drivers) driver._isFinish = false;
        drivers.Clear();
        _stateMap.Clear();
        _raceSyncInfo.Clear();
        _racePlayerInfo.Clear();
        _distanceMap.Clear();
        started.Clear();
        finished.Clear();
        (_isRace, _isRaceCountDown, _isResult, _rankUpdateCount, zero, wholeWay) = (false, false, false, 0, null, Shortest);
        lastHeard = Clock.Now;
    }

    float Time => zero is { } start ? (float)(Clock.Now - start) : 0;

    /// <summary>A car tells where it is. Whoever came too late for this race is not in it.</summary>
    void drive(RaceDriveInfo? car, long networkId)
    {
        if (car == null) throw new InvalidDataException("nobody drives");
        if (drivers.Find(driver => driver._networkId == networkId) is not { } driver) return;
        if (driver._uid != car.uid) throw new InvalidDataException("drives another's car");
        // Still at the end of the last race.
        if (car.isFinish && !started.ContainsKey(driver._uid)) return;
        if (!_isRace) lastTold = Clock.Now;
        _isRace = true;
        lastHeard = Clock.Now;
        started.TryAdd(driver._uid, Clock.Now);
        if (networkId == 0)
        {
            if (car.timestamp > 0) zero ??= Clock.Now - car.timestamp;
            wholeWay = MathF.Max(wholeWay, car.remainDis);
        }
        double possible = (Clock.Now - started[driver._uid]) * Fastest;
        _raceSyncInfo[driver._uid] = _racePlayerInfo[driver._uid] = car;
        _distanceMap[driver._uid] = MathF.Max(car.remainDis, wholeWay - (float)possible);
        if (car.isFinish && possible >= wholeWay) driver._isFinish = finished.TryAdd(driver._uid, homeAt(car)) || driver._isFinish;
        updateRank();
    }

    /// <summary>The time that its driver saw at the line, however late it is told; but none in which no car gets there.</summary>
    float homeAt(RaceDriveInfo car) => float.MinNumber(float.MaxNumber(car.timestamp, wholeWay / Fastest), Time + ClockTolerance);

    public override void OnStep()
    {
        if (!_isRace) return;
        if (_raceSyncInfo.Count >= drivers.Count || _raceSyncInfo.Count > 0 && Clock.Now - lastTold >= WaitsForSlow) raceSyncBC();
        if (!_isRaceCountDown) updateCd();
        if (!_isResult) updateEnd();
    }

    /// <summary>Each hears of the others, and of the right time when their own clock has gone wrong.</summary>
    void raceSyncBC()
    {
        lastTold = Clock.Now;
        foreach (var driver in drivers)
        {
            var news = new RaceSyncBroadCast();
            foreach (var (uid, car) in _raceSyncInfo)
                if (uid != driver._uid) news.otherInfo.Add(car);
                else if (zero != null && driver._networkId != 0 && MathF.Abs(car.timestamp - Time) > ClockTolerance) news.otherInfo.Add(new() { uid = car.uid, timestamp = Time });
            if (news.otherInfo.Count > 0) HostPRC.Instance.send2Player(driver._networkId, frame(S2C_MSG_CAR_DATA, news));
        }
        _raceSyncInfo.Clear();
    }

    void updateRank()
    {
        if (_isResult || ++_rankUpdateCount <= RankEvery) return;
        _rankUpdateCount = 0;
        var places = new RaceRankBroadCast();
        foreach (long uid in order()) places.rankInfo.Add(new() { uid = (uint)uid, rank = (uint)places.rankInfo.Count });
        send2All(S2C_MSG_RANK_INFO, places);
    }

    /// <summary>Those at home by their times, then the others by what is left, and last those who have left.</summary>
    IEnumerable<long> order() => _stateMap.Keys.OrderBy(uid => finished.GetValueOrDefault(uid, float.MaxValue))
        .ThenBy(uid => _stateMap[uid] == RaceState.OFFLINE).ThenBy(uid => _distanceMap.GetValueOrDefault(uid, float.MaxValue));

    /// <summary>The first is home.</summary>
    void updateCd()
    {
        if (finished.Count == 0) return;
        _isRaceCountDown = true;
        closes = Clock.Now + RaceControllerPVP.FinishWithin;
        send2All(S2C_MSG_FIRST_REACH, new RaceCountDownBroadCast { timestamp = (uint)finished.Values.Min() });
    }

    public void updateRace() => updateCd();

    void updateEnd()
    {
        if (drivers.TrueForAll(static driver => driver._isFinish) || _isRaceCountDown && Clock.Now >= closes) resultBC();
    }

    void resultBC()
    {
        _isResult = true;
        var result = new RaceResultResp();
        foreach (long uid in order())
        {
            bool isHome = finished.TryGetValue(uid, out float time);
            result.rankInfo.Add(new()
            {
                uid = (uint)uid, rank = (uint)result.rankInfo.Count, time = (uint)time,
                state = isHome ? RaceState.FINISH : _stateMap[uid] == RaceState.OFFLINE ? RaceState.OFFLINE : RaceState.UNFINISH,
            });
        }
        send2All(S2C_MSG_RACE_RESULT_REP, result);
    }
}
