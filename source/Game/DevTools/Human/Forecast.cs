using System.Numerics;

namespace Overdrift.Game;

/// <summary>What a driver who knows his car expects of it: where it will be if he does this or that. Close to how cars really move.</summary>
public struct Forecast
{
    const float WidestCircle = 100, TailSwing = 80, WidestTail = 30, DriftWithoutSteering = CarPlayer.DriftWithoutSteering, TailBack = 0.6f;
    const float HalfCarWidth = 1.15f, HalfCarLength = 2.2f;

    public Vector2 Place;
    /// <summary>Degrees to the right of north, and how far the nose points out of the way in a drift.</summary>
    public float Heading, Tail;
    public float Speed, Time;
    public bool Drifts;
    float steered, straight, slower, tailThen;
    int lastTurn, side;

    /// <param name="released">Seconds since the wheels are straight.</param>
    public static Forecast Of(CarPlayer car, float released)
    {
        var (target, move) = (car.getTarget()!, (CarMoveNormal)car.getMoveComp()!);
        float tail = car.getBody()!.LocalAngles.Y;
        if (tail > 180) tail -= 360;
        released = MathF.Min(released, DriftWithoutSteering);
        return new()
        {
            Place = new(target.Position.X, target.Position.Z),
            Heading = MathF.Atan2(target.Forward.X, target.Forward.Z) * Maths.Degrees,
            Tail = tail, tailThen = tail / (1 - released / TailBack),
            Speed = move.getSpeed(), Drifts = car._driftFlag,
            steered = move._t, slower = move._turn_speed_radio, lastTurn = (int)move._last_move_dir, side = move._dir_cache,
            straight = DriftWithoutSteering - released,
        };
    }

    public readonly Vector2 Forward => new(MathF.Sin(Heading / Maths.Degrees), MathF.Cos(Heading / Maths.Degrees));

    /// <summary>From the middle of the car to its outermost edge, aside of a road that runs this way.</summary>
    public readonly float Reach(float road)
    {
        var (sin, cos) = MathF.SinCos((Heading + Tail - road) / Maths.Degrees);
        return MathF.Abs(cos) * HalfCarWidth + MathF.Abs(sin) * HalfCarLength;
    }

    public void Step(in Abilities car, int turn, bool drift, float dt)
    {
        Time += dt;
        if (drift && turn != 0) Drifts = true;
        if (Drifts)
        {
            if (turn != 0) (straight, tailThen) = (DriftWithoutSteering, Tail);
            else if ((straight -= dt) <= 0) EndDrift();
        }

        var (top, acceleration) = Time < car.PushEnds ? (car.TopSpeed * car.Push, car.Acceleration * car.PushHarder) : (car.TopSpeed, car.Acceleration);
        float limit = top * (1 - slower);
        Speed += (Speed > limit ? -0.4f * Speed : acceleration * (1 - MathF.Pow(Speed / limit, car.Evenness))) * dt;

        float tightest = car.Circle / (Speed * 12.6f + 6050), turnTime = 3000 / (Speed * 12.6f + 3550), radius = WidestCircle;
        if (turn != 0) side = turn;
        if (lastTurn == 0 || lastTurn != turn) steered = 0;
        else
        {
            steered += Drifts ? car.DriftBite * dt : dt;
            float shrunk = MathF.Pow(steered / turnTime, car.TurnBite) * (WidestCircle - tightest);
            radius = MathF.Max(tightest, WidestCircle - (!Drifts ? shrunk : drift ? shrunk * 2 : shrunk / 2));
        }
        slower = turn == 0 ? 0 : Drifts ? (140 - radius) * 0.0022f + 0.1f : (110 - radius) * 0.0025f;
        lastTurn = turn;

        int way = turn != 0 ? turn : Drifts ? side : 0;
        float turned = way * (Speed * dt / radius * Maths.Degrees + (1 - MathF.Min(1, Speed / CarMoveNormal.TurnHelpEnds)) * CarMoveNormal.TurnHelp * dt);
        Place += new Vector2(MathF.Sin((Heading + turned / 2) / Maths.Degrees), MathF.Cos((Heading + turned / 2) / Maths.Degrees)) * (Speed * dt);
        Heading += turned;
        Tail = Drifts && turn != 0
            ? Math.Clamp(Tail + turn * dt * TailSwing * (turn * Tail > 0 ? MathF.Sqrt(MathF.Max(1 - MathF.Abs(Tail) / WidestTail, 0)) : 1), -WidestTail, WidestTail)
            : Drifts ? tailThen * (1 - (DriftWithoutSteering - straight) / TailBack) : 0;
    }

    /// <summary>The car goes where its nose points.</summary>
    public void EndDrift()
    {
        Drifts = false;
        Heading += Tail;
        Tail = 0;
    }
}

/// <summary>What a driver has learnt of his car, and how nitro pushes it until its flames end.</summary>
public readonly record struct Abilities(float TopSpeed, float Acceleration, float Evenness, float TurnBite, float DriftBite, float Circle, float Push, float PushHarder, float PushEnds)
{
    const float FullGauge = 1.5f;

    public static Abilities Of(CarPlayer car)
    {
        var (move, info) = (car.getMoveComp()!, car.getCarInfo());
        return new(move._max_speed, move._max_acc, move._acc_rate, move._turn_radio, move._drift_radio, MathF.Sqrt(info._collisionRatio) * 30000,
            1 + MathF.Max(info._maxSpeedNosBase, move._speed_addition), 1 + MathF.Max(info._maxAccNosBase, move._acc_addition), move._speed_addition > 0 ? Burns(car) : 0);
    }

    static float Burns(CarPlayer car) => car.getMoveComp()!.isNos() ? FullGauge * car.getNOS() : 1;

    public Abilities WithNitro(CarPlayer car) => this with { PushEnds = FullGauge * car.getNOS() };
}
