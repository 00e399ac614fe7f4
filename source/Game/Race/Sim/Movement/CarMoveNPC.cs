namespace Overdrift.Game;

/// <summary>Computer cars drive like all others, but on fixed arcs that their drivers can plan with.</summary>
public sealed class CarMoveNPC(Node staticPart, CarBase car) : CarMoveNormal(staticPart, car)
{
    const float DriftRadius = 25, TurnRadius = 35;

    protected override void radiusUpdate(float dt)
    {
        base.radiusUpdate(dt);
        if (GhostData4Des._isPVPTest) return;
        if (_last_move_dir == 0 || _last_move_dir != _move_dir) _t = 0;
        else _t += dt;
        _radius = _begin_drift ? DriftRadius : TurnRadius;
    }
}
