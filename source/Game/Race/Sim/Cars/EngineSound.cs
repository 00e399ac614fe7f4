namespace Overdrift.Game;

/// <summary>
/// The engine of one car: a few recordings at fixed revolutions, blended and bent to what the engine does now.
/// </summary>
public sealed class EngineSound : Component
{
    const float Idle = 1100, ShiftUp = 7400, AfterShift = 4300;
    const int Gears = 5;
    /// <summary>How fast the needle follows, each second.</summary>
    const float Follow = 9;
    const float Loudness = 0.5f, RivalLoudness = 0.28f, FullVolumeWithin = 5;

    readonly List<(float Revolutions, Voice Voice)> recordings = [];
    readonly CarBase car;
    float revolutions = Idle;

    public EngineSound(CarBase car) => this.car = car;

    public override void OnCreated()
    {
        foreach (int recorded in RaceCareer.Current.EngineRecordings)
            if (Assets.Load<SoundClip>($"engine_{recorded}") is { } clip)
                recordings.Add((recorded, Node.Add(new Voice { Clip = clip, Loop = true, Volume = 0, InSpace = true, NearDistance = FullVolumeWithin })));
    }

    public override void OnFrame()
    {
        if (car._move is not { } move) return;
        float wanted = Revolutions(move.getSpeed() / MathF.Max(move._max_speed, 1));
        revolutions += (wanted - revolutions) * MathF.Min(1, Follow * Clock.Delta);
        float loudness = !AudioManager.IsSoundOpen() || Clock.Scale == 0 ? 0 : car.isPlayer() ? Loudness : RivalLoudness;
        for (int i = 0; i < recordings.Count; i++)
        {
            var (recorded, voice) = recordings[i];
            voice.Volume = Share(i) * loudness;
            voice.Pitch = revolutions / recorded;
            if (voice.Volume > 0 && !voice.IsPlaying) voice.Play();
        }
    }

    /// <summary>Each gear pulls the needle up once more from where the last one dropped it.</summary>
    static float Revolutions(float share)
    {
        float gear = Maths.Clamp01(share) * Gears, within = gear - MathF.Floor(gear);
        if (share >= 1) return ShiftUp + (share - 1) * AfterShift;
        return gear < 1 ? Idle + (ShiftUp - Idle) * within : AfterShift + (ShiftUp - AfterShift) * within;
    }

    /// <summary>1 at the recording's own revolutions, 0 at its neighbours'.</summary>
    float Share(int i)
    {
        float own = recordings[i].Revolutions;
        if (revolutions < own) return i == 0 ? 1 : Maths.Clamp01((revolutions - recordings[i - 1].Revolutions) / (own - recordings[i - 1].Revolutions));
        return i == recordings.Count - 1 ? 1 : Maths.Clamp01((recordings[i + 1].Revolutions - revolutions) / (recordings[i + 1].Revolutions - own));
    }
}
