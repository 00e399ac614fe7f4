namespace Overdrift.Game;

/// <summary>On a track's top node: the piece that races there are driven to.</summary>
public sealed class RaceMusic : Component
{
    public string Piece { get; set; } = "";
}
