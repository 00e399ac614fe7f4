namespace Overdrift.Game;

/// <summary>Finds out whether the background's shader is there: if not, the log says so.</summary>
public sealed class TestShader : Component
{
    public override void OnStart() => Assets.Load<ShaderCode>("Shaders/Background");
}
