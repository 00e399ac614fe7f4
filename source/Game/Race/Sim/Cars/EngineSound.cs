namespace Overdrift.Game;

/// <summary>The engine of one car: it revs through its gears with the speed.</summary>
public sealed class EngineSound(CarBase car) : Component
{
    const float Idle = 1100, ShiftUp = 7400, AfterShift = 4300;
    /// <summary>Where each gear ends, in shares of the car's top speed. The last one has room for nitro, so that a fast car doesn't scream all the time.</summary>
    static readonly float[] gears = [0, 0.14f, 0.28f, 0.45f, 0.65f, 0.88f, 1.3f];
    /// <summary>How fast the needle follows, each second.</summary>
    const float Follow = 9;
    const float Loudness = 0.7f, RivalLoudness = 0.3f;

    /// <summary>Seconds.</summary>
    const float DiesAway = 0.6f;

    float stopped;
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
        float volume = !AudioManager.IsSoundOpen || Clock.Scale == 0 ? 0 : car.isPlayer() ? Loudness : RivalLoudness;
        // Once a race is over, its cars stand still and their engines die away.
        stopped = (car._race.getPauseState() & RaceControllerBase.RACE_PAUSE) == 0 ? 0 : stopped + Clock.Delta;
        loop.Volume = volume * MathF.Max(0, 1 - stopped / DiesAway);
    }

    /// <summary>Each gear pulls the needle up once more from where the last one dropped it.</summary>
    static float Revolutions(float share)
    {
        int gear = 1;
        while (gear < gears.Length - 1 && share > gears[gear]) gear++;
        float within = (share - gears[gear - 1]) / (gears[gear] - gears[gear - 1]), from = gear == 1 ? Idle : AfterShift;
        return from + (ShiftUp - from) * within;
    }
}
