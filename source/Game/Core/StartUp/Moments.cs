namespace Overdrift.Game;

/// <summary>
/// When the core calls parts of the game that stand above it. Each part says here, once, what it does at which moment.
/// </summary>
public static class Moments
{
    /// <summary>Every frame, in this order, between the main loop and the delayed view events.</summary>
    public static Action? UpdateNetwork, UpdateCarPhotos;
    /// <summary>Every frame after the delayed view events.</summary>
    public static Action? UpdateTutorial;

    /// <summary>Right after the start: table stores and loading tips.</summary>
    public static Action? Launching;
    /// <summary>The loader's first step: player state, then rules.</summary>
    public static Action? LoadingState;
    /// <summary>Once all tables are there: buff rules and tutorial.</summary>
    public static Action? LoadingRules;
    /// <summary>The lobby's first requests.</summary>
    public static Action? EnteringLobby;
    /// <summary>To the background or out of the game, once the lobby was entered.</summary>
    public static Action? Leaving;
    /// <summary>Between two scenes: drop what only the old one needed.</summary>
    public static Action? ClearingCaches;
}
