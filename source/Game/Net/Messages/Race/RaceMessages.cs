/*
 * Ties race bodies to their message codes and says what each incoming one sets off. A response is
 * decoded first and then acts in update, mostly by telling a view through EventCenter or the race
 * through NotificationCenter. Car positions are the exception and are announced while still being
 * decoded. News that only needs passing on shares RaceNews, which takes the code, the notification
 * and the log text from each subclass.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

public sealed class RoomLoadNotifyRequest() : RequestMessage<RaceLoadProgressReq>(MsgCode.C2S_MSG_LOADING_PROGRESS);
public sealed class RaceSynRequest() : RequestMessage<RaceSyncReq>(MsgCode.C2S_MSG_CAR_DATA);
public sealed class AIDebugRequest() : RequestMessage<RaceSceneConfigAI>(MsgCode.C2S_MSG_SET_SCENE_AI);
public sealed class RaceResultRequest() : RequestMessage<RaceResultReq>(MsgCode.C2S_MSG_RACE_RESULT_REQ);

/// <summary>The room is ready: who drives what, and where.</summary>
public sealed class RaceStartLoadResponse() : ResponseMessage<RaceStartLoadBroadCast>(MsgCode.S2C_MSG_RANDOM_ALLOT_CAR)
{
    public override bool update()
    {
        // One result serves both the room entity and the event below. It is stored first, so a
        // view that looks at the room entity while handling the event finds the new drivers.
        var drivers = EntityManager.Instance._roomEntity._playersMathInfo = BusinessManager.Instance._roomBiz.updateRaceInfo(_msg);
        var (view, type) = DebugConfig.s_isHostMode ? (ViewId.MAIN, ViewEventConstant.MAIN_START_PVP_TEST) : (ViewId.ROOM_VIEW, ViewEventConstant.ROOM_START_LOAD_RES);
        // The cast keeps the low eight bits of the map: 258 would arrive as 2.
        EventCenter.Instance.send(view, type, (EventDataKey.PLAYER_LIST, drivers), (EventDataKey.MAP_ID, (byte)_msg.mapId));
        // The answer is false either way; leaving early only spares host mode the test print and
        // the log line.
        if (DebugConfig.s_isHostMode) return false;
        TestView.Print("开始随机车辆展示");
        Log.Info("开始随机车辆展示");
        return false;
    }
}

/// <summary>How far another player has loaded.</summary>
public sealed class RaceLoadNotifyResponse() : ResponseMessage<RaceLoadProgressBroadCast>(MsgCode.S2C_MSG_LOADING_PROGRESS)
{
    public override bool update()
    {
        var player = _msg.progress;
        // The player's own progress is passed over, so the loading view hears of others only.
        if (player.uid != EntityManager.Instance._userEntity.uid)
            EventCenter.Instance.send(ViewId.PVP_LOADING_VIEW, ViewEventConstant.PROCESS, (EventDataKey.UID, player.uid), (EventDataKey.PROCESS, (int)player.progress));
        return false;
    }
}

/// <summary>All are there.</summary>
public sealed class RaceStartResponse() : ResponseMessage<StartRaceBroadCast>(MsgCode.S2C_MSG_FINISH_LOADING)
{
    public override bool update()
    {
        NotificationCenter.getInstance().notify(Event.START_GAME, null);
        return false;
    }
}

/// <summary>Where the others are. The race hears of it as soon as it is read, before anything that came later.</summary>
public sealed class RaceSynResponse() : ResponseMessage<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA)
{
    protected override void decodeBody(ByteBuffer buffer)
    {
        base.decodeBody(buffer);
        // Runs after the base has filled _msg, since the list is empty before that. Three cars
        // give three notifications and an empty list none, all of them before decodeBody returns;
        // listeners therefore run as part of decoding.
        foreach (var car in _msg.otherInfo) NotificationCenter.getInstance().notify(Event.NET_SYNDATA, car);
    }
}

/// <summary>News that the race itself deals with.</summary>
public abstract class RaceNews<TBody>(MsgCode code, int notification, string text) : ResponseMessage<TBody>(code) where TBody : new()
{
    public override bool update()
    {
        // Listeners get the body itself as data, so each must expect the type that belongs to its
        // notification, such as RaceRankBroadCast for NET_RANK_CHANGE.
        NotificationCenter.getInstance().notify(notification, _msg);
        Log.Info(text);
        return false;
    }
}

public sealed class RaceCountDownResponse() : RaceNews<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH, Event.NET_FINISH_COUNTDOWN, "收到首位到达终点广播");
public sealed class RaceRankResponse() : RaceNews<RaceRankBroadCast>(MsgCode.S2C_MSG_RANK_INFO, Event.NET_RANK_CHANGE, "收到比赛排名变化广播");
public sealed class RaceStateResponse() : RaceNews<RaceStateBroadCast>(MsgCode.S2C_MSG_PLAYER_STATE, Event.NET_PLAYER_STATE, "收到玩家状态同步广播");
public sealed class RaceAIResponse() : RaceNews<RaceAIResp>(MsgCode.S2C_MSG_CAR_AI, Event.NET_AI, "收到触发AI行为广播");

public sealed class RaceResultResponse() : RaceNews<RaceResultResp>(MsgCode.S2C_MSG_RACE_RESULT_REP, Event.NET_RACE_END, "收到比赛结算消息")
{
    public override bool update()
    {
        // The room is closed and its waiting callback dropped before the base announces
        // NET_RACE_END, so listeners to that already find the game ended.
        BusinessManager.Instance._roomBiz.endGame();
        // Whoever is still logging in finds the room in place of the race.
        EntityManager.Instance._roomEntity.OnceInLobby = null;
        // Raises the notification and writes the log line; without this call the race would not
        // hear of its result.
        return base.update();
    }
}
