namespace Overdrift.Game;

/// <summary>
/// Makes a race of what was chosen in the lobby, and remembers it for all who ask during and after it. A set-up answers
/// null, with a line in the log, when the tables lack something.
/// </summary>
public sealed partial class RaceBiz
{
    public byte _stageId { get; set; }
    public short _carId { get; set; }
    public byte _roleId { get; set; }
    public StageConstant.CompetitionType _competitionType { get; set; }
    public RaceKind Kind => _competitionType.Kind();
    public byte _licenseLevel { get; set; }
    /// <summary>The first star's condition was met, or the test was passed.</summary>
    public bool _isWin { get; set; }
    public int _carNum { get; set; }
    public CompetitionData? _competitionData { get; set; }
    /// <summary>The player's car as it is raced, for the developers' tuning panel.</summary>
    public TestData? _playerCarRaceData { get; set; }
    public byte _mapId;

    /// <summary>Where the player's car is.</summary>
    public int _curWayId, _curWayIndex;

    /// <summary>Races on a local network are led by one of the players.</summary>
    public bool NeedsServer => Kind.IsOnline && !DebugConfig.s_isHostMode;

    /// <summary>The last licence test was not passed.</summary>
    public bool _isLicenseFail { get; set; }

    static DaoManager tables => DaoManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static MountBiz cars => BusinessManager.Instance._mountBiz;
    static StageBiz stages => BusinessManager.Instance._stageBiz;
    static LadderBiz ladder => BusinessManager.Instance._ladderBiz;
    static CarInfo ownCar => state._mountEntity.getLastCar();

    /// <summary>Leaves the lobby for the race. Without one the player stays, and is told.</summary>
    public bool enterRace(RaceData? race)
    {
        if (race == null)
        {
            CommonViewManager.Instance.showTip(CannotRace);
            return false;
        }
        post(race);
        SceneManager.GetInstance().LoadScene(SceneType.RACESCENE, false);
        return true;
    }

    internal const string CannotRace = "这场比赛暂时无法进行";

    /// <summary>For the race scene that comes next. What an earlier race left in the mailboxes is dropped.</summary>
    public void post(RaceData race)
    {
        var mail = NotificationCenter.getInstance();
        foreach (int box in (ReadOnlySpan<int>)[Event.POST_RACE_DATA, Event.TEST_INIT, Event.UI_RACE_POST, Event.SMALLMAP_REMOVECAR])
            while (mail.recvMessage(box) != null) { }
        giveFaces(race);
        mail.postMessage(Event.POST_RACE_DATA, race);
        mail.postMessage(Event.TEST_INIT, _playerCarRaceData);
    }

    /// <summary>Everybody has a face of his own, in the lists as in his car. The player's is that of his driver, once he has chosen one.</summary>
    static void giveFaces(RaceData race)
    {
        var (heads, roles, player) = (tables._userDao._head, state._roleEntity, race._playerInfo);
        List<CarInfo> drivers = [player, .. race is RaceDataPVP online ? online._otherPlayerData.Select(other => other._carInfo) : ((RaceDataPVE)race)._NPCList];
        if (roles._roleMap[roles._curRoleId]._isUnLock) player._headId = int.Parse(tables._roleDao._roleList[roles._curRoleId]._photoName.Split('-')[^1]);
        var taken = new HashSet<int>();
        foreach (var driver in drivers)
        {
            bool needsOne = taken.Contains(driver._headId) || !heads.Exists(row => row._id == driver._headId);
            if (needsOne && heads.Find(row => !drivers.Exists(other => other._headId == row._id)) is { } free) driver._headId = free._id;
            taken.Add(driver._headId);
        }
    }

    void reset(byte stageId = 0)
    {
        (_stageId, _carId, _roleId, _licenseLevel, _mapId, _carNum) = (stageId, 0, 0, 0, 0, 0);
        (_competitionType, _isWin, _isLicenseFail, _curWayId, _curWayIndex) = (StageConstant.CompetitionType.UNKNOWN, false, false, 0, 0);
    }

    void copyForTuning(CarInfo car) => _playerCarRaceData = new()
    {
        _maxSpeed = car._maxSpeed, _maxAcc = car._maxAcc, _nosPerformance = car._nosPerformance, _operationPerformance = car._operationPerformance,
        _suspParam = car._suspParam, _accRatio = car._accRatio, _turnRatio = car._turnRatio, _driftRatio = car._driftRatio, _collisionRatio = car._collisionRatio,
    };

    /// <summary>The race on the row's track; null when there is no such row or track.</summary>
    RaceDataPVE? onTrack(StageConstant.CompetitionType type, CompetitionData? row, string what) => onTrack(RaceData.createPVEData(type), row, what);

    T? onTrack<T>(T race, CompetitionData? row, string what) where T : RaceData
    {
        if (row == null || !tables._stageDao._mapDataList.TryGetValue(row._mapId, out var map))
        {
            D.e(row == null ? $"{what}: there is no such {race._raceType} race in the tables" : $"{what}: there is no track {row._mapId}");
            return null;
        }
        race._competitionData = _competitionData = row;
        _mapId = map._mapID;
        race.SetMap(map);
        return race;
    }
}
