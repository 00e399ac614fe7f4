using System.Numerics;

namespace Overdrift.Game;

/// <summary>Runs one race: what all kinds of race have in common. It is loaded step by step, then driven by frames and physics steps.</summary>
public abstract partial class RaceControllerBase
{
    public const uint RACE_PAUSE = 1, RACE_NOT_START = 2;

    /// <summary>Announced with notification 601.</summary>
    public enum GAMESTATE { UNKONW, START, RACING, ENDING, NOTMATH }

    /// <summary>Seconds from a won or lost race's end to its result.</summary>
    public static float s_winDealySettle = 3, s_failDealySettle = 3;
    public static float s_camera_follow_delay, s_camera_follow_time;

    public RaceCameraManager? _camera { get; set; }
    public List<WP[]>? _ways { get; set; }
    protected readonly List<CarBase> _cars = new(8);
    protected readonly Dictionary<int, CarBase> _carinsIdDic = [];
    protected CarPlayer? _player;
    protected readonly List<ItemBase> _items = new(50);
    protected uint _pause_flag;
    public RaceData? _raceData;

    /// <summary>The race clock: it stands while any pause bit is set.</summary>
    public float _eclipseTime;
    public int _targetLap { get; set; }
    public SceneLoader? _sceneLoader { get; set; }
    public WPBinder? _wpBinder { get; set; }
    public IFirRacingViewC? _view;

    /// <summary>0 while racing.</summary>
    public int _isGameEnd { get; set; }
    public GAMESTATE _raceState;

    /// <summary>Which of the last lap's events have happened, by their waypoint.</summary>
    public readonly Dictionary<int, bool> _lastLapEvent = [];
    public bool _isTextBookEnd;
    int lastInt;

    // ---- What cars, items and cameras ask --------------------------------------------------------------------------

    public virtual uint getPauseState() => _pause_flag;
    public virtual WPTrack? genWPTrack() => _ways == null ? null : new(_ways);
    public WP nearestWP(Vector3 place) => _ways!.SelectMany(way => way).MinBy(wp => Vector3.DistanceSquared(wp._position, place))!;
    public virtual List<CarBase> getCars() => _cars;
    public virtual CarBase? findCarByInstanceID(int id) => _carinsIdDic.GetValueOrDefault(id);
    public virtual CarBase? getPlayerCar() => _player;
    public int getTotalLap() => _targetLap;
    public void setTotalLap(int lap) => _targetLap = lap;

    /// <summary>Nitro is earned by driving everywhere but in ranked item races.</summary>
    public bool isSpeedMatch() => _raceData is not { Kind.HasItems: true };

    public void setTextBookEnd(ExEventBase ex) => _isTextBookEnd = true;

    /// <summary>Shows the whole seconds left of a special item.</summary>
    public void cutDownView(float time)
    {
        int seconds = (int)MathF.Ceiling(time);
        if (seconds == lastInt) return;
        if (_view != null) _view._specialItemCountDown = seconds;
        lastInt = seconds;
    }

    // ---- Frames and steps -------------------------------------------------------------------------------------------

    public virtual void update(float dt)
    {
        if (getPauseState() == 0) _eclipseTime += dt;
        runWaiting(dt);
    }

    public virtual void fixedUpdate(float dt) { }
    public virtual bool checkGameEnd() => false;

    /// <summary>With isStopGame the world goes on without the race: for the end, not for a break.</summary>
    public virtual void pause(bool isStopGame)
    {
        if ((_pause_flag & RACE_PAUSE) == 0)
            foreach (var car in _cars) car.pauseSound();
        _pause_flag |= RACE_PAUSE;
        if (!isStopGame) Clock.Scale = 0;
    }

    public virtual void resume()
    {
        if ((_pause_flag & RACE_PAUSE) != 0)
            foreach (var car in _cars) car.unPauseSound();
        _pause_flag &= ~RACE_PAUSE;
        Clock.Scale = 1;
    }

    public virtual void start() => _pause_flag &= ~RACE_NOT_START;

    /// <summary>The player closes the game. What is reached by then counts, also when it has yet to be shown.</summary>
    public virtual void closeGame() { }

    // ---- Later ------------------------------------------------------------------------------------------------------

    readonly List<(float Left, Action Call)> waiting = [];

    /// <summary>Calls later, in game time. What still waits when the race is left is forgotten with it.</summary>
    protected void After(float seconds, Action call) => waiting.Add((seconds, call));

    void runWaiting(float dt)
    {
        for (int i = 0; i < waiting.Count; i++)
        {
            var (left, call) = waiting[i];
            waiting[i] = (left - dt, call);
            if (left > dt) continue;
            waiting.RemoveAt(i--);
            call();
        }
    }

    // ---- Items ------------------------------------------------------------------------------------------------------

    public virtual bool addItem(ItemBase? item)
    {
        if (item == null || item.getState() != ItemBase.STATE_IDLE) return false;
        if (!_items.Contains(item)) _items.Add(item);
        return true;
    }

    /// <summary>Items that are added meanwhile wait for the next step.</summary>
    public virtual void updateItem(float dt)
    {
        int count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            if (_items[i].getState() != ItemBase.STATE_DEATH)
            {
                _items[i].fixedUpdate(dt);
                continue;
            }
            removeItem(i--);
            count--;
        }
    }

    public virtual void removeItem(int i)
    {
        _items[i].death();
        _items.RemoveAt(i);
    }

    /// <summary>Clears the road, and the drivers' hands too: an item that is gone would block its slot. Boxes stay.</summary>
    public virtual void removeOtherItem()
    {
        foreach (var item in _items)
        {
            if (item.getID() == ItemBase.ITEM_RANDOMBOX) continue;
            item.forceRemove();
            _wpBinder?.unbindObj(item);
        }
        foreach (var car in _cars) car.dropItems();
    }

    public virtual ItemBase? generateItem(short item_id) => ItemPool.Instance.pickEmptyItem(item_id);

    public virtual void createItems(List<ItemData>? itemList)
    {
        foreach (var row in itemList ?? [])
        {
            if (generateItem(row._itemID) is not { } item) continue;
            if (item.getTarget() is { } target) (target.Position, target.Rotation) = (row._pos, row._rot);
            addItem(item);
            _wpBinder?.bindObj(item);
        }
    }

    // ---- End --------------------------------------------------------------------------------------------------------

    /// <summary>Those too that are out of the race.</summary>
    public virtual void removeAllCars()
    {
        foreach (var car in _cars.Union(_carinsIdDic.Values).ToArray()) car.destroy();
        _carinsIdDic.Clear();
        _cars.Clear();
    }

    public virtual void destroy()
    {
        removeAllCars();
        ItemPool.Instance.destroy();
        _camera?.destroy();
        _items.Clear();
        (_ways, _player, _camera) = (null, null, null);
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_IN_BG);
        // Left between "3" and "go", it would play on.
        AudioManager.Instance.stop(AudioManager.SOUND_MOTOR);
        PrefabPool.Instance.Clear();
    }
}
