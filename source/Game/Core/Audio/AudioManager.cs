namespace Overdrift.Game;

/// <summary>Plays music and sounds by their ids. Music tracks replace each other; the player's sound switch silences all but voice clips.</summary>
public sealed class AudioManager : GameObj
{
    public const short
        SOUND_GAME_IN_BG = 1, SOUND_GAME_OUT_BG = 2, SOUND_ROCKET_EXPLODE = 3, SOUND_ROCKET_LAUNCH = 4,
        SOUND_SHIELD = 5, SOUND_COUNTDOWN_1 = 6, SOUND_COUNTDOWN_2 = 7, SOUND_COUNTDOWN_3 = 8,
        SOUND_BUTTON = 9, SOUND_DRIFT = 10, SOUDN_CRUSH = 11, SOUNBD_NOS = 12,
        SOUND_ITEM_PICK_UP = 13, SOUND_LANDMINDE_SET = 14, SOUND_WIN_SETTLE = 15, SOUND_FAIL_SETTLE = 16,
        SOUND_TOGROUND = 17, SOUND_AIR_SHIP = 18, SOUND_FROZEN = 19, SOUND_ICE = 20,
        SOUND_ANGEL = 21, SOUND_CONFINE = 22, SOUND_PROSIT_GET = 23, SOUND_CAR_START = 24,
        SOUND_MOTOR = 25, SOUND_LANDMINDE_EXPLODE = 26, SOUND_TYRESLIP = 27, SOUND_PUTBOX = 28,
        SOUND_AIRSHIPR_HIT = 29, SOUND_CONFINE_HIT = 30, SOUND_LOTTERY = 31, SOUND_WIND_NOS = 32,
        SOUND_TYPE_WRITER = 33;

    const string Root = "AudioRoot";
    /// <summary>Seconds in which music ends, and anything else that is cut short.</summary>
    const float MusicFade = 0.7f, Fade = 0.05f;

    static AudioManager? s_instance;

    public static AudioManager Instance
    {
        get
        {
            if (s_instance == null) FreshStart.Before(static () => s_instance = null);
            return s_instance ??= new();
        }
    }

    /// <summary>The player's own switch; before the profile is loaded there is sound.</summary>
    public static bool IsSoundOpen => EntityManager.Instance._userEntity?._isOpenSound ?? true;

    /// <summary>For clips that play once, such as voices.</summary>
    readonly Voice audio;
    readonly Dictionary<short, Voice> _soundMap = [];
    int registered;

    public bool getBgSwitch() => true;
    public bool getEffectSwitch() => true;

    AudioManager()
    {
        var root = Overdrift.Engine.Scenes.Find(Root) ?? new Node(Root);
        root.Keep();
        bindTarget(root);
        audio = root.Add(new Voice { MakesRoom = true });
    }

    /// <summary>Sounds are known once their table is loaded, which may be after the first click.</summary>
    Dictionary<short, Voice> sounds
    {
        get
        {
            for (; registered < SoundData._uiSound.Count; registered++)
            {
                var data = SoundData._uiSound[registered];
                if (_soundMap.ContainsKey(data._soundId))
                {
                    Log.Warning($"sound {data._soundId} is listed twice: it and all behind it stay silent");
                    registered = int.MaxValue;
                    break;
                }
                add(data._soundId, Assets.Load<SoundClip>(data._soundPath), data._isLoop, data._volume);
            }
            return _soundMap;
        }
    }

    /// <summary>An id can be added once. Whoever reads a result for longer than its piece lasts already hears the lobby, which then goes on with it.</summary>
    public void add(short id, SoundClip? clip, bool loop, float volume)
        => _soundMap.Add(id, _target!.Add(new Voice
        {
            Clip = clip, Loop = loop, Volume = volume, FadeTime = isMusic(id) ? MusicFade : Fade,
            StepsBack = isMusic(id), MakesRoom = id is SOUND_WIN_SETTLE or SOUND_FAIL_SETTLE or SOUND_PROSIT_GET,
            ComesBack = id == SOUND_GAME_OUT_BG, Next = id is SOUND_WIN_SETTLE or SOUND_FAIL_SETTLE ? _soundMap.GetValueOrDefault(SOUND_GAME_OUT_BG) : null,
        }));

    /// <summary>Not for music.</summary>
    public void play(short id) => effect(id)?.Play();

    /// <summary>Over itself, if it plays already.</summary>
    public void playOneShot(short id)
    {
        if (effect(id) is { } voice) voice.PlayOnce(voice.Clip);
    }

    public void playOneShot(SoundClip? clip)
    {
        audio.PlayOnce(clip);
        audio.Volume = 1;
    }

    Voice? effect(short id) => IsSoundOpen && !isMusic(id) ? sounds.GetValueOrDefault(id) : null;
    static bool isMusic(short id) => id is SOUND_GAME_IN_BG or SOUND_GAME_OUT_BG;

    /// <summary>Stops the music and starts this track.</summary>
    public void playBG(short id)
    {
        stopBG();
        if (!isMusic(id) || !IsSoundOpen || sounds.GetValueOrDefault(id) is not { } track) return;
        (Music = track).Pitch = 1;
        track.Play();
    }

    /// <summary>What was started last; a race may hurry it.</summary>
    public Voice? Music { get; private set; }

    /// <summary>The music of the next races.</summary>
    public void setRaceMusic(string clip)
    {
        if (sounds.GetValueOrDefault(SOUND_GAME_IN_BG) is { } voice) voice.Clip = Assets.Load<SoundClip>(clip);
    }

    public void stopBG()
    {
        stop(SOUND_GAME_IN_BG);
        stop(SOUND_GAME_OUT_BG);
    }

    /// <summary>Does nothing for a sound that there is not.</summary>
    public void stop(short id) => sounds.GetValueOrDefault(id)?.Stop();

    public void stopAll()
    {
        foreach (var voice in sounds.Values) voice.Stop();
    }

    public void playPause()
    {
        foreach (var voice in sounds.Values) voice.Pause();
    }

    public Voice getAudioSource(short id) => sounds[id];

    // ---- Sounds that a car carries

    public void playForCar(Dictionary<short, Voice> car, short id)
    {
        if (IsSoundOpen && getEffectSwitch() && car.GetValueOrDefault(id) is { IsPlaying: false } voice) voice.Play();
    }

    public void pauseForCar(Dictionary<short, Voice> car, short id)
    {
        if (getEffectSwitch()) car.GetValueOrDefault(id)?.Pause();
    }

    public void unPauseForCar(Dictionary<short, Voice> car, short id)
    {
        if (!IsSoundOpen) stopForCar(car, id); // switched off in the pause menu
        else if (getEffectSwitch()) car.GetValueOrDefault(id)?.Resume();
    }

    public void stopForCar(Dictionary<short, Voice> car, short id) => car.GetValueOrDefault(id)?.Stop();

    /// <summary>Voices play by themselves.</summary>
    public override void update(float dt) { }
    public override void fixedUpdate(float dt) { }
}
