namespace Overdrift.Game;

/// <summary>Turns a car on show by itself.</summary>
public sealed class CarRotationMain
{
    /// <summary>Degrees a step.</summary>
    const float Usual = 0.75f, OnWeakMachines = 1.5f;

    Node? _car;
    readonly float _speed = Usual;
    /// <summary>Share of the way that a swing to another side covers in a step.</summary>
    const float Swing = 0.09f;

    float _currentY, left;

    public CarRotationMain() { }

    public CarRotationMain(Node car)
    {
        _car = car;
        if (QualityManager.Instance._gpuLevel == QualityLevel.WORST) _speed = OnWeakMachines;
    }

    public void changeCar(Node? car) => _car = car;

    public void update()
    {
        float part = left * Swing;
        left -= part;
        turn(_speed + part);
    }

    /// <summary>By hand, and from there on by itself.</summary>
    public void turn(float degrees)
    {
        _currentY += degrees;
        setCarRotation();
    }

    /// <summary>Goes on turning from this angle.</summary>
    public void face(float yaw)
    {
        (_currentY, left) = (-yaw, 0);
        setCarRotation();
    }

    /// <summary>The same, but swings there before everybody's eyes, the shorter way.</summary>
    public void swingTo(float yaw) => left = MathF.IEEERemainder(-yaw - _currentY, 360);

    public void setCarRotation()
    {
        if (_car.IsAlive()) _car.LocalAngles = new(0, -_currentY, 0);
    }
}
