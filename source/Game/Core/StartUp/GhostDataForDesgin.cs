/*
 * Fills static switches across the program with fixed values. Launcher calls init first when it is
 * created; init sets this class's own fields and those of other classes, and has initData copy the
 * ghost and qte fields into GhostData4Des. A later change to a field here reaches GhostData4Des
 * only through another call of initData.
 */
namespace Overdrift.Game;

/// <summary>The start-up configuration: writes the shipped values into the switches of the whole program.</summary>
public static class GhostDataForDesgin
{
    /// <summary>
    /// Initial values here and below last only until init, which assigns all these fields again:
    /// _qteTime goes from 0.02 to 0.75.
    /// </summary>
    public static bool _isPVPTest, _isGhost;
    public static int _pvpTestLap, stageId;
    /// <summary>Metres per second and metres with which a ghost recording begins.</summary>
    public static float _speed = 40, _initPos = 20;
    public static short _carID;
    public static string _path = "";
    public static float _qtespeed, _startValue, _finishValue, _qteIntervalTime, _qteTime = 0.02f;

    public static void init()
    {
        (_isPVPTest, _pvpTestLap, _isGhost, stageId) = (false, 1, false, 2);
        (_speed, _initPos, _carID, _path) = (40, 20, 3, "Ghost/rank1.qv");

        HttpProtocolId.START_URL = HttpProtocolId.debug_Url;
        HttpProtocolId.urlMode = 1;
        GuideProcess.IS_HAS_GUIDE = GuideProcess.IsWanted;
        (DebugConfig.s_isDebugMode, DebugConfig.s_isShowDeviceDialog, DebugConfig.s_maxStageCount) = (false, false, 24);
        (RaceControllerBase.s_winDealySettle, RaceControllerBase.s_failDealySettle) = (3, 3.5f);
        (RaceControllerBase.s_camera_follow_time, RaceControllerBase.s_camera_follow_delay) = (2.5f, 0);
        // Has to come before Launcher adds the ExceptionHandler, whose OnCreated reads this once;
        // with false it does not subscribe to the log.
        ExceptionHandler._isHandler = false;
        (DebugConfig.s_isShowFps, DebugConfig.s_isConsoleGame) = (false, true);

        (_qtespeed, _startValue, _finishValue, _qteIntervalTime, _qteTime) = (2, 0.6f, 0.6f, 2, 0.75f);
        initData();

        (AIConfig.RaceStart_Cooling, AIConfig.RaceStart_Acceleration, AIConfig.RaceStart_Time) = (1, 2, 3);
        (AIConfig.RaceChase_Distance, AIConfig.RaceChase_Cooling, AIConfig.RaceChase_Percent) = (4, 5, 6);
        (AIConfig.RaceChase_Limit, AIConfig.RaceChase_Probability) = (7, 8);
        (AIConfig.RaceChase_RaiseSpeed, AIConfig.RaceChase_Time) = (9, 10);
    }

    /// <summary>
    /// GhostData4Des._speed takes _qtespeed, 2 after init, while the _speed of 40 and _initPos are
    /// not copied.
    /// </summary>
    public static void initData()
    {
        (GhostData4Des._isGhost, GhostData4Des._isPVPTest, GhostData4Des._pvpTestLap) = (_isGhost, _isPVPTest, _pvpTestLap);
        (GhostData4Des.stageId, GhostData4Des._carID, GhostData4Des._path) = (stageId, _carID, _path);
        (GhostData4Des._maxSpeed, GhostData4Des._acc, GhostData4Des._nos, GhostData4Des._opera) = (0, 0, 0, 0);
        NotificationCenter.getInstance().postMessage(Event.POST_GHOST_PATH, _path);
        (GhostData4Des._speed, GhostData4Des._startValue, GhostData4Des._finishValue) = (_qtespeed, _startValue, _finishValue);
        (GhostData4Des._qteIntervalTime, GhostData4Des._qteTime) = (_qteIntervalTime, _qteTime);
    }
}
