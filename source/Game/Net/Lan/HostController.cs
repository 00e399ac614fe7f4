using static Overdrift.Game.MsgCode;

namespace Overdrift.Game;

/// <summary>
/// Does on the host what the game server does for a room: seats the players, deals their cars, tells everybody where the
/// others are, and says how the race ends. One race follows another; whoever leaves is not waited for.
/// </summary>
public sealed partial class HostController : MonoSingleton<HostController>
{
    /// <summary>Competitions and cars that are drawn from.</summary>
    const int Maps = 7, LastCar = 3;
    /// <summary>Seconds without any car on the road after which a race is given up.</summary>
    const double SilentAfter = 5;
    /// <summary>Seconds in which a peer says who it is, or gives its seat to somebody who plays.</summary>
    const float AnswersWithin = 120;
    /// <summary>Bytes of anything that an honest game says, and letters of a name.</summary>
    const int LongestWord = 512, LongestName = 20;

    /// <summary>The peers that were welcomed.</summary>
    readonly Dictionary<long, PVPPlayerData> _userList = [];
    /// <summary>By their players' ids, in the order in which they came.</summary>
    readonly OrderedDictionary<long, ClientData> _clientMap = [];
    readonly OrderedDictionary<long, RaceState> _stateMap = [];

    /// <summary>Players who have told who they are, besides the host's own.</summary>
    public int Guests => _clientMap.Count;

    static UserEntity user => EntityManager.Instance._userEntity;
    static long ownUid => (uint)user.uid;

    /// <summary>Nobody is there.</summary>
    public void init()
    {
        _userList.Clear();
        _clientMap.Clear();
        clearRace();
    }

    // ---- Who is there ---------------------------------------------------------------------------------------------------

    public void userConnect(long networkId)
    {
        if (!_userList.TryAdd(networkId, new() { _uid = networkId })) return;
        D.c($"主机消息：：：： 玩家:{networkId}连接!");
        sendConnectSuccess(networkId);
        XTool.DelayCall(AnswersWithin, () =>
        {
            if (_userList.ContainsKey(networkId) && !_clientMap.Values.Any(client => client._networkId == networkId)) HostPRC.Instance.letGo(networkId);
        });
    }

    /// <summary>Everybody answers with who they are.</summary>
    void sendConnectSuccess(long uid) => send2All(MSGCODE_PLAYER_CONNECT_RESP, new PlayerConnectRespMsg { info = "你连接到服务器了！", uid = uid });

    /// <summary>Each player is noted once. Whoever comes under the name of one who is there has to leave.</summary>
    void receiveClientConnetInfo(long uid, long networkId, string userName)
    {
        if (_clientMap.TryGetValue(uid, out var known) ? known._networkId != networkId : uid == ownUid) throw new InvalidDataException("another player has this number");
        if (known != null) return;
        if (_clientMap.Values.Any(client => client._networkId == networkId)) throw new InvalidDataException("is somebody else now");
        _clientMap[uid] = new() { _uid = uid, _networkId = networkId, _name = userName };
        D.c($"主机接受到来自{uid}, {networkId} ,{userName}的连接身份验证信息");
        CommonViewManager.Instance.showTip($"{userName}加入了");
    }

    public void userDisconnect(long networkId)
    {
        _userList.Remove(networkId);
        if (_clientMap.Values.FirstOrDefault(client => client._networkId == networkId) is not { } client) return;
        _clientMap.Remove(client._uid);
        CommonViewManager.Instance.showTip($"{client._name}离开了");
        _raceSyncInfo.Remove(client._uid);
        if (!drivers.Remove(client)) return;
        _stateMap[client._uid] = RaceState.OFFLINE;
        updateState();
    }

    void updateState()
    {
        var states = new RaceStateBroadCast();
        foreach (var (uid, state) in _stateMap) states.state.Add(new() { uid = (uint)uid, state = state });
        send2All(S2C_MSG_PLAYER_STATE, states);
    }

    // ---- A race begins --------------------------------------------------------------------------------------------------

    /// <summary>Seats, track and cars for all who are there. False while a race is on.</summary>
    public bool startLoadResBC()
    {
        if (drivers.Count > 0 && !_isResult && Clock.Now - lastHeard < SilentAfter) return false;
        clearRace();
        sendSeatInfo2Client();
        int maps = Math.Min(Maps, DaoManager.Instance._stageDao._pvpAutoDriveList.Count);
        var start = new RaceStartLoadBroadCast { mapId = (uint)RandomUtil.getRandomInteger(0, maps) };
        int[] cars = RandomUtil.getRandomArray(drivers.Count, 0, LastCar);
        for (int i = 0; i < drivers.Count; i++) start.carInfo.Add(new() { uid = (uint)drivers[i]._uid, carId = (uint)cars[i], wayNo = (uint)i });
        send2All(S2C_MSG_RANDOM_ALLOT_CAR, start);
        return true;
    }

    /// <summary>The host's own player comes last.</summary>
    void sendSeatInfo2Client()
    {
        drivers.AddRange([.. _clientMap.Values, new() { _uid = ownUid, _name = user._name }]);
        var seats = new msg_seat_info_rep();
        foreach (var driver in drivers)
        {
            _stateMap[driver._uid] = RaceState.FINISH;
            seats.players.Add(new() { uid = (uint)driver._uid, name = Body.Bytes(driver._name) });
        }
        send2All(S2C_MSG_SEATS_INFO, seats);
    }

    // ---- Frames ---------------------------------------------------------------------------------------------------------

    /// <summary>Said to the host by a peer. Throws when no honest game would say it.</summary>
    public void doRequest(byte[] data, MsgCode code, long sender)
    {
        if (data.Length > LongestWord) throw new InvalidDataException("talks too much");
        if (code == MSGCODE_PLAYER_CONNECT_REQ)
        {
            var info = deserialize<PlayerConnectReqMsg>(data);
            receiveClientConnetInfo((uint)info.uid, sender, HostSearch.clean(info.uname, LongestName));
        }
        else if (code == C2S_MSG_CAR_DATA) drive(deserialize<RaceSyncReq>(data).syncInfo, sender);
    }

    /// <summary>Said by the host's own game.</summary>
    public void doHostRequest(byte[] data, MsgCode code)
    {
        if (code == C2S_MSG_CAR_DATA) drive(deserialize<RaceSyncReq>(data).syncInfo, 0);
    }

    static T deserialize<T>(byte[] bytes) => Body.Read<T>(bytes);
    static byte[] getByte<T>(T body) => Body.Write(body);

    static void send2All<T>(MsgCode code, T body) => HostPRC.Instance.send2All(frame(code, body));

    static byte[] frame<T>(MsgCode code, T body)
    {
        var buffer = new ByteBuffer();
        buffer.writeUInt(0);
        buffer.writeUShort((ushort)code);
        buffer.writeBytes(getByte(body));
        return buffer.toBytes();
    }
}
