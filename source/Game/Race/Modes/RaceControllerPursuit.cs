/*
 * Races the player against the first listed driver alone: initRace reads that rival's starting
 * speed, initCar creates the car, and initItem applies the speed before the base step runs.
 */
namespace Overdrift.Game;

/// <summary>One rival leaves the grid at speed; the player must have passed them when the laps are driven.</summary>
public sealed class RaceControllerPursuit : RaceControllerPVE
{
    CarNPC? _npc;
    float _npcSpeed = 30;

    public override bool initRace()
    {
        if (_raceData?._competitionData is PursuitCompetitionData row) _npcSpeed = row._speedAdd;
        return base.initRace();
    }

    public override bool initCar()
    {
        addPlayer();
        if (_raceData is not RaceDataPVE { _NPCList: [var rival, ..] }) throw new RaceException($"nobody to pursue in stage {_raceData!._stageId}");
        _npc = addNPC(rival);
        return true;
    }

    public override bool initItem()
    {
        _npc!.getMoveComp()!.addSpeedImmediate(_npcSpeed);
        return base.initItem();
    }

    public override void updateView(float dt)
    {
        base.updateView(dt);
        // Positive while the rival is ahead: 500 left against 450 shows 50.
        if (_isGameEnd == 0) _view!.setDistance(_player!.getTotalRemainDistance() - _npc!.getTotalRemainDistance());
    }

    protected override void checkDecided() => finishByLaps();
}
