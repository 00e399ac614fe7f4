namespace Overdrift.Game;

/// <summary>The sounds that a car carries along: heard from where it is.</summary>
public partial class CarBase
{
    const float FullVolumeWithin = 10;

    public readonly Dictionary<short, Voice> _soundMap = [];

    public void addSound(short id, SoundClip? clip, bool loop, float volume)
    {
        if (_target.IsAlive() && clip != null && !_soundMap.ContainsKey(id))
            _soundMap[id] = _target.Add(new Voice { Clip = clip, Loop = loop, Volume = volume, InSpace = true, NearDistance = FullVolumeWithin });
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
