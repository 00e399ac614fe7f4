namespace Overdrift.Game;

/// <summary>Turns a car on show by itself.</summary>
public sealed class CarRotationMain
{
    /// <summary>Degrees a step.</summary>
    const float Usual = 0.75f, OnWeakMachines = 1.5f;

    Node? _car;
    readonly float _speed = Usual;
    float _currentY;

    public CarRotationMain() { }

    public CarRotationMain(Node car)
    {
        _car = car;
        if (QualityManager.Instance._gpuLevel == QualityLevel.WORST) _speed = OnWeakMachines;
    }

    public void changeCar(Node? car) => _car = car;

    public void update() => turn(_speed);

    /// <summary>By hand, and from there on by itself.</summary>
    public void turn(float degrees)
    {
        _currentY += degrees;
        setCarRotation();
    }

    /// <summary>Goes on turning from this angle.</summary>
    public void face(float yaw)
    {
        _currentY = -yaw;
        setCarRotation();
    }

    public void setCarRotation()
    {
        if (_car.IsAlive()) _car.LocalAngles = new(0, -_currentY, 0);
    }
}
