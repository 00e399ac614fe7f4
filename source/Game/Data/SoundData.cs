namespace Overdrift.Game;

/// <summary>A sound of the game: which clip, and how it plays.</summary>
public sealed class SoundData(short soundId, string soundPath, bool isLoop, float volume)
{
    /// <summary>Sounds of the screens and races, and those that a car carries.</summary>
    public static readonly List<SoundData> _uiSound = [], _carSound = [];

    /// <summary>Before the table is read anew.</summary>
    public static void clear()
    {
        _uiSound.Clear();
        _carSound.Clear();
    }

    public short _soundId => soundId;
    public string _soundPath => soundPath;
    public bool _isLoop => isLoop;
    public float _volume => volume;

    public static void addUISound(SoundData data) => add(_uiSound, data);
    public static void addCarSound(SoundData data) => add(_carSound, data);

    static void add(List<SoundData> sounds, SoundData data)
    {
        if (data._soundPath.Length > 0) sounds.Add(data);
    }
}
