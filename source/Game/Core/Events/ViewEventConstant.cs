/*
 * Numbers the kinds of message that a ViewEvent carries in _eventType. EventCenter.send picks the
 * handlers by view id alone and does not look at the type, so a handler gets whatever is sent to
 * its view and has to compare the type itself. A value therefore needs to be distinct only among
 * the events that reach the same handler. The numbering helps with that: 10403 splits into 104 and
 * serial 3, so types built on different view ids cannot meet while serials stay below 100. No
 * check at run time ties a type to the view it is sent to.
 */
namespace Overdrift.Game;

/// <summary>Types of view events: as a rule the owning view's id times 100 plus a serial number.</summary>
public static class ViewEventConstant
{
    /// <summary>
    /// START_GAME, END_GAME and STOP_GAME are all 1, so only the receiving view can give the number
    /// its meaning; sent to the same view they are one event. A switch cannot list two of them,
    /// since equal case labels do not compile. The same holds further down for
    /// RACE_OPERATE_ONEKEY_MODE and RACE_QTEBUFF_FINISH, both 10412.
    /// </summary>
    public const int START_GAME = 1, END_GAME = 1, STOP_GAME = 1, CUTDOWN_ELIMINATION = 2, ELIMINATION_RANK = 3, CUTDOWN_NORMAL = 4, END_SETTLE = 5;
    /// <summary>
    /// Dividing these by 100 gives 3, 909 and 1010, while the groups below give 101 to 352. So the
    /// view cannot be worked out from the type in general; take it from _viewID.
    /// </summary>
    public const int ITEM_EXPLAIN_COLSE = 334, MAIN_VIEW_OUT = 90900, MAIN_VIEW_TO_PERSONVIEW = 101000;

    // Main view
    public const int
        MAIN_REFRESH_STAR_PHOTO = 10101,
        MAIN_REFRESH_RESBAR = 10102,
        MAIN_ADD_MONTH_CARD_EFFECT = 10103,
        MAIN_REFRESH_CARD_OF_WEEK_OR_MONTH = 10104,
        MAIN_REFRESH_BTN_UNLOCK_STATE = 10105,
        MAIN_ENTER_LADDER = 10106,
        MAIN_VIEW_SHOW = 10107,
        MAIN_VIEW_IN = 10108,
        MAIN_LIVE_GIRL_BUTTON_REFRESH = 10111,
        MAIN_START_PVP_TEST = 10112,
        CLOSE_JOINROOM_VIEW = 10113,
        CREATED_SUCCESSFUL_FOR_ROOM = 10114,
        CLOSE_ROOM_BTNS_VIEW = 10115;

    // Garage
    public const int
        GARAGE_UPDATE_MODMODEL = 10201,
        GARAGE_CLOSE = 10202,
        GARAGE_LOTTERY = 10203,
        GARAGE_CLOSE_RANK = 10204,
        GARAGE_BUYCAR_SUCCESS = 10205,
        GARAGE_LOTTERY_CLOSE = 10206,
        GARAGE_LOTTERY_BOX_CLOSE = 10207,
        GARAGE_LOTTERY_BOX_HIDE = 10208,
        GARAGE_LOTTERY_BOX_SHOW = 10209,
        PERSEN_CLOSE_RANK = 10210,
        GARAGE_LOTTERY_FIRSTMOD = 10211,
        GARAGE_LOTTERY_SECONDMOD = 10212,
        GARAGE_REFRESH_CARCHIP = 10213,
        CAR_CARBUY_RESPONSE = 10214,
        CAR_CARCHOOSE_RESPONSE = 10215,
        CAR_MODBUY_RESPONSE = 10216,
        CAR_EQUIPMOD_RESPONSE = 10217,
        PAY_VIEW_CLOSE = 10218,
        LOTTERY_RESPONSE = 10219,
        DEBUGCAR_SUCCESS = 10220,
        MAINVIEW_REFRESH_CAR = 10221;

    // Loading
    public const int
        LOAD_PROGRESS = 10301;

    // Race
    public const int
        RACE_HIDE_VIEW = 10401,
        RACE_COMPLETE = 10403,
        RACE_PAUSE = 10404,
        RACE_RESUME = 10405,
        RACE_DIR_STATE = 10406,
        RACE_SHOW_RESULT_OF_PLAYER = 10407,
        RACE_KNOCKOUT_SHOW_VICTORY = 10408,
        RACE_SPECIAL_ITEM = 10409,
        RACE_FORE_GROUND = 10410,
        RACE_OPERATE_FREE_MODE = 10411,
        RACE_OPERATE_ONEKEY_MODE = 10412,
        RACE_QTEBUFF_FINISH = 10412,
        RACE_REFRESH_RANK_INFO = 10413,
        RACE_REFRESH_STATE_OF_PLAYER = 10414,
        RACE_ROOM_PLAYER_TO_THE_END = 10415,
        RACE_ROOM_GAME_OVER = 10416;

    // Ladder lobby
    public const int
        LADDER_LOGIN = 10701,
        LADDER_NICK_NAME = 10702,
        LADDER_PLAYERS_ARCHIVE = 10704,
        LADDER_MATH_OPPONENT = 10705,
        LADDER_CLOSE_BLUR = 10706,
        LADDER_REFRESH = 10707,
        LADDER_ClOSE = 10708,
        LADDER_ENTRY = 10709,
        LADDER_START = 10710,
        LADDER_SHOWADD = 10711;

    // Room
    public const int
        ROOM_START_LOAD_RES = 11001,
        ROOM_ADD_PLAYER_DATA = 11002,
        ROOM_REFRESH_ISREDEADY_STATE = 11003,
        GET_VOICE_URL_AND_TO_DOWN = 11004,
        HAS_DOWNED_VOICE = 11005,
        REC_CHAT_WORD_CONTENT = 11006,
        REC_CHAT_EXPERSSION_CONTENT = 11007,
        PUT_HEART_BEAT_TO_ROOM_VIEW = 11008,
        PUT_HEAD_SPRITE_TO_ROOM_VIWE = 11009,
        REC_IS_LEAVE_ROOM_VIEW = 11010;

    // Licence
    public const int
        LICENSE_CLOSE = 30009,
        LEVEL_CLOSE = 30010,
        LICENSE_HIDE_CAR = 30011,
        LICENSE_SHOW_CAR = 30012,
        REFRESH_LEVEL = 30013;

    // Roles
    public const int
        ROLE_BUY = 30101,
        PERSON_REFRESH_STATE = 30102,
        PERSON_CHOOSE_AND_REFRESH_STATE = 30103;

    // Random name
    public const int
        RANDOM_BACK_TO_MAINVIEW = 30301,
        RANDOM_NAME_ERROR = 30302,
        RANDOM_NAME_SUCCEED = 30303,
        RANDOM_NAME_SAVE = 30304,
        RANDOM_NAME_FILING_DEFEATED = 30305,
        RANDOM_NAME_FILING_SUCCEED = 30306;

    // Achievements
    public const int
        ACHIEVEMENT_ENTERVIEW = 30401,
        ACHIEVEMENT_RECEIVE = 30402,
        ACHIEVEMENT_RACE = 30403;

    // Ladder pop-ups
    public const int
        RULE_COLSE = 30701;
    /// <summary>
    /// Each pop-up here has a hundred of its own, so the _COLSE types, 30701 to 31101, share serial
    /// 1 and still differ. A handler registered under several view ids can tell them apart by type
    /// alone.
    /// </summary>
    public const int
        TOP_COLSE = 30801,
        TOP_LADDER_TOP = 30802,
        TOP_CURRENT_INFO = 30803,
        TOP_CARINFO = 30804;
    /// <summary>
    /// Compare the whole number, not the serial: RECENT_REFRESH (30902) and AWARD_REFRESH (31002)
    /// both end in 02.
    /// </summary>
    public const int
        RECENT_COLSE = 30901,
        RECENT_REFRESH = 30902;
    /// <summary>
    /// The next free type in this group is 31003; from 31100 on, numbers fall into the hundred of
    /// LEVEL_COLSE.
    /// </summary>
    public const int
        AWARD_COLSE = 31001,
        AWARD_REFRESH = 31002;
    /// <summary>
    /// Not the same as LEVEL_CLOSE (30010) in the licence group, though the names differ only by
    /// two swapped letters. Both are ints, so the compiler accepts either one, and a handler that
    /// compares with the other number does not recognise the event.
    /// </summary>
    public const int
        LEVEL_COLSE = 31101;

    // Item settle
    public const int
        ITEM_SETTLE = 31401,
        ITEM_SETTLE_RESPOND = 31402;

    // Marquee
    public const int
        Marquee_Info = 31501;

    // Licence settle
    public const int
        END_LICENSE_VICTORY = 31601,
        END_LICENSE_FAIL = 31602,
        END_LICENSE_CLOSE_GAIN_CAR = 31603,
        END_LICENSE_HIDE_CAR = 31604,
        END_LICENSE_SHOW_VICTORY_INFOR = 31605;

    // Resource bar
    public const int
        RES_BAR_MAIN = 31703,
        RES_BAR_GARAGE = 31704,
        RES_BAR_LEVEL = 31705,
        RES_BAR_LICENSE = 31706,
        RES_BAR_ROLE = 31707,
        ROLE_CLOSE = 31708,
        RES_BAR_HIDE = 31711,
        RES_BAR_LADDER = 31712,
        RES_BAR_OUT = 31713,
        RES_BAR_IN = 31714,
        RES_BAR_ROOM = 31715,
        ROOM_CLOSE = 31716,
        RES_BAR_REFRESH_DATA_AND_VIEW = 31717,
        RES_BAR_GET_HEAD = 31718;

    // Store
    public const int
        STORE_REFRESH_MONTHCARD = 32201,
        STORE_REFRESH_WEEKCARD = 32202,
        STORE_REFRESH_GOLD_OR_MOD = 32203,
        RECEIVED_THREE_DAY_CARD = 32204,
        RECEIVED_WEEK_CARD = 32205;

    // Cut-in
    public const int
        CUTIN_INFO = 32901,
        CUTIN_CARINFO = 32902;

    // Messages
    public const int
        MESSAGE_SUCCEED = 33001;

    // Finish fade
    public const int
        FINSH_BLACK_SHOW = 33801;

    // Supply
    public const int
        SUPPLY_REFRESH = 33910,
        SUPPLY_SUCC = 33911,
        SUPPLY_FAIL = 33912;

    // Live girl
    public const int
        LIVE_GIRL_CLOSE = 34301,
        LIVE_GIRL_RECEIVE = 34302;

    // Room buttons
    public const int
        REC_ROOMID_STATE = 34801,
        ROOM_NOT_CREATED = 34802;

    // Online loading
    public const int
        PROCESS = 34901;

    // Room settle
    public const int
        PVP_ROOM_GAME_OVER_TO_SETTLE = 35001;

    // Reconnect settle
    public const int
        OUT_SETTLE = 35201;
}
