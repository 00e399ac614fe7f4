using static Overdrift.Game.MsgCode;

namespace Overdrift.Game;

/// <summary>The session with the game server: who makes messages of what arrives, and which codes are listened to.</summary>
public sealed class Tcp
{
    /// <summary>Seconds between two signs of life.</summary>
    const float HEARTBEAT_INTEVER = 10;

    static readonly List<AbstractMessageHandler> _handlerList = [];

    /// <summary>
    /// What no server sends, though there are messages for it: the socket's own news, the start-up values, which only the game
    /// itself answers, and the local network's greeting.
    /// </summary>
    static readonly MsgCode[] own =
        [MSGCODE_CLIENT_NET_SUCCESS_RESP, MSGCODE_CLIENT_NET_ERROR_RESP, S2C_MSG_INDEX_RESP, S2C_MSG_ITEM_NUMBER_RESP, MSGCODE_PLAYER_CONNECT_RESP];

    /// <summary>What a handler makes a message of. Frames with any other code are dropped as they arrive.</summary>
    static readonly HashSet<MsgCode> accepted = [];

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
        accepted.Clear();
        AbstractMessageHandler[] chain =
            [_shopMessageHandler, _achievementHandle, _roomHandler, _itemHandler, _loginHandler, _asyncHandler, _raceHandler, _ladderHandler, _carHandler];
        foreach (var handler in chain) addHandler(handler);
    }

    public static void addHandler(AbstractMessageHandler handler)
    {
        _handlerList.Add(handler);
        accepted.UnionWith(Enum.GetValues<MsgCode>().Except(own).Where(code => handler.findMessage(code) != null));
    }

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
