/*
 * Messages for the start and the end of a stage race. Each protobuf body is wrapped in a request
 * or response class that fixes its message code. The handler makes an empty response for the two
 * codes it knows, and starting a stage hands a request to the inherited exchange together with a
 * way to build a reply.
 */
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class StageRaceBeginReqMsg
{
    [ProtoMember(1)] public int stageId { get; set; }
}

[ProtoContract]
public sealed class StageRaceBeginRespMsg
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
}

[ProtoContract]
public sealed class StageRaceEndReqMsg
{
    [ProtoMember(1)] public int stageId { get; set; }
    [ProtoMember(2)] public int gold { get; set; }
    [ProtoMember(3)] public bool firstStar { get; set; }
    [ProtoMember(4)] public bool secondStar { get; set; }
    [ProtoMember(5)] public bool thirdStar { get; set; }
}

[ProtoContract]
public sealed class StageRaceEndRespMsg
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    /// <summary>
    /// Has no setter, so the list is never null and can't be replaced; protobuf-net adds what it
    /// reads to the existing one.
    /// </summary>
    [ProtoMember(2)] public List<StageInfo> stages { get; } = [];
}

public sealed class StageRaceBeginRequest() : RequestMessage<StageRaceBeginReqMsg>(MsgCode.C2S_MSG_STAGE_BEGIN_REQ);
public sealed class StageRaceBeginResponse() : ResponseMessage<StageRaceBeginRespMsg>(MsgCode.S2C_MSG_STAGE_BEGIN_RESP);
public sealed class StageRaceEndRequest() : RequestMessage<StageRaceEndReqMsg>(MsgCode.C2S_MSG_STAGE_END_REQ);
public sealed class StageRaceEndResponse() : ResponseMessage<StageRaceEndRespMsg>(MsgCode.S2C_MSG_STAGE_END_RESP);

/// <summary>Would tell the server of stage races. No server asks for them: nothing sends these messages yet.</summary>
public sealed class StageMessageHandler : AbstractMessageHandler
{
    /// <summary>
    /// Makes a new object for each call, so decoded values are not shared between messages; null
    /// stands for a code of another family.
    /// </summary>
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_STAGE_BEGIN_RESP => new StageRaceBeginResponse(),
        MsgCode.S2C_MSG_STAGE_END_RESP => new StageRaceEndResponse(),
        _ => null,
    };

    /// <summary>
    /// The reply built here keeps its body untouched, so its isSuccess is false, whereas the one
    /// for buying a driver sets it to true.
    /// </summary>
    public void sendStageBeginReq(byte stageId) => exchange(new StageRaceBeginRequest { _msg = { stageId = stageId } }, () => new StageRaceBeginResponse());
    public void sendStageEndReq() { }
}
