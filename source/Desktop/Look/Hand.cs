using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>
/// How somebody looks at the road. Distances are metres and what the car drives in so many seconds, angles are degrees.
/// </summary>
/// <param name="Near">Steers for a place so far ahead, and so much more by speed.</param>
/// <param name="Straight">Lets go of the wheel within this angle.</param>
/// <param name="Inside">Metres from the middle of the road to the line through a bend.</param>
/// <param name="FreeNear">Nitro wants the way so far ahead to be free; without drifts it has to slow down earlier.</param>
/// <param name="EnoughNitro">What the gauge must hold, of 1.</param>
/// <param name="PlansDrifts">Sees bends coming and holds a drift until the nose points out of them, instead of braking when steering isn't enough.</param>
public sealed record Skill(float Near, float Ahead, float Straight, float Inside,
    float FreeNear, float FreeAhead, float FreeWithoutDrifts, float FreeWay, float EnoughNitro, bool PlansDrifts)
{
    public static readonly Skill
        Decent = new(10, 0.75f, 2.5f, 0, 10, 0.75f, 0.75f, 5, 0.95f, false),
        Good = new(11, 0.3f, 1, 8, 30, 1.3f, 2, 8, 0.4f, true);
}

/// <summary>Drives as a player does, through the same three inputs; well, if nothing else is said.</summary>
public sealed class Hand(CarPlayer car, Skill? how = null) : IDriver
{
    const float BendAhead = 1.15f;
    /// <summary>Degrees.</summary>
    const float RealBend = 16, StartsDrift = 4, EndsDrift = 4;

    readonly Skill skill = how ?? Skill.Good;

    public CarPlayer Car => car;
    public bool Drifts { get; set; } = true;
    public bool UsesNitro { get; set; } = true;
    int drift;

    /// <summary>What it does with the car now: which way it steers, brake and nitro.</summary>
    public int Turn { get; private set; }
    public bool Brakes { get; private set; }
    public bool Burns { get; private set; }

    public void Look()
    {
        float speed = car.getMoveComp()!.getSpeed();
        float angle = AngleTo(skill.Near + speed * skill.Ahead);
        float free = AngleTo(skill.FreeNear + speed * (Drifts ? skill.FreeAhead : skill.FreeWithoutDrifts));
        Turn = MathF.Abs(angle) < skill.Straight ? 0 : MathF.Sign(angle);
        Burns = UsesNitro && MathF.Abs(free) < skill.FreeWay && car.getNOS() > skill.EnoughNitro;
        if (skill.PlansDrifts) PlanDrift(angle, speed);
        else Brakes = Drifts && MathF.Abs(angle) > RealBend;
    }

    void PlanDrift(float angle, float speed)
    {
        if (!car._driftFlag && Turn != drift) drift = 0;
        if (Drifts && drift == 0 && MathF.Abs(angle) > StartsDrift && Turn * Bend(speed * BendAhead) > RealBend) drift = Turn;
        // A drifting car will go where its nose points.
        if (drift != 0) Turn = (angle - Nose) * drift < EndsDrift ? 0 : drift;
        Brakes = drift != 0 && Turn != 0;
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
        var place = wp._position + wp._forward * rest + Vector3.Normalize(wp._right) * (skill.Inside * Math.Clamp(bend * 3, -1, 1));
        return Angle(place - car.getTarget()!.Position);
    }

    /// <summary>Degrees to the right of the car's way.</summary>
    float Angle(Vector3 way) => MathF.Atan2(Vector3.Dot(way, car.getTarget()!.Right), Vector3.Dot(way, car.getTarget()!.Forward)) * Maths.Degrees;
}
