namespace Overdrift.Game;

/// <summary>How a car's engine sounds: which recordings, how high, and where its gears end, in shares of the top speed.</summary>
public sealed record EngineCharacter(string Sounds, float Pitch, float[] Gears)
{
    /// <summary>The last gear has room for nitro, so that a fast car doesn't scream all the time.</summary>
    static readonly float[] six = [0, 0.14f, 0.28f, 0.45f, 0.65f, 0.88f, 1.3f], five = [0, 0.18f, 0.36f, 0.58f, 0.84f, 1.35f], four = [0, 0.24f, 0.48f, 0.78f, 1.4f], one = [0, 1.45f];

    public static EngineCharacter Loud { get; } = new("twelve", 0.9f, six);

    public static EngineCharacter Of(OwnCarData? car) => car == null ? Loud : new(car._engine, car._enginePitch, car._gears switch { 1 => one, 4 => four, 5 => five, _ => six });

    /// <summary>Its loops with the revs at which each was recorded.</summary>
    public IReadOnlyList<(string Sound, float At)> Recordings(string kind = "") =>
        [.. RaceCareer.Current.EngineRecordings.Select(at => ($"engine_{Sounds}_{kind}{at}", (float)at))];

    public bool HasGears => Gears.Length > 2;
    public int GearAt(float share)
    {
        int gear = 1;
        while (gear < Gears.Length - 1 && share > Gears[gear]) gear++;
        return gear;
    }
}
