using static Overdrift.Game.MsgCode;

namespace Overdrift.Game;

/// <summary>The session with the game server: who makes messages of what arrives, and which codes are listened to.</summary>
public sealed class Tcp
{
    /// <summary>Seconds between two signs of life.</summary>
    const float HEARTBEAT_INTEVER = 10;

    static readonly List<AbstractMessageHandler> _handlerList = [];

    /// <summary>
    /// Frames with any other code are dropped as they arrive. Left out on purpose: the start-up values, which only the game
    /// itself answers, and the local network's greeting, which comes from no server.
    /// </summary>
    static readonly HashSet<MsgCode> accepted =
    [
        C2S_MSG_HEART, S2C_MSG_HEART, S2C_MSG_LOGIN_REP, S2C_MSG_PLAYER_INFO, S2C_MSG_UPDATE_ACC_VALUE, S2C_MSG_RECONNECT,
        S2C_MSG_RANDOM_ALLOT_CAR, S2C_MSG_LOADING_PROGRESS, S2C_MSG_FINISH_LOADING, C2S_MSG_CAR_DATA, S2C_MSG_CAR_DATA,
        S2C_MSG_FIRST_REACH, S2C_MSG_RANK_INFO, S2C_MSG_PLAYER_STATE, S2C_MSG_CAR_AI, S2C_MSG_RACE_RESULT_REP,
        S2C_MSG_BACK_LOBBY_REP, S2C_MSG_NOTIFY_LEAVE_ROOM, S2C_MSG_CREATE_TABLE_REP, S2C_MSG_ENTER_TABLE, S2C_MSG_TABLE_INFO,
        S2C_MSG_SEATS_INFO, S2C_MSG_TABLE_READY_REP, S2C_MSG_TABLE_CHAT, S2C_MSG_SETTLE_REP,
        S2C_HISTORICAL_RECORD_REP, S2C_RANKING_LIST_REP, S2C_LADDER_SETTLE_REP, S2C_SEASON_INFO_REP, S2C_MATCH_OPPONENT_REP,
        S2C_AWARD_INFO_REP, S2C_AWARD_MAIL_REP, S2C_SEND_CAR_REP, S2C_MARQUEE_REP, S2C_ITEM_QUERY_REP, S2C_ITEM_BUY_REP,
        C2S_CAR_BUYCAR_REQ, S2C_CAR_BUYCAR_REP, C2S_CAR_CARCHOOSE_REQ, S2C_CAR_CARCHOOSE_REP, C2S_CAR_BUYMOD_REQ,
        S2C_CAR_BUYMOD_REP, C2S_CAR_EQUIPMOD_REQ, S2C_CAR_EQUIPMOD_REP, C2S_CAR_LOTTERY_REQ, S2C_CAR_LOTTERY_REP,
        S2C_CAR_NEWMOD_REP, S2C_CAR_DEBUGCAR_REP, S2C_CAR_RANDOM_REP,
        C2S_ACHIEVEMENT_ENTERVIEW_REQ, S2C_ACHIEVEMENT_ENTERVIEW_REP, C2S_ACHIEVEMENT_RACING_REQ, S2C_ACHIEVEMENT_RACING_REP,
        C2S_ACHIEVEMENT_RECEIVE_REQ, S2C_ACHIEVEMENT_RECEIVE_REP,
        S2C_MSG_BUY_PROP_RESP, S2C_MSG_BUY_CARD_RESP, S2C_MSG_RECEIVE_CARD_RESP, C2S_MSG_SET_SCENE_AI,
    ];

    /// <summary>Real time at which the last sign of life left; its answer tells how long the way is.</summary>
    public static double _lastRealtimeSinceStartup { get; internal set; }

    double _heartbeatTime;

    public Tcp() => _netTcpClient = new(_messageManager);

    public NetTcpClient _netTcpClient { get; }
    public MessageManager _messageManager { get; } = new();

    public LoginMessageHandler _loginHandler { get; } = new();
    public RoomMessageHandler _roomHandler { get; } = new();
    public AsynMessageHandler _asyncHandler { get; } = new();
    public ItemMessageHandler _itemHandler { get; } = new();
    public RaceMessageHandler _raceHandler { get; } = new();
    public LadderMessageHandler _ladderHandler { get; } = new();
    public CarMessageHandler _carHandler { get; } = new();
    public AchievementMessageHandler _achievementHandle { get; } = new();
    public ShopMessageHandler _shopMessageHandler { get; } = new();

    public void init()
    {
        _handlerList.Clear();
        AbstractMessageHandler[] chain =
            [_shopMessageHandler, _achievementHandle, _roomHandler, _itemHandler, _loginHandler, _asyncHandler, _raceHandler, _ladderHandler, _carHandler];
        foreach (var handler in chain) addHandler(handler);
    }

    public static void addHandler(AbstractMessageHandler handler) => _handlerList.Add(handler);

    public static bool isAccepted(MsgCode code) => accepted.Contains(code);

    /// <summary>An empty message for this code.</summary>
    public static AbstractMessage? findMessage(MsgCode code)
    {
        foreach (var handler in _handlerList)
            if (handler.findMessage(code) is { } message) return message;
        Log.Warning($"Not Found Message Error - msgCode({code})");
        return null;
    }

    /// <summary>Always to the game server that <see cref="HttpProtocolId"/> names. False when the game plays alone.</summary>
    public bool connect(string host, int port)
    {
        if (DebugConfig.s_isConsoleGame) return false;
        Log.Info("Connecting .....");
        _heartbeatTime = Clock.RealNow;
        _netTcpClient.open(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);
        return true;
    }

    public void close() => _netTcpClient.close();

    public void update()
    {
        if (_netTcpClient._isConnected) beat();
        _messageManager.update();
        _netTcpClient.dispatch();
        OpenPayments.Instance.Update();
    }

    /// <summary>Also while the game is paused, or minimised and slow.</summary>
    void beat()
    {
        if (Clock.RealNow - _heartbeatTime < HEARTBEAT_INTEVER) return;
        _heartbeatTime = Clock.RealNow;
        _loginHandler.sendPlayerHeartbeatRequest();
    }
}
