using System.Numerics;

namespace Overdrift.Game;

/// <summary>The sounds that a car carries along: heard from where it is.</summary>
public partial class CarBase
{
    const float FullVolumeWithin = 10;
    /// <summary>How loud other cars are beside the player's.</summary>
    const float Others = 0.6f;
    /// <summary>Seconds in which a loop dies away, and what is cut short.</summary>
    const float FadeTime = 0.15f;
    /// <summary>Loudness of the lightest touch and of the heaviest, and metres a second that make it.</summary>
    const float Graze = 0.25f, Blow = 0.75f, HardHit = 22;
    /// <summary>From this share of the heaviest on, music holds its breath.</summary>
    const float Stuns = 0.5f;

    public readonly Dictionary<short, Voice> _soundMap = [];

    public void addSound(short id, SoundClip? clip, bool loop, float volume)
    {
        if (_target.IsAlive() && clip != null && !_soundMap.ContainsKey(id))
            _soundMap[id] = _target.Add(new Voice { Clip = clip, Loop = loop, Volume = volume, InSpace = true, NearDistance = FullVolumeWithin, FadeTime = FadeTime });
    }

    /// <summary>Every sound of the table; one whose clip is missing is left out.</summary>
    protected void addSounds()
    {
        float share = isPlayer() ? 1 : Others;
        foreach (var row in RaceCareer.Current.CarSounds()) addSound(row._soundId, Assets.Load<SoundClip>(row._soundPath), row._isLoop, row._volume * share);
    }

    public virtual void playSound(short id)
    {
        if (_race.getPauseState() == 0) AudioManager.Instance.playForCar(_soundMap, id);
    }

    /// <summary>The squarer and faster, the louder. What follows at once is heard if it is the harder blow, and else leaves the first one its echo.</summary>
    void playHit(Contact c)
    {
        float force = MathF.Abs(Vector3.Dot(c.Normal, _target!.Forward)) * (_move?.getSpeed() ?? 0) / HardHit, loud = Maths.Lerp(Graze, Blow, MathF.Min(force, 1));
        if (_soundMap.GetValueOrDefault(AudioManager.SOUDN_CRUSH) is not { } voice || voice.IsPlaying && loud <= voice.Volume) return;
        (voice.Volume, voice.MakesRoom) = (loud, force > Stuns);
        resetPlaySound(AudioManager.SOUDN_CRUSH);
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
