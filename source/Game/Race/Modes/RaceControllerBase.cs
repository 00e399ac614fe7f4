namespace Overdrift.Game;

/// <summary>Runs one race: what all kinds of race have in common.</summary>
public abstract class RaceControllerBase
{
    /// <summary>Announced with notification 601.</summary>
    public enum GAMESTATE { UNKONW, START, RACING, ENDING, NOTMATH }

    /// <summary>Seconds from a won or lost race's end to its result.</summary>
    public static float s_winDealySettle = 3, s_failDealySettle = 3;
    public static float s_camera_follow_delay, s_camera_follow_time;
}
