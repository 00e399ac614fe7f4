/*
 * Drives a car from its ghost record instead of from input. CreateMove gives the record to a
 * GhostBaseMove, and after the base's loop checkEffect reads the current state bits from that
 * move. Bits that differ from the step before start or stop their effects.
 */
namespace Overdrift.Game;

/// <summary>A car that repeats a recorded drive, effects included, and that nobody can touch.</summary>
public class CarGhost(CarInfo info, RaceControllerBase controller, int itemNum) : CarBase(info, controller, itemNum)
{
    ulong _preState;

    public virtual void loadGhostData(QVReader reader) => _ghostRecord?.Load(reader);

    public override void initComponent()
    {
        // Comes before the base's set-up, since CreateMove relies on a record being there.
        _enableGhostRecord = true;
        base.initComponent();
        setNoPhysicsEnable(true);
    }

    protected override Node? CreateModel(string folder) => CarHelper.createGhostCar(_info._carModInfo, folder);
    protected override CarMoveBase CreateMove() => new GhostBaseMove(_static!, this, _ghostRecord!);

    public override void compLoop(float dt)
    {
        base.compLoop(dt);
        checkEffect();
    }

    /// <summary>Each effect follows its own bit of the recorded state.</summary>
    void checkEffect()
    {
        // From 0101 to 0110 the changed bits are 0011: bit 0 stops its effect, bit 1 starts one,
        // and bit 2 is left alone.
        ulong state = ((GhostBaseMove)_move!).returnCurrentState(), changed = state ^ _preState;
        for (int bit = 0; changed != 0 && bit < 32; bit++)
        {
            ulong mask = 1ul << bit;
            if ((changed & mask) == 0) continue;
            if ((state & mask) != 0) _art!.play((EffectType)(uint)mask);
            else _art!.stop((EffectType)(uint)mask);
        }
        _preState = state;
    }
}
