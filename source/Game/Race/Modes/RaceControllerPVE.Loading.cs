/*
 * Sets a race up in steps: waypoints, lap count, cars, grid, items, camera and HUD. Each step
 * returns true when it is done; initView alone can return false, while the HUD is missing. The
 * steps lean on each other: loadWay fills the waypoints that startLine and the track events need,
 * initRace sets the lap target that the HUD shows, and initCar makes the cars that initCarsPos
 * places. Kinds of race override single steps and reuse addPlayer and addNPC.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>What the load steps do in a race against computer drivers.</summary>
public abstract partial class RaceControllerPVE
{
    /// <summary>
    /// GridHeight is both the height from which the ray to the road starts and the gap left above
    /// the road; FarBelow is the length of that ray.
    /// </summary>
    const float GridHeight = 0.1f, FarBelow = 1000;

    protected static StageBiz stages => BusinessManager.Instance._stageBiz;
    protected static LadderBiz ladder => BusinessManager.Instance._ladderBiz;
    protected static RaceBiz biz => BusinessManager.Instance._raceBiz;

    public override bool loadWay()
    {
        _ways = WPHelper.loadWay("Way/" + _raceData!._wayInfo) ?? throw new RaceException($"track {_raceData._mapName} has no waypoints \"{_raceData._wayInfo}\"");
        // Must follow the assignment of _ways, because loadExEvent hangs the events on those
        // waypoints. An empty table name means no events.
        if (_raceData._eventTable.Length > 0) loadExEvent($"Stage/way_point_event_{_raceData._eventTable}.qv");
        _sceneLoader?.loadFinishCar();
        return true;
    }

    public override bool initRace()
    {
        base.initRace();
        isHasSpecialItem = ladder.isHasSpecialItem();
        _targetLap = _raceData!._competitionData!._lap;
        return true;
    }

    public override bool initCar()
    {
        addPlayer();
        // Race data that is not RaceDataPVE gives an empty list here, so the player then drives
        // alone.
        foreach (var info in (_raceData as RaceDataPVE)?._NPCList ?? []) addNPC(info);
        return true;
    }

    /// <summary>The player's car joins the list when it is placed on the grid.</summary>
    protected CarPlayer addPlayer()
    {
        var info = _raceData!._playerInfo;
        info._carType = CarInfo.CarType.PLAYER;
        _player = new(info, this, ladder.getItemNum());
        _player.init();
        // The player is in this dictionary but not yet in _cars, which is why gridPlaces counts
        // the cars here.
        _carinsIdDic[_player._instanceID] = _player;
        return _player;
    }

    protected CarNPC addNPC(CarInfo info)
    {
        info._carType = CarInfo.CarType.NPC;
        var car = new CarNPC(info, this, ladder.getItemNum(info._integral));
        car.init();
        // The order of the calls becomes the order in _cars, and so decides who stands where on
        // the grid.
        _cars.Add(car);
        _carinsIdDic[car._instanceID] = car;
        return car;
    }

    /// <summary>The player starts last, the first computer driver at the very front.</summary>
    public override bool initCarsPos()
    {
        var places = gridPlaces();
        _cars.Insert(0, _player!);
        _player!.initPos(startLine, places[0].Position);
        // Computer drivers fill the grid from its highest number down. With 8 places and 6 cars,
        // the player takes place 1, car 1 takes place 8 and car 5 takes place 4; places 2 and 3
        // stay empty.
        for (int i = 1; i < _cars.Count; i++) _cars[i].initPos(startLine, places[^i].Position);
        _totalCar = _cars.Count;
        return true;
    }

    protected WP startLine => _ways![0][0];

    /// <summary>The places 1, 2 … of the grid, each laid on the road.</summary>
    protected List<Node> gridPlaces()
    {
        var grid = _sceneLoader?._carPosition;
        var places = new List<Node>();
        // Counting stops at the first number that is missing: children 1, 2 and 4 give two places.
        // Without a grid there are none.
        for (int number = 1; grid?.Find(number.ToString()) is { } place; number++)
        {
            // The ray runs along the place's own up axis, not the world's. Where it meets no road,
            // the place keeps its position and rotation.
            if (CollisionWorld.Ray(place.Position + place.Up * GridHeight, -place.Up, FarBelow, LayerManager.MASK_ALL_ROAD, out var road))
            {
                place.Position = road.Point + road.Normal * GridHeight;
                place.Rotation = Maths.LookAlong(place.Forward, road.Normal);
            }
            places.Add(place);
        }
        int cars = _carinsIdDic.Count;
        return places.Count >= cars ? places : throw new RaceException($"the grid \"{_raceData!._competitionData!._carPosition}\" has {places.Count} places for {cars} cars");
    }

    public override bool initItem()
    {
        waitStart();
        return true;
    }

    public override bool initCamera()
    {
        // Comes before the camera's init, which is handed the mark and should find it at the car.
        followTourMark();
        _camera = new() { _race = _raceData };
        _camera.setTarget(_player!.getStaticPart()!.Need(CarHelper.NAME_BODY_BODY));
        _camera.setWPTracker(genWPTrack());
        _camera.init(_sceneLoader?._camTourMark);
        _camera.setCameraStateForRace(_isCountDown);
        return true;
    }

    /// <summary>The looks of the count-down are set up around the player's car.</summary>
    void followTourMark()
    {
        if (_sceneLoader?._camTourMark is { Alive: true } mark && _player?.getTarget() is { Alive: true } car)
            (mark.Position, mark.Rotation) = (car.Position, car.Rotation);
    }

    /// <summary>Waits until the HUD has posted itself.</summary>
    public override bool initView()
    {
        // Until the view arrives _view stays null, and nothing else in this step has been done, so
        // it can be repeated.
        if (NotificationCenter.getInstance().recvMessage(Event.UI_RACE_POST) is not IFirRacingViewC view) return false;
        _view = view;
        view.setStageId(_raceData!._stageId);
        view.init(_raceData._raceType);
        // Both lists for setCarList are made from this one, so the same index means the same car
        // in each.
        var others = _cars.FindAll(car => car != _player);
        view.setCarList(others.ConvertAll(car => car.getStaticPart()?.Find(CarHelper.EFFECT_HEADICON)), others.ConvertAll(car => car.getCarInfo()));
        view.setCarBaseList(_cars);
        view.setTotalCircle(_targetLap);
        view.setMapInfor(_raceData._prefab, _player!.getStaticPart(), others.ConvertAll(car => car.getStaticPart()));
        return true;
    }

    // ---- Track events -----------------------------------------------------------------------------------------------

    /// <summary>Hangs the events of a table on their waypoints, each with what the race does then.</summary>
    public void loadExEvent(string path)
    {
        foreach (var (place, happening) in WPHelper.ReadExEvents(_ways!, path))
        {
            happening._delegate = happening switch
            {
                ExEventAnim => _sceneLoader!.executeAnimEvent,
                ExEventLastLap => _sceneLoader!.executeLastLapEvent,
                ExEventTextBook => setTextBookEnd,
                _ => null,
            };
            // Starts the entry of this waypoint as false, under the waypoint's unique id.
            if (happening is ExEventLastLap) _lastLapEvent[place._uniqueID] = false;
            place.addExEvent(happening);
        }
    }
}
