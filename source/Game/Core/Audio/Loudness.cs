/*
 * Keeps two loudness values in the player's preferences and hands them to the mixer.
 */
namespace Overdrift.Game;

/// <summary>How loud the player likes music and all else.</summary>
public static class Loudness
{
    const string Key = "Loudness";

    public static void Load()
        => (Mixer.Music, Mixer.Effects) = PlayerPrefsHelper.Get<float[]>(Key) is [var music, var effects] ? (Maths.Clamp01(music), Maths.Clamp01(effects)) : (1, 1);

    public static void Set(float music, float effects)
    {
        PlayerPrefsHelper.Save<float[]>(Key, [music, effects]);
        // Load clamps, so 1.5 reaches the mixer as 1.
        Load();
    }
}
