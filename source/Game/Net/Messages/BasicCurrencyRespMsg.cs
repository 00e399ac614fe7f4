/*
 * Carries twelve balances in one protobuf-net body. IsRequired has a balance written even when it
 * is 0, which would otherwise be left out. The three ulong take as many bytes as their value
 * needs, 300 taking two.
 */
using ProtoBuf;

namespace Overdrift.Game;

/// <summary>The player's money as the server has it.</summary>
[ProtoContract]
public sealed class BasicCurrencyRespMsg
{
    [ProtoMember(1, IsRequired = true)] public ulong gold { get; set; }
    [ProtoMember(2, IsRequired = true)] public ulong refit { get; set; }
    [ProtoMember(3, IsRequired = true)] public ulong diamond { get; set; }
    /// <summary>
    /// FixedSize gives this and the following uint four bytes each, whatever their value. It
    /// changes the wire type, so both ends must agree on it.
    /// </summary>
    [ProtoMember(4, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint clip { get; set; }
    [ProtoMember(5, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint extractScrp { get; set; }
    [ProtoMember(6, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint wheelScroll { get; set; }
    [ProtoMember(7, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint weekCard { get; set; }
    [ProtoMember(8, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint monthCard { get; set; }
    [ProtoMember(9, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint ghost { get; set; }
    [ProtoMember(10, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint rage { get; set; }
    [ProtoMember(11, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint bossy { get; set; }
    [ProtoMember(12, IsRequired = true, DataFormat = DataFormat.FixedSize)] public uint roomCard { get; set; }
}
