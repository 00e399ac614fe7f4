namespace Overdrift.Game;

/// <summary>How a driver stands to the player: at the wheel, hired, or not hired yet.</summary>
public static class RoleConstant
{
    public const int IS_CHOOSED = 1, IS_UNCHOOSED = 2, IS_UNBUYED = 3;
}
