namespace Overdrift.Engine;

/// <summary>What the graphics card runs for one look, as text. Only where something draws are there any.</summary>
public sealed record ShaderCode(string Text);
