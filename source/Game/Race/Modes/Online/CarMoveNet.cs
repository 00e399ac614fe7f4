using System.Numerics;

namespace Overdrift.Game;

/// <summary>Cars of a room drive themselves, each in a lane of its own: so nobody is held up by a car whose driver is far away.</summary>
public sealed class CarMoveNet(Node staticPart, CarBase car) : CarMoveNormal(staticPart, car)
{
    const float LookAhead = 4, LookAheadTime = 0.12f;
    /// <summary>Share of a metre aside that is made good on each metre of the way, and the steepest way there.</summary>
    const float BackToLane = 0.04f, Steepest = 0.3f;
    /// <summary>Share of the turn that is made in a step.</summary>
    const float Grip = 0.25f;

    /// <summary>Metres to the right of the road's middle.</summary>
    public float Lane { get; set; }

    /// <summary>Bends cost nothing: where a car is that was not heard of for a moment can only be guessed while its speed stays the same.</summary>
    protected override void radiusUpdate(float dt)
    {
        base.radiusUpdate(dt);
        _turn_speed_radio = 0;
    }

    public override Vector3 autoDrive(float dt)
    {
        var track = _car._track!;
        var ahead = track.getWP(LookAhead + _cur_speed * LookAheadTime, out _);
        float aside = Math.Clamp((Lane - track._offset) * BackToLane, -Steepest, Steepest);
        return Maths.LerpFree(_body.Forward, Vector3.Normalize(ahead._forward + Vector3.Normalize(ahead._right) * aside), Grip);
    }
}
