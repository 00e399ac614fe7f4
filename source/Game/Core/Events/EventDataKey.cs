namespace Overdrift.Game;

/// <summary>Keys of the bundles that race and room events carry.</summary>
public static class EventDataKey
{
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
        RACE_SCENE_LOADER = "SceneLoader",
        RACE_IS_WIN = "RaceIsWin",
        ROOM_ID_STATE = "RoomIDState",
        ROOM_CREATED_RESULT = "RoomCreatedResult",
        ROOM_ID_ENTER_AFTER = "RoomIDEnterAfter",
        ROOM_PLAYER_DATA = "RoomPlayerData",
        ROOM_HEARTBEAT = "RoomHeartBeat";
}
