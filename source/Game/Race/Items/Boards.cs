namespace Overdrift.Game;

/// <summary>Stands for a jump board among the things that drivers see on the track.</summary>
public sealed class ItemJumpBoard : WPBinderObj;

/// <summary>Stands for an acceleration board among the things that drivers see on the track.</summary>
public sealed class ItemAccBoard : WPBinderObj;
