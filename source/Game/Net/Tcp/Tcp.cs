namespace Overdrift.Game;

/// <summary>The session with the game server: who makes messages of what arrives, and which codes are listened to.</summary>
public sealed class Tcp
{
    static readonly List<AbstractMessageHandler> _handlerList = [];

    public NetTcpClient _netTcpClient { get; } = new();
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

    /// <summary>An empty message for this code.</summary>
    public static AbstractMessage? findMessage(MsgCode code)
    {
        foreach (var handler in _handlerList)
            if (handler.findMessage(code) is { } message) return message;
        Log.Warning($"Not Found Message Error - msgCode({code})");
        return null;
    }

    public void update() => _messageManager.update();
}
