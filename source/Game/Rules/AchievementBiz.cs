namespace Overdrift.Game;

/// <summary>Finds out which goals the player has reached.</summary>
public sealed class AchievementBiz
{
    public void checkAll() { }
    public void checkRole() { }
}
