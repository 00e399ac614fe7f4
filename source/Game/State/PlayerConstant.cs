namespace Overdrift.Game;

public static class PlayerConstant
{
    public enum PlayerSex { UNKNOWN = -1, MALE = 1, FEMALE = 2 }

    /// <summary>What the player logged in with.</summary>
    public enum Channel { UNKNOWN = 0, WX = 1, QQ = 2, GUSET = 5 }
}
