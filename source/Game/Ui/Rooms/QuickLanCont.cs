namespace Overdrift.Game;

/// <summary>Marks where on the chat's panel the ready phrases lie.</summary>
public sealed class QuickLanCont : Component;
