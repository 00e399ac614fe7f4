namespace Overdrift.Game;

/// <summary>Where the player stands on the ladder.</summary>
public sealed class LadderEntity
{
    /// <summary>The ladder score.</summary>
    public int _integral { get; set; }
    /// <summary>The special item for the next race.</summary>
    public UserConstant.PropType _curId { get; set; }
}
