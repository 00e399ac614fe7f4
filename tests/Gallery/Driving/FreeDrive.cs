/*
 * Runs a race with a single car by replacing the loading steps of RaceControllerBase with simpler
 * ones. The constructor fills in the race data and hangs a Passes component into the main loop.
 * Passes calls stepInit once a frame until the race is ready, and from then on updates race and
 * car. Begin does the same without a window, turning the loop itself until loading is over.
 */
namespace Overdrift.Gallery;

/// <summary>One car on one track, for as long as somebody wants to drive. It loads as every race does.</summary>
public sealed class FreeDrive : RaceControllerBase
{
    /// <summary>
    /// Null until initCar has run, so callers check Ready first.
    /// </summary>
    public CarPlayer Car => _player!;
    public bool Ready => initFinish();

    public FreeDrive(MapData map, CarInfo car)
    {
        MainLoop.Instance.mono = new Node("FreeDrive").Add(new Passes(this));
        _raceData = RaceData.createPVEData(StageConstant.CompetitionType.CLASICAL);
        (_raceData._prefab, _raceData._wayInfo, _raceData._mapName, _raceData._mapId) = (map._prefabName, map._wayPointPath, map._mapName, map._mapID);
        // The highest byte, 255, as the number of laps keeps the drive from ending soon.
        _raceData._competitionData = new ClasicalCompetitionData { _carPosition = map._prefabName, _lap = byte.MaxValue };
        _raceData._playerInfo = car;
        _step = 1;
    }

    /// <summary>Without a window: all is forgotten, and the race stands ready.</summary>
    public static FreeDrive Begin(MapData map, CarInfo car)
    {
        // The loop is reset before the race is made, because the constructor adds the node that
        // does the loading.
        Loop.Reset();
        FreshStart.Run();
        Showroom.Open();
        var race = new FreeDrive(map, car);
        while (!race.Ready) Loop.Run(1);
        return race;
    }

    // ---- What is there: no lights, no banners, nobody else

    public override bool loadScene() => _step is 5 or 6 || base.loadScene();
    public override bool loadWay() => (_ways = WPHelper.loadWay("Way/" + _raceData!._wayInfo)) != null;

    public override bool initCar()
    {
        _targetLap = _raceData!._competitionData!._lap;
        _player = new(_raceData._playerInfo, this, 0);
        _player.init();
        _cars.Add(_player);
        return true;
    }

    public override bool initCarsPos()
    {
        // Needs the way and the scene loaded already: the car faces the first waypoint from the
        // scene's place named "1".
        Car.initPos(_ways![0][0], _sceneLoader!._carPosition!.Need("1")!.Position);
        return true;
    }

    public override bool initCamera()
    {
        _camera = new() { _race = _raceData };
        _camera.setTarget(Car.getStaticPart()!.Need("body"));
        _camera.setWPTracker(genWPTrack());
        _camera.init(null);
        _camera.changeState(CameraState.Racing);
        // The race starts as soon as the camera is set up, with no countdown in between.
        start();
        return true;
    }

    /// <summary>
    /// Does not call the base method, so only the cars and the camera move in a fixed step.
    /// </summary>
    public override void fixedUpdate(float dt)
    {
        foreach (var car in _cars) car.fixedUpdate(dt);
        _camera?.fixedUpdate(dt);
    }

    sealed class Passes(FreeDrive race) : Component
    {
        public override void OnFrame()
        {
            if (!race.Ready)
            {
                race.stepInit();
                return;
            }
            race.update(Clock.Delta);
            race.Car.update(Clock.Delta);
        }

        public override void OnStep()
        {
            if (race.Ready) race.fixedUpdate(Clock.Delta);
        }
    }
}
