namespace Overdrift.Game;

/// <summary>How far the player has come with the tutorial, and which parts of the game are open.</summary>
public sealed class GuideEntity
{
    public const int LOWGUIDE = 1, HIGHGUIDE = 2;

    public RaceControllerBase.GAMESTATE _gameState { get; set; }
    /// <summary>0 until one was chosen.</summary>
    public int _guideType { get; set; }
    /// <summary>Teaching stages still to drive.</summary>
    public List<byte> _unfinish = [];
    public List<FunctionData> _functionMap = [];

    public GuideEntity() => NotificationCenter.getInstance().regNotify(Event.RACE_STATE, func_notify);

    public bool func_notify(int id, object? payload)
    {
        if (payload is RaceControllerBase.GAMESTATE state) _gameState = state;
        return false;
    }

    public void save() => DaoManager.Instance._userDao.saveGuide();

    /// <summary>After a saved state was read.</summary>
    public void initStep()
    {
        _gameState = RaceControllerBase.GAMESTATE.NOTMATH;
        save();
    }
}
