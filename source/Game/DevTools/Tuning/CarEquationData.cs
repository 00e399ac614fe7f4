namespace Overdrift.Game;

/// <summary>The constants of the car's equations of motion, as they are posted.</summary>
public sealed class CarEquationData
{
    public float _const120, _const0005, _const01, _const150, _const0002, _const100, _collisionStrength, _collisionStrengthAttenuation,
        _const150Old, _dirRadio, _constOpa6, _constOpa1600, _const2, _const3;
}
