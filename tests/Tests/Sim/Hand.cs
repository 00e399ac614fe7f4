using System.Numerics;

namespace Overdrift.Tests.Sim;

/// <summary>
/// Drives as a decent player does, through the same three inputs: steers towards the road ahead, drifts where steering
/// isn't enough, presses nitro when the way is free.
/// </summary>
sealed class Hand(CarPlayer car)
{
    const float LookAheadTime = 0.75f, Straight = 2.5f, NeedsDrift = 16;

    public bool Drifts = true, UsesNitro = true;

    public void Drive()
    {
        var track = car.getWpTrack()!;
        var body = car.getTarget()!;
        float speed = car.getMoveComp()!.getSpeed();
        var wp = track.getWP(10 + speed * LookAheadTime, out float rest);
        var way = wp._position + wp._forward * rest - body.Position;
        float angle = MathF.Atan2(Vector3.Dot(way, body.Right), Vector3.Dot(way, body.Forward)) * Maths.Degrees;

        car.inputTurn(MathF.Abs(angle) < Straight ? 0 : MathF.Sign(angle));
        car.inputBrake(Drifts && MathF.Abs(angle) > NeedsDrift);
        car.inputAcc(UsesNitro && MathF.Abs(angle) < Straight * 2 && car.getNOS() > 0.95f);
    }
}
