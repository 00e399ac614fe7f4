/*
 * Gives tests a race that runs by itself once the loop runs. The constructor sets up the ways and
 * race data and adds a node whose Steps component updates the race and its cars; Player and Add
 * then put cars on the first way. Tests hook in through EachFrame, to steer, and EachStep, to
 * watch.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>A race of nothing but cars on <see cref="Circuit"/>, stepped as the game steps one.</summary>
sealed class SimRace : RaceControllerBase
{
    sealed class Steps : Component
    {
        public required SimRace Race;
        public override void OnFrame()
        {
            // EachFrame comes before the cars' update, so that input given there counts in the
            // same frame.
            Race.update(Clock.Delta);
            Race.EachFrame?.Invoke();
            foreach (var car in Race._cars) car.update(Clock.Delta);
        }
        public override void OnStep()
        {
            // EachStep comes after the last car has moved, so it sees the places of all cars at
            // the end of the step.
            foreach (var car in Race._cars) car.fixedUpdate(Clock.Delta);
            Race.EachStep?.Invoke();
        }
    }

    public Action? EachFrame, EachStep;

    /// <param name="ways">Those of a track that stands already; without them the race runs on the circuit.</param>
    public SimRace(StageConstant.CompetitionType type = StageConstant.CompetitionType.CLASICAL, List<WP[]>? ways = null)
    {
        _ways = ways ?? Circuit.Ways();
        if (ways == null) Circuit.Build(_ways);
        _raceData = RaceData.createPVEData(type);
        _targetLap = 3;
        new Node("Race").Add(new Steps { Race = this });
    }

    public CarPlayer Player(CarInfo? info = null)
    {
        // The race knows its player before Add initialises and places the car.
        var car = new CarPlayer(info ?? Info(), this, 2);
        _player = car;
        return Add(car);
    }

    /// <summary>
    /// Distances are measured from the first waypoint of the first way. Two cars added with the
    /// defaults stand on the same spot.
    /// </summary>
    public T Add<T>(T car, float ahead = 20, float aside = 0) where T : CarBase
    {
        car.init();
        _cars.Add(car);
        car.locate(_ways![0][0], ahead, aside);
        return car;
    }

    /// <summary>
    /// Each call makes a new object, so a test may change its copy. The shell and wheel names must
    /// match the templates that SimTest writes.
    /// </summary>
    public static CarInfo Info() => new()
    {
        _maxSpeed = 45, _maxAcc = 14, _accRatio = 1.5f, _turnRatio = 1.5f, _driftRatio = 2, _collisionRatio = 50,
        _maxSpeedNosBase = 0.25f, _maxAccNosBase = 0.5f, _currentSpeedBase = 0.05f, _nosDuringRatio = 2.5f, _suspParam = 1,
        _carModInfo = new() { _carShell = "Test", _carWheel = "round" },
    };

    /// <summary>The first car, as players get it.</summary>
    public static CarInfo AsSold()
    {
        var info = Info();
        (info._maxAcc, info._accRatio, info._turnRatio, info._driftRatio, info._collisionRatio) = (6.5f, 5, 2.5f, 3, 117);
        (info._maxSpeedNosBase, info._maxAccNosBase, info._nosDuringRatio) = (0.32f, 8, 0.85f);
        return info;
    }
}
