namespace Overdrift.Game;

/// <summary>Texts for a start, and texts for an end.</summary>
public sealed class info
{
    public List<string> start { get; set; } = [];
    public List<string> end { get; set; } = [];
}
