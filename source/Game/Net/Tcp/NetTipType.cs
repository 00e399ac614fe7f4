namespace Overdrift.Game;

/// <summary>What the player sees while a request waits for its answer.</summary>
public enum NetTipType { Common, NoTip, Login }
