/*
 * Places a car by its recording at the car's own time. moveForward fetches the sample and works
 * out the speed, updateDirection copies the pose to body and suspension, and the driving commands
 * do nothing.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Moves a car along a recording instead of driving it.</summary>
public sealed class GhostBaseMove : CarMoveBase
{
    readonly GhostRecord _record;
    GhostData? cur_data;

    /// <summary>The recording holds the effects of the ground already.</summary>
    public GhostBaseMove(Node staticPart, CarBase car, GhostRecord record) : base(staticPart, car) =>
        (_record, _currentRoadLayer) = (record, LayerManager.LAYER_ROAD_NORMAL);

    public ulong returnCurrentState() => cur_data?._carState ?? 0;

    protected override void moveForward(float dt)
    {
        // Copied as a value before LerpTo, which may refill and return the very object that
        // cur_data holds; comparing afterwards would give a distance of 0.
        var before = cur_data?._position;
        cur_data = _record.LerpTo(_car.getTime());
        if (dt > 0 && before is { } from && cur_data != null) _cur_speed = Vector3.Distance(from, cur_data._position) / dt;
    }

    protected override void updateDirection(float dt)
    {
        // An empty recording yields no sample, and the car stays where it is.
        if (cur_data == null) return;
        _body.Position = cur_data._position;
        _body.Angles = cur_data._carRotation;
        _static.LocalAngles = cur_data._susRotation;
    }

    public override void move(Vector3 ds, float dt) { }
    public override void startDrift() { }
    public override float stopDrift() => 0;
}
