namespace Overdrift.Game;

/// <summary>The engine of one car: it revs through its gears with the speed.</summary>
public sealed class EngineSound(CarBase car) : Component
{
    const float Idle = 1100, ShiftUp = 7400, AfterShift = 4300;
    const int Gears = 5;
    /// <summary>How fast the needle follows, each second.</summary>
    const float Follow = 9;
    const float Loudness = 0.5f, RivalLoudness = 0.25f;

    readonly LayeredLoop loop = new() { Value = Idle, Volume = 0, InSpace = true };

    public override void OnCreated()
    {
        loop.Sounds = [.. RaceCareer.Current.EngineRecordings.Select(at => ($"engine_{at}", (float)at))];
        Node.Add(loop);
    }

    public override void OnFrame()
    {
        if (car._move is not { } move) return;
        float wanted = Revolutions(move.getSpeed() / MathF.Max(move._max_speed, 1));
        loop.Value += (wanted - loop.Value) * MathF.Min(1, Follow * Clock.Delta);
        loop.Volume = !AudioManager.IsSoundOpen() || Clock.Scale == 0 ? 0 : car.isPlayer() ? Loudness : RivalLoudness;
    }

    /// <summary>Each gear pulls the needle up once more from where the last one dropped it.</summary>
    static float Revolutions(float share)
    {
        if (share >= 1) return ShiftUp + (share - 1) * AfterShift;
        float gear = share * Gears, within = gear - MathF.Floor(gear), from = gear < 1 ? Idle : AfterShift;
        return from + (ShiftUp - from) * within;
    }
}
