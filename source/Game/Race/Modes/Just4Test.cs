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
    /// <summary>Seconds in which the other players of a room may load.</summary>
    const float WaitsForOthers = 120;

    public RaceControllerBase? controller { get; private set; }
    /// <summary>Loaded: the controller has every frame and step.</summary>
    public bool IsRacing => isinit;

    float _emptyLoopTime, waited, othersWaited;
    bool isinit, startAsked, failed;

    public override void OnCreated()
    {
        NotificationCenter.getInstance().regNotify(Event.START_GAME, finishLoading);
        NotificationCenter.getInstance().regNotify(Event.NET_RESUME_RACE, tellAgain);
    }

    public override void OnDestroyed()
    {
        NotificationCenter.getInstance().unregNotify(Event.START_GAME, finishLoading);
        NotificationCenter.getInstance().unregNotify(Event.NET_RESUME_RACE, tellAgain);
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
        // Any fault at all leads back to the lobby: nobody may be left on a loading screen.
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
        (race as RaceDataPVE)?.updateHead();
        controller = createController(GhostData4Des._isGhost ? StageConstant.CompetitionType.GHOST.Kind()
            : GhostData4Des._isPVPTest ? StageConstant.CompetitionType.PVP_TEST.Kind() : race.Kind);
    }

    static RaceControllerBase createController(RaceKind kind)
    {
        D.i(kind.Name);
        return kind.Controller?.Invoke() ?? throw new RaceException($"nobody runs a race of this kind: {kind.Name}");
    }

    /// <summary>One load step at a time.</summary>
    void init(float dt)
    {
        if (_emptyLoopTime >= _maxEmptyLoopTime)
        {
            if (controller!.initFinish()) startAsked |= startsByItself;
            else step();
        }
        if (startAsked && controller!.initFinish()) begin();
        else if (controller!.initFinish() && (othersWaited += dt) > WaitsForOthers) throw new RaceException("the others never came");
        _emptyLoopTime += dt;
    }

    /// <summary>A room's race begins when all have loaded; whoever comes back to a running one finds them driving.</summary>
    bool startsByItself => !BusinessManager.Instance._raceBiz.NeedsServer || EntityManager.Instance._roomEntity.ReconnectType == ReconnectType.ToMatch;
    static bool isOnline => BusinessManager.Instance._raceBiz.Kind.IsOnline;

    void step()
    {
        int before = controller!._step;
        if (controller.stepInit() == before) wait($"load step {before} did not end");
        else waited = 0;
        _emptyLoopTime = 0;
        if (isOnline) tellProgress(controller._step);
    }

    /// <summary>The other players' loading screens, and the own one.</summary>
    static void tellProgress(int step)
    {
        const int steps = RaceControllerBase.LastStep + 1, loaded = 100, almost = 99;
        int percent = step * loaded / steps;
        if (percent >= almost) percent = loaded;
        NetworkManager.Instance._tcp?._raceHandler.sendRoomLoadNotifyRequest((uint)percent);
        EventCenter.Instance.send(ViewConstant.ViewId.PVP_LOADING_VIEW, ViewEventConstant.PROCESS, (EventDataKey.UID, (uint)EntityManager.Instance._userEntity.uid), (EventDataKey.PROCESS, percent));
    }

    /// <summary>What was said without a line is lost, and so may be the start: the server answers with it.</summary>
    bool tellAgain(int id, object? payload)
    {
        if (!isinit && controller != null && isOnline) tellProgress(controller._step);
        return false;
    }

    /// <summary>Whoever asks too early is heard when the race is loaded.</summary>
    bool finishLoading(int id, object? payload)
    {
        startAsked = true;
        return false;
    }

    void begin()
    {
        if (isOnline && !EntityManager.Instance._roomEntity.isHasNotFinishMath)
        {
            // The result came while this game was loading, and comes only once.
            leaveFor("比赛已经结束");
            return;
        }
        isinit = true;
        controller!.onLoadingFinish();
        EntityManager.Instance._roomEntity.ReconnectType = ReconnectType.None;
    }

    void wait(string what)
    {
        waited += controller == null ? Clock.FrameTime : _emptyLoopTime;
        if (waited > GivesUpAfter) throw new RaceException(what);
    }

    void leave(string why)
    {
        D.e($"the race cannot be run: {why}");
        leaveFor(RaceBiz.CannotRace);
    }

    void leaveFor(string tip)
    {
        failed = true;
        CommonViewManager.Instance.showTip(tip);
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
    }
}
