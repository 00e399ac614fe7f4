namespace Overdrift.Game;

/// <summary>The room that the player is in with others. It is not saved.</summary>
public sealed class RoomEntity
{
    /// <summary>The room's six digits; empty outside of one.</summary>
    public string passwd { get; set; } = "";
    public bool isYouKe { get; set; }
    /// <summary>Players' pictures by their addresses.</summary>
    public Dictionary<string, Sprite> heads { get; } = [];
    /// <summary>The player's account on the game server.</summary>
    public base_info? baseInfo { get; set; }
}
