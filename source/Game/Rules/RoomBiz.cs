namespace Overdrift.Game;

/// <summary>Rooms in which players meet.</summary>
public sealed partial class RoomBiz;
