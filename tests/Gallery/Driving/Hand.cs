using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>
/// Drives as a good player does, through the same three inputs: aims at the inside of the road ahead, drifts through
/// every real bend until the nose points out of it, presses nitro when the way is free.
/// </summary>
public sealed class Hand(CarPlayer car)
{
    /// <summary>Metres from the middle of the road to the line through a bend.</summary>
    const float Inside = 8;
    /// <summary>Seconds ahead where it steers to, where it judges a bend, and where the way must be free: without drifts it has to slow down earlier.</summary>
    const float LookAhead = 0.3f, BendAhead = 1.15f, FreeAhead = 1.3f, FreeWithoutDrifts = 2;
    /// <summary>Degrees.</summary>
    const float Straight = 1, RealBend = 16, StartsDrift = 4, EndsDrift = 4, FreeWay = 8;
    const float EnoughNitro = 0.4f;

    public bool Drifts = true, UsesNitro = true;
    int drift;

    /// <summary>What it does with the car now: which way it steers, brake and nitro.</summary>
    public int Turn { get; private set; }
    public bool Brakes { get; private set; }
    public bool Burns { get; private set; }

    public void Drive()
    {
        Look();
        car.inputTurn(Turn);
        car.inputBrake(Brakes);
        car.inputAcc(Burns);
    }

    public void Look()
    {
        float speed = car.getMoveComp()!.getSpeed();
        float angle = AngleTo(11 + speed * LookAhead), free = AngleTo(30 + speed * (Drifts ? FreeAhead : FreeWithoutDrifts));
        int turn = MathF.Abs(angle) < Straight ? 0 : MathF.Sign(angle);

        if (!car._driftFlag && turn != drift) drift = 0;
        if (Drifts && drift == 0 && MathF.Abs(angle) > StartsDrift && turn * Bend(speed * BendAhead) > RealBend) drift = turn;
        // A drifting car will go where its nose points.
        if (drift != 0) turn = (angle - Nose) * drift < EndsDrift ? 0 : drift;

        (Turn, Brakes, Burns) = (turn, drift != 0 && turn != 0, UsesNitro && MathF.Abs(free) < FreeWay && car.getNOS() > EnoughNitro);
    }

    float Nose => car.getBody()!.LocalAngles.Y is > 180 and var yaw ? yaw - 360 : car.getBody()!.LocalAngles.Y;

    /// <summary>How far the road turns from the car's way within so many metres.</summary>
    float Bend(float ahead) => Angle(car.getWpTrack()!.getWP(ahead, out _)._forward);

    /// <summary>From the car's way to where it wants to be so many metres ahead.</summary>
    float AngleTo(float ahead)
    {
        var track = car.getWpTrack()!;
        var wp = track.getWP(ahead, out float rest);
        float bend = Vector3.Cross(track.getCurWP()._forward, wp._forward).Y;
        var place = wp._position + wp._forward * rest + Vector3.Normalize(wp._right) * (Inside * Math.Clamp(bend * 3, -1, 1));
        return Angle(place - car.getTarget()!.Position);
    }

    /// <summary>Degrees to the right of the car's way.</summary>
    float Angle(Vector3 way) => MathF.Atan2(Vector3.Dot(way, car.getTarget()!.Right), Vector3.Dot(way, car.getTarget()!.Forward)) * Maths.Degrees;
}
