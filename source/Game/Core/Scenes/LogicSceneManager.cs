/*
 * Turns the engine's scene changes into onEnter and onExit calls on one current logic scene, once
 * init has registered both handlers with SceneManager.
 */
namespace Overdrift.Game;

/// <summary>Holds the logic scene that belongs to the loaded engine scene.</summary>
public sealed class LogicSceneManager : Singleton<LogicSceneManager>
{
    public BaseScene? _curScene { get; set; }
    public ScenceType _type { get; set; }

    public void init()
    {
        _curScene = null;
        SceneManager.GetInstance().setDelegate(enterScene, exitScene);
    }

    public void enterScene(SceneType type)
    {
        (_curScene, _type) = type switch
        {
            SceneType.LOGINSCENE => (new LoginScene(), ScenceType.Login),
            SceneType.MAINSCENE => (new MainScene(), ScenceType.EnterMain),
            SceneType.LOADSCENE => (new LoadingScene(), ScenceType.Loading),
            SceneType.RACESCENE => (new RaceScene(), ScenceType.Race),
            SceneType.EMPTYSCENE => (null, ScenceType.Empty),
            SceneType.UNKNOWN => (null, ScenceType.Null),
            _ => (_curScene, _type),
        };
        // Must follow the assignment, because onEnter may change _type: MainScene can turn
        // EnterMain into Main. A type not listed above enters the kept scene again.
        _curScene?.onEnter();
    }

    public void exitScene(SceneType type) => _curScene?.onExit();
}
