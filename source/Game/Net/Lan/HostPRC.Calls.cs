using System.Reflection;
using static Overdrift.Game.MsgCode;

namespace Overdrift.Game;

/// <summary>The two calls that carry a race's frames, and what becomes of them.</summary>
public sealed partial class HostPRC
{
    const int MSG_HEAD_MAX = FrameCutter.Head;
    /// <summary>Senders of calls; peers have numbers from 1.</summary>
    const long Host = 0, Self = -1;

    /// <summary>In one call; a game sends each frame on its own.</summary>
    const int MostFrames = 16;

    static readonly List<AbstractMessageHandler> _handlerList = [];
    /// <summary>Frames of any other code are dropped.</summary>
    static readonly HashSet<MsgCode> _msgDict =
    [
        MSGCODE_PLAYER_CONNECT_REQ, MSGCODE_PLAYER_CONNECT_RESP, S2C_MSG_RANDOM_ALLOT_CAR, S2C_MSG_FIRST_REACH, S2C_MSG_RACE_RESULT_REP,
        S2C_MSG_RANK_INFO, S2C_MSG_SEATS_INFO, S2C_MSG_PLAYER_STATE, C2S_MSG_CAR_DATA, S2C_MSG_CAR_DATA,
    ];

    readonly MessageManager _messageManager = new();
    readonly Queue<NetReceiveResult> _receiveResultQueue = [];
    /// <summary>By sender: half a frame waits for the rest that the same sender sends.</summary>
    readonly Dictionary<long, FrameCutter> unread = [];

    public RoomMessageHandler _roomHandler { get; } = new();
    public RaceMessageHandler _raceHandler { get; } = new();

    void initHandler()
    {
        _handlerList.Clear();
        addHandler(_raceHandler);
        addHandler(_roomHandler);
    }

    public static void addHandler(AbstractMessageHandler handler) => _handlerList.Add(handler);
    public static AbstractMessage? findMessage(MsgCode code) => _handlerList.Select(handler => handler.findMessage(code)).FirstOrDefault(static message => message != null);

    // ---- Sending --------------------------------------------------------------------------------------------------------

    public void client2Host(byte[] data) => RPC2(_network, nameof(hostReceive), CallTarget.Host, data);

    /// <summary>Only the host is heard by the others; everybody hears themselves.</summary>
    public void send2All(byte[] data) => RPC2(_network, nameof(receiveAll), CallTarget.All, data);

    /// <summary>
    /// Calls the others, and what is for this game too ends in the method with "_local" behind its name. Nobody chooses what
    /// runs on another's machine: there, calls to the host end in <see cref="hostReceive"/>, all others in <see cref="receiveAll"/>.
    /// </summary>
    public static void RPC2(LanNetwork network, string method, CallTarget target, params object[] arguments)
    {
        bool isIn = network.IsHost || network.IsClient;
        if (isIn) network.Call(target, (byte[])arguments[0]);
        if (target is CallTarget.All or CallTarget.AllKept || isIn && target == CallTarget.Host) callLocalMethod(network, method + "_local", arguments);
    }

    /// <summary>Whichever component beside this one has it.</summary>
    public static void callLocalMethod(Component endpoint, string method, params object[] arguments)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        Type[] types = Array.ConvertAll(arguments, static argument => argument.GetType());
        foreach (var component in endpoint.Node.Components)
            if (component.GetType().GetMethod(method, any, types) is { } found)
            {
                found.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
                return;
            }
    }

    /// <summary>Tells the host once more who this is.</summary>
    public void dealyConnect() => RaceMessageHandler.sendConnectReq();

    /// <summary>Only on the host: this player does not play.</summary>
    public void letGo(long networkId) => _network.Drop(networkId);

    /// <summary>From the host to one player; 0 is its own.</summary>
    public void send2Player(long networkId, byte[] data)
    {
        if (networkId == 0) receiveAll_local(data);
        else _network.ToPeer(networkId, data);
    }

    // ---- Receiving ------------------------------------------------------------------------------------------------------

    void hear(long sender, byte[] data)
    {
        if (sender == Host) receiveAll(data, sender);
        else hostReceive(data, sender);
    }

    /// <summary>On the host. A sender who cannot be understood, or drives another's car, is let go.</summary>
    public void hostReceive(byte[] data, long sender)
    {
        if (!_network.IsHost) return;
        try
        {
            foreach (var (code, body) in cut(data, sender)) HostController.Instance.doRequest(body, code, sender);
        }
        catch (Exception e)
        {
            Log.Info($"player {sender} has to leave: {e.Message}");
            _network.Drop(sender);
        }
    }

    public void hostReceive_local(byte[] data)
    {
        if (!_network.IsHost) return;
        foreach (var (code, body) in cut(data, Self)) HostController.Instance.doHostRequest(body, code);
    }

    public void receiveAll_local(byte[] data) => receiveAll(data, Self);

    public void receiveAll(byte[] data, long sender)
    {
        foreach (var (code, body) in cut(data, sender)) _receiveResultQueue.Enqueue(new((ushort)code, body, ""));
    }

    /// <summary>The whole and accepted frames of what a sender has said so far.</summary>
    List<(MsgCode Code, byte[] Body)> cut(byte[] data, long sender)
    {
        var whole = new List<(MsgCode, byte[])>();
        if (!unread.TryGetValue(sender, out var frames)) unread[sender] = frames = new();
        if (frames.Unread == 0 && data.AsSpan(0, Math.Min(data.Length, sizeof(int))).ContainsAnyExcept((byte)0))
        {
            // A text, say. As the beginning of a frame it would swallow those that follow.
            Log.Info($"{data.Length} bytes have arrived that are no frame");
            return whole;
        }
        frames.Add(data);
        for (int left = MostFrames; frames.Unread > MSG_HEAD_MAX && frames.Take(out ushort code, out byte[] body); left--)
        {
            if (_msgDict.Contains((MsgCode)code)) whole.Add(((MsgCode)code, body));
            if (left > 0) continue;
            unread.Remove(sender);
            break;
        }
        return whole;
    }

    /// <summary>Acts on what was said to everybody, like on the game server's news. What cannot be read costs only itself.</summary>
    public bool dispatch()
    {
        while (_receiveResultQueue.TryPeek(out var result))
        {
            var code = (MsgCode)result.m_usMsgCode;
            if (code == S2C_MSG_RANDOM_ALLOT_CAR && !racesAlone && !isInLobby()) break;
            _receiveResultQueue.TryDequeue(out _);
            if (findMessage(code) is ProtocolMessage message && NetTcpClient.read(message, result)) _messageManager.addMessage(message);
        }
        return true;
    }

    /// <summary>Whoever is on a race of their own misses this one.</summary>
    static bool racesAlone => LifeCycleManager.Instance._isRacing && !isInRace;

    /// <summary>The lobby starts the race: whoever still reads the last result, or stands elsewhere, goes there first.</summary>
    bool isInLobby()
    {
        bool isThere = !LifeCycleManager.Instance._isRacing && !SceneManager.GetInstance().IsLoadingScene && ViewManager.Instance.hasView(ViewConstant.ViewId.MAIN);
        waited = isThere ? waited + Clock.FrameTime : 0;
        if (waited > LobbyOpensIn) return (waited = 0) == 0;
        if (isThere) return false;
        if (isInRace) toLobby();
        else if (!SceneManager.GetInstance().IsLoadingScene) ViewManager.Instance.getView(ViewConstant.ViewId.MAIN);
        return false;
    }

    /// <summary>Seconds until all of it stands.</summary>
    const float LobbyOpensIn = 0.5f;
    float waited;
}
