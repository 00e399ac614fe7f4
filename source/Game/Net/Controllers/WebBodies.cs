/*
 * Defines the protobuf bodies exchanged with the web servers: visits, finished races, notices and
 * recharge orders. The controllers fill or read them as plain objects, and the member numbers, not
 * the names, identify the fields in the packed form. A property may therefore be renamed, but a
 * changed or reused number breaks the understanding with the other side. Members marked IsRequired
 * are written even when they hold their default; a plain number that is zero is left out.
 */
using ProtoBuf;

namespace Overdrift.Game;

/// <summary>Who came in, when and on what machine.</summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class LoginLogMsg
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    /// <summary>
    /// LoginProtocolController.loginLog does not set this, so its notes carry 0.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int mark { get; set; }
    [ProtoMember(3, IsRequired = true)] public int channelId { get; set; }
    [ProtoMember(4, IsRequired = true)] public string mobileType { get; set; } = "";
    /// <summary>
    /// Network time as text. This and writeTime come from two readings one after the other, so they
    /// may differ slightly.
    /// </summary>
    [ProtoMember(5, IsRequired = true)] public string loginTime { get; set; } = "";
    [ProtoMember(6, IsRequired = true)] public string writeTime { get; set; } = "";
    [ProtoMember(7, IsRequired = true)] public string mobileBrandType { get; set; } = "";
    [ProtoMember(8, IsRequired = true)] public string mobileNum { get; set; } = "";
    [ProtoMember(9, IsRequired = true)] public string appVersion { get; set; } = "";
    [ProtoMember(10, IsRequired = true)] public string expParam { get; set; } = "";
}

/// <summary>
/// Adds no field of its own; it is the concrete type that loginLog creates, since the base is
/// abstract.
/// </summary>
[ProtoContract] public sealed class LoginLogRequest : LoginLogMsg;

/// <summary>Logins as the server keeps them.</summary>
public static class LoginMsgResponse
{
    /// <summary>
    /// Has the same fields as the request, but is a separate type, so neither can stand in for the
    /// other.
    /// </summary>
    [ProtoContract] public sealed class LoginLog : LoginLogMsg;
}

/// <summary>One finished race, for those who balance the game.</summary>
[ProtoContract]
public sealed class UserLog
{
    [ProtoMember(1, IsRequired = true)] public int channelId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string mobileType { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int messageId { get; set; }
    [ProtoMember(4, IsRequired = true)] public string machineId { get; set; } = "";
    /// <summary>The stage; −1 for the ladder.</summary>
    [ProtoMember(5)] public int hurdle { get; set; }
    /// <summary>The player's gold.</summary>
    [ProtoMember(6)] public int nowDiamond { get; set; }
    /// <summary>
    /// Of the car last driven, as is pr below.
    /// </summary>
    [ProtoMember(7)] public int carId { get; set; }
    /// <summary>
    /// LogProtocolController.raceSettle does not set this. It stays 0 and, not being required, is
    /// left out of the packed form.
    /// </summary>
    [ProtoMember(8)] public int carLv { get; set; }
    /// <summary>
    /// The player's licence level, not a level of the car.
    /// </summary>
    [ProtoMember(9)] public int drivenLv { get; set; }
    [ProtoMember(10)] public int star { get; set; }
    [ProtoMember(11)] public int pr { get; set; }
    /// <summary>
    /// The rank that was handed to raceSettle; the stars go separately into star.
    /// </summary>
    [ProtoMember(12)] public int curResult { get; set; }
    /// <summary>
    /// Tries counted under the key in hurdle, or 0 when there is no count for it.
    /// </summary>
    [ProtoMember(13)] public int tryNum { get; set; }
    [ProtoMember(14)] public string expParam { get; set; } = "";
    [ProtoMember(15)] public string logTime { get; set; } = "";
    /// <summary>
    /// Comes from getCurMod, while havePartsId comes from getOwnMod.
    /// </summary>
    [ProtoMember(16)] public string partsId { get; set; } = "";
    [ProtoMember(17)] public string havePartsId { get; set; } = "";
    [ProtoMember(18)] public string appVersion { get; set; } = "";
}

/// <summary>
/// Carries nothing but the machine's id.
/// </summary>
[ProtoContract]
public sealed class NoticeMsgReq
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
}

/// <summary>
/// PayProtocolController looks at this again when the answer arrives, because payId is found only
/// here.
/// </summary>
[ProtoContract]
public sealed class RechargeOrderReq
{
    [ProtoMember(1, IsRequired = true)] public int clusterId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string playerId { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string mobileType { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public int channelId { get; set; }
    /// <summary>Name or number of the product.</summary>
    [ProtoMember(6, IsRequired = true)] public string payId { get; set; } = "";
    [ProtoMember(7, IsRequired = true)] public string orderId { get; set; } = "";
    [ProtoMember(8, IsRequired = true)] public int status { get; set; }
    [ProtoMember(9, IsRequired = true)] public string md5Value { get; set; } = "";
    [ProtoMember(10, IsRequired = true)] public string feeName { get; set; } = "";
    [ProtoMember(11, IsRequired = true)] public string ip { get; set; } = "";
    [ProtoMember(12, IsRequired = true)] public string mac { get; set; } = "";
    [ProtoMember(13, IsRequired = true)] public string appVersion { get; set; } = "";
    [ProtoMember(14, IsRequired = true)] public string channelOrder { get; set; } = "";
    [ProtoMember(15, IsRequired = true)] public string acDate { get; set; } = "";
    [ProtoMember(16, IsRequired = true)] public int amount { get; set; }
}

/// <summary>
/// Its orderId is joined with the request's payId to go on with the payment.
/// </summary>
[ProtoContract]
public sealed class RechargeOrderRes
{
    [ProtoMember(1, IsRequired = true)] public string machineId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string orderId { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int status { get; set; }
    [ProtoMember(4, IsRequired = true)] public string md5Value { get; set; } = "";
}
