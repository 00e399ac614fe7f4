using System.Numerics;

namespace Overdrift.Game;

/// <summary>The sounds that a car carries along: heard from where it is.</summary>
public partial class CarBase
{
    const float FullVolumeWithin = 10;
    /// <summary>Seconds in which a loop dies away, and what is cut short.</summary>
    const float FadeTime = 0.15f;
    /// <summary>Loudness of the lightest touch, and metres a second that make the heaviest.</summary>
    const float Graze = 0.35f, HardHit = 22;

    public readonly Dictionary<short, Voice> _soundMap = [];

    public void addSound(short id, SoundClip? clip, bool loop, float volume)
    {
        if (_target.IsAlive() && clip != null && !_soundMap.ContainsKey(id))
            _soundMap[id] = _target.Add(new Voice { Clip = clip, Loop = loop, Volume = volume, InSpace = true, NearDistance = FullVolumeWithin, FadeTime = FadeTime });
    }

    /// <summary>Every sound of the table; one whose clip is missing is left out.</summary>
    protected void addSounds()
    {
        foreach (var row in RaceCareer.Current.CarSounds()) addSound(row._soundId, Assets.Load<SoundClip>(row._soundPath), row._isLoop, row._volume);
    }

    public virtual void playSound(short id)
    {
        if (_race.getPauseState() == 0) AudioManager.Instance.playForCar(_soundMap, id);
    }

    /// <summary>The squarer and faster, the louder.</summary>
    void playHit(Contact c)
    {
        float force = MathF.Abs(Vector3.Dot(c.Normal, _target!.Forward)) * (_move?.getSpeed() ?? 0) / HardHit;
        if (_soundMap.GetValueOrDefault(AudioManager.SOUDN_CRUSH) is { } voice) voice.Volume = Graze + (1 - Graze) * MathF.Min(force, 1);
        playSound(AudioManager.SOUDN_CRUSH);
    }

    public virtual void resetPlaySound(short id)
    {
        if (_race.getPauseState() != 0) return;
        stopSound(id);
        playSound(id);
    }

    public virtual void stopSound(short id) => AudioManager.Instance.stopForCar(_soundMap, id);

    public virtual void pauseSound()
    {
        foreach (short id in _soundMap.Keys) AudioManager.Instance.pauseForCar(_soundMap, id);
    }

    public virtual void unPauseSound()
    {
        foreach (short id in _soundMap.Keys) AudioManager.Instance.unPauseForCar(_soundMap, id);
    }
}
