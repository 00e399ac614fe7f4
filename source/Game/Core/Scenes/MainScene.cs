namespace Overdrift.Game;

/// <summary>The lobby: what the player sees on coming in depends on where they come from.</summary>
public sealed class MainScene : BaseScene
{
    /// <summary>Posted by the pop-up that sends the player on to the roles.</summary>
    public const string ToRoles = "TOPERSON";
    /// <summary>Posted by the result of a stage: the next one waits.</summary>
    public const string ToStages = "TOSTAGES";

    /// <summary>The lobby was handed over to the player once.</summary>
    public static bool ISINIT;

    /// <summary>The garage's hall: the login view makes it the first time, every return from a race makes a new one.</summary>
    public LoopBaseObject? _mainSceneManager { get; set; }

    static BusinessManager rules => BusinessManager.Instance;

    public override void onEnter()
    {
        _type = SceneType.MAINSCENE;
        LifeCycleManager.Instance._isRacing = false;
        if (LifeCycleManager.Instance._isDisconnectNet)
        {
            // The login leads to the lobby, wherever the race would have led to.
            NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW);
            open(ViewConstant.ViewId.LOGIN);
        }
        else if (!LifeCycleManager.Instance._isEnterMain) Launcher.Open();
        else returnFromRace();
    }

    void returnFromRace()
    {
        rules._guideBiz.clearArchive();
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
        _mainSceneManager = MainSceneManager.Create();
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        rules._achievementBiz.checkAll();
        open(ViewConstant.ViewId.RESOURCE_BAR);
        open(ViewConstant.ViewId.MARQUEE);
        GiftCars.Send();

        if (rules._roomBiz.TakeRoomToReturnTo() is { } room) returnToRoom(room);
        else ViewManager.Instance.getView();
        bool isMain = ViewManager.Instance._viewId == ViewConstant.ViewId.MAIN;
        EventCenter.Instance.send(ViewConstant.ViewId.RESOURCE_BAR, isMain ? ViewEventConstant.RES_BAR_MAIN : ViewEventConstant.RES_BAR_HIDE);
        if (rules._raceBiz._isLicenseFail) open(ViewConstant.ViewId.LICENSE);
        enterMainSceneCallback();
        raceSceneToPersonView();
    }

    static void returnToRoom(int room)
    {
        const float delay = 0.2f;
        Log.Info("房间界面初始化");
        ViewManager.Instance._viewId = ViewConstant.ViewId.ROOM_VIEW;
        LobbyBar.MoveOutWithLobby();
        ViewManager.Instance.getView(ViewConstant.ViewId.ROOM_VIEW, (ViewManager.DELAY_TIME, delay), (EventDataKey.ROOM_ID, room));
    }

    /// <summary>The lobby is the player's; the login view calls it too, when it hands over.</summary>
    public void enterMainSceneCallback()
    {
        ISINIT = true;
        // Whoever logs in again may still have a car in a race, or a chair in a room.
        if (EntityManager.Instance._roomEntity.OnceInLobby is { } goOn)
        {
            EntityManager.Instance._roomEntity.OnceInLobby = null;
            goOn();
            return;
        }
        if (ViewManager.Instance._viewId != ViewConstant.ViewId.ROOM_VIEW && rules._roomBiz.TakeRoomToReturnTo() is { } room) returnToRoom(room);
        rules._guideBiz.cleanTextBookGuide();
        if (rules._guideBiz.driveNextLesson()) return;
        AudioManager.Instance.playBG(AudioManager.SOUND_GAME_OUT_BG);
        LogicSceneManager.Instance._type = ScenceType.Main;
        ProtocolControllerManager.Instance._ladderProtocolController.awardSeasonByBG();
        ProtocolControllerManager.Instance._ladderProtocolController.awardCheck();
        rules._ladderProtocalBiz.showReward();
        GuideManager.Instance.update();
        if (GuideProcess.IS_HAS_GUIDE && EntityManager.Instance._guideEntity._guideType == 0) open(ViewConstant.ViewId.GUIDECHOOSE);
    }

    void raceSceneToPersonView()
    {
        switch (NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW))
        {
            case ToRoles: ViewManager.Instance.getView(ViewConstant.ViewId.PERSON, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY)); break;
            case ToStages: (ViewManager.Instance._firstViewManager._curView as MainView)?.toLevelView(); break;
        }
    }

    public override void onExit()
    {
        base.onExit();
        _mainSceneManager?.recycle();
    }

    static void open(ViewConstant.ViewId id) => ViewManager.Instance.getView(id);
}
