/*
 * Extends the car figures with a lap and a smallest radius, and compares two copies by their
 * tuning values alone, so lap and radius never make them unequal.
 */
namespace Overdrift.Game;

/// <summary>The race copy of a car's abilities, which designers change while it drives.</summary>
public sealed class TestData : CarInfo
{
    public int _lap;
    public float _min_radius = 1;

    public override bool Equals(object? obj) => obj is TestData other
        && _operationPerformance == other._operationPerformance && _maxSpeed == other._maxSpeed && _maxAcc == other._maxAcc
        && _nosPerformance == other._nosPerformance && _accRatio == other._accRatio && _turnRatio == other._turnRatio
        && _driftRatio == other._driftRatio && _collisionRatio == other._collisionRatio && _suspParam == other._suspParam;

    /// <summary>
    /// One compared value is enough: equal copies hash alike.
    /// </summary>
    public override int GetHashCode() => _operationPerformance.GetHashCode();
}
