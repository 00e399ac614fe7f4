namespace Overdrift.Game;

/// <summary>
/// Drives the race: takes it from the mailbox, loads it step by step and then hands its controller every frame and step.
/// It stands in the race scene and ends with it. A race that cannot be loaded leads back to the lobby.
/// </summary>
public sealed class Just4Test : Component
{
    /// <summary>Screens draw between two load steps.</summary>
    const float _maxEmptyLoopTime = 0.2f;
    /// <summary>Seconds without any progress after which nobody waits any longer.</summary>
    const float GivesUpAfter = 20;

    public RaceControllerBase? controller { get; private set; }
    /// <summary>Loaded: the controller has every frame and step.</summary>
    public bool IsRacing => isinit;

    float _emptyLoopTime, waited;
    bool isinit, startAsked, failed;

    public override void OnCreated() => NotificationCenter.getInstance().regNotify(Event.START_GAME, finishLoading);

    public override void OnDestroyed()
    {
        NotificationCenter.getInstance().unregNotify(Event.START_GAME, finishLoading);
        controller?.destroy();
        controller = null;
    }

    public override void OnFrame()
    {
        if (failed) return;
        if (isinit)
        {
            controller!.update(Clock.Delta);
            return;
        }
        try
        {
            if (controller == null) prepare();
            else init(Clock.Delta);
        }
        catch (RaceException e) { leave(e.Message); }
        // Whatever it is: nobody may be left on a loading screen.
        catch (Exception e) { leave(e.ToString()); }
    }

    public override void OnStep()
    {
        if (isinit) controller!.fixedUpdate(Clock.Delta);
    }

    /// <summary>The scene can be entered before there is a race; it is taken when it comes.</summary>
    void prepare()
    {
        var mail = NotificationCenter.getInstance();
        if (mail.recvMessage(Event.POST_RACE_DATA) is not RaceData race)
        {
            wait("no race was posted");
            return;
        }
        ViewManager.Instance._viewId = race.Kind.Home;
        mail.postMessage(Event.POST_RACE_DATA, race);
        if (race is not RaceDataPVE against) throw new RaceException($"nobody runs races of type {race._raceType}");
        against.updateHead();
        controller = createPVEController(GhostData4Des._isGhost ? StageConstant.CompetitionType.GHOST.Kind() : race.Kind);
    }

    static RaceControllerBase createPVEController(RaceKind kind)
    {
        D.i(kind.Name);
        return kind.Controller?.Invoke() ?? throw new RaceException($"nobody runs a race of this kind: {kind.Name}");
    }

    /// <summary>One load step at a time.</summary>
    void init(float dt)
    {
        if (_emptyLoopTime >= _maxEmptyLoopTime)
        {
            if (controller!.initFinish()) startAsked = true;
            else
            {
                int before = controller._step;
                if (controller.stepInit() == before) wait($"load step {before} did not end");
                else waited = 0;
                _emptyLoopTime = 0;
            }
        }
        if (startAsked && controller!.initFinish()) begin();
        _emptyLoopTime += dt;
    }

    /// <summary>Whoever asks too early is heard when the race is loaded.</summary>
    bool finishLoading(int id, object? payload)
    {
        startAsked = true;
        return false;
    }

    void begin()
    {
        isinit = true;
        controller!.onLoadingFinish();
    }

    void wait(string what)
    {
        waited += controller == null ? Clock.FrameTime : _emptyLoopTime;
        if (waited > GivesUpAfter) throw new RaceException(what);
    }

    void leave(string why)
    {
        failed = true;
        D.e($"the race cannot be run: {why}");
        CommonViewManager.Instance.showTip(RaceBiz.CannotRace);
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
    }
}
