using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class LicenseMsg
{
    /// <summary>The test was passed.</summary>
    [ProtoMember(1)] public bool isSuccess { get; set; }
    [ProtoMember(2)] public int level { get; set; }
}

[ProtoContract] public sealed class LicenseReqMsg : LicenseMsg;
[ProtoContract] public sealed class LicenseRespMsg : LicenseMsg;

public sealed class LicenseRequest() : RequestMessage<LicenseReqMsg>(MsgCode.C2S_MSG_LICENSE_REQ);
public sealed class LicenseResponse() : ResponseMessage<LicenseRespMsg>(MsgCode.S2C_MSG_LICENSE_RESP);

/// <summary>Would tell the server of driving tests. Licences are the game's own affair: the session leaves this family out.</summary>
public sealed class LicenseMessageController : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code == MsgCode.S2C_MSG_LICENSE_RESP ? new LicenseResponse() : null;

    public void sendLicenseReq(byte level, bool isSuccess)
    {
        if (!DebugConfig.s_isConsoleGame) send(new LicenseRequest { _msg = { isSuccess = isSuccess, level = level } });
    }
}
