using System.Globalization;
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The race's HUD. It keeps what the player wants until the race asks, and what the race tells until a widget shows it.
/// The race screen makes it on its templates; it then waits in a mailbox for the race, which chooses its widgets.
/// </summary>
public sealed partial class FirRacingViewBase : IFirRacingViewC
{
    /// <summary>The first lessons are driven with less on the screen.</summary>
    internal const byte FirstLesson = 100, SecondLesson = 101;

    const float StartAfter = 5;
    /// <summary>Seconds after a digit in which the next one may follow.</summary>
    const float BetweenDigits = 1.1f;

    static RaceBiz race => BusinessManager.Instance._raceBiz;

    public StageConstant.CompetitionType _type { get; private set; }
    public RaceKind Kind => _type.Kind();
    public byte _stageId { get; private set; }
    /// <summary>The player has nitro, not items.</summary>
    public bool _isSpeed { get; private set; }

    // ---- What the race told -----------------------------------------------------------------------------------------

    public float _time { get; private set; }
    /// <summary>Added to the time for collisions.</summary>
    public float _colisionTime { get; set; }
    public int _rank { get; private set; }
    public int _totalRank { get; private set; }
    public int _circleNum { get; private set; } = 1;
    public int _totalCircleNum { get; private set; }
    public float _nos { get; private set; }
    public float _carSpeed { get; private set; }
    /// <summary>Metres behind the car ahead, or before it when negative.</summary>
    public float _carDistance { get; private set; }
    public float _fastestLapTime { get; private set; }
    public float _remainTime { get; private set; }
    public bool _isCollisoin { get; private set; }
    public float _pvpDistance { get; set; }

    /// <summary>In the order of their places once the race runs.</summary>
    public List<CarInfo> _carInfoList { get; private set; } = [];
    public List<Node?> _carTransforms { get; private set; } = [];
    public List<CarBase> _cars { get; private set; } = [];
    public Node? _player { get; private set; }
    public List<Node?> _others { get; private set; } = [];
    public string _mapName { get; private set; } = "";
    /// <summary>The places in a race with others, as the server last told them.</summary>
    public RaceRankBroadCast? _rankMsg { get; private set; }
    /// <summary>The special item that works on the player's own car.</summary>
    public SpecialBuffData _specialBuffData { get; private set; } = new();

    public Dictionary<int, int> itemMap { get; set; } = [];
    public int specialItemId { get; set; }
    public int _specialItemCountDown { get; set; }
    public int _qteTimes { get; set; }
    public float _qteEffectTime { get; set; }
    public bool _isQTE { get; private set; }

    /// <summary>While the car drives the wrong way nothing else is counted over the road.</summary>
    public bool _isWrongWay { get; set; }
    /// <summary>A count-down or warning stands over the road: other words wait.</summary>
    public bool _isCounting => _isWrongWay || Clock.Now < countedUntil;
    double countedUntil;

    /// <summary>The race is over for everybody.</summary>
    public bool _isDecided { get; private set; }
    /// <summary>The player has finished.</summary>
    public bool _toTheEnd { get; set; }
    /// <summary>Runs down to the start.</summary>
    public float _startTimer { get; private set; }
    public bool _isDestroy { get; private set; }

    float _lastPro = -1, _nowPro = -1;

    public void setCounting() => countedUntil = Clock.Now + BetweenDigits;

    public void setStageId(byte stageId) => _stageId = stageId;
    public void setTime(float time) => _time = _colisionTime + time;
    public void setSpeed(float speed) => _carSpeed = speed;
    public void setDistance(float distance) => _carDistance = distance;
    public void setFastestap(float time) => _fastestLapTime = time;
    public void setRemainTime(float time) => _remainTime = time;
    public void setIsCollision(bool hit) => _isCollisoin = hit;
    public void setCarBaseList(List<CarBase> cars) => _cars = cars;
    public void setCarList(List<Node?> headIcons, List<CarInfo> infos) => (_carTransforms, _carInfoList) = (headIcons, infos);
    public void setMapInfor(string mapName, Node? player, List<Node?> others) => (_mapName, _player, _others) = (mapName, player, others);

    /// <summary>Whatever the argument: it opens and stays open.</summary>
    public void IsQTE(bool open) => _isQTE = true;

    /// <summary>Laps driven, shown as the lap that is being driven.</summary>
    public void setCircle(int lap)
    {
        if (!_isDestroy) _circleNum = lap < 0 ? 1 : Math.Min(lap + 1, _totalCircleNum);
    }

    public void setTotalCircle(int laps)
    {
        if (!_isDestroy) _totalCircleNum = laps;
    }

    public void setRank(int rank)
    {
        if (!_isDestroy) _rank = rank;
    }

    public void setRankNameList(List<CarInfo> infos)
    {
        if (!_isDestroy) _carInfoList = infos;
    }

    public void setTotal(int cars)
    {
        if (_isDestroy || cars == _totalRank) return;
        _totalRank = cars;
        UIPrintTool.PrintFromRight(cars, _totalRankList, RacingViewName.Instance.getNameList("common")!);
    }

    /// <summary>The nitro buttons light up when there is some.</summary>
    public void setNOSBar(float amount)
    {
        const float least = 0.1f;
        if (_isDestroy || !_isSpeed) return;
        _nos = amount;
        var color = amount > least ? Vector4.One : new(0.5f, 0.5f, 0.5f, 1);
        if (_uiLeftFire != null) _uiLeftFire.Color = color;
        if (_uiRightFire != null) _uiRightFire.Color = color;
    }

    public void setRaceProgress(float progress)
    {
        bool online = race.Kind.IsOnline;
        var shown = online ? _progress : race.Kind.HasItems ? _percentage : null;
        if (shown == null) return;
        if (_toTheEnd)
        {
            if (online) shown.text = "进度100%";
            return;
        }
        // Cars start behind the line.
        progress = MathF.Max(progress, 0);
        _nowPro = MathF.Round(progress, 2);
        if (_nowPro == _lastPro) return;
        shown.text = (online ? "进度" : "") + progress.ToString("0%", CultureInfo.InvariantCulture);
        _lastPro = _nowPro;
    }

    // ---- Life -------------------------------------------------------------------------------------------------------

    /// <summary>Every physics step; the steering is what the buttons say at its end.</summary>
    public void OnFixedUpdate()
    {
        if (_startTimer >= 0) _startTimer -= Clock.StepTime;
        if (!_isDestroy)
            foreach (var widget in _viewList) widget.update(Clock.FrameTime);
        _carDir = _carRight.CompareTo(_carLeft);
    }

    /// <summary>The race goes on, and is seen again.</summary>
    public void onReceiveEvent(object sender, ViewEvent e)
    {
        if (e._eventType != ViewEventConstant.START_GAME) return;
        startGame();
        setShow(true);
    }

    /// <summary>The flat part of the screen and the leaning panel.</summary>
    public void setShow(bool shown) => _transform.Active = _transform3D.Active = shown;

    bool countDown(int id, object? payload)
    {
        if (payload is int number and (1 or 2 or 3)) _startTimer = number;
        return false;
    }

    bool raceState(int id, object? payload)
    {
        if (payload is not RaceControllerBase.GAMESTATE.ENDING) return false;
        _isDecided = true;
        _menu?.leaveForResult();
        return false;
    }

    public void destroy()
    {
        foreach (var widget in _viewList) widget.destroyEvent();
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, countDown);
        NotificationCenter.getInstance().unregNotify(Event.RACE_STATE, raceState);
        _isDestroy = true;
    }

    /// <summary>The widgets take their nodes along.</summary>
    public void onDestroy()
    {
        _isDestroy = true;
        foreach (var widget in _viewList) widget.destroyObj();
    }
}
