namespace Overdrift.Engine;

/// <summary>The engine was asked for something it cannot do, such as using a node that is gone. Costs its caller, not the frame.</summary>
public sealed class EngineException(string message) : Exception(message);
