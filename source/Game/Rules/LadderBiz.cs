namespace Overdrift.Game;

/// <summary>The ladder's rules: grades, scores and rewards.</summary>
public sealed class LadderBiz;
