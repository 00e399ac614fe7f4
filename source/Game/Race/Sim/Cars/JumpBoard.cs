namespace Overdrift.Game;

/// <summary>Below a jump board: how strongly cars that leave it are pulled down again.</summary>
public sealed class JumpBoard : Component, IItemJumpBoard
{
    public float _gravityRate { get; set; } = 1;
    public float getGravityRate() => _gravityRate;
}
