using ProtoBuf;

namespace Overdrift.Game;

/// <summary>Who has joined a race in the local network.</summary>
[ProtoContract]
public sealed class PlayerConnectReqMsg
{
    [ProtoMember(1)] public long uid { get; set; }
    [ProtoMember(2)] public string uname { get; set; } = "";
}

[ProtoContract]
public sealed class PlayerConnectRespMsg
{
    [ProtoMember(1)] public string info { get; set; } = "";
    /// <summary>The newcomer's id in the local network.</summary>
    [ProtoMember(2)] public long uid { get; set; }
}

public sealed class PlayerConnectRequest() : RequestMessage<PlayerConnectReqMsg>(MsgCode.MSGCODE_PLAYER_CONNECT_REQ);

/// <summary>The host welcomes a player. Everybody answers with their name; the host notes each once.</summary>
public sealed class PlayerConnectResponse() : ResponseMessage<PlayerConnectRespMsg>(MsgCode.MSGCODE_PLAYER_CONNECT_RESP)
{
    public override bool update()
    {
        RaceMessageHandler.sendConnectReq();
        return false;
    }
}
