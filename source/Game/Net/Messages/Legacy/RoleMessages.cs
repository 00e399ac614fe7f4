/*
 * Messages for buying, upgrading and choosing a driver. Protobuf bodies hold the values, and small
 * request and response classes tie each body to its message code. The handler works both ways: its
 * send methods fill a request and pass it to the inherited send or exchange, and findMessage makes
 * the empty response that belongs to an incoming code.
 */
using ProtoBuf;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

[ProtoContract]
public sealed class RoleBuyReqMsg
{
    /// <summary>
    /// Protobuf knows a field by its number, not its name: renaming a property leaves the wire
    /// format alone, while changing or reusing a number breaks it.
    /// </summary>
    [ProtoMember(1)] public int roleId { get; set; }
    [ProtoMember(2)] public int buyType { get; set; }
}

/// <summary>
/// Body of two responses, the one for buying and the one for choosing, so a change here alters
/// both.
/// </summary>
[ProtoContract]
public sealed class RoleBuyRespMsg
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    [ProtoMember(2)] public int roleId { get; set; }
}

[ProtoContract]
public sealed class RoleUpgradeReqMsg
{
    [ProtoMember(1)] public int roleId { get; set; }
}

[ProtoContract]
public sealed class RoleUpgradeRespMsg
{
    [ProtoMember(1)] public int roleId { get; set; }
    [ProtoMember(2)] public int level { get; set; }
    [ProtoMember(3)] public bool isSuccess { get; set; }
}

[ProtoContract]
public sealed class RoleChooseReqMsg
{
    [ProtoMember(1)] public int roleId { get; set; }
}

[ProtoContract]
public sealed class RoleChooseRespMsg
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
}

public sealed class RoleBuyRequest() : RequestMessage<RoleBuyReqMsg>(MsgCode.C2S_MSG_ROLE_BUY);
public sealed class RoleBuyResponse() : ResponseMessage<RoleBuyRespMsg>(MsgCode.S2C_MSG_ROLE_BUY);
public sealed class RoleUpgradeRequest() : RequestMessage<RoleUpgradeReqMsg>(MsgCode.C2S_MSG_ROLE_UPGRADE);
public sealed class RoleUpgradeResponse() : ResponseMessage<RoleUpgradeRespMsg>(MsgCode.S2C_MSG_ROLE_UPGRADE);
public sealed class RoleChooseRequest() : RequestMessage<RoleChooseReqMsg>(MsgCode.C2S_MSG_ROLE_CHOOSE);
/// <summary>Carries the body of a purchase.</summary>
public sealed class RoleChooseResponse() : ResponseMessage<RoleBuyRespMsg>(MsgCode.S2C_MSG_ROLE_CHOOSE);

/// <summary>Would tell the server of the player's drivers. Drivers are the game's own affair: the session leaves this family out.</summary>
public sealed class RoleMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_ROLE_BUY => new RoleBuyResponse(),
        MsgCode.S2C_MSG_ROLE_UPGRADE => new RoleUpgradeResponse(),
        MsgCode.S2C_MSG_ROLE_CHOOSE => new RoleChooseResponse(),
        _ => null,
    };

    /// <summary>
    /// The nested initialiser sets values on the body that the request already holds, so _msg must
    /// exist once the constructor is done. The second argument builds a successful reply only when
    /// it is called; its roleId stays 0, so that reply doesn't tell which driver was meant.
    /// </summary>
    public void sendBuyRoleReq(BuyType buyType, byte roleId)
        => exchange(new RoleBuyRequest { _msg = { roleId = roleId, buyType = (int)buyType } }, () => new RoleBuyResponse { _msg = { isSuccess = true } });

    public void sendUpgradeRoleReq(byte roleId) => send(new RoleUpgradeRequest { _msg = { roleId = roleId } });
    public void sendChooseRoleReq(byte roleId) => send(new RoleChooseRequest { _msg = { roleId = roleId } });
}
