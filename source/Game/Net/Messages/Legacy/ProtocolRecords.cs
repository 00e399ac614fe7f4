/*
 * Plain mutable data carriers with no methods, serialisation attributes or checks: code fills one
 * by setting its members and reads them back. Records that derive from the request or the response
 * base take a time and a session id from their common root. Others, such as the stranger, energy
 * and message ones, stand apart from that root and carry neither value. Strings start empty rather
 * than null, so a fresh record can be read without null checks, while a number left at 0 can't be
 * told from one set to 0.
 */
namespace Overdrift.Game;

// Records of an older server. Only rooms still stand on the first three; the names of the others are taken.

public class BaseProtocolData
{
    /// <summary>
    /// Stays 0 until somebody sets it: the record doesn't stamp itself when it is created.
    /// </summary>
    public long CurSystemeTimeMs { get; set; }
    public long SocketSessionId { get; set; }
}

/// <summary>
/// Adds no member. It only lets the type system tell a request from a response, so a method can ask
/// for one and refuse the other.
/// </summary>
public class BaseRequestProtocolData : BaseProtocolData;

/// <summary>
/// The room data classes derive from this, so a member added here or in the root appears in each of
/// them too.
/// </summary>
public class BaseResponseProtocolData : BaseProtocolData;

public sealed class CommonRequestProtocolData : BaseRequestProtocolData
{
    public byte HeaderProtocolVersion { get; set; }
    public short BodyProtocolVersion { get; set; }
    public long UserId { get; set; }
    public string ServerId { get; set; } = "";
    public byte PlatformType { get; set; }
    public int RequestId { get; set; }
}

public sealed class CommonResponseProtocolData : BaseResponseProtocolData
{
    /// <summary>
    /// Three texts that are kept whole: the record neither splits nor checks them, so their inner
    /// format is a matter between whoever writes and whoever reads them.
    /// </summary>
    public string GainParams { get; set; } = "";
    public string PropertyChange { get; set; } = "";
    public string Refresh { get; set; } = "";
}

public sealed class LoginRequestProtocolData : BaseRequestProtocolData
{
    public string OpenId { get; set; } = "";
    public string OpenKey { get; set; } = "";
    public string PayToken { get; set; } = "";
    public string RefreshToken { get; set; } = "";
    public string Pf { get; set; } = "";
    public string PfKey { get; set; } = "";
    public string ClientVersion { get; set; } = "";
    public string SystemVersion { get; set; } = "";
    public string DeviceModel { get; set; } = "";
    public string TelComOper { get; set; } = "";
    public string NetworkType { get; set; } = "";
    public int ResolutionWidth { get; set; }
    public int ResolutionHeight { get; set; }
    public float PixelDensity { get; set; }
    public string CpuInfo { get; set; } = "";
    public int MemorySize { get; set; }
    public string GpuInfo { get; set; } = "";
    public string OpenGLVersion { get; set; } = "";
    public string DeviceId { get; set; } = "";
    public string RegisterChannel { get; set; } = "";
    public string InstallChannel { get; set; } = "";
    public string Idfa { get; set; } = "";
    public long OpenkeyExpire { get; set; }
}

public sealed class LoginResponseProtocolData : BaseResponseProtocolData
{
    public long UserId { get; set; }
    public string ServerId { get; set; } = "";
}

public sealed class IndexRequestProtocolData : BaseRequestProtocolData;

public sealed class IndexResponseProtocolData : BaseResponseProtocolData
{
    public string PlayerName { get; set; } = "";
    /// <summary>
    /// The width of a level differs between records: short here and in
    /// FriendListResponseProtocolData, int in the equipment, car and stranger records. Copying from
    /// those to here needs a cast, and an unchecked one turns 40000 into -25536.
    /// </summary>
    public short PlayerLevel { get; set; }
    public int PlayerExp { get; set; }
    public int Money1 { get; set; }
    public int Money2 { get; set; }
    public int Money3 { get; set; }
    public short Energy { get; set; }
    public long LastEnergyTime { get; set; }
    public short EnergyFrequency { get; set; }
    public short MaxEnergy { get; set; }
    public string HeadUrl { get; set; } = "";
    public string PlayerInfos { get; set; } = "";
    public string OwnCarMods { get; set; } = "";
    public string LastUseEquips { get; set; } = "";
}

public sealed class IndexStageResponseProtocolData : BaseResponseProtocolData
{
    public byte ChapterType { get; set; }
    public string Progress { get; set; } = "";
    public string Stars { get; set; } = "";
    public string Times { get; set; } = "";
    public string StarBoxes { get; set; } = "";
}

/// <summary>
/// Holds public fields where its neighbours have properties, so code that looks up properties by
/// reflection doesn't find them. It is left unsealed because the equipment record builds on it.
/// </summary>
public class IndexItemResponseProtocolData
{
    public short ItemType;
    public short ItemId;
    public int Count;
}

/// <summary>
/// Takes ItemType, ItemId and Count from the item record as fields and adds its own values as
/// properties. A list of items can hold it, but reading the extra values then needs a type test or
/// a cast.
/// </summary>
public sealed class IndexEquipResponseProtocolData : IndexItemResponseProtocolData
{
    public long InstanceId { get; set; }
    public int Quality { get; set; }
    public int Level { get; set; }
    public int Star { get; set; }
    public int Exp { get; set; }
    public string Skills { get; set; } = "";
    public float Power { get; set; }
    public int FailTimes { get; set; }
}

/// <summary>
/// Declares its own ItemType instead of deriving from the item record, so a list of
/// IndexItemResponseProtocolData can't hold a car.
/// </summary>
public sealed class IndexCarResponseProtocolData
{
    public short ItemType { get; set; }
    public short CarId { get; set; }
    public int Quality { get; set; }
    public int Level { get; set; }
    public int Star { get; set; }
    public string Skills { get; set; } = "";
    public string UseMods { get; set; } = "";
    public float Power { get; set; }
}

public sealed class FriendListRequestProtocolData : BaseRequestProtocolData
{
    /// <summary>
    /// A byte, so 255 is the most that can be asked for; an unchecked cast from 300 would leave 44.
    /// </summary>
    public byte FriendCount { get; set; }
}

/// <summary>
/// Describes a single player, with one id and one name, so a list of friends takes one record for
/// each.
/// </summary>
public sealed class FriendListResponseProtocolData : BaseResponseProtocolData
{
    public long UserId { get; set; }
    public string Name { get; set; } = "";
    public string HeadPath { get; set; } = "";
    public short Level { get; set; }
    public string Infos { get; set; } = "";
    public string Switchs { get; set; } = "";
    public int LastWeekScore { get; set; }
    public int ThisWeekSocre { get; set; }
    /// <summary>
    /// A byte rather than a bool, as is IsSendedEnergy below: C# won't take it as a condition
    /// without a comparison.
    /// </summary>
    public byte IsGameFriend { get; set; }
    public byte IsSendedEnergy { get; set; }
    public int RequestConst { get; set; }
}

public sealed class StrangeListRequestProtocolData
{
    public byte Count { get; set; }
}

public sealed class StrangeListResponseProtocolData
{
    public long UserId { get; set; }
    public string Name { get; set; } = "";
    public int Level { get; set; }
    public string HeadPath { get; set; } = "";
    public string Infos { get; set; } = "";
    public int LastWeekScore { get; set; }
}

public sealed class ApplyFriendRequestProtocolData
{
    public long FirendId { get; set; }
}

public sealed class ApplyFriendResponseProtocolData;

public sealed class DeleteFriendProtocolData : BaseRequestProtocolData;

public sealed class SendEnergyRequestProtocolData
{
    public long FriendId { get; set; }
}

public sealed class SendEnergyResponseProtocolData;

public sealed class ReceiveEnergyRequestProtocolData;

public sealed class ReceiveEnergyResponseProtocolData;

public sealed class BaseMessageRequestProtocolData
{
    /// <summary>
    /// An int, whereas MessageId in the message records is a long. Storing a received id here takes
    /// a narrowing cast; the player counterpart below is a long and takes none.
    /// </summary>
    public int MaxSystemMessageId { get; set; }
    public long MaxPlayerMessageId { get; set; }
}

/// <summary>
/// What player and system messages have in common. Code can handle both through this type and use
/// the concrete class to tell them apart. Despite the similar name it doesn't derive from
/// BaseResponseProtocolData.
/// </summary>
public class BaseMessageReponseProtocolData
{
    public long MessageId { get; set; }
    public byte MessageType { get; set; }
    public long SystemTime { get; set; }
}

public sealed class PlayerMessageResponseProtocolData : BaseMessageReponseProtocolData
{
    public long UserId { get; set; }
    public string UserName { get; set; } = "";
    public string Params { get; set; } = "";
}

public sealed class SystemMessageResponseProtocolData : BaseMessageReponseProtocolData
{
    public string ShowName { get; set; } = "";
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";
    public string Gain { get; set; } = "";
    public byte State { get; set; }
}
