/*
 * Fills a race for each way of starting one: career stage, licence test, lesson, ladder, ghost
 * recording and developers' test. Most set-ups follow one path: find the row in the tables, let
 * onTrack join it to its track, add the player and the opponents, then note type, car and number
 * of cars in the fields that others read later. They answer null when a row or track is missing,
 * whereas initRank is handed a finished race and only takes it over. copyForTuning, where it is
 * called, comes last, as it copies the car's figures as they stand.
 */
namespace Overdrift.Game;

/// <summary>One set-up for each way into a race.</summary>
public sealed partial class RaceBiz
{
    const int LadderCars = 6, TestOpponents = 3;

    /// <summary>A stage of the career.</summary>
    public RaceDataPVE? initRace(byte stageId)
    {
        // initNormal and initRacePVPTest take no id of their own: they read the _stageId that is
        // set here.
        reset(stageId);
        // Ghost recording wins when both of the developers' switches are on.
        if (GhostData4Des._isGhost) return initGhost();
        return GhostData4Des._isPVPTest ? initRacePVPTest() : initNormal();
    }

    public RaceDataPVE? initNormal()
    {
        if (stageRow() is not { } stage) return null;
        var race = onTrack(stage._competitionType, stages.getCompetitionData(stage._competitionType, stage._competitionId), $"stage {_stageId}");
        if (race == null) return null;
        race._stageId = stage._stageID;
        addDrivers(race);
        (race._playerInfo._headUrl, race._playerInfo._headId) = (state._userEntity.headURL, state._userEntity.headId);
        remember(stage._competitionType, ownCar._carID);
        return race;
    }

    StageData? stageRow()
    {
        // Stage ids begin at 1 and the list at 0, so stage 1 is entry 0. The rows must therefore
        // stand in the order of their ids, without gaps. The 0 that a plain reset leaves is
        // refused.
        if (_stageId >= 1 && _stageId <= tables._stageDao._stageList.Count) return tables._stageDao._stageList[_stageId - 1];
        D.e($"there is no stage {_stageId}");
        return null;
    }

    void remember(StageConstant.CompetitionType type, short carId)
        => (_competitionType, _carId, _roleId) = (type, carId, state._roleEntity._curRoleId);

    /// <summary>The player in their own car, and the computer drivers that the race's row names.</summary>
    void addDrivers(RaceDataPVE race)
    {
        // The race gets a clone, so that its name, id and performance are not set on the player's
        // car in the garage.
        var player = ownCar.cloneSelf();
        cars.getCarPerformanceByMod(player);
        // The opponents come from the row that onTrack has put into the race, so addDrivers must
        // not be called before it.
        addOpponents(race, race._competitionData!._npcArr);
        _carNum = 1 + race._NPCList.Count;
        (player._nickName, player._carUID) = (state._userEntity._name, 0);
        race._playerInfo = player;
        // Copied only after the performance has been worked out, or the panel would show older
        // figures.
        copyForTuning(player);
    }

    static void addOpponents(RaceDataPVE race, short[] drivers)
    {
        // One entry in the table of heads for each driver. Should two drivers share a face,
        // giveFaces looks for a free one when the race is posted.
        int[] heads = anyHeads(drivers.Length);
        for (int i = 0; i < drivers.Length; i++)
        {
            // The race's row names its drivers by their position in this list, counted from 0, not
            // by an id.
            var row = tables._stageDao._npcCarList[drivers[i]];
            var car = cars.randGetCar();
            (car._headId, car._nickName, car._aiGroupId) = (tables._userDao._head[heads[i]]._id, ladder.getRandomName(), row._aiGroupId);
            cars.getNPCCarPerformanceByMod(car, row);
            race._NPCList.Add(car);
        }
    }

    /// <summary>
    /// A race without computer drivers gets an empty array, and the random picker is not asked for
    /// nothing.
    /// </summary>
    static int[] anyHeads(int count) => count == 0 ? [] : RandomUtil.getRandomArray(count, 0, tables._userDao._head.Count - 1);

    /// <summary>A driving test in the licence's car, against the examiner in another one of its kind.</summary>
    public RaceDataPVE? initLicense(byte level)
    {
        // Clears before the level is looked up, so an unknown level leaves no trace of the race
        // before.
        reset();
        if (!tables._licenseDao._licenseMap.TryGetValue(level, out var license))
        {
            D.e($"there is no licence of level {level}");
            return null;
        }
        const StageConstant.CompetitionType type = StageConstant.CompetitionType.LICENSE;
        var race = onTrack(type, stages.getCompetitionData(type, license._licenseId), $"licence {level}");
        if (race == null) return null;
        var car = cars.getCarInfoByID(license._carId);
        // Cloned before the player's performance and name are set, so the examiner's car carries
        // neither. Only its shell is then changed to the licence's.
        var ghost = car.cloneSelf();
        ghost._carModInfo._carShell = license._carSheelPrefab;
        race._NPCList.Add(ghost);
        cars.getCarPerformanceByMod(car);
        (car._nickName, car._carUID, car._headId) = (state._userEntity._name, 0, state._userEntity.headId);
        race._playerInfo = car;
        copyForTuning(car);
        (_licenseLevel, _carId, _competitionType, _carNum) = (level, license._carId, type, 2);
        return race;
    }

    /// <summary>A lesson. Nothing changes when there is none of this id.</summary>
    public RaceDataPVE? initTextbook(byte id)
    {
        if (stages.getTextbookCompetitionDataById(id) is not { } row) return null;
        const StageConstant.CompetitionType type = StageConstant.CompetitionType.TEXTBOOK;
        // onTrack writes _competitionData and _mapId only once it has found the track, so a
        // failure here leaves both as they were.
        if (onTrack(type, row, $"lesson {id}") is not { } race) return null;
        addDrivers(race);
        race._playerInfo._headUrl = state._userEntity.headURL;
        // A lesson has no stage, so its own id takes that place in the race and here.
        race._stageId = _stageId = row._id;
        remember(type, ownCar._carID);
        return race;
    }

    /// <summary>A ladder race, whose cars and track are settled already.</summary>
    public void initRank(RaceDataPVE race)
    {
        // Takes the stage from the race and clears the rest. As onTrack is not called for a ladder
        // race, the map, the row and the number of cars have to be set by hand below.
        reset(race._stageId);
        race._raceTime = DateTimeUtil.getTodayByString();
        (_mapId, _competitionData, _carNum) = (race._mapId, race._competitionData, LadderCars);
        remember(race._raceType, ownCar._carID);
        copyForTuning(ownCar);
    }

    /// <summary>Designers record a ghost: alone, on a licence's track.</summary>
    public RaceDataPVE? initGhost()
    {
        const StageConstant.CompetitionType type = StageConstant.CompetitionType.GHOST;
        if (!tables._licenseDao._licenseMap.TryGetValue((byte)GhostData4Des.stageId, out var license)) return null;
        // The row is looked up among the licence races, but the race itself is made as GHOST, the
        // type that is also remembered.
        var race = onTrack(type, stages.getCompetitionData(StageConstant.CompetitionType.LICENSE, license._licenseId), "ghost recording");
        if (race == null) return null;
        race._playerInfo = cars.getCarInfoByID(GhostData4Des._carID);
        cars.getCarPerformanceInit(race._playerInfo);
        (race._playerInfo._nickName, _competitionType, _carNum) = (state._userEntity._name, type, 1);
        return race;
    }

    /// <summary>Developers race against three copies of their own car.</summary>
    public RaceDataPVE? initRacePVPTest()
    {
        if (stageRow() is not { } stage) return null;
        var race = onTrack(stage._competitionType, stages.getCompetitionData(stage._competitionType, stage._competitionId), $"stage {_stageId}");
        if (race == null) return null;
        race._stageId = stage._stageID;
        D.i("最后一辆车：" + shellOf(ownCar));
        int[] heads = anyHeads(TestOpponents);
        for (int i = 0; i < heads.Length; i++)
        {
            // Each opponent is a clone of its own, so a new shell or name does not touch the
            // others. The shell is changed before the performance is worked out, and the log shows
            // it before and after.
            var car = ownCar.cloneSelf();
            D.i($"初始{i}车：" + shellOf(car));
            cars.rendCarShell(car);
            cars.getCarPerformancePVPTest(car);
            D.i($"最终{i}车：" + shellOf(car));
            (car._headId, car._nickName) = (tables._userDao._head[heads[i]]._id, ladder.getRandomName());
            race._NPCList.Add(car);
        }
        // The player drives a clone too, rated by the same method as the opponents.
        race._playerInfo = ownCar.cloneSelf();
        cars.getCarPerformancePVPTest(race._playerInfo);
        (race._playerInfo._nickName, race._playerInfo._headUrl, _carNum) = (state._userEntity._name, state._userEntity.headURL, 1 + TestOpponents);
        copyForTuning(race._playerInfo);
        remember(stage._competitionType, ownCar._carID);
        return race;
    }

    static string shellOf(CarInfo car) => $"{car._carModInfo._carShell}--{car._modIds._carShell}";
}
