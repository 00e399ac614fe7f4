namespace Overdrift.Game;

/// <summary>Ladder players as texts, for other machines.</summary>
public sealed class LadderProtocolBiz;
