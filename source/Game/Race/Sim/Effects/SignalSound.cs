namespace Overdrift.Game;

/// <summary>Tells the player's ears that a lap is done, that the last one begins, and that the race is over.</summary>
public sealed class SignalSound(CarBase car) : Component
{
    const float Loudness = 0.8f;

    readonly Voice voice = new() { Volume = Loudness, MakesRoom = true };
    int lap;

    public override void OnCreated() => Node.Add(voice);

    public override void OnFrame()
    {
        if (car._lap <= lap) return;
        lap = car._lap;
        if (AudioManager.IsSoundOpen) voice.PlayOnce(Assets.Load<SoundClip>(lap >= car._race._targetLap ? "finish" : car.isLastLap() ? "last_lap" : "lap"));
    }
}
