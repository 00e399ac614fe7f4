/*
 * Bodies of the requests about cars and their parts, and of the answers, for protobuf-net.
 * CarMessageHandler fills the requests, and the responses in CarMessages read the answers. Some
 * answers leave out what was asked for, so the handler remembers it until they come.
 */
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class CarBuyReqMsg
{
    /// <summary>One of <see cref="PayConstant.BuyType"/>, here and in all requests.</summary>
    [ProtoMember(1)] public int buyType { get; set; }
    [ProtoMember(2)] public int carId { get; set; }
}

[ProtoContract]
public sealed class CarChooseReqMsg
{
    [ProtoMember(1)] public int carId { get; set; }
}

[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class CarVerdict : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    /// <summary>Two bytes of it count.</summary>
    [ProtoMember(2)] public int carId { get; set; }
}

[ProtoContract] public sealed class CarBuyRespMsg : CarVerdict;
[ProtoContract] public sealed class CarChooseRespMsg : CarVerdict;
[ProtoContract] public sealed class carRandomRespMsg : CarVerdict;

/// <summary>
/// The payment comes last here but first in CarBuyReqMsg; the numbers count, not a common order.
/// </summary>
[ProtoContract]
public sealed class ModBuyReqMsg
{
    [ProtoMember(1)] public int modId { get; set; }
    [ProtoMember(2)] public int modType { get; set; }
    [ProtoMember(3)] public int buyType { get; set; }
}

/// <summary>
/// The id is 2 and the kind 3, the reverse of equipModRespMsg. Both are int, so mixing them up
/// gives wrong parts and no error.
/// </summary>
[ProtoContract(IgnoreUnknownSubTypes = true)]
public abstract class ModVerdict : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    [ProtoMember(2)] public int modId { get; set; }
    [ProtoMember(3)] public int modType { get; set; }
}

[ProtoContract] public sealed class ModBuyRespMsg : ModVerdict;
[ProtoContract] public sealed class lotteryRespMsg : ModVerdict;

[ProtoContract]
public sealed class equipModReqMsg
{
    [ProtoMember(1)] public int carId { get; set; }
    [ProtoMember(2)] public int modType { get; set; }
    [ProtoMember(3)] public int modId { get; set; }
}

/// <summary>
/// Names no car: the response takes the first one in Fittings that waits for this part. If cars 3
/// and 5 wait for the same part in that order, the first answer goes to car 3.
/// </summary>
[ProtoContract]
public sealed class equipModRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    [ProtoMember(2)] public int modType { get; set; }
    [ProtoMember(3)] public int modId { get; set; }
}

[ProtoContract]
public sealed class lotteryReqMsg
{
    /// <summary>How the box is paid.</summary>
    [ProtoMember(1)] public int lottery { get; set; }
}

[ProtoContract]
public sealed class cancleNewModReqMsg
{
    /// <summary>"SPOILER-3"</summary>
    [ProtoMember(1)] public string mod { get; set; } = "";
}

[ProtoContract]
public sealed class cancleNewModRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
}

/// <summary>
/// The object sent is also the one kept in Tunings, and the car is set from it when the answer
/// comes, so it must not be changed after sending.
/// </summary>
[ProtoContract]
public sealed class debugCarReqMsg
{
    /// <summary>0 speed against acceleration, 1 nitro.</summary>
    [ProtoMember(1)] public int debugType { get; set; }
    [ProtoMember(2)] public int carId { get; set; }
    [ProtoMember(3)] public float debugValue { get; set; }
}

/// <summary>
/// Only a verdict, so it is matched with the oldest entry in Tunings.
/// </summary>
[ProtoContract]
public sealed class debugCarRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
}

[ProtoContract]
public sealed class carRandomReqMsg
{
    /// <summary>
    /// sendRandomCarReq leaves it at 0.
    /// </summary>
    [ProtoMember(1)] public int random { get; set; }
}
