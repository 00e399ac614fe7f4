namespace Overdrift.Tools;

/// <summary>Stands where the HUD stands and hands the race what a player wants. What the race shows is kept to be looked at.</summary>
public sealed class HandView : IFirRacingViewC
{
    /// <summary>Without one nobody touches the wheel, and a test can say what the player does.</summary>
    public IDriver? Driver;

    /// <summary>Of the player: he never drives quite the same.</summary>
    public int Mood = 1;

    public void OnUpdate()
    {
        if (Driver?.Car.getTarget() is not { Alive: true }) return;
        Driver.Look();
        (_carDir, _isDirt, isAcc) = (Driver.Turn, Driver.Brakes, Driver.Burns);
        useItemId = useItemId == 0 ? 1 : 0;
    }

    // ---- What the player wants

    public bool _isPause { get; set; }
    public int _carDir { get; set; }
    public bool _isDirt { get; set; }
    public bool isAcc { get; set; }
    public int useItemId { get; set; } = -1;
    public bool isUseSpecialItem { get; set; }
    public bool _isExitGame { get; set; }
    public bool resetDir() => false;

    // ---- What there is to show

    public StageConstant.CompetitionType Type { get; private set; }
    public int Lap { get; private set; }
    public int Rank { get; private set; }
    public float Time { get; private set; }
    public float Distance { get; private set; }
    public bool Destroyed { get; private set; }
    public bool IsQteOpen { get; private set; }

    public void init(StageConstant.CompetitionType type) => Type = type;
    public void setCarBaseList(List<CarBase> cars) => Driver = new Human((CarPlayer)cars.First(car => car.isPlayer()), Mood);
    public void setCircle(int lap) => Lap = lap;
    public void setRank(int rank) => Rank = rank;
    public void setTime(float time) => Time = time;
    public void setDistance(float distance) => Distance = distance;
    public void destroy() => Destroyed = true;

    public void setStageId(byte stageId) { }
    public void startGame() { }
    public void onReceiveEvent(object sender, ViewEvent e) { }
    public void onDestroy() { }
    public void setCarList(List<Node?> headIcons, List<CarInfo> infos) { }
    public void setMapInfor(string mapName, Node? player, List<Node?> others) { }
    public void setTotalCircle(int laps) { }
    public void setTotal(int cars) { }
    public void setSpeed(float speed) { }
    public void setNOSBar(float amount) { }
    public void setRemainTime(float time) { }
    public void setFastestap(float time) { }
    public void setIsCollision(bool hit) { }
    public void setRankNameList(List<CarInfo> infos) { }
    public void setRaceProgress(float progress) { }
    public void updateStar(StarCondition[] stars) { }
    public void IsQTE(bool open) => IsQteOpen = true;

    public Dictionary<int, int> itemMap { get; set; } = [];
    public int specialItemId { get; set; }
    public int _specialItemCountDown { get; set; }
    public float _pvpDistance { get; set; }
    public float _qteEffectTime { get; set; }
    public int _qteTimes { get; set; }
}
