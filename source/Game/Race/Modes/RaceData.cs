namespace Overdrift.Game;

/// <summary>Everything that describes a race before it runs. It goes through mailbox <see cref="Event.POST_RACE_DATA"/> to the race scene.</summary>
public class RaceData
{
    public byte _stageId { get; set; }
    public StageConstant.CompetitionType _raceType { get; set; }
    public RaceKind Kind => _raceType.Kind();
    /// <summary>Names of the track's scene, its waypoints and its event table (empty: none).</summary>
    public string _prefab { get; set; } = "";
    public string _wayInfo { get; set; } = "";
    public string _eventTable { get; set; } = "";
    public string _mapName { get; set; } = "";
    public byte _mapId { get; set; }
    public CompetitionData? _competitionData { get; set; }
    public CarInfo _playerInfo { get; set; } = new();

    public void SetMap(MapData map)
    {
        (_mapId, _mapName) = (map._mapID, map._mapName);
        (_prefab, _wayInfo, _eventTable) = (map._prefabName, map._wayPointPath, map._sceneEvent);
    }

    public static RaceDataPVE createPVEData(StageConstant.CompetitionType type) => new() { _raceType = type };
    public static RaceDataPVP createPVPData(StageConstant.CompetitionType type) => new() { _raceType = type };
}

/// <summary>A race against the other players of a room.</summary>
public sealed class RaceDataPVP : RaceData
{
    public uint _uid { get; set; }
    public PVPPlayerData _ownPlayerData = new();
    public List<PVPPlayerData> _otherPlayerData = [];
    /// <summary>Where the player's car was when its game was left in the middle of the race.</summary>
    public RaceDriveInfo? _lastSeen;
}

/// <summary>A race against computer drivers.</summary>
public sealed class RaceDataPVE : RaceData
{
    public readonly List<CarInfo> _NPCList = new(8);
    /// <summary>The day of a ladder race, "2024.3.9".</summary>
    public string _raceTime = "";

    public RaceDataPVE() => _raceType = StageConstant.CompetitionType.CLASICAL;

    /// <summary>Makes each computer driver's car known by its driver's name, the same on every machine.</summary>
    public void updateHead()
    {
        foreach (var car in _NPCList)
        {
            uint hash = 2166136261;
            foreach (char c in car._nickName) hash = (hash ^ c) * 16777619;
            car._carUID = (int)hash;
        }
    }
}
