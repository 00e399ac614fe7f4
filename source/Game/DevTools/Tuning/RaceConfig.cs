/*
 * Links a running race to fields that can be edited, with NotificationCenter as the only path
 * between them. TakeCar copies the car posted as TEST_INIT into the fields and keeps the object
 * itself. From then on each frame compares the two and writes any difference back into the car.
 * The fields win: if other code changes one of these values in the car, the next frame overwrites
 * it. The lap count is tracked apart from the car and is posted even while there is none.
 */
namespace Overdrift.Game;

/// <summary>The player's car and the number of laps as fields that can be changed while the race runs.</summary>
public sealed class RaceConfig : Component
{
    public float _operationPerformance = 1, _maxSpeed = 1, _maxAcc = 1, _nosPerformance = 1;
    public float _accRatio, _turnRatio, _driftRatio, _collisionRatio;
    public float _maxSpeedNosBase_x0, _maxAccNosBase_p0;
    public int _lap = 5;
    public float _suspParam;

    float _tem_lap = 1;
    TestData? _tem_data;

    static NotificationCenter Mail => NotificationCenter.getInstance();

    public override void OnStart()
    {
        // Set before the first checkUpdate, so that the count posted below is not posted a second
        // time.
        _tem_lap = _lap;
        TakeCar();
        Mail.postMessage(Event.TEST_LAP, _lap);
    }

    public override void OnFrame()
    {
        // Attached before its race was set up: the car comes later.
        if (_tem_data == null) TakeCar();
        checkUpdate();
    }

    void TakeCar()
    {
        // With no car in the mail the fields keep their values, and OnFrame tries again on the
        // next frame.
        if (Mail.recvMessage(Event.TEST_INIT) is not TestData car) return;
        _tem_data = car;
        (_collisionRatio, _maxSpeed, _maxAcc, _nosPerformance, _operationPerformance) = (car._collisionRatio, car._maxSpeed, car._maxAcc, car._nosPerformance, car._operationPerformance);
        (_maxSpeedNosBase_x0, _maxAccNosBase_p0) = (car._maxSpeedNosBase, car._maxAccNosBase);
        (_accRatio, _turnRatio, _driftRatio, _suspParam) = (car._accRatio, car._turnRatio, car._driftRatio, car._suspParam);
    }

    void checkUpdate()
    {
        // One differing field sends them all: with _maxSpeed edited from 1 to 1.2 the tuples are
        // unequal, Write copies every field, and the next frame finds both sides equal and stays
        // quiet.
        if (_tem_data is { } car && !IsAsShown(car))
        {
            Write(car);
            // Write has to run before this, since the posted object is the very one it changes.
            Mail.postMessage(Event.TEST_TURN, car);
            Mail.postMessage(Event.TEST_CAR_SUSP, _suspParam);
        }
        if (_lap == _tem_lap) return;
        Mail.postMessage(Event.TEST_LAP, _lap);
        _tem_lap = _lap;
    }

    bool IsAsShown(TestData car) =>
        (car._collisionRatio, car._maxSpeed, car._maxAcc, car._nosPerformance, car._operationPerformance) == (_collisionRatio, _maxSpeed, _maxAcc, _nosPerformance, _operationPerformance)
        && (car._maxSpeedNosBase, car._maxAccNosBase) == (_maxSpeedNosBase_x0, _maxAccNosBase_p0)
        && (car._accRatio, car._turnRatio, car._driftRatio, car._suspParam) == (_accRatio, _turnRatio, _driftRatio, _suspParam);

    void Write(TestData car)
    {
        (car._collisionRatio, car._maxSpeed, car._maxAcc, car._nosPerformance, car._operationPerformance) = (_collisionRatio, _maxSpeed, _maxAcc, _nosPerformance, _operationPerformance);
        (car._maxSpeedNosBase, car._maxAccNosBase) = (_maxSpeedNosBase_x0, _maxAccNosBase_p0);
        (car._accRatio, car._turnRatio, car._driftRatio, car._suspParam) = (_accRatio, _turnRatio, _driftRatio, _suspParam);
    }
}
