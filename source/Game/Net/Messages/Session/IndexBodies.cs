/*
 * Defines the protobuf bodies of the player's account: IndexRespMsg is the root, and most other
 * types here are its parts. IndexResponse copies the root into the game's entities, whether it
 * came from the server or from IndexAlone. The ProtoMember numbers are fixed by the protocol and
 * must not be reused for something else. Lists are filled in place and are never null after
 * decoding, but the nullable parts need a check. Ids and levels are wide integers here, and
 * IndexResponse narrows them to the game's short and byte.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Overdrift.Game;

[ProtoContract]
public sealed class IndexReqMsg
{
    [ProtoMember(1)] public int no_param { get; set; }
}

/// <summary>All that a player has.</summary>
[ProtoContract]
public sealed class IndexRespMsg
{
    [ProtoMember(1)] public List<RoleInfo> roles { get; } = [];
    [ProtoMember(2)] public List<StageInfo> stages { get; } = [];
    [ProtoMember(3)] public List<carOwnInfo> carInfo { get; } = [];
    /// <summary>
    /// Null when the message holds no parts; IndexResponse then goes on with an empty ownModInfo.
    /// </summary>
    [ProtoMember(4)] public ownModInfo? carModInfo { get; set; }
    /// <summary>
    /// Takes effect only if that car is also in carInfo and in the local table.
    /// </summary>
    [ProtoMember(5)] public int lastCarId { get; set; }
    [ProtoMember(6)] public bool isFirstEnterDebug { get; set; }
    /// <summary>
    /// Each entry starts with the part's type and an underscore, by which IndexResponse finds the
    /// tab to mark.
    /// </summary>
    [ProtoMember(7)] public List<string> newModList { get; } = [];
    [ProtoMember(8)] public List<CardInfo> cardInfo { get; } = [];
    /// <summary>
    /// IsRequired concerns writing in protobuf-net; a message read without this field still leaves
    /// null, so readers must check.
    /// </summary>
    [ProtoMember(9, IsRequired = true)] public BasicCurrencyRespMsg? basicInfo { get; set; }
    [ProtoMember(10, IsRequired = true)] public BasicAcountInfo? basicAcount { get; set; }
    [ProtoMember(11, IsRequired = true)] public int curRole { get; set; }
    [ProtoMember(12, IsRequired = true)] public bool isSignInToday { get; set; }
    [ProtoMember(13, IsRequired = true)] public int signInTimes { get; set; }
}

[ProtoContract]
public sealed class RoleInfo
{
    [ProtoMember(1)] public int roleId { get; set; }
    /// <summary>
    /// Brought into the range from 1 to RoleInfoEntity.MaxLevel on arrival, so a missing level
    /// counts as 1.
    /// </summary>
    [ProtoMember(2)] public int level { get; set; }
    [ProtoMember(3)] public bool isUnlock { get; set; }
}

[ProtoContract]
public sealed class StageInfo
{
    [ProtoMember(1)] public int stageId { get; set; }
    [ProtoMember(2)] public bool isUnlock { get; set; }
    [ProtoMember(3)] public bool firstStar { get; set; }
    [ProtoMember(4)] public bool secondStar { get; set; }
    [ProtoMember(5)] public bool thirdStar { get; set; }
    [ProtoMember(6)] public bool isNew { get; set; }
}

[ProtoContract]
public sealed class carOwnInfo
{
    [ProtoMember(1)] public int carId { get; set; }
    [ProtoMember(2)] public float speedDebug { get; set; }
    [ProtoMember(3)] public float nosDebug { get; set; }
    [ProtoMember(4)] public int carShell { get; set; }
    [ProtoMember(5)] public int carWheel { get; set; }
    [ProtoMember(6)] public int carSpoiler { get; set; }
    [ProtoMember(7)] public int carEmpennage { get; set; }
    [ProtoMember(8)] public int carAirport { get; set; }
    [ProtoMember(9)] public int carAirModel { get; set; }
}

/// <summary>
/// Part ids listed by type and not tied to a car, whereas carOwnInfo names one part of each type
/// for a single car.
/// </summary>
[ProtoContract]
public sealed class ownModInfo
{
    [ProtoMember(1)] public List<int> carshell { get; } = [];
    [ProtoMember(2)] public List<int> carWheel { get; } = [];
    [ProtoMember(3)] public List<int> carSpoiler { get; } = [];
    [ProtoMember(4)] public List<int> carEmpennage { get; } = [];
    [ProtoMember(5)] public List<int> carAirport { get; } = [];
    [ProtoMember(6)] public List<int> carAirModel { get; } = [];
}

public enum CardType
{
    /// <summary>The week's card.</summary>
    THREE_DAY = 1,
    MONTH = 2,
}

[ProtoContract]
public sealed class CardInfo
{
    /// <summary>
    /// DefaultValue makes protobuf-net leave THREE_DAY out when writing. The initializer must name
    /// the same value, or a message without the field would be read as another card; the enum has
    /// no member for 0.
    /// </summary>
    [ProtoMember(1), DefaultValue(CardType.THREE_DAY)] public CardType type { get; set; } = CardType.THREE_DAY;
    [ProtoMember(2)] public bool isCanReceive { get; set; }
    [ProtoMember(3)] public int receivedDay { get; set; }
}

[ProtoContract]
public sealed class BasicAcountInfo
{
    [ProtoMember(1, IsRequired = true)] public uint uid { get; set; }
    [ProtoMember(2, IsRequired = true)] public uint name { get; set; }
    /// <summary>
    /// Starts empty, so a message without it does not leave null.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public byte[] headURL { get; set; } = [];
}
