/*
 * Collects the figures of the player's race and turns them into text. Single events arrive through
 * addValue, while nitro, flight and boosts are told by begin and end calls. Between those, update
 * advances the race clock and a running time for each open state, so the runtime figures grow step
 * by step and the begin and end pairs add to the totals only when a state closes. Those pairs read
 * _eclipse_time, which stops at the end of the race. In stage races update also sends the star
 * conditions to the view.
 */
using System.Globalization;
using System.Text;

namespace Overdrift.Game;

/// <summary>What the player's car did in one race: the stars are judged by it and the result screens print it.</summary>
public sealed class RaceStatistics(RaceControllerBase? ctrl)
{
    /// <summary>Stands for the fastest lap while none was driven.</summary>
    public const float NoLap = 10000;
    const float StartSettles = 5;

    readonly StringBuilder str = new();
    readonly RaceControllerBase? _ctrl = ctrl;

    public short _finalRank { get; set; }
    public float _totalTime { get; set; }
    /// <summary>
    /// A distance in spite of its name: getValue prints it in metres.
    /// </summary>
    public float _beyondSecond { get; set; }
    /// <summary>Seconds before the second, or below 0 behind the first; 0 when there was nobody.</summary>
    public float Lead { get; set; }
    /// <summary>
    /// The longest single drift reported, while _runtimeDriftDis sums up the drifted metres and is
    /// the one that getValue prints.
    /// </summary>
    public float _maxDriftLength { get; set; }
    public short _beyondCount { get; set; }
    public int _collisionTimes { get; set; }
    public int _collisionWallTimes { get; set; }
    public float _eclipse_time;
    public float _nosBeginTime { get; set; }
    public float _nosEndTime { get; set; }
    public float _totalNosTime { get; set; }
    public bool _isEnterTop3, _isExitTop3;
    /// <summary>km/h.</summary>
    public float _maxSpeed { get; set; }
    public byte _carQuality { get; set; }
    public float _beginFlyTime { get; set; }
    public float _endFlyTime { get; set; }
    public float _totalFlyTime { get; set; }
    public byte _flyTimes { get; set; }
    public bool _is3inNot3out { get; set; }
    public float _beginAccTime { get; set; }
    public float _endAccTime { get; set; }
    public float _totalAccTime { get; set; }
    public int _accBorad { get; set; }
    public float _runtimeDriftDis { get; set; }
    public float _runtimeNosTime { get; set; }
    public float _runtimeAccTime { get; set; }
    public float _runtimeFlyTime { get; set; }
    /// <summary>
    /// Starts at NoLap so that the first lap under 10000 seconds replaces it through the minimum in
    /// addValue.
    /// </summary>
    public float _singleCycleTime { get; set; } = NoLap;
    public int _itemTimes { get; set; }

    /// <summary>
    /// Open states: while one is set, update counts its runtime figure, and the matching end call
    /// takes effect.
    /// </summary>
    bool _isFly, _isAcc, _isNos;

    /// <summary>For screens that only hold and print values.</summary>
    public RaceStatistics() : this(null) { }

    /// <summary>
    /// Takes one report. The counting kinds add one whatever value says; drift length and speed
    /// keep the largest, the lap time the smallest.
    /// </summary>
    public void addValue(StageConstant.ConditionType type, float value)
    {
        switch (type)
        {
            case StageConstant.ConditionType.RANK: _finalRank = (short)value; TellStarsAtEnd(); break;
            case StageConstant.ConditionType.DRIFT_METER: _maxDriftLength = MathF.Max(_maxDriftLength, value); break;
            case StageConstant.ConditionType.NOS_TIME: _totalNosTime += value; break;
            case StageConstant.ConditionType.CD_OVERTAKE: _beyondCount++; break;
            case StageConstant.ConditionType.COLLISION_TIMES: _collisionTimes++; break;
            case StageConstant.ConditionType.USE_CAR_STAR: _carQuality = (byte)value; break;
            // Converted before the comparison, since _maxSpeed is already in km/h.
            case StageConstant.ConditionType.MAX_SPEED: _maxSpeed = MathF.Max(_maxSpeed, value * Maths.KilometresPerHour); break;
            // Stores nothing: the time is worked out when its text is asked for.
            case StageConstant.ConditionType.LIMIT_TIME: TellStarsAtEnd(); break;
            case StageConstant.ConditionType.LEAD_DISTANCE_PASS: _beyondSecond = value; break;
            case StageConstant.ConditionType.COLLISION_WALL: _collisionWallTimes++; break;
            // Worked out from the two flags alone, which is why update can pass 0 as the value.
            case StageConstant.ConditionType.IN3_NOT_OUT3: _is3inNot3out = _isEnterTop3 && !_isExitTop3; break;
            case StageConstant.ConditionType.ACC_TIME: _totalAccTime += value; break;
            case StageConstant.ConditionType.FLY_TIMES: _flyTimes++; break;
            case StageConstant.ConditionType.FLY_TIME: _totalFlyTime += value; break;
            case StageConstant.ConditionType.SINGLE_CYCLE_TIME: _singleCycleTime = MathF.Min(_singleCycleTime, value); break;
            case StageConstant.ConditionType.ITEM_TIEMS: _itemTimes++; break;
        }
    }

    /// <summary>
    /// Drift, nitro, boost and flight print their running figures, so a screen sees them grow
    /// before the state has ended. Kinds without a case give an empty text.
    /// </summary>
    public string getValue(StageConstant.ConditionType type) => type switch
    {
        StageConstant.ConditionType.RANK => _finalRank.ToString(),
        StageConstant.ConditionType.DRIFT_METER => getValueFormatTwo(_runtimeDriftDis),
        StageConstant.ConditionType.NOS_TIME => getValueFormatThree(_runtimeNosTime),
        StageConstant.ConditionType.CD_OVERTAKE => getValueFormatFour(_beyondCount),
        StageConstant.ConditionType.COLLISION_TIMES => getValueFormatFour(_collisionTimes),
        StageConstant.ConditionType.USE_CAR_STAR => _carQuality.ToString(),
        StageConstant.ConditionType.MAX_SPEED => getValueFormatOne(_maxSpeed),
        StageConstant.ConditionType.LIMIT_TIME => TimeText(),
        StageConstant.ConditionType.LEAD_DISTANCE_PASS => getValueFormatTwo(_beyondSecond),
        StageConstant.ConditionType.COLLISION_WALL => getValueFormatFour(_collisionWallTimes),
        StageConstant.ConditionType.IN3_NOT_OUT3 => _is3inNot3out.ToString(),
        StageConstant.ConditionType.ACC_TIME => getValueFormatThree(_runtimeAccTime),
        StageConstant.ConditionType.FLY_TIMES => getValueFormatFour(_flyTimes),
        StageConstant.ConditionType.FLY_TIME => getValueFormatThree(_runtimeFlyTime),
        StageConstant.ConditionType.SINGLE_CYCLE_TIME => _singleCycleTime.ToString(CultureInfo.InvariantCulture),
        StageConstant.ConditionType.ITEM_TIEMS => _itemTimes.ToString(),
        _ => "",
    };

    /// <summary>Against the clock every collision costs time.</summary>
    string TimeText()
    {
        float time = _eclipse_time;
        // Starts from the race clock each time, so asking twice does not add the penalty twice: 60
        // s with 3 collisions at 2 s each give 66 both times. Printing also stores the result in
        // _totalTime.
        if (_ctrl?._raceData is { Kind.IsAgainstTheClock: true, _competitionData: TimeCompetitionData row })
            _totalTime = time += _collisionTimes * row._reduceTime;
        return DateTimeUtil.getSecondToFormatTime(time, str);
    }

    public static string getValueFormatOne(float value) => Short(value) + "km/h";
    public static string getValueFormatTwo(float value) => Short(value) + "m";
    public static string getValueFormatThree(float value) => Short(value) + "s";
    public static string getValueFormatFour(float value) => Short(value) + "次";
    /// <summary>
    /// One decimal at most, with a point in every culture: 12.34 becomes 12.3 and 12 stays 12.
    /// Halves go to the even digit, so 0.25 gives 0.2.
    /// </summary>
    static string Short(float value) => Math.Round(value, 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>Every physics step of the player's car.</summary>
    public void update(float dt)
    {
        // Without a controller the pattern does not match and the clock runs on.
        if (_ctrl is { _isGameEnd: not 0 }) return;
        _eclipse_time += dt;
        if (_isNos) _runtimeNosTime += dt;
        if (_isAcc) _runtimeAccTime += dt;
        if (_isFly) _runtimeFlyTime += dt;
        if (_eclipse_time > StartSettles) addValue(StageConstant.ConditionType.IN3_NOT_OUT3, 0);
        sendMsg2UI();
    }

    /// <summary>
    /// Rank and limit time may come in when update no longer sends anything, so the stars are sent
    /// from here.
    /// </summary>
    void TellStarsAtEnd()
    {
        if (_ctrl is { _isGameEnd: not 0 }) sendMsg2UI();
    }

    public void sendMsg2UI()
    {
        if (_ctrl?._view == null || _ctrl._raceData is not { Kind.IsStage: true }) return;
        // Stars may be null, as it is in RaceCareer itself, and then the view is left alone.
        if (RaceCareer.Current.Stars(this, _ctrl._raceData._stageId, _ctrl._isGameEnd != 0) is { } stars) _ctrl._view.updateStar(stars);
    }

    /// <summary>
    /// A second begin while nitro runs is ignored, so the time still counts from the first.
    /// </summary>
    public void beginNos()
    {
        if (_isNos) return;
        (_isNos, _nosBeginTime) = (true, _eclipse_time);
    }

    public void endNos()
    {
        if (!_isNos) return;
        (_isNos, _nosEndTime) = (false, _eclipse_time);
        // Begun at 10 and ended at 12.5, this adds 2.5. An end told after the finish counts only
        // up to it, because the clock has stopped there.
        _totalNosTime += _nosEndTime - _nosBeginTime;
    }

    public void beginFly() => (_isFly, _beginFlyTime) = (true, _eclipse_time);

    /// <summary>
    /// An end without an open flight is ignored, otherwise the time since the last start would be
    /// added again.
    /// </summary>
    public void endFly()
    {
        if (!_isFly) return;
        (_isFly, _endFlyTime) = (false, _eclipse_time);
        _totalFlyTime += _endFlyTime - _beginFlyTime;
    }

    public void beginAcc()
    {
        if (_isAcc) return;
        (_isAcc, _beginAccTime) = (true, _eclipse_time);
    }

    /// <summary>
    /// Clears the flag before adding, so a repeated end changes nothing.
    /// </summary>
    public void endAcc()
    {
        if (!_isAcc) return;
        (_isAcc, _endAccTime) = (false, _eclipse_time);
        _totalAccTime += _endAccTime - _beginAccTime;
    }

    public void accBoardTimes() => _accBorad++;
    public void runtimeDriftDis(float distance) => _runtimeDriftDis += distance;
}
