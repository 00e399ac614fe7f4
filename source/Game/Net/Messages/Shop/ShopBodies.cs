/*
 * Holds the bodies of purchase, card and sign-in messages, which protobuf-net writes and reads by
 * field number. Those that are an IVerdict let VerdictResponse decide by isSuccess alone.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class BuyPropReqMsg
{
    /// <summary>One of <see cref="PayConstant.ProductId"/>.</summary>
    [ProtoMember(1)] public int productId { get; set; }
}

[ProtoContract]
public sealed class BuyPropRespMsg : IVerdict
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    /// <summary>
    /// Tells BuyPropResponse which payment to settle or give back, so a refusal needs it too.
    /// </summary>
    [ProtoMember(2)] public int productId { get; set; }
}

[ProtoContract]
public sealed class BuyCardRespMsg : IVerdict
{
    /// <summary>
    /// DefaultValue keeps THREE_DAY off the wire, and the initialiser puts it back when the field
    /// is absent; change both together.
    /// </summary>
    [ProtoMember(1), DefaultValue(CardType.THREE_DAY)] public CardType type { get; set; } = CardType.THREE_DAY;
    [ProtoMember(2)] public bool isSuccess { get; set; }
}

[ProtoContract]
public sealed class ReceiveCardReqMsg
{
    [ProtoMember(1), DefaultValue(CardType.THREE_DAY)] public CardType type { get; set; } = CardType.THREE_DAY;
}

[ProtoContract]
public sealed class ReceiveCardRespMsg : IPrize
{
    [ProtoMember(1)] public bool isSuccess { get; set; }
    /// <summary>The card as it is now.</summary>
    [ProtoMember(2)] public CardInfo? cardInfo { get; set; }
    [ProtoMember(100)] public ulong receipt { get; set; }
}

[ProtoContract]
public sealed class SiginInReqMsg
{
    [ProtoMember(1)] public int siginIn_ThisDay { get; set; }
}

[ProtoContract]
public sealed class SiginInRespMsg
{
    [ProtoMember(1)] public bool siginIn_IsSuccess { get; set; }
}
