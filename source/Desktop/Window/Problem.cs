namespace Overdrift.Desktop;

/// <summary>Something the player's machine or files lack. Its message is all that is shown.</summary>
public sealed class Problem(string message) : Exception(message);
