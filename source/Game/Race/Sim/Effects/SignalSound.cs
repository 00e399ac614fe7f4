namespace Overdrift.Game;

/// <summary>Tells the player's ears that a lap is done, that the last one begins, from where on the music hurries, and that the race is over.</summary>
public sealed class SignalSound(CarBase car) : Component
{
    const float Loudness = 0.8f;
    /// <summary>Half a tone higher, and as much faster; and how soon it is there, each second.</summary>
    const float Hurried = 1.06f, Quickens = 0.04f;

    readonly Voice voice = new() { Volume = Loudness, MakesRoom = true };
    int lap;
    bool hurries;

    public override void OnCreated() => Node.Add(voice);

    public override void OnFrame()
    {
        if (hurries && AudioManager.Instance.Music is { } music) music.Pitch = MathF.Min(music.Pitch + Quickens * Clock.Delta, Hurried);
        if (car._lap <= lap) return;
        lap = car._lap;
        hurries = car.isLastLap();
        if (AudioManager.IsSoundOpen) voice.PlayOnce(Assets.Load<SoundClip>(lap >= car._race._targetLap ? "finish" : car.isLastLap() ? "last_lap" : "lap"));
    }
}
