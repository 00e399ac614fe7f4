namespace Overdrift.Game;

/// <summary>How fast the reflections of the surroundings run over a car.</summary>
public sealed class CarShaderData
{
    public float _closeCubemapSpeed { get; set; }
    public float _farCubemapSpeed { get; set; }
}

/// <summary>The handling constants, as the developers' tuning panel hands them over.</summary>
public sealed class CarEquationData
{
    public float _const120, _const0005, _const01, _const150, _const0002, _const100, _collisionStrength,
        _collisionStrengthAttenuation, _const150Old, _dirRadio, _constOpa6, _constOpa1600, _const2, _const3;
}
