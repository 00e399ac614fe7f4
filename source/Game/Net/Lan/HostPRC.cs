using System.Net;
using System.Net.Sockets;

namespace Overdrift.Game;

/// <summary>
/// Races in the local network, without any server: one player's game hosts them, the others find and join it. The race's
/// frames travel as they would to and from the game server, as calls to the host or to everybody.
/// </summary>
public sealed partial class HostPRC : MonoSingleton<HostPRC>
{
    public delegate void RespCallback();

    const string GameType = "battle";
    /// <summary>What guests read when their host has gone, here or in a room.</summary>
    internal const string Lost = "与主机的连接已断开";

    /// <summary>Besides the host's own player.</summary>
    public int MaxConnetions = 3;
    /// <summary>Of hosts, everywhere in this network.</summary>
    public int Port;

    /// <summary>Hosts that the last search has found, by their names.</summary>
    public Dictionary<string, HostRecord> _hostMap { get; private set; } = [];
    public List<string> getHostName() => [.. _hostMap.Keys];
    HostRecord? _connectedHost;
    /// <summary>A search goes on.</summary>
    bool _isFresh;
    RespCallback? _refrehCallback;

    LanSettings settings = null!;
    LanNetwork _network = null!;
    HostSearch? search;
    LanNotes? sign;
    HostRecord own = new();

    static UserEntity user => EntityManager.Instance._userEntity;

    public override void OnCreated()
    {
        settings = LanSettings.Read();
        Port = settings.Port;
        _network = Node.Add<LanNetwork>();
        _network.PeerJoined += static id => HostController.Instance.userConnect(id);
        _network.PeerLeft += left;
        _network.Heard += hear;
        _network.HostReached += reached;
        _network.HostLost += lost;
        initHandler();
        HostController.Instance.init();
        RaceMessageHandler.ToHost = client2Host;
    }

    public override void OnDestroyed()
    {
        leave();
        stopSearch();
        RaceMessageHandler.ToHost = null;
    }

    // ---- Hosting, finding, joining --------------------------------------------------------------------------------------

    /// <summary>False while this game is with another host, or when the port is taken.</summary>
    public bool createHost(string hostName, string info)
    {
        if (_network.IsHost) disconnect();
        if (!_network.IsFree) return false;
        if (!_network.Open(settings.IsHereOnly ? IPAddress.Loopback : IPAddress.Any, Port, MaxConnetions)) return false;
        stopSearch();
        try { sign = new(Port); }
        catch (SocketException e)
        {
            Log.Info($"nobody could find a host at port {Port}: {e.SocketErrorCode}");
            leave();
            return false;
        }
        own = new() { Type = GameType, Id = Guid.NewGuid(), GameName = hostName, Comment = info, PlayerLimit = MaxConnetions + 1, Port = Port };
        DebugConfig.s_isHostMode = true;
        D.c($"用户:{user.uid},创建主机{hostName}成功!");
        return true;
    }

    /// <summary>Looks for hosts until there are some, and calls back once for each of them.</summary>
    public void refresh(RespCallback callback)
    {
        stopSearch();
        search = new(settings, Port, GameType, own.Id);
        (_hostMap, _isFresh, _refrehCallback) = ([], true, callback);
    }

    void stopSearch()
    {
        search?.Dispose();
        (search, _isFresh) = (null, false);
    }

    /// <summary>Whether the host took this player is told later.</summary>
    public void connectToHost(string hostName)
    {
        if (!_hostMap.TryGetValue(hostName, out var host)) return;
        if (_network.IsHost || _connectedHost != host) disconnect();
        if (!_network.IsFree) return;
        _connectedHost = host;
        _network.Connect(host.Address!);
    }

    public void reconnectToLastHost()
    {
        if (_connectedHost != null && _network.IsFree) _network.Connect(_connectedHost.Address!);
    }

    public bool isHost => _network.IsHost;
    public bool isConnected() => _network.IsHost || _network.IsClient;

    /// <summary>From now on races go to the game server again.</summary>
    public void disconnect()
    {
        leave();
        HostController.Instance.init();
    }

    void leave()
    {
        _network.Leave();
        sign?.Dispose();
        sign = null;
        unread.Clear();
        _receiveResultQueue.Clear();
        DebugConfig.s_isHostMode = false;
    }

    // ---- Every frame ----------------------------------------------------------------------------------------------------

    public override void OnFrame()
    {
        _network.Poll();
        if (_isFresh && search!.Poll() is [_, ..] hosts) list(hosts);
        if (sign != null) answer();
        _messageManager.update();
        dispatch();
    }

    /// <summary>Hosts who still wait for the first of their guests.</summary>
    void list(List<HostRecord> hosts)
    {
        stopSearch();
        _hostMap = [];
        foreach (var host in hosts)
        {
            D.c($"房间名:{host.GameName}，已连接玩家数:{host.ConnectedPlayers},房间信息:{host.Comment}");
            if (host.ConnectedPlayers == 1) _hostMap[nameOf(host)] = host;
        }
        for (int i = 0; i < hosts.Count; i++) _refrehCallback?.Invoke();
    }

    /// <summary>Two hosts may have thought of the same name.</summary>
    string nameOf(HostRecord host)
    {
        string name = host.GameName;
        for (int number = 2; _hostMap.ContainsKey(name); number++) name = $"{host.GameName} {number}";
        return name;
    }

    /// <summary>A host whose game is not to leave this machine answers nobody else.</summary>
    void answer()
    {
        foreach (var (question, from) in sign!.Take<HostQuestion>())
            if (question.Asks == GameType && (!settings.IsHereOnly || IPAddress.IsLoopback(from.Address)))
                sign.Send(own with { ConnectedPlayers = _network.Peers + 1 }, from);
    }

    // ---- News of the network --------------------------------------------------------------------------------------------

    void left(long peer)
    {
        unread.Remove(peer);
        HostController.Instance.userDisconnect(peer);
    }

    void reached()
    {
        DebugConfig.s_isHostMode = true;
        D.c($"用户:{user.uid}, 连接主机{_connectedHost!.GameName}");
        CommonViewManager.Instance.showTip($"已连接主机{_connectedHost.GameName}");
    }

    /// <summary>Nobody is left who could end the race.</summary>
    void lost()
    {
        bool wasThere = DebugConfig.s_isHostMode;
        disconnect();
        CommonViewManager.Instance.showTip(wasThere ? Lost : "无法连接主机");
        if (!wasThere || !isInRace || !EntityManager.Instance._roomEntity.isHasNotFinishMath) return;
        BusinessManager.Instance._roomBiz.endGame();
        toLobby();
    }

    static bool isInRace => LifeCycleManager.Instance._isRacing && BusinessManager.Instance._raceBiz.Kind.IsOnline;

    static void toLobby()
    {
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
    }
}
