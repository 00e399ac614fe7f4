namespace Overdrift.Game;

/// <summary>A fixed place on the screen, from its top left corner.</summary>
public readonly record struct GuiRect(float X, float Y, float Width, float Height);
