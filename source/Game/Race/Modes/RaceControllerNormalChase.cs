namespace Overdrift.Game;

/// <summary>The classic race: it ends when the player has driven all laps, and the first one wins.</summary>
public sealed class RaceControllerNormalChase : RaceControllerPVE
{
    protected override void checkDecided() => finishByLaps();
}
