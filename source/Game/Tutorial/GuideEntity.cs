namespace Overdrift.Game;

/// <summary>How far the player has come with the lessons, and which parts of the game are open. Lessons are kept whole: tables are read once.</summary>
public sealed class GuideEntity
{
    /// <summary>Beginners get all lessons, others a few.</summary>
    public const int LOWGUIDE = 1, HIGHGUIDE = 2;

    public RaceControllerBase.GAMESTATE _gameState { get; set; }
    /// <summary>0 until one was chosen.</summary>
    public int _guideType { get; set; }
    /// <summary>Teaching stages still to drive; the first one comes next.</summary>
    public List<byte> _unfinish = [];
    /// <summary>The lesson that runs, and which of its steps comes next.</summary>
    public GuideInfo? _curGuide { get; set; }
    public int _curStepId { get; set; }
    /// <summary>Not started yet.</summary>
    public List<GuideInfo> _unFinishMap = [];
    /// <summary>May start, or runs.</summary>
    public List<GuideInfo> _waitMap = [];
    /// <summary>Went to its end, but is not learnt yet.</summary>
    public List<GuideInfo> _waitingArchive = [];
    public List<FunctionData> _functionMap = [];

    public GuideEntity() => NotificationCenter.getInstance().regNotify(Event.RACE_STATE, func_notify);

    public bool func_notify(int id, object? payload)
    {
        if (payload is RaceControllerBase.GAMESTATE state) _gameState = state;
        return false;
    }

    public void save() => DaoManager.Instance._userDao.saveGuide();

    /// <summary>All lessons are still to come.</summary>
    public void init(Dictionary<int, GuideInfo> _allGuide) => _unFinishMap = [.. _allGuide.Values];

    /// <summary>After a saved state was read.</summary>
    public void initStep()
    {
        // A damaged save may name nothing.
        _unfinish ??= [];
        (_unFinishMap, _waitMap, _waitingArchive, _functionMap) = (whole(_unFinishMap), whole(_waitMap), whole(_waitingArchive), whole(_functionMap));
        BusinessManager.Instance._guideBiz.clearArchive();
        (_curGuide, _curStepId, _gameState) = (null, 0, RaceControllerBase.GAMESTATE.NOTMATH);
        save();
    }

    static List<T> whole<T>(List<T>? saved) => saved?.FindAll(static entry => entry != null) ?? [];
}
