/*
 * Fixes the texts under which values lie in a Bundle, so that a sender filling one through
 * EventCenter.send and the view reading it agree on the spelling. The text goes into the bundle,
 * not the constant's name, so two constants with equal text are one key.
 */
namespace Overdrift.Game;

/// <summary>Keys of the bundles that events carry and that screens are opened with. Both ends take them from here.</summary>
public static class EventDataKey
{
    /// <summary>
    /// RACE_SCENE_LOADER is defined through RACE_SCENELOADER, so both stand for "SceneLoader", and
    /// a value stored under one is found under the other. RACE_CUTDOWN and RACE_CUTDOWN_NORMAL are
    /// two different keys, although one text begins with the other.
    /// </summary>
    public const string
        LAODING_PROGRESS = "loadingProgress",
        RACE_STAGE_ID = "stageId",
        RACE_STATISTICS = "raceStatistics",
        RACE_SCENELOADER = "SceneLoader",
        RACE_CUTDOWN = "cutdown",
        RACE_CUTDOWN_NORMAL = "cutdown_normal",
        RACE_ELIMINATION_RANK = "elimination_rank",
        LICENSE_SETTLE_VICTORY = "licenseSettleVictory",
        RACE_COMPETE = "RACECOMPETE",
        RACE_IS_RUNNING_OVER = "isrunningover",
        RACE_KNOCKOUT_SHOW_VICTORY = "raceknockoutshowvictory",
        RACE_SCENE_LOADER = RACE_SCENELOADER,
        RACE_IS_WIN = "RaceIsWin",
        ROOM_ID_STATE = "RoomIDState",
        ROOM_CREATED_RESULT = "RoomCreatedResult",
        ROOM_ID_ENTER_AFTER = "RoomIDEnterAfter",
        ROOM_PLAYER_DATA = "RoomPlayerData",
        ROOM_HEARTBEAT = "RoomHeartBeat";

    /// <summary>
    /// The texts follow no single pattern of case and may share no word with the name: MONEY_SHOWN
    /// is "change", CHAT_PLAYER is "playerName". PRODUCT ("pid") and PRODUCT_ID ("productId") are
    /// separate entries, so a value put under one is not found under the other.
    /// </summary>
    public const string
        PLAYER_LIST = "playerList",
        MAP_ID = "mapId",
        UID = "uid",
        PROCESS = "process",
        CAR_ID = "CARID",
        MOD_TYPE = "MODTYPE",
        MOD_ID = "MODID",
        ACHIEVEMENT_TYPE = "ACHIEVEMENTTYPE",
        ACHIEVEMENT_ID = "ACHIEVEMENTID",
        READY_STATES = "refreshisRedeayBtnState",
        CHAT_PLAYER = "playerName",
        CHAT_CONTENT = "playerChatContent",
        VOICE_URL = "voiceUrl",
        VOICE = "voice",
        HEAD = "head",
        PLAYER_HEAD = "playerHead",
        RANK_INFO = "rankInfo",
        PLAYER_STATES = "stateOfPlayersInRunning",
        BASE_VIEW = "BaseView",
        IS_MOD = "isMod",
        IS_ACHIEVEMENT = "isAchievemetn",
        PRODUCT = "pid",
        PRODUCT_ID = "productId",
        VIEW_NAME = "VIEWNAME",
        ROOM_ID = "roomID",
        ORDER_ID = "ORDERID",
        ROLE_ID = "roleId",
        MONEY_SHOWN = "change",
        DOWNLOAD_URL = "url",
        ROOM_RESULT = "result";

    /// <summary>What <see cref="VIEW_NAME"/> says: the player comes from the lobby, or from the ladder.</summary>
    public const string FROM_LOBBY = "MAINVIEW", FROM_LADDER = "MANYPEOPLE";
}
