namespace Overdrift.Game;

/// <summary>The steps of starting up, and what happens when the game goes to the background, comes back or ends.</summary>
public sealed class LifeCycleManager : Singleton<LifeCycleManager>
{
    /// <summary>The lobby was shown once; from then on leaving saves.</summary>
    public bool _isEnterMain { get; set; }
    /// <summary>From a race scene's entry to the lobby's next one.</summary>
    public bool _isRacing { get; set; }
    /// <summary>The connection was lost and is not back yet.</summary>
    public bool _isDisconnectNet { get; set; }
    public bool _isInBackground { get; private set; }
    /// <summary>A loading picture stands, before the first lobby or a race.</summary>
    public bool IsLoading => !_isEnterMain || Scenes.FindAll<Just4Test>() is [{ IsRacing: false }];

    public void init() => _isDisconnectNet = false;

    public void launcheGame()
    {
        DaoManager.Instance.init();
        DaoManager.Instance._commonDao.loadRandomTipData();
        LogicSceneManager.Instance.init();
        ViewManager.Instance.init();
    }

    /// <summary>Race set-up reads the player's profile when its rules are made: the state comes first.</summary>
    public void initStep1()
    {
        EntityManager.Instance.init();
        BusinessManager.Instance.init();
        RaceCareer.Current = new PlayersCareer();
        _ = new SaveWatch();
    }

    public void initStep2() => PlatformManager.Instance.init();
    public void initStep3() => QualityManager.Instance.init();

    public void initStep4()
    {
        LayerManager.init();
        GuideManager.Instance.init();
    }

    /// <summary>The lobby's first requests.</summary>
    public void enterMain()
    {
        ProtocolControllerManager.Instance._loginProtocolController.login();
        ProtocolControllerManager.Instance._payProtocolController.queryChannel();
    }

    public void background()
    {
        _isInBackground = true;
        save();
    }

    public void foreground()
    {
        _isInBackground = false;
        EventCenter.Instance.send(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_FORE_GROUND);
    }

    public void onQuit()
    {
        Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller?.closeGame();
        save();
    }

    static void save()
    {
        if (Instance._isEnterMain)
        {
            // What was reached since the lobby would be forgotten.
            BusinessManager.Instance._achievementBiz.checkAll();
            BusinessManager.Instance._roleBiz.saveRole4OlTime();
        }
        Preferences.Flush();
    }

    public void onApplicationPause(bool isPause)
    {
        if (isPause) background();
        else foreground();
    }
}
