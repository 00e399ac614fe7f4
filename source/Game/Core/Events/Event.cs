/*
 * Gives plain int ids to what passes through NotificationCenter, which keeps two separate stores
 * under them: listeners that notify calls at once, and objects that postMessage queues until
 * recvMessage takes them. One number may serve in both stores without mixing them, but within a
 * store two names with the same number are one id.
 */
namespace Overdrift.Game;

/// <summary>Ids of notifications and of mailbox entries, see <see cref="NotificationCenter"/>.</summary>
public static class Event
{
    /// <summary>
    /// Zero is an ordinary dictionary key to NotificationCenter, so EVENT_RACE_EMPTY can be
    /// registered and notified like its neighbours.
    /// </summary>
    public const int
        EVENT_RACE_EMPTY = 0,
        EVENT_DRIFT = 1,
        EVENT_TURN = 2,
        EVENT_COLLISION_TRIGGER = 3,
        EVENT_COLLISION_DETECT = 4,
        EVENT_NOS = 5,
        EVENT_CHECK_ROAD = 6,
        EVENT_BARNOS = 7,
        EVENT_SHAKE = 8,
        EVENT_ATTACK = 9,
        EVENT_FLY = 10,
        POST_RACE_DATA = 11,
        EVENT_ITEM_LOCK = 12,
        COUNT_DOWN = 13,
        EVENT_CAMERA_DIR = 14,
        EVENT_LOADINGINFO = 15,
        EVENT_LOADING_BG = 16,
        IS_DRIVE = 18,
        SMALLMAP_REMOVECAR = 19,
        COUNT_DOWN_TIME = 20,
        COLLISION_CAR = 21,
        SHOW_CAR = 22,
        CHANGE_CAMERA = 23,
        AUTO_DRIVE = 24,
        START_GAME = 25,
        POST_GHOST_PATH = 50,
        RETURN_SETTLE_MAIN_GARAGE = 60,
        GAIN_CAR_RETURANGARAGE = 61;

    /// <summary>
    /// UI_ATTACK and UI_RACE_POST are both 101: notifying either reaches the listeners of both, and
    /// the id they are handed does not tell which was meant.
    /// </summary>
    public const int
        UI_EVENT_EMPTY = 100,
        UI_ATTACK = 101,
        UI_RACE_POST = 101,
        UI_RACE_END = 102,
        UI_CAR_COLLISION = 104,
        UI_UNSTOPPABLE = 106,
        UI_SHOWHEAD = 107,
        UI_ACC = 108,
        UI_FINISH_COUNT_DOWN = 111,
        LOADING_FINISH = 112;

    /// <summary>
    /// A name with _PUB is an id of its own: a listener on NET_ITEM_HIT (304) is not called for
    /// NET_ITEM_HIT_PUB (305).
    /// </summary>
    public const int
        NET_SYNDATA = 301,
        NET_RACE_BEGIN = 302,
        NET_RACE_END = 303,
        NET_ITEM_HIT = 304,
        NET_ITEM_HIT_PUB = 305,
        NET_ITEM_USE = 306,
        NET_ITEM_USE_PUB = 307,
        NET_ITEM_GET = 308,
        NET_ITEM_GET_PUB = 309,
        NET_ITEM_ENABLE = 310,
        NET_ITEM_ENABLE_PUB = 311,
        NET_ITEM_REFRESH_PUB = 312,
        NET_BREAK_TAP = 313,
        NET_FINISH_COUNTDOWN = 314,
        NET_RANK_CHANGE = 315,
        NET_PLAYER_STATE = 316,
        NET_AI = 317,
        NET_RESUME_RACE = 318,
        NET_PAUSE_RACE = 319;

    /// <summary>
    /// The 400s are not for TEST_ names alone: 410 and 411 belong to the garage and the car shader,
    /// so a range check would catch those too.
    /// </summary>
    public const int
        TEST_TURN = 401,
        TEST_DRIFT = 402,
        TEST_LAP = 403,
        TEST_INIT_OVER = 404,
        TEST_INIT = 405,
        TEST_CAMERA_CHANGE = 406,
        TEST_CAREQUATION = 407,
        TEST_CAR_SUSP = 408,
        TEST_NPC_SPEED = 409,
        GARAGE_CLOSE_MIRROR = 410,
        CAR_SHADER_MODIFY = 411;

    public const int
        ADD_GROUND_GLASS = 501;

    public const int
        RACE_STATE = 601;

    public const int
        EXEVENT_VISIABLE = 1001,
        EXEVENT_SCENEANIM = 1002,
        EXEVENT_SHOW_LASTLAP = 1003,
        EXEVENT_TEXTBOOK_END = 1004;
}
