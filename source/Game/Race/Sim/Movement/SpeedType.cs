namespace Overdrift.Game;

/// <summary>Who adds to a car's speed or acceleration; each has a slot of its own.</summary>
public enum SpeedType
{
    SPEED_TYPE_NOS,
    SPEED_TYPE_CLASH,
    SPEED_TYPE_BOARD,
    SPEED_TYPE_DRIFT,
    SPEED_TYPE_AI,
    SPEED_TYPE_TURN,
    SPEED_TYPE_ALPHA,
}
