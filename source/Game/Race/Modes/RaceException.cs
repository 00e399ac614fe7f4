namespace Overdrift.Game;

/// <summary>Why a race cannot be run. The player is told, and goes back to the lobby.</summary>
public sealed class RaceException(string message) : Exception(message);
