namespace Overdrift.Desktop;

/// <summary>A script's step that cannot be done; the message says why in one sentence.</summary>
sealed class StepFailed(string message) : Exception(message);
