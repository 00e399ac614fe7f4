/*
 * Brings a race from its posted data to moving cars. stepInit is called repeatedly: one call takes
 * the data, later ones run the method that belongs to _step, and _step moves on when that method
 * returns true. waitStart then sets _timer, and countDown lowers it frame by frame, its falling
 * whole numbers triggering sounds, notifications and the start. The order of the steps matters:
 * the scene loader made in step 2 serves steps 3 to 7 and, if present, step 9.
 */
namespace Overdrift.Game;

/// <summary>The sixteen load steps and the count-down.</summary>
public abstract partial class RaceControllerBase
{
    public const int LastStep = 15;
    /// <summary>
    /// At 0.66 a second one number lasts about 1.5 s. From 9 the first frame already falls to 8, so
    /// "3" shows at once, and the cars go when _timer drops below 6, about 3 / 0.66 = 4.5 s later.
    /// </summary>
    const float CountDownFrom = 9, CountDownSpeed = 0.66f, StartAt = 5;

    /// <summary>
    /// Zero until waitStart is called; countDown does nothing at zero or below.
    /// </summary>
    protected float _timer;
    /// <summary>Licence and ghost races start at once, and so does whoever comes back to a running one.</summary>
    public bool _isCountDown;

    /// <summary>The next load step.</summary>
    public int _step { get; set; }

    public virtual bool initFinish() => _step > LastStep;

    /// <summary>Runs at most one step; one that isn't done yet is tried again.</summary>
    public virtual int stepInit()
    {
        if (_raceData == null)
        {
            // This call only fetches the data; step 1 runs with the next one. If nothing was
            // posted, _raceData stays null and the next call asks again.
            TakeRaceData();
            return _step;
        }
        bool done = _step switch
        {
            1 => loadLevelData(),
            >= 2 and <= 7 => loadScene(),
            8 => loadWay(),
            9 => initRace(),
            10 => initCar(),
            11 => initCarsPos(),
            12 => initItem(),
            13 => initCamera(),
            14 => initView(),
            15 => initExtra(),
            _ => false,
        };
        // Past step 15 the switch yields false, so further calls leave _step at 16 and initFinish
        // stays true.
        if (done) _step++;
        return _step;
    }

    void TakeRaceData()
    {
        _raceData = NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA) as RaceData;
        if (_raceData == null)
        {
            D.e("there is no race to run");
            return;
        }
        // True means that the numbers are skipped: countDown calls StartAtOnce at the first drop.
        _isCountDown = _raceData.Kind.StartsAtOnce;
        _step = 1;
        ViewManager.Instance.getView(ViewConstant.ViewId.START);
    }

    public virtual bool loadLevelData()
    {
        // Holds the race clock at 0 until start() clears the bit, for update adds time only while
        // no pause bit is set.
        _pause_flag |= RACE_NOT_START;
        _eclipseTime = 0;
        if (NotificationCenter.getInstance().recvMessage(Event.TEST_LAP) is int laps) _targetLap = laps;
        return true;
    }

    public virtual bool loadScene()
    {
        switch (_step)
        {
            case 2:
                _wpBinder = new(this);
                _sceneLoader = SceneLoader.create(_raceData!._prefab, this);
                return true;
            // The routine itself goes on to the next step when the track stands.
            case 3:
                if (_sceneLoader!._isMissing) throw new RaceException($"there is no track \"{_raceData!._prefab}\"");
                CoroutineTool.startCoroutine(_sceneLoader.loadScene());
                return false;
            case 4: return _sceneLoader!.loadCarPosition();
            case 5: return _sceneLoader!.loadLapFinish();
            case 6: return _sceneLoader!.load321Go();
            default: return _sceneLoader!.initCamera();
        }
    }

    public virtual bool loadWay() => true;

    public virtual bool initRace()
    {
        _sceneLoader?.initSceneItem();
        return true;
    }

    public virtual bool initCar() => true;
    public virtual bool initCarsPos() => true;
    public virtual bool initItem() => true;
    public virtual bool initCamera() => true;
    public virtual bool initView() => true;

    public virtual bool initExtra()
    {
        // Needs the filled _cars, so it has to come after initCarsPos in step 11.
        foreach (var car in _cars)
            if (car == getPlayerCar()) car.initFinish();
            else car.initSpecialItem();
        return true;
    }

    public virtual void onLoadingFinish() { }
    public virtual void waitStart() => _timer = CountDownFrom;

    // ---- Count-down ---------------------------------------------------------------------------------------------------

    public virtual void countDown(float dt)
    {
        if (_timer <= 0) return;
        int before = (int)_timer;
        _timer -= CountDownSpeed * dt;
        int now = (int)_timer;
        // The cast cuts the fraction: from 8.01 to 7.99 the number goes from 8 to 7, and 7 is
        // announced. Passing zero announces nothing, since 0.3 and -0.2 both give 0.
        bool drop = before - now == 1;
        if (drop && _isCountDown) StartAtOnce();
        else if (drop) Announce(now);
        // Just under 4 at "3", just under 1 when the cars go, and -5 after StartAtOnce has set
        // _timer to 0.
        Notify(Event.COUNT_DOWN_TIME, _timer - StartAt);
    }

    void StartAtOnce()
    {
        // Nothing is left to count, and nothing darkens the road in its rhythm.
        _timer = 0;
        start();
        Notify(Event.COUNT_DOWN, 3);
        Notify(Event.COUNT_DOWN, 0);
        AudioManager.Instance.play(AudioManager.SOUND_TYRESLIP);
        if (_raceData is { Kind: { IsTest: true } or { IsOnline: true } }) AudioManager.Instance.playBG(AudioManager.SOUND_GAME_IN_BG);
    }

    void Announce(int number)
    {
        var audio = AudioManager.Instance;
        switch (number)
        {
            case 8:
                audio.play(AudioManager.SOUND_COUNTDOWN_3);
                audio.play(AudioManager.SOUND_MOTOR);
                Notify(Event.COUNT_DOWN, 3);
                audio.playBG(AudioManager.SOUND_GAME_IN_BG);
                SetState(GAMESTATE.START);
                break;
            case 7:
                audio.play(AudioManager.SOUND_COUNTDOWN_2);
                Notify(Event.COUNT_DOWN, 2);
                break;
            case 6:
                audio.play(AudioManager.SOUND_COUNTDOWN_1);
                Notify(Event.COUNT_DOWN, 1);
                break;
            case 5: Go(); break;
            // About 4.5 s after the start: from 6 down to 3 at 0.66 a second.
            case 2:
                foreach (var car in _cars)
                {
                    car.stopEffect(EffectType.TireMask);
                }
                break;
        }
    }

    /// <summary>All cars leave the grid with spinning wheels.</summary>
    void Go()
    {
        start();
        AudioManager.Instance.stop(AudioManager.SOUND_MOTOR);
        AudioManager.Instance.play(AudioManager.SOUND_TYRESLIP);
        foreach (var car in _cars)
        {
            car.playEffect(EffectType.TireMask);
            if (car.getCarInfo()._carType == CarInfo.CarType.GHOST) car.playEffect(EffectType.TailFire);
        }
        Notify(Event.COUNT_DOWN, 0);
        SetState(GAMESTATE.RACING);
        _camera?.changeState(CameraState.Racing);
    }

    protected void SetState(GAMESTATE state)
    {
        // Set before the notification, so whoever reads _raceState on hearing it gets the new
        // value.
        _raceState = state;
        Notify(Event.RACE_STATE, state);
    }

    static void Notify(int id, object payload) => NotificationCenter.getInstance().notify(id, payload);
}
