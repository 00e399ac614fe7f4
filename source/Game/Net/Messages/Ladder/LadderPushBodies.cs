using ProtoBuf;

namespace Overdrift.Game;

/// <summary>A season's award: what, and how many.</summary>
[ProtoContract]
public sealed class SeasonAwardInfo
{
    [ProtoMember(1, IsRequired = true)] public uint id { get; set; }
    [ProtoMember(2, IsRequired = true)] public uint number { get; set; }
}

[ProtoContract]
public sealed class SeasonAwardMailRespMsg : IPrize
{
    [ProtoMember(1)] public List<SeasonAwardInfo> info { get; } = [];
    /// <summary>The ladder score at the end of the last season and at the start of the new one.</summary>
    [ProtoMember(2, IsRequired = true)] public int integral { get; set; }
    [ProtoMember(3, IsRequired = true)] public int curIternal { get; set; }
    [ProtoMember(4, IsRequired = true)] public byte[] text { get; set; } = [];
    [ProtoMember(100)] public ulong receipt { get; set; }
}

[ProtoContract]
public sealed class SendCarRespMsg : IPrize
{
    /// <summary>Its id is the car's.</summary>
    [ProtoMember(1, IsRequired = true)] public SeasonAwardInfo info { get; set; } = new();
    [ProtoMember(100)] public ulong receipt { get; set; }
}

[ProtoContract]
public sealed class MarqueeRespMsg
{
    [ProtoMember(1)] public List<MarqueeMessage> marqueeMessages { get; } = [];
}

[ProtoContract]
public sealed class MarqueeMessage
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public byte[] playerName { get; set; } = [];
    /// <summary>A car or a grade, as the type has it.</summary>
    [ProtoMember(3, IsRequired = true)] public int id { get; set; }
}

[ProtoContract]
public sealed class ItemQueryRespMsg
{
    /// <summary>"21,3;23,0"</summary>
    [ProtoMember(1, IsRequired = true)] public string info { get; set; } = "";
}

[ProtoContract]
public sealed class ItemBuyReqMsg
{
    [ProtoMember(1)] public int itemId { get; set; }
}

[ProtoContract]
public sealed class ItemBuyRespMsg
{
    [ProtoMember(1, IsRequired = true)] public int relust { get; set; }
    [ProtoMember(2, IsRequired = true)] public string info { get; set; } = "";
}
