namespace Overdrift.Game;

/// <summary>How fast far and close surroundings glide over a car's paint, told to whoever tunes it.</summary>
public sealed class CarShader : Component
{
    public float _farCubemapSpeed { get; set; }
    public float _closeCubemapSpeed { get; set; }

    public override void OnStart() => NotificationCenter.getInstance().postMessage(Event.CAR_SHADER_MODIFY,
        new CarShaderData { _closeCubemapSpeed = _closeCubemapSpeed, _farCubemapSpeed = _farCubemapSpeed });
}

public sealed class CarShaderData
{
    public float _closeCubemapSpeed, _farCubemapSpeed;
}
