namespace Overdrift.Game;

/// <summary>What a finished race is worth.</summary>
public sealed class StageBiz;
