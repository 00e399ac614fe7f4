namespace Overdrift.Game;

/// <summary>A text that the makers write on the server: its colours are shown. Any other may be a player's, and loses its markup.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ServerTextAttribute : Attribute;
