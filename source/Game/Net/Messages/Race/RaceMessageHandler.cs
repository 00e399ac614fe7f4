/*
 * Links the race to its peers. For incoming messages, findMessage picks the class that decodes and
 * acts on a code. Outgoing frames take one of two routes: in host mode they go to the ToHost
 * delegate, otherwise to the TCP client. Car data is encoded here and uses that choice directly,
 * while load progress, the request for results and the settings of computer drivers go through the
 * inherited send.
 */
namespace Overdrift.Game;

/// <summary>Races that several machines drive together, through the game server or a host in the local network.</summary>
public sealed class RaceMessageHandler : AbstractMessageHandler
{
    /// <summary>Takes whole frames while a player of the local network hosts the race; the host's side connects itself here.</summary>
    public static Action<byte[]>? ToHost { get; set; }

    /// <summary>
    /// A code without an entry gives null, so a new race message needs both its class and a line
    /// here. Each call makes a new object, which keeps the bodies of two messages apart.
    /// </summary>
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_RANDOM_ALLOT_CAR => new RaceStartLoadResponse(),
        MsgCode.S2C_MSG_LOADING_PROGRESS => new RaceLoadNotifyResponse(),
        MsgCode.S2C_MSG_FINISH_LOADING => new RaceStartResponse(),
        MsgCode.S2C_MSG_CAR_DATA => new RaceSynResponse(),
        MsgCode.S2C_MSG_FIRST_REACH => new RaceCountDownResponse(),
        MsgCode.S2C_MSG_RANK_INFO => new RaceRankResponse(),
        MsgCode.S2C_MSG_PLAYER_STATE => new RaceStateResponse(),
        MsgCode.S2C_MSG_CAR_AI => new RaceAIResponse(),
        MsgCode.S2C_MSG_RACE_RESULT_REP => new RaceResultResponse(),
        MsgCode.S2C_MSG_RECONNECT => new PlayerReconnetResponse(),
        MsgCode.MSGCODE_PLAYER_CONNECT_RESP => new PlayerConnectResponse(),
        _ => null,
    };

    /// <summary>Percent.</summary>
    public void sendRoomLoadNotifyRequest(uint progress)
    {
        // Sent only outside host mode; a hosted race gets no progress from here.
        if (!DebugConfig.s_isHostMode) send(new RoomLoadNotifyRequest { _msg = { progress = progress } });
    }

    /// <summary>
    /// Puts the caller's own object in as the body and encodes it before this method returns. The
    /// result is a ByteBuffer, so the overload below takes it and picks the route.
    /// </summary>
    public void sendRaceSynRequest(RaceSyncReq info) => send(new RaceSynRequest { _msg = info }.encode());

    /// <summary>A whole frame.</summary>
    public void send(ByteBuffer frame)
    {
        // Either route may be missing: with no delegate attached, or no TCP connection object, the
        // frame is dropped without an error. Callers can't learn from this method whether it left.
        if (DebugConfig.s_isHostMode) ToHost?.Invoke(frame.toBytes());
        else NetworkManager.Instance._tcp?._netTcpClient.send(frame);
    }

    public void sendRaceResultRequest() => send(new RaceResultRequest());

    /// <summary>
    /// Static because PlayerConnectResponse.update calls it without a handler at hand. It goes to
    /// ToHost without asking for host mode, and does nothing while no delegate is attached.
    /// </summary>
    public static void sendConnectReq()
    {
        var user = EntityManager.Instance._userEntity;
        ToHost?.Invoke(new PlayerConnectRequest { _msg = { uid = user.uid, uname = user._name } }.encode().toBytes());
    }

    /// <summary>How the server's computer drivers shall drive in the player's room.</summary>
    public void sendAIDebugReq()
    {
        Log.Info("策划调试AI请求");
        // Reads AIConfig at the moment of the call, so later changes need another request. The
        // casts to uint mean that only whole numbers from 0 upwards get through unchanged.
        send(new AIDebugRequest
        {
            _msg =
            {
                RaceStart_Cooling = (uint)AIConfig.RaceStart_Cooling,
                RaceStart_Acceleration = (uint)AIConfig.RaceStart_Acceleration,
                RaceStart_Time = (uint)AIConfig.RaceStart_Time,
                RaceChase_Distance = (uint)AIConfig.RaceChase_Distance,
                RaceChase_Cooling = (uint)AIConfig.RaceChase_Cooling,
                RaceChase_Percent = (uint)AIConfig.RaceChase_Percent,
                RaceChase_Limit = (uint)AIConfig.RaceChase_Limit,
                RaceChase_Probability = (uint)AIConfig.RaceChase_Probability,
                RaceChase_RaiseSpeed = (uint)AIConfig.RaceChase_RaiseSpeed,
                RaceChase_Time = (uint)AIConfig.RaceChase_Time,
            },
        });
    }
}
