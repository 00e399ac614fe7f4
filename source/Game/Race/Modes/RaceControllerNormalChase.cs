namespace Overdrift.Game;

/// <summary>The classic race: it ends when the player has driven all laps, and the first one wins.</summary>
public sealed class RaceControllerNormalChase : RaceControllerPVE
{
    public override bool initItem()
    {
        waitStart();
        return true;
    }

    public override bool checkGameEnd()
    {
        if (_isGameEnd != 0) return false;
        if (_player!.getLap() >= _targetLap) finishByLaps();
        return base.checkGameEnd();
    }
}
